/*
 * Applies entry, bet, spin, choice and special records to the state of one machine, and answers
 * lookups on its bets, lines, grids, strips, jackpots and bought features. An entry record brings
 * the bets and lines; a bet record then picks a bet by its value, and a spin is evaluated with the
 * bet in force. Within a spin, strips and counters come first, then the result, the total win, the
 * cut and the jackpots, since the later steps read what the earlier ones left. An empty field
 * keeps the old value in some setters and clears it in others.
 */
#include "slots/framework/info/slot_machine_info.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/log.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {
namespace {

using Strips = SlotMachineInfo::Strips;

// An empty text means that the reel keeps its strip, or has the same one as the others.
Strips CompleteStrips(const std::vector<packets::string>& reels, const Strips* inForce) {
    Strips strips(reels.begin(), reels.end());
    // Strips in force fill their own places first, and what is still empty takes the first text
    // there is. An empty, "B", empty over "X", "Y", "Z" gives X, B, Z; with nothing in force it
    // gives B, B, B.
    for (size_t i = 0; inForce && i < std::min(strips.size(), inForce->size()); ++i)
        if (strips[i].empty()) strips[i] = (*inForce)[i];
    const auto given = std::find_if(strips.begin(), strips.end(), [](const auto& s) { return !s.empty(); });
    const std::string first = given == strips.end() ? std::string() : *given;
    for (std::string& strip : strips)
        if (strip.empty()) strip = first;
    return strips;
}

// The rows of a line's cells, from its mask.
std::vector<int32> LineOf(int32 mask, int32 columns, int32 rows) {
    std::vector<int32> line(size_t(columns), -1);
    const int64 cells = int64(uint32_t(mask));  // bit 31 is a cell like any other
    // Bits run along the columns, from the bottom row up: on 5 columns by 3 rows, bit 0 is column
    // 0 in row 2, and bit 14 is column 4 in row 0. A column without a bit stays -1, and of several
    // bits in one column the highest wins. Cells past the 32 bits of the mask are not looked at.
    for (int32 i = 0; i < std::min(columns * rows, 32); ++i) {
        if (cells >> i & 1) line[size_t(i % columns)] = rows - 1 - i / columns;
    }
    return line;
}

}  // namespace

// The size of the grid has to be right before an entry record comes, as SwitchPaylines turns the
// line masks into rows with it.
SlotMachineInfo::SlotMachineInfo(int32 reelColumn, int32 reelRow, SlotOrientationType orientation,
                                 JackpotWinType jackpotWinType)
    : OrientationType(orientation), ReelColumn(reelColumn), ReelRow(reelRow), spinResult(jackpotWinType) {}

// --- Records

void SlotMachineInfo::SetData(const EnterData& enterData) {
    ID = enterData.slotid;
    DirectPayData = enterData.direct_pays;
    SetReels(enterData.reels, enterData.multi_result);
    SetNextReels(enterData.next_reels, enterData.multi_result);
    if (!enterData.benefit_ranges.empty()) benefitRangeList = enterData.benefit_ranges;
    SetTotalBets(enterData.bets);
    SetPaylines(enterData);
    SetSyms(enterData.syms, enterData.multi_result);
    SetExtras(enterData.extras);
    // SetFreespinsOnEnter takes the respin flags, and SetTotalWin reads those of both, so these
    // calls keep this order.
    SetLinkRespin(enterData.link_respin_cnt, enterData.link_respin);
    SetRespin(false, enterData.respin);
    SetFreespinsOnEnter(enterData.free_coin, false, enterData.free_remained, enterData.free_total, IsRespin,
                        IsLinkRespin);
    SetChoice(enterData.free_choice);
    SelectedChoice = enterData.choice;
    SetTotalWin(enterData.free_coin, enterData.free_pearl, enterData.free_ticket);
    SetVariableSymbols(enterData.vs);
}

void SlotMachineInfo::SetData(const BetData& betData) {
    SetCurrentTotalBet(betData.bet);
    SetJackpotCoins(betData.progs, betData.avg_progs, nullptr);
    SetReels(betData.reels, betData.multi_result);
    if (!betData.syms.empty()) SetSyms(betData.syms);
    if (!betData.extras.empty()) {
        useBetExtras = true;
        SetExtras(betData.extras);
    } else if (useBetExtras) {
        // Once a bet record has carried extras, a later one without them no longer leaves the old
        // ones standing. Until then, those of the entry or the last spin stay.
        SetExtras({});
    }
    SetBuyFeature(betData.buy);
}

