/*
 * Runs a machine of several grids, called seasons, of which one is open in the base game and more
 * thaw during free spins. Wilds fill a pot in the base game, and a full pot leads through
 * RequestSuperPickGameState to RequestJackpotPickGameState, which pays. Carrots count towards
 * jackpots, and in free spins CollectCarrots uses them to open seasons. The results come with the
 * spin through Value, or through SpecialValue once AskSpecial has returned; the code here only
 * shows them. unlockReelNum is the shared bound: seasons from that index on are frozen and their
 * symbols don't count.
 */
#include "slots/machines/1065/slot_machine_1065.h"

#include "engine/anim/tween.h"
#include "engine/data/random.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/bar/jackpots/jackpot_hud.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/signal_effect.h"
#include "slots/kit/cells.h"
#include "slots/kit/feature_look.h"
#include "slots/kit/jackpots.h"
#include "slots/kit/until_or_after.h"

namespace slots::machine1065 {

using engine::Routine;

constexpr char JACKPOT_SYMBOL_ID[] = "21", WILD_SYMBOL_ID[] = "11";
constexpr char REQUEST_SUPER_PICK_GAME_STATE[] = "RequestSuperPickGameState",
               REQUEST_JACKPOT_PICK_GAME_STATE[] = "RequestJackpotPickGameState";

// Reels that are wild in the free spins, by the wheel's sector.
constexpr bool STICKY_REEL_INFO_INDEX[][5] = {{0, 1, 0, 1, 0}, {0, 1, 0, 0, 1}, {0, 1, 1, 1, 0},
                                              {1, 1, 0, 1, 1}, {1, 1, 1, 0, 0}, {1, 0, 0, 0, 0},
                                              {0, 0, 0, 1, 1}, {1, 0, 1, 0, 0}};

int64 SlotMachine1065::Value(const Extra& extra, int32 place) const {
    return ExtrasReader(Info().extras).Get(extra, place);
}

// Reads the special extras, not those of the spin. Both pick states await AskSpecial before they
// come here.
int64 SlotMachine1065::SpecialValue(const Extra& extra, int32 place) const {
    return ExtrasReader(Info().specialExtras).Get(extra, place);
}

void SlotMachine1065::PostInitialize(const EnterData& enterData) {
    MachineGroup().ForEachWithIndex(
        [this](MachineItem& item, int32 season) {
            // The season is captured by value, so a handler knows which grid its reel index
            // belongs to.
            item.GetReelGroup()->OnStateEnd.Add(this,
                                                [this, season](int32 index, ReelState state, BaseReel& reel) {
                                                    OnReelStateEnd(season, index, state, reel);
                                                });
            item.GetReelGroup()->OnStateStart.Add(this,
                                                  [this, season](int32 index, ReelState state, BaseReel&) {
                                                      OnReelStateStart(season, index, state);
                                                  });
        },
        true);
    // What the birds announce needs no other suspense.
    if (const auto birds = signalEffect ? signalEffect->GetItem(SignalPosition::Spin, "mystery") : nullptr)
        birds->OnSignalStart.Add(this, [this] {
            // Tells SpinPreStop to add no delays. Both this flag and the effect's type hold until
            // SpinStartState sets them anew.
            isAnnounced = true;
            reelEffect->SetType(ReelEffect::ReelEffectType::NONE);
        });
    SlotMachine::PostInitialize(enterData);
}

Routine SlotMachine1065::EnterState() {
    pot->Show(int32(Value(EXTRA_POT_STEP)));
    NumberCarrots();
    // These free spins are already under way, so the wild reels are only held again and their
    // symbols are left alone.
    if (Info().IsFreespin && Info().FreespinCurrentCount > 0) StickyWildReel(false);
    // Takes up pick games that were left unfinished: from the start if the super pick hasn't been
    // played, else with the jackpot pick.
    if (Value(EXTRA_POT_TRIGGER) > 0 && Value(EXTRA_JACKPOT_PICK) == 0)
        NextState(Value(EXTRA_SUPER_PICK) == 0 ? REQUEST_SUPER_PICK_GAME_STATE
                                               : REQUEST_JACKPOT_PICK_GAME_STATE);
    co_await SlotMachine::EnterState();
}

// The wheel turns before the first free spin, also for somebody who comes back then.
Routine SlotMachine1065::IdleState() {
    // Awaited before the base state, so that the wild reels are settled before it goes on to the
    // spin.
    if (Info().IsFreespin && Info().FreespinCurrentCount == 0) co_await StartFreeWheelRoutine();
    co_await SlotMachine::IdleState();
}

// --- One spin

Routine SlotMachine1065::SpinStartState() {
    // Numbering starts again at 1 with each spin.
    jackpotCount = 0;
    isAnnounced = false;
    // Lets go of the carrots that HitSymbols kept lit after the last spin.
    LockJackpotSymbol(false);
    // In free spins the general suspense is off, because SpinPreStop and ShowReelEffect make their
    // own across the seasons.
    reelEffect->SetType(CurrentReelMode() == ReelMode::Free ? ReelEffect::ReelEffectType::NONE
                                                            : ReelEffect::ReelEffectType::GENERAL);
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1065::SpinPreStopState() {
    co_await SlotMachine::SpinPreStopState();
    if (!Info().InFreespins()) co_return;
    MachineGroup().ForEachWithIndex([this](MachineItem& item, int32 season) {
        // Frozen seasons stop without the pauses between reels, as their symbols have no effect on
        // the result.
        if (season >= unlockReelNum) item.GetReelGroup()->ignoreInterval = true;  // nobody waits for those
    });
    SpinPreStop();
}

Routine SlotMachine1065::SpinEndState() {
    HideReelEffect();
    co_await SlotMachine::SpinEndState();
}

void SlotMachine1065::ForceStop() {
    // The extra delays go first, or reels that SpinPreStop held back would still wait after the
    // stop.
    MachineGroup().ForEach([](MachineItem& item) { item.GetReelGroup()->ClearExtraStopDelayTimes(); });
    HideReelEffect();
    SlotMachine::ForceStop();
}

// The birds also announce the pick games, and a jackpot.
Routine SlotMachine1065::WaitForSpinSignalEffect() {
    // A full pot or enough carrots for the smallest jackpot. The signal is forced before the base
    // class waits for it, so it belongs to this spin.
    const bool isRare = Value(EXTRA_POT_TRIGGER) > 0 || Value(EXTRA_QUICK_HIT_NUM) >= MIN_JACKPOT_NUM;
    if (signalEffect && isRare && !Info().InFreespins())
        signalEffect->ForcePlayOnce(SignalPosition::Spin, "mystery");
    return SlotMachine::WaitForSpinSignalEffect();
}

// Carrots are numbered as they land, but for those below the frost.
void SlotMachine1065::OnReelStateEnd(int32 season, int32 reelIndex, ReelState state, BaseReel& reel) {
    // Acts once per reel, when its slowdown ends, and leaves frozen seasons out of the count.
    if (state != ReelState::Slowdown || season >= unlockReelNum) return;
    // Compared with the count afterwards, so a reel with several carrots makes one sound.
    const int32 before = jackpotCount;
    NumberCarrots(reel);
    // Wilds feed the pot in the base game only. There just season 0 is open, so the position can
    // be taken from the main reelGroup.
    for (int32 row = reel.mainSymbolsLength - 1; row >= 0 && !Info().InFreespins(); --row)
        if (reel.GetMainSymbol(row)->isWild) SendWild(reelIndex, reelGroup->GetSymbolPos(reelIndex, row));
    if (jackpotCount > before) SoundSystem::PlayEffect("slot_1065_pop");
}

void SlotMachine1065::NumberCarrots(BaseReel& reel) {
    // From the highest row index down to 0; the count goes on from reel to reel and from season to
    // season.
    for (int32 row = reel.mainSymbolsLength - 1; row >= 0; --row) {
        Symbol& symbol = *reel.GetMainSymbol(row);
        // Raised before it is shown, so the first carrot gets 1. Past MAX_JACKPOT_NUM the text
        // stays the same, though the count still grows.
        if (symbol.symbolID == JACKPOT_SYMBOL_ID)
            symbol.SetValue(++jackpotCount > MAX_JACKPOT_NUM ? "9+" : std::to_string(jackpotCount));
    }
}

// Those that lie there already.
void SlotMachine1065::NumberCarrots() {
    // Starts from zero, so it may be called again at any time without counting carrots twice.
    jackpotCount = 0;
    MachineGroup().ForEachWithIndex([this](MachineItem& item, int32 season) {
        const ReelGroup& group = *item.GetReelGroup();
        for (int32 reel = 0; season < unlockReelNum && reel < group.Column(); ++reel)
            NumberCarrots(*group.GetReel(reel));
    });
}

bool SlotMachine1065::IsLastWild(int32 reelIndex) const {
    // Looks at the spin's result and not at the reels, since those to the right may still be
    // turning.
    const auto columns = MainMachine().Columns(Info().GetSymsAt(0));
    // For the last reel the range is empty and the answer is true. The minimum keeps the start
    // from going past the end.
    return std::none_of(columns.begin() + std::min<ptrdiff_t>(reelIndex + 1, std::ssize(columns)),
                        columns.end(),
                        [](const auto& column) { return std::ranges::count(column, WILD_SYMBOL_ID) > 0; });
}

// The last one shows what the pot has come to; one before it may do so already.
void SlotMachine1065::SendWild(int32 reelIndex, engine::Vec2 from) {
    // At least the last wild's reel always tells, so the pot shows its new step by the end of the
    // spin, whatever the dice say.
    const bool tells = IsLastWild(reelIndex) || engine::RandomInteger(0, 100) <= upgradePotPercent;
    const auto arrive = [this, tells] {
        const bool isFull = Value(EXTRA_POT_TRIGGER) > 0;
        // A wild that doesn't tell arrives with the step that is shown already. With the trigger
        // set, the pot shows its highest step, whatever the step value is.
        pot->Arrive(!tells ? pot->Step() : isFull ? MAX_POT_STEP : int32(Value(EXTRA_POT_STEP)));
    };
    const float duration = CurrentPlayModeInProgress() == PlayMode::Turbo ? 0.2f : 0.6f;
    // If nothing could take off, the pot is updated at once, so it doesn't miss a step.
    if (!trailEffect->Fly(from, pot->Target(), {.duration = duration}, arrive)) arrive();
}

Routine SlotMachine1065::ResultStartState() {
    // Awaited before the wins are shown, so seasons and spin count are up to date by then.
    if (Info().InFreespins()) co_await CollectCarrots();
    co_await SlotMachine::ResultStartState();
}

// A jackpot's carrots may lie on several grids, so no line lights them. They stay lit until the next spin.
Routine SlotMachine1065::HitSymbols(float delayTime) {
    // Locked before the base class lights the winning symbols, so that its changes of visuals
    // leave the carrots lit.
    if (Info().GetSpinResult().IsJackpot()) LockJackpotSymbol(true);
    return SlotMachine::HitSymbols(delayTime);
}

void SlotMachine1065::LockJackpotSymbol(bool isLock) {
    MachineGroup().ForEachWithIndex([&](MachineItem& item, int32 season) {
        // Unlocking goes through all seasons, since the bound may have changed after the carrots
        // were locked.
        if (isLock && season >= unlockReelNum) return;
        ForEachSymbol(*item.GetReelGroup(), [&](Symbol& symbol, int32) {
            if (symbol.symbolID != JACKPOT_SYMBOL_ID) return;
            // The visual must be set before it is locked.
            if (isLock) symbol.SetVisual(SymbolVisualType::Hit);
            isLock ? symbol.LockVisual() : symbol.UnlockVisual();
        });
    });
}

void SlotMachine1065::DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) {
    // A copy, because the locked jackpot's amount is put into it while the caller's list stays
    // untouched.
    std::vector<int64> shown = jackpots;
    KeepLockedJackpot(shown, Info());
    SlotMachine::DispatchChangeJackpotCoins(shown);
}

Routine SlotMachine1065::OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string, float) {
    co_await PresentJackpot(*this, jackpotGrade, winCoins);
}

