#include "slots/host/play/departure.h"

#include "app/account/account_manager.h"
#include "app/last_played_game.h"
#include "app/lives.h"
#include "commands/pc_windows.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/network_manager.h"
#include "net/session/way_back.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "slots/host/play/replies.h"
#include "ui/popup/popup_host.h"

namespace slots {

static const std::string kUnanswered = "unanswered";  // the name of a delayed call

static double Now() { return engine::World::Get().clock.RealTime(); }

static packets::int64 PokerChips() {
    return app::AccountManager::Instance()->GetCurrency(packets::_e_currency::poker_chip);
}

void Departure::OnCreated() { app::PlayerGone.Add(this, &Departure::End); }

void Departure::Begin(packets::P_SLOT_LEAVE_REQ request, OnAnswer answered) {
    if (request_ && request_->uuid == request.uuid) return void(answered_ = std::move(answered));
    End();
    request_ = std::move(request);
    answered_ = std::move(answered);
    since_ = Now();
    Ask();
}

void Departure::TellInLobby() { telling_.Restart(*this, TellThatCoinsWait(PokerChips())); }

// Long enough for an answer there. Without one, he still has to leave this machine.
void Departure::Pause() {
    if (request_) AskAgainIn(kPatience);
}

void Departure::End() {
    telling_.Stop();
    CancelCalls(kUnanswered);
    request_.reset();
    answered_ = {};
    is_again_ = false;
}

void Departure::Ask() {
    AskAgainIn(kPatience / 2);
    // On the way back nobody would answer.
    if (session::WayBack::Instance()->GetState() == session::WayBack::State::linked)
        session::Send(*request_, this, &Departure::OnReply);
}

void Departure::AskAgainIn(double seconds) {
    const auto ask = [this] {
        is_again_ = true;
        Ask();
    };
    CancelCalls(kUnanswered);
    After(seconds, ask, engine::CallClock::Real, kUnanswered);
}

void Departure::OnReply(const Reply* reply) {
    // The second answer about an earlier play names that one.
    if (!request_ || (reply && !reply->uuid.empty() && reply->uuid != request_->uuid)) return;
    std::optional<Reply> answer;
    if (reply) answer = *reply;
    // He had left already, and only that answer got lost.
    if (answer && is_again_ && answer->err == packets::_e_lcs_err_t::slot_not_exsits_error) answer->err = {};
    const bool is_told = Now() - since_ >= kPatience;  // that the machine doesn't answer
    const OnAnswer answered = std::move(answered_);
    End();
    if (answer && Succeeded(answer->err))
        OnLeft(is_told);
    else
        TellInLobby();
    answered(answer ? &*answer : nullptr);  // who is refused may ask again at once
}

void Departure::OnLeft(bool is_told) {
    session::SendQuietly(packets::P_Get_Balance_REQ());
    if (app::SceneManager::Instance()->reconnectedSlotScent)
        return;  // the lobby says it, with the machine's name
    app::LastPlayedGameManager::Instance()->SetOpenSlotGame({});
    if (is_told) telling_.Restart(*this, TellThatCoinsAreBack());
}

// In the PC program, it has a window of its own.
static bool IsAtMachine() {
    return commands::PcWindows::OfLobby() &&
           pc::PCLobbyNetworkManager::Instance()->records.GetOpenedSlotCount() > 0;
}

// Not over a table or on the way there, and not in the dark between two scenes.
static bool IsLobbyInSight() {
    const auto scenes = app::SceneManager::Instance();
    return ui::Host().Scene() == ui::SceneType::Lobby && !scenes->IsChanging() && !scenes->IsDark() &&
           !IsAtMachine() && session::NetworkManager::Instance()->tables.ComingKeys().empty();
}

engine::Routine Departure::TellThatCoinsAreBack() {
    co_await engine::Until(IsLobbyInSight);
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("slot_coins_back"), 3,
                                                 app::Toast::Icon::Info);
}

// Who is refused has read so at the machine, and may go on playing.
engine::Routine Departure::TellThatCoinsWait(packets::int64 poker_chips) {
    co_await engine::Until(
        [] { return IsLobbyInSight() && !app::SceneManager::Instance()->reconnectedSlotScent; });
    if (PokerChips() > poker_chips) co_return;  // they are back, and only the answer got lost
    const auto played = app::LastPlayedGameManager::Instance();
    const std::string machine = played->OpenSlotGame();
    if (machine.empty()) co_return;  // the link was lost, and the lobby has told him
    commands::Tell(app::Say("slot_coins_wait"), {}, machine);
    played->SetOpenSlotGame({});
    since_ = Now() - kPatience;  // so he hears when they are back
}

}  // namespace slots
