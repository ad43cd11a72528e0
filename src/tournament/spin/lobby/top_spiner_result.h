#pragma once

#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {

struct TopSpinerTotalData;

// One game of the top spinners: its multiple and prize, and what each of its players has won.
class TopSpinerResult : public engine::Component {
public:
    void Set(const TopSpinerTotalData& game);

private:
    void DisplayUser(const TopSpinerTotalData& game);
    void OnClickProfileBtn(int place);

    engine::Ref<engine::Text> _textBuyin, _textDate, _textSpinValue, _textTotalPrize, _textGameNumber;
    // One for each place.
    std::vector<engine::Ref<engine::Object>> _goPlace;
    std::vector<engine::Ref<ui::PlayerPortrait>> _playerPortrait;
    std::vector<engine::Ref<engine::Text>> _textPlayerNickname, _textPlayerPrize, _textPlayerRank;
    std::vector<engine::Ref<engine::Image>> _img_badges;

    std::vector<int64_t> _list_UserNo;
    EXPOSE(TopSpinerResult, _textBuyin, _textDate, _textSpinValue, _textTotalPrize, _textGameNumber, _goPlace,
           _playerPortrait, _textPlayerNickname, _textPlayerPrize, _textPlayerRank, _img_badges,
           OnClickProfileBtn)
};

}  // namespace tournament
