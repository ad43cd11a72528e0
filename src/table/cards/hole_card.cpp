/*
 * Flies a covered card from the dealer's anchor to a landing anchor and then snaps it to its
 * resting place, where the owner's callback takes over. One routine slot holds the flight, so a
 * new deal, an opening turn or hiding the card ends the one in progress. Each of these also stops
 * the tweens before the card is put back, or they would go on moving it.
 */
#include "table/cards/hole_card.h"

#include "table/cards/table_sounds.h"

namespace table {
namespace {

using engine::Tween;

constexpr float CARD_DEALING_SCALE_MY = 0.5f;
constexpr float CARD_DEALING_SCALE_USER = 0.6f;
constexpr float kSpin = 100;               // degrees during the flight
constexpr float kHoleCardOpenSpeed = 500;  // degrees a second

}  // namespace

void HoleCard::PlayAnimationCardDealing(bool isShow, Anchor trOrigin, Anchor trDest1, float delay,
                                        int32 cardIndex, OnDealingEnd lpDealingEndCallback, Anchor trDest2,
                                        bool isMyCard) {
    Tween::StopAll(*this);
    rest_ = trDest2;
    mCardIndex = cardIndex;
    mDealingEndCallback = std::move(lpDealingEndCallback);
    ResetPosition();
    Show(true);
    SetCardFace(Face::Back);
    GetObject().SetScale(isMyCard ? CARD_DEALING_SCALE_MY : CARD_DEALING_SCALE_USER);
    _imageCard->Hide();
    ShowShadow(false);
    dealing_.Restart(*this, CorCardDealing(isShow, trOrigin, trDest1, delay));
}

engine::Routine HoleCard::CorCardDealing(bool isShow, Anchor trOrigin, Anchor trDest, float delay) {
    // A card without a delay leaves at once and silently.
    if (delay > 0) {
        co_await engine::Seconds(delay);
        if (isShow) Play(TableSound::Deal);
    }
    _imageCard->Show();
    ShowShadow(true);
    const float tilt = trDest->Place().rotation;
    GetObject().SetWorldPosition(trOrigin->WorldPosition());
    GetObject().SetRotation(tilt);
    const engine::TweenOptions flight{.seconds = kFlightTime, .ease = engine::Ease::OutQuad};
    // With a tilt of 10 degrees the card starts at 110 and turns back to 10.
    Animate(*this,
            Tween::Number(tilt + kSpin, tilt, [this](double at) { GetObject().SetRotation(float(at)); }),
            flight);
    // A landing place 60 wide and a card 120 wide end at scale 0.5.
    Animate(*this, Tween::Scale(trDest->Size().x / GetObject().Size().x), flight);
    Animate(*this, Tween::World(trDest->WorldPosition()), flight);
    co_await engine::Seconds(kFlightTime);
    Tween::StopAll(*this);
    ResetPosition();
    if (mDealingEndCallback) mDealingEndCallback(mCardIndex);
}

void HoleCard::PlayOpenAnimation() {
    dealing_.Stop();
    Tween::StopAll(*this);
    ResetPosition();
    // The turn starts from the back, whichever face was up before.
    mFace = Face::Back;
    StartRotate(kHoleCardOpenSpeed, {});
}

void HoleCard::ResetPosition() {
    if (rest_) GetObject().SetPlace(rest_->Place());
}

void HoleCard::OnHidden() {
    dealing_.Stop();
    Tween::StopAll(*this);
    ResetPosition();
}

}  // namespace table
