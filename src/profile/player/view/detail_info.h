#pragma once

#include "profile/model/game_kinds.h"
#include "profile/model/my_profile_data.h"
#include "profile/player/view/figures.h"

namespace profile {

// The five best cards and what they are: <BestHand name="_bestHand"/>
class BestHand : public engine::Widget {
public:
    void Set(const MyProfileData* record);

private:
    engine::Ref<engine::Object> _cardset, _cardempty;
    engine::Ref<engine::Text> _textBesthand;
    EXPOSE(BestHand, _cardset, _cardempty, _textBesthand)
};

// With what kinds of hands the player goes all in. One picture for each kind, the first one on top.
class HandShares : public engine::Widget {
public:
    void Set(const MyProfileData& record);

private:
    std::vector<engine::Ref<engine::Image>> _circle_img;
    std::vector<engine::Ref<engine::Text>> _texts;
    EXPOSE(HandShares, _circle_img, _texts)
};

// What is known of a player in one kind of game.
class UserProfile_DetailInfo : public StatisticsBlock {
public:
    // Null: the player has never played it.
    void SetInfo(const MyProfileData* record, const GameKind& kind);

private:
    std::vector<Line> Hands(const MyProfileData& record, const GameKind& kind) const;

    engine::Ref<BestHand> _bestHand;
    engine::Ref<HandShares> _handShares;
    engine::Ref<engine::Widget> _goFigures, _goNothing, _goPercents, _cards;
    EXPOSE(UserProfile_DetailInfo, _bestHand, _handShares, _goFigures, _goNothing, _goPercents, _cards)
};

}  // namespace profile