Routine SlotMachine1065::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    const int32 spins = freeSpinCount.value_or(Info().FreespinTotalCount);
    // 8 spins give intro 0, 10 give 1 and 15 give 2. If the list is too short for the intro, the
    // fanfare stays as it was.
    const size_t intro = spins >= 15 ? 2 : spins >= 10 ? 1 : 0;
    if (intro < freeSpinIntros.size()) freespinFanfare = freeSpinIntros[intro];
    co_await SlotMachine::OpenFreespinPopup(std::move(name), freeSpinCount);
}

// --- The pick games

std::string SlotMachine1065::GetStateAfterEnd() {
    // RequestJackpotPickGameState also ends by calling this. The two checks keep the pick games
    // from starting over, also when only the second one was played after coming back.
    const bool picks = Value(EXTRA_POT_TRIGGER) > 0 && Value(EXTRA_SUPER_PICK) == 0 &&
                       !IsStateExecuted(REQUEST_SUPER_PICK_GAME_STATE) &&
                       !IsStateExecuted(REQUEST_JACKPOT_PICK_GAME_STATE);
    return picks ? REQUEST_SUPER_PICK_GAME_STATE : SlotMachine::GetStateAfterEnd();
}

Routine SlotMachine1065::RequestSuperPickGameState() {
    EndResultSkip();
    StopRepeatWinningLines(true);
    // Wilds that still fly set the pot when they arrive, so they must land before it is shown
    // full.
    co_await trailEffect->WaitForAll();
    co_await WaitForCheckAutoPlayForFeatureStart();
    pot->Show(MAX_POT_STEP);
    co_await pot->Fire();
    // The mode that PlaySuperPick needs is read after this answer.
    co_await AskSpecial("superPick");
    ShowFeature(*this, "pick");
    co_await pickGame->PlaySuperPick(SpecialValue(SPECIAL_MODE));
    NextState(REQUEST_JACKPOT_PICK_GAME_STATE);
}

