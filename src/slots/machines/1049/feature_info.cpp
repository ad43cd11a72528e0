/*
 * Turns the flat list of numbers that comes with a result into the state of this machine's
 * features. Update reads the parts in turn: the symbols of the vault bonus, nudges, vault pots,
 * mystery, map and jackpot words. Some values are kept from the result before, for comparison or
 * because the new one lacks them, so Update belongs once to each result.
 */
#include "slots/machines/1049/feature_info.h"

#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots::machine1049 {
namespace {

constexpr Extra kMapStep{.index = 0}, kMapGauge{.index = 1}, kMapGoal{.index = 2};
constexpr Extra kDefaultJackpots{.index = 5, .count = 4};  // as somebody enters; in results the next one
// Six floors of 5, 5, 4, 4, 3 and 3 items make 24, and each item takes two numbers, hence 48. The
// next slice starts at 5 + 48 = 53. These bounds and the floor counts below must change together.
constexpr Extra kMegaItems{.index = 5, .count = 48}, kMegaAwarded{.index = 53, .count = 6};
constexpr Extra kMapResults{.index = 59, .count = 25}, kVaultSteps{.index = 84, .count = 3};
constexpr Extra kWords{.index = 87, .count = 4}, kVaultFeature{.index = 91}, kVaultInFreeGame{.index = 92};
constexpr Extra kNudge{.index = 93, .count = 5}, kMystery{.index = 98}, kBonusCount{.index = 99};
constexpr int32 kFirstBonus = 100;

constexpr char WILD_SYMBOL_ID[] = "41";
constexpr int32 MAP_MEGA_BONUS_FLOOR_COUNT_ARRAY[] = {5, 5, 4, 4, 3, 3};

template <class Enum>
Enum Checked(int64 value, Enum last) {
    // Zero, negative numbers and those above the last known value become None, so an unknown
    // number can't turn into a wrong feature.
    return value > 0 && value <= int64(last) ? Enum(value) : Enum::None;
}

// Letters are counted from the last one.
BonusVaultSymbolInfo1049 ReadPrize(int64 type, int64 value) {
    BonusVaultSymbolInfo1049 prize{Checked(type, VaultBonusType::Mini), {}, value};
    if (prize.vaultBonusType == VaultBonusType::DP) prize.value = SlotMachineUtils::ShortCoins(value);
    if (prize.vaultBonusType == VaultBonusType::ExtraSpin) prize.value = "+" + std::to_string(value);
    // What follows is for letters; other prizes are complete here.
    if (!prize.IsLetter()) return prize;
    const std::string word = FeatureInfo1049::WordOf(prize.Word());
    // A position outside the word gives an empty prize instead of a wrong letter.
    if (value < 0 || size_t(value) >= word.size()) return {};
    // Turned round to count from the left: in a word of 5 letters, 0 becomes 4, the last letter,
    // and 4 becomes 0.
    prize.origin = int64(word.size()) - 1 - value;
    prize.value = word.substr(size_t(prize.origin), 1);
    return prize;
}

}  // namespace

std::string FeatureInfo1049::ToKmbForMegaBonus(int64 coins) {
    return StringUtils::ToKMB(SlotMachineUtils::CurrencyExchange(coins),
                              {.minLength = 2, .ignoreDecimalPointUnderKilos = true});
}

std::string FeatureInfo1049::WordOf(Jackpot jackpot) {
    // No jackpot gives an empty word, and ReadPrize then finds no valid position in it.
    std::string word = jackpot == Jackpot::None ? std::string() : packets::ToText(jackpot);
    for (char& letter : word) letter = char(std::toupper(letter));
    return word;
}

std::array<int64, 4> FeatureInfo1049::ReadDefaultJackpotCoins(const SlotMachineInfo& entry) {
    // Starts with zeros, so that a place that isn't filled reads as no coins.
    std::array<int64, 4> coins{};
    std::ranges::copy(ExtrasReader(entry.extras).All(kDefaultJackpots), coins.begin());
    return coins;
}

int32 FeatureInfo1049::GetNudgeCount(int32 reelIndex) const {
    // A reel outside the list has no nudge.
    return reelIndex >= 0 && size_t(reelIndex) < nudgeList.size() ? nudgeList[size_t(reelIndex)] : 0;
}

void FeatureInfo1049::Update(const SlotMachineInfo& info) {
    const ExtrasReader extras(info.extras);
    UpdateBonusVaultSymbol(extras);
    UdpateNudge(info, extras);
    UpdateVaultPot(info, extras);
    IsMysteryTrigger = extras.Get(kMystery) == 1;
    UpdateMapFeature(info, extras);
    for (int32 word = 0; word < kWords.count; ++word)
        jackpotWords[size_t(word)] = int32(extras.Get(kWords, word));
}

void FeatureInfo1049::UpdateBonusVaultSymbol(const ExtrasReader& extras) {
    bonusVaultSymbolInfoList.clear();
    for (int64 i = 0; i < extras.Get(kBonusCount); ++i) {
        // The pairs follow one another: the first is at 100 and 101, the fourth at 106 and 107.
        const Extra pair{.index = kFirstBonus + 2 * int32(i), .count = 2};
        // If the list is shorter than its count says, the prizes read so far are kept.
        if (!extras.Has(pair)) return;
        bonusVaultSymbolInfoList.push_back(ReadPrize(extras.Get(pair, 0), extras.Get(pair, 1)));
    }
}

