// Hands: their names, the player's own, and who leads.
#include "engine/content/terms.h"
#include "table/model/hand_terms.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

// Turns hand values into indices and texts, works out the player's best hand, and marks the
// leaders at a showdown. Texts go through GetHandIndex, which turns a hand's bit into its place in
// the term table. CalcMyRank gathers the visible cards and leaves the ranking to the evaluator for
// the game, while SortEquity works on the caller's list in place.
std::string_view table::HandTerm(packets::_e_pkhand hand) {
    return packets::IsDefined(hand) ? kHandTerms[TableCommonFuction::GetHandIndex(hand)] : "";
}

namespace table::TableCommonFuction {

using packets::_e_pkhand;

// From a pair on, each hand has the next bit.
int32 GetHandIndex(_e_pkhand hand) {
    // The shift is one less than the index, so one pair itself gives 1, and the value two bits
    // above it gives 3. A value that matches no single bit in the range falls through to 0.
    for (int32 index = 1; index <= int32(CardDefine::Hands::RoyalStraightFlush); ++index)
        if (uint32(hand) == uint32(_e_pkhand::CX_PKHAND_ONEPAIR) << (index - 1)) return index;
    return 0;
}

std::string GetResultHandString(_e_pkhand result) {
    const std::string_view term = HandTerm(result);
    return term.empty() ? "" : engine::Terms::Text(term);
}

std::string GetRITString(packets::_e_rit ritType, bool isBubble) {
    switch (ritType) {
        case packets::_e_rit::none:
            return engine::Terms::Text("rit_btn_first");
        case packets::_e_rit::two_times:
            return engine::Terms::Text(isBubble ? "rit_btn_twice_q" : "rit_btn_twice");
        case packets::_e_rit::three_times:
            return engine::Terms::Text(isBubble ? "rit_btn_3time_q" : "rit_btn_3time");
        default:
            return {};
    }
}

std::optional<handeval::_s_rank_res> CalcMyRank(int64 gcKey, int32 boardIndex, int32 communityCardOpenCount) {
    const SeatPtr seat = GetMyPlayerSeatInfo(gcKey);
    if (!seat) return {};
    const TablePtr table = GetTableInfo(gcKey);

    handeval::_s_rank_req request;
    // With fewer than two hole cards none are passed on, and the board alone goes to the
    // evaluator.
    if (seat->GetCardCount() >= 2)
        for (const Card& card : seat->mHoleCardList) request.p_card_list.push_back(card.Value());
    for (const Card& card : table->GetCommunityCards(boardIndex))
        if (!card.IsBack() && std::ssize(request.b_card_list) < communityCardOpenCount)
            request.b_card_list.push_back(card.Value());
    // Also covers a caller who asks for fewer than three open cards, whatever the board holds.
    if (request.b_card_list.size() < 3) return {};

    using handeval::HandEvaluator;
    const auto rank = IsPLOGame(table->mSiNumber) ? HandEvaluator::OM_Calc_Rank : HandEvaluator::HO_Calc_Rank;
    handeval::_s_rank_res result;
    if (!rank(request, result)) return {};
    return result;
}

void SortEquity(std::vector<PlayerEquity>& list) {
    // With fewer than two entries there is nobody to compare with, and the type stays as the
    // caller set it.
    if (list.size() < 2) return;
    std::ranges::stable_sort(list, {}, &PlayerEquity::_equity);
    const uint16 best = list.back()._equity;
    // After sorting, the best chance is last, so its neighbour alone shows whether it is shared.
    // Chances of 2000, 4000 and 4000 become Loss, Tie, Tie; with 2000, 3000 and 5000 only the last
    // wins.
    const Equity leader = list[list.size() - 2]._equity == best ? Equity::Tie : Equity::Win;
    for (PlayerEquity& entry : list) entry._type = entry._equity == best ? leader : Equity::Loss;
}

}  // namespace table::TableCommonFuction
