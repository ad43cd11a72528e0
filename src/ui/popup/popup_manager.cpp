/*
 * Opens, finds and closes popups by kind, through the PopupController that the current scene has
 * set. That controller's registry is the only record of what is open; nothing is kept here.
 * Without a controller, lookups find nothing and opening fails. Closing takes two steps: a popup
 * is told to close itself, and then comes back to the overload that takes a Ref, which unregisters
 * and destroys it.
 */
#include "ui/popup/popup_manager.h"

#include "app/game_setting_manager.h"
#include "app/hot_keys.h"
#include "app/lives.h"
#include "app/process_role.h"
#include "studio/debug.h"
#include "ui/popup/popup_controller.h"

namespace ui {

using engine::Ref;
using studio::QNDebug;
using studio::QNVariant;

// The manager is looked up only when the question is asked, not when this static is set up.
// Without a controller the answer is no.
static const studio::Receiver does_popup_cover(app::DoesPopupCover, [] {
    const auto popups = PopupManager::Instance()->GetPopupController();
    return popups && std::ranges::any_of(popups->GetInstantiatePopupList(),
                                         [](const auto& popup) { return popup->Covers(); });
});

// What greets one player is no news for another.
void PopupManager::OnCreated() {
    app::PlayerGone.Add(this, [this] { mCorDoShowEnterLobbyPopup.Stop(); });
}

// --- The scene's popup layers

void PopupManager::SetPopupController(Ref<PopupController> controller) {
    // Stored before the event is raised, so that listeners who ask for the controller get the new
    // one.
    _popupController = controller;
    ControllerChanged.Raise();
}

Ref<engine::Object> PopupManager::GetToastPopupRoot() const {
    return _popupController ? _popupController->GetToastPopupRoot() : Ref<engine::Object>();
}

// --- Opening

bool PopupManager::OpenPopup(const PopupKind& kind, QNVariant bag) {
    if (!kind.IsInstantiate() && !kind.IsAlways()) {
        QNDebug::LogErr("PopupManager", "OpenPopup - invalid Type::{}", kind.name);
        return false;
    }
    // For an always_new kind the lookup is skipped, so a second opening goes on to Create even
    // while the first popup is open.
    if (const Ref<InstantiatePopup> open = kind.traits.always_new ? nullptr : GetInstantiatePopup(kind)) {
        // In front of all that was opened before: the back key means it, and a page that is still sliding in
        // doesn't close it.
        open->GetObject().SetAsLast();
        // Needs no check of the controller: without one, GetInstantiatePopup would have found no
        // popup.
        _popupController->_instantiatePopupController.RegisterInstantiatePopupInstance(*open);
        open->Refresh(std::move(bag));
        return true;
    }
    return bool(Create(kind, std::move(bag)));
}

Ref<BasePopupMonoBehaviour> PopupManager::Create(const PopupKind& kind, QNVariant bag) {
    Ref<BasePopupMonoBehaviour> popup;
    if (_popupController)
        popup = kind.IsAlways() ? _popupController->OpenPopup(kind, std::move(bag))
                                : _popupController->CreatePopup(kind, std::move(bag));
    if (!popup) QNDebug::Log("PopupManager", "OpenPopup - popupItem is null");
    return popup;
}

bool PopupManager::OpenPopupByAddressable(const PopupKind& kind, QNVariant bag) {
    // What is open needs no loading, so OpenPopup handles it at once. Without a controller it also
    // goes there, which logs the failure and returns false.
    if (!_popupController || GetInstantiatePopup(kind)) return OpenPopup(kind, std::move(bag));
    _popupController->CreatePopupByAddressable(kind, std::move(bag));
    // Says only that the request was passed on: the load may still fail, and then no popup
    // appears.
    return true;
}

// --- Closing

bool PopupManager::ClosePopup(const PopupKind& kind) {
    const Ref<InstantiatePopup> popup = GetInstantiatePopup(kind);
    if (popup) popup->ClosePopup();
    return bool(popup);
}

bool PopupManager::ClosePopup(Ref<BasePopupMonoBehaviour> popup) {
    if (!popup) {
        QNDebug::Log("PopupManager", "ClosePopup - item is null");
        return false;
    }
    // It belongs to the scene and can be shown again, so it is neither unregistered nor destroyed,
    // yet this counts as success.
    if (popup->IsAlwaysPopup()) return true;
    if (const auto* registered = dynamic_cast<const InstantiatePopup*>(popup.Get())) {
        // Unregistered before it is destroyed below, so that the registry doesn't list a popup
        // that is going away.
        if (_popupController)
            _popupController->_instantiatePopupController.RemoveInstantiatePopupInstance(*registered);
    } else {
        QNDebug::LogErr("PopupManager", "invalid PopupType - ClosePopup(name::{})",
                        popup->GetObject().Name());
    }
    popup->GetObject().Destroy();
    return true;
}

void PopupManager::CloseAllPopup(const PopupKind& exception) {
    // Open() returns a list of its own, so popups that unregister themselves while closing don't
    // disturb the loop.
    for (const auto& popup : Open()) {
        if (!popup || popup->GetPopupType() == exception || popup->GetPopupType() == PopupType::CommonPopup)
            continue;
        // Must come before ClosePopup, which would otherwise still find the popup's own closing
        // animation set.
        popup->SetPopupActionType(PopupAction::ActionType::NONE);
        popup->ClosePopup();
    }
}

void PopupManager::CloseAllPopup(const std::vector<const PopupKind*>& exceptions) {
    for (const auto& popup : Open()) {
        const auto is_it = [&](const PopupKind* kind) { return *kind == popup->GetPopupType(); };
        // The null check has to stay first, since is_it reads the popup's kind. Common popups
        // aren't spared here unless they are named: an empty list closes everything that is open.
        if (popup && std::none_of(exceptions.begin(), exceptions.end(), is_it)) popup->ClosePopup();
    }
}

void PopupManager::CloseAllMsgPopup(bool also_questions) {
    if (_popupController) _popupController->RemoveMsgPopup(also_questions);
}

void PopupManager::ShowPopupOnTop() {
    if (_popupController) _popupController->ShowPopupOnTop();
}

// --- What is open

std::vector<Ref<InstantiatePopup>> PopupManager::Open() const {
    return _popupController ? _popupController->_instantiatePopupController.All()
                            : std::vector<Ref<InstantiatePopup>>();
}

Ref<InstantiatePopup> PopupManager::GetInstantiatePopup(const PopupKind& kind) const {
    return _popupController ? _popupController->_instantiatePopupController.GetInstantiatePopup(kind)
                            : Ref<InstantiatePopup>();
}

Ref<AlwaysPopup> PopupManager::GetAlwaysPopup(const PopupKind& kind) const {
    return _popupController ? _popupController->GetAlwaysPopup(kind) : Ref<AlwaysPopup>();
}

bool PopupManager::IsShowInstantiatePopup() const { return !Open().empty(); }

bool PopupManager::IsActiveInstantiatePopup() const {
    return _popupController && _popupController->_instantiatePopupController.IsActiveInstantiatePopup();
}

bool PopupManager::IsExistFullPopup() const {
    const auto open = Open();
    return std::any_of(open.begin(), open.end(), [](const auto& popup) {
        // A page with the anywhere trait doesn't count: page = 2 alone gives true, page = 2 with
        // anywhere gives false.
        return popup->GetPopupType().IsFullScreen() && !popup->GetPopupType().traits.anywhere;
    });
}

// --- Popups in windows of their own

bool PopupManager::IsSeparatePopup(const PopupKind& kind) {
    // All three must hold: the kind allows it, the program runs as multi-client, and the player's
    // setting doesn't keep popups inside.
    return kind.traits.own_window && app::ProcessRole::isMultiClient &&
           !app::GameSettingManager::Instance()->IsShowInSide();
}

void PopupManager::CalculateSeparatePopupSize(const PopupKind& kind, int& width, int& height) {
    // Only the width depends on the kind: one that leaves window_width alone gets 1024 by 768.
    width = kind.traits.window_width;
    height = 768;
}

}  // namespace ui