void SlotMachineInfo::SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn, int32 reelRow,
                              bool includeFeatureToLineWin) {
    LatestSlotAction = SlotActionType::Spin;
    // Read before SetFreespins overwrites the count. Outside a free game it is 0, so that a new
    // game isn't taken for extra spins.
    const int32 prevFreeTotal = IsFreespin ? FreespinTotalCount : 0;
    SetReels(spinData.reels, spinData.multi_result);
    SetNextReels(spinData.next_reels, spinData.multi_result);
    SetSyms(spinData.syms, spinData.multi_result);
    SetExtras(spinData.extras);
    SetLinkRespin(spinData.link_respin_cnt, spinData.link_respin);
    SetRespin(spinData.respin_start, spinData.respin);
    SetFreespins(spinData.free_start, spinData.free_remained, spinData.free_total, IsRespin, IsLinkRespin);
    SetExtraSpins(prevFreeTotal, spinData.free_total);
    SetChoice(spinData.free_choice);
    SetVariableSymbols(spinData.vs);
    // Comes after SetReels, so strips sent with the trigger are part of what is saved. A restart
    // is left out, since reelsList may hold the strips of the free game by then.
    if (IsFreespinStart && !IsFreespinRestart) savedReelsBeforeFreegames = reelsList;
    SetBuyFeature(spinData.buy);
    spinResult.SetData(spinData, CurrentTotalBet(), machineCount, reelColumn, reelRow,
                       includeFeatureToLineWin);
    SetTotalWin(spinResult.WinCoinsTotal, spinResult.WinPearlTotal, spinResult.WinTicketTotal);
    SetMaxWin(spinData.max_win_cut);
    SetJackpotCoins(spinData.progs, spinData.avg_progs, &spinResult);
}

void SlotMachineInfo::Update(const ChoiceData& choiceData) {
    LatestSlotAction = SlotActionType::Choice;
    // The total is passed as the remainder too, so the game counts as full and starts. A choice
    // with a total of 0 starts nothing and clears IsFreespin.
    SetFreespins(choiceData.free_total > 0, choiceData.free_total, choiceData.free_total, false, false);
    choiceExtras = choiceData.extras;
    SetChoice(0);
    SelectedChoice = choiceData.choice;
    SetVariableSymbols(choiceData.vs);
}

void SlotMachineInfo::Update(const SpecialData& specialData) {
    LatestSlotAction = SlotActionType::Special;
    specialExtras = specialData.extras;
}

// --- Bets

int64 SlotMachineInfo::CurrentTotalBet() const {
    return CurrentAverageTotalBet ? *CurrentAverageTotalBet : GetTotalBet(TotalBetIndex);
}

int64 SlotMachineInfo::CurrentLineBet() const {
    // Whole division: 100 over 30 lines gives 3.
    return paylines.empty() ? 0 : CurrentTotalBet() / int64(paylines.size());
}

int64 SlotMachineInfo::GetTotalBet(int32 index) const {
    // The cast turns a negative index into a huge one, so one comparison covers both ends.
    return size_t(index) < totalBets.size() ? totalBets[size_t(index)] : 0;
}

void SlotMachineInfo::SetTotalBets(const std::vector<int64>& bets) {
    totalBets = bets;
    TotalBetIndex = 0;
    maxTotalBetIndex = GetTotalBetCount() - 1;
}

int32 SlotMachineInfo::ConvertTotalBetIndex(int64 value) const {
    const auto bet = std::find(totalBets.begin(), totalBets.end(), value);
    return bet == totalBets.end() ? -1 : int32(bet - totalBets.begin());
}

void SlotMachineInfo::SetCurrentTotalBet(int64 value) {
    const int32 index = ConvertTotalBetIndex(value);
    // The old index stays in force.
    if (index < 0) return engine::LogError("Machine {} has no total bet of {}", ID, value);
    TotalBetIndex = index;
}

void SlotMachineInfo::SetMaxTotalbetIndex(int32 value) {
    maxTotalBetIndex = std::min(value, GetTotalBetCount() - 1);
}

int32 SlotMachineInfo::GetBenefitGrade(int32 totalBetIndex) const {
    // Thresholds must rise; each is the first bet index of the next grade. With 3 and 6, index 2
    // is grade 0, index 3 is grade 1 and index 6 is grade 2. The top grade equals the size of the
    // list, so GetBenefitIndex throws for it.
    const auto above = std::find_if(benefitRangeList.begin(), benefitRangeList.end(),
                                    [&](int32 threshold) { return totalBetIndex < threshold; });
    return int32(above - benefitRangeList.begin());
}

int32 SlotMachineInfo::GetBenefitMinIndex(int32 grade) const {
    // A grade begins at the threshold that ends the one below: with 3 and 6, grade 2 begins at 6.
    return grade < 1 ? 0 : GetBenefitIndex(grade - 1);
}

int32 SlotMachineInfo::GetBenefitIndex(int32 grade) const { return benefitRangeList.at(size_t(grade)); }

