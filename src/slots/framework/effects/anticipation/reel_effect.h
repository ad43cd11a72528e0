#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "slots/framework/effects/anticipation/reel_effect_preset.h"
#include "slots/framework/effects/paylines.h"

namespace slots {

class BaseReel;
enum class ReelState : int;

// On the object that a ReelEffect shows: learns of its beginning, and how it ended.
class IReelEffectElement {
public:
    virtual ~IReelEffectElement() = default;
    virtual void OnShowEffect(engine::Object& target, int32 presetIndex, int32 reelIndex) = 0;
    virtual void OnHideEffect(engine::Object& target, float duration, bool isSuccess) = 0;
};

// One that is shown on a reel.
struct ActivatedEffect {
    int32 PresetIndex = 0;
    engine::Ref<engine::Object> GameObject;
    float HideDelay = 0;
    int32 ReelIndex = 0;
    engine::Ref<engine::Object> Prefab;
};

// The suspense before a feature: counts its symbols as the reels stop, and where the next reel could bring
// the last one, lights that reel and keeps it spinning. Every machine has the one of CommonReelEffect.xml,
// which waits for its scatters, unless it brings its own. Light and sound come with the element.
//
// What a reel will show is known as soon as it slows down, so the next one is held back in time.
class ReelEffect : public engine::Component, public IPaylinesDataSetter {
public:
    // ALWAYS lights each reel, LAST only the last one.
    NESTED_ENUM(ReelEffectType, int, GENERAL = 0, ALWAYS = 1, NONE = 2, LAST = 3)
    static constexpr int32 MIN_COUNT = -99999999;

    struct SymbolInfo {
        std::string id;
        int32 column = 0, row = 0, count = 0;
        friend bool operator==(const SymbolInfo& a, const SymbolInfo& b) {
            return a.id == b.id && a.column == b.column && a.row == b.row;
        }
    };
    struct TriggeredInfo {
        int32 presetIndex = 0;
        SymbolInfo symbolInfo;
        friend bool operator==(const TriggeredInfo&, const TriggeredInfo&) = default;
    };
    using JudgeEffectSuccessDelegate = std::function<bool(const ActivatedEffect&)>;

    void SetPaylinesData(bool allWays, const std::vector<std::vector<int32>>& data) override;
    void SetType(ReelEffectType newType) { type = newType; }  // from the next reel on

    // --- Presets
    int32 PresetCount() const { return int32(presets.size()); }
    ReelEffectPreset& GetPreset(int32 index) const { return *presets.at(size_t(index)); }
    void Enable(int32 presetIndex) { infos.at(size_t(presetIndex)).enabled = true; }
    void Disable(int32 presetIndex) { infos.at(size_t(presetIndex)).enabled = false; }
    void DisableColumn(int32 presetIndex, const std::vector<int32>& columns);
    void EnableColumn(int32 presetIndex);  // as they were
    void DisableColumnBySimbolID(const std::string& symbolID, const std::vector<int32>& columns);
    void EnableColumnBySymbolID(const std::string& symbolID);
    void DisableRow(int32 presetIndex, const std::vector<int32>& rows) { SetRows(presetIndex, rows, 0); }
    void EnableRow(int32 presetIndex, const std::vector<int32>& rows) { SetRows(presetIndex, rows, 1); }

    // --- Landed symbols of a reel: those that count, and, once, those that have lost all hope
    std::vector<TriggeredInfo> GetTriggeredSymbols(int32 reelIndex) const;
    std::vector<TriggeredInfo> GetCanceledSymbols(int32 reelIndex);
    int32 GetLevelIndex(int32 presetIndex) const;  // 0: one symbol is missing
    int32 GetStepIndex(int32 presetIndex) { return infos.at(size_t(presetIndex)).stepIndex++; }

