/*
 * Plays a slot machine whose two features are read from the extras of the spin result. In ordinary
 * spins JoinedReels names two or three neighbouring reels, ExtendReels joins them one by one, and
 * SpinEndState stops the big symbols. In free spins a bit mask tells where wilds stand: WalkWild
 * moves the held ones a reel to the left, and cells that none of them reaches wait in
 * reservedWalkingWildPosList until ResultEndState. While a wild is held, the reel beneath shows an
 * ordinary symbol; StopWalkingWild puts the wild back.
 */
#include "slots/machines/1019/slot_machine_1019.h"

#include <fmt/ranges.h>

#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/data/numbers.h"
#include "engine/data/random.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbols/symbol_table.h"
#include "slots/framework/stage/shake.h"

namespace slots::machine1019 {
namespace {

using engine::Routine;
using engine::Seconds;

const std::string SYMBOL_ID_WILD = "10";
constexpr int32 NORMAL_SYMBOLS = 9;
constexpr Extra kBigReel{.index = 8, .missing = -1}, kBigSize{.index = 9}, kWalkingCells{.index = 10};

// Symbol 7 becomes 27 on two reels and 37 on three, which works as long as small ids have one
// digit.
int32 BigSymbol(int32 id, int32 size) { return 10 * size + id; }
int32 AnyNormalSymbol() { return int32(engine::RandomInteger(1, NORMAL_SYMBOLS + 1)); }

// "wlk 2_0": reel and row, from the bottom.
std::string NamesOf(const std::vector<int32>& wilds, const Cells& cells) {
    std::vector<std::string> names;
    for (const int32 cell : wilds)
        names.push_back(fmt::format("wlk {}_{}", cells.Column(cell), cells.MainRow(cell)));
    return fmt::format("{}", fmt::join(names, ", "));
}

// The routines are already running, so waiting for them in turn lasts as long as the slowest.
// Taken by value, the handles live in the coroutine while it is suspended.
Routine WaitForAll(std::vector<engine::RoutineHandle> routines) {
    for (const engine::RoutineHandle& routine : routines) co_await routine;
}

}  // namespace

// --- States

void SlotMachine1019::PostInitialize(const EnterData& enterData) {
    SetupBigSymbolReelMaker();
    // The light goes out when a reel that IsReelSet accepts begins to slow down. SpinEndState
    // calls HideExpanding again, in case none did.
    reelGroup->OnStateStart.Add(this, [this](int32, ReelState state, BaseReel& reel) {
        if (state == ReelState::Slowdown && reelGroup->IsReelSet(reelGroup->GetReelIndex(reel)))
            HideExpanding();
    });
    SlotMachine::PostInitialize(enterData);
}

bool SlotMachine1019::IsWalkingSpin() const { return Info().InFreespins(); }

// Below wilds that will have walked the reels bring something else, or they would be seen twice.
void SlotMachine1019::StopSpin(const SpinData& spinData) {
    SpinData shown = spinData;
    // The held wilds are still at their old cells here. With five reels a wild on cell 7 (reel 2)
    // changes cell 6 (reel 1); one on cell 5 (reel 0) has no left neighbour and changes nothing.
    for (const int32 cell : wilds->All())
        if (cell % reelGroup->Column() > 0 && size_t(cell) < shown.syms.size())
            shown.syms[size_t(cell) - 1] = AnyNormalSymbol();
    SlotMachine::StopSpin(shown);
    engine::LogInfo("syms:\n{}", Info().GetPrettySyms(reelGroup->Column()));
}

Routine SlotMachine1019::EnterState() {
    introTitleSound->Play();
    if (Info().IsFreespin) StartWalkingWild();
    if (const auto [startIndex, bigSize] = JoinedReels(); bigSize > 0 && !Info().IsFreespin)
        EnlargeSymbols(startIndex, bigSize);
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1019::SpinStartState() {
    engine::LogInfo("wlk startSpin: {}\ndisappearWalkingWildList count:{}",
                    NamesOf(wilds->All(), Cells::Of(*reelGroup)), disappearWalkingWilds->InTheAir());
    wilds->Rest();
    DisplayReelLineAll();
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1019::SpinStopState() {
    if (IsWalkingSpin()) {
        // Has to come first, as WalkWild would release the wilds of the leftmost reel without
        // their hop. The hop isn't awaited, the walk is.
        FadeOutWalkingWild();
        co_await WalkWild();
    } else {
        co_await ExtendReels();
    }
    co_await SlotMachine::SpinStopState();
}

Routine SlotMachine1019::SpinEndState() {
    HideExpanding();
    // The maker is active if this spin has joined reels; Enable then answers the Disable in
    // ExtendReels.
    if (bigMaker->IsActivated()) {
        bigMaker->StopBigSymbol(true);
        GetObject().GetBelow<ReelEffect>(true)->Enable(0);
    }
    if (IsWalkingSpin() && !reservedWalkingWildPosList.empty()) walkingWildAppearSFX->Play();
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1019::ResultEndState() {
    co_await SlotMachine::ResultEndState();
    // Comes after the base state, as it swaps wilds on the reels for random symbols.
    AddReservedWalkingWild();
}

Routine SlotMachine1019::FreespinStartState() {
    co_await SlotMachine::FreespinStartState();
    StartWalkingWild();
}

// Before the reels show again what lay there when the free spins began.
Routine SlotMachine1019::LeaveFreespins() {
    StopWalkingWild();
    co_await SlotMachine::LeaveFreespins();
    // Big symbols may be among those that have come back. Each gets its cover again, from its own
    // reel on and as wide as its columns.
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel)
        for (const auto& symbol : reelGroup->GetReel(reel)->Symbols())
            if (symbol->Kind() && symbol->Kind()->columns > 1) DisplayReelLine(reel, symbol->Kind()->columns);
}

Routine SlotMachine1019::HitSymbols(float delayTime) {
    // This is no coroutine, so the sound starts with the call, not when the returned routine is
    // awaited.
    paylineSFX->Play();
    return SlotMachine::HitSymbols(delayTime);
}

// --- The big symbol

void SlotMachine1019::SetupBigSymbolReelMaker() {
    bigMaker = std::make_unique<BigSymbolReelMaker>(*this, *reelGroup);
    bigMaker->SetNullSymbol(nullSymbolID);
}

std::pair<int32, int32> SlotMachine1019::JoinedReels() const {
    const ExtrasReader extras(Info().extras);
    const int64 startIndex = extras.Get(kBigReel), bigSize = extras.Get(kBigSize);
    // With five reels, start 2 and size 3 fit (2 + 3 = 5), start 3 and size 3 don't. Callers must
    // test the size, since the 0 returned as start is also a real reel.
    const bool fits =
        startIndex >= 0 && bigSize >= 2 && bigSize <= 3 && startIndex + bigSize <= reelGroup->Column();
    return fits ? std::pair(int32(startIndex), int32(bigSize)) : std::pair(0, 0);
}

// Three reels join one after the other: first there are two.
Routine SlotMachine1019::ExtendReels() {
    const auto [startIndex, bigSize] = JoinedReels();
    if (bigSize == 0) co_return;
    const auto delay = [this](size_t step) {
        return step < expandingDelays.size() ? expandingDelays[step] : 0;
    };
    GetObject().GetBelow<ReelEffect>(true)->Disable(0);
    ShowBeam(startIndex, 1);
    expandingSFX->Play();
    co_await Seconds(delay(0));
    // With start 1 and size 3, reels 1 and 2 join and expandingDelays[1] passes; then reel 3 joins
    // them and expandingDelays[2] passes.
    for (int32 size = 2; size <= bigSize; ++size) {
        JoinReels(startIndex, size);
        ShowBeam(startIndex, size);
        co_await Seconds(delay(size_t(size) - 1));
    }
}

void SlotMachine1019::JoinReels(int32 startIndex, int32 size) {
    std::map<std::string, std::string> big_ones;
    for (int32 id = 1; id <= NORMAL_SYMBOLS; ++id)
        big_ones[std::to_string(id)] = std::to_string(BigSymbol(id, size));
    // A join of three goes through size 2 first, so strip and ids are set anew before each start:
    // 4 maps to 24, then to 34.
    bigMaker->SetReelStrip(size == 2 ? symbolChunks2X : symbolChunks3X).SetBigSymbolIDMap(big_ones);
    DisplayReelLine(startIndex, size);
    bigMaker->StartBigSymbol(startIndex, size);
}

// The server's record has the same small symbol on all their cells.
void SlotMachine1019::EnlargeSymbols(int32 startIndex, int32 size) {
    // Read before the loop, which overwrites this symbol.
    const int32 id = engine::NumberOr0<int32>(reelGroup->GetReel(startIndex)->GetMainSymbol(0)->symbolID);
    for (int32 i = 0; i < size; ++i) {
        BaseReel& reel = *reelGroup->GetReel(startIndex + i);
        for (int32 place = 0; place < int32(reel.Symbols().size()); ++place) {
            // The first reel carries the big symbols, one in every `size` places from main row 0
            // on; all other places get the null symbol. With size 2 and main index 3 the heads are
            // at 3, 5, 7. The first test keeps place 1 out, for (1 - 3) % 2 is 0 too.
            const bool isHead = i == 0 && place >= reel.CalculateMainIndex(0) &&
                                (place - reel.CalculateMainIndex(0)) % size == 0;
            reel.ChangeSymbol(place, isHead ? std::to_string(BigSymbol(id, size)) : nullSymbolID);
        }
    }
    JoinReels(startIndex, size);
    bigMaker->StopBigSymbol(true);  // the next spin completes what the upper edge cuts
}

void SlotMachine1019::ShowBeam(int32 startIndex, int32 size) {
    Cover(*expandingLazer, startIndex, size);
    expandingLazer->Get<engine::Animator>()->Play("Up");
}

void SlotMachine1019::DisplayReelLine(int32 startIndex, int32 size) { Cover(*joinedReels, startIndex, size); }

// With something that is as large as one reel.
void SlotMachine1019::Cover(engine::Object& object, int32 startIndex, int32 size) const {
    // Start 1 and size 3 put the centre midway between reels 1 and 3, thus on reel 2, at three
    // times the width.
    const engine::Vec2 first = reelGroup->GetSymbolPos(startIndex, 0),
                       last = reelGroup->GetSymbolPos(startIndex + size - 1, reelGroup->Row() - 1);
    object.SetActive(true);
    object.SetWorldPosition((first + last) * 0.5f);
    object.SetScale({float(size), 1});
}

void SlotMachine1019::HideExpanding() {
    // Several reels and the spin's end may call this; the stop sound and the shake come once for
    // each time the light was shown.
    if (!expandingLazer->Active()) return;
    expandingLazer->SetActive(false);
    expandingSFX->Stop();
    expandingStopSFX->Play();
    ShakeHelper::Shake("floe");
}

// --- Wilds that walk

std::vector<int32> SlotMachine1019::WalkingCells() const {
    const int64 mask = ExtrasReader(Info().extras).Get(kWalkingCells);
    std::vector<int32> cells;
    // Bit n stands for cell n: a mask of 37 (binary 100101) gives cells 0, 2 and 5. Zero or a
    // negative mask gives none, and bits beyond the grid are ignored. The shift needs a grid of at
    // most 64 cells.
    for (int32 cell = 0; mask > 0 && cell < Cells::Of(*reelGroup).Count(); ++cell)
        if (((mask >> cell) & 1) != 0) cells.push_back(cell);
    return cells;
}

void SlotMachine1019::StartWalkingWild() {
    const std::vector<int32> cells = WalkingCells();
    if (cells.empty()) return;
    engine::LogInfo("StartWalk extras: {} wlk posList: {}", ExtrasReader(Info().extras).Get(kWalkingCells),
                    NamesOf(cells, Cells::Of(*reelGroup)));
    for (const int32 cell : cells) AddWalkingWild(cell);
}

// Wilds that have come with this spin walk from the next one on, if there is any.
void SlotMachine1019::AddReservedWalkingWild() {
    // The list is emptied even if the next line returns, so no cell is left over for later free
    // spins.
    const std::vector<int32> cells = std::exchange(reservedWalkingWildPosList, {});
    if (cells.empty() || !Info().IsFreespin) return;
    engine::LogInfo("wlk add reserved list: {}", NamesOf(cells, Cells::Of(*reelGroup)));
    for (const int32 cell : cells) AddWalkingWild(cell);
}

void SlotMachine1019::AddWalkingWild(int32 cell) {
    const Cells cells = Cells::Of(*reelGroup);
    BaseReel& reel = *reelGroup->GetReel(cells.Column(cell));
    // Passes over a cell that already has a held wild, or whose reel shows something else.
    if (wilds->On(cell) || !reel.GetMainSymbol(cells.MainRow(cell))->isWild) return;
    wilds->Hold(cell, SYMBOL_ID_WILD);
    // Otherwise a second wild would be seen leaving from under the held one when the reel spins.
    reel.ChangeMainSymbol(cells.MainRow(cell), std::to_string(AnyNormalSymbol()));
}

// Those on the leftmost reel hop off the edge, while the others walk.
void SlotMachine1019::FadeOutWalkingWild() {
    std::vector<int32> leaving = wilds->All();
    std::erase_if(leaving, [this](int32 cell) { return cell % reelGroup->Column() > 0; });
    if (leaving.empty()) return;
    engine::LogInfo("wlk fadeout list: {}", NamesOf(leaving, Cells::Of(*reelGroup)));
    for (const int32 cell : leaving) {
        const engine::Vec2 from = wilds->On(cell)->GetObject().WorldPosition();
        wilds->Release(cell);
        disappearWalkingWilds->Fly(from, from - engine::Vec2{walkingWildDisapparDistance, 0}, [this, cell] {
            walkingWildOutSFX->Play();
            engine::LogInfo("wlk DisappearWild complete. {}", NamesOf({cell}, Cells::Of(*reelGroup)));
        });
    }
}

// From the left, so that each finds its place free. The server's other cells have wilds that have just come.
Routine SlotMachine1019::WalkWild() {
    std::vector<int32> places = WalkingCells(), walking = wilds->All();
    const Cells cells = Cells::Of(*reelGroup);
    const int32 columns = cells.columns;
    engine::LogInfo("wlk move wild extras: {} posList: {}", ExtrasReader(Info().extras).Get(kWalkingCells),
                    NamesOf(places, cells));
    std::ranges::stable_sort(walking, {}, [&](int32 cell) { return cell % columns; });
    std::vector<engine::RoutineHandle> walks;
    for (const int32 cell : walking) {
        // The erase both asks whether the server has a wild one cell to the left and strikes it
        // off, so newcomers are what remains. With five reels, wilds on 7 and 13 and places 4, 6
        // and 12, the wilds go to 6 and 12, and 4 is reserved. The column test comes first,
        // because cell - 1 of a leftmost cell lies in another row.
        const bool goesOn = cell % columns > 0 && std::erase(places, cell - 1) > 0;
        if (!goesOn) {
            wilds->Release(cell);
            continue;
        }
        engine::LogInfo("wlk {} move. {}x{} > {}x{}", wilds->On(cell)->GetObject().Name(), cells.Column(cell),
                        cells.MainRow(cell), cells.Column(cell - 1), cells.MainRow(cell));
        // Started here and awaited together at the end, so the wilds walk at the same time.
        walks.push_back(wilds->Start(wilds->Move(cell, cell - 1, walkingWildMoveTime)));
    }
    for (const int32 cell : places)
        engine::LogInfo("wlk reserv: {} {}", cells.Column(cell), cells.MainRow(cell));
    reservedWalkingWildPosList = std::move(places);
    if (!walks.empty()) walkingWildMoveSFX->Play();
    co_await WaitForAll(std::move(walks));
}

void SlotMachine1019::StopWalkingWild() {
    const Cells cells = Cells::Of(*reelGroup);
    reservedWalkingWildPosList.clear();
    for (const int32 cell : wilds->All()) {
        wilds->Release(cell);
        engine::LogInfo("wlk remove. {} {}", cells.Column(cell), cells.MainRow(cell));
        // Undoes the change that AddWalkingWild made to the reel.
        reelGroup->GetReel(cells.Column(cell))->ChangeMainSymbol(cells.MainRow(cell), SYMBOL_ID_WILD);
    }
}

}  // namespace slots::machine1019
