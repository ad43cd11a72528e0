#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbols/ids.h"
#include "slots/kit/cells.h"

namespace slots {

class MachineItem;
class SpinResult;

// The board of a link feature: a reel of one row for each cell, in the place of the machine's own reels. What
// sticks is held on its cell, and only the open cells spin.
//
//     <ReelGroup columns="5" rows="3" symbols="1057"/>
//     <LinkGrid name="grid" symbols="1057" strip="1,5,7,10,6,8,3"/>
//
// Where each cell has a strip of its own, from the server or by the machine's mode, the grid takes a feed.
// Cells without one scroll through `strip`.
//
//     <LinkGrid class="ReelGroup ReelStripFeed" ...>   // the server's
//     <LinkGrid class="ReelGroup ReelStripFeed" forcedWhenServerReelsExists="false" ...>
//       <ReelStripPresetInfo mode="Free" symbolChunks="1,5,10; 7,10,6"/>   // cell by cell
//
//     grid->valueOf = [this](int32 cell) { return ...; };              // what a coin there is worth
//     grid->OnHeld.Add(this, &SlotMachine1057::OnCoinHeld);            // once for each that lands
//     grid->Open(MainMachine(), Board(*MainReelGroup()));              // its coins are held at once
//     ...
//     grid->Close();
//
// Where one result has the whole feature, the grid spins by itself:
//
//     co_await grid->Spin({{7, "10"}});                                // a coin lands on cell 7
//
// Where the server sends each respin, the machine's own states spin it:
//
//     SetSpinReelIndex(grid->PrepareSpin());                           // before the base SpinStartState
//     grid->SortStops(Info().GetSpinResult());                         // before the base SpinStopState
class LinkGrid : public engine::Component {
public:
    void Open(MachineItem& machineItem, const std::vector<std::string>& ids);
    void Close();  // the machine has its own reels again

    // --- Cells, always in the order in which they spin and stop
    Cells GetCells() const { return {across, int32(Group().Column()) / std::max(across, 1)}; }
    const std::vector<int32>& Order() const { return order; }
    std::vector<int32> OpenCells() const;
    std::vector<int32> HeldCells() const;
    bool IsHeld(int32 cell) const { return Held(cell) != nullptr; }
    bool IsFull() const { return OpenCells().empty(); }
    Symbol* Held(int32 cell) const;  // null: none
    Symbol& Hold(int32 cell);        // what lies there, also what wouldn't stick by itself
    // One symbol over several cells, which the table gives as many rows and columns.
    Symbol& Join(const std::vector<int32>& cells, const std::string& id);

    // --- Spinning
    using Landing = std::map<int32, std::string>;  // ids by their cells
    engine::Routine Spin(Landing landing);  // until all reels rest. Other cells show nothing that sticks
    std::vector<int32> PrepareSpin();       // answers which reels spin
    void SortStops(SpinResult& result) const;
    // The first column to stop in the next spin takes that long, whatever the settings say.
    void SetFirstStop(float seconds) { firstStop = seconds; }
    void Hurry(float timeRate);  // the spin that runs
    bool IsSpinning() const { return Group().IsSpinning(); }

    // --- What a machine may say of its symbols
    std::function<bool(const std::string& id)> sticks;  // link symbols, if it isn't set
    std::function<std::string(int32 cell)> valueOf;     // of what lands or lies there
    std::function<std::string()> passingValue;          // of each coin that only rushes by
    ReelState holdAfter = ReelState::Slowdown;          // its reel still bounces, and the symbol with it

    engine::Event<int32, Symbol&> OnHeld;  // the cell, and what is seen there from now on

    void OnFilled() override;
    void OnLateFrame() override;

private:
    void FeedStrips();
    ReelGroup& Group() const;
    BaseReel& Reel(int32 cell) const { return *Group().GetReel(cell); }
    void OnReelStateEnd(int32 cell, ReelState state, BaseReel& reel);
    bool Sticks(const std::string& id) const;
    void SetPassingValues();
    void SetStopTimes(const std::vector<int32>& cells);
    int32 StopWith(int32 cell, const std::string& id) const;
    int32 StopWithout(int32 cell) const;

    int32 across = 5;                 // cells side by side
    IdList strip;                     // that each cell scrolls through
    std::string blank = "100";        // lies below what is held
    IndexList order;                  // of the cells; column by column, if it isn't set
    bool byColumn = true;             // the cells of a column stop as one
    float firstColumnInterval = 1;    // seconds
    float nextColumnInterval = 0.3f;  // also for columns without an open cell

    std::map<int32, engine::Ref<Symbol>> held;
    engine::Ref<MachineItem> item;
    engine::Ref<engine::Object> heldLayer;  // above all reels: what is held may swell and shine
    std::optional<float> firstStop;
    EXPOSE(LinkGrid, across, strip, blank, order, byColumn, firstColumnInterval, nextColumnInterval)
};

}  // namespace slots
