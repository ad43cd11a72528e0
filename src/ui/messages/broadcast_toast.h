#pragma once

#include <any>

#include "ui/messages/badge_broadcast_toast.h"
#include "ui/messages/jackpot_broadcast_toast.h"
#include "ui/messages/png_broadcast_toast.h"
#include "ui/messages/toast_message.h"

namespace ui {

// A banner about something that happened elsewhere. Jackpots come in from the right, the others from above.
class BroadcastToast : public ToastMessage {
public:
    // Shows the panel for a record of that type. False: there is nothing to show.
    bool SetInfo(const std::any& record);

    void ShowToast() override;
    engine::TweenHandle HideToast() override;
    bool IsBroadCast() const override { return true; }

private:
    engine::TweenHandle Slide(engine::Vec2 to, engine::Easing ease);

    engine::Ref<engine::Object> objRoot;  // moves
    engine::Ref<JackpotBroadcastToast> _broadcastToast_aof;
    engine::Ref<JackpotBroadcastToast> _broadcastToast_bbj;
    engine::Ref<PNG_BroadcastToast> _broadcastToast_png;
    engine::Ref<Badge_BroadcastToast> _broadcastToast_badge;
    bool sideways_ = false;
    EXPOSE(BroadcastToast, objRoot, _broadcastToast_aof, _broadcastToast_bbj, _broadcastToast_png,
           _broadcastToast_badge)
};

}  // namespace ui
