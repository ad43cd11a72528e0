#pragma once

#include "engine/lists/swipe_pager.h"
#include "lobby/lists/hosts/icon_tool_tips.h"
#include "lobby/lists/hosts/list_page_slot.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// Where a phone's player finds a game, in the lobby and over the tables: six pages to swipe through.
// multi_table_page.h says how a page gets into it.
class MultiTablePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

    // Opens the shown page anew in half a second. Another call meanwhile starts that wait again.
    void UpdateCurrentPage();
    ListPage CurrentPage() const;
    // The empty table slot that a game is being chosen for; 0 when any free one will do.
    int GetTableIndex() const { return _tableIndex; }

    void ShowTourIconToolTip(engine::Vec2 at) { _toolTips->Show(RowIcon::TourIcon, at); }
    void ShowChipDownToolTip(engine::Vec2 at) { _toolTips->Show(RowIcon::ChipDown, at); }
    void ShowTimeChipToolTip(engine::Vec2 at) { _toolTips->Show(RowIcon::TimeChip, at); }
    void ShowBadBeatCareToolTip(engine::Vec2 at) { _toolTips->Show(RowIcon::BadBeatCare, at); }
    void HideTourIconToolTip() { _toolTips->Hide(RowIcon::TourIcon); }
    void HideChipDownToolTip() { _toolTips->Hide(RowIcon::ChipDown); }
    void HideTimeChipToolTip() { _toolTips->Hide(RowIcon::TimeChip); }
    void HideBadBeatCareToolTip() { _toolTips->Hide(RowIcon::BadBeatCare); }

    void OnCreated() override;

private:
    void OnPageStarted(int place);
    void OnPageEnded(int place);
    void OnClickAdditionalSetting();
    void ShowBalances();
    void OnBalances(const studio::QNVariant&) { ShowBalances(); }
    int PlaceOf(ListPage page) const;
    engine::Routine Refresh();

    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    std::vector<engine::Ref<ListPageSlot>> obj_Roots;  // in the order of ListPage
    engine::Ref<engine::Toggle> toggle_AOFTap;
    engine::Ref<engine::Object> _layoutElement_Top, img_btn_Arrow;
    engine::Ref<engine::Text> _textGold, _textPokerChip;
    engine::Ref<IconToolTips> _toolTips;
    float openTopHeight = 0;

    std::vector<ListPage> pages_;  // that the pager has, from left to right
    std::optional<ListPage> curIndex;
    std::optional<ListOpening> link_;  // until its page has been opened
    int _tableIndex = 0, _prevTableIndex = 0;
    bool isAdditionalSetting_Open = false;
    engine::RoutineSlot refresh_;
    EXPOSE(MultiTablePopup, _screenSwipe_Main, obj_Roots, toggle_AOFTap, _layoutElement_Top, img_btn_Arrow,
           _textGold, _textPokerChip, _toolTips, openTopHeight, OnClickAdditionalSetting)
};

}  // namespace lobby
