/*
 * Shows what the pots do when they fill and tip, and how their paint changes the prices on the
 * pictures. Trails carry cans to the pots, and a landing trail moves its meter on. When the result
 * names pots that tip, CollectFeatureRoutine waits for those trails, raises prices with blue
 * paint, multiplies them with purple, puts the pots to rest and then presents the jackpots. The
 * painted pictures come from DirectPaySymbols, and a picture's place in that list is also its
 * place in the server's lists of raises and multipliers.
 */
#include "engine/data/random.h"
#include "engine/ui/text.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/kit/cells.h"
#include "slots/kit/jackpots.h"
#include "slots/machines/1071/direct_pay_symbol.h"
#include "slots/machines/1071/slot_machine_1071.h"

// The pots fill and tip over, and what their paint does to the pictures.
namespace slots::machine1071 {

using engine::Ref;
using engine::Routine;

// --- Pots

void SlotMachine1071::ShowPots() {
    for (int32 pot = 0; pot < int32(potList.size()); ++pot)
        potList[size_t(pot)]->Show(int32(info1071->Value(EXTRA_POT_STEP, pot)));
}

// The pots are a bit mask in which bit n stands for potList[n]: 5, binary 101, plays the state on
// pots 0 and 2. Zero plays nothing.
void SlotMachine1071::AnimatePots(int64 pots, const std::string& state) {
    for (size_t pot = 0; pot < potList.size(); ++pot)
        if (pots >> pot & 1) potList[pot]->GetObject().Get<engine::Animator>()->Play(state);
}

// Gives -1 for a symbol that belongs to no pot, so callers must check before using it as an index.
static int32 PotOfId(int32 symbol) {
    const int32 pot = symbol - FIRST_COLLECT_SYMBOL;
    return pot >= BLUE_POT_INDEX && pot <= PURPLE_POT_INDEX ? pot : -1;
}

int32 SlotMachine1071::PotOf(const Symbol& symbol) { return PotOfId(std::atoi(symbol.symbolID.c_str())); }

bool SlotMachine1071::BringsCan() const {
    const size_t columns = size_t(reelGroup->Column());
    const std::vector<int32>& syms = Info().GetSyms();
    // The cells lie row after row in one list, so steps of a whole row stay on one reel. With 5
    // columns, reel 4 is cells 4, 9, 14 and so on.
    for (size_t cell = COLLECT_SYMBOL_REEL_INDEX; cell < syms.size(); cell += columns)
        if (PotOfId(syms[cell]) >= 0) return true;
    return false;
}

void SlotMachine1071::SendPot(int32 pot, engine::Vec2 from) {
    const PlayMode mode = CurrentPlayModeInProgress();
    const float duration = mode == PlayMode::Turbo  ? turboTrailDuration
                           : mode == PlayMode::Fast ? quickTrailDuration
                                                    : normalTrailDuration;
    const auto flying = potTrails[size_t(pot)]->Fly(from, potList[size_t(pot)]->Target(),
                                                    {.duration = duration}, [this, pot] { EndTrail(pot); });
    // Without a flight there is no landing to wait for, so the pot is told at once.
    if (!flying) EndTrail(pot);
}

// A pot that is about to tip over only shakes. In free spins all of them do.
void SlotMachine1071::EndTrail(int32 pot) {
    StepMeter& meter = *potList[size_t(pot)];
    const bool rises = info1071->Value(EXTRA_TRIGGER_POT) <= NONE && !info1071->InFreespins();
    // Handing the meter the step it already has lets it react without changing its level.
    meter.Arrive(rises ? int32(info1071->Value(EXTRA_POT_STEP, pot)) : meter.Step());
}

// The others may have risen meanwhile.
void SlotMachine1071::EndFeature(int64 pots) {
    AnimatePots(pots, "Rest");
    // While a pot was tipping, EndTrail held the meters at their old steps, so the real ones are
    // read again here.
    if (pots > NONE && !info1071->InFreespins()) ShowPots();
}

// --- Pictures

// The first reel with nothing to buy.
int32 SlotMachine1071::GetReelIndexHitDirectPaySymbol() const {
    const Cells cells = Cells::Of(*reelGroup);
    const std::vector<int32>& syms = Info().GetSyms();
    int32 end = cells.columns;
    // Going from right to left, the last reel written to end is the leftmost empty one: if reels 2
    // and 4 have nothing, end becomes 4 and then 2. If none is empty it stays at the column count.
    // Jackpot symbols keep a reel from counting as empty.
    for (int32 reel = cells.columns - 1; reel >= START_DP_REEL_INDEX; --reel) {
        bool hasSome = false;
        for (size_t cell = size_t(reel); cell < syms.size(); cell += size_t(cells.columns))
            hasSome = hasSome || (syms[cell] >= FIRST_JACKPOT_SYMBOL && syms[cell] <= LAST_DIRECT_PAY_SYMBOL);
        if (!hasSome) end = reel;
    }
    return end;
}

// The order and the filter here decide which raise and multiplier a picture gets, because callers
// use the place in this list as the index into the server's values. Changing either would put
// amounts on the wrong pictures.
SlotMachine1071::Symbols SlotMachine1071::DirectPaySymbols() const {
    const Cells cells = Cells::Of(*reelGroup);
    const int32 end = GetReelIndexHitDirectPaySymbol();
    Symbols found;
    ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32 cell) {
        const int32 reel = cells.Column(cell);
        if (reel >= START_DP_REEL_INDEX && reel < end && Price(symbol) > 0) found.push_back(symbol);
    });
    return found;
}

