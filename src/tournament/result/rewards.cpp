/*
 * Turns a reward notice into a sorted list of pictures and texts, with the main sum of money kept
 * apart. The constructor sends each prize to MoneyReward, ThingReward or ItemReward, gathers money
 * of one currency into a single entry, and sorts by phase at the end. MoveOf stands alone and
 * words a change of rank.
 */
#include "tournament/result/rewards.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "tournament/model/currencies.h"

namespace tournament {
namespace {

using packets::_e_currency;
using Phase = ResultReward::RewardPhase;

// Brings the notice's three sets of prize fields into one form, so that one loop can treat them
// alike. The added prize has no name.
struct PrizeSlot {
    _e_currency type;
    int64 amount;
    std::string name;
};

// Counts from 1, so a category of 0 matches nothing and ItemReward returns an empty optional.
enum ItemCategory { kTrophy = 1, kMedal, kBadge, kFrame };

std::optional<ResultReward> ItemReward(int32 category, const std::string& name, int32 code, int32 level) {
    switch (category) {
        case kTrophy:
            return {{Phase::Achievement, "026.achievement_trophy", fmt::format("trophy_{}", code), name}};
        case kMedal:
            return {{Phase::Achievement, "emoji", "1F3C5", name}};
        case kBadge:
            return {{Phase::Achievement, "024.achievement_badge", fmt::format("badge_{}", code), name}};
        case kFrame:
            // The frame's picture depends on code and level: code 1 at level 3 gives "frame_1_3".
            // The level plays no part in the other categories.
            return {{Phase::Frame, "025.achievement_frame", fmt::format("frame_{}_{}", code, level), name}};
        default:
            return {};
    }
}

ResultReward MoneyReward(bool pokerChips, int64 amount) {
    const Currency& currency = CurrencyOf(pokerChips);
    return {Phase::Coin, "100.currency_icons", currency.icon,
            app::FillTerm(pokerChips ? "4005_title" : "common_int_coin",
                          app::DisplayChipText(amount, currency.money))};
}

// A prize that is neither gold nor poker chips.
ResultReward ThingReward(const PrizeSlot& slot) {
    const std::string count = engine::NumberText(slot.amount, "N0");
    // A named ticket reads "Sunday Deep Stack X 1"; without a name, only the count is left.
    const std::string named = slot.name.empty() ? count : fmt::format("{} X {}", slot.name, count);
    switch (slot.type) {
        case _e_currency::ticket:
            return {Phase::Ticket, "common", "ticket", named};
        case _e_currency::poker_chip_ticket:
            return {Phase::Ticket, "common", "ticket-red", named};
        case _e_currency::jewel:
            return {Phase::Ticket, "common", "diamond", count};
        case _e_currency::reword_point:
            // The amount is in hundredths, so 12,550 shows as 125.
            return {Phase::Ticket, "common", "reward-point", engine::NumberText(slot.amount / 100, "N0")};
        default:
            return {Phase::Ticket, "emoji", "1F381", named};
    }
}

}  // namespace

ResultRewards::ResultRewards(const packets::P_TGM_Reward_NOTI& notice, bool isBounty) {
    isMoneyIn = notice.first_amount || notice.second_amount || notice.added_amount ||
                notice.item_category_1 || notice.item_category_2 || notice.is_live_event_prize;
    // Without isBounty, bountyPrize stays 0 and the bounty's currency has no say in inPokerChips.
    if (isBounty) bountyPrize = notice.win_bounty_prize + notice.bounty_prize;
    inPokerChips = isBounty && notice.bounty_type == _e_currency::poker_chip;
    // The title stands in for place prizes and items, which are skipped. Leaving before the sort
    // does no harm, as the coin entry is already ahead of the ticket entry.
    if (notice.is_live_event_prize) {
        if (bountyPrize) list.push_back(MoneyReward(inPokerChips, bountyPrize));
        list.push_back({Phase::Ticket, "emoji", "1F3AB", notice.live_event_prize_title});
        return;
    }

    // One currency is the result's money: the bounties', or else that of the first prize that is money.
    const PrizeSlot slots[] = {{notice.first_type, notice.first_amount, notice.first_name},
                               {notice.second_type, notice.second_amount, notice.second_name},
                               {notice.added_type, notice.added_amount, {}}};
    for (const PrizeSlot& slot : slots) {
        if (slot.amount == 0) continue;
        const bool chips = slot.type == _e_currency::poker_chip;
        if (!IsMoneyOnly(int(slot.type))) {
            // Things go straight into the list and don't touch the sums, so they can't settle the
            // currency.
            list.push_back(ThingReward(slot));
        } else if (placePrize + bountyPrize == 0 || chips == inPokerChips) {
            inPokerChips = chips;
            // CappedSum keeps a very large total from overflowing.
            placePrize = engine::CappedSum(placePrize, slot.amount);
        } else {
            // With gold bounties of 300, a first prize of 1,000 gold and a second of 200 poker
            // chips, the 200 become an entry of their own and the sum is 1,300 gold.
            list.push_back(MoneyReward(chips, slot.amount));
        }
    }
    // Put in front so that the stable sort keeps it ahead of other coin entries. A list of ticket
    // and chips becomes sum, ticket, chips here, and sum, chips, ticket after sorting.
    if (placePrize + bountyPrize)
        list.insert(list.begin(), MoneyReward(inPokerChips, placePrize + bountyPrize));
    for (const auto& item :
         {ItemReward(notice.item_category_1, notice.item_name_1, notice.item_img_code_1, notice.item_lv_1),
          ItemReward(notice.item_category_2, notice.item_name_2, notice.item_img_code_2, notice.item_lv_2)})
        if (item) list.push_back(*item);
    std::ranges::stable_sort(list, {}, &ResultReward::phase);
}

// Builds a whole reward just for its text, so that a part of the sum is worded exactly like the
// list's entry.
std::string ResultRewards::MoneyText(int64 amount) const { return MoneyReward(inPokerChips, amount).text; }

RankMove MoveOf(int64 oldRank, int64 newRank) {
    // An old rank below 1 means there was none, and this is tested before equality: 0 to 0 is
    // still "NEW!".
    if (oldRank < 1) return {"NEW!", {0x0B, 0xD0, 0x02}};
    if (newRank == oldRank) return {"-", {0xDF, 0xBE, 0x86}};
    const std::string places = engine::NumberText(std::abs(oldRank - newRank), "N0");
    // A smaller number is a better place: 310 to 288 gives "22" with the arrow up, and 1,020 to
    // 1,034 gives "14" with the arrow down.
    if (newRank < oldRank) return {places, {0xD5, 0x00, 0x00}, "arrow-up"};
    return {places, {0x32, 0x88, 0xC6}, "arrow-down"};
}

}  // namespace tournament
