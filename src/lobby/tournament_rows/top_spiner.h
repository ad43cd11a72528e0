// The pick-and-go games with the highest multipliers of the week and of the month.
#pragma once

#include <array>

#include "engine/lists/snapping_carousel.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/rankings.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {
struct TopSpinerTotalData;
}

namespace lobby {

// One such game with its three players: a panel of the banner, or a row of a list.
class gridItem_TopSpinerListItem : public engine::Component {
public:
    void SetTopData(const packets::_s_png_top_spiner_top_data& data);
    // `callback` comes after the player has asked to watch the game.
    void Set(const tournament::TopSpinerTotalData& data, int dateType, std::function<void()> callback = {});

    void OnHidden() override { guard_.Clear(); }

private:
    void DisplayUser(const packets::List<packets::_s_png_top_spiner_rank_data>& players);
    void RefreshBG(bool isLive);
    void OnClickTopSpinerButton();
    void OnClickWatchButton();
    void OnClickResultButton();
    void OnClickProfileBtn(int place);

    engine::Ref<engine::Surface> _imageBG;
    engine::Ref<engine::Text> _textBuyin, _textSpinValue, _textState, _textTotalPrize,
        _textTotalPrizeWithSpinValue;
    std::vector<engine::Ref<ui::PlayerPortrait>> _playerPortrait;
    engine::Ref<engine::Object> _goLiveTag, _goWatchButton, _goWatchDisableButton, _goResultButton;

    std::shared_ptr<const tournament::TopSpinerTotalData> _topSpinerTotalData;
    int dateType = 0;  // 1 weekly, 2 monthly
    std::array<int64_t, 3> _list_UserNo{};
    std::function<void()> _callback;
    engine::ClickGuard guard_;
    EXPOSE(gridItem_TopSpinerListItem, _imageBG, _textBuyin, _textSpinValue, _textState, _textTotalPrize,
           _textTotalPrizeWithSpinValue, _playerPortrait, _goLiveTag, _goWatchButton, _goWatchDisableButton,
           _goResultButton, OnClickTopSpinerButton, OnClickWatchButton, OnClickResultButton,
           OnClickProfileBtn)
};

// Above the pick-and-go lists: <SpinAndGoTopSpinerBanner/>, 150 high, of any width from 600 on.
class SpinAndGoTopSpinerBanner : public engine::Component {
public:
    void Refresh();  // with what SpinAndGoManager has
    void ShowDefaultBanner(bool show);
    void ShowTopSpinerBanner(const packets::List<packets::_s_png_top_spiner_top_data>& list);

private:
    engine::Ref<engine::SnappingCarousel> _simpleScroll;
    engine::Ref<engine::Object> _pagToggle, _defaultBanner;
    EXPOSE(SpinAndGoTopSpinerBanner, _simpleScroll, _pagToggle, _defaultBanner)
};

}  // namespace lobby
