/*
 * Loads the rankings of one kind, sorts them and shows them as cards. Show empties the list and
 * asks; Refresh_List asks again while the old cards stay. Both go through Ask, whose answer is
 * sorted and given to ShowBoards. If BoardSelected has listeners, the cards select instead of
 * open, and each new list selects its first card.
 */
#include "profile/rankings/boards/tournament_list_renew.h"

#include "app/account/account_manager.h"
#include "engine/content/terms.h"
#include "net/session/ask_in_turn.h"
#include "profile/rankings/boards/item_ranking.h"

namespace rankings {

using enum packets::_e_ranking_rank_type;

void Tournament_List_renew::OnCreated() {
    _boards->View().Init(0, this, &Tournament_List_renew::OnGetItemByIndex);
    // Asked as a first load, so a failure is shown to the player.
    _boards->PageWanted.Add(this, [this] { Ask(false); });
    engine::Terms::Changed().Add(this, [this] {
        if (IsActive()) Refresh_List();  // the server names them in the player's language
    });
}

void Tournament_List_renew::Show(packets::_e_ranking_rank_type type) {
    gametap = type;
    rankingInfoList.clear();
    _boards->Restart();
    Ask(false);
}

void Tournament_List_renew::Refresh_List() {
    // A refresh fails silently. If it replaced a running first load, a failure would leave the
    // empty list without a message.
    if (gametap != _none_ && !loading_.Running()) Ask(true);
}

void Tournament_List_renew::Ask(bool refresh) {
    packets::P_GENERAL_Ranking_List_REQ request;
    request.request_user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    request.rank_type = gametap;
    const auto take = [this, refresh](const packets::P_GENERAL_Ranking_List_RES* reply) {
        // After a failed refresh the old cards stay in place.
        if (!reply || !Succeeded(reply->err)) return refresh ? void() : _boards->ShowFailure();
        // The reply is read-only, and Sort reorders in place.
        Boards boards = reply->ranking_list;
        Sort(boards, gametap, refresh);
        ShowBoards(std::move(boards));
    };
    // One slot holds the request, so a new one takes the place of the last, and an answer for the
    // former kind can't land under the new gametap.
    loading_.Restart(*this, session::AskInTurn(request, take));
}

// All sorts keep the server's order where they see no difference.
void Tournament_List_renew::Sort(Boards& boards, packets::_e_ranking_rank_type type, bool refreshed) {
    // Lasting rankings put special ones first on a refresh. On a first load they go by channel
    // type downwards, then date type upwards: the negated channel turns (2,1), (1,0), (2,0) into
    // (2,0), (2,1), (1,0). Rake races go by channel downwards on a first load; all else keeps the
    // server's order.
    const bool lasting = type == _ring_nlh_ || type == _mtt_ || type == _ring_plo_;
    if (lasting && refreshed)
        std::ranges::stable_sort(boards, std::greater(), &Board::special);
    else if (lasting)
        std::ranges::stable_sort(
            boards, {}, [](const Board& one) { return std::pair(-int(one.channel_type), one.date_type); });
    else if (type == _rake_race_ && !refreshed)
        std::ranges::stable_sort(boards, std::greater(), &Board::channel_type);
}

void Tournament_List_renew::ShowBoards(Boards boards) {
    rankingInfoList = std::move(boards);
    // Reset before the rows are built, as each compares its index with it.
    isCheck_PubRanking = 0;
    _boards->ShowRows(rankingInfoList.size(), false);
    // The pointer leads into rankingInfoList, so a listener may use it just until the list is next
    // replaced or cleared.
    if (BoardSelected.HasListeners())
        BoardSelected.Raise(rankingInfoList.empty() ? nullptr : &rankingInfoList.front());
}

void Tournament_List_renew::Select(size_t index) {
    // The exchange stores the new index and returns the old one; tapping the selected card again
    // does nothing.
    if (std::exchange(isCheck_PubRanking, index) == index) return;
    _boards->View().RefreshShown();
    BoardSelected.Raise(&rankingInfoList.at(index));
}

engine::Ref<engine::Object> Tournament_List_renew::OnGetItemByIndex(engine::ListView& list, int index) {
    std::function<void()> choose;
    // Decided as the row is built, so listeners have to be added before the list is shown.
    if (BoardSelected.HasListeners()) choose = [this, index] { Select(size_t(index)); };
    const auto row = list.NewRow("ItemRanking");
    row->SetName("item_ranking" + std::to_string(index));
    row->Get<ItemRanking>()->Set(rankingInfoList.at(size_t(index)), gametap, choose,
                                 size_t(index) == isCheck_PubRanking);
    return row;
}

}  // namespace rankings
