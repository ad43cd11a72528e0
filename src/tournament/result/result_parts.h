// What the results of all kinds of tournament share. Each part has a layout of its name.
#pragma once

#include <vector>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"
#include "table/cards/card_base.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace packets {
struct P_GENERAL_Rank_Change_NOTI;
}

namespace tournament {

// "1st" to "3rd" in English; otherwise the language's own form, such as "#4".
std::string RankText(packets::int64 rank);

// Portrait, flag, name and badge.
class ResultPlayer : public engine::Component {
public:
    void Set(std::string_view name, const std::string& image, std::string_view flag,
             packets::_e_client_label label = {});

private:
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _textUserName;
    engine::Ref<engine::Image> _img_badge;
    EXPOSE(ResultPlayer, _playerPortrait, _textUserName, _img_badge)
};

// Two or four hole cards and the board. With any other number of cards it hides.
class ResultHand : public engine::Component {
public:
    void Set(std::string_view cards);

private:
    std::vector<engine::Ref<table::CardBase>> _winningHand;
    EXPOSE(ResultHand, _winningHand)
};

// The player's new places in the rankings, as far as the layout has rows.
class ResultRankChanges : public engine::Component {
public:
    void Set(const packets::P_GENERAL_Rank_Change_NOTI& ranks);

private:
    std::vector<engine::Ref<engine::Object>> _goRanking;
    std::vector<engine::Ref<engine::Text>> _textRankName, _textRankNew, _textRankChange;
    std::vector<engine::Ref<engine::Image>> _imageRankChangeArrow;
    engine::Ref<engine::Object> _goNoRank;
    EXPOSE(ResultRankChanges, _goRanking, _textRankName, _textRankNew, _textRankChange, _imageRankChangeArrow,
           _goNoRank)
};

}  // namespace tournament
