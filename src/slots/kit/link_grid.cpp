/*
 * Runs a board of one-row reels in place of a machine's own, and keeps what sticks on its cell
 * while the rest spin. Open lays out the board, and each symbol that sticks goes through Hold into
 * the map `held`, from which the lists of open and held cells are worked out anew each time. A
 * spin is either run whole by Spin, or prepared by PrepareSpin and given its results by SortStops,
 * with nothing held or freed between the two. Coins that land come in through the reels' state
 * event, which holds them and then tells the listeners. Close empties the map and gives the
 * machine its reels back.
 */
#include "slots/kit/link_grid.h"

#include <numeric>

#include "engine/data/random.h"
#include "slots/framework/core/reel_strip_feed.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/play/machine_item.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {

ReelGroup& LinkGrid::Group() const { return *GetObject().Get<ReelGroup>(); }

void LinkGrid::OnFilled() {
    Component::OnFilled();
    ReelGroup& group = Group();
    group.OnFilled();  // the reels are needed now
    if (order.empty()) {
        const std::vector<int32> all = GetCells().Downwards();
        order.assign(all.begin(), all.end());
    }
    // Every cell starts with the shared strip. A feed, if there is one, is asked for its own
    // strips when the grid opens.
    for (int32 cell = 0; cell < group.Column(); ++cell) Reel(cell).Strip().Setup(strip);
    group.OnStateEnd.Add(this, &LinkGrid::OnReelStateEnd);
}

// --- Taking the machine over

void LinkGrid::Open(MachineItem& machineItem, const std::vector<std::string>& ids) {
    // A grid that is still open is closed first, so no coin of the last feature counts as held in
    // this one.
    Close();
    item = machineItem;
    item->SetOverrideReelGroup(&Group(), true);
    FeedStrips();
    // The layer is made once and outlives Close. Each opening only moves it in front of its
    // siblings again.
    if (!heldLayer) {
        heldLayer = GetObject().AddChild("held");
        heldLayer->SetPlace({.size = {0, 0}});
    }
    heldLayer->SetAsLast();
    for (const int32 cell : order) {
        BaseReel& reel = Reel(cell);
        // The stop is one without anything that sticks in or next to sight, so a cell for which
        // `ids` has no entry shows nothing that would have to be held.
        reel.Strip().Jump(StopWithout(cell));
        reel.Initialize();
        if (size_t(cell) >= ids.size()) continue;
        Symbol& symbol = reel.ChangeMainSymbol(0, ids[size_t(cell)]);
        symbol.SetVisual(SymbolVisualType::Disable);
        if (!Sticks(symbol.symbolID)) continue;
        // The value has to be there before Hold, which copies it to the symbol that stays. Coins
        // held here don't raise OnHeld; only those that land do.
        if (valueOf) symbol.SetValue(valueOf(cell));
        Hold(cell);
    }
}

// Without strips of their own, cells keep what they have.
void LinkGrid::FeedStrips() {
    const auto feed = GetObject().Get<ReelStripFeed>();
    if (!feed || !feed->GetSlotMachine()) return;
    feed->Feed(feed->GetSlotMachine()->CurrentReelMode());
    feed->OnReelStripChanged();
}

void LinkGrid::Close() {
    // A second Close does nothing. Without an item, OnReelStateEnd also ignores the reels,
    // although it stays subscribed.
    if (!item) return;
    held.clear();
    for (const int32 cell : order) Reel(cell).RemoveAllStickySymbols(true);
    Group().RemoveReelSetAll();
    item->ClearOverrideReelGroup(true);
    item = nullptr;
}

// --- Cells

Symbol* LinkGrid::Held(int32 cell) const {
    const auto found = held.find(cell);
    return found == held.end() ? nullptr : found->second.Get();
}

std::vector<int32> LinkGrid::OpenCells() const {
    std::vector<int32> cells;
    std::copy_if(order.begin(), order.end(), std::back_inserter(cells),
                 [&](int32 cell) { return !IsHeld(cell); });
    return cells;
}

std::vector<int32> LinkGrid::HeldCells() const {
    std::vector<int32> cells;
    std::copy_if(order.begin(), order.end(), std::back_inserter(cells),
                 [&](int32 cell) { return IsHeld(cell); });
    return cells;
}

