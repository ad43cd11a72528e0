/*
 * Draws the hand of one seat with three sets of cards that take turns: large figures that turn up
 * and dim, flat cards that fly in from the dealer, and small backs for other players. The hand is
 * read from the seat's record through Cards(); _cardOpen remembers whether the faces are turned
 * up, and a running fold_ shields the flying backs from redraws. Initialize comes first, as it
 * fixes the number of cards and their places. After that Refresh puts up the present state at
 * once, while the Play methods animate. Signals start or end the outline of the made hand.
 */
#include "table/cards/player_hole_cards.h"

#include <algorithm>

#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/signal_manager.h"
#include "app/streaming_mode.h"
#include "table/cards/hand_made_signal.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/widgets/cards/spine_helper.h"

namespace table {
namespace {

using engine::Tween;
using Clips = ui::SpineHelper;

constexpr float kFoldTime = 0.5f;
constexpr float kFoldTurn = 100;  // degrees
constexpr float kFingerRoom = 20;

bool IsRevealed(const Card& card) { return card.IsVaild() && !card.IsBack(); }
bool IsStreaming() { return app::StreamingMode::Instance()->IsStreamingMode(); }
bool WantsOmahaEffect() { return app::GameSettingManager::Instance()->IsOmahaHandEffect(); }

std::string HoleCardClip(const char* pattern, size_t cardIndex) {
    return fmt::format(fmt::runtime(pattern), CardDefine::ConvertCardIndex(int32(cardIndex), true));
}

}  // namespace

// --- Setting up

void PlayerHoleCards::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateHandMade, this,
                                                &PlayerHoleCards::OnUpdateHandMade);
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateGameSetting, this,
                                                  &PlayerHoleCards::OnUpdateGameSettingCallback);
}

void PlayerHoleCards::OnHidden() {
    if (!fold_.Running()) return;
    // The fold is stopped first, since ShowSmallCards(false) does nothing while it runs and the
    // backs would be seen again when the seat comes back.
    ResetSmallCard();
    ShowSmallCards(false);
}

void PlayerHoleCards::Initialize(int64 gcKey, packets::_e_game_limit gameType, SeatRingType ringType,
                                 int32 seatIndex, Anchor transformFoldCardDest, bool isMySeat,
                                 bool isBountyTounament) {
    _gcKey = gcKey;
    _cardCount = size_t(std::max(2, CardDefine::GetHoleCardCount(gameType)));
    _isMyCard = isMySeat;
    _isBountyCard = isBountyTounament;
    fold_destination_ = transformFoldCardDest;
    mIsPLOHandCardEffect = WantsOmahaEffect();
    const bool right = GetCardDiretion(ringType, seatIndex) == UIDirection::Right;
    _smallCardCanvasGroup->GetObject().SetParent(*(right ? _trSmallCardRight : _trSmallCardLeft),
                                                 engine::Keep::Nothing);
    SetHoleCardType();
    // Reset also takes down the layout angles of the small cards on its first run, before a fold
    // can turn them.
    Reset();
    RefreshCardImage();
}

UIDirection PlayerHoleCards::GetCardDiretion(SeatRingType ringType, int32 seatIndex) {
    return SeatSide(SeatUse::SmallCards, ringType, seatIndex);
}

void PlayerHoleCards::SetMyCard(bool isMyCard) {
    if (std::exchange(_isMyCard, isMyCard) != isMyCard) SetHoleCardType();
}

const std::vector<PlayerHoleCards::Anchor>& PlayerHoleCards::Places() const {
    // More than two cards use the four-card places. The chosen list needs an entry for each of the
    // _cardCount cards, because SetHoleCardType reads it unchecked.
    if (_isMyCard) return _cardCount > 2 ? _myFourCardPath : _myTwoCardPath;
    return _cardCount > 2 ? _fourCardAnimationPath : _twoCardAnimationPath;
}

void PlayerHoleCards::SetHoleCardType() {
    for (size_t i = 0; i < _cardCount; ++i) {
        _holeCard[i]->GetObject().SetPlace(Places()[i]->Place());
        _sgHoleCard[i]->GetObject().SetPlace(Places()[i]->Place());
    }
    _btnCardArea->Show(_isMyCard);
    const engine::Object &first = *Places().front(), &last = *Places().back();
    // From the first card's outer edge to the last one's: places at -60 and 60 with a width of 80
    // give 200, and 220 with the finger room.
    const float width = last.AnchoredPosition().x - first.AnchoredPosition().x + first.Size().x;
    _btnCardArea->GetObject().SetSize({width + kFingerRoom, _btnCardArea->GetObject().Size().y});
}

