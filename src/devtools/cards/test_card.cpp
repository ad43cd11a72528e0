/*
 * Shows board and hand cards in a chosen design and plays the animation picked from either
 * drop-down. Initialized puts the skeletons on the figures, then applies the design, fills the
 * lists and plays the first entry of each. A new design passes through UpdateUI, which sets the
 * deck before the faces. That order matters, since SetCardImage and Play don't get the deck as an
 * argument but read the app's current one.
 */
#include "devtools/cards/test_card.h"

#include "app/constants.h"
#include "app/inbox_counters.h"
#include "engine/anim/animation_set.h"
#include "studio/debug.h"
#include "ui/widgets/cards/spine_helper.h"

namespace devtools {
namespace {

// An unknown set gives an empty list, and the drop-down handlers then return without playing.
std::vector<std::string> AnimationsOf(const std::string& set) {
    std::vector<std::string> names;
    if (const auto known = engine::AnimationSet::Find(set))
        for (const auto& clip : known->clips) names.push_back(clip->name);
    return names;
}

// As the art names the front of a card: "front_0/0_clover_7".
std::string SkinOf(const table::Card& card, int skin_type) {
    // The suit's value is the index here, so this order has to match that of the suit enum.
    constexpr std::string_view kSuits[] = {"clover", "dia", "heart", "spade"};
    // An mNumber of 6 gives "7". The ace and the pictures replace their number by a word below.
    std::string number = std::to_string(int(card.mNumber) + 1);
    if (card.mNumber == table::CardDefine::Number::Ace) number = "ace";
    if (card.mNumber == table::CardDefine::Number::Jack) number = "jack";
    if (card.mNumber == table::CardDefine::Number::Queen) number = "queen";
    if (card.mNumber == table::CardDefine::Number::King) number = "king";
    // The skin type goes in twice: type 3 with the ace of hearts gives "front_3/3_heart_ace".
    return fmt::format("front_{0}/{0}_{1}_{2}", skin_type, kSuits[size_t(card.mSuit)], number);
}

}  // namespace

void TestCard::Initialized() {
    SetCardDataAsset();
    UpdateUI();
    LoadAnimation();
    OnValueChangedCommunityCardDropDown(0);
    OnValueChangedUserCardDropDown(0);
}

// --- Designs

int TestCard::GetCardDataAssetIndex(int skinType_) {
    constexpr int kFirstDeck = 501, kDecks = 6;
    // Designs 0 to 5 give the decks 501 to 506; -1 and 6 both give 0.
    return skinType_ >= 0 && skinType_ < kDecks ? kFirstDeck + skinType_ : 0;
}

void TestCard::SkinType(int skinType_) {
    // _skinType already holds the new value when UpdateUI reads it. LoadSkin does the same refresh
    // without a change of design.
    if (std::exchange(_skinType, skinType_) != skinType_) UpdateUI();
}

void TestCard::UpdateUI() {
    SetCardDeckData(_skinType);
    RefreshCardImage();
}

void TestCard::SetCardDeckData(int skinType_) {
    const int deck = GetCardDataAssetIndex(skinType_);
    app::SetCurrentCardDeck(deck);
    for (const Figures* row : {&_communityCard, &_userCard})
        for (const Figure& card : *row) ui::SpineHelper::RestoreBackSkin(card, deck);
}

void TestCard::RefreshCardImage() {
    constexpr int kStep = 15;  // from card to card, so that all suits and pictures are seen
    int card = 0;
    // The count runs on from board to hand. After five board cards the first hand card starts from
    // 5 * 15 = 75, and the remainder keeps it below kHiddenValue.
    for (const Figures* row : {&_communityCard, &_userCard})
        for (const Figure& figure : *row)
            SetCardImage(figure, (card++ * kStep) % table::CardDefine::kHiddenValue);
}

void TestCard::SetCardImage(const Figure& card, int cardValue_) const {
    const table::Card face = table::Card::FromValue(cardValue_);
    // For a back the figure keeps the skin that it has, as SkinOf names only faces.
    if (!face.IsBack()) ui::SpineHelper::SetSkin(card, SkinOf(face, _skinType), app::GetCurrentCardDeck());
}

// --- Animations

void TestCard::SetCardDataAsset() {
    const auto set = [](const Figures& cards, const std::string& asset) {
        for (const Figure& card : cards) {
            // Read before the new skeleton goes in and set again after it, so that the exchange
            // doesn't cost the figure its skin.
            const std::string skin = card->Skin();
            ui::SpineHelper::SetSkeletonDataAsset(asset, card);
            ui::SpineHelper::SetSkin(card, skin, app::CARD_DECK_DEFALUT);
        }
    };
    set(_communityCard, GetCommunityCardDataAsset(app::CARD_DECK_DEFALUT));
    set(_userCard, GetUserCardDataAsset(app::CARD_DECK_DEFALUT));
}

void TestCard::LoadAnimation() {
    _communityCardDropdown->SetItems(AnimationsOf(GetCommunityCardDataAsset(app::CARD_DECK_DEFALUT)));
    _userCardDropdown->SetItems(AnimationsOf(GetUserCardDataAsset(app::CARD_DECK_DEFALUT)));
}

void TestCard::ShowAnimationDropDown(bool show_) {
    if (std::exchange(_showAnimationDropDown, show_) == show_) return;
    for (const auto& list : {_communityCardDropdown, _userCardDropdown})
        if (list) list->GetObject().SetActive(show_);
}

void TestCard::Play(const Figures& cards, const std::string& ani_) {
    for (const Figure& card : cards)
        ui::SpineHelper::PlayAnimation(card, ani_, false, false, app::GetCurrentCardDeck());
}

void TestCard::OnValueChangedCommunityCardDropDown(int index_) {
    const auto& names = _communityCardDropdown->Items();
    // The cast turns -1 into a huge number, so one comparison rejects negative indexes, those past
    // the end and any index into an empty list.
    if (size_t(index_) >= names.size()) return;
    studio::QNDebug::Log("PlayAnimation", "[{}] CommunityCard[{}]", index_, names[size_t(index_)]);
    PlayCommunityCardAnimation(names[size_t(index_)]);
}

void TestCard::OnValueChangedUserCardDropDown(int index_) {
    const auto& names = _userCardDropdown->Items();
    if (size_t(index_) >= names.size()) return;
    studio::QNDebug::Log("PlayAnimation", "[{}] UserCard[{}]", index_, names[size_t(index_)]);
    PlayUserCardAnimation(names[size_t(index_)]);
}

}  // namespace devtools
