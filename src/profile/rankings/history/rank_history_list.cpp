/*
 * Asks for the finished periods of one kind of ranking and makes a card for each. Show resets the
 * list and calls Ask, whose reply goes to ShowPeriods; the list view then gets its cards from
 * OnGetItemByIndex. A listener of PeriodSelected receives pointers into HistoryList, which the
 * next Show or reply makes invalid.
 */
#include "profile/rankings/history/rank_history_list.h"

#include "profile/rankings/history/period_cards.h"
#include "profile/rankings/model/web_answer.h"

namespace rankings {

void RankHistoryList::OnCreated() {
    _periods->View().Init(0, this, &RankHistoryList::OnGetItemByIndex);
    _periods->PageWanted.Add(this, &RankHistoryList::Ask);
}

void RankHistoryList::Show(int type, int dtype, int ctype) {
    _rank_type = type;
    _rank_dtype = dtype;
    _rank_ctype = ctype;
    HistoryList.clear();
    isCheck_PubRanking = 0;
    _periods->Restart();
    Ask();
}

void RankHistoryList::Ask() {
    packets::KRV_RANKING_HISTORYLIST_REQ request;
    request.rankType = _rank_type;
    request.dateType = _rank_dtype;
    request.channelType = _rank_ctype;
    const auto take = [this](const packets::KRV_RANKING_HISTORYLIST_RES* reply) {
        reply ? ShowPeriods(*reply) : _periods->ShowFailure();
    };
    mCorKRV_RANKING_HISTORYLIST_REQ.Restart(*this, AskRankingService(request, take));
}

void RankHistoryList::ShowPeriods(const packets::KRV_RANKING_HISTORYLIST_RES& reply) {
    HistoryList = reply.ranking_list;
    History_RankInfoList = reply.rank_list;
    // Finishers of all periods are sorted together once; picking those of one period in
    // OnGetItemByIndex keeps this order, best rank first.
    std::ranges::stable_sort(History_RankInfoList, {}, &packets::HISTORYUSER_Info::rank);
    _periods->ShowRows(HistoryList.size(), false);
    if (PeriodSelected.HasListeners())
        PeriodSelected.Raise(HistoryList.empty() ? nullptr : &HistoryList.front());
}

void RankHistoryList::Select(size_t index) {
    // The new index is stored before the refresh, because cards are marked by comparing with it.
    // Choosing the selected card again raises no event.
    if (std::exchange(isCheck_PubRanking, index) == index) return;
    _periods->View().RefreshShown();
    PeriodSelected.Raise(&HistoryList.at(index));
}

engine::Ref<engine::Object> RankHistoryList::OnGetItemByIndex(engine::ListView& list, int index) {
    const Period& period = HistoryList.at(size_t(index));
    Finishers best;
    std::ranges::copy_if(History_RankInfoList, std::back_inserter(best),
                         [&](const auto& finisher) { return finisher.rhno == period.rhno; });
    std::function<void()> choose;
    if (PeriodSelected.HasListeners()) choose = [this, index] { Select(size_t(index)); };
    const auto row = list.NewRow(_rank_type == kVenues ? "ItemPlaceHistory" : "ItemRankHistory");
    row->SetName("item_history" + std::to_string(index));
    row->Get<PeriodCard>()->Set(period, best, _rank_dtype, choose, size_t(index) == isCheck_PubRanking);
    return row;
}

}  // namespace rankings
