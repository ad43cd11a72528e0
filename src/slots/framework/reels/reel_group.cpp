/*
 * Builds or adopts reels, lays them out and runs a spin as two routines that share a few flags.
 * StartSpin begins StartReels, which makes the group busy and holds spinStartTrigger until the
 * last reel has been started. StopSpin is taken only while the group is busy; StopReels waits for
 * that trigger to fall, stops the reels in the order of the request, and frees the group once no
 * reel is busy. Both routines ask StepOf which reels move together and after what delay, so sets
 * and substitutes are resolved in one place.
 */
#include "slots/framework/reels/reel_group.h"

#include <numeric>

#include "engine/base/log.h"
#include "engine/core/world.h"
#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/symbols/symbol_table.h"
#include "slots/framework/reels/vertical_reel.h"

namespace slots {
namespace {

// The shift is done unsigned, so reel 31 can use the top bit. Indices wrap at 32: reel 32 would
// share the bit of reel 0.
int32 BitOf(int32 reel) { return int32(1u << (uint32_t(reel) % 32)); }

}  // namespace

// --- Reels

void ReelGroup::OnFilled() {
    // OnCreated calls this too, and SetReels may have run before. Reels that are already there are
    // kept, so they are neither built nor subscribed to twice.
    if (!reelInfoList.empty()) return;
    if (rows > 0) mainSymbolsLength = rows;
    if (columns > 0)
        MakeReels();
    else
        SetReels(GetObject().GetAllBelow<BaseReel>(true));
}

void ReelGroup::OnCreated() {
    GetObject().SetSorts();  // winners lie before their neighbours on other reels, but not before what covers
                             // the reels
    OnFilled();
}

// A tall picture hangs on its lowest cell, so that one must be on the reel while any of it can be seen.
int32 ReelGroup::HiddenRowsForPictures() const {
    // A tallest picture of 3 rows asks for 4 hidden rows, and a table of single-row pictures for
    // none.
    if (symbols.empty()) return 0;
    int32 tallest = 1;
    const auto table = SymbolTable::Load(symbols);
    for (const auto& kind : table->Kinds()) tallest = std::max(tallest, kind->rows);
    return 2 * (tallest - 1);
}

void ReelGroup::MakeReels() {
    std::vector<engine::Ref<BaseReel>> reels;
    const int32 hidden = HiddenRowsForPictures();
    for (int32 i = 0; i < columns; ++i) {
        const engine::Ref<engine::Object> made = engine::Layouts::Build(reel, GetObject());
        const engine::Ref<BaseReel> next = made ? made->Get<BaseReel>() : nullptr;
        // One failure gives up the whole group: SetReels isn't reached, so Column() stays 0.
        if (!next) return engine::LogError("The layout {} is no reel", reel);
        // Read before subSymbolsLength is raised below, since the layout's time belongs to the
        // layout's own count. With 2 hidden rows in the layout this is 5, and a reel that ends up
        // with 7 rows in all slows down for 1.4 times as long.
        const int32 usualLength = 3 + next->subSymbolsLength;
        next->mainSymbolsLength = mainSymbolsLength;
        next->subSymbolsLength = std::max(next->subSymbolsLength, hidden);
        // All rows pass once more before the stop. The layout's time is for three: more or fewer of them
        // mustn't change the speed at which the slowdown begins.
        if (const auto vertical = dynamic_cast<VerticalReel*>(next.Get()))
            vertical->slowdownDuration *= float(next->AllSymbolsLength()) / float(usualLength);
        reels.push_back(next);
    }
    // LayOut walks reelInfoList, so the list has to be filled first.
    SetReels(reels);
    LayOut();
}

void ReelGroup::SetReels(const std::vector<engine::Ref<BaseReel>>& reels) {
    // A pool below the group is preferred, and one is made only if there is none and a symbol
    // table is named. A reel that brings its own pool keeps it.
    engine::Ref<SymbolPool> pool = GetObject().GetBelow<SymbolPool>(true);
    if (!pool && !symbols.empty()) {
        pool = GetObject().AddChild("symbol pool").Add<SymbolPool>();
        pool->SetSymbols(symbols);
    }
    reelInfoList.clear();
    for (const engine::Ref<BaseReel>& next : reels) {
        if (!next->symbolPool) next->symbolPool = pool;
        // Taken before the entry is added, so it is the entry's own position in the list.
        const int32 index = Column();
        ReelInfo& info = reelInfoList.emplace_back();
        info.index = index;
        // Every interval type gets the group's defaults first, so that a type without a setting
        // still has usable times.
        info.intervals.fill({startInterval, stopInterval});
        for (const IntervalSetting& other : intervals)
            info.intervals[size_t(other.type)] = {other.start, other.stop};
        // This comes after the settings, so it overrides a start time given for any type.
        if (index == 0)  // it starts at once
            for (ReelInfo::Intervals& seconds : info.intervals) seconds.start = 0;
        info.reel = next;
        // The handlers capture the index and the reel itself, not info: a later emplace_back can
        // move the entries and leave a reference to one dangling.
        BaseReel& reel = *next;
        reel.OnStateStart.Add(
            this, [this, index, &reel](ReelState state) { OnStateStart.Raise(index, state, reel); });
        reel.OnStateEnd.Add(this,
                            [this, index, &reel](ReelState state) { OnStateEnd.Raise(index, state, reel); });
        reel.OnSymbolVisualActivationChange.Add(
            this, [this, index](Symbol& symbol, SymbolVisualType type, bool on) {
                OnSymbolVisualActivationEvent.Raise(index, symbol, type, on);
            });
    }
}

// Side by side over the whole area.
void ReelGroup::LayOut() {
    const engine::Rect area = GetObject().Area();
    // Adopted reels (columns is 0) keep the places their layout gave them. An unchanged size is
    // skipped, so whoever changes something else that matters here must reset laidOutSize first,
    // as SetShares does.
    if (columns == 0 || area.Size() == laidOutSize || area.w <= 0 || area.h <= 0) return;
    laidOutSize = area.Size();
    // Rounds up: 5 reels with 3 side by side need (5 + 2) / 3 = 2 lines.
    const int32 across = reelColumn > 0 ? reelColumn : columns, lines = (columns + across - 1) / across;
    std::vector<float> widths = shares;
    widths.resize(size_t(across), 1);
    // The width of one share. With shares 2, 1, 1, a gap of 4 and an area 408 wide it is (408 - 8)
    // / 4 = 100, so the reels become 200, 100 and 100 wide.
    const float one = (area.w - gap * float(across - 1)) / std::accumulate(widths.begin(), widths.end(), 0.f);
    const float height = (area.h - gap * float(lines - 1)) / float(lines);
    for (const ReelInfo& info : reelInfoList) {
        const int32 column = info.index % across, line = lines - 1 - info.index / across;
        const float before = std::accumulate(widths.begin(), widths.begin() + column, 0.f);
        const engine::Vec2 size{one * widths[size_t(column)], height};
        const engine::Vec2 corner{one * before + gap * float(column), (height + gap) * float(line)};
        info.reel->GetObject().SetSize(size);
        // A position is the centre of a reel, hence half its size on top of the corner.
        info.reel->GetObject().SetLocalPosition(engine::Vec2{area.x, area.y} + corner + size * 0.5f);
        const engine::Vec2 cell{size.x, size.y / float(mainSymbolsLength)};
        if (const auto vertical = dynamic_cast<VerticalReel*>(info.reel.Get()))
            vertical->SetSymbolSize(cell);
        else
            info.reel->symbolSize = cell;
    }
}

void ReelGroup::SetShares(std::vector<float> widths) {
    // The exchange stores the new widths and hands back the old ones for the comparison, so equal
    // widths cause no new layout.
    if (std::exchange(shares, widths) == widths) return;
    laidOutSize = {};
    LayOut();
}

// Its routines end with it, so the spin is over: the next one begins anew.
void ReelGroup::OnHidden() {
    // The flags are cleared before SetBusy raises its event, so a listener that starts a spin from
    // it finds a clean state.
    spinStartTrigger = spinStopTirgger = ignoreInterval = false;
    for (const ReelInfo& info : reelInfoList)
        if (info.reel) info.reel->ForgetSpin();
    SetBusy(false);
}

void ReelGroup::OnDraw(engine::Canvas& canvas) {
    if (columns == 0 || ground.empty()) return;
    for (const ReelInfo& info : reelInfoList) {
        const engine::Vec2 size = info.reel->GetObject().Size(), at = info.reel->GetObject().LocalPosition();
        // The canvas counts downwards from the top left corner, while a position is a centre
        // counted upwards. A reel at height 50 that is 40 high has its top at -50 - 20 = -70.
        canvas.DrawSurface({at.x - size.x / 2, -at.y - size.y / 2, size.x, size.y},
                           engine::Styles::SurfaceStyle(Ground()));
    }
}

engine::Ref<BaseReel> ReelGroup::GetReel(int32 column) const {
    return column >= 0 && column < Column() ? reelInfoList[size_t(column)].reel : nullptr;
}

int32 ReelGroup::GetReelIndex(const BaseReel& wanted) const {
    for (const ReelInfo& info : reelInfoList)
        if (info.reel.Get() == &wanted) return info.index;
    return -1;
}

engine::Vec2 ReelGroup::GetSymbolPos(int32 column, int32 row) const {
    // The column must be a valid one, because GetReel gives null for others.
    return GetReel(column)->GetMainSymbolWoldPosition(row);
}

bool ReelGroup::IsSpinning() const {
    return std::any_of(reelInfoList.begin(), reelInfoList.end(),
                       [](const ReelInfo& info) { return info.reel->IsSpinning(); });
}

bool ReelGroup::ContainsReelIndexOnSpin(int32 reelIndex) const {
    // The list is from the last start and isn't emptied when the spin ends.
    return std::find(startedReels.begin(), startedReels.end(), reelIndex) != startedReels.end();
}

void ReelGroup::SetPauseSpins(bool isOn) {
    // The group's own flag holds the start and stop routines before their next step, and each reel
    // gets the flag for itself.
    pauseSpins = isOn;
    for (const ReelInfo& info : reelInfoList) info.reel->pause = isOn;
}

void ReelGroup::SetSkipSpinOfAllReels(bool isOn, float expirationTime) {
    for (const ReelInfo& info : reelInfoList) {
        info.reel->skipSpin = isOn;
        info.reel->expirationTimeOfSkipSpin = isOn ? expirationTime : 0;
    }
}

// --- Sets

int32 ReelGroup::GetReelIndexFlags(const std::vector<int32>& reels) {
    // Reels 0 and 2 give 1 | 4 = 5. The order of the list and duplicates in it make no difference.
    return std::accumulate(reels.begin(), reels.end(), 0,
                           [](int32 flags, int32 reel) { return flags | BitOf(reel); });
}

const ReelSetInfo* ReelGroup::GetReelSetInfo(int32 reelIndex) const {
    for (const ReelSetInfo& set : reelSetInfoList)
        if (set.reelIndexFlags & BitOf(reelIndex)) return &set;
    return nullptr;
}

void ReelGroup::AddReelSet(const std::vector<int32>& reels, std::optional<ReelInfo> substitute,
                           int32 substituteIndex) {
    const int32 flags = GetReelIndexFlags(reels);
    // One common reel is enough to refuse the new set: 1 and 2 give 6, 2 and 3 give 12, and both
    // contain 4. GetReelSetInfo relies on this when it returns the first match.
    for (const ReelSetInfo& set : reelSetInfoList)
        if (set.reelIndexFlags & flags) return engine::LogInfo("Duplicate flags already exists. ({})", flags);
    // StopStep looks for a stop with this index, so it must be the one under which the
    // substitute's result arrives.
    if (substitute) substitute->index = substituteIndex;
    reelSetInfoList.push_back({flags, std::move(substitute)});
}

void ReelGroup::RemoveReelSet(const std::vector<int32>& reels) {
    const int32 flags = GetReelIndexFlags(reels);
    // The flags must match exactly: naming reel 1 alone doesn't remove a set of reels 1 and 2.
    const auto found = std::find_if(reelSetInfoList.begin(), reelSetInfoList.end(),
                                    [&](const ReelSetInfo& set) { return set.reelIndexFlags == flags; });
    if (found != reelSetInfoList.end()) reelSetInfoList.erase(found);
}

// --- Intervals and the stop order

void ReelGroup::SetExtraStopDelayTime(float seconds) {
    for (int32 i = 0; i < Column(); ++i) reelExtraStopDelayTimes[i] = seconds;
}

float ReelGroup::GetExtraStopDelayTime(int32 reelIndex) const {
    const auto found = reelExtraStopDelayTimes.find(reelIndex);
    return found == reelExtraStopDelayTimes.end() ? 0 : found->second;
}

int32 ReelGroup::GetStopOrderOfReelIndex(int32 reelIndex) const {
    for (size_t i = 0; i < reelStopDataListBuffer.size(); ++i)
        if (reelStopDataListBuffer[i].reelIndex == reelIndex) return int32(i);
    return -1;
}

int32 ReelGroup::GetReelIndexOfStopOrder(int32 order) const {
    return order >= 0 && order < GetReelStopOrderCount() ? reelStopDataListBuffer[size_t(order)].reelIndex
                                                         : -1;
}

// --- Starting

void ReelGroup::SetBusy(bool busy) {
    // Listeners hear only real changes, so setting the same state again is harmless.
    if (std::exchange(isBusy, busy) != busy) OnSpinStateChange.Raise(busy);
}

void ReelGroup::StartSpin(const std::vector<int32>& reels) {
    if ((validator && !validator()) || isBusy) return;
    // Recorded even if the spin is skipped below, so ContainsReelIndexOnSpin answers for the
    // skipped one too.
    startedReels = reels;
    if (reels.empty()) {
        startedReels.resize(reelInfoList.size());
        std::iota(startedReels.begin(), startedReels.end(), 0);
    }
    if (!isSpinSkip && !isSpinSkipOnce) {
        // Now, since the next result may be on the strips before the last reel turns.
        for (const int32 next : startedReels)
            if (const auto started = GetReel(next)) started->Strip().ForgetResults();
        Start(StartReels());
    }
    if (isSpinSkipOnce) isSpinSkip = isSpinSkipOnce = false;
}

// The reels that start or stop together with this one, and how long after those before them.
ReelGroup::Step ReelGroup::StepOf(int32 reelIndex, bool starts) const {
    const auto interval = [&](const ReelInfo& info) {
        return starts ? GetStartInterval(info) : GetStopInterval(info);
    };
    const ReelSetInfo* set = GetReelSetInfo(reelIndex);
    if (!set) {
        // An unknown reel gives an empty step without delay, which both routines pass over.
        if (reelIndex < 0 || reelIndex >= Column()) return {};
        const ReelInfo& info = reelInfoList[size_t(reelIndex)];
        return {{info}, interval(info)};
    }
    Step step;
    if (set->substitueReelInfo) {
        // Each member of the set leads to the same substitute. Once it is busy, the other members
        // give empty steps and it isn't started again.
        if (starts && set->substitueReelInfo->reel->IsBusy()) return {};
        return {{*set->substitueReelInfo}, interval(*set->substitueReelInfo)};
    }
    for (const ReelInfo& info : reelInfoList) {
        // For a start, busy reels are left out: if reel 1 has already started its whole set, the
        // turn of reel 2 adds nothing and costs no delay.
        if (!(set->reelIndexFlags & BitOf(info.index)) || (starts && info.reel->IsBusy())) continue;
        step.reels.push_back(info);
        // The first interval that isn't zero counts for the whole set. In a set of reels 0 and 1,
        // reel 0 has a start of 0, so the start interval of reel 1 is used.
        if (step.delay == 0) step.delay = interval(info);
    }
    return step;
}

engine::Routine ReelGroup::StartReels() {
    const engine::Clock& clock = engine::World::Get().clock;
    SetBusy(true);
    spinStartTime = clock.RealTime();
    // Raised before the first wait, so a stop that comes in during the start is held back until
    // all reels have had their turn.
    spinStartTrigger = true;
    while (pauseSpins) co_await engine::NextFrame();
    const std::vector<int32> started = startedReels;
    for (const int32 next : started) {
        const Step step = StepOf(next, true);
        // Both conditions are read anew each frame, so ignoreInterval also cuts short a wait under
        // way. A pause doesn't halt this count, only the start after it.
        for (float waited = 0; waited < step.delay && !ignoreInterval; waited += clock.GameStep())
            co_await engine::NextFrame();
        while (pauseSpins) co_await engine::NextFrame();
        for (const ReelInfo& info : step.reels) info.reel->StartSpin();
    }
    spinStartTrigger = false;
}

// --- Stopping

void ReelGroup::StopSpin(const std::vector<ReelStopInfo>& stops, int32 machineIndex) {
    // The buffer is replaced even if the stop is then ignored, so the stop order queries describe
    // the last request, whether it was taken or not.
    reelStopDataListBuffer.clear();
    for (const ReelStopInfo& stop : stops)
        if (stop.machineIndex == machineIndex) reelStopDataListBuffer.push_back(stop);
    StopSpin(reelStopDataListBuffer);
}

void ReelGroup::StopSpin(std::vector<ReelStopInfo> stops) {
    if (isBusy && !spinStopTirgger) Start(StopReels(std::move(stops)));
}

engine::Routine ReelGroup::StopReels(std::vector<ReelStopInfo> stops) {
    const engine::Clock& clock = engine::World::Get().clock;
    // Blocks a second stop until this routine ends or the group is hidden.
    spinStopTirgger = true;
    // After a quick answer the first reel stops about one interval after the start. Only the part of a second
    // counts.
    const double elapsed = clock.RealTime() - spinStartTime;
    const float gap = interpolateBetweenSpinStartAndStopTime && !PrecedingReelGroup
                          ? float(elapsed - std::floor(elapsed))
                          : 0;
    while (spinStartTrigger || pauseSpins) co_await engine::NextFrame();
    co_await engine::NextFrame();

    std::vector<int32> stopped;
    bool isFirstReel = true;
    for (const ReelStopInfo& stop : stops) {
        // The first stop of a set stops its other reels as well, so their own entries are passed
        // over here.
        if (std::find(stopped.begin(), stopped.end(), stop.reelIndex) != stopped.end()) continue;
        Step step = StepOf(stop.reelIndex, false);
        if (useIntervalForSpinningReelOnly && !IsReelSet(stop.reelIndex) &&
            !ContainsReelIndexOnSpin(stop.reelIndex))
            step.delay = 0;
        if (isFirstReel) {
            // An answer 2.1 seconds after the start gives a gap of about 0.1, and an interval of
            // 0.25 shrinks to 0.15. After 0.4 seconds the gap is larger than the interval, and the
            // limit makes the delay 0.
            step.delay = std::max(0.f, step.delay - gap);
            while (!ignoreInterval && IsPrecedingReelGropuSpinning()) co_await engine::NextFrame();
        }
        // Added after the gap is taken off, so a late answer can't eat up the extra delay.
        step.delay += GetExtraStopDelayTime(stop.reelIndex);
        // True for the first step only, and only with the force flag: that step then sits out its
        // delay even when intervals are ignored.
        const bool always = std::exchange(isFirstReel, false) && forceUseIntervalWhenStopSpinOfFirstReel;
        float waited = 0;
        for (; waited < step.delay && (always || !ignoreInterval); waited += clock.GameStep())
            co_await engine::NextFrame();
        while (pauseSpins) co_await engine::NextFrame();

        // Frames rarely end exactly on the delay, so the reel is told how much too late it is:
        // steps of 0.1 against 0.25 end at 0.3 and pass on 0.05. With intervals ignored the wait
        // may have been cut short and the difference negative, so 0 is passed.
        const std::vector<int32> now = StopStep(step, stops, ignoreInterval ? 0 : waited - step.delay);
        stopped.insert(stopped.end(), now.begin(), now.end());
        // The next line takes the first reel of the step, which an empty one doesn't have.
        if (step.reels.empty()) continue;
        const BaseReel& first = *step.reels.front().reel;
        // The next delay begins only when this reel slows down or rests, so the stop intervals lie
        // between slowdowns and not between requests.
        while (!ignoreInterval && first.IsBusy() && first.CurrentState() != ReelState::Slowdown)
            co_await engine::NextFrame();
    }
    while (AnyReelBusy()) co_await engine::NextFrame();
    // Ignoring intervals holds for one spin. SetBusy comes last, so a listener can start the next
    // spin straight from its event.
    ignoreInterval = false;
    spinStopTirgger = false;
    SetBusy(false);
}

// Answers the reels that were told to stop. One without a place to stop at goes on.
std::vector<int32> ReelGroup::StopStep(const Step& step, const std::vector<ReelStopInfo>& stops,
                                       float overTime) const {
    std::vector<int32> stopped;
    for (const ReelInfo& info : step.reels) {
        // Searched from the back: if a reel is listed twice, its last entry gives the place to
        // stop at, though its first one decided when its turn came.
        const auto stop = std::find_if(stops.rbegin(), stops.rend(),
                                       [&](const ReelStopInfo& s) { return s.reelIndex == info.index; });
        if (stop == stops.rend() || stop->stopIndexOnReelStrip < 0) continue;
        stopped.push_back(info.index);
        info.reel->StopSpin(stop->stopIndexOnReelStrip, stop->nudgeCount, overTime);
    }
    return stopped;
}

bool ReelGroup::AnyReelBusy() const {
    return std::any_of(reelInfoList.begin(), reelInfoList.end(), [&](const ReelInfo& info) {
        const ReelSetInfo* set = GetReelSetInfo(info.index);
        // A substitute turns in place of the set's members, so it is asked instead of them.
        return (set && set->substitueReelInfo ? *set->substitueReelInfo : info).reel->IsBusy();
    });
}

}  // namespace slots
