#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/ui/widget.h"
#include "slots/framework/base/types.h"

namespace slots {

class BaseReel;
class Symbol;
enum class ReelState : int;
enum class SymbolVisualType : int;

// Which pair of intervals holds. Machines change it, for free spins for example.
ENUM(IntervalType, int, Default = 0, Extra1 = 1, Extra2 = 2, Extra3 = 3, Extra4 = 4, Extra5 = 5, Extra6 = 6)

struct ReelInfo {
    struct Intervals {
        float start = 0, stop = 0.25f;  // seconds after the reel before it
    };
    int32 index = 0;
    std::array<Intervals, 7> intervals;  // by IntervalType
    engine::Ref<BaseReel> reel;
};

// In layouts: intervals="Extra1 0 0.4; Extra2 0 0.6".
struct IntervalSetting {
    IntervalType type = IntervalType::Default;
    float start = 0, stop = 0;
    auto Settings() { return std::tie(type, start, stop); }
};

// Reels that start and stop as one. Another reel may stand in for all of them.
struct ReelSetInfo {
    int32 reelIndexFlags = 0;  // a bit for each
    std::optional<ReelInfo> substitueReelInfo;
};

// The reels of one machine item: it starts and stops them one after the other, and tells when all are at
// rest.
//
//     <ReelGroup columns="5" rows="3" symbols="1012"/>
//
// makes them itself, from the layout that `reel` names, and keeps them as large as its own area. Without
// `columns` it takes the reels that the layout has put below it.
class ReelGroup : public engine::Widget {
public:
    // --- Reels
    int32 Column() const { return int32(reelInfoList.size()); }
    int32 GetCount() const { return Column(); }
    int32 Row() const { return mainSymbolsLength; }
    engine::Ref<BaseReel> GetReel(int32 column) const;
    ReelInfo& GetReelInfo(int32 column) { return reelInfoList.at(size_t(column)); }
    int32 GetReelIndex(const BaseReel& reel) const;  // -1: another group's
    engine::Vec2 GetSymbolPos(int32 column, int32 row) const;
    void SetReels(const std::vector<engine::Ref<BaseReel>>& reels);  // those that it starts and stops

    // --- Spinning. A start while it is busy and a second stop are ignored.
    void StartSpin(const std::vector<int32>& reels = {});  // some reels, or all for an empty list
    void StopSpin(const std::vector<ReelStopInfo>& stops, int32 machineIndex);  // takes those of that machine
    void StopSpin(std::vector<ReelStopInfo> stops);                             // in this order
    bool IsBusy() const { return isBusy; }  // from the first start until the last reel rests
    bool IsSpinning() const;
    bool IsPrecedingReelGropuSpinning() const {
        return PrecedingReelGroup && PrecedingReelGroup->IsSpinning();
    }
    bool ContainsReelIndexOnSpin(int32 reelIndex) const;
    bool PauseSpins() const { return pauseSpins; }
    void SetPauseSpins(bool isOn);
    // Turbo: the reels stand still and stop at once. After that many seconds without a stop they spin after
    // all.
    void SetSkipSpinOfAllReels(bool isOn, float expirationTime);

    // --- Intervals
    float GetStartInterval(int32 reel) const { return GetStartInterval(reelInfoList.at(size_t(reel))); }
    float GetStopInterval(int32 reel) const { return GetStopInterval(reelInfoList.at(size_t(reel))); }
    float GetStartInterval(const ReelInfo& info) const { return info.intervals[size_t(intervalType)].start; }
    float GetStopInterval(const ReelInfo& info) const { return info.intervals[size_t(intervalType)].stop; }
    void SetExtraStopDelayTime(int32 reel, float seconds) { reelExtraStopDelayTimes[reel] = seconds; }
    void SetExtraStopDelayTime(float seconds);  // of all reels
    float GetExtraStopDelayTime(int32 reel) const;
    void ClearExtraStopDelayTimes() { reelExtraStopDelayTimes.clear(); }

    // --- The order of the last stop request; -1 for what isn't in it
    int32 GetReelStopOrderCount() const { return int32(reelStopDataListBuffer.size()); }
    int32 GetStopOrderOfReelIndex(int32 reel) const;
    int32 GetReelIndexOfStopOrder(int32 order) const;

