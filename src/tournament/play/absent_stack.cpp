/*
 * Follows the player's chips at one table and keeps them in the seat call that TournamentManager
 * holds for it. SetTable names the table and must come before Begin, which asks the server for the
 * stream that Req_End ends. Pushes arrive as signals, and both handlers pass those for this table
 * to Find. A tournament_ of zero means a ring game throughout, with requests and records of its
 * own.
 */
#include "tournament/play/absent_stack.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/session/send.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/play/seat_calls.h"

namespace tournament {

void AbsentStack::OnCreated() {
    StreamView::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentTableDetailUpdate, this,
                                                &AbsentStack::OnPlayers);
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateTableUserInfo, this,
                                                &AbsentStack::OnRingPlayers);
}

void AbsentStack::SetTable(const session::TableDataInfo& way) {
    // The temporary SeatCall serves only to work out the key by which Find looks up the seat call
    // and forgets it.
    seat_ = TournamentManager::SeatCall{.way = way}.Seat();
    tournament_ = way._tournamentNumber;
    table_ = way._tableNumber;
}

bool AbsentStack::IsAt(const session::TableDataInfo& way) const {
    return tournament_ == way._tournamentNumber && table_ == way._tableNumber;
}

bool AbsentStack::Begin() {
    if (tournament_ == 0) {
        packets::P_RingGame_Table_detail_Info_Start_REQ request;
        request.table_no = table_;
        return session::SendQuietly(request), true;
    }
    packets::P_MTT_InGame_Tables_Detail_REQ request;
    request.tour_no = tournament_;
    request.table_no = table_;
    session::SendQuietly(request);
    return true;
}

// A tournament's request names its table, so it has to go out before SetTable points to another
// one. The ring game's carries no number.
void AbsentStack::Req_End() {
    if (tournament_ == 0) return session::SendQuietly(packets::P_RingGame_Table_detail_Info_End_REQ());
    packets::P_MTT_InGame_Tables_Detail_End_REQ request;
    request.tour_no = tournament_;
    request.table_no = table_;
    session::SendQuietly(request);
}

void AbsentStack::OnPlayers(const studio::QNVariant& bag) {
    const auto* push =
        RecordOf<packets::P_MTT_InGame_Tables_Detail_Change_INFO>(bag, "change_Info", tournament_);
    if (push && push->table_no == table_ && Succeeded(push->errCd))
        Find(push->datas, &packets::P_Table_user_info::stack);
}

void AbsentStack::OnRingPlayers(const studio::QNVariant& bag) {
    const auto* push = bag.GetObject<packets::P_RingGame_Table_detail_Change_INFO>("change_Info");
    // The table number alone could also match while a tournament's table is followed, hence the
    // test of tournament_.
    if (push && Streaming() && tournament_ == 0 && push->table_no == table_)
        Find(push->list, &packets::_s_table_view_user_data::chip);
}

// The two kinds of record keep the chips in different fields, so the caller says which member to
// read.
template <class Player>
void AbsentStack::Find(const packets::List<Player>& players, packets::int64 Player::*chips) {
    const auto own =
        std::ranges::find(players, app::AccountManager::Instance()->userNumber, &Player::user_no);
    auto* const call = TournamentManager::Instance()->FindSeatCall(seat_);
    // A player missing from the list gets no value, which differs from zero chips: with a stack of
    // 1500 listed, chips is 1500, and with an empty list it is nullopt.
    if (call) call->chips = own != players.end() ? std::optional((*own).*chips) : std::nullopt;
    // A large tournament has other tables: it may have moved him, and says by itself that he is out.
    const bool has_one_table = tournament_ == 0 || SpinAndGoManager::Instance()->IsRegist(tournament_);
    // Forget comes last, as call is not used after it.
    if (own == players.end() && has_one_table) SeatCalls::Instance()->Forget(seat_);
}

}  // namespace tournament