Routine SlotMachine1065::RequestJackpotPickGameState() {
    EndResultSkip();
    // Needed here as well, because EnterState can lead straight to this state without the super
    // pick.
    ShowFeature(*this, "pick");
    co_await AskSpecial("jackpotPick");
    struct Prize {
        int64 jackpot, coins, rest;  // rest: what that jackpot starts from afterwards
    };
    const auto jackpotOf = [this](const Extra& extra) {
        // Keeps the grade worked out below from being negative.
        return std::clamp<int64>(SpecialValue(extra), MIN_JACKPOT_NUM, MAX_JACKPOT_NUM);
    };
    const int64 mode = SpecialValue(SPECIAL_MODE);
    // After an upgrade, the jackpot starts again from a value of its own. A second prize exists in
    // the double mode alone.
    std::vector<Prize> prizes{
        {jackpotOf(SPECIAL_JACKPOT), SpecialValue(SPECIAL_JACKPOT_PAY),
         SpecialValue(mode == UPGRADE_JACKPOT ? SPECIAL_UPGRADED_REST : SPECIAL_JACKPOT_REST)}};
    if (mode == DOUBLE_PICK_JACKPOT)
        prizes.push_back({jackpotOf(SPECIAL_DOUBLE_JACKPOT), SpecialValue(SPECIAL_DOUBLE_JACKPOT_PAY),
                          SpecialValue(SPECIAL_DOUBLE_JACKPOT_REST)});
    if (mode == UPGRADE_JACKPOT) {
        SoundSystem::PlayEffect("slot_1065_grow");
        std::vector<int64> raised;
        // The places are read from last to first, which turns their order round for the display.
        for (int32 i = SPECIAL_UPGRADED.count - 1; i >= 0; --i)
            raised.push_back(SpecialValue(SPECIAL_UPGRADED, i));
        DispatchChangeJackpotCoins(raised, true);  // at once: that is what they pay
    }
    if (mode == REMOVE_5_JACKPOT) RemoveJackpot(true);
    // With one prize, front and back are the same, and the pick game takes that as a single
    // jackpot.
    co_await pickGame->PlayJackpotPick(mode, prizes.front().jackpot, prizes.back().jackpot);

    // Sorted only now, because the pick game had to get the prizes in the order they came in.
    std::ranges::sort(prizes, {}, &Prize::jackpot);  // the smaller one first
    int64 total = 0;
    for (const Prize& prize : prizes) {
        // Waits between prizes, but not before the first one, while nothing has been paid.
        if (total > 0) co_await engine::Seconds(multiJackpotDelay);
        // Grade 0 is the largest jackpot: MAX_JACKPOT_NUM gives 0, one less gives 1.
        const int32 grade = int32(MAX_JACKPOT_NUM - prize.jackpot);
        // If the first prize's jackpot is locked, its stored amount isn't replaced by the rest.
        // The second prize always sets it, also when both are the same jackpot.
        const bool keepsCoins = total == 0 && IsJackpotLocked(Info(), grade);
        if (!keepsCoins && size_t(grade) < Info().finalJackpotCoins.size())
            Info().finalJackpotCoins[size_t(grade)] = prize.rest;
        co_await PresentJackpot(*this, grade, prize.coins);
        total += prize.coins;
    }
    // Called in the other modes too, where it animates to the normal size and angle.
    RemoveJackpot(false);
    pickGame->GetObject().SetActive(false);
    pot->Show(0);
    pot->Rest();
    ShowFeature(*this, "");
    // Comes after the loop, which has put the rests into finalJackpotCoins.
    DispatchChangeJackpotCoins(Info().GetSuggestFinalJackpotCoins(), true);
    // A stacked total is left alone. Else the total is set before the win is shown and before the
    // auto play conditions are checked below.
    if (!Info().IsStackedTotalWin) Info().TotalWinCoins = total;  // auto play may stop by it
    co_await HitByGrade(total, total, true, false);
    HideDimPanel();
    EarnCoins(total);
    if (NeedToCheckAutoPlayConditinos()) co_await WaitForCheckAutoPlayConditionsOnCustomFeature();
    NextState(GetStateAfterEnd());
}

