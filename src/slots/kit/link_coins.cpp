/*
 * Reads the coins of a link from the result's extras, answers questions about them, and writes
 * their texts on the reel strips. Read must come first, as the lookups, LandIn and the texts of a
 * result's own coins rest on its list. Coins on a strip that the list doesn't name get a text by
 * weight from `chances`: by chance in Decorate, by a roll from the result's symbols in
 * SetStopValues and SetStandingValues.
 */
#include "slots/kit/link_coins.h"

#include <charconv>

#include "engine/data/random.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {
namespace {

// "5K_3": the amount, and how many bets that is. The coin shows the first, in a colour for the second.
std::string AmountText(int64 bets, int64 totalBet) {
    const int64 coins = SlotMachineUtils::CurrencyExchange(SlotMachineUtils::Multiply(bets, totalBet));
    KMBOption option;
    option.minLength = 3;
    option.ignorZeroDecimalPoint = true;
    return fmt::format("{}_{}", StringUtils::ToKMB(coins, option), bets);
}

std::string JackpotText(int32 jackpot) {
    constexpr const char* kNames[] = {"grand", "major", "minor", "mini"};
    // The cast turns a negative number into a huge one, so a single test covers both ends. Other
    // jackpots show their number: 4 gives "4".
    return size_t(jackpot) < std::size(kNames) ? kNames[jackpot] : std::to_string(jackpot);
}

template <class Test>
const LinkCoin* FindCoin(const std::vector<LinkCoin>& coins, Test test) {
    const auto found = std::find_if(coins.begin(), coins.end(), test);
    return found == coins.end() ? nullptr : &*found;
}

}  // namespace

void LinkCoins::Read(const SlotMachineInfo& info) {
    constexpr int32 kValuesOfCoin = 4;
    Clear();
    const ExtrasReader extras(info.extras);
    for (Extra item{.index = firstExtra, .count = kValuesOfCoin}; extras.Has(item);
         item.index += kValuesOfCoin) {
        const auto values = extras.All(item);
        // Four zeros end the list, even if more values follow.
        if (std::all_of(values.begin(), values.end(), [](int64 value) { return value == 0; })) break;
        LinkCoin coin{int32(values[0]), int32(values[1]), values[2], int32(values[3]), {}};
        // The grand one lies on no cell. With -1, On passes over it and no respin from 0 up lands
        // it; Grand finds it by its jackpot instead.
        if (coin.jackpot == 0) coin.respin = -1;
        if (coin.IsJackpot()) {
            coin.text = JackpotText(coin.jackpot);
        } else {
            // The text needs the number of bets, so it is made before the next line turns that
            // into an amount: 3 bets at a total bet of 1000 become 3000.
            coin.text = AmountText(coin.coins, info.CurrentTotalBet());
            coin.coins = SlotMachineUtils::Multiply(coin.coins, info.CurrentTotalBet());
        }
        coins.push_back(std::move(coin));
    }
}

void LinkCoins::Move(int32 from, int32 to) {
    // Only coins that were there before the first respin move along. Those of later respins keep
    // their cells.
    for (LinkCoin& coin : coins)
        if (coin.cell == from && coin.respin == 0) coin.cell = to;
}

const LinkCoin* LinkCoins::On(int64 cell) const {
    return FindCoin(coins, [=](const LinkCoin& coin) { return coin.respin != -1 && coin.cell == cell; });
}

const LinkCoin* LinkCoins::Grand() const {
    return FindCoin(coins, [](const LinkCoin& coin) { return coin.jackpot == 0; });
}

bool LinkCoins::HasJackpot() const {
    return FindCoin(coins, [](const LinkCoin& coin) { return coin.IsJackpot(); });
}

bool LinkCoins::HasRespins() const {
    return FindCoin(coins, [](const LinkCoin& coin) { return coin.respin > 0; });
}

LinkGrid::Landing LinkCoins::LandIn(int32 respin) const {
    LinkGrid::Landing landing;
    // Respin 0 gives the coins that lie there from the start, 1 those of the first respin. A cell
    // appears once, however many coins name it.
    for (const LinkCoin& coin : coins)
        if (coin.respin == respin) landing[coin.cell] = symbol;
    return landing;
}

// --- Strips

std::string LinkCoins::AnyText(int64 totalBet) const {
    return TextFor(engine::RandomInteger(0, std::numeric_limits<int32>::max()), totalBet);
}

std::string LinkCoins::TextFor(int64 roll, int64 totalBet) const {
    int64 sum = 0;
    for (const Chance& chance : chances) sum += chance.weight;
    // With weights 5, 3 and 2, a roll of 17 leaves 7. Taking off 5 leaves 2, and taking off 3 goes
    // below zero, so the second value is chosen. The minimum of 1 avoids a division by zero when
    // there are no chances; the text is then empty.
    int64 left = roll % std::max<int64>(sum, 1);
    for (const auto& [weight, value] : chances) {
        if ((left -= weight) >= 0) continue;
        int64 bets = 0;
        const char* const end = value.data() + value.size();
        // Only a value that is a number to its last character counts as bets. Others, such as
        // "mini", are the text themselves.
        const bool isNumber = std::from_chars(value.data(), end, bets).ptr == end;
        return isNumber ? AmountText(bets, totalBet) : value;
    }
    return {};
}

void LinkCoins::Decorate(ReelGroup& group, int64 totalBet) const {
    for (int32 reel = 0; reel < group.Column(); ++reel) {
        ReelStrip& strip = group.GetReel(reel)->Strip();
        // Each coin on the strip rolls for itself, so another call gives other texts.
        for (int32 place = 0; place < strip.Length(); ++place)
            if (strip.GetID(place) == symbol) strip.SetValue(place, AnyText(totalBet));
    }
}

void LinkCoins::SetStopValues(ReelGroup& group, const SlotMachineInfo& info) const {
    // Where the result will stop each reel, so the values can be set before it gets there.
    SetValues(group, info,
              [&](int32 reel) { return info.GetSpinResult().GetStopInfo(reel, 0).stopIndexOnReelStrip; });
}

void LinkCoins::SetStandingValues(ReelGroup& group, const SlotMachineInfo& info) const {
    // Where each reel stands now, for a board that isn't about to spin to a result.
    SetValues(group, info, [&](int32 reel) { return group.GetReel(reel)->Strip().CurrentIndex(); });
}

void LinkCoins::SetValues(ReelGroup& group, const SlotMachineInfo& info,
                          const std::function<int32(int32 reel)>& stopOf) const {
    const Cells cells = Cells::Of(group);
    for (int32 cell = 0; cell < cells.Count(); ++cell) {
        // The stop is the place of the first main row: a stop at 20 puts main row 2 at place 22.
        const int32 reel = cells.Column(cell), place = stopOf(reel) + cells.MainRow(cell);
        ReelStrip& strip = group.GetReel(reel)->Strip();
        if (strip.GetID(place) != symbol) continue;
        const LinkCoin* const own =
            FindCoin(coins, [=](const LinkCoin& coin) { return coin.respin == 0 && coin.cell == cell; });
        // A coin from the list shows its own text. For the others the roll depends on the result's
        // symbols and the cell, not on AnyText, so setting the values again doesn't reshuffle what
        // the player sees.
        strip.SetValue(place,
                       own ? own->text : TextFor(SteadyRoll(info.GetSyms(), cell), info.CurrentTotalBet()));
    }
}

}  // namespace slots
