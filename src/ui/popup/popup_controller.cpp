#include "ui/popup/popup_controller.h"

#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "engine/content/content_packs.h"
#include "studio/debug.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/window_stage.h"

namespace ui {

using app::ProcessRole;
using engine::Object;
using engine::Ref;
using studio::QNDebug;
using Type = PopupAction::ActionType;

namespace {

// Names of delayed calls.
const std::string kBackKey = "back key";
const std::string kOverlay = "overlay";
const std::string kSilence = "silence";

// Seconds in which the server gives a sign when it is asked for one.
constexpr double kLongestSilence = 3;

// Over a slot machine they leave more of it in sight.
float ScaleInSlots() {
    const bool over_slot =
        ProcessRole::isMultiClient ? ProcessRole::IsSlot() : Host().Scene() == SceneType::Slot;
    return over_slot ? 0.8f : 1;
}

}  // namespace

void PopupController::OnShown() {
    WindowStage::HoldPopups(GetObject());
    PopupManager::Instance()->SetPopupController(this);
}

// What a timer would have set free must not stay blocked.
void PopupController::OnHidden() {
    CancelCalls(kBackKey);
    if (auto manager = PopupManager::Instance()) manager->SetBackKeyBlocked(false);
}

Ref<AlwaysPopup> PopupController::GetAlwaysPopup(const PopupKind& kind) const {
    return _alwaysPopupController ? _alwaysPopupController->GetAlwaysPopup(kind) : Ref<AlwaysPopup>();
}

PopupController::Popup PopupController::OpenPopup(const PopupKind& kind, studio::QNVariant bag) {
    return _alwaysPopupController ? _alwaysPopupController->ShowPopup(kind, std::move(bag)) : Popup();
}

PopupController::Popup PopupController::CreatePopup(const PopupKind& kind, studio::QNVariant bag) {
    const std::string path = bag.GetString("Object_path");
    if (path.empty()) {
        QNDebug::LogErr("PopupController", "CreatePopup - vParam.IsExistKey(sourceObject_path) is false");
        return {};
    }
    const Place layer = kind.traits.above_all ? _goTopParent : _goParent;
    const Popup popup = MakePopup(kind, path, layer ? *layer : GetObject());
    if (!popup) return {};
    popup->SetParam(std::move(bag));
    PutInPlace(*popup);
    ChooseAnimation(*popup);
    if (auto* registered = dynamic_cast<InstantiatePopup*>(popup.Get()))
        _instantiatePopupController.RegisterInstantiatePopupInstance(*registered);
    // One that fails halfway must not stay on the screen.
    bool shown = false;
    engine::RunGuarded(kind.name, [&] { shown = popup->ShowPopup(); });
    if (shown) return popup;

    QNDebug::LogErr("PopupController", "CreatePopup failed.[{}]", kind.name);
    PopupManager::Instance()->ClosePopup(popup);
    return {};
}

void PopupController::CreatePopupByAddressable(const PopupKind& kind, studio::QNVariant bag) {
    using Download = engine::ContentPacks::Download;
    const auto open = [scene = Ref(this), &kind, bag](const Download& download) {
        if (!scene) return;
        if (download.state != Download::State::Succeeded)
            return QNDebug::LogErr("PopupController", "CreatePopup failed.[{}]", kind.name);
        // The manager uses the popup again if a second request has opened it meanwhile.
        PopupManager::Instance()->OpenPopup(kind, bag);
    };
    engine::ContentPacks::Shared().Load({bag.GetString("Object_path")}, open);
}

void PopupController::PutInPlace(BasePopupMonoBehaviour& popup) {
    Object& object = popup.GetObject();
    if (popup.IsMainLobbyRoot() && !popup.GetParam().GetFlag("isInGamePopup")) {
        const auto lobby = app::GameUIManager::Instance()->GetLobby();
        const Place root = lobby ? lobby->GetObject().Find("_tr_mainpopup_root") : Place();
        if (root) object.SetParent(*root, engine::Keep::Nothing);
    }
    object.SetScale(popup.GetPopupType().traits.aside ? 1 : ScaleInSlots());
    WindowStage::DimAround(object);
}

void PopupController::ChooseAnimation(BasePopupMonoBehaviour& popup) {
    const PopupKind& kind = popup.GetPopupType();
    if (kind.traits.keeps_animation) return;
    const PopupKind& current = *mPopupType;
    if (kind.IsFullScreen()) mPopupType = &kind;
    if (current == PopupType::Unknown) {
        // The first full-screen popup is the ground for the others: it is there at once.
        if (kind.IsFullScreen()) popup.SetPopupActionType(Type::NONE);
        return;
    }
    const bool from_left =
        kind.IsFullScreen() && !kind.traits.from_right && kind.traits.page <= current.traits.page;
    const bool from_below = kind.traits.from_below_at_table && Host().Scene() == SceneType::GameRoom;
    popup.SetPopupActionType(from_below ? Type::ToTop : from_left ? Type::ToRight : Type::ToLeft);
    if (!kind.IsFullScreen()) return;

    // While they change places, the back key would close the wrong one.
    PopupManager::Instance()->SetBackKeyBlocked(true);
    CancelCalls(kBackKey);
    const auto free = [] { PopupManager::Instance()->SetBackKeyBlocked(false); };
    After(1.5, free, engine::CallClock::Real, kBackKey);
}

// --- Closing at once

void PopupController::RemoveInstantiatePopup(const InstantiatePopup* opened_later) {
    for (const auto& popup : GetInstantiatePopupList()) {
        if (!popup || popup->GetPopupType().traits.stays || popup->GetPopupType() == *mPopupType) continue;
        if (popup->IsOfLobby() && !popup->InSight()) continue;  // it waits there for the player
        if (!opened_later || popup->GetIndex() < opened_later->GetIndex()) popup->ClosePopupImmediate();
    }
}

void PopupController::RemoveInstantiatePopupExceptFullPopup() {
    for (const auto& popup : GetInstantiatePopupList())
        if (popup && !popup->GetPopupType().IsFullScreen()) popup->ClosePopupImmediate();
}

void PopupController::RemoveMsgPopup(bool also_questions) {
    for (const auto& popup : GetInstantiatePopupList()) {
        const auto* message = dynamic_cast<const CommonPopup*>(popup.Get());
        if (message && (also_questions || !message->MustAnswer())) popup->ClosePopupImmediate();
    }
}

// --- Full-screen popups

void PopupController::ResetPopupType() {
    mPopupType = &PopupType::Unknown;
    RemoveInstantiatePopup();
}

bool PopupController::PauseFullPopup() {
    const Ref<InstantiatePopup> popup = _instantiatePopupController.GetInstantiatePopup(*mPopupType);
    if (popup) popup->GetObject().SetActive(false);
    return bool(popup);
}

// The current one may have belonged to a table, and gone with it.
void PopupController::ResumeFullPopup() {
    Ref<InstantiatePopup> page = _instantiatePopupController.GetInstantiatePopup(*mPopupType);
    for (const auto& popup : GetInstantiatePopupList())
        if (!page && popup->GetPopupType().IsFullScreen() && !popup->IsClose()) page = popup;
    if (!page) return;
    mPopupType = &page->GetPopupType();
    page->GetObject().SetActive(true);
}

// --- The player's turn

// Both ask the table anew: it knows whether it needs him.
bool PopupController::PausePopup() {
    ResumePopup();
    return std::ranges::none_of(GetInstantiatePopupList(),
                                [](const auto& popup) { return popup && popup->IsInputFocus(); });
}

void PopupController::ResumePopup() {
    if (const auto tables = app::GameUIManager::Instance()->GetGameTableUI()) tables->MakeRoomForPlay();
}

void PopupController::KeepOverlayAside(bool aside) {
    if (_loadingPopup) _loadingPopup->GetObject().SetOutOfSight(aside && !tries_again_);
}

void PopupController::ShowPopupOnTop() {
    if (!_goTopParent) return;
    for (const auto& popup : GetInstantiatePopupList())
        if (popup && popup->GetPopupType().traits.on_top)
            popup->GetObject().SetParent(*_goTopParent, engine::Keep::LocalPlace);
}

// --- The waiting overlay

void PopupController::ShowLoadingUI(bool image, bool force) {
    CancelCalls(kOverlay);
    if (_loadingPopup) _loadingPopup->Show(true, image, force);
}

void PopupController::HideLoadingUI() {
    CancelCalls(kOverlay);
    CancelCalls(kSilence);
    is_silent_ = tries_again_ = false;
    if (_loadingPopup) _loadingPopup->Show(false);
    if (const auto question = std::exchange(slow_, {})) question->ClosePopup();
}

bool PopupController::IsShowLoadingUI() const { return _loadingPopup && _loadingPopup->IsShow(); }

void PopupController::ShowLoadingUIWithTimeOut(double seconds) {
    ShowLoadingUI(false);
    const auto hide = [this] { HideLoadingUI(); };
    After(seconds, hide, engine::CallClock::Real, kOverlay);
}

void PopupController::ShowLoadingUIWaitingForResponse(double seconds, bool image) {
    if (slow_ && !slow_->IsClose()) return;  // it speaks for this one, too
    ShowLoadingUI(image);
    const auto give_up = [this] { Timeout(); };
    After(seconds, give_up, engine::CallClock::Real, kOverlay);
}

// --- No answer in time

// The PC program just goes on, unless the server gives no sign at all. Before the sign-in it gives none.
void PopupController::Timeout() {
    HideLoadingUI();
    is_silent_ = true;
    if (!ProcessRole::isMultiClient || Host().Scene() == SceneType::Intro) return AskToTryAgain();
    Host().AskForSign();
    const auto ask = [this] { AskToTryAgain(); };
    After(kLongestSilence, ask, engine::CallClock::Real, kSilence);
}

void PopupController::AskToTryAgain() {
    CancelCalls(kOverlay);  // he may have asked for something else meanwhile
    if (_loadingPopup) _loadingPopup->Show(false);
    const bool intro = Host().Scene() == SceneType::Intro;
    const auto answer = [intro, self = Ref(this)](int button) {
        if (button == CommonPopup::No) return Host().Quit();
        if (!self) return;
        if (!intro) return self->TryAgain();
        self->HideLoadingUI();
        if (Host().Scene() == SceneType::Intro) Host().RetryLogin();
    };
    // On the PC each window has its cross, which asks before it gives up a seat.
    using Type = MessageBoxPopup::E_MESSAGEBOX_TYPE;
    slow_ = PopupManager::Instance()->ShowMessageBox(
        ProcessRole::isMultiClient ? Type::OK : Type::YESNO, answer,
        app::Say(intro ? "network_delay_error" : "krv_ran_check"), intro ? "" : app::Say("krv_delay_conect"),
        app::Say("krv_retrys"), app::Say("Disconnect_btn2"));
    if (slow_ && Host().Scene() == SceneType::GameRoom) slow_->StayInTurn();
    if (intro) return;
    // The answer to what was asked may be lost for good. Any other one takes the question back.
    const auto ask = [this] { slow_ ? Host().AskForSign() : HideLoadingUI(); };
    Every(kLongestSilence, ask, engine::CallClock::Real, kSilence);
}

// Perhaps only that one answer was lost. A link that works isn't cut.
void PopupController::TryAgain() {
    CancelCalls(kSilence);
    ShowLoadingUI(true, true);
    tries_again_ = true;
    Host().AskForSign();
    const auto reconnect = [this] {
        HideLoadingUI();
        Host().Reconnect();
    };
    After(kLongestSilence, reconnect, engine::CallClock::Real, kSilence);
}

// --- The caption bar

void PopupController::ShowCaptionBar(bool isShow) {
    if (_captionbar) _captionbar->GetObject().SetActive(isShow);
}

void PopupController::ShowBGMBtn() {
    if (_captionbar) _captionbar->ShowBGMBtn();
}

void PopupController::HideBGMBtn() {
    if (_captionbar) _captionbar->HideBGMBtn();
}

void PopupController::ChangeBGMBtnImg() {
    if (_captionbar) _captionbar->ChangeBGMBtnImg();
}

// --- The black screen

void PopupController::FadeIn(bool in, bool at_once) {
    if (!_fadeScreen) return;
    if (in)
        _fadeScreen->FadeIn(at_once);
    else
        _fadeScreen->FadeOut(at_once);
}

void PopupController::FadeAuto(double seconds, std::function<void()> done) {
    if (_fadeScreen) _fadeScreen->FadeAuto(seconds, std::move(done));
}

}  // namespace ui