// --- Lines

void SlotMachineInfo::SetPaylines(const EnterData& enterData) {
    originPaylines.clear();
    // An empty set takes no place: if just the second one is sent, it gets index 0.
    for (const auto& masks : {enterData.paylines, enterData.paylines2})
        if (!masks.empty()) originPaylines.push_back(masks);
    SwitchPaylines(0);
}

void SlotMachineInfo::SetReelColumnAndRow(int32 column, int32 row) {
    // Lines built earlier keep the old shape until SwitchPaylines runs again.
    ReelColumn = column;
    ReelRow = row;
    engine::LogInfo("Column : {} , Row : {}", column, row);
}

void SlotMachineInfo::SwitchPaylines(int32 index) {
    paylines.clear();
    // The lines are already cleared here, so an unknown index leaves none, and CurrentLineBet
    // gives 0.
    if (size_t(index) >= originPaylines.size()) return;
    for (const int32 mask : originPaylines[size_t(index)])
        paylines.push_back(LineOf(mask, ReelColumn, ReelRow));
}

// --- Grids and strips

const std::vector<int32>& SlotMachineInfo::GetSymsAt(int32 index) const {
    static const std::vector<int32> none;
    return size_t(index) < symsList.size() ? symsList[size_t(index)] : none;
}

void SlotMachineInfo::SetSyms(const std::vector<int32>& syms, const std::vector<MachineData>& machines) {
    symsList.clear();
    for (const MachineData& machine : machines)
        if (!machine.syms.empty()) symsList.push_back(machine.syms);
    if (machines.empty() && !syms.empty()) symsList.push_back(syms);
}

std::string SlotMachineInfo::GetPrettySyms(int32 rowLength, int32 machineIndex) const {
    std::string text;
    const auto& syms = GetSymsAt(machineIndex);
    // rowLength is the number of rows: 16 symbols with 3 give 5 columns, a break after each fifth
    // symbol, and the last symbol is left out. With 0 the text is empty.
    const size_t columns = syms.size() / size_t(std::max(rowLength, 1));
    for (size_t i = 0; columns > 0 && i < columns * size_t(rowLength); ++i)
        text += fmt::format("{:02}, {}", syms[i], (i + 1) % columns == 0 ? "\n" : "");
    return text;
}

const Strips& SlotMachineInfo::GetReelsAt(int32 index) const {
    static const Strips none;
    return size_t(index) < reelsList.size() ? reelsList[size_t(index)] : none;
}

void SlotMachineInfo::SetReels(const std::vector<packets::string>& reels,
                               const std::vector<MachineData>& machines) {
    // Built aside, because CompleteStrips reads the strips in force through pointers into
    // reelsList.
    std::vector<Strips> strips;
    const auto Add = [&](const auto& texts, size_t machine) {
        const Strips* inForce = machine < reelsList.size() ? &reelsList[machine] : nullptr;
        if (!texts.empty()) strips.push_back(CompleteStrips(texts, inForce));
    };
    for (size_t i = 0; i < machines.size(); ++i) Add(machines[i].reels, i);
    if (machines.empty()) Add(reels, 0);
    // Tells that the record brought strips, not that they differ from the old ones.
    IsReelChanged = !strips.empty();
    if (IsReelChanged) reelsList = std::move(strips);
}

void SlotMachineInfo::SetNextReels(const std::vector<packets::string>& reels,
                                   const std::vector<MachineData>& machines) {
    nextReelsList.clear();
    for (const MachineData& machine : machines)
        if (!machine.next_reels.empty()) nextReelsList.push_back(CompleteStrips(machine.next_reels, nullptr));
    if (machines.empty() && !reels.empty()) nextReelsList.push_back(CompleteStrips(reels, nullptr));
}

void SlotMachineInfo::UpdateNextReels() {
    IsReelChanged = HasNextReels();
    // Taking the list empties it, so that the same strips don't count as a change twice.
    if (IsReelChanged) reelsList = std::exchange(nextReelsList, {});
}

void SlotMachineInfo::RestoreReelsBeforeFreeGames() {
    // The saved strips are kept after this, and IsReelChanged isn't touched.
    if (!savedReelsBeforeFreegames.empty()) reelsList = savedReelsBeforeFreegames;
}

void SlotMachineInfo::SetVariableSymbols(const std::vector<int32>& vs) {
    // Values come in pairs of origin and current: 7, 3, 8, 4, 9 maps 7 to 3 and 8 to 4, and the
    // odd 9 is skipped. Symbols that aren't named keep their current value.
    for (size_t i = 0; i + 1 < vs.size(); i += 2) {
        const std::string origin = std::to_string(vs[i]);
        auto known = std::find_if(variableSymbols.begin(), variableSymbols.end(),
                                  [&](const VariableSymbol& symbol) { return symbol.origin == origin; });
        // New symbols go to the end, so the indexes that GetVariableSymol takes stay valid.
        if (known == variableSymbols.end()) known = variableSymbols.insert(known, {origin, {}});
        known->current = std::to_string(vs[i + 1]);
    }
}