int64 SlotMachine1071::Price(const Symbol& symbol) const {
    return Info().DirectPayData.GetPay(std::atoi(symbol.symbolID.c_str()));
}

// In hundredths of the bet, too: rounded, and a half to the even one.
int64 SlotMachine1071::Raise(int32 place) const {
    // At least 1, so that a bet of zero cannot divide. A raise of 2500 coins at a bet of 1000
    // gives 250.
    const float bet = float(std::max<int64>(GetCurrentTotalBet(), 1));
    return std::llrint(float(info1071->Value(EXTRA_BLUE_UPGRADE_DP, place)) / bet * 100);
}

static Ref<DirectPaySymbol1071> TagOf(const Ref<Symbol>& symbol) {
    return symbol ? symbol->GetObject().GetBelow<DirectPaySymbol1071>(true) : Ref<DirectPaySymbol1071>();
}

// --- The paint

// What it has done to the pictures that a player comes back to.
void SlotMachine1071::ShowPrices() {
    const Symbols symbols = DirectPaySymbols();
    for (size_t i = 0; i < symbols.size(); ++i) {
        // A missing multiplier counts as 1, so a price that was only raised still shows. Price 50
        // and raise 30 give 80, or 160 with a multiplier of 2, the same sum that the paint
        // routines arrive at.
        const int64 times = std::max<int64>(info1071->Value(EXTRA_PURPLE_UPGRADE_MULTI, int32(i)), 1);
        if (const auto tag = TagOf(symbols[i])) tag->SetDp(times * (Price(*symbols[i]) + Raise(int32(i))));
    }
}

Routine SlotMachine1071::CollectFeatureRoutine() {
    const int64 trigger = info1071->Value(EXTRA_TRIGGER_POT) & BLUE_GOLD_PURPLE_POT;
    if (trigger > NONE && !info1071->IsInRun()) {
        // The last can has to land before its pot tips over.
        for (const auto& trail : potTrails) co_await trail->WaitForAll();
        SoundSystem::PlayEffect("slot_1071_tip");
        AnimatePots(trigger, "Hit");
        co_await Wait(0.45f);
    }
    const Symbols symbols = DirectPaySymbols();
    if (trigger & (BLUE_POT | PURPLE_POT))
        for (const Ref<Symbol>& symbol : symbols) symbol->SetVisual(SymbolVisualType::Etc3);
    // Blue goes before purple because the multiplier applies to the raised price. The other way
    // round, counting up would overwrite the multiplied number with price plus raise.
    if ((trigger & BLUE_POT) && !symbols.empty()) co_await RaisePrices(symbols);
    if ((trigger & PURPLE_POT) && !symbols.empty()) co_await MultiplyPrices(symbols);
    // During a respin the pots are left in the state they are in.
    if (!Info().IsRespin) EndFeature(trigger);
    co_await PresentJackpots();
}

