#pragma once

#include <memory>
#include <vector>

#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "handhistory/detail/hand_sheet.h"
#include "net/packets/game/hand_history.h"
#include "table/screen/table_popup_base.h"

namespace handhistory {

// The last hands of a table, one at a time. A hand that ends meanwhile is added behind them, and moves
// nothing. Derived classes bring a way to page.
class TableHistoryPopup : public table::TablePopupBase {
public:
    void OnFixedFrame() override { TakeNewHands(); }

protected:
    bool Fill() override;
    // Hands count from 0, the oldest first. Any other index does nothing.
    void CheckShowHistory(int32 index);
    int32 Count() const { return int32(_historyList.size()); }
    int32 Current() const { return _curCount; }  // -1 without hands

    virtual void SetButtonState() = 0;
    virtual void DrawHand(const std::shared_ptr<const Hand>& hand, const table::TableInfo& table);

    engine::Ref<engine::Text> _textTitle, _textRoomNum;

private:
    void TakeNewHands();
    bool IsOver(const packets::P_Hnd_Hst_Data& hand) const;

    engine::Ref<engine::Object> _goNoDataUI, _goHandHistory;
    engine::Ref<HandSheet> _sheet;

    table::TablePtr _tableInfo;
    std::vector<packets::P_Hnd_Hst_Data> _historyList;
    std::vector<std::shared_ptr<const Hand>> read_;  // each when it is first shown; it keeps its win rates
    int32 _curCount = -1;
    EXPOSE(TableHistoryPopup, _textTitle, _textRoomNum, _goNoDataUI, _goHandHistory, _sheet)
};

// On a phone: arrows and a slider.
class HandHistoryPopup_new : public TableHistoryPopup {
public:
    void OnClickLeft() { CheckShowHistory(Current() - 1); }
    void OnClickRight() { CheckShowHistory(Current() + 1); }
    void OnValueChanged();

private:
    void SetButtonState() override;

    engine::Ref<engine::Text> _textPageCount;
    engine::Ref<engine::Slider> _sliderStage;
    engine::Ref<engine::Button> _buttonLeft, _buttonRight;
    bool setting_slider_ = false;
    EXPOSE(HandHistoryPopup_new, _textPageCount, _sliderStage, _buttonLeft, _buttonRight, OnClickLeft,
           OnClickRight, OnValueChanged)
};

// In a table's window: five numbers to a page.
class HandHistoryPopup_new_pc : public TableHistoryPopup {
public:
    void OnClickFirst() { GoToPage(0); }
    void OnClickLeft() { GoToPage(Page() - 1); }
    void OnClickRight() { GoToPage(Page() + 1); }
    void OnClickLast() { GoToPage(LastPage()); }
    void OnClickNum(int label) { CheckShowHistory(Page() * kPerPage + label); }

private:
    static constexpr int32 kPerPage = 5;

    int32 Page() const { return Current() / kPerPage; }
    int32 LastPage() const { return (Count() - 1) / kPerPage; }
    void GoToPage(int32 page);
    void SetButtonState() override;

    engine::Ref<engine::Object> _goLayout, _goFirstBtn, _goLeftBtn, _goRightBtn, _goLastBtn;
    std::vector<engine::Ref<engine::Text>> _textHandNum;
    EXPOSE(HandHistoryPopup_new_pc, _goLayout, _goFirstBtn, _goLeftBtn, _goRightBtn, _goLastBtn, _textHandNum,
           OnClickFirst, OnClickLeft, OnClickRight, OnClickLast, OnClickNum)
};

// "Velvet(100/200)", or the tournament's name.
std::string HistoryTitle(const table::TableInfo& table, const Hand& hand);
std::string StakesText(const Hand& hand);

}  // namespace handhistory
