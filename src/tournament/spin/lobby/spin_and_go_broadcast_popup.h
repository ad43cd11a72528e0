#pragma once

#include "ui/messages/png_broadcast_toast.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// The PC program's announcement of a table that has drawn a high multiple. It closes by itself.
class SpinAndGoBroadcastPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Routine CloseLater();

    engine::Ref<ui::PNG_BroadcastToast> _banner;
    engine::RoutineSlot closing_;
    EXPOSE(SpinAndGoBroadcastPopup, _banner)
};

}  // namespace tournament