// The smallest one isn't to be had in that game.
void SlotMachine1065::RemoveJackpot(bool isRemoved) {
    const engine::Ref<JackpotHUD> display = GetObject().GetBelow<JackpotHUD>();
    if (!display || display->Count() == 0) return;
    engine::Object& smallest = display->GetJackpotItem(display->Count() - 1)->GetObject();
    // Shrinks and tilts it, or brings back both; the two calls must undo each other.
    Animate(smallest, engine::Tween::Scale(isRemoved ? 0.55f : 1),
            {.seconds = 0.4, .ease = engine::Ease::InOutQuad});
    Animate(smallest, engine::Tween::Rotation(isRemoved ? -8.f : 0.f), {.seconds = 0.4});
}

// --- Seasons

void SlotMachine1065::OnReelModeChanged(ReelMode mode) {
    const bool isFree = mode == ReelMode::Free;
    laterSeasons->SetActive(isFree);
    MachineGroup().ForEach(
        [isFree](MachineItem& item) {
            item.GetReelGroup()->intervalType = isFree ? IntervalType::Extra1 : IntervalType::Default;
        },
        true);
    for (const auto& name : seasonNames) name->SetActive(isFree);
    // Last, as it works out anew how many seasons are open and which frosts show.
    ShowSeasons();
}

