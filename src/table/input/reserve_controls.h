#pragma once

#include "engine/ui/toggle.h"
#include "table/input/input_part.h"
#include "table/model/table_info.h"

namespace table {

// What the player decides while others act: to fold (or check, where that is free), or to go all-in. The
// choice stays armed while the controls are hidden, and while the table is sent anew. It ends with its hand,
// "All-in" with its betting round, and both with any answer to his turn.
class ReserveControls : public InputPart {
public:
    void Set(packets::RevBtn_t flag, bool isShow);
    void SetShowButtons(bool isShow);
    void Reset();  // disarms

    bool IsReserveAction() const;  // one is chosen, and still counts
    bool IsCheckedFoldToAnyBet() const { return _toggleFoldToAnyBet->On(); }
    bool IsCheckedAllin() const { return _toggleAllin->On(); }
    bool IsShowFoldToAnyBet() const { return _toggleFoldToAnyBet->GetObject().ActiveInTree(); }
    bool IsShowAllin() const { return _toggleAllin->GetObject().ActiveInTree(); }

    // Sends the armed choice as the answer to that turn. False when nothing was sent: an all-in of the last
    // moment was meant for the turn's "Raise", which has the same place and key. "Fold" stays what it was.
    // The turn has come that many seconds ago.
    bool RunSelectReq(int64 gcKey, const SelectPtr& data, double waited = 0);

    void OnClickFoldToAnyBetButton() { _toggleFoldToAnyBet->Set(!IsCheckedFoldToAnyBet()); }
    void OnClickAllinButton() { _toggleAllin->Set(!IsCheckedAllin()); }

private:
    void OnChosen(bool isOn, engine::Toggle& other);
    void OnValueChangedFoldToAnyBetToggle(bool isOn) { OnChosen(isOn, *_toggleAllin); }
    void OnValueChangedAllinToggle(bool isOn);

    engine::Ref<engine::Toggle> _toggleFoldToAnyBet, _toggleAllin;
    engine::Ref<engine::Text> _txtFoldToAnyBet;
    double chosen_at_ = 0;  // real time
    TableInfo::Round chosen_in_;
    EXPOSE(ReserveControls, _toggleFoldToAnyBet, _toggleAllin, _txtFoldToAnyBet,
           OnValueChangedFoldToAnyBetToggle, OnValueChangedAllinToggle)
};

}  // namespace table
