#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/kit/pick_board.h"
#include "slots/machines/1049/feature_info.h"

namespace slots::machine1049 {

// A window of the house.
class MegaBonusGameItem1049 : public PickItem {
public:
    void Reset();  // closed, and not to be touched
    void SetInteractable(bool on);
    void OpenBonus(const MegaBonusItemInfo1049& bonus, bool isDark);

private:
    engine::Ref<engine::Text> bonusText;
    EXPOSE(MegaBonusGameItem1049, bonusText)
};

class MegaBonusFloor1049 : public engine::Component {
public:
    std::vector<engine::Ref<MegaBonusGameItem1049>> itemList;  // from the left
    EXPOSE(MegaBonusFloor1049, itemList)
};

// A house of six floors, one window on each. The server has decided what is won: it lies behind the window
// that the player opens. Coins add up, so do the multipliers, and the dog ends it.
class MegaBonusGame1049 : public engine::Component {
public:
    void Show(int32 chapter);
    void Hide() { GetObject().SetActive(false); }
    // Who doesn't pick is helped, if `requestAutoPlay`.
    engine::Routine Play(bool requestAutoPlay, std::vector<MegaBonusFloorInfo1049> floors);

    void OnCreated() override;

private:
    using Items = std::vector<engine::Ref<MegaBonusGameItem1049>>;
    engine::Routine MoveIndicator(size_t floor, float duration);
    void SelectStage(std::optional<size_t> floor);
    engine::Routine SelectItem(const Items& items, size_t floor);
    engine::Routine OpenFloor(const Items& items, MegaBonusFloorInfo1049 floor);
    engine::Routine FloorResult(engine::Ref<MegaBonusGameItem1049> item, MegaBonusItemInfo1049 bonus);
    engine::Routine EndState();

    std::vector<engine::Ref<MegaBonusFloor1049>> floorInfoList;  // the lowest first
    engine::Ref<engine::Object> indicator, pickOne;
    engine::Ref<engine::Animator> character;
    engine::Ref<engine::Text> coinText, multipleText, chapterText, floorText;
    engine::Ref<Flights> bonusTrails;
    // Seconds
    float indicatorMoveDuration = 0.5f, autoPlayWaitingTime = 10, autoPlaySelectDelay = 1,
          itemOpenDuration = 0.4f, floorResultDelay = 0.5f, coinIncreaseDuration = 0.6f, endDelay = 0.8f,
          totalCoinIncreaseDuration = 2;
    float stageOnScale = 1.05f, stageOffOpacity = 0.6f, stageOnScaleDuration = 0.3f;

    int64 currentCoin = 0, currentMultiple = 0;
    int32 currentSelectIndex = -1;
    bool enableAutoPlay = false, canAutoPlay = false, isEnd = false;
    EXPOSE(MegaBonusGame1049, floorInfoList, indicator, pickOne, character, coinText, multipleText,
           chapterText, floorText, bonusTrails, indicatorMoveDuration, autoPlayWaitingTime,
           autoPlaySelectDelay, itemOpenDuration, floorResultDelay, coinIncreaseDuration, endDelay,
           totalCoinIncreaseDuration, stageOnScale, stageOffOpacity, stageOnScaleDuration)
};

}  // namespace slots::machine1049
