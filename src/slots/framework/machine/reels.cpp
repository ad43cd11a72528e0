/*
 * Handles what the machine's reels show: the strips they run on, where they stop, the reel mode,
 * and the board kept around free games. Most methods visit the machine items through machineGroup,
 * so they serve machines with one grid or several. Strips have to be in place before variable
 * symbols are applied, stops searched or saved symbols loaded, and the methods keep to that order.
 */
#include "engine/data/random.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/reel_strip_feed.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

// Swaps in the strips that are waiting. Variable symbols are applied to a group after all its
// reels have been tried, since a new strip doesn't have them yet. The last frame lets the change
// take effect before the caller goes on.
engine::Routine SlotMachine::ChangeReels() {
    co_await engine::Seconds(reelChangeDelay);
    UpdateEnableReelGroupList();
    for (const engine::Ref<ReelGroup>& group : enableReelGroupList) {
        for (int32 reel = 0; reel < group->Column(); ++reel) TryChangeReelStrip(*group->GetReel(reel));
        UpdateVariableSymbols(*group);
    }
    co_await engine::NextFrame();
}

void SlotMachine::UpdateEnableReelGroupList() {
    enableReelGroupList.clear();
    machineGroup->ForEach([&](MachineItem& item) { enableReelGroupList.push_back(item.GetReelGroup()); });
}

void SlotMachine::TryChangeReelStrip(BaseReel& reel) {
    ReelStrip& strip = reel.Strip();
    // A reel with nothing waiting keeps its strip and its position, and no event is raised for it.
    if (!strip.HasNextData()) return;
    strip.ConsumeNextData();
    // A random place, moved back by half the sub symbols and the main rows. With 10 drawn, a half
    // of 2 and 3 main rows, Jump gets 5; with 0 drawn it gets -5, so it has to cope with positions
    // below 0.
    strip.Jump(int32(engine::RandomInteger(0, strip.Length())) - reel.SubSymbolsHalfLength() -
               reel.mainSymbolsLength);
    OnJumpReelStripChange.Raise(reel);
}

// Finds, for each reel, the place on its strip that shows the symbols of the spin. Variable
// symbols go in first, because the search compares with the strip as it then is. Entries are
// appended to the result, so a second call for the same spin would double them.
void SlotMachine::CreateReelStopInfo() {
    machineGroup->ForEachWithIndex([&](MachineItem& item, int32 index) {
        ReelGroup& group = *item.GetReelGroup();
        UpdateVariableSymbols(group);
        const auto columns = item.Columns(Info().GetSymsAt(index));
        for (int32 reel = 0; reel < int32(columns.size()); ++reel) {
            const int32 stop = MainMachine().StripHelper().FindStopIndexOnReelStrip(
                group.GetReel(reel)->Strip(), columns[size_t(reel)]);
            Info().GetSpinResult().AddStopInfo({index, reel, stop});
        }
    });
}

void SlotMachine::UpdateVariableSymbols(ReelGroup& group) {
    ReelStripHelper::ApplyVariableSymbols(Info(), group);
}

// Link respins outrank everything: with all three flags true the result is LinkRespin. Free spins
// and a respin together give RespinOnFree.
ReelMode SlotMachine::CalculateReelMode(bool isFreeSpin, bool isLinkRespin, bool isRespin) {
    if (isLinkRespin) return ReelMode::LinkRespin;
    if (isRespin) return isFreeSpin ? ReelMode::RespinOnFree : ReelMode::RespinOnRegular;
    return isFreeSpin ? ReelMode::Free : ReelMode::Regular;
}

void SlotMachine::SetReelMode(ReelMode mode) {
    // Callers may ask for the present mode freely; the items aren't woken again and no event goes
    // out.
    if (mode == reelMode) return;
    // Stored before the items wake and the listeners are told, so that whoever reads reelMode
    // during either sees the new one.
    reelMode = mode;
    machineGroup->ForEach([mode](MachineItem& item) { item.WakeIn(mode); }, true);
    OnReelModeChanged(mode);
    DispatchChangeReelMode(mode);
}

// Empties the lists but keeps them: SetupFSM has made one for each machine item, and they are
// reached by index.
void SlotMachine::ResetSpinReelIndexAll() {
    for (std::vector<int32>& reels : spinReelIndexList) reels.clear();
}

void SlotMachine::SetFastSpin(bool isOn) {
    fastSpin = isOn;
    machineGroup->ForEach([isOn](MachineItem& item) { item.GetReelGroup()->enableFastSpin = isOn; });
    OnFastSpin.Raise(isOn);
}

// --- Symbols around free games

void SlotMachine::SaveSymbols(bool includeStickySymbol) {
    machineGroup->ForEach(
        [&](MachineItem& item) { item.SaveSymbols(includeStickySymbol, saveSymbolsWithValues); });
}

void SlotMachine::LoadSymbols() {
    machineGroup->ForEach([](MachineItem& item) { item.LoadSymbols(); });
}

void SlotMachine::RestoreReelsBeforeFreeGames() {
    // Info goes first, as the feeds below read the restored strips from it. A group without a
    // ReelStripFeed is passed over.
    Info().RestoreReelsBeforeFreeGames();
    machineGroup->ForEachWithIndex(
        [&](MachineItem& item, int32 index) {
            if (const auto feed = item.GetReelGroup()->GetObject().Get<ReelStripFeed>())
                feed->Feed(Info().GetReelsAt(index));
        },
        true);
}

void SlotMachine::ShowDimPanel() {
    machineGroup->ForEach([](MachineItem& item) { item.ShowDimPanel(); });
}

void SlotMachine::HideDimPanel() {
    machineGroup->ForEach([](MachineItem& item) { item.HideDimPanel(); });
}

// --- Tumbling reels

bool SlotMachine::IsTumblingReelGroupActive() const { return bool(GetTumblingReelGroups(*reelGroup)); }

// Keyed by the group's address. Null means that the group doesn't tumble, which is what
// IsTumblingReelGroupActive tests.
engine::Ref<TumblingReelController> SlotMachine::GetTumblingReelGroups(const ReelGroup& group) const {
    const auto found = tumblingReelControllerDic.find(&group);
    return found == tumblingReelControllerDic.end() ? nullptr : found->second;
}

// Waits for the symbols one after another. Since all of them play meanwhile, those already done
// pass at once, and the whole takes about as long as the slowest. The name is a copy, as it must
// last through the waits.
engine::Routine SlotMachine::WaitForEndOfSymbolsSkeletonAnimation(std::string animationName, int32 track,
                                                                  std::optional<int32> reelColumn) {
    const engine::Ref<ReelGroup> group = MainMachine().GetReelGroup();
    for (int32 column = 0; column < reelColumn.value_or(reelGroup->Column()); ++column) {
        for (int32 row = 0; row < group->GetReel(column)->mainSymbolsLength; ++row) {
            const engine::Ref<Symbol> symbol = group->GetReel(column)->GetMainSymbol(row);
            co_await engine::Until([&] {
                // Looked up afresh at each check, because the symbol may go or change its visual
                // during the wait. No visual, another animation on the track, or a finished one
                // all end it; otherwise a replaced symbol could hold the machine forever.
                const SymbolVisualElement* shown = symbol ? symbol->GetVisualElement() : nullptr;
                return !shown || !shown->EqualCurrentSkeletonAnimationName(animationName, track) ||
                       shown->IsSkeletonAnimationComplete(animationName, track);
            });
        }
    }
}

}  // namespace slots