    // --- Showing, also for machines with rules of their own
    void Show(int32 presetIndex, int32 reelIndex);
    engine::RoutineHandle ShowWithDuration(int32 presetIndex, int32 reelIndex, float duration);
    void HideAll(bool immediately);
    void StopAll();  // those that wait to be shown
    void SetExternalJudgeEffectSuccess(JudgeEffectSuccessDelegate del) { externalJudge = std::move(del); }
    void ClearExternalJudgeEffectSuccess() { externalJudge = nullptr; }
    bool JudgeEffectSuccess(const ActivatedEffect& effect) const;
    bool HasTriggerSymbol(const ActivatedEffect& effect) const;  // on its reel, as it stops
    engine::Ref<slots::ReelGroup> GetReelGroup();

    void OnFirstRun() override { Setup(); }
    void OnHidden() override;

    engine::Event<> onReelEffectStart, onReelEffectEnd;        // the first one of a spin; no reel follows
    engine::Event<float> onReelEffectOccured;                  // shown for so long
    engine::Event<int32, int32, BaseReel&> onReelEffecAppear;  // preset, reel
    engine::Event<> onReelEffecDisappear;                      // all that were shown
    engine::Event<int32, int32, engine::Object&> onReelEffecDisappearDetail,  // each
        onReelEffecDisappearDetailAfterDelay;

private:
    // Symbols that count together: on one line, or anywhere.
    struct TriggerInfo {
        int32 paylineIndex = -1, count = 0;
        bool isCanceled = false;  // and has been reported
        std::vector<SymbolInfo> symbols;
    };
    struct ReelEffectInfo {
        int32 totalCount = 0;
        bool isContinuousAppear = true, isTotalCountIncreasing = false, enabled = true;
        std::vector<TriggerInfo> triggers;
        std::vector<SymbolInfo> stickySymbols;
        IndexList originEnabledColumns;
        int32 stepIndex = 0;
        std::vector<int32> remainingCounts;  // that the reels from each on can still bring

        void SetTotalCount(int32 count);
    };

    void Setup();  // once
    void OnReelState(int32 reelIndex, ReelState state, BaseReel& reel);
    void OnBusy(bool busy);
    void OnForceStop();
    void OnFirstReel(int32 reelIndex);
    void OnReelStops(int32 reelIndex);
    void CountSticky(size_t preset);
    void Count(size_t preset, int32 column, int32 next);
    void CountOnLines(size_t preset, int32 column, int32 next);
    void CountCells(size_t preset, int32 column, int32 next);
    void Cancel(TriggerInfo& trigger, int32 column) const;
    int32 TotalOf(const ReelEffectInfo& info) const;
    const TriggerSymbol* SymbolAt(size_t preset, int32 column, int32 row) const;
    bool Holds(size_t preset) const;  // near enough to the feature
    int32 NextSpinning(int32 reelIndex) const;
    std::vector<int32> RemainingCounts(const ReelEffectPreset& preset) const;
    void SetRows(int32 presetIndex, const std::vector<int32>& rows, int32 on);
    TriggerSymbols Scatters() const;

    engine::Routine Appear(int32 presetIndex, int32 reelIndex, float duration);
    engine::Routine HideLater(ActivatedEffect effect);
    void Hide(const ActivatedEffect& effect);

    ReelEffectType type = ReelEffectType::GENERAL;
    bool includeStickySymbols = false;
    engine::Ref<slots::ReelGroup> reelGroup;
    engine::Ref<engine::Object> prefab;  // of the presets that have none of their own
    std::vector<engine::Ref<ReelEffectPreset>> presets;

    std::vector<std::vector<int32>> paylineDatas;
    std::vector<ReelEffectInfo> infos;
    std::vector<int32> countedReels;  // of this spin
    std::vector<ActivatedEffect> activatedEffects, endingEffects;
    std::vector<engine::RoutineHandle> showedCoroutines;     // of this spin
    std::vector<engine::Ref<engine::Object>> activePrefabs;  // each is seen once at a time
    bool isStarted = false, isFirstShowing = true, isPlaying = false;
    JudgeEffectSuccessDelegate externalJudge;
    EXPOSE(ReelEffect, type, includeStickySymbols, reelGroup, prefab)
};

}  // namespace slots
