#pragma once

#include "engine/ui/drop_down.h"
#include "table/cards/card_figure.h"

namespace devtools {

// The cards of board and hand in each design, with every animation that they have.
class TestCard : public engine::Component {
public:
    void OnFirstRun() override { Initialized(); }
    void SkinType(int skinType_);  // 0 to 5, with the back of the same number
    void OnValueChangedCommunityCardDropDown(int index_);
    void OnValueChangedUserCardDropDown(int index_);

private:
    using Figures = std::vector<engine::Ref<table::CardFigure>>;

    void Initialized();
    void SetCardImage(const engine::Ref<table::CardFigure>& card, int cardValue_) const;
    void RefreshCardImage();
    int Deck() const;
    void PlayAnimation(const Figures& cards, const std::string& ani_) const;

    int _skinType = 0;
    Figures _communityCard, _userCard;
    engine::Ref<engine::DropDown> _communityCardDropdown, _userCardDropdown;
    EXPOSE(TestCard, _skinType, _communityCard, _userCard, _communityCardDropdown, _userCardDropdown,
           SkinType, OnValueChangedCommunityCardDropDown, OnValueChangedUserCardDropDown)
};

}  // namespace devtools
