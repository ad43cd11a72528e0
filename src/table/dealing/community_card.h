#pragma once

#include "app/enums.h"
#include "engine/anim/animation_controller.h"
#include "table/cards/card_base.h"

namespace table {

// A flat board card that is dealt, raised and cleared away by itself.
class CommunityCard : public CardBase {
public:
    // The flop is dealt in one place, and its second and third card then slide to theirs.
    void PlayCardDealingAnimation(int64 gcKey, bool isShow, app::Street street, int32 cardIndex,
                                  Number number, Suit suit, bool isRabbitHunting);
    void Refresh(int32 cardIndex, Number number, Suit suit);
    float PlayAnimationSelect(bool isPlayReverse);  // answers the seconds that it takes
    void PlayAnimationCleanUp(engine::Ref<engine::Object> dest, float delay);
    void ShowRabbitHunting(bool isShow);
    void PlayRabbitCardAniamation();
    void ResetToEndPosition();
    void Reset() override;
    void OnClick();

private:
    engine::Vec2 EndPosition();
    engine::Routine CorCleanUp(engine::Ref<engine::Object> dest, float delay);

    engine::Ref<engine::AnimationController> _aniRabbitHunting;
    float spacing = 96;  // between the cards of the board
    float raise = 16;    // of a selected card

    std::optional<engine::Vec2> end_;
    bool mIsRabbitHunting = false;
    bool mIsSelect = false;
    engine::RoutineSlot clean_up_;
    EXPOSE(CommunityCard, _aniRabbitHunting, spacing, raise, OnClick)
};

}  // namespace table
