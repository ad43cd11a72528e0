/*
 * Draws one flat card and keeps its number, suit and face. SetCardFace picks the side: the front
 * goes through DisplayCard to RefreshCardImage, which chooses atlas and design, and the back goes
 * to DisplayCardBack. StartRotate runs a tween that calls Rotate on its way, and Rotate swaps the
 * face through SetCardFace when the card is edge-on. Marks and tint are separate from the face, so
 * they stay until they are changed or Reset is called.
 */
#include "table/cards/card_base.h"

#include <cmath>
#include <numbers>

#include "app/game_setting_manager.h"
#include "app/inbox_counters.h"

namespace table {
namespace {

using CardDefine::Variation;

constexpr std::string_view kTableAtlas = "014.ingame";
// The deck whose back is used when the chosen one has no picture.
constexpr int32 kDefaultDeck = 500;

// The small cards of the streaming panel come in fewer designs.
Variation StreamingDesign(Variation design, bool isBounty) {
    // Comes first and returns, so a bounty card in Variation_2 gets Variation_0 and misses the
    // swap below.
    if (design == Variation::Variation_2) return Variation::Variation_0;
    if (isBounty && design == Variation::Variation_0) return Variation::Variation_1;
    if (isBounty && design == Variation::Variation_1) return Variation::Variation_0;
    return design;
}

}  // namespace

void CardBase::SetCard(Number number, Suit suit) {
    mNumber = number;
    mSuit = suit;
    mCardValue = CardDefine::GetCardValue(suit, number);
}

void CardBase::SetCard(Number number, Suit suit, Face face) {
    // Returns before anything is stored, so the number, suit and face of the previous card remain.
    if (number == Number::Back && suit == Suit::Back && face == Face::Front) return Show(false);
    SetCard(number, suit);
    SetCardFace(face);
}

// The front also shows the view, through DisplayCard. The back changes the picture only, so a
// hidden card stays hidden.
void CardBase::SetCardFace(Face face) {
    mFace = face;
    face == Face::Back ? DisplayCardBack() : DisplayCard(mNumber, mSuit);
}

void CardBase::DisplayCard(int32 cardValue) {
    DisplayCard(CardDefine::GetCardNumber(cardValue), CardDefine::GetCardSuit(cardValue));
}

void CardBase::DisplayCard(Number number, Suit suit) {
    SetCard(number, suit);
    mFace = Face::Front;
    RefreshCardImage();
    Show(true);
}

void CardBase::RefreshCardImage() {
    if (!IsVaild()) return _imageCard->Clear();
    if (Card(mNumber, mSuit).IsBack()) return DisplayCardBack();
    const Variation chosen = mGCKey > 0 ? app::GameSettingManager::Instance()->GetCardSettingByGCKey(mGCKey)
                                        : Variation::Variation_0;
    // The plain name leaves the design open: the atlas decides it.
    const auto name = [&](Variation design) {
        // Replaces the last character of the file name with the design's number less one: a design
        // of value 3 ends in 2. This relies on the name ending in a single digit.
        const std::string first =
            CardDefine::GetCardFrontImageFileName(mSuit, mNumber, Variation::Variation_0);
        return fmt::format("{}{}", first.substr(0, first.size() - 1), int(design) - 1);
    };
    if (_IsUseStreamingSmallCard)
        _imageCard->Set("041.streaming_card", "small_" + name(StreamingDesign(chosen, mIsBountyCard)));
    else if (_IsUseContractionCard || _IsOutsCard)
        _imageCard->Set(_IsUseContractionCard ? "card_contraction" : kTableAtlas,
                        name(Variation::Variation_0));
    else
        _imageCard->Set(fmt::format("card_variation_{}", int(chosen) - 1), name(chosen));
}

void CardBase::DisplayCardBack() {
    _imageCard->Set(_IsUseSmallCard ? kTableAtlas : "15.carddeck",
                    CardDefine::GetCardBackImageFileName(app::GetCurrentCardDeck(), _IsUseSmallCard,
                                                         mIsBountyCard, false, _IsUseHandhistory));
    // The fallback ignores the small and bounty settings and takes the full-size back of the
    // default deck.
    if (_imageCard->GetSprite().Empty())
        _imageCard->Set("15.carddeck", CardDefine::GetCardBackImageFileName(kDefaultDeck, false, false, false,
                                                                            _IsUseHandhistory));
}

void CardBase::DisplayFlushDraw(int32 flushDraw) {
    constexpr std::string_view kSigns[] = {"clover", "dia", "heart", "spade"};
    // The cast makes a negative number huge, so one comparison covers both ends of the range.
    if (size_t(flushDraw) >= std::size(kSigns)) return;
    _imageCard->Set(kTableAtlas, kSigns[flushDraw]);
    mSuit = Suit(flushDraw);
    Show(true);
}

void CardBase::Show(bool isShow) {
    _imageCard->Show(isShow);
    Widget::Show(isShow);
}

// --- Marks

void CardBase::ShowEffect(bool isShow, std::string_view sprite) {
    _imageSelectEffect->Show(isShow);
    if (isShow) _imageSelectEffect->Set("card-marks", sprite);
}

void CardBase::SetGrayColor(bool gray) {
    _imageCard->SetTint(gray ? engine::Color{128, 128, 128, 255} : engine::Color{});
}

// With isShow false the mark goes but the tint stays as it is, which is why Reset clears the grey
// itself.
void CardBase::ShowSelectEffect(bool isShow, bool isSelect) {
    ShowEffect(isShow && isSelect, _IsUseHandhistory ? "card_effect_handhistory" : "card_effect");
    if (isShow) SetGrayColor(!isSelect);
}

void CardBase::ShowSelectEffectJackpotUserDetail(bool isEffect, bool isDim) {
    ShowEffect(isEffect, "card_effect2");
    SetGrayColor(isDim);
}

void CardBase::ShowBingoEffect(bool isShow) {
    ShowEffect(isShow, "bingo_cardlight");
    if (isShow) SetGrayColor(false);
}

// --- Turning over. The front is seen at 0 degrees, the back at 180.

void CardBase::StartRotate(float degreesPerSecond, OnDealingEnd callback) {
    if (degreesPerSecond <= 0) return;
    // Stops a turn that is still running and draws the current face at full width, so the new turn
    // starts from a whole card. The target is the opposite of mFace: a turn cut off before its
    // middle starts again in the same direction.
    ResetRotate();
    RefreshImage();
    mDealingEndCallback = std::move(callback);
    const Face target = mFace == Face::Front ? Face::Back : Face::Front;
    // To the back the angle runs from 0 to 180, to the front from 180 to 0. At 360 degrees per
    // second either takes half a second.
    const double to = target == Face::Back ? 180 : 0;
    turn_ = Animate(
        *this, engine::Tween::Number(180 - to, to, [this, target](double at) { Rotate(float(at), target); }),
        {.seconds = 180 / degreesPerSecond, .ease = engine::Ease::Linear, .clock = engine::CallClock::Real});
}

void CardBase::Rotate(float degrees, Face target) {
    // The width follows the cosine: full at 0 and 180, half at 60 and 120, nothing at 90. The face
    // is swapped at 90, where the change can't be seen.
    _imageCard->GetObject().SetScale({std::abs(std::cos(degrees * std::numbers::pi_v<float> / 180)), 1});
    if (mFace != target && (target == Face::Back ? degrees >= 90 : degrees <= 90)) SetCardFace(target);
    if (target == Face::Back) return;
    // The second and third card of the flop lie on the first one until they slide out.
    if (degrees <= 0 && (mCardIndex == 0 || mCardIndex >= 3)) ShowShadow(true);
    // The callback is taken out before it is called, so later steps of the turn don't repeat it
    // and it may start another turn itself.
    if (degrees < 45 && mDealingEndCallback) std::exchange(mDealingEndCallback, nullptr)(mCardIndex);
}

void CardBase::ResetRotate() {
    turn_.Stop();
    _imageCard->GetObject().SetScale(1);
}

void CardBase::ResetValue() {
    mSuit = Suit::None;
    mNumber = Number::None;
    mFace = Face::Back;
}

void CardBase::Reset() {
    ResetValue();
    SetGrayColor(false);
    _imageCard->Clear();
    Show(false);
    ShowSelectEffect(false, false);
    ShowShadow(false);
    ResetRotate();
    StopAllRoutines();
    // Tweens are stopped before the scale is set, or a running one could change it again.
    engine::Tween::StopAll(*this);
    GetObject().SetScale(1);
}

}  // namespace table