void SlotMachine1065::ShowSeasons() {
    // One season is open in any case, so the indices minus one further down never fall below zero.
    unlockReelNum = CurrentReelMode() == ReelMode::Free
                        ? std::clamp<int64>(Value(EXTRA_FREE_UNLOCK_REEL_NUM), 1, MAX_UNLOCK_NUM)
                        : 1;
    needNumList.clear();
    for (int32 i = 0; i < EXTRA_FREE_UNLOCK_NEED_NUM.count; ++i) {
        needNumList.push_back(Value(EXTRA_FREE_UNLOCK_NEED_NUM, i));
        // The first number belongs to season 1, since season 0 has no frost.
        ShowFrost(i + 1, needNumList.back());
    }
}

void SlotMachine1065::ShowFrost(int32 season, int64 needed) {
    frosts[size_t(season) - 1]->SetActive(season >= unlockReelNum);
    // The numbers of seasons already open can fall below zero as more carrots come, and are shown
    // as 0.
    unlockNeedNumtext[size_t(season) - 1]->Set(std::to_string(std::max<int64>(needed, 0)));
}

Routine SlotMachine1065::StartFreeWheelRoutine() {
    ShowSeasons();
    OnEnableAutoModeButton.Raise(false);  // its settings would cover the wheel
    constexpr int64 kSectors = std::size(STICKY_REEL_INFO_INDEX);
    freeWheel->SetActive(true);
    wheel->GoTo(0);
    // No click counts until the wheel has been opened; afterwards the button is the sign that the
    // wheel was started.
    spinButton->SetInteractable(false);
    co_await engine::Seconds(wheelOpenDuration);
    spinButton->SetInteractable(true);
    // The player's click disables the button and ends this wait. If the wheel may close by itself,
    // the delay ends it too; otherwise it waits for the click.
    co_await UntilOrAfter([&] { return !spinButton->Interactable(); },
                          ClosesByItself() ? wheelAutoDelay : kNever);
    // Starts the wheel if the time ran out. After a click the button is disabled already, so this
    // does nothing and the wheel isn't started twice.
    OnClickSpinButton();
    co_await engine::Seconds(wheelSpinDuration);
    // The index is kept within the table, the same way as in StickyWildReel, so the wheel and the
    // wild reels agree.
    wheel->Stop(int32(std::clamp<int64>(Value(EXTRA_FREE_WILD_INDEX), 0, kSectors - 1)));
    // The wheel runs out by itself, and the result may be shown only when it stands still.
    co_await engine::Until([this] { return wheel->CurrentState() == Wheel::State::IdleState; });
    SoundSystem::PlayEffect("slot_1065_flute");
    co_await engine::Seconds(wheelResultDuration);
    freeWheel->SetActive(false);
    StickyWildReel(true);
    OnEnableAutoModeButton.Raise(true);
}

