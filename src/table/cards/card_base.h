#pragma once

#include <functional>

#include "engine/anim/tween.h"
#include "engine/ui/image.h"
#include "table/model/card.h"

namespace table {

// One flat playing card, at any size, in the designs that the player has chosen:
//
//     <CardBase name="_card" size="60 84"/>          _card->DisplayCard(value);
class CardBase : public engine::Widget {
public:
    using Number = CardDefine::Number;
    using Suit = CardDefine::Suit;
    using Face = CardDefine::Face;
    using OnDealingEnd = std::function<void(int32 cardIndex)>;

    // These two only store the card.
    void SetCard(int32 cardValue) {
        SetCard(CardDefine::GetCardNumber(cardValue), CardDefine::GetCardSuit(cardValue));
    }
    void SetCard(Number number, Suit suit);
    // The front of a card that isn't known hides the view.
    void SetCard(Number number, Suit suit, Face face);
    void SetCardFace(Face face);
    void RefreshImage() { SetCardFace(mFace); }

    void DisplayCard(int32 cardValue);
    virtual void DisplayCard(Number number, Suit suit);
    virtual void DisplayCardBack();
    virtual void RefreshCardImage();
    void DisplayFlushDraw(int32 flushDraw);  // only the sign of a suit, 0 to 3

    void Show(bool isShow = true);
    void ShowShadow(bool isShow) { _goShadow->Show(isShow); }
    // A selected card is lit, any other one dimmed.
    void ShowSelectEffect(bool isShow, bool isSelect);
    void ShowSelectEffectJackpotUserDetail(bool isEffect, bool isDim);
    void ShowBingoEffect(bool isShow);
    void SetGrayColor(bool gray);

    virtual void Reset();  // empty and hidden
    void ResetRotate();
    void ResetValue();

    void SetGCKey(int64 gcKey) { mGCKey = gcKey; }
    void SetBountyCard(bool isBounty) { mIsBountyCard = isBounty; }
    Suit GetSuit() const { return mSuit; }
    Number GetNumber() const { return mNumber; }
    Face GetFace() const { return mFace; }
    int32 GetCardValue() const { return mCardValue; }
    bool IsVaild() const { return mSuit != Suit::None && mNumber != Number::None; }
    bool IsRotateFinish() const { return !turn_.Running(); }

    int64 mGCKey = 0;  // 0 outside a table
    bool mIsBountyCard = false;
    Suit mSuit = Suit::None;
    Number mNumber = Number::None;

protected:
    // Turns the card over in real time. A turn to the front calls back shortly before it ends.
    void StartRotate(float degreesPerSecond, OnDealingEnd callback);

    engine::Ref<engine::Image> _imageCard, _imageSelectEffect, _goShadow;
    Face mFace = Face::Back;
    int32 mCardValue = 0;
    int32 mCardIndex = 0;  // its place in the row
    OnDealingEnd mDealingEndCallback;

private:
    void ShowEffect(bool isShow, std::string_view sprite);
    void Rotate(float degrees, Face target);

    bool _IsUseContractionCard = false;
    bool _IsUseSmallCard = false;
    bool _IsUseStreamingSmallCard = false;
    bool _IsOutsCard = false;
    bool _IsUseHandhistory = false;
    engine::TweenHandle turn_;
    EXPOSE(CardBase, _imageCard, _imageSelectEffect, _goShadow, _IsUseContractionCard, _IsUseSmallCard,
           _IsUseStreamingSmallCard, _IsOutsCard, _IsUseHandhistory)
};

}  // namespace table