void PlayerHoleCards::RefreshCardImage() {
    const auto drawBack = [&](CardBase& card) {
        card.SetGCKey(_gcKey);
        card.SetBountyCard(_isBountyCard);
        card.DisplayCardBack();
    };
    for (const auto& figure : _sgHoleCard) figure->RefreshDesign(_gcKey);
    for (const auto& card : _holeCard) drawBack(*card);
    for (const auto& card : _imageSmallCard) drawBack(*card);
}

void PlayerHoleCards::Reset() {
    // An outline still waiting for its delay would otherwise fall on the next hand.
    hand_made_.Stop();
    for (const auto& figure : _sgHoleCard) figure->Clear();
    for (const auto& card : _holeCard) card->Reset();
    _cardOpen = false;
    // Before Show(false), which would leave the small backs alone as long as a fold runs.
    ResetSmallCard();
    Show(false);
    HideBingoEffects();
}

// --- What is seen

std::vector<Card> PlayerHoleCards::Cards() const {
    std::vector<Card> cards = _seatInfo ? _seatInfo->mHoleCardList : std::vector<Card>();
    // Cut to the number of cards in play, so that an index into this list also fits the figures.
    if (cards.size() > _cardCount) cards.resize(_cardCount);
    return cards;
}

std::vector<Card> PlayerHoleCards::ShownCards() const {
    std::vector<Card> cards;
    if (!GetObject().ActiveInTree() || fold_.Running()) return cards;
    const bool large = _canvasGroupHoleCards->Opacity() > 0, small = _smallCardCanvasGroup->Opacity() > 0;
    for (size_t i = 0; i < _cardCount; ++i) {
        // A visible figure counts with the card it shows, a back, large or small, as one blank
        // card per place. A group at opacity 0 is unseen even if its cards are active.
        if (large && _sgHoleCard[i]->IsShow())
            cards.push_back(_sgHoleCard[i]->ShownCard());
        else if ((large && _holeCard[i]->GetObject().Active()) ||
                 (small && _imageSmallCard[GetSmallCardArrayIndex(i)]->GetObject().Active()))
            cards.emplace_back();
    }
    return cards;
}

bool PlayerHoleCards::IsShow() const {
    return std::any_of(_sgHoleCard.begin(), _sgHoleCard.end(),
                       [](const auto& card) { return card->IsShow(); });
}

void PlayerHoleCards::ShowOpenCards(bool isShow) {
    for (size_t i = 0; i < _cardCount; ++i) _sgHoleCard[i]->Show(isShow);
}

void PlayerHoleCards::ShowFlatCards(bool isShow) {
    for (size_t i = 0; i < _cardCount; ++i) {
        if (isShow) _holeCard[i]->DisplayCardBack();
        _holeCard[i]->Show(isShow);
    }
}

void PlayerHoleCards::Show(bool show_) {
    ShowOpenCards(show_);
    ShowFlatCards(false);
    ShowSmallCards(false);
    // The flat cards share this opacity, so dealing has to raise it again before they can be seen.
    _canvasGroupHoleCards->SetOpacity(show_ ? 1 : 0);
}

void PlayerHoleCards::ShowPNG(bool show_, bool showdown_) {
    // Show sets the opacity and hides the small backs; then either the figures or the flat backs
    // are switched on, never both.
    Show(show_);
    ShowOpenCards(showdown_);
    ShowFlatCards(!showdown_);
}

void PlayerHoleCards::ShowSmallCards(bool show_) {
    // Folded cards fly on, whatever redraws the seat meanwhile.
    if (fold_.Running() && !show_) return;
    // Asking for the backs during a fold ends it and puts them back at the seat.
    ResetSmallCard();
    // All are hidden first, because the array can hold more cards than the game deals.
    for (const auto& card : _imageSmallCard) card->Show(false);
    for (size_t i = 0; i < _cardCount; ++i) _imageSmallCard[GetSmallCardArrayIndex(i)]->Show(show_);
}

