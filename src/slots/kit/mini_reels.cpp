/*
 * Drives a small group of reels directly, without a machine's states. Show puts symbols in place
 * at once, while Begin and Stop frame a spin of open length, and Spin joins the two with a wait
 * between. The results of a spin are added to the strips as they stop, and ids that a caller
 * leaves out are filled from the strip.
 */
#include "slots/kit/mini_reels.h"

#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/vertical_reel.h"
#include "slots/kit/cells.h"

namespace slots {

void MiniReels::OnFilled() {
    Component::OnFilled();
    Group().OnFilled();  // the reels are needed now
    SetStrip(strip);
}

// Changes only the reels and not the field `strip`, so SetStrip(OwnStrip()) brings the first strip
// back.
void MiniReels::SetStrip(const IdList& ids) {
    const ReelGroup& group = Group();
    for (int32 column = 0; column < group.Column(); ++column) group.GetReel(column)->Strip().Setup(ids);
}

std::string MiniReels::IdAt(const IdList& ids, int32 column, int32 mainRow) const {
    const size_t place = size_t(Cells::Of(Group()).At(column, mainRow));
    // Where `ids` is too short, the strip's current id stands in: with three columns of one row
    // and ids {"2"}, only column 0 is given a new one.
    return place < ids.size() ? ids[place] : Group().GetReel(column)->Strip().GetCurrentID();
}

void MiniReels::Show(const IdList& ids) {
    const ReelGroup& group = Group();
    for (int32 column = 0; column < group.Column(); ++column) {
        BaseReel& reel = *group.GetReel(column);
        reel.Initialize();
        for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
            reel.ChangeMainSymbol(row, IdAt(ids, column, row));
    }
}

void MiniReels::Begin() {
    ReelGroup& group = Group();
    for (int32 column = 0; column < group.Column(); ++column) group.GetReel(column)->Initialize();
    group.StartSpin();
}

engine::Routine MiniReels::Stop(IdList ids, int32 nudge) {
    // The wait also ends for a group at rest, which would otherwise never start to spin and keep
    // the caller waiting forever. `ids` is a copy, because the routine goes on after the caller's
    // list may be gone.
    ReelGroup& group = Group();
    // A reel that doesn't turn yet would miss its stop.
    co_await engine::Until([&] { return group.IsSpinning() || !group.IsBusy(); });
    std::vector<ReelStopInfo> stops;
    for (int32 column = 0; column < group.Column(); ++column) {
        BaseReel& reel = *group.GetReel(column);
        std::vector<ReelStripItem> result;
        for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
            result.push_back({IdAt(ids, column, row), {}, {}});
        // The whole column is added to the strip, and the reel stops at the place that
        // AppendResult answers for it.
        stops.push_back({.reelIndex = column,
                         .stopIndexOnReelStrip = reel.Strip().AppendResult(result),
                         .nudgeCount = nudge});
    }
    group.StopSpin(stops);
    co_await engine::Until([&] { return !group.IsBusy(); });
}

engine::Routine MiniReels::Spin(IdList ids, float seconds) {
    ReelGroup& group = Group();
    co_await engine::Until([&] { return !group.IsBusy(); });
    Begin();
    co_await engine::Until([&] { return group.IsSpinning(); });
    // Counted from when the group spins, so the time it takes to start comes on top.
    co_await engine::Seconds(seconds);
    co_await Stop(std::move(ids));
}

engine::Routine MiniReels::Step(float seconds) {
    std::vector<engine::RoutineHandle> steps;
    // All reels are started before the first is awaited. They move together, and the step takes
    // `seconds` in all, not for each reel.
    for (const auto& reel : GetObject().GetAllBelow<VerticalReel>(true))
        steps.push_back(Start(reel->MoveReel(-reel->symbolSize.y, seconds, engine::Ease::InOutSine)));
    for (const engine::RoutineHandle& step : steps) co_await step;
}

IdList MiniReels::Shown() const {
    const std::vector<std::string> board = Board(Group());
    return IdList(board.begin(), board.end());
}

}  // namespace slots
