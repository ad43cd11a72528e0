#pragma once

#include <functional>

#include "ui/popup/always_popup_controller.h"
#include "ui/popup/fade_screen.h"
#include "ui/popup/instantiate_popup_controller.h"
#include "ui/popup/loading_popup.h"

namespace ui {

// The sound and menu buttons above a PC window. The screens of that window bring it along.
class CaptionBarView : public engine::Component {
public:
    virtual void ShowBGMBtn() = 0;
    virtual void HideBGMBtn() = 0;
    virtual void ChangeBGMBtnImg() = 0;
};

// The popups' place in a scene: layers to lie on, the waiting overlay and the black screen. Each scene with
// popups has one, last in its layout: <PopupController/>. PopupManager uses the one that was shown last.
class PopupController : public engine::Component {
public:
    using Popup = engine::Ref<BasePopupMonoBehaviour>;
    using Place = engine::Ref<engine::Object>;

    Place GetParent() const { return _goParent; }
    Place GetTopParent() const { return _goTopParent; }  // drawn over the other popups
    Place GetGameRoomParent() const { return _root_Gameroom; }
    Place GetToastPopupRoot() const { return _root_Toast; }

    InstantiatePopupController _instantiatePopupController;  // those that are open
    engine::Ref<InstantiatePopup> GetLastInstantiatePopup() const {
        return _instantiatePopupController.GetLastInstantiatePopup();
    }
    std::vector<engine::Ref<InstantiatePopup>> GetInstantiatePopupList() const {
        return _instantiatePopupController.GetInstantiatePopupList();
    }
    engine::Ref<AlwaysPopup> GetAlwaysPopup(const PopupKind& kind) const;

    // Shows one that stands in the scene.
    Popup OpenPopup(const PopupKind& kind, studio::QNVariant bag);
    // Makes one from its template.
    Popup CreatePopup(const PopupKind& kind, studio::QNVariant bag);
    // Loads the content whose label is the bag's "Object_path", and opens the popup in a later frame. Nothing
    // opens if the load fails or the scene has gone.
    void CreatePopupByAddressable(const PopupKind& kind, studio::QNVariant bag);

    // --- Closing at once
    // All but the current full-screen popup; those alone that were opened before one, if it is named.
    // Messages and the like stay.
    void RemoveInstantiatePopup(const InstantiatePopup* opened_later = nullptr);
    void RemoveInstantiatePopupExceptFullPopup();
    // Common popups; those that wait for an answer only if told so.
    void RemoveMsgPopup(bool also_questions = true);

    // --- Full-screen popups: the last one is the current one, and others slide in over it.
    // Leaves none current, and closes all popups that don't stay.
    void ResetPopupType();
    bool PauseFullPopup();
    void ResumeFullPopup();

    // --- Popups make room for the player at a table. Which ones, and until when, the table decides in each
    // frame; these ask it at once. False while he is typing in one.
    bool PausePopup();
    void ResumePopup();
    // Nothing that waits for a server lies over the buttons of a table that needs the player.
    void KeepOverlayAside(bool aside);
    void ShowPopupOnTop();

    // --- The waiting overlay, for PopupManager
    void ShowLoadingUI(bool image = true, bool force = false);
    void HideLoadingUI();
    bool IsShowLoadingUI() const;
    bool IsServerSilent() const { return is_silent_; }
    void ShowLoadingUIWithTimeOut(double seconds);
    void ShowLoadingUIWaitingForResponse(double seconds, bool image = true);

    // --- The caption bar of a PC window. Without a bar these do nothing.
    void SetCaptionBar(engine::Ref<CaptionBarView> bar) { _captionbar = bar; }
    void ShowCaptionBar(bool isShow);
    void ShowBGMBtn();
    void HideBGMBtn();
    void ChangeBGMBtnImg();

    // --- The black screen
    void FadeIn(bool in, bool at_once = false);
    void FadeAuto(double seconds, std::function<void()> done = {});

    void OnShown() override;
    void OnHidden() override;

private:
    void PutInPlace(BasePopupMonoBehaviour& popup);
    void ChooseAnimation(BasePopupMonoBehaviour& popup);
    void Timeout();
    void AskToTryAgain();
    void TryAgain();

    engine::Ref<AlwaysPopupController> _alwaysPopupController;
    Place _goParent;
    Place _goTopParent;
    engine::Ref<LoadingPopup> _loadingPopup;
    engine::Ref<InstantiatePopup> slow_;  // says that no answer has come
    bool is_silent_ = false;              // the server, since then
    bool tries_again_ = false;            // he has asked for it, and sees it also in his turn
    Place _root_Toast;
    Place _root_Gameroom;
    engine::Ref<FadeScreen> _fadeScreen;
    engine::Ref<CaptionBarView> _captionbar;
    const PopupKind* mPopupType = &PopupType::Unknown;  // the current full-screen popup

    EXPOSE(PopupController, _alwaysPopupController, _goParent, _goTopParent, _loadingPopup, _root_Toast,
           _root_Gameroom, _fadeScreen)
};

}  // namespace ui
