/*
 * Saves tournament results from windows that a lost link closes and presents them afterwards. Note
 * files a result under its window's key, OnLinkLost moves all of them to a queue, and Show starts
 * the routine that works the queue off. A result with a rank becomes a prize popup, one with rank
 * 0 an offer to enter again. Results whose tournament still has a seat for the player are dropped
 * first.
 */
#include "tournament/result/unread_results.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/lives.h"
#include "commands/boxes.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/model/tournament_joints.h"
#include "tournament/model/currencies.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/window_stage.h"

namespace tournament {
namespace {

using packets::int32;
using packets::int64;

const studio::Receiver note_result(table::NoteResultInWindow,
                                   [](int64 gcKey, int32 tournament, UnreadResults::Reward reward) {
                                       UnreadResults::Instance()->Note(gcKey, tournament, std::move(reward));
                                   });

// The server has kept the seat, and will say itself how things stand.
bool LeadsBackTo(int32 tournament) {
    // Looks first at the tables that are coming back, then at the held seats. A hit in either
    // makes CorShow drop the result.
    const session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
    for (const int64 key : tables.ComingKeys())
        if (tables.Coming(key)->_tournamentNumber == tournament) return true;
    const auto& held = app::DataManager::Instance()->GetLockList();  // the player is choosing from these
    return std::ranges::count(held, tournament, &packets::P_CONN_LockList::tourNo) > 0;
}

void AskForInformation(int32 tournament) {
    packets::P_MTT_Tour_Struct_Info_REQ request;
    request.tour_no = tournament;
    session::Send(request);
}

// With the bounties, which are all that is settled so far.
void OfferReEntry(int32 tournament, const packets::P_TGM_Reward_NOTI& notice) {
    // With re_entry_cnt at 2, entry number 2 may enter once more (2 <= 2), but entry number 3 may
    // not.
    const bool may_enter = notice.entry_no <= notice.re_entry_cnt;
    // The text is a function that looks up its terms when it is called. It carries copies of the
    // values it needs, because the notice is only borrowed.
    const app::Words text([=, prize = notice.bounty_prize, type = notice.bounty_type] {
        const std::string state = engine::Terms::Text(may_enter ? "finish_re_entry" : "finish_no_re_entry");
        if (prize <= 0) return state;
        return fmt::format("{}: {}\n\n{}", engine::Terms::Text("finish_bounties"),
                           CurrencyOf(type == packets::_e_currency::poker_chip).Text(prize), state);
    });
    if (!may_enter) return commands::Tell(text, {}, notice.tournament_name);
    // A yes does not enter the player yet; it only requests the tournament's information.
    const auto answer = [tournament](bool yes) {
        if (yes) AskForInformation(tournament);
    };
    commands::Ask(text, answer, notice.tournament_name);
}

}  // namespace

void UnreadResults::OnCreated() {
    app::SceneManager::Instance()->LobbyEntered.Add(this, &UnreadResults::Show);
    session::WayBack::Instance()->Restored.Add(this, &UnreadResults::Show);
    // What one player has not read must not be shown to the next.
    app::PlayerGone.Add(this, [this] {
        in_windows_.clear();
        lost_.clear();
    });
}

void UnreadResults::Note(int64 gcKey, int32 tournament, Reward reward) {
    // A second result for the same window replaces the first.
    in_windows_[gcKey] = {tournament, std::move(reward)};
}

void UnreadResults::OnLinkLost() {
    // The exchange empties the map in the same step, so a second call finds nothing and queues no
    // result twice.
    for (const auto& [key, result] : std::exchange(in_windows_, {})) lost_.push_back(result);
}

engine::Routine UnreadResults::CorShow() {
    co_await engine::NextFrame();  // for the others who restore something: among them are the tables
    // This has to follow the wait above, because before it the returning tables may not be known
    // yet.
    std::erase_if(lost_, [](const Result& result) { return LeadsBackTo(result.tournament); });
    while (!lost_.empty()) {
        co_await engine::NextFrame();
        // While a prize popup is open, each round only waits another frame, so prizes appear one
        // after the other.
        if (popups_ && popups_->IsShowPopup()) continue;
        // Copied and removed before it is shown, so that a restart of this routine does not
        // present it again.
        const Result result = lost_.front();
        lost_.pop_front();
        // Rank 5 leads to the prize popup. Rank 0 leads to the re-entry offer, and only if the
        // player is not already playing in that tournament again.
        if (result.reward->rank != 0)
            ShowPrize(result);
        else if (!TournamentManager::Instance()->IsPlayingTournament(result.tournament))
            OfferReEntry(result.tournament, *result.reward);
    }
}

void UnreadResults::ShowPrize(const Result& result) {
    const auto screen = ui::PopupManager::Instance()->GetPopupController();
    if (!screen) return;
    // Created when first needed and then reused, so CorShow can ask this same controller whether a
    // popup is still open.
    if (!popups_) popups_ = screen->GetObject().AddChild("UnreadResults").Add<table::TablePopupController>();
    popups_->ShowTournamentPrizePopup(0, app::AccountManager::Instance()->userNumber, result.reward);
    if (const auto shown = popups_->GetPopup(ui::PopupType::TournamentPrize))
        ui::WindowStage::DimAround(shown->GetObject());
}

}  // namespace tournament
