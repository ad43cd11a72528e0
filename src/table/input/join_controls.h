#pragma once

#include "engine/ui/toggle.h"
#include "table/input/input_part.h"

namespace table {

// The choice of a player who has just sat down: to wait for the big blind, or to post it and join at once.
class JoinControls : public InputPart {
public:
    // They can't be hidden while the server asks for the choice.
    void Show(bool isShow, bool isOnWaitForBB = false);
    void SetOnWaitForBB(bool isOn, bool sendPacket);

private:
    void OnClickWaitForBBButton();
    void OnClickDirectJoinButton();

    engine::Ref<engine::Toggle> _toggleWaitForBB, _toggleDirectJoin;
    EXPOSE(JoinControls, _toggleWaitForBB, _toggleDirectJoin, OnClickWaitForBBButton, OnClickDirectJoinButton)
};

}  // namespace table