// The player, or the time that is over.
void SlotMachine1065::OnClickSpinButton() {
    if (!spinButton->Interactable()) return;
    spinButton->SetInteractable(false);
    wheel->Spin(wheelSpinSpeed);
    SoundSystem::PlayEffect("wheel");
}

// They stand still until the free spins end.
void SlotMachine1065::StickyWildReel(bool changesSymbols) {
    constexpr int64 kSectors = std::size(STICKY_REEL_INFO_INDEX);
    const auto& isWild =
        STICKY_REEL_INFO_INDEX[std::clamp<int64>(Value(EXTRA_FREE_WILD_INDEX), 0, kSectors - 1)];
    // Frozen seasons get the same wild reels, so they are ready when they open.
    MachineGroup().ForEachWithIndex([&](MachineItem& item, int32 season) {
        const ReelGroup& group = *item.GetReelGroup();
        std::vector<int32> spinning;
        for (int32 reel = 0; reel < group.Column(); ++reel) {
            // The reels not listed stand still: sector 0 holds reels 1 and 3, while 0, 2 and 4
            // spin.
            if (!isWild[reel]) spinning.push_back(reel);
            for (int32 row = 0; changesSymbols && isWild[reel] && row < group.Row(); ++row)
                group.GetReel(reel)
                    ->ChangeMainSymbol(row, WILD_SYMBOL_ID)
                    .SetVisual(SymbolVisualType::Appear);
        }
        SetSpinReelIndexAt(season, spinning);
    });
}

