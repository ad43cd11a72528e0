/*
 * Turns the states sent through session::ShowWayBack into the faces of one popup: trying, failed
 * or done. The receiver opens the popup or changes the one that is open; SetType then switches
 * texts and parts through ShowState. Trying again and closing are passed on to WayBack, which owns
 * the state of the link.
 */
#include "lobby/home/reconnect_popup.h"

#include "app/text/program.h"
#include "net/session/way_back.h"
#include "table/model/pc_tables.h"
#include "ui/popup/lasting.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using session::WayBack;
using ui::PopupManager;

const ui::PopupClass<ReconnectPopup> reconnect_popup_row(ui::PopupType::Reconnect);

const studio::Receiver show_way_back(session::ShowWayBack, [](WayBack::State state) {
    using Type = ReconnectPopup::Type;
    const auto open = PopupManager::Instance()->Find<ReconnectPopup>();
    if (state == WayBack::State::ended) return open ? open->ClosePopup() : void();
    // The ended state has to be dealt with before this: with nothing under way, it would pass for
    // an arrival.
    const bool arrived = !WayBack::Instance()->IsUnderWay();
    const Type type = arrived                             ? Type::Success
                      : state == WayBack::State::given_up ? Type::Fail
                                                          : Type::Reconnecting;
    // One that is already closing isn't used again. A new one opens in its place, except on
    // arrival, which needs no popup of its own.
    if (open && !open->IsClose()) {
        // Setting Success a second time would start its delay before closing anew.
        if (open->GetType() != type) open->SetType(type);
        ui::BringToFront(*open);
    } else if (!arrived) {
        ui::ShowReconnectPopup(type);
    }
});

}  // namespace

bool ReconnectPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    NoUseOnAosBack();
    // Opened without a type, it shows an attempt, not the Fail that `_type` starts with.
    const Type* type = GetParam().GetObject<Type>("Type");
    SetType(type ? *type : Type::Reconnecting);
    if (table::PcLobby) table::PcLobby->FocusLobby();
    return true;
}

void ReconnectPopup::SetType(Type type) {
    _type = type;
    PopupManager::Instance()->HideForceLoading();  // what waited for the lost link
    // A close that an earlier Success has scheduled would otherwise hit the popup while it shows a
    // new attempt.
    CancelCalls();
    if (type == Type::Success) {
        ShowState("reconnect_done");
        After(1, [this] { ClosePopup(); });
    } else {
        ShowState(type == Type::Fail ? "reconnect_failed" : "reconnect_trying");
    }
}

void ReconnectPopup::ShowState(const char* term) {
    _textTitle->SetTerm(term);
    // So "reconnect_done" is the title's term and "reconnect_done_text" that of the text below.
    _textState->SetTerm(term + std::string("_text"));
    // Who hasn't signed in yet has no seat to be told about.
    _textState->GetObject().SetActive(_type != Type::Reconnecting ||
                                      ui::Host().Scene() != ui::SceneType::Intro);
    const auto show = [](const engine::Ref<engine::Object>& part, bool shown) {
        if (part) part->SetActive(shown);
    };
    // Whatever is neither Success nor Fail counts as trying, GetWebConfig included.
    show(_goLoadingUI, _type != Type::Success && _type != Type::Fail);
    show(_goDone, _type == Type::Success);
    show(_goRetryButtons, _type == Type::Fail);
    show(_goCloseBtn, _type == Type::Fail && ui::Host().Scene() == ui::SceneType::Intro);
}

// --- Buttons

void ReconnectPopup::OnClickTryAgain() {
    WayBack::Instance()->TryAgain();
    // With no way back under way there is nothing left to wait for.
    if (!WayBack::Instance()->IsUnderWay()) ClosePopup();
}

void ReconnectPopup::OnClickQuit() { app::ApplicationQuit(); }

// In the intro, where the player may do without.
void ReconnectPopup::OnClickClose() {
    WayBack::Instance()->OnSignedOut();
    ClosePopup();
}

void ReconnectPopup::OnClickDontTouch() {
    if (_type == Type::Success) ClosePopup();
}

}  // namespace lobby
