/*
 * Runs the grids of a machine through its machine items, each of which has a reel group.
 * SetupMachineItems builds machineGroup, and nearly everything else goes through it, so it must
 * come first. SetReelMode then tells the items which mode is played, ChangeReels puts new strips
 * on the reels, and CreateReelStopInfo turns the symbols of a result into the stop positions that
 * the reels need. Symbols can be saved and loaded again around free games, and a separate map
 * gives tumbling groups their controllers.
 */
#include "slots/framework/play/machine_reels.h"

#include "engine/base/log.h"
#include "engine/data/random.h"
#include "slots/framework/core/reel_strip_feed.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/tumbling_reel_controller.h"

namespace slots {

// The layout's own list, or all items below by their index, or one made here.
void MachineReels::SetupMachineItems() {
    // The sort is stable, so items with the same index keep the order in which they were found.
    // Order matters: the item at the front is the one that isn't put to sleep below.
    if (machineItems.empty()) {
        machineItems = GetObject().GetAllBelow<MachineItem>(true);
        std::stable_sort(machineItems.begin(), machineItems.end(),
                         [](const auto& a, const auto& b) { return a->index < b->index; });
    }
    if (machineItems.empty()) {
        // A layout without items gets a single one around the machine's own reel group, so later
        // code can rely on at least one item.
        machineItems.push_back(&GetObject().Add<MachineItem>());
        machineItems.front()->baseReelGroup = reelGroup;
    }
    // The group is made anew on each call. Each item is set up before it sleeps or wakes, and it
    // is told the mode of entering directly, without going through SetReelMode.
    machineGroup = std::make_unique<MachineItemGroup>();
    for (const engine::Ref<MachineItem>& item : machineItems) {
        item->Setup(*info);
        if (item != machineItems.front()) item->Sleep();
        item->WakeIn(ModeOnEnter());
        machineGroup->Add(*item);
    }
}

void MachineReels::SetupTumblingReelGroups() {
    const auto groups = GetObject().GetAllBelow<ReelGroup>(true);
    // One tumbling reel anywhere is enough for every group to get a controller, even a group with
    // no such reel. If there is none at all, the map gets no entries and lookups answer null.
    const bool tumbles = std::any_of(groups.begin(), groups.end(), [](const auto& group) {
        for (int32 i = 0; i < group->Column(); ++i)
            if (dynamic_cast<ITumblingReel*>(group->GetReel(i).Get())) return true;
        return false;
    });
    if (!tumbles) return;
    for (const engine::Ref<ReelGroup>& group : groups) {
        // A controller that the layout already carries is kept, along with its settings; only a
        // missing one is added.
        auto controller = group->GetObject().template Get<TumblingReelController>();
        if (!controller) controller = &group->GetObject().template Add<TumblingReelController>();
        controller->Initialize(*group, info->IsRespin);
        tumblingReelControllerDic[group.Get()] = controller;
    }
}

ReelMode MachineReels::ModeOnEnter() const {
    // Entering in the middle of free games gives Free. With a total of 10 and IsFreespinStart set,
    // they are still to begin, so the mode is Regular; with the flag off it is Free. A total of 0
    // is Regular either way.
    return info->FreespinTotalCount != 0 && !info->IsFreespinStart ? ReelMode::Free : ReelMode::Regular;
}

// --- Modes

ReelMode MachineReels::CalculateReelMode(bool isFreeSpin, bool isLinkRespin, bool isRespin) {
    // The order decides. A link respin hides the other two flags, so link and free together give
    // LinkRespin, while a plain respin still tells free games from regular play.
    if (isLinkRespin) return ReelMode::LinkRespin;
    if (isRespin) return isFreeSpin ? ReelMode::RespinOnFree : ReelMode::RespinOnRegular;
    return isFreeSpin ? ReelMode::Free : ReelMode::Regular;
}

void MachineReels::SetReelMode(ReelMode mode) {
    // Repeating the current mode does nothing: no item is woken and no listener is called.
    if (mode == reelMode) return;
    engine::LogInfo("[Reel] Chage mode : {0} -> {1}", packets::ToText(reelMode), packets::ToText(mode));
    // The mode is stored and the items are woken before the hook and the event, so both find the
    // machine already in its new mode.
    reelMode = mode;
    machineGroup->ForEach([mode](MachineItem& item) { item.WakeIn(mode); }, true);
    OnReelModeChanged(mode);
    DispatchChangeReelMode(mode);
}

void MachineReels::SetFastSpin(bool isOn) {
    // Unlike SetReelMode, this doesn't compare with the old value, so OnFastSpin is raised even if
    // nothing has changed.
    fastSpin = isOn;
    machineGroup->ForEach([isOn](MachineItem& item) { item.GetReelGroup()->enableFastSpin = isOn; });
    OnFastSpin.Raise(isOn);
}

void MachineReels::SetIsForceStop(bool isOn) {
    isForceStop = isOn;
    machineGroup->ForEach([isOn](MachineItem& item) { item.GroupHelper().SetForceStop(isOn); });
}

void MachineReels::ResetSpinReelIndexAll() {
    // Only the inner lists are emptied. SetSpinReelIndexAt writes by index and doesn't grow the
    // outer list, so clearing that one would make it write out of bounds.
    for (std::vector<int32>& reels : spinReelIndexList) reels.clear();
}

// --- Strips

void MachineReels::ReelStripJumpToStartIndex(const EnterData& /*enterData*/) {
    // Without symbols from the server the strips go to their own start positions; otherwise they
    // must show what the server last sent.
    if (info->GetSymsListCount() < 1)
        machineGroup->AllReelStripsJumpToStartIndex();
    else
        machineGroup->AllReelStripsJumpToStartIndexFromServer(*info);
}

engine::Routine MachineReels::ChangeReels() {
    co_await engine::Seconds(reelChangeDelay);
    // The list is rebuilt after the delay, since other items may have been woken meanwhile. For
    // each group the variable symbols come after the strips, because a new strip arrives without
    // them.
    UpdateEnableReelGroupList();
    for (const engine::Ref<ReelGroup>& group : enableReelGroupList) {
        for (int32 reel = 0; reel < group->Column(); ++reel) TryChangeReelStrip(*group->GetReel(reel));
        UpdateVariableSymbols(*group);
    }
    co_await engine::NextFrame();
}

void MachineReels::UpdateEnableReelGroupList() {
    enableReelGroupList.clear();
    machineGroup->ForEach([&](MachineItem& item) { enableReelGroupList.push_back(item.GetReelGroup()); });
}

void MachineReels::TryChangeReelStrip(BaseReel& reel) {
    ReelStrip& strip = reel.Strip();
    // A reel with no strip waiting keeps its position, and no event is raised for it.
    if (!strip.HasNextData()) return;
    strip.ConsumeNextData();
    // Length() is asked after ConsumeNextData and so belongs to the new strip. The draw is moved
    // back by the symbols of the reel: with 3 main symbols and a half length of 1, a draw of 10
    // jumps to 6. A draw of 2 gives -2, so Jump has to cope with negative positions.
    strip.Jump(int32(engine::RandomInteger(0, strip.Length())) - reel.SubSymbolsHalfLength() -
               reel.mainSymbolsLength);
    OnJumpReelStripChange.Raise(reel);
}

void MachineReels::UpdateVariableSymbols(ReelGroup& group) {
    ReelStripHelper::ApplyVariableSymbols(Info(), group);
}

void MachineReels::CreateReelStopInfo() {
    machineGroup->ForEachWithIndex([&](MachineItem& item, int32 index) {
        ReelGroup& group = *item.GetReelGroup();
        // Variable symbols must be on the strips before the search below, which compares the
        // strips with the result.
        UpdateVariableSymbols(group);
        const auto columns = item.Columns(Info().GetSymsAt(index));
        // A single reel with sticky symbols switches the search for the whole group, not just for
        // that reel.
        bool holds = false;
        for (int32 reel = 0; reel < group.Column(); ++reel)
            holds = holds || group.GetReel(reel)->ContainsStickySymbols();
        // Around what is held, machines change strips and results so that nothing is seen twice.
        const auto find =
            holds ? &ReelStripHelper::PlaceOnReelStrip : &ReelStripHelper::FindStopIndexOnReelStrip;
        for (int32 reel = 0; reel < int32(columns.size()); ++reel) {
            // The helper is the main item's for all items, while the strip searched is the item's
            // own.
            const int32 stop =
                (MainMachine().StripHelper().*find)(group.GetReel(reel)->Strip(), columns[size_t(reel)]);
            // A stop of {1, 2, 17} sends the third reel of the second item to position 17.
            Info().GetSpinResult().AddStopInfo({index, reel, stop});
        }
    });
}

// --- Symbols

void MachineReels::SaveSymbols(bool includeStickySymbol) {
    machineGroup->ForEach(
        [&](MachineItem& item) { item.SaveSymbols(includeStickySymbol, saveSymbolsWithValues); });
    engine::LogInfo("[Slot Machine] Save Symbols");
}

void MachineReels::LoadSymbols() {
    machineGroup->ForEach([this](MachineItem& item) {
        // An item for which nothing was saved can't be restored, so it is drawn with
        // normalSymbols.
        item.HasSavedSymbols() ? item.LoadSymbols() : item.DrawSymbols(normalSymbols);
    });
    engine::LogInfo("[Slot Machine] Load Symbols");
}

void MachineReels::RestoreReelsBeforeFreeGames() {
    // Info goes back first, because the feeds below take their reels from it. Items without a feed
    // keep their strips.
    Info().RestoreReelsBeforeFreeGames();
    machineGroup->ForEachWithIndex(
        [&](MachineItem& item, int32 index) {
            if (const auto feed = item.GetReelGroup()->GetObject().Get<ReelStripFeed>())
                feed->Feed(Info().GetReelsAt(index));
        },
        true);
}

void MachineReels::ShowDimPanel() {
    machineGroup->ForEach([](MachineItem& item) { item.ShowDimPanel(); });
}

void MachineReels::HideDimPanel() {
    machineGroup->ForEach([](MachineItem& item) { item.HideDimPanel(); });
}

void MachineReels::ResetReelsLook() {
    machineGroup->ForEach([](MachineItem& item) {
        item.ClearLines();
        item.GroupHelper().SetVisualAllSymbols(SymbolVisualType::Idle, 0, true);
    });
}

void MachineReels::RestBoard() {
    // One lit symbol on any item keeps the whole board as it is, so all items are asked before any
    // is changed.
    bool shows_win = false;
    machineGroup->ForEach([&](MachineItem& item) { shows_win |= item.GroupHelper().IsAnySymbolLit(); });
    if (shows_win) return;
    HideDimPanel();
    machineGroup->ForEach([](MachineItem& item) { item.GroupHelper().LightenDisabledSymbols(); });
}

engine::Routine MachineReels::WaitForEndOfSymbolsSkeletonAnimation(std::string animationName, int32 track,
                                                                   std::optional<int32> reelColumn) {
    const engine::Ref<ReelGroup> group = MainMachine().GetReelGroup();
    // reelColumn is a number of columns, not an index: 2 waits for columns 0 and 1, and 0 waits
    // for none. Symbols are awaited one after another, but they animate at the same time, so the
    // total is about the longest animation, not the sum.
    for (int32 column = 0; column < reelColumn.value_or(reelGroup->Column()); ++column) {
        for (int32 row = 0; row < group->GetReel(column)->mainSymbolsLength; ++row) {
            const engine::Ref<Symbol> symbol = group->GetReel(column)->GetMainSymbol(row);
            // A symbol is done if it is gone, shows nothing, plays something else or has finished.
            // The first three keep a replaced symbol from blocking the routine forever.
            co_await engine::Until([&] {
                const SymbolVisualElement* shown = symbol ? symbol->GetVisualElement() : nullptr;
                return !shown || !shown->EqualCurrentSkeletonAnimationName(animationName, track) ||
                       shown->IsSkeletonAnimationComplete(animationName, track);
            });
        }
    }
}

// --- Tumbling reels

bool MachineReels::IsTumblingReelGroupActive() const { return bool(GetTumblingReelGroups(*reelGroup)); }

engine::Ref<TumblingReelController> MachineReels::GetTumblingReelGroups(const ReelGroup& group) const {
    // Uses find, so asking about an unknown group adds no empty entry to the map.
    const auto found = tumblingReelControllerDic.find(&group);
    return found == tumblingReelControllerDic.end() ? nullptr : found->second;
}

}  // namespace slots