// Each flies to the next season that is closed, until it opens. Then those in it count, too.
Routine SlotMachine1065::CollectCarrots() {
    // How many seasons this spin opens: the new number from the result less those open so far.
    const int32 opening = int32(Value(EXTRA_FREE_UNLOCK_REEL_NUM) - unlockReelNum);
    const int32 more = opening > 0 ? Info().ExtraSpinCount / opening : 0;  // spins for each
    // The total already has the extra spins in it, so they are taken off and given back season by
    // season. With a total of 20, 11 extra and 2 openings, each brings 5 and the bar goes from 10
    // to 15 to 20; the odd spin is in the start value.
    int32 spins = Info().FreespinTotalCount - more * opening;
    // The bound is read again each time, so a season that opens in this loop has its own carrots
    // collected next.
    for (int32 season = 0; season < unlockReelNum && unlockReelNum < MAX_UNLOCK_NUM; ++season) {
        // The places are noted first, because the loop that lets them fly pauses between one and
        // the next.
        std::vector<engine::Vec2> places;
        const MachineItem* const item = MachineGroup().GetEnableItem(season);
        if (!item) break;
        ForEachSymbol(*item->GetReelGroup(), [&](Symbol& symbol, int32) {
            if (symbol.symbolID == JACKPOT_SYMBOL_ID) places.push_back(symbol.GetObject().WorldPosition());
        });
        for (size_t i = 0; i < places.size() && unlockReelNum < MAX_UNLOCK_NUM; ++i) {
            // With one season open, entry 0 belongs to the next one, season 1.
            const size_t next = size_t(unlockReelNum) - 1;
            SoundSystem::PlayEffect("slot_1065_pop");
            carrots->Fly(places[i], unlockNeedNumtext[next]->GetObject().WorldPosition());
            co_await WaitForSeconds(jackpotTrailDuration, true);
            // Every carrot lowers all the numbers, so they count from the same start: 3 and 7
            // become 0 and 4 after three carrots.
            for (int64& needed : needNumList) --needed;
            const bool opens = needNumList[next] <= 0;
            if (opens) {
                // The carrots on their way land before the frost they fly to is gone.
                co_await carrots->WaitForAll();
                ++unlockReelNum;
                SoundSystem::PlayEffect("slot_1065_thaw");
                SendSpins(unlockNeedNumtext[next]->GetObject().WorldPosition(), more, spins += more);
            }
            // Redrawn after unlockReelNum has changed, so the frost of an opened season goes away
            // here.
            for (size_t k = 0; k < needNumList.size(); ++k) ShowFrost(int32(k) + 1, needNumList[k]);
            if (opens) co_await WaitForSeconds(unlcokReelDuration, true);
        }
    }
    co_await carrots->WaitForAll();
    co_await spinTrailEffect->WaitForAll();
    // Replaces the numbers counted here with those of the result, once nothing flies any more.
    ShowSeasons();
}

