#pragma once

#include "engine/ui/drop_down.h"
#include "table/cards/card_figure.h"

namespace devtools {

// The cards of board and hand in each design, with every animation that they have.
class TestCard : public engine::Component {
public:
    using Figure = engine::Ref<table::CardFigure>;

    void OnFirstRun() override { Initialized(); }
    void Initialized();

    // --- Settings. Another value than the present one acts at once.
    void SkinType(int skinType_);  // 0 to 5, with the back of the same number
    void AniType(int aniType_) { _aniType = aniType_; }
    void ShowAnimationDropDown(bool show_);

    // --- Designs
    void LoadSkin() { UpdateUI(); }
    void UpdateUI();
    void SetCardDeckData(int skinType_);  // also what tables show from now on
    void RefreshCardImage();
    void SetCardImage(const Figure& card, int cardValue_) const;
    static int GetCardDataAssetIndex(int skinType_);  // the deck; 0 for an unknown design

    // --- Animations. All decks share one set for the board and one for hands.
    void SetCardDataAsset();
    void LoadAnimation();
    static std::string GetCommunityCardDataAsset(int /*cardIndex_*/) { return "communitycard"; }
    static std::string GetUserCardDataAsset(int /*cardIndex_*/) { return "playercard"; }
    static std::string GetCommunityCardBGDataAsset(int /*cardIndex_*/) { return {}; }
    static std::string GetCommunityCardAnimationName() { return "01_CardOpen/03_River"; }
    static std::string GetUserCardAnimationName() { return "01_PreFlop/01_PreFlop_Me_A_Open"; }
    void PlayCommunityCardAnimation(const std::string& ani_) const { Play(_communityCard, ani_); }
    void PlayUserCardAnimation(const std::string& ani_) const { Play(_userCard, ani_); }
    void PlayAnimation() {}  // without effect: choosing one plays it
    void OnValueChangedCommunityCardDropDown(int index_);
    void OnValueChangedUserCardDropDown(int index_);

    Figure GetCommunityCard(int index_) const { return _communityCard.at(size_t(index_)); }
    Figure GetUserCard(int index_) const { return _userCard.at(size_t(index_)); }

private:
    using Figures = std::vector<Figure>;

    static void Play(const Figures& cards, const std::string& ani_);

    int _skinType = 0, _aniType = 0;
    bool _showAnimationDropDown = true;
    Figures _communityCard, _userCard;
    engine::Ref<engine::DropDown> _communityCardDropdown, _userCardDropdown;
    EXPOSE(TestCard, _skinType, _aniType, _communityCard, _userCard, _communityCardDropdown,
           _userCardDropdown, SkinType, AniType, ShowAnimationDropDown, LoadSkin, PlayAnimation,
           OnValueChangedCommunityCardDropDown, OnValueChangedUserCardDropDown)
};

}  // namespace devtools
