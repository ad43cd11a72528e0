#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// Buys one or more games of a spin-and-go option. A ticket pays one game's buy-in; the insurance costs a
// second buy-in, always in gold. SpinAndGoManager closes it when the server has agreed.
class SpinAndGoBuyinPopup : public ui::InstantiatePopup {
public:
    void OnCreated() override;
    bool ShowPopup() override;

    bool IsUseInsuarance() const { return _activeToggleInsuarance->On(); }
    int64_t CalculateTotalCost() const;  // in gold

private:
    void AskForTickets();
    void SetTickets(int32_t tickets);
    void SetCount(int count);
    void RefreshRegistEnableState();
    void RefreshBuyinText();

    void OnClickRegistAddTableButton() { SetCount(_currentRegistCount + 1); }
    void OnClickRegistRemoveTableButton() { SetCount(_currentRegistCount - 1); }
    void OnValueChangeInput();
    void OnValueChangeTicket() { RefreshRegistEnableState(); }
    void OnValueChangeInsuarance() { RefreshRegistEnableState(); }
    void OnClickRegist();

    engine::Ref<engine::Text> _textNotice, _textAvailabelChip, _textBuyin, _textBuyinChip,
        _textRestrictTicket, _textCharge, _textTickets, _goLack;
    engine::Ref<engine::Toggle> _activeToggleInsuarance, _activeToggleTicket;
    engine::Ref<engine::InputField> inputFieldTableCount;
    engine::Ref<engine::Object> _goCharge, _goTicketBuyin, _goOKButton;

    int64_t _buyin = 0;
    int32_t _pngNumber = 0;
    int _currentRegistCount = 1;      // 0 while the field is empty
    std::optional<int32_t> tickets_;  // once the server has said
    engine::ClickGuard guard_;
    EXPOSE(SpinAndGoBuyinPopup, _textNotice, _textAvailabelChip, _textBuyin, _textBuyinChip,
           _textRestrictTicket, _textCharge, _textTickets, _activeToggleInsuarance, _activeToggleTicket,
           inputFieldTableCount, _goCharge, _goTicketBuyin, _goOKButton, _goLack, OnClickRegistAddTableButton,
           OnClickRegistRemoveTableButton, OnValueChangeInput, OnValueChangeTicket, OnValueChangeInsuarance,
           OnClickRegist)
};

}  // namespace tournament
