#pragma once

#include "table/input/action_button.h"

namespace table {

// Turns what the server allows into three buttons: fold; check or call; bet, raise or all-in. While the
// amount is being chosen, the confirm button stands in for the third.
class ActionControls : public InputPart {
public:
    void Set(int64 gcKey, SelectPtr info);
    void SetRefresh(int64 gcKey) { Set(gcKey, mInfo); }
    bool IsSet() const { return mInfo != nullptr; }
    const SelectPtr& GetInfo() const { return mInfo; }
    void Reset();

    // Hidden buttons stand for nothing any more.
    void SetShowButtons(bool isShow);
    bool IsShowButtons() const;
    void ShowConfirmButton(bool isShow) { _confirmBtn->Show(isShow); }
    // Empty when none stands for that action.
    engine::Ref<ActionButton> GetActionButton(packets::_e_select_flag flag) const;
    engine::Ref<ActionButton> GetBetOrRaiseButton() const;

    // The table has come by itself: its buttons fill before they take a press.
    void Fill(double seconds);

    // Bets or raises what the bet controls hold, brought within their bounds.
    void SendBettingValue();
    void UpdateLocalize();

    void OnShown() override;

private:
    void UpdateConfirmButton();

    std::vector<engine::Ref<ActionButton>> _actionBtns;
    engine::Ref<engine::Button> _confirmBtn;
    engine::Ref<engine::Text> _confirmBtnText;
    SelectPtr mInfo;
    EXPOSE(ActionControls, _actionBtns, _confirmBtn, _confirmBtnText, SendBettingValue)
};

}  // namespace table
