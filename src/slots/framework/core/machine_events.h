#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "slots/framework/base/records.h"
#include "slots/framework/base/types.h"

namespace slots {

class AutoPlayData;
class BaseReel;

enum class OutsideUIType { All, Top, Side };

// All that a machine tells host, bar, reels and sounds. It raises each through its Dispatch operation, which
// a machine may override; the state events and the special answer come from the machine itself.
struct MachineEvents {
    engine::Event<const std::string&> OnSkinChange;
    engine::Event<const std::string&>
        OnStateChange;  // before the state's routine starts: never answer a spin here
    engine::Event<const std::string&> OnStateEnd;

    // --- Money
    engine::Event<int64> OnPayCoins, OnEarnCoins, OnEarnPearls, OnEarnTickets;
    engine::Event<int64, float, WinGrade, bool> OnWinCoins;  // coins, seconds to count, grade, starts at 0
    engine::Event<int64, float> OnTotalWinCoins;
    engine::Event<> OnMoreCoins;
    engine::Event<> OnBalanceSet;                            // by the host
    engine::Event<int32, int64, bool> OnChangeJackpotCoins;  // index, coins, is reset
    engine::Event<int64, float> OnJackpotWinCoins;
    engine::Event<int64> OnTotalBetChange, OnTotalBetRequest;
    engine::Event<std::optional<int64>> OnAverageBetChange;

    // --- Features
    engine::Event<ReelMode> OnChangeReelMode;
    engine::Event<int32, int32> OnChangeFreespins;    // current, total
    engine::Event<int32, int32> OnChangeLinkRespins;  // current, remaining
    engine::Event<int32> OnChoice;
    engine::Event<const std::string&> OnSpecialRequest;
    engine::Event<const SpecialData&> OnSpecialResponse;
    engine::Event<const std::vector<int32>&> OnKenoRequest;

    // --- Controls
    engine::Event<bool> OnAutoSpin, OnFastSpin;
    engine::Event<const std::string&> OnAutoPlayText;  // as it starts or ends; empty: there is nothing to say
    engine::Event<PlayMode> OnPlayModeInProgressChange;
    engine::Event<const AutoPlayData&> OnAutoPlayDataChange;
    engine::Event<bool, OutsideUIType, bool> OnUiActive;  // on, what, animated
    engine::Event<bool> OnGameUiRaycast, OnUseSpinUI;
    engine::Event<bool> OnEnableSpinButton, OnEnableAutoStopButton, OnEnableAutoModeButton;
    engine::Event<> OnEnableSkip, OnEndSkip, OnForceStop, OnPaytable, OnShare;

    // --- Presentation
    engine::Event<int64, WinGrade> OnBigWinOpened, OnBigWinClosed;
    engine::Event<int64, int32> OnJackpotClosed;  // coins, grade
    engine::Event<> OnReelGroupStopSpin, OnReelStripChanged;
    engine::Event<> OnWinUnlit;  // the symbols of the last win look as others again
    engine::Event<BaseReel&> OnJumpReelStripChange;
    engine::Event<const std::string&, const std::string&> OnError;  // title, message
};

}  // namespace slots
