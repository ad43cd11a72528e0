/*
 * Shows a tournament's ranking as a list whose rows are fetched a window at a time. Req_info
 * empties the view and opens the window, which asks for rows through AskFor. Pushes come by signal
 * to slot_OnUpdateList, which stores their rows, fills the totals and gives the list its count;
 * OnGetItemByIndex then builds rows from what the window holds. Req_End closes the window before
 * it ends the stream.
 */
#include "tournament/info/pages/mtt_info_page_entry.h"

#include "app/signal_manager.h"
#include "net/packets/lobby/tournament/details.h"
#include "tournament/info/rows/item_mtt_info_popup_entry.h"
#include "tournament/model/currencies.h"

namespace tournament {

void MTT_InfoPage_Entry::OnCreated() {
    InfoPage::OnCreated();
    _looplist_Main->Init(0, this, &MTT_InfoPage_Entry::OnGetItemByIndex);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentEntryUpdate, this,
                                                &MTT_InfoPage_Entry::slot_OnUpdateList);
}

void MTT_InfoPage_Entry::Req_info() {
    for (const auto& group : {group_noEntry, group_Entrielist, group_stacks, _goAbnormally}) group->Hide();
    _looplist_Main->SetCount(0);
    rankinglists.Open();
}

void MTT_InfoPage_Entry::AskFor(int start, int end) {
    packets::P_MTT_InGame_Ranking_REQ request;
    request.is_club = Subject().club != 0;
    AskForRows(request, start, end, rankinglists.Count() > 0);
}

void MTT_InfoPage_Entry::Req_End() {
    rankinglists.Close();
    EndStream<packets::P_MTT_InGame_Ranking_End_REQ>();
}

void MTT_InfoPage_Entry::slot_OnUpdateList(const studio::QNVariant& bag) {
    const auto* push = RecordOf<packets::P_MTT_InGame_Ranking_Change_INFO>(bag, "change_Info", tournamentID);
    if (!push) return;
    Came();
    // Rows read this blind when they are built, so it is stored before the list gets its new
    // count.
    currentBigBlind = push->cur_bb;
    rankinglists.Take(push->s_idx, push->e_idx, push->total_cnt, push->_Ranking_Detail_Info._detail_ranking);

    _goAbnormally->Show(push->is_abnormally);
    group_noEntry->Show(push->total_cnt < 1);
    group_Entrielist->Show(push->total_cnt >= 1);
    obj_bountyHeadLine->Show(Subject().bounty);
    _textTotal->SetNumber(push->total_cnt);
    // The first operand is widened so that the whole sum runs in 64 bits. With all three stacks at
    // 0 the group stays hidden.
    group_stacks->Show(int64(push->largest) + push->avgerage + push->smallest >= 1);
    _textLargest->Set(StackText(push->largest, currentBigBlind));
    _textAverage->Set(StackText(push->avgerage, currentBigBlind));
    _textSmallest->Set(StackText(push->smallest, currentBigBlind));
    _looplist_Main->SetCount(rankinglists.Count(), false, true);
}

engine::Ref<engine::Object> MTT_InfoPage_Entry::OnGetItemByIndex(engine::ListView& list, int index) {
    // The window is told which row is wanted before it is read. A row it doesn't hold gives an
    // empty reference instead of a row.
    rankinglists.Follow(index);
    const packets::P_MTT_InGame_Rank_Change* entrant = rankinglists.At(index);
    if (!entrant) return {};
    const InfoSubject subject = Subject();
    const bool registering = subject.state == State::Register || subject.state == State::RegistAlert ||
                             subject.state == State::Unregister;
    const auto row = NewInfoRow<Item_mtt_InfoPopup_Entry>(list, index);
    // A bounty count of -1 marks a tournament without bounties, since 0 is a real count for an
    // entrant.
    row->Set(*entrant, currentBigBlind, registering, CurrencyOf(subject.game).IsPokerChip(),
             subject.bounty ? entrant->bounty_cnt : -1);
    return row->GetObject();
}

}  // namespace tournament