Routine SlotMachine1071::RaisePrices(Symbols symbols) {
    const engine::Vec2 pot = potList[BLUE_POT_INDEX]->Target();
    for (size_t i = 0; i < symbols.size(); ++i)
        upgradeCollectTrail->Fly(pot, symbols[i]->GetObject().WorldPosition(), {.delay = 0.04f * float(i)},
                                 [symbol = symbols[i]] {
                                     SoundSystem::PlayEffect("slot_1071_splat");
                                     if (const auto tag = TagOf(symbol)) tag->Splash("slot-1071-splash-blue");
                                 });
    co_await upgradeCollectTrail->WaitForAll();
    float longest = 0;
    for (size_t i = 0; i < symbols.size(); ++i) {
        const int64 raise = Raise(int32(i));
        // Bigger raises count longer, up to a cap. At 0.01 seconds a step and a cap of 1.5, a
        // raise of 50 takes 0.5 seconds and one of 200 takes 1.5. The cap must not be negative, as
        // std::clamp needs its bounds in order.
        const float time = std::clamp(increaseDpInterval * float(raise), 0.f, increaseBigDpInterval);
        longest = std::max(longest, time);
        symbols[i]->SetVisual(SymbolVisualType::Etc2);
        // The tag counts to the full new price, not by the raise: 50 and 30 make 80.
        if (const auto tag = TagOf(symbols[i])) tag->IncreaseDp(time, Price(*symbols[i]) + raise);
    }
    // The tags count at the same time, so waiting for the slowest covers them all.
    co_await Wait(longest + completeSetDpDuration);
}

Routine SlotMachine1071::MultiplyPrices(Symbols symbols) {
    const engine::Vec2 pot = potList[PURPLE_POT_INDEX]->Target();
    const auto timesOf = [&](size_t place) {
        return info1071->Value(EXTRA_PURPLE_UPGRADE_MULTI, int32(place));
    };
    for (size_t i = 0; i < symbols.size(); ++i) {
        const auto flying = multiCollectTrail->Fly(pot, symbols[i]->GetObject().WorldPosition(),
                                                   {.delay = 0.05f * float(i)}, [symbol = symbols[i]] {
                                                       SoundSystem::PlayEffect("slot_1071_splash");
                                                       if (const auto tag = TagOf(symbol))
                                                           tag->Splash("slot-1071-splash-purple");
                                                   });
        if (flying) flying->GetBelow<engine::Text>()->Set(fmt::format("×{}", timesOf(i)));
    }
    // The stray drops use the same trail as the real ones, so they must be thrown before the wait
    // for it to include them.
    ThrowAside(fakeMultiTrailNum);
    co_await multiCollectTrail->WaitForAll();
    // Unlike the raises, these go one after another, so the time grows with the number of
    // pictures: three take three times both waits.
    for (size_t i = 0; i < symbols.size(); ++i) {
        const Ref<Symbol> symbol = symbols[i];
        if (!symbol) continue;
        SoundSystem::PlayEffect("slot_1071_ring");
        symbol->SetVisual(SymbolVisualType::Etc2);
        symbol->ShowBadge(fmt::format("×{}", timesOf(i)));
        co_await Wait(upgradeMultiSetDuration);
        if (const auto tag = TagOf(symbol)) tag->SetDp(timesOf(i) * (Price(*symbol) + Raise(int32(i))));
        co_await Wait(upgradeMultiDpInterval);
    }
    co_await Wait(completeSetDpDuration);
}