void PlayerHoleCards::ToggleSmallCard(size_t cardIndex) {
    // Only this position changes, as other cards may still be on their way.
    _holeCard[cardIndex]->Show(false);
    _sgHoleCard[cardIndex]->Show(false);
    _imageSmallCard[GetSmallCardArrayIndex(cardIndex)]->Show(true);
}

void PlayerHoleCards::ResetSmallCard() {
    // The fold goes first, or its tweens would overwrite the values set below.
    fold_.Stop();
    _smallCardCanvasGroup->SetOpacity(1);
    _smallCardCanvasGroup->GetObject().SetLocalPosition({});
    for (size_t i = 0; i < _imageSmallCard.size(); ++i) {
        engine::Object& card = _imageSmallCard[i]->GetObject();
        // The first call records the angles of the layout, so it must come before any fold. A card
        // laid at 10 degrees is at 110 after a fold and returns to 10.
        if (i == _smallCardAngleList.size()) _smallCardAngleList.push_back(card.Place().rotation);
        card.SetRotation(_smallCardAngleList[i]);
        _imageSmallCard[i]->ShowShadow(true);
    }
}

void PlayerHoleCards::Refresh() {
    Show(false);
    const std::vector<Card> cards = Cards();
    // PlayFoldAnimation empties the record of another player, so a redraw during the flight ends
    // here and the backs fly on.
    if (cards.empty()) return;
    const bool known = std::any_of(cards.begin(), cards.end(), IsRevealed);
    if (_seatInfo->mIsMySeat) return RefreshMine(known);
    _cardOpen = false;  // it may be that of the player who was drawn here before the ring turned
    if (!known) return ShowSmallCards(!_seatInfo->mIsFoldedInGame);
    OpenCard(true, false, true);
    Show(true);
}

void PlayerHoleCards::RefreshMine(bool known) {
    const TablePtr table = TableCommonFuction::GetTableInfo(_gcKey);
    if (!table) return;
    const bool folded = _seatInfo->mIsFoldedInGame;
    if (IsStreaming()) {
        // Without an answer the figures keep their pose; a covered hand is posed at the end of the
        // reverse clip.
        if (const auto covered = TableCommonFuction::IsHandCovered(_gcKey))
            OpenCard(known, folded, !*covered);
        return Show(true);
    }
    OpenCard(known, folded, true);
    table->mTourType == packets::tour::_e_tour_type::png_game ? ShowPNG(true, known) : Show(true);
    // After Show, since dimming skips figures that are not shown.
    SetFoldGrayColor(folded);
}

// --- Dealing and opening

void PlayerHoleCards::PlayCardDealingAnimation(bool isShow, Anchor trOrigin, int32 cardIndex, float delay) {
    const size_t index = size_t(cardIndex);
    // A negative index becomes a huge one and is refused here as well.
    if (index >= _cardCount) return;
    // The first card clears the hand, so it has to be dealt before the others.
    if (index == 0) Reset();
    _canvasGroupHoleCards->SetOpacity(1);
    const Anchor rest = Places()[index];
    // A card for another player flies to the place of its small back and is swapped for that back
    // on landing; an own card stays large.
    const Anchor landing =
        _isMyCard ? rest : Anchor(_imageSmallCard[GetSmallCardArrayIndex(index)]->GetObject());
    const auto landed = [this](int32 card) {
        if (!_isMyCard) ToggleSmallCard(size_t(card));
    };
    _holeCard[index]->PlayAnimationCardDealing(isShow, trOrigin, landing, delay, cardIndex, landed, rest,
                                               _isMyCard);
}

std::string PlayerHoleCards::OpenClip(size_t cardIndex, bool omahaVariant) const {
    if (!_isMyCard) return Clips::ANIM_HOLE_CARD_USER_OPEN;
    // In an own hand of four, the card at index 1 is the one with an Omaha clip, if the caller
    // asks for the variant.
    const bool omaha = omahaVariant && _cardCount > 2 && cardIndex == 1;
    return HoleCardClip(omaha ? Clips::ANIM_HOLE_CARD_ME_OPEN_OMAHA : Clips::ANIM_HOLE_CARD_ME_OPEN,
                        cardIndex);
}

