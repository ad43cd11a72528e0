#pragma once

#include <any>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/toasts.h"
#include "studio/singleton.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/boxes/common_popup.h"
#include "ui/popup/boxes/message_box_popup.h"
#include "ui/popup/opener.h"

namespace ui {

class PopupController;

// The way to all popups: opens and closes them by kind, asks the player short questions, and blocks the
// screen while a server is being waited for. It lives as long as the program; what it opens belongs to the
// scene.
//
//     ShowReconnectPopup(ReconnectPopup::Type::Fail);
//     PopupManager::Instance()->ClosePopup(PopupType::Reconnect);
//     if (auto inbox = PopupManager::Instance()->Find<InBoxPopup>()) inbox->UpdateGifts();
//
// Each part of it has a source file of its own.
class PopupManager : public studio::QNMonoSingleton<PopupManager> {
public:
    // --- Opening: popup_manager.cpp. Screens call the show operations (opener.h), which end here.
    // An open popup of that kind is brought to the front and shown again with the new parameters, even if it
    // was about to close. "Object_path" in the bag names the template.
    bool OpenPopup(const PopupKind& kind, studio::QNVariant bag);
    // The same, from downloadable content: a new popup appears when that has been loaded.
    bool OpenPopupByAddressable(const PopupKind& kind, studio::QNVariant bag);

    // --- Closing
    bool ClosePopup(const PopupKind& kind);  // with its animation; false when none is open
    // The last step of each closing popup: forgets and destroys it.
    bool ClosePopup(engine::Ref<BasePopupMonoBehaviour> popup);
    // At once. Common popups stay.
    void CloseAllPopup(const PopupKind& exception = PopupType::Unknown);
    void CloseAllPopup(const std::vector<const PopupKind*>& exceptions);  // with their animations
    // Common popups; those that wait for an answer only if told so. Nobody is answered then.
    void CloseAllMsgPopup(bool also_questions = true);
    void ShowPopupOnTop();

    // --- What is open
    engine::Ref<InstantiatePopup> GetInstantiatePopup(const PopupKind& kind) const;
    engine::Ref<AlwaysPopup> GetAlwaysPopup(const PopupKind& kind) const;
    // The open popup of a class. Some kinds are served by several.
    template <class T>
    engine::Ref<T> Find() const {
        for (const auto& popup : Open())
            if (auto* found = dynamic_cast<T*>(popup.Get())) return found;
        return {};
    }
    bool IsShowInstantiatePopup() const;
    bool IsActiveInstantiatePopup() const;
    bool IsExistFullPopup() const;

    // --- Popups in windows of their own, in the PC program
    static bool IsSeparatePopup(const PopupKind& kind);
    static void CalculateSeparatePopupSize(const PopupKind& kind, int& width, int& height);

    // --- The scene's popup layers
    engine::Ref<PopupController> GetPopupController() const { return _popupController; }
    void SetPopupController(engine::Ref<PopupController> controller);
    engine::Ref<engine::Object> GetToastPopupRoot() const;
    engine::Event<> ControllerChanged;

    // --- The back key: popup_manager_back_key.cpp. Screens ask when it went down.
    bool OnAOSBack();        // in intro and lobby
    bool OnAOSBackInGame();  // false: the table's own popups get the key
    void SetBackKeyBlocked(bool blocked) { _isSkipABB = blocked; }

    // --- Message boxes: popup_manager_boxes.cpp. Each call opens one more.
    // The callback gets the pressed button: Ok, Yes or No. Bind it to whoever asks: see Answer below. Who may
    // have to take the question back keeps the box; in a scene without popups there is none.
    engine::Ref<CommonPopup> ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE type,
                                            MessageBoxPopup::OnCloseMessageBox callback, app::Words message,
                                            app::Words title = {}, app::Words confirm = {},
                                            app::Words cancel = {}, TextAnchor align = TextAnchor::Center);

