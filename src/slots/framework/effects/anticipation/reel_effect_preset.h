#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "slots/framework/effects/settings.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

ENUM(ReelEffectParent, int, Default = 0, Reel = 1)
ENUM(ReelEffectDurationType, int, Default = 0, Level = 1, Step = 2, Reel = 3)

// What a ReelEffect waits for. An element below it:
//
//     <ReelEffect>
//       <ReelEffectPreset startCount="3"/>
//       <ReelEffectPreset triggerSymbols="10,11" startCount="6" oncePerColumn="false"/>
//     </ReelEffect>
class ReelEffectPreset : public engine::Component {
public:
    // From a table, whose last entry holds for all that follow.
    float GetLevelDuration(int32 levelIndex) const { return levelDuration.At(levelIndex, duration); }
    float GetStepDuration(int32 stepIndex) const { return stepDuration.At(stepIndex, duration); }
    float GetReelDuration(int32 reelIndex) const { return reelDuration.At(reelIndex, duration); }
    int32 GetEnabledRowsCount() const;
    bool GetEnabledRow(int32 row, int32 column) const;
    bool IsColumnEnabled(int32 column) const;

    engine::Ref<engine::Object> prefab;  // shown on the reel; the ReelEffect's where there is none
    ReelEffectParent parent = ReelEffectParent::Reel;  // Default: stays where it is, at the reel's place
    bool controlPositionX = true, controlPositionY = false;
    bool controlSibilingIndex = false;
    int32 sibilingIndex = 0;

    ReelEffectDurationType durationType = ReelEffectDurationType::Default;
    float duration = 2.5f;
    NumberList levelDuration, stepDuration, reelDuration;
    float hideDelay = 0;  // how long the end can be seen; 0 hides it at once
    float firstShowingDelay = 0, otherShowingDelay = 0;

    int32 startCount = 0;      // so many symbols make the feature
    bool useMinCount = false;  // shows from minCount on, in place of one less than startCount
    int32 minCount = 0;
    bool appearInaRow = false;              // a reel without one ends all hope
    bool overPaylineOnly = true;            // counts along the lines
    bool oncePerColumn = true;              // else every cell counts
    bool disableWhenNotContinuous = false;  // only while every reel has brought one
    bool oncePerSpin = false;
    TriggerSymbols triggerSymbols;  // empty: the machine's scatters

    // 1 for what is watched. Empty: everything.
    IndexList enabledColumns, enabledRows;
    std::vector<IndexList> enabledRowsInMatrix;  // a row after the other, each with its columns
    void FillIn(int32 columns, int32 rows);      // writes out what was left empty, so that it can be changed

    void OnFilled() override;

private:
    IdGroups rowsInMatrix;  // "1,1,0; 0,1,1"
    EXPOSE(ReelEffectPreset, prefab, parent, controlPositionX, controlPositionY, controlSibilingIndex,
           sibilingIndex, durationType, duration, levelDuration, stepDuration, reelDuration, hideDelay,
           firstShowingDelay, otherShowingDelay, startCount, useMinCount, minCount, appearInaRow,
           overPaylineOnly, oncePerColumn, disableWhenNotContinuous, oncePerSpin, triggerSymbols,
           enabledColumns, enabledRows, rowsInMatrix)
};

}  // namespace slots
