/*
 * Holds what a link brings, answers which of it lands in a given respin and which of it a lantern
 * draws in, and writes coin values on reel strips. AddLinkData fills the one list that the lookups
 * read. Coins on strips get random values while they rush by; where a reel stops, the link's own
 * value goes first.
 */
#include "slots/machines/1028/coin_manager_1028.h"

#include "engine/data/random.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots::machine1028 {

constexpr Cells kCells{5, 3};

// What isn't a link's symbol, or lies outside, is nothing.
void CoinManager1028::AddLinkData(int32 spin, const std::string& symbolID, int64 symbolPos, int64 value) {
    const bool isKnown = symbolID == BN1 || symbolID == BN2 || symbolID == BN3;
    if (!isKnown || spin < 0 || value < 0 || !kCells.Contains(symbolPos)) return;
    coinInfoList.push_back({spin, symbolID, int32(symbolPos), value});
}

// The pointer leads into the list, so it holds only until something is added or cleared. If a cell
// has two entries, the first one counts.
const CoinInfo* CoinManager1028::GetCoinInfoByPos(int32 pos) const {
    const auto found = std::find_if(coinInfoList.begin(), coinInfoList.end(),
                                    [=](const CoinInfo& info) { return info.pos == pos; });
    return found == coinInfoList.end() ? nullptr : &*found;
}

LinkGrid::Landing CoinManager1028::LandIn(int32 respin) const {
    LinkGrid::Landing landing;
    for (const CoinInfo& info : coinInfoList)
        if (info.spin == respin) landing.emplace(info.pos, info.id);
    return landing;
}

std::vector<CoinInfo> CoinManager1028::AbsorbedBy(const CoinInfo& lantern) const {
    std::vector<CoinInfo> absorbed;
    for (const std::string& id : {BN1, BN2, BN3}) {
        // Small lanterns draw in coins only, so they are done after the first round.
        if (id != BN1 && lantern.id != BN3) break;
        for (const int32 pos : kCells.Downwards()) {
            const CoinInfo* const info = GetCoinInfoByPos(pos);
            if (!info || info->id != id || info->spin > lantern.spin || pos == lantern.pos) continue;
            // Of two large lanterns that land together, only the later cell draws in the other.
            // Landing on cells 3 and 8, the one on 3 leaves out 8, and the one on 8 takes 3.
            // Otherwise each would take the other.
            const bool follows = id == BN3 && info->spin == lantern.spin && pos > lantern.pos;
            if (!follows) absorbed.push_back(*info);
        }
    }
    return absorbed;
}

// --- Strips

std::string CoinManager1028::CoinText(int64 coins, int64 totalBet) {
    // The part after the underscore is the number of whole bets: 250 coins at a bet of 100 give 2.
    // Without a bet it is 0, which also avoids dividing by zero.
    return fmt::format("{}_{}", SlotMachineUtils::ShortCoins(coins), totalBet > 0 ? coins / totalBet : 0);
}

std::string CoinManager1028::GetRandomCoinValue(int64 totalBet) {
    return CoinValueFor(engine::RandomInteger(0, 100), totalBet);
}

std::string CoinManager1028::CoinValueFor(int64 roll, int64 totalBet) {
    constexpr struct {
        int32 weight, tenths;  // of the total bet
    } kChances[] = {{3, 100}, {57, 10}, {10, 6}, {10, 4}, {10, 2}, {10, 1}};
    // The weights add up to 100, so some entry takes each roll. A roll of 62 leaves 59 after the
    // first, 2 after the second and falls below zero at the third: 6 tenths of the bet.
    int64 left = roll % 100;
    for (const auto& [weight, tenths] : kChances)
        if ((left -= weight) < 0)
            return CoinText(SlotMachineUtils::Multiply(totalBet, tenths) / 10, totalBet);
    return {};
}

void CoinManager1028::UpdateLinkSymbolValue(ReelGroup& group, int64 totalBet) const {
    for (int32 reel = 0; reel < group.Column(); ++reel) {
        ReelStrip& strip = group.GetReel(reel)->Strip();
        for (int32 place = 0; place < strip.Length(); ++place)
            if (strip.GetID(place) == BN1) strip.SetValue(place, GetRandomCoinValue(totalBet));
    }
}

// On other reels, wilds may have moved by the time the player comes back.
static std::vector<int32> SymsOf(const SlotMachineInfo& info, int32 reel) {
    std::vector<int32> syms;
    for (int32 cell = 0; cell < int32(info.GetSyms().size()); ++cell)
        if (kCells.Column(cell) == reel) syms.push_back(info.GetSyms()[size_t(cell)]);
    return syms;
}

void CoinManager1028::SetCoinValueOnMainReelStopped(ReelGroup& group, const SlotMachineInfo& info,
                                                    const std::function<int32(int32 reel)>& stopOf) const {
    const int64 totalBet = info.CurrentTotalBet();
    for (int32 cell = 0; cell < kCells.Count(); ++cell) {
        const int32 reel = kCells.Column(cell), place = stopOf(reel) + kCells.MainRow(cell);
        ReelStrip& strip = group.GetReel(reel)->Strip();
        if (strip.GetID(place) != BN1) continue;
        const CoinInfo* const own = GetCoinInfoByPos(cell);
        // A coin that belongs to no link gets its roll from the reel's symbols and its cell
        // instead of chance, so that the same stop shows the same value again.
        strip.SetValue(place, own ? CoinText(own->value, totalBet)
                                  : CoinValueFor(SteadyRoll(SymsOf(info, reel), cell), totalBet));
    }
}

}  // namespace slots::machine1028