// Some paint always misses.
void SlotMachine1071::ThrowAside(int32 count) {
    // These flights get no landing callback, so they change no price. Their numbers are random and
    // have nothing to do with the result.
    const engine::Vec2 pot = potList[PURPLE_POT_INDEX]->Target();
    for (int32 i = 0; i < count; ++i) {
        const int32 row = int32(engine::RandomInteger(0, reelGroup->Row()));
        const auto flying = multiCollectTrail->Fly(
            pot, reelGroup->GetSymbolPos(COLLECT_SYMBOL_REEL_INDEX, row), {.delay = 0.15f * float(i)});
        const int64 times = engine::RandomInteger(fakeMultiMinValue, fakeMultiMaxValue);
        if (flying) flying->GetBelow<engine::Text>()->Set(fmt::format("×{}", times));
    }
}

// --- Jackpots

// Until its popup has told it, the strip goes on showing what is being won.
void SlotMachine1071::DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) {
    // Works on a copy, so the amounts passed in stay as they are and only the strip is held back.
    std::vector<int64> shown = jackpots;
    for (const WinInfo* win : Info().GetSpinResult().GetFeatureWinInfoList(1))
        KeepJackpot(shown, win->jackpot, win->winCoins);
    KeepLockedJackpot(shown, Info());
    SlotMachine::DispatchChangeJackpotCoins(shown);
}

Routine SlotMachine1071::PresentJackpots() {
    if (!Info().GetSpinResult().IsJackpot()) co_return;
    // After paint they have been looked at long enough.
    const int64 trigger = info1071->Value(EXTRA_TRIGGER_POT);
    if ((trigger & (BLUE_POT | PURPLE_POT)) == NONE) co_await Wait(beforeJackpotSymbolDelay);
    SoundSystem::PlayEffect("slot_1071_seal");
    characterContol->Play("HitBig");
    std::vector<int32> grades;
    // The order in which the rows are read is the order of the popups below.
    for (int32 row = reelGroup->Row() - 1; row >= 0; --row) {
        Symbol& symbol = *reelGroup->GetReel(JACKPOT_SYMBOL_REEL_INDEX)->GetMainSymbol(row);
        if (!symbol.isJackpot) continue;
        symbol.SetVisual(SymbolVisualType::Etc2);
        grades.push_back(std::atoi(symbol.symbolID.c_str()) - FIRST_JACKPOT_SYMBOL);
    }
    co_await Wait(beforeJackpotPopupDelay);
    for (auto grade = grades.begin(); grade != grades.end(); ++grade) {
        // True if the same grade came earlier in the list, as the search then stops before this
        // entry. Grades 2, 0, 2 give false, false, true, so the last popup gets the largest amount
        // of grade 2.
        const bool isFirst = std::find(grades.begin(), grade, *grade) != grade;
        const int64 coins = GetJackpotCoin(*grade, isFirst);
        // A jackpot symbol whose grade has no win yields 0 and opens no popup.
        if (coins > 0) co_await PresentJackpot(*this, *grade, coins);
    }
    if (Info().IsRespin)
        characterContol->Play("Respin");
    else if (!IsBigWin(Info().GetSpinResult().WinGrade))
        characterContol->Play("Idle");
}

// Of several of a grade, the first popup shows the smallest, and the next one the largest.
int64 SlotMachine1071::GetJackpotCoin(int32 jackpotGrade, bool isFirst) const {
    std::vector<int64> amounts;
    for (const WinInfo* win : Info().GetSpinResult().GetFeatureWinInfoList(1))
        if (win->jackpot == jackpotGrade) amounts.push_back(win->winCoins);
    // Must come before the amounts are compared, since an empty list has no smallest or largest to
    // read. With a single amount both are the same. With 500 and 2000, the first popup shows 500
    // and the second 2000.
    if (amounts.empty()) return 0;
    const auto [smallest, largest] = std::minmax_element(amounts.begin(), amounts.end());
    return isFirst ? *largest : *smallest;
}

}  // namespace slots::machine1071
