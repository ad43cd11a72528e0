#pragma once

#include <deque>

#include "ui/messages/toast_message.h"
#include "ui/popup/toasts.h"

namespace ui {

// Shows toasts one after another, and at the bottom of the screen the last one only. They lie in the scene,
// and end with it.
class ToastMessageController : public Toasts {
public:
    // How long a toast stands depends on those that wait, whatever its own time says, unless it keeps that.
    void ShowToast(const app::Toast& toast) override;
    void ShowBroadcastToast(const std::any& record) override;
    // Takes the one on the screen away. The others follow.
    void ForceHideBroadcastToast() override;

    void ShowBottomToast(const app::Toast& toast) override;
    // And all others.
    void ForceHideBottomToast() override;

    engine::Ref<ToastMessage> GetCurToastMessage() const { return mCurMsg; }

    void OnCreated() override;

private:
    using Message = engine::Ref<ToastMessage>;

    void Initialize();
    void Enqueue(Message toast);
    void TakeBack(const std::string& text);
    bool CheckMsg(const std::string& text) const;
    engine::Routine CorShowMessageStart();
    engine::Routine CorShowBottomMessage(double seconds);

    engine::Ref<engine::Object> _trRoot;
    std::deque<Message> mMsgQue;
    Message mCurMsg;
    Message mCurBottomMsg;
    double mShowTime = 0;
    engine::RoutineSlot mCorShowMessageStart;
    engine::RoutineSlot mCorShowBottomMessage;
    EXPOSE(ToastMessageController)
};

}  // namespace ui
