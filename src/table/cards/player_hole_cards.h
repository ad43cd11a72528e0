#pragma once

#include <vector>

#include "engine/anim/tween.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "studio/signal.h"
#include "table/cards/card_figure.h"
#include "table/cards/hole_card.h"
#include "table/model/seat_sides.h"

namespace table {

// The hole cards of one seat, in three pictures: flat cards that fly in, figures that show the faces, and the
// small fan of backs beside another player's portrait.
class PlayerHoleCards : public engine::Component {
public:
    using Anchor = engine::Ref<engine::Object>;

    void Initialize(int64 gcKey, packets::_e_game_limit gameType, SeatRingType ringType, int32 seatIndex,
                    Anchor transformFoldCardDest, bool isMySeat, bool isBountyTounament);
    void SetSeatInfo(SeatPtr seatInfo) { _seatInfo = std::move(seatInfo); }
    void SetMyCard(bool isMyCard);
    void SetCardOpen(bool isOpen) { _cardOpen = isOpen; }
    bool IsCardOpen() const { return _cardOpen; }
    bool HasCardData() const { return !Cards().empty(); }
    // The side of the seat, as its player sees it, on which the small cards lie.
    static UIDirection GetCardDiretion(SeatRingType ringType, int32 seatIndex);

    void Refresh();  // from the seat's record
    void RefreshCardImage();
    void Reset();

    void Show(bool show_);
    void ShowPNG(bool show_, bool showdown_);
    void ShowSmallCards(bool show_);
    bool IsShow() const;  // a figure is
    // What the player sees, with a back for each card that lies face down.
    std::vector<Card> ShownCards() const;

    void PlayCardDealingAnimation(bool isShow, Anchor trOrigin, int32 cardIndex, float delay);
    // At once. The last argument is false while the player's cards are covered for an audience.
    void OpenCard(bool open, bool isFolded, bool isStremmingHandProtecter);
    // All cards, or the one of that index. False when there was nothing to turn.
    bool PlayOpenCardAnimation(bool forceShow, bool isShow, int32 cardIndex = -1);
    void Streaming_Show(bool isOpen, bool isAnimSkip);
    void PlayFoldAnimation(bool isStreamingModeToggleOn);
    void SetFoldGrayColor(bool isFold);

    void ShowSelectEffect(int32 index_, bool show_, bool select_);
    void HideSelectEffect();
    void ShowBingoEffect(int32 index_, bool show_);
    // Outlines the two cards that the player's Omaha hand uses.
    void PlayHandMadeAnimation(int32 boardIndex, int32 communityOpenCount, float delayTime, bool isImmediate);
    void HideHandMadeAnimation();

    // Objects that are drawn with the cards for a while, and then go back to their parents.
    void AddOpenCardList(Anchor o);
    void ClearOpenCardList();

    void OnClick();
    void OnCreated() override;
    void OnHidden() override;
    void OnSuspended() override { Refresh(); }

    SeatPtr _seatInfo;
    bool _cardOpen = false;
    bool _isMyCard = false;

private:
    std::vector<Card> Cards() const;  // of the record, as many as there are figures
    const std::vector<Anchor>& Places() const;
    size_t GetSmallCardArrayIndex(size_t cardIndex) const {
        return _cardCount > 2 ? cardIndex : cardIndex + 1;
    }
    std::string OpenClip(size_t cardIndex, bool omahaVariant = false) const;
    void SetHoleCardType();
    void RefreshMine(bool known);
    void ShowFlatCards(bool isShow);
    void ShowOpenCards(bool isShow);
    void ToggleSmallCard(size_t cardIndex);
    void ResetSmallCard();
    void PlayFoldCardAnimation();
    void HideBingoEffects();

    void OnUpdateHandMade(const studio::QNVariant& vParam);
    void OnUpdateGameSettingCallback();
    engine::Routine CorHandMade(int32 boardIndex, int32 communityOpenCount, float delayTime,
                                bool isImmediate);

    engine::Ref<engine::AlphaGroup> _canvasGroupHoleCards, _smallCardCanvasGroup;
    std::vector<engine::Ref<HoleCard>> _holeCard;
    std::vector<engine::Ref<CardFigure>> _sgHoleCard;
    std::vector<engine::Ref<CardBase>> _imageSmallCard;  // two cards use the middle ones
    std::vector<Anchor> _goBingoEffect;
    engine::Ref<engine::Button> _btnCardArea;
    // Place, size and tilt of each card.
    std::vector<Anchor> _twoCardAnimationPath, _fourCardAnimationPath, _myTwoCardPath, _myFourCardPath;
    Anchor _trSmallCardLeft, _trSmallCardRight;

    int64 _gcKey = 0;
    size_t _cardCount = 2;
    bool _isBountyCard = false;
    bool mIsPLOHandCardEffect = false;
    Anchor fold_destination_;
    std::vector<float> _smallCardAngleList;
    std::vector<std::pair<Anchor, Anchor>> _dicOpenCardList;  // with the parent
    engine::TweenHandle fold_;
    engine::RoutineSlot hand_made_;
    EXPOSE(PlayerHoleCards, _canvasGroupHoleCards, _smallCardCanvasGroup, _holeCard, _sgHoleCard,
           _imageSmallCard, _goBingoEffect, _btnCardArea, _twoCardAnimationPath, _fourCardAnimationPath,
           _myTwoCardPath, _myFourCardPath, _trSmallCardLeft, _trSmallCardRight, OnClick)
};

}  // namespace table