// Safe to repeat, as a held cell answers the symbol it has. Otherwise the main symbol gets a
// sticky twin on the held layer, and the reel below turns blank: with "10" on cell 7, the "10"
// moves to the layer and reel 7 shows "100".
Symbol& LinkGrid::Hold(int32 cell) {
    if (Symbol* symbol = Held(cell)) return *symbol;
    BaseReel& reel = Reel(cell);
    const std::string value = reel.GetMainSymbol(0)->extraValue;
    Symbol& symbol = reel.AddStickyMainSymbol(0);
    symbol.SetValue(value);
    symbol.GetObject().SetParent(*heldLayer);
    // The blank main symbol is still needed, since OnLateFrame takes the held symbol's position
    // from it.
    reel.ChangeMainSymbol(0, blank);
    held[cell] = symbol;
    return symbol;
}

// A large symbol's picture reaches up and to the right from its own cell.
Symbol& LinkGrid::Join(const std::vector<int32>& cells, const std::string& id) {
    const Cells all = GetCells();
    const auto isBefore = [&](int32 a, int32 b) {
        return std::pair(all.Column(a), all.MainRow(a)) < std::pair(all.Column(b), all.MainRow(b));
    };
    // The leftmost column counts first, then the lowest main row: of column and row (2,0), (1,1)
    // and (1,0), the foot is (1,0). `cells` must name at least one cell.
    const int32 foot = *std::min_element(cells.begin(), cells.end(), isBefore);
    // All cells are held, so that none of them spins below the large symbol, and their own symbols
    // are hidden. The foot must then be let go, or Hold would just answer its old symbol instead
    // of taking the new one.
    for (const int32 cell : cells) Hold(cell).GetObject().SetActive(false);
    held.erase(foot);
    Reel(foot).RemoveAllStickySymbols(true);
    Reel(foot).ChangeMainSymbol(0, id);
    return Hold(foot);
}

// They follow their reels, which still bounce, or are laid out anew with the window.
void LinkGrid::OnLateFrame() {
    for (const auto& [cell, symbol] : held)
        if (symbol)
            symbol->GetObject().SetWorldPosition(Reel(cell).GetMainSymbol(0)->GetObject().WorldPosition());
}

bool LinkGrid::Sticks(const std::string& id) const {
    // A machine's own rule replaces the table entirely. Otherwise the table of the first reel
    // speaks for all cells, and an id it doesn't know doesn't stick.
    if (sticks) return sticks(id);
    const auto kind = Reel(0).symbolPool->Table()->Find(id);
    return kind && kind->link;
}

void LinkGrid::OnReelStateEnd(int32 cell, ReelState state, BaseReel& reel) {
    // Reels end several states in a spin, and only `holdAfter` counts. The check for held cells
    // keeps a reel that turns below a coin from raising the event again.
    if (!item || state != holdAfter || IsHeld(cell) || !Sticks(reel.GetMainSymbol(0)->symbolID)) return;
    OnHeld.Raise(cell, Hold(cell));
}

// --- Spinning

std::vector<int32> LinkGrid::PrepareSpin() {
    const std::vector<int32> cells = OpenCells();
    // Takes back what Hurry did to the last spin.
    for (const int32 cell : cells) Reel(cell).timeRate = 1;
    // This has to come before the stops are set: it writes a value to each sticking place of the
    // strips, and would overwrite what the landing coins are worth.
    SetPassingValues();
    SetStopTimes(cells);
    return cells;
}

engine::Routine LinkGrid::Spin(Landing landing) {
    co_await engine::Until([&] { return !Group().IsBusy(); });
    // Only these cells are looked up in `landing`, so an entry for a cell that is already held has
    // no effect.
    const std::vector<int32> cells = PrepareSpin();
    if (cells.empty()) co_return;
    Group().StartSpin(cells);
    // A reel that doesn't turn yet would miss its stop.
    co_await engine::Until([&] {
        return std::all_of(cells.begin(), cells.end(), [&](int32 cell) { return Reel(cell).IsSpinning(); });
    });
    std::vector<ReelStopInfo> stops;
    for (const int32 cell : cells) {
        const auto found = landing.find(cell);
        const int32 stop = found == landing.end() ? StopWithout(cell) : StopWith(cell, found->second);
        stops.push_back({.reelIndex = cell, .stopIndexOnReelStrip = stop});
    }
    Group().StopSpin(stops);
    co_await engine::Until([&] { return !Group().IsBusy(); });
}