    // Another surface behind the reels, as long as a feature lasts. Without a name, their own again.
    void SetGround(const std::string& style) { featureGround = style; }
    const std::string& Ground() const { return featureGround.empty() ? ground : featureGround; }

    // How wide the reels are beside each other, for a feature; none: all alike.
    void SetShares(std::vector<float> widths);

    // --- Sets. A reel can be in one only.
    void AddReelSet(const std::vector<int32>& reels, std::optional<ReelInfo> substitute = {},
                    int32 substituteIndex = 0);
    void RemoveReelSet(const std::vector<int32>& reels);
    void RemoveReelSetAll() { reelSetInfoList.clear(); }
    bool IsReelSet(int32 reel) const { return GetReelSetInfo(reel) != nullptr; }
    const ReelSetInfo* GetReelSetInfo(int32 reel) const;
    static int32 GetReelIndexFlags(const std::vector<int32>& reels);

    void OnFilled() override;
    void OnCreated() override;
    void OnSized() override { LayOut(); }
    void OnHidden() override;
    void OnDraw(engine::Canvas& canvas) override;

    // With the reel's index.
    engine::Event<int32, ReelState, BaseReel&> OnStateStart, OnStateEnd;
    engine::Event<int32, Symbol&, SymbolVisualType, bool> OnSymbolVisualActivationEvent;
    engine::Event<bool> OnSpinStateChange;  // busy

    int32 mainSymbolsLength = 3;  // visible rows
    IntervalType intervalType = IntervalType::Default;
    engine::Ref<ReelGroup> PrecedingReelGroup;  // stops first
    bool ignoreInterval = false;                // all reels stop at once, this time
    bool enableFastSpin = false;                // the machine's setting
    bool forceUseIntervalWhenStopSpinOfFirstReel = false;
    bool useIntervalForSpinningReelOnly = false;
    bool interpolateBetweenSpinStartAndStopTime = true;  // a late answer shortens the first interval
    bool isSpinSkip = false, isSpinSkipOnce = false;     // starts nothing; the second one only once
    std::function<bool()> validator;                     // refuses a start

private:
    struct Step {  // reels that start or stop together
        std::vector<ReelInfo> reels;
        float delay = 0;
    };
    int32 HiddenRowsForPictures() const;
    void MakeReels();
    void LayOut();
    void SetBusy(bool busy);
    engine::Routine StartReels();
    engine::Routine StopReels(std::vector<ReelStopInfo> stops);
    Step StepOf(int32 reel, bool starts) const;
    std::vector<int32> StopStep(const Step& step, const std::vector<ReelStopInfo>& stops,
                                float overTime) const;
    bool AnyReelBusy() const;

    int32 columns = 0, rows = 0;
    std::string symbols;               // the machine whose symbol table it uses
    std::string reel = "SlotReel";     // the layout of a reel
    std::string ground = "slot-reel";  // the surface behind each reel
    std::string featureGround;
    int32 reelColumn = 0;  // so many reels side by side, the next ones below them; 0: all
    float gap = 4;         // between reels
    float startInterval = 0, stopInterval = 0.25f;
    std::vector<IntervalSetting> intervals;  // of types that differ from these
    std::vector<float> shares;
    engine::Vec2 laidOutSize;

    std::vector<ReelInfo> reelInfoList;
    std::vector<ReelSetInfo> reelSetInfoList;
    std::vector<int32> startedReels;
    std::vector<ReelStopInfo> reelStopDataListBuffer;
    std::map<int32, float> reelExtraStopDelayTimes;
    double spinStartTime = 0;
    bool isBusy = false, pauseSpins = false, spinStartTrigger = false, spinStopTirgger = false;
    EXPOSE(ReelGroup, mainSymbolsLength, columns, rows, symbols, reel, ground, reelColumn, gap, startInterval,
           stopInterval, intervals, useIntervalForSpinningReelOnly, interpolateBetweenSpinStartAndStopTime,
           isSpinSkip, isSpinSkipOnce)
};

}  // namespace slots
