#include "devtools/cards/test_card.h"

#include "engine/anim/animation_set.h"
#include "ui/widgets/cards/spine_helper.h"

namespace devtools {
namespace {

std::vector<std::string> AnimationsOf(const std::string& set) {
    std::vector<std::string> names;
    if (const auto known = engine::AnimationSet::Find(set))
        for (const auto& clip : known->clips) names.push_back(clip->name);
    return names;
}

// As the art names the front of a card: "front_0/0_clover_7".
std::string SkinOf(const table::Card& card, int skin_type) {
    constexpr std::string_view kSuits[] = {"clover", "dia", "heart", "spade"};
    std::string number = std::to_string(int(card.mNumber) + 1);
    if (card.mNumber == table::CardDefine::Number::Ace) number = "ace";
    if (card.mNumber == table::CardDefine::Number::Jack) number = "jack";
    if (card.mNumber == table::CardDefine::Number::Queen) number = "queen";
    if (card.mNumber == table::CardDefine::Number::King) number = "king";
    return fmt::format("front_{0}/{0}_{1}_{2}", skin_type, kSuits[size_t(card.mSuit)], number);
}

}  // namespace

void TestCard::Initialized() {
    _communityCardDropdown->SetItems(AnimationsOf("communitycard"));
    _userCardDropdown->SetItems(AnimationsOf("playercard"));
    RefreshCardImage();
    OnValueChangedCommunityCardDropDown(0);
    OnValueChangedUserCardDropDown(0);
}

int TestCard::Deck() const {
    constexpr int kFirstDeck = 501, kDecks = 6;
    return _skinType >= 0 && _skinType < kDecks ? kFirstDeck + _skinType : 0;
}

void TestCard::SetCardImage(const engine::Ref<table::CardFigure>& card, int cardValue_) const {
    const table::Card face = table::Card::FromValue(cardValue_);
    if (!card->IsSetUp()) card->SetUp();
    if (!face.IsBack()) ui::SpineHelper::SetSkin(card, SkinOf(face, _skinType), Deck());
}

void TestCard::RefreshCardImage() {
    constexpr int kStep = 15;  // from card to card, so that all suits and pictures are seen
    int card = 0;
    for (const Figures* row : {&_communityCard, &_userCard})
        for (const auto& figure : *row)
            SetCardImage(figure, (card++ * kStep) % table::CardDefine::kHiddenValue);
}

void TestCard::SkinType(int skinType_) {
    if (std::exchange(_skinType, skinType_) != skinType_) RefreshCardImage();
}

void TestCard::PlayAnimation(const Figures& cards, const std::string& ani_) const {
    for (const auto& card : cards) ui::SpineHelper::PlayAnimation(card, ani_, false, true, Deck());
}

void TestCard::OnValueChangedCommunityCardDropDown(int index_) {
    const auto& names = _communityCardDropdown->Items();
    if (size_t(index_) < names.size()) PlayAnimation(_communityCard, names[size_t(index_)]);
}

void TestCard::OnValueChangedUserCardDropDown(int index_) {
    const auto& names = _userCardDropdown->Items();
    if (size_t(index_) < names.size()) PlayAnimation(_userCard, names[size_t(index_)]);
}

}  // namespace devtools