void PlayerHoleCards::OpenCard(bool open, bool isFolded, bool isStremmingHandProtecter) {
    const std::vector<Card> cards = Cards();
    for (size_t i = 0; i < cards.size(); ++i) {
        CardFigure& figure = *_sgHoleCard[i];
        open = open && IsRevealed(cards[i]);
        if (!IsRevealed(cards[i])) figure.Clear();  // it must not keep the face of an earlier hand
        if (!open) continue;
        figure.SetFace(cards[i], _gcKey);
        if (_isMyCard && !isStremmingHandProtecter)
            figure.PoseAtEnd(HoleCardClip(Clips::ANIM_HOLE_CARD_ME_OPEN_REVERSE, i));
        else
            figure.PoseAtEnd(_isMyCard && isFolded ? Clips::ANIM_HOLE_CARD_FOLD_ME : OpenClip(i));
        _holeCard[i]->Show(false);
        ShowSmallCards(false);
    }
    // A hand covered for an audience does not count as open, so Streaming_Show can open it later.
    _cardOpen = open && isStremmingHandProtecter;
}

bool PlayerHoleCards::PlayOpenCardAnimation(bool forceShow, bool isShow, int32 cardIndex) {
    const std::vector<Card> cards = Cards();
    if (cards.empty()) return false;
    if (std::none_of(cards.begin(), cards.end(), IsRevealed)) return _cardOpen = false;
    if (_cardOpen && !forceShow) return false;
    ShowFlatCards(false);
    _cardOpen = isShow;
    if (!isShow) return true;
    for (size_t i = 0; i < cards.size(); ++i) {
        CardFigure& figure = *_sgHoleCard[i];
        if (!IsRevealed(cards[i])) {
            // An unknown card in a partly known hand gets a fold clip instead of being turned up.
            figure.PlayClip(_isMyCard ? Clips::ANIM_HOLE_CARD_FOLD_ME
                                      : Clips::ANIM_HOLE_CARD_FOLD_USER_CLOSE);
            continue;
        }
        figure.SetFace(cards[i], _gcKey);
        // A negative index turns the whole hand, with the Omaha variant. With index 1 of two known
        // cards only that one plays; card 0 just gets its face, and in streaming mode an own card
        // 0 is posed closed.
        if (cardIndex < 0 || size_t(cardIndex) == i)
            figure.PlayClip(OpenClip(i, cardIndex < 0));
        else if (_isMyCard && IsStreaming())
            figure.PoseAtEnd(HoleCardClip(Clips::ANIM_HOLE_CARD_ME_CLOSE, i));
    }
    Show(true);
    return true;
}

void PlayerHoleCards::Streaming_Show(bool isOpen, bool isAnimSkip) {
    const std::vector<Card> cards = Cards();
    if (cards.empty() || _cardOpen == isOpen) return;
    _cardOpen = isOpen;
    Show(true);
    for (size_t i = 0; i < cards.size(); ++i) {
        if (isOpen) _sgHoleCard[i]->SetFace(cards[i], _gcKey);
        const std::string clip =
            isOpen ? OpenClip(i, !isAnimSkip) : HoleCardClip(Clips::ANIM_HOLE_CARD_ME_OPEN_REVERSE, i);
        isAnimSkip ? _sgHoleCard[i]->PoseAtEnd(clip) : _sgHoleCard[i]->PlayClip(clip);
    }
}

// --- Folding

void PlayerHoleCards::PlayFoldAnimation(bool isStreamingModeToggleOn) {
    if (!_seatInfo) return;
    if (!_seatInfo->mIsMySeat) {
        // The flight comes before the clearing: PlayFoldCardAnimation starts nothing for a record
        // without cards.
        PlayFoldCardAnimation();
        _cardOpen = false;
        _seatInfo->ClearHoleCards();
    } else if (!isStreamingModeToggleOn) {
        HideBingoEffects();
        SetFoldGrayColor(true);
    }
}