    // --- The overlay that blocks input while something is waited for: popup_manager_overlay.cpp
    // Without an answer in time, phones offer to try again or quit. The PC program just goes on, and asks
    // only once the server gives no sign at all.
    void ShowLoadingUIWaitingForResponse(double seconds = 10, bool image = true);
    void ShowLoadingUI(bool lock = false, bool force = false);  // locked, only HideLoadingUI(true) hides it
    void ShowLoadingUIWithTimeOut(double seconds);
    void HideLoadingUI(bool lock = false, double delay = 0);
    void Uncover();  // the same, but it is no answer: a silent server still is
    void ShowForceLoading();
    void HideForceLoading();  // whatever the lock says
    void resetLockHide() { _lockHide = false; }
    bool IsShowLoadingUI() const;
    // When the player has asked for what opens now, in real time: his press or key is being handled, or an
    // answer has just come that he was waiting for. Nothing where it opens by itself.
    std::optional<double> AskedAt() const;

    // --- Toasts: popup_manager_toasts.cpp
    void ShowToastPopup(std::string message, double seconds = 2.5,
                        app::Toast::Icon icon = app::Toast::Icon::None);
    void ShowBottomToastPopup(std::string message, double seconds);
    void ForceHideBottomToastPopup();
    void ShowBroadcastToast(std::any record, double seconds);  // which banner it is, the record's type says
    void ForceHideBroadcastToast();

    // --- The popups that greet the player in the lobby, one after another: popup_manager_enter_lobby.cpp
    enum class LobbyEnterPopupType;
    void ShowEnterLobbyPopup(LobbyEnterPopupType step, double delay = 0.1);
    bool IsGreeting() const { return mCorDoShowEnterLobbyPopup.Running(); }

    void OnCreated() override;
    void OnHidden() override;

private:
    std::vector<engine::Ref<InstantiatePopup>> Open() const;  // in the order of opening
    engine::Ref<BasePopupMonoBehaviour> Create(const PopupKind& kind, studio::QNVariant bag);
    PopupController* NewOverlay();
    engine::Routine DoHideLoadingUI(double delay);
    engine::Routine DoShowEnterLobbyPopup(LobbyEnterPopupType step, double delay);

    engine::Ref<PopupController> _popupController;
    bool _isSkipABB = false;  // the back key does nothing in intro and lobby
    engine::RoutineSlot mCorDoHideLoadingUI;
    engine::RoutineSlot mCorDoShowEnterLobbyPopup;
    bool _lockHide = false;
    std::optional<double> waits_since_;       // for the answer to what he pressed
    double asked_at_ = 0, answered_at_ = -1;  // the last of these answers
    EXPOSE(PopupManager)
};

// Shows the overlay as long as it lives, for routines that wait: it also goes when the routine is stopped.
class WaitGuard {
public:
    explicit WaitGuard(double seconds = 10) {
        PopupManager::Instance()->ShowLoadingUIWaitingForResponse(seconds);
    }
    ~WaitGuard();
    WaitGuard(const WaitGuard&) = delete;
    WaitGuard& operator=(const WaitGuard&) = delete;
};

// A callback that does nothing any more once its owner is gone:
//
//     ShowMessageBox(YESNO, Answer(this, &Shop::OnBuyAnswer), ...);
//     ShowMessageBox(YESNO, Answer(this, [this](int button) { ... }), ...);
template <class Owner, class Base, class... Args>
std::function<void(Args...)> Answer(Owner* owner, void (Base::*operation)(Args...)) {
    return [owner = engine::Ref(owner), operation](Args... args) {
        if (owner) ((*owner).*operation)(args...);
    };
}
template <class Owner, class Call>
auto Answer(Owner* owner, Call call) {
    return [owner = engine::Ref(owner), call = std::move(call)](auto... args) {
        if (owner) call(args...);
    };
}

}  // namespace ui
