/*
 * Moves one board card through its life: dealt face down and turned, raised when selected, then
 * turned and flown away. The moves are measured from EndPosition, the place read at the first
 * request and kept, and ResetToEndPosition brings the card back there. A rabbit card on the turn
 * or river skips the turning and lies under its own animation, and a click on it goes to the
 * table's dealer.
 */
#include "table/dealing/community_card.h"

#include "table/cards/table_sounds.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/screen/table_lookups.h"

namespace table {
namespace {

using engine::Ease;
using engine::Tween;

constexpr const char* CLIP_NAME_RABBIT_HUNTING = "Rabbit";
constexpr float kSelectTime = 0.5f;
constexpr float kOpenSpeed = 500, kCloseSpeed = 1000;  // degrees a second

}  // namespace

// Where the layout has put it.
engine::Vec2 CommunityCard::EndPosition() {
    // Read once, so the first request must come before a tween moves the card; a later change of
    // layout isn't noticed.
    if (!end_) end_ = GetObject().AnchoredPosition();
    return *end_;
}

void CommunityCard::ResetToEndPosition() {
    Tween::StopAll(*this);
    GetObject().SetAnchoredPosition(EndPosition());
    mIsSelect = false;
}

void CommunityCard::Refresh(int32 cardIndex, Number number, Suit suit) {
    // A card may be dealt again while its clean-up still waits; left running, that routine would
    // send the new card away.
    clean_up_.Stop();
    mCardIndex = cardIndex;
    ResetToEndPosition();
    ResetRotate();
    DisplayCard(number, suit);
    ShowShadow(true);
}

void CommunityCard::PlayCardDealingAnimation(int64 gcKey, bool isShow, app::Street street, int32 cardIndex,
                                             Number number, Suit suit, bool isRabbitHunting) {
    if (isShow) Play(TableSound::Deal);
    mGCKey = gcKey;
    Refresh(cardIndex, number, suit);
    const bool flop = street == app::Street::Flop;
    ShowRabbitHunting(isRabbitHunting && !flop);
    mIsRabbitHunting = isRabbitHunting;
    if (isRabbitHunting && !flop) return;
    ShowShadow(cardIndex == 4);
    mFace = Face::Back;
    StartRotate(kOpenSpeed, {});
    if (!flop || cardIndex == 0) return;
    // Puts the card on the place of card 0: with a spacing of 96, card 2 starts 192 to the left.
    // The 0.5 s delay below outlasts a half turn at 500 degrees a second, which takes 0.36 s.
    GetObject().SetAnchoredPosition(EndPosition() - engine::Vec2{spacing * float(cardIndex), 0});
    Animate(*this, Tween::Position(EndPosition()),
            {.seconds = 0.3, .delay = 0.5, .ease = Ease::OutExpo, .done = [this] { ShowShadow(true); }});
}

float CommunityCard::PlayAnimationSelect(bool isPlayReverse) {
    // A card that isn't raised still answers the full time, so cards cleared together stay in
    // step.
    if (isPlayReverse && !mIsSelect) return kSelectTime;
    mIsSelect = !isPlayReverse;
    Animate(*this, Tween::Y(EndPosition().y + (mIsSelect ? raise : 0)),
            {.seconds = kSelectTime, .ease = Ease::OutExpo});
    return kSelectTime;
}

void CommunityCard::PlayAnimationCleanUp(engine::Ref<engine::Object> dest, float delay) {
    clean_up_.Restart(*this, CorCleanUp(dest, delay));
}

engine::Routine CommunityCard::CorCleanUp(engine::Ref<engine::Object> dest, float delay) {
    co_await engine::Seconds(PlayAnimationSelect(true) + delay);
    if (mIsRabbitHunting) co_return Show(false);
    StartRotate(kCloseSpeed, {});
    Play(TableSound::Deal);
    Animate(*this, Tween::World(dest->WorldPosition()), {.seconds = 0.4, .ease = Ease::OutQuad});
}

void CommunityCard::ShowRabbitHunting(bool isShow) {
    _aniRabbitHunting->GetObject().SetActive(isShow);
    if (isShow) _aniRabbitHunting->SampleStartTime(CLIP_NAME_RABBIT_HUNTING);
}

void CommunityCard::PlayRabbitCardAniamation() { _aniRabbitHunting->PlayForward(CLIP_NAME_RABBIT_HUNTING); }

void CommunityCard::OnClick() {
    const auto dealer = TableCommonFuction::GetCardDealingController(mGCKey);
    if (mIsRabbitHunting && dealer) dealer->PlayAniamationRabbitCard();
}

void CommunityCard::Reset() {
    CardBase::Reset();
    ShowRabbitHunting(false);
    ResetToEndPosition();
}

}  // namespace table