void PlayerHoleCards::PlayFoldCardAnimation() {
    if (!HasCardData()) return;
    Show(false);
    if (!fold_destination_) return;
    // This also undoes the shift, turn and fading of an earlier fold.
    ShowSmallCards(true);
    const engine::TweenOptions move{.seconds = kFoldTime};
    engine::Sequence fold;
    // The group moves and fades while each back turns by 100 degrees. With the quadratic ease only
    // a quarter of the opacity is gone halfway through the 0.5 seconds, so the backs stay visible
    // for much of the way.
    fold.Then(*_smallCardCanvasGroup, Tween::World(fold_destination_->WorldPosition()), move)
        .With(*_smallCardCanvasGroup, Tween::Fade(0), {.seconds = kFoldTime, .ease = engine::Ease::InQuad});
    for (const auto& card : _imageSmallCard) fold.With(*card, Tween::Rotation(kFoldTurn).Added(), move);
    const auto gone = [this] {
        // Cleared first, because ShowSmallCards(false) refuses to hide anything while a fold runs.
        fold_ = {};
        ShowSmallCards(false);
    };
    fold_ = fold.Start(*this, {.done = gone});
}

void PlayerHoleCards::SetFoldGrayColor(bool isFold) {
    // Both looks show the faces, which an audience must not see while the cards are covered.
    if (!_isMyCard || (IsStreaming() && !_cardOpen)) return;
    for (size_t i = 0; i < Cards().size(); ++i) {
        CardFigure& figure = *_sgHoleCard[i];
        // A figure that is dimmed already is left alone, so that a redraw does not play the clip
        // again.
        if (!isFold)
            figure.PoseAtEnd(OpenClip(i));
        else if (figure.IsShow() && figure.CurrentClip() != Clips::ANIM_HOLE_CARD_FOLD_ME)
            figure.PlayClip(Clips::ANIM_HOLE_CARD_FOLD_ME);
    }
}

// --- Marks

void PlayerHoleCards::ShowSelectEffect(int32 index_, bool show_, bool select_) {
    // A negative index fails the last test, as the cast makes it huge.
    if (!_seatInfo || _seatInfo->mIsFoldedInGame || size_t(index_) >= _cardCount) return;
    HideBingoEffects();
    const char* lit = _isMyCard ? Clips::ANIM_HOLE_CARD_SELECT_ME : Clips::ANIM_HOLE_CARD_SELECT_USER;
    const char* dimmed = _isMyCard ? Clips::ANIM_HOLE_CARD_FOLD_ME : Clips::ANIM_HOLE_CARD_FOLD_USER_OPEN;
    // Only show_ and select_ together light the card; otherwise it is dimmed. HideSelectEffect
    // puts it back to the open pose.
    _sgHoleCard[size_t(index_)]->PlayClip(show_ && select_ ? lit : dimmed);
}

void PlayerHoleCards::HideSelectEffect() {
    if (!_seatInfo || _seatInfo->mIsFoldedInGame || !_seatInfo->IsCardOpen()) return;
    for (size_t i = 0; i < _cardCount; ++i) _sgHoleCard[i]->PoseAtEnd(OpenClip(i));
}

void PlayerHoleCards::ShowBingoEffect(int32 index_, bool show_) {
    if (size_t(index_) < _goBingoEffect.size()) _goBingoEffect[size_t(index_)]->SetActive(show_);
}

void PlayerHoleCards::HideBingoEffects() {
    for (const Anchor& effect : _goBingoEffect) effect->SetActive(false);
}

// --- The hand that the player has made

void PlayerHoleCards::OnUpdateHandMade(const studio::QNVariant& vParam) {
    if (!mIsPLOHandCardEffect || !_isMyCard || !_seatInfo || _seatInfo->mIsFoldedInGame) return;
    if (!IsHandMadeFor(vParam, _gcKey) || !TableCommonFuction::IsPLOGame(_gcKey)) return;
    // The delay comes in milliseconds: 1500 becomes 1.5 seconds.
    PlayHandMadeAnimation(vParam.GetInt("boardindex"), vParam.GetInt("communityopencount"),
                          float(vParam.GetInt("delaytime")) / 1000, false);
}

void PlayerHoleCards::OnUpdateGameSettingCallback() {
    const bool wanted = WantsOmahaEffect();
    if (std::exchange(mIsPLOHandCardEffect, wanted) == wanted || !_isMyCard) return;
    if (!TableCommonFuction::IsPLOGame(_gcKey) || TableCommonFuction::IsResultState(_gcKey)) return;
    if (!wanted) return HideHandMadeAnimation();
    const auto view = TableCommonFuction::GetHoldemGameTable(_gcKey);
    const int32 board = view ? view->RitBoardIndex() : 0;
    PlayHandMadeAnimation(
        board, int32(TableCommonFuction::GetTableInfo(_gcKey)->GetCommunityCards(board).size()), 0, true);
}

