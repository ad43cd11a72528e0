#pragma once

#include "engine/ui/button.h"
#include "table/input/input_part.h"

namespace table {

// One of the three large buttons. Its actions do nothing while it is hidden.
class ActionButton : public InputPart {
public:
    void Set(SelectPtr info, packets::_e_select_flag flag);
    // Hides it, and it stands for nothing.
    void Reset();
    packets::_e_select_flag GetButtonFlag() const { return mFlag; }
    void UpdateUIButtonText();

    void OnClick();
    // After so many seconds, unless the button is hidden before.
    void Check(float delayTime = 0);
    void Call(float delayTime = 0);
    void Fold();
    void Allin();
    void AllinRaise();
    void ShowBettingControls();
    void ShowCard();
    void Muck();

private:
    void NetworkSend(packets::_e_select_flag flag, int64 betValue, float delayTime = 0);
    engine::Routine SendLater(packets::_e_select_flag flag, int64 betValue, float delayTime);
    const packets::P_Select& Offer() const;

    engine::Ref<engine::Text> _textAction;
    SelectPtr info_;
    packets::_e_select_flag mFlag{};
    engine::RoutineSlot mCorNetworkSend;
    EXPOSE(ActionButton, _textAction, OnClick)
};

// A term, with an amount in a smaller line below it.
std::string CaptionWithAmount(std::string_view term, std::string_view amount);

}  // namespace table