VariableSymbol SlotMachineInfo::GetVariableSymol(int32 index) const {
    const size_t place = size_t(std::max(index, 0));
    return place < variableSymbols.size() ? variableSymbols[place] : VariableSymbol();
}

void SlotMachineInfo::SetExtras(const packets::Extras& data) {
    if (data.IsAbsent()) {
        // Zeroed in place, so the size stays: an ExtrasReader then reads 0 there, and not the
        // `missing` of the Extra.
        std::fill(extras.begin(), extras.end(), 0);
    } else {
        extras = data;
    }
}

// --- Jackpots

const std::vector<int64>& SlotMachineInfo::GetSuggestJackpotCoins() const {
    return HasAverageTotalBet() && !averageJackpotCoins.empty() ? averageJackpotCoins : jackpotCoins;
}

const std::vector<int64>& SlotMachineInfo::GetSuggestFinalJackpotCoins() const {
    return HasAverageTotalBet() && !averageFinalJackpotCoins.empty() ? averageFinalJackpotCoins
                                                                     : finalJackpotCoins;
}

void SlotMachineInfo::SetJackpotCoins(const std::vector<int64>& jackpots,
                                      const std::vector<int64>& averageJackpots, const SpinResult* result) {
    // The final lists keep the values of the record, while the others may get a won amount written
    // over them below.
    jackpotCoins = finalJackpotCoins = jackpots;
    averageJackpotCoins = averageFinalJackpotCoins = averageJackpots;
    if (!result || !result->IsJackpot()) return;
    // What was won stays on show while it is presented.
    auto& shown = HasAverageTotalBet() && !averageJackpots.empty() ? averageJackpotCoins : jackpotCoins;
    for (const WinInfo* win : result->totalWinInfoList) {
        // A negative jackpot marks a win without one. The first win that has one ends the search:
        // with jackpots of 1000 and 500, a win of 480 on jackpot 1 shows 1000 and 480.
        if (win->jackpot < 0) continue;
        if (size_t(win->jackpot) < shown.size()) shown[size_t(win->jackpot)] = win->winCoins;
        return;
    }
}

// --- Bought features

void SlotMachineInfo::SetBuyFeature(const BuyData& buyData) {
    const auto& offers = buyData.list;
    for (BuyFeatureInfo& known : buyFeatureInfoList) {
        known.IsBuyFeatureOn = false;
        // With a new list, a feature that it leaves out ends up off and at price 0. With an empty
        // list all go off, but prices and unlock values stay.
        if (!offers.empty()) known.BuyFeaturePrice = 0;
    }
    if (offers.empty()) return;
    BuyFeatureUnlockIndex = buyData.unlock;
    BuyFeatureUnlockBet = buyData.unlock_bet;
    for (const BuyDataItem& offer : offers) {
        auto known =
            std::find_if(buyFeatureInfoList.begin(), buyFeatureInfoList.end(),
                         [&](const BuyFeatureInfo& info) { return info.BuyFeatureType == offer.feature; });
        // Known entries are updated in place, which keeps their buyFeaturePurchased.
        if (known == buyFeatureInfoList.end()) known = buyFeatureInfoList.insert(known, {offer.feature});
        known->BuyFeaturePrice = offer.coin;
        known->IsBuyFeatureOn = true;
    }
}

const BuyFeatureInfo* SlotMachineInfo::GetBuyFeatureInfo(const std::string& featureType) const {
    // The result points into buyFeatureInfoList, so don't hold it across SetBuyFeature, which may
    // insert there.
    for (const BuyFeatureInfo& info : buyFeatureInfoList)
        if (info.BuyFeatureType == featureType) return &info;
    return nullptr;
}

const BuyFeatureInfo* SlotMachineInfo::PurchsedBuyFeatureInfo() const {
    for (const BuyFeatureInfo& info : buyFeatureInfoList)
        if (info.buyFeaturePurchased) return &info;
    return nullptr;
}

std::string SlotMachineInfo::BuyFeatureValue() const {
    const BuyFeatureInfo* bought = PurchsedBuyFeatureInfo();
    return bought ? bought->BuyFeatureType : std::string();
}

void SlotMachineInfo::ResetBuyFeaturePurchased() {
    // Clears the mark on all entries, so BuyFeatureValue gives an empty text again; offers and
    // prices stay.
    for (BuyFeatureInfo& info : buyFeatureInfoList) info.buyFeaturePurchased = false;
}

}  // namespace slots