void PlayerHoleCards::PlayHandMadeAnimation(int32 boardIndex, int32 communityOpenCount, float delayTime,
                                            bool isImmediate) {
    // There is one slot for the outline, so a new request replaces one that is still waiting.
    hand_made_.Restart(*this, CorHandMade(boardIndex, communityOpenCount, delayTime, isImmediate));
}

engine::Routine PlayerHoleCards::CorHandMade(int32 boardIndex, int32 communityOpenCount, float delayTime,
                                             bool isImmediate) {
    // The checks follow the wait, because the hand can be folded, covered or decided in the
    // meantime.
    if (delayTime > 0) co_await engine::Seconds(delayTime);
    // The outline would turn up cards that are folded or covered for an audience.
    if (!_cardOpen || !_seatInfo || _seatInfo->mIsFoldedInGame) co_return;
    // It would also take the marks off the winning cards.
    if (TableCommonFuction::IsResultState(_gcKey)) co_return;
    const auto rank = TableCommonFuction::CalcMyRank(_gcKey, boardIndex, communityOpenCount);
    const std::vector<Card> cards = Cards();
    // Without a rank the figures stay as they are. If cards 0 and 2 of four are in cCardMade,
    // these two get the outline and 1 and 3 go to the open pose. A card outlined on an earlier
    // street does not play its clip again.
    for (size_t i = 0; rank && i < cards.size(); ++i) {
        if (!std::count(rank->cCardMade.begin(), rank->cCardMade.end(), cards[i].Value()))
            _sgHoleCard[i]->PoseAtEnd(OpenClip(i, true));
        else if (isImmediate)
            _sgHoleCard[i]->PoseAtEnd(Clips::ANIM_HOLE_CARD_HANDMADE);
        else if (_sgHoleCard[i]->CurrentClip() != Clips::ANIM_HOLE_CARD_HANDMADE)
            _sgHoleCard[i]->PlayClip(Clips::ANIM_HOLE_CARD_HANDMADE);
    }
}

void PlayerHoleCards::HideHandMadeAnimation() {
    for (size_t i = 0; i < _cardCount; ++i)
        if (_sgHoleCard[i]->CurrentClip() == Clips::ANIM_HOLE_CARD_HANDMADE)
            _sgHoleCard[i]->PoseAtEnd(OpenClip(i, true));
}

void PlayerHoleCards::OnClick() {
    const TablePtr table = TableCommonFuction::GetTableInfo(_gcKey);
    const auto view = TableCommonFuction::GetHoldemGameTable(_gcKey);
    const auto popups = TableCommonFuction::GetTablePopupController(_gcKey);
    if (IsStreaming() || !table || !view || !popups || !_isMyCard || Cards().size() < 2) return;
    int32 count = int32(table->GetCommunityCards(0).size());
    if (count < 3) return;
    // While a further run is being laid out, the count follows the street reached there instead of
    // the table's list.
    if (view->IsPlayAnimationRitCardOpen() && view->RitStreet() >= app::Street::Flop)
        count = int32(view->RitStreet()) + 1;
    popups->ShowHandMadePopup(_gcKey, count);
}

// --- Guests

void PlayerHoleCards::AddOpenCardList(Anchor o) {
    // An object without a parent is refused, since it could not be given back.
    if (!o || !o->Parent()) return;
    // The first parent is the one to keep. On a second call the object already hangs here, and
    // recording that would make this hand its home.
    if (std::none_of(_dicOpenCardList.begin(), _dicOpenCardList.end(),
                     [&](const auto& known) { return known.first == o; }))
        _dicOpenCardList.emplace_back(o, o->Parent());
    o->SetParent(GetObject());
}

void PlayerHoleCards::ClearOpenCardList() {
    // The list is emptied up front; an entry whose object or parent is gone is skipped.
    for (const auto& [object, parent] : std::exchange(_dicOpenCardList, {}))
        if (object && parent) object->SetParent(*parent);
}

}  // namespace table
