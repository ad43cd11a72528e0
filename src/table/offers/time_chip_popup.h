#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "table/input/input_part.h"
#include "table/model/time_chip_info.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"

namespace table {

// The time chips that the player can use at this table and owns, and when the next one is charged.
// The result of a hand at this table closes it.
class TimeChipPopup : public TablePopupBase {
public:
    using Info = TimeChipPopupInfo;

    void OnCreated() override;

private:
    bool Fill() override;
    SelectPtr Turn() const;  // the player's, or null
    void OnUpdateMyTurn();
    void UpdateUI();
    void UpdateUICharging(const TimeChipInfo& chips);
    void UpdateUIButtonState() { _btnUse->SetInteractable(!IsDisableState()); }
    bool IsDisableState() const;

    void OnClickOutArea() { ClosePopup(); }
    void OnClickCloseButton() { ClosePopup(); }
    void OnClickBuyButton();
    void OnClickUseButton();

    engine::Ref<engine::Object> _goEnableMaxCount, _goChargingTime, _goOwnTimeChip, _goBuy;
    engine::Ref<engine::Text> _textEnableCount, _textEnableMaxCount, _textChargingTime, _textOwnCount;
    engine::Ref<engine::Button> _btnUse;
    SelectPtr turn_;

    EXPOSE(TimeChipPopup, _goEnableMaxCount, _goChargingTime, _goOwnTimeChip, _goBuy, _textEnableCount,
           _textEnableMaxCount, _textChargingTime, _textOwnCount, _btnUse, OnClickOutArea, OnClickCloseButton,
           OnClickBuyButton, OnClickUseButton)
};

}  // namespace table
