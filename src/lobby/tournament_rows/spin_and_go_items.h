// The rows of the pick-and-go lists.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace lobby {

// One buy-in to choose. The chosen one is higher than the others.
class gridItem_SpinAndGoListItem : public engine::Component {
public:
    using OnEventSelect = std::function<void(int64_t buyin, int32_t pngNumber)>;

    // The maximum prize is only displayed. The buy-in and the number are kept, as the getters and
    // the callback hand them out.
    void Set(int64_t buyin, int64_t maxPrize, int32_t pngNumber, engine::Ref<engine::ToggleGroup> group,
             OnEventSelect eventSelect);
    // Call it after Set, which puts the toggle in its group and stores the callback that OnClick
    // needs.
    void SetSelect() { _toggle->Set(true); }
    int64_t GetBuyin() const { return _buyin; }
    int32_t GetPNGNumber() const { return _pngNumber; }

private:
    void OnClick();

    engine::Ref<engine::Text> _textBuyin, _textPrize;
    engine::Ref<engine::Toggle> _toggle;
    int64_t _buyin = 0;
    int32_t _pngNumber = 0;
    // May be empty; OnClick tests it before the call.
    OnEventSelect _eventSelect;
    EXPOSE(gridItem_SpinAndGoListItem, _textBuyin, _textPrize, _toggle, OnClick)
};

// One game whose table the player can enter.
class gridItem_SpinAndGoPlayListItem : public engine::Component {
public:
    // The flag only decides whether the state text is visible. It doesn't change what a tap does.
    void SetItemInfo(const packets::_s_list_info& item, bool isMypng);
    void OnCreated() override;
    // A row that is shown again accepts a tap, even if the last one led to a table.
    void OnHidden() override { guard_.Clear(); }

private:
    void OnClick();

    engine::Ref<engine::Text> _textTitle, _textBuyIn, _textPrizePool, _textUserCount, _textState;
    // Read again at the click for the table's numbers, and by the next SetItemInfo to see whether
    // the game has changed.
    packets::_s_list_info _itemData;
    engine::ClickGuard guard_;
    EXPOSE(gridItem_SpinAndGoPlayListItem, _textTitle, _textBuyIn, _textPrizePool, _textUserCount, _textState,
           OnClick)
};

// One target of a time attack. The first begins checked; its list unchecks the others.
class gridItem_SpinAndGoTimeAttackListItem : public engine::Component {
public:
    using OnEventSelect = std::function<void(int32_t index, int32_t timeAttackNumber)>;

    // The index counts from 0. It picks the picture, decides the first check and goes back to the
    // list with the click.
    void Set(int32_t index, int64_t targetRankingPoint, int64_t reward, int32_t timeAttackNumber,
             OnEventSelect eventSelect);
    void SetIcon(int32_t index);
    // Changes the looks of this row only: it neither calls the callback nor touches the other
    // rows.
    void SetCheck(bool check);

private:
    void OnClick();

    engine::Ref<engine::Text> _textTargetRankingPoint, _textTargetRankingPointValue, _textReward,
        _textRewardValue;
    engine::Ref<engine::Image> _imageCurrency;
    engine::Ref<engine::Surface> _imageBG;
    engine::Ref<engine::Object> _goCheck;
    // OnClick hands both back just as Set received them.
    int32_t _index = 0, _timeAttackUniqueNumber = 0;
    OnEventSelect _eventSelect;
    EXPOSE(gridItem_SpinAndGoTimeAttackListItem, _textTargetRankingPoint, _textTargetRankingPointValue,
           _textReward, _textRewardValue, _imageCurrency, _imageBG, _goCheck, OnClick)
};

// A row without data or exposed parts: Set does no more than make its object visible.
class gridItem_TimeAttackListItem : public engine::Component {
public:
    void Set() { GetObject().SetActive(true); }

private:
    EXPOSE(gridItem_TimeAttackListItem)
};

}  // namespace lobby
