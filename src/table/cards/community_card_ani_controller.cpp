/*
 * Deals, poses and moves the community cards of up to three boards. Dealing, redrawing and the
 * rabbit hunt all go through Open, which sets the face, then the pose, then the covers and empty
 * places. Prepare records where each figure belongs, and the methods that move or clear the boards
 * rely on that record. GCKey decides the designs in which faces are drawn, and Redraw sets it
 * before it opens a card.
 */
#include "table/cards/community_card_ani_controller.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "table/screen/holdem_game_table.h"
#include "ui/widgets/cards/spine_helper.h"

namespace table {
namespace {

using Clips = ui::SpineHelper;
using enum RunItTwiceBoard;

constexpr size_t kCards = CardDefine::MAX_COMMUNITY_CARD_COUNT;
// Places on a board count from 0; the flop takes 0 to 2.
constexpr size_t kTurn = 3, kRiver = 4;

std::string ClipOf(const char* pattern, size_t index) {
    // The pattern is known only at run time, so fmt can't check it while compiling. It is given
    // the place counted from 1 and the converted index.
    return fmt::format(fmt::runtime(pattern), index + 1, CardDefine::ConvertCardIndex(int32(index), true));
}

// How many runs come after this one.
int32 LaterRuns(packets::_e_rit rit, RunItTwiceBoard board) {
    const int32 runs = rit == packets::_e_rit::three_times ? 3 : rit == packets::_e_rit::two_times ? 2 : 0;
    // With three runs, board values 0, 1 and 2 give 2, 1 and 0. A single run gives a negative
    // number, which becomes 0.
    return std::max(0, runs - 1 - int32(board));
}

}  // namespace

void CommunityCardAniController::Prepare() {
    // Recorded once, and it must happen before a card is moved, or the moved place would count as
    // home.
    if (!homes_.empty()) return;
    for (const Board board : {First, Second, Third})
        for (const auto& card : GetCommunityCard(board))
            homes_.push_back({card, card->GetObject().Parent(), card->GetObject().Place()});
}

std::string CommunityCardAniController::GetCommunityCardAnimationName(size_t index) {
    constexpr const char* kClips[] = {Clips::ANIM_COMM_CARD_OPEN_FLOP_A, Clips::ANIM_COMM_CARD_OPEN_FLOP_B,
                                      Clips::ANIM_COMM_CARD_OPEN_FLOP_C, Clips::ANIM_COMM_CARD_OPEN_TURN,
                                      Clips::ANIM_COMM_CARD_OPEN_RIVER};
    return index < kCards ? kClips[index] : "";
}

// --- What lies there

CommunityCardAniController::Figures CommunityCardAniController::GetCommunityCard(Board board,
                                                                                 bool isRunOnly) const {
    if (board == First) return _communityCardSG1st;
    if (board != Second && board != Third) return {};
    Figures cards = board == Second ? _communityCardSG2nd : _communityCardSG3rd;
    // A later run may share its first cards with the first board. If the second board's turn isn't
    // shown, only the river is its own and four are shared; if the turn is shown but the third
    // flop card isn't, three are. The third board is judged by the second as well. IsShow asks for
    // the plain board, so this doesn't call itself endlessly.
    const size_t shared = !isRunOnly                   ? 0
                          : !IsShow(Second, kTurn)     ? kRiver
                          : !IsShow(Second, kTurn - 1) ? kTurn
                                                       : 0;
    std::copy_n(_communityCardSG1st.begin(), shared, cards.begin());
    return cards;
}

bool CommunityCardAniController::IsShow(Board board, size_t index) const {
    const Figures cards = GetCommunityCard(board);
    return index < cards.size() && cards[index]->IsShow();
}

int32 CommunityCardAniController::GetShowCommunityCardCount(Board board) const {
    const Figures cards = GetCommunityCard(board);
    return int32(std::count_if(cards.begin(), cards.end(), [](const auto& card) { return card->IsShow(); }));
}

// Leaves out rabbit cards on the first board, which GetShowCommunityCardCount does count, so the
// two can differ.
CommunityCardAniController::Cards CommunityCardAniController::ShownCards(Board board) const {
    Cards shown;
    const Figures cards = GetCommunityCard(board);
    for (size_t i = 0; i < cards.size(); ++i)
        if (cards[i]->IsShow() && !(board == First && IsRabbit(i))) shown.push_back(cards[i]->ShownCard());
    return shown;
}

// --- Dealing and drawing again

void CommunityCardAniController::Open(Board board, size_t index, const Card& card, const std::string& clip,
                                      bool isSkipFx) {
    const Figures cards = GetCommunityCard(board);
    if (index >= cards.size()) return;
    // The face comes first, because the figure refuses opening clips while it has none.
    cards[index]->SetFace(card, GCKey);
    isSkipFx ? cards[index]->PoseAtEnd(clip, true) : cards[index]->PlayClip(clip);
    // A card dealt normally loses its rabbit cover. ShowRabbitCommunityCard turns the cover on
    // again after this call.
    if (board == First) _aniRabbitHunting[index]->GetObject().SetActive(false);
    UpdateEmptyPlaces();
}

void CommunityCardAniController::UpdateEmptyPlaces() {
    // The places stand for turn and river, and appear once the flop is there. With the turn dealt,
    // only the river's place is left.
    for (size_t i = 0; i < _goEmptyPlace.size(); ++i)
        _goEmptyPlace[i]->SetActive(IsShow(First, 0) && !IsShow(First, kTurn + i));
}

void CommunityCardAniController::PlayFlopAnimation(const Card& first, const Card& second, const Card& third,
                                                   Board board, bool isSkipFx) {
    size_t index = 0;
    for (const Card& card : {first, second, third}) {
        Open(board, index, card, GetCommunityCardAnimationName(index), isSkipFx);
        ++index;
    }
}

void CommunityCardAniController::PlayTurnAnimation(const Card& card, Board board, bool isSkipFx) {
    Open(board, kTurn, card, Clips::ANIM_COMM_CARD_OPEN_TURN, isSkipFx);
}

void CommunityCardAniController::PlayRiverAnimation(const Card& card, Board board, bool isRit,
                                                    bool isSkipFx) {
    Open(board, kRiver, card,
         isRit ? Clips::ANIM_COMM_CARD_OPEN_RIVER_FAST : Clips::ANIM_COMM_CARD_OPEN_RIVER, isSkipFx);
}

void CommunityCardAniController::ShowStreet(const Cards& cards, Board board, size_t from, size_t to) {
    // All or nothing: if the list doesn't reach the end of the range, none of it is drawn.
    if (cards.size() < to) return;
    // On later boards only figures already shown are drawn again, so places shared with the first
    // board stay hidden.
    for (size_t i = from; i < to; ++i)
        if (board == First || IsShow(board, i))
            Open(board, i, cards[i], GetCommunityCardAnimationName(i), true);
}

void CommunityCardAniController::Redraw(Board board, const Cards& cards, int64 gcKey) {
    // Open draws with this key, so it must be set first.
    GCKey = gcKey;
    ShowStreet(cards, board, 0, std::min(kCards, cards.size()));
    // After a reconnect the board may hold more than the server's does.
    for (size_t i = cards.size(); board == First && i < kCards; ++i)
        if (!IsRabbit(i)) _communityCardSG1st[i]->Clear();
    // Puts figures that have a face back into their opened pose, also those lit or dimmed before.
    // Posing doesn't show a figure, so hidden ones stay hidden.
    for (const Board each : {First, Second, Third}) {
        const Figures figures = GetCommunityCard(each);
        for (size_t i = 0; i < figures.size(); ++i)
            figures[i]->PoseAtEnd(GetCommunityCardAnimationName(i), true);
    }
    UpdateEmptyPlaces();
}

void CommunityCardAniController::ClearCommunityCard() {
    // Has to come first, as it also fills homes_ for the loop below.
    ResetPosition();
    for (const Home& home : homes_) home.card->Clear();
    for (const auto& cover : _aniRabbitHunting) cover->GetObject().SetActive(false);
    _rabbitHuntingPlay = false;
    ResetScale();
    UpdateEmptyPlaces();
}

void CommunityCardAniController::SetCommunityCardDataAsset(int32 index) {
    Prepare();
    for (const Home& home : homes_) home.card->SetBack(index);
}

void CommunityCardAniController::RefreshCardImage() {
    Prepare();
    for (const Home& home : homes_) home.card->RefreshDesign(GCKey);
}

void CommunityCardAniController::RefreshCardImageJackpotDetail() {
    // With key 0 the faces take the general design, and the key stays 0 for cards opened later
    // until it is set again.
    GCKey = 0;
    RefreshCardImage();
}

// --- The showdown

void CommunityCardAniController::ShowSelectEffect(Board board, int32 cardIndex, bool isShow, bool isSelect,
                                                  engine::Ref<HoldemGameTable> gameTable) {
    // Includes the shared cards, so a later run's result can light cards that lie on the first
    // board. A negative index becomes huge and is turned away below.
    const Figures cards = GetCommunityCard(board, true);
    const size_t index = size_t(cardIndex);
    if (index >= cards.size() || !cards[index]->IsShow()) return;
    // Both flags are needed to light the card; any other combination dims it.
    const bool lit = isShow && isSelect;
    cards[index]->PlayClip(ClipOf(lit ? Clips::ANIM_COMM_CARD_SELECT : Clips::ANIM_COMM_CARD_DIM, index));
    if (lit && gameTable) gameTable->AddShowdownResultObject(cards[index]->GetObject());
}

void CommunityCardAniController::PlayDimAnimation(Board board) {
    // Takes the board's own figures only, so cards shared with the first board keep their state.
    const Figures cards = GetCommunityCard(board);
    for (size_t i = 0; i < cards.size(); ++i)
        if (cards[i]->IsShow()) cards[i]->PlayClip(ClipOf(Clips::ANIM_COMM_CARD_DIM, i));
}

// --- The rabbit hunt

void CommunityCardAniController::ShowRabbitCommunityCard(const std::vector<int32>& values) {
    _rabbitHuntingPlay = false;
    if (values.size() > 3 || !std::all_of(values.begin(), values.end(), CardDefine::IsFaceValue)) return;
    // Three values are the flop and start at 0. Fewer fill the board's end: two start at 3, one at
    // 4.
    size_t index = values.size() == 3 ? 0 : kCards - values.size();
    for (const int32 value : values) {
        Open(First, index, Card::FromValue(value), GetCommunityCardAnimationName(index), true);
        engine::AnimationController& cover = *_aniRabbitHunting[index++];
        cover.GetObject().SetActive(true);
        cover.GetObject().SetAsLast();
        // Holds the cover at the start of its clip until PlayRabbitCardAniamation runs it.
        cover.SampleStartTime(Clips::ANIM_COMM_RABBIT);
    }
}

void CommunityCardAniController::PlayRabbitCardAniamation() {
    // Plays once; showing new rabbit cards or clearing the board allows it again.
    if (std::exchange(_rabbitHuntingPlay, true)) return;
    for (size_t i = 0; i < kCards; ++i)
        if (IsRabbit(i)) _aniRabbitHunting[i]->PlayForward(Clips::ANIM_COMM_RABBIT);
}

// --- Further runs

void CommunityCardAniController::RITScale(packets::_e_rit rit, Board board) {
    // Two later runs give a scale of 0.96, one gives 0.98. With none the scale is left as it is.
    if (const int32 later = LaterRuns(rit, board)) RITScaleCard(1 - 0.02f * float(later), board);
}

void CommunityCardAniController::RITScaleCard(float scale, Board board) {
    for (const auto& card : GetCommunityCard(board)) card->GetObject().SetScale(scale);
}

void CommunityCardAniController::RITVerticalMove(packets::_e_rit rit, Board board, app::Street street) {
    const Figures cards = GetCommunityCard(board);
    // Cards before the street on which the runs part stay where they are. The distance is 40 for
    // each later run, so 80 when two follow.
    const size_t first = street == app::Street::Turn ? kTurn : street == app::Street::River ? kRiver : 0;
    for (size_t i = first; i < cards.size(); ++i)
        Animate(*cards[i], engine::Tween::Y(40 * float(LaterRuns(rit, board))).Added(),
                {.seconds = 0.5, .ease = engine::Ease::OutExpo});
}

void CommunityCardAniController::ResetPosition() {
    Prepare();
    for (const Home& home : homes_) {
        engine::Object& card = home.card->GetObject();
        // A tween still running would move the card away again after it is put back. The parent is
        // restored before the place, because the place was recorded under that parent.
        engine::Tween::StopAll(card);
        if (card.Parent() != home.parent.Get()) card.SetParent(*home.parent);
        card.SetPlace(home.place);
    }
}

void CommunityCardAniController::ResetScale() {
    for (const Board board : {First, Second, Third}) RITScaleCard(1, board);
}

}  // namespace table