// What the machine worked out for all cells, for those that spin and in their order. On a full grid all of
// them do, unseen below what is held: to a machine, no reels are all reels.
void LinkGrid::SortStops(SpinResult& result) const {
    if (IsFull()) return;
    std::vector<ReelStopInfo> stops;
    // The result is read by cell but written without gaps: if only cell 1 of 0, 1 and 2 is held,
    // the list has the stops of 0 and 2.
    for (const int32 cell : OpenCells()) {
        const ReelStopInfo stop = result.GetStopInfo(cell, 0);
        ReelStrip& reelStrip = Reel(cell).Strip();
        // The place where the reel stops gets the real value instead of a passing one.
        if (valueOf && Sticks(reelStrip.GetID(stop.stopIndexOnReelStrip)))
            reelStrip.SetValue(stop.stopIndexOnReelStrip, valueOf(cell));
        stops.push_back(stop);
    }
    result.ReelStopInfoList = stops;
}

void LinkGrid::Hurry(float timeRate) {
    if (!IsSpinning()) return;
    Group().ignoreInterval = true;
    for (const int32 cell : order) Reel(cell).timeRate = timeRate;
}

void LinkGrid::SetPassingValues() {
    if (!passingValue) return;
    for (const int32 cell : order) {
        ReelStrip& reelStrip = Reel(cell).Strip();
        // Asked anew for each place, so coins on one strip can differ.
        for (int32 place = 0; place < reelStrip.Length(); ++place)
            if (Sticks(reelStrip.GetID(place))) reelStrip.SetValue(place, passingValue());
    }
}

void LinkGrid::SetStopTimes(const std::vector<int32>& cells) {
    ReelGroup& group = Group();
    // The sets of the last spin go, since cells held since then no longer belong to them.
    group.RemoveReelSetAll();
    const auto set = [&](int32 cell, float seconds) {
        group.GetReelInfo(cell).intervals.fill({.start = 0, .stop = seconds});
    };
    if (!byColumn) {
        for (const int32 cell : cells) set(cell, nextColumnInterval);
        // Overwrites what the loop gave the first open cell.
        if (!cells.empty()) set(cells.front(), firstStop.value_or(firstColumnInterval));
        firstStop.reset();
        return;
    }
    float wait = 0;
    for (int32 column = 0; column < across; ++column) {
        // Columns without an open cell pass their time on to the next that has one. With the
        // default times and columns 0 and 1 full, column 2 waits 1 + 0.3 + 0.3 = 1.6 seconds, and
        // column 3 then 0.3.
        wait += column == 0 ? firstColumnInterval : nextColumnInterval;
        std::vector<int32> together;
        std::copy_if(cells.begin(), cells.end(), std::back_inserter(together),
                     [&](int32 cell) { return cell % across == column; });
        if (together.empty()) continue;
        group.AddReelSet(together);
        // Taken and emptied at once, so it replaces the wait of the first column that stops, and
        // no other. After SetFirstStop(4), column 2 above would take 4 seconds instead of 1.6.
        const float seconds = std::exchange(firstStop, {}).value_or(wait);
        for (const int32 cell : together) set(cell, seconds);
        wait = 0;
    }
}

int32 LinkGrid::StopWith(int32 cell, const std::string& id) const {
    ReelStrip& reelStrip = Reel(cell).Strip();
    const int32 stop = ReelStripHelper().PlaceOnReelStrip(reelStrip, {id});
    if (valueOf) reelStrip.SetValue(stop, valueOf(cell));
    return stop;
}

// By chance, and nothing that sticks comes into sight above or below as the reel bounces.
int32 LinkGrid::StopWithout(int32 cell) const {
    ReelStrip& reelStrip = Reel(cell).Strip();
    // From a random place, the loop tries each place once and may run past the end: with length 7
    // and first 5 it goes from 5 to 11, and GetValidIndex brings the answer back into the strip.
    // An empty strip skips the loop; the `max` only keeps the random range from being empty.
    const int32 length = reelStrip.Length(), first = int32(engine::RandomInteger(0, std::max(length, 1)));
    for (int32 stop = first; stop < first + length; ++stop)
        if (!Sticks(reelStrip.GetID(stop - 1)) && !Sticks(reelStrip.GetID(stop)) &&
            !Sticks(reelStrip.GetID(stop + 1)))
            return reelStrip.GetValidIndex(stop);
    // No place will do, so three blanks are added, and the stop is the middle one, with a blank on
    // either side.
    return reelStrip.AppendResult({{blank, {}, {}}, {blank, {}, {}}, {blank, {}, {}}}) + 1;
}

}  // namespace slots
