#include "tournament/play/absent_stack.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/session/send.h"

namespace tournament {

void AbsentStack::OnCreated() {
    StreamView::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentTableDetailUpdate, this,
                                                &AbsentStack::OnPlayers);
}

void AbsentStack::SetTable(packets::int32 tournament, packets::int32 table) {
    if (tournament == tournament_ && table == table_) return;
    GetObject().SetActive(false);  // ends the former table's stream
    tournament_ = tournament;
    table_ = table;
}

// The player may sit there before the next call to the same table.
void AbsentStack::OnHidden() {
    StreamView::OnHidden();
    chips_.reset();
}

bool AbsentStack::Begin() {
    if (tournament_ <= 0) return false;
    packets::P_MTT_InGame_Tables_Detail_REQ request;
    request.tour_no = tournament_;
    request.table_no = table_;
    session::SendQuietly(request);
    return true;
}

void AbsentStack::Req_End() {
    packets::P_MTT_InGame_Tables_Detail_End_REQ request;
    request.tour_no = tournament_;
    request.table_no = table_;
    session::SendQuietly(request);
}

void AbsentStack::OnPlayers(const studio::QNVariant& bag) {
    const auto* push =
        RecordOf<packets::P_MTT_InGame_Tables_Detail_Change_INFO>(bag, "change_Info", tournament_);
    if (!push || push->table_no != table_) return;
    const auto own = std::ranges::find(push->datas, app::AccountManager::Instance()->userNumber,
                                       &packets::P_Table_user_info::user_no);
    if (own != push->datas.end()) chips_ = own->stack;
}

}  // namespace tournament
