#pragma once

#include "engine/ui/button.h"
#include "pc/window/frame/caption_bar.h"

namespace pc {

// The caption bar of a table's window: its name, who watches, and the buttons that concern the table.
class TableCaptionBar : public CaptionBar {
public:
    void SetTableName(const std::string& name);  // a long one is cut, an empty one ignored
    const std::string& GetTableName() const { return mTableName; }
    void SetStageNumber(const std::string& number);
    const std::string& GetStageNumber() const { return mStageNumber; }
    void SetObserverCount(const std::string& text) { _textObserver->Set(text); }
    void ShowPokerChipImage(bool isShow) { _goPokerChip->SetActive(isShow); }

    // Whether the player is going to leave, to change tables or to sit out. The bar says which.
    static bool IsChecked();
    // The open menus for those two show it anew.
    static void RefreshChecked();
    // Sets which buttons can be pressed. True when chips can't be added.
    bool CheckDisableButton();

    void OnClickAddChipButton();
    void OnClickSortingButton();
    void OnClickSettingButton();
    void OnClickSitoutButton();
    void OnClickCloseButton();

    void OnCreated() override;

private:
    void RefreshTitleText();
    void ShowPlan();

    engine::Ref<engine::Text> _textObserver, plan_;
    engine::Ref<engine::Button> _btnAddChip, _btnSorting, _btnSitout;
    engine::Ref<engine::Object> _goPokerChip;
    std::string mTableName, mStageNumber;
    EXPOSE(TableCaptionBar, _textObserver, plan_, _btnAddChip, _btnSorting, _btnSitout, _goPokerChip,
           OnClickAddChipButton, OnClickSortingButton, OnClickSettingButton, OnClickSitoutButton,
           OnClickCloseButton)
};

}  // namespace pc
