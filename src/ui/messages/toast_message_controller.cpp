/*
 * Puts toasts into one queue and shows them one at a time from a single routine, while a separate
 * slot holds the one bottom toast. The show calls build the toast under _trRoot, without which
 * they do nothing, and Enqueue starts the routine unless it runs already. The routine moves the
 * front of mMsgQue to mCurMsg, shows it, waits, hides it and destroys it. TakeBack and
 * ForceHideBroadcastToast destroy the current toast early and restart the routine for the rest.
 * Initialize has to find a root first, and again when the root changes.
 */
#include "ui/messages/toast_message_controller.h"

#include "app/sound/sound_manager.h"
#include "engine/ui/layout.h"
#include "ui/messages/broadcast_toast.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {

using engine::Layouts;
using engine::Ref;
using engine::Seconds;

namespace {

constexpr double kShowTime = 2.5;
constexpr double kFastShowTime = 1;  // while others wait
constexpr double kRepeatTime = 0.2;  // more for each repetition
constexpr double kBroadcastTime = 3.5;
constexpr int kErrorSound = 70;

void Remove(const Ref<ToastMessage>& toast) {
    if (toast) toast->GetObject().Destroy();
}

}  // namespace

void ToastMessageController::OnCreated() {
    PopupManager::Instance()->ControllerChanged.Add(this, &ToastMessageController::Initialize);
    TakeToastBack.Add(this, &ToastMessageController::TakeBack);
    Initialize();
}

// Another scene came: the toasts of the last one went with it.
void ToastMessageController::Initialize() {
    const auto root = PopupManager::Instance()->GetToastPopupRoot();
    if (_trRoot && root == _trRoot) return;
    // Has to come before the new root is stored: it empties whatever _trRoot names, and afterwards
    // that would be the new scene's root.
    ForceHideBottomToast();
    _trRoot = root;
}

// --- One after another

void ToastMessageController::ShowToast(const app::Toast& toast) {
    if (!_trRoot) return;
    const auto message = Layouts::Build<ToastMessage>(*_trRoot, false);
    message->SetInfo(toast);
    // The toast on the screen has left the queue and doesn't count. One time is shared by all, so
    // a new toast also sets the wait of an earlier one whose wait hasn't begun.
    mShowTime = mMsgQue.empty() ? kShowTime : kFastShowTime;
    if (toast.icon == app::Toast::Icon::Fail) app::SoundManager::Instance()->PlaySound(kErrorSound);
    Enqueue(message);
}

void ToastMessageController::ShowBroadcastToast(const std::any& record) {
    const bool badges = record.type() == typeid(Badge_BroadcastToastInfo);
    if (!_trRoot || (badges && Host().Scene() == SceneType::GameRoom)) return;
    const auto banner = Layouts::Build<BroadcastToast>(*_trRoot, false);
    if (banner->SetInfo(record))
        Enqueue(banner);
    else
        Remove(banner);
}

void ToastMessageController::Enqueue(Message toast) {
    mMsgQue.push_back(toast);
    if (!mCorShowMessageStart.Running()) mCorShowMessageStart.Restart(*this, CorShowMessageStart());
}

void ToastMessageController::TakeBack(const std::string& text) {
    const auto says = [&](const Message& toast) {
        return toast && !toast->IsBroadCast() && toast->Get_Message() == text;
    };
    std::erase_if(mMsgQue, [&](const Message& toast) {
        const bool over = says(toast);
        if (over) Remove(toast);
        return over;
    });
    if (!says(mCurMsg)) return;
    Remove(mCurMsg);
    // The old routine still waits on behalf of the destroyed toast. A new one goes straight to the
    // next in the queue, or ends when there is none.
    mCorShowMessageStart.Restart(*this, CorShowMessageStart());
}

bool ToastMessageController::CheckMsg(const std::string& text) const {
    return !mMsgQue.empty() && !mMsgQue.front()->IsBroadCast() && mMsgQue.front()->Get_Message() == text;
}

// Where the current toast is gone after a wait, its scene is, with all others.
engine::Routine ToastMessageController::CorShowMessageStart() {
    while (!mMsgQue.empty()) {
        mCurMsg = mMsgQue.front();
        mMsgQue.pop_front();
        mCurMsg->ShowToast();
        if (mCurMsg->IsBroadCast()) {
            co_await Seconds(kBroadcastTime);
        } else {
            const std::string text = mCurMsg->Get_Message();
            co_await Seconds(std::max(mShowTime, mCurMsg->OwnTime()));
            // Repeats directly behind are not shown but destroyed, and lengthen the stay: after a
            // first wait of 1 second, three of them without a longer time of their own make 1.6
            // seconds.
            while (mCurMsg && CheckMsg(text)) {
                const double more = std::max(kRepeatTime, mMsgQue.front()->OwnTime());
                Remove(mMsgQue.front());
                mMsgQue.pop_front();
                co_await Seconds(more);
            }
        }
        if (!mCurMsg) co_return;
        co_await mCurMsg->HideToast();
        Remove(mCurMsg);
    }
}

void ToastMessageController::ForceHideBroadcastToast() {
    if (!mCurMsg || !mCurMsg->IsBroadCast()) return;
    Remove(mCurMsg);
    mCorShowMessageStart.Restart(*this, CorShowMessageStart());
}

// --- At the bottom

void ToastMessageController::ShowBottomToast(const app::Toast& toast) {
    if (!_trRoot) return;
    Remove(mCurBottomMsg);
    const Ref<engine::Object> object = Layouts::Build("BottomToastMessage", *_trRoot, false);
    mCurBottomMsg = object->Get<ToastMessage>();
    mCurBottomMsg->SetInfo(toast);
    mCorShowBottomMessage.Restart(*this, CorShowBottomMessage(toast.seconds));
}

engine::Routine ToastMessageController::CorShowBottomMessage(double seconds) {
    mCurBottomMsg->ShowToast();
    // Zero or less means no wait: the toast begins to hide once ShowToast returns.
    if (seconds > 0) co_await Seconds(seconds);
    if (!mCurBottomMsg) co_return;
    co_await mCurBottomMsg->HideToast();
    Remove(mCurBottomMsg);
}

void ToastMessageController::ForceHideBottomToast() {
    // Both routines stop before the objects go, so neither wakes to work on a destroyed toast. The
    // loop below relies on Destroy lowering ChildCount at once.
    mCorShowMessageStart.Stop();
    mCorShowBottomMessage.Stop();
    mMsgQue.clear();
    while (_trRoot && _trRoot->ChildCount() > 0) _trRoot->Child(0).Destroy();
}

}  // namespace ui
