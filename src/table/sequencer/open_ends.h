// What the sequencer leaves to other features. It plays on when they have returned, and without them.
#pragma once

#include <memory>

#include "studio/hook.h"
#include "table/sequencer/nhplo_fx_controller.h"

namespace table {

// The work of a step, called in its turn, when the table has what the step's row asks for.
template <class Packet, class... More>
using StepHook = studio::Hook<void(int64 gcKey, std::shared_ptr<const Packet>, More...)>;

inline StepHook<packets::P_Mission_Clear_INFO> PlayMissionClear{"NHPLOFXController.CorP_Mission_Clear_INFO"};
inline StepHook<packets::P_Mission_Shark_Complete_NTF> PlaySharkRoadStep{
    "NHPLOFXController.CorP_Mission_Shark_Complete_NTF"};

inline StepHook<packets::P_TGM_PNG_Spin_INFO> PlaySpinAndGoWheel{"NHPLOFXController.CorP_TGM_PNG_Spin_INFO"};

// Somebody has sat down at a spin-and-go table, or left it.
inline studio::Hook<void(int64 gcKey)> RefreshMatchingUserList{"PickAndGoMatchingPopup.RefreshUserList"};

}  // namespace table