// The reel first stops where the server says, with a part of the wilds in view, and then shows all six.
void FeatureInfo1049::UdpateNudge(const SlotMachineInfo& info, const ExtrasReader& extras) {
    const auto& stops = info.GetSpinResult().GetData().reel_stops;
    nudgeList.assign(size_t(kNudge.count), 0);
    // Goes no further than the shortest of the three lists, so that each index below is valid.
    for (size_t reel = 0; reel < std::min({nudgeList.size(), stops.size(), info.GetReels().size()}); ++reel) {
        if (extras.Get(kNudge, int32(reel)) != 1) continue;
        const std::vector<std::string> strip = SplitIds(info.GetReels()[reel]);
        if (strip.empty() || stops[reel] < 0) continue;
        const auto isWild = [&](int32 row) {
            // The strip is a ring: a window that starts near its end goes on at its beginning.
            return strip[(size_t(stops[reel]) + size_t(row)) % strip.size()] == WILD_SYMBOL_ID;
        };
        int32 wilds = 0;
        for (int32 row = 0; row < TALL_ROWS; ++row) wilds += isWild(row);
        // The size is the number of wild rows still out of view, and the sign tells which end they
        // are at. With six rows, wilds on the top two give 2 - 6 = -4, and wilds on the bottom two
        // give 6 - 2 = 4. A reel that is already full gives 0.
        nudgeList[reel] = isWild(0) ? wilds - TALL_ROWS : TALL_ROWS - wilds;
    }
}

void FeatureInfo1049::UpdateVaultPot(const SlotMachineInfo& info, const ExtrasReader& extras) {
    // Keeps the lowest three bits. If the result doesn't carry the value, the one from before
    // stays.
    if (extras.Has(kVaultFeature)) vaultFeatures = int32(extras.Get(kVaultFeature) & 7);
    // Which pots are full is read from one place as free spins start and from another while they
    // run. In other spins none is.
    const int64 opens = info.IsFreespinStart ? extras.Get(kVaultFeature)
                        : info.IsFreespin    ? extras.Get(kVaultInFreeGame)
                                             : 0;
    for (int32 i = 0; i < kVaultSteps.count; ++i) {
        VaultPotInfo1049& pot = vaultPotList[kVaults[i]];
        // The old step moves to prevStep as the new one comes in. From 2 to 3 counts as an
        // upgrade; a second call with the same result would compare 3 with 3 and lose it.
        pot.prevStep = std::exchange(pot.currentStep, int32(extras.Get(kVaultSteps, i)));
        pot.isMaxStep = (opens & int64(kVaults[i])) != 0;
        pot.isUpgrade = pot.currentStep > pot.prevStep;
    }
}

void FeatureInfo1049::UpdateMapFeature(const SlotMachineInfo& info, const ExtrasReader& extras) {
    const WinInfo* const win = info.GetSpinResult().GetFeatureWinInfo(FEATURE_MAP_INDEX);
    // The win itself tells that the map has been triggered, and the mega items beside it tell
    // which kind.
    IsMapFeatureTrigger = win != nullptr;
    IsMegaFeatureTrigger = win && extras.Get(kMegaItems) > 0;
    MapFeatureWinCoins = win ? win->winCoins : 0;
    // A result without a map leaves step, gauge and results as they were. The triggers and the
    // coins above are already reset by then.
    if (!extras.Has(kMapStep)) return;
    // Held within the map, since the step is later used to find places in lists.
    CurrentMapIndex = int32(std::clamp<int64>(extras.Get(kMapStep), 0, MAP_STEPS));
    CurrentMapChapter = CurrentMapIndex / MAP_CHATER_CNT;
    CurrentMapGauge = extras.Get(kMapGauge);
    GoalMapGauge = extras.Get(kMapGoal);
    for (int32 step = 0; step < MAP_STEPS; ++step)
        mapResultList[size_t(step)] = extras.Get(kMapResults, step);
    if (IsMegaFeatureTrigger) UpdateMegaBonus(extras);
}

void FeatureInfo1049::UpdateMegaBonus(const ExtrasReader& extras) {
    MegaBonusFloorInfoList.clear();
    // Runs on across the floors: the first floor's 5 items take numbers 0 to 9, and the second
    // begins at 10.
    int32 next = 0;
    for (const int32 count : MAP_MEGA_BONUS_FLOOR_COUNT_ARRAY) {
        MegaBonusFloorInfo1049& floor = MegaBonusFloorInfoList.emplace_back();
        // The server counts the awarded item from 1, so 3 selects index 2. A 0 would give -1 and
        // is held at the first item, and too high a number at the last.
        const int64 awarded = extras.Get(kMegaAwarded, int32(MegaBonusFloorInfoList.size()) - 1) - 1;
        floor.selectIndex = int32(std::clamp<int64>(awarded, 0, count - 1));
        for (int32 i = 0; i < count; ++i, next += 2) {
            MegaBonusItemInfo1049 item{Checked(extras.Get(kMegaItems, next), MegaBonusType::End),
                                       {},
                                       extras.Get(kMegaItems, next + 1)};
            // Coins and multipliers get a text here; for other kinds it stays empty, and origin
            // keeps the plain number.
            if (item.bonusType == MegaBonusType::coin) item.value = ToKmbForMegaBonus(item.origin);
            if (item.bonusType == MegaBonusType::Multiple) item.value = "×" + std::to_string(item.origin);
            floor.itemList.push_back(item);
        }
    }
}

}  // namespace slots::machine1049