// From the season that opened to the bar.
void SlotMachine1065::SendSpins(engine::Vec2 from, int32 more, int32 total) {
    // Holds the total by value, because the next season raises the running number while this one
    // may still fly.
    const auto arrive = [this, total] { OnChangeFreespins.Raise(Info().FreespinCurrentCount, total); };
    const engine::Ref<engine::Object> flying =
        MachineUI() ? spinTrailEffect->Fly(from, MachineUI()->GetFreeSpinPosition(), {}, arrive) : nullptr;
    // Without a bar or a flying object the new total is announced at once, so it isn't lost.
    if (!flying) return arrive();
    if (const auto text = flying->GetBelow<engine::Text>(true)) text->Set("+" + std::to_string(more));
}

// --- The long spin

// The seasons stop one after the other. Once the next carrot could win a jackpot, each reel that follows is
// waited for, up to the last carrot that counts.
void SlotMachine1065::SpinPreStop() {
    // Extra delays are for normal play alone, and not for a spin that the birds have announced or
    // the player has stopped.
    if (isAnnounced || IsForceStop() || CurrentPlayModeInProgress() != PlayMode::Normal) return;
    int32 carrots = 0;
    for (int32 season = 0; season < unlockReelNum; ++season) {
        const MachineItem* const item = MachineGroup().GetEnableItem(season);
        if (!item) return;
        ReelGroup& group = *item->GetReelGroup();
        // Taken from the result, since the reels haven't stopped yet.
        const auto columns = item->Columns(Info().GetSymsAt(season));
        for (int32 reel = 0; reel < int32(columns.size()); ++reel) {
            // Tested before this reel's own carrots are added. If longSpinJackpotNum is 4 and the
            // first two reels bring two each, the third reel is the first to be delayed. Once
            // MAX_JACKPOT_NUM is reached, no more are. Reels that aren't busy get no delay.
            if (carrots >= longSpinJackpotNum && carrots < MAX_JACKPOT_NUM && group.GetReel(reel)->IsBusy())
                group.SetExtraStopDelayTime(reel, longSpinExtraDelay);
            carrots += int32(std::ranges::count(columns[size_t(reel)], JACKPOT_SYMBOL_ID));
        }
    }
}

// As one slows down, the next one that is waited for lights up.
void SlotMachine1065::OnReelStateStart(int32 season, int32 reelIndex, ReelState state) {
    if (state != ReelState::Slowdown || !Info().InFreespins() || IsForceStop()) return;
    // The light goes out first and comes back only if a delayed reel follows.
    HideReelEffect();
    // Begins with the reel after this one; in the seasons that follow it begins with reel 0.
    for (int32 at = season, next = reelIndex + 1; at < unlockReelNum; ++at, next = 0) {
        const MachineItem* const item = MachineGroup().GetEnableItem(at);
        if (!item) return;
        const ReelGroup& group = *item->GetReelGroup();
        // The delays set by SpinPreStop mark the reels to light, and the first one found ends the
        // search.
        for (; next < group.Column(); ++next)
            if (group.GetExtraStopDelayTime(next) > 0) return ShowReelEffect(*group.GetReel(next));
    }
}

void SlotMachine1065::ShowReelEffect(const BaseReel& reel) {
    longSpinObject->SetActive(true);
    longSpinObject->SetSize(reel.GetObject().Size());
    longSpinObject->SetWorldPosition(reel.GetObject().WorldPosition());
    SoundSystem::PlayEffect("slot_anticipation");
}

// More spins have been announced by the season that opened.
Routine SlotMachine1065::ScatterState() {
    // An extra spin skips the base class's scatter display and goes on to IdleState by itself.
    if (!Info().IsExtraSpin) co_return co_await SlotMachine::ScatterState();
    co_await engine::NextFrame();
    NextState("IdleState");
}

Routine SlotMachine1065::LeaveFreespins() {
    // Frees the reels held by StickyWildReel, so that all of them spin in the base game.
    ResetSpinReelIndexAll();
    co_await SlotMachine::LeaveFreespins();
    // Counted again after the base routine, for the carrots that lie there then.
    NumberCarrots();
}

}  // namespace slots::machine1065
