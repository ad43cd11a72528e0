#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/game/records.h"
#include "table/model/types.h"
#include "table/seats/effects/disconnect_gauge.h"
#include "table/seats/effects/fx_my_turn_effect.h"
#include "table/seats/effects/simple_repeat_color.h"

namespace table {

// The ring that runs down around a portrait during its player's turn, and the second one for the seconds that
// time chips add. All times are real seconds since the program's start.
class TimeGauge : public engine::Component {
public:
    enum class eTimeChipState { None, Use, Enabled, Counting, Charging };

    void Init(engine::Ref<FxMyTurnEffect> glow) { mFxMyTurnEffect = glow; }
    // Whose time it is. UpdateUI and Play say so themselves.
    void SetSeat(int64 gcKey, bool isMySeat);

    // From the seat's record; `elapseTime` has passed beyond what the record knows.
    void UpdateUI(const SeatPtr& seat, float elapseTime = 0);
    // At `startTime`, `remainTime` of the turn's `maxTime` were left.
    void Play(int64 gcKey, bool isMySeat, packets::uint16 maxTime, packets::uint16 remainTime,
              double startTime, packets::_e_time type);
    // A chip's seconds begin when the turn's own have run out, or at once for an immediate call.
    void PlayTimeChip(int32 totalTime, int32 remainTime, bool isImmediateCall, bool isSetStartTime);
    void Stop();

    bool IsShown() const;  // any of its gauges
    eTimeChipState State() const { return state_; }

    void OnHidden() override { Stop(); }

private:
    void Enter(eTimeChipState state, bool entryEffect = true);
    void SetTimeChipStartTime();
    void SetCaution(bool on);
    void SetWarningSound(bool on);
    void ShowGlow(bool isShow, bool isTimeChip, bool is5Sec);
    void ShowChipRing(float fill);
    void ShowChipNumber(int32 number);
    void TellMultiTableButton() const;

    engine::Routine RunTurn(double end, float maxTime);
    engine::Routine RunUse();
    engine::Routine RunCounting(bool entryEffect);
    engine::Routine RunCharging();

    engine::Ref<DisconnectGauge> _disconnectGauge;
    engine::Ref<engine::Object> _goNormalTimer, _goTimeChipGauge, _goTimeChipWave, _goTimeChipDot,
        _goTimeChipNumber, _goTimeChipUsed;
    engine::Ref<engine::Image> _imageRing, _imageTimeChipRing;
    engine::Ref<engine::Text> _textSeconds, _textTimeChip;
    engine::Ref<SimpleRepeatColor> _repeatColor;
    engine::Color calmColor, hurryColor;  // of the ring; the second one for the last seconds

    engine::Ref<FxMyTurnEffect> mFxMyTurnEffect;
    int64 mGCKey = 0;
    bool mIsMySeat = false;
    bool ringRuns_ = false;
    bool caution_ = false;
    int warningSlot_ = 0;  // of the loop that sounds, from 1
    eTimeChipState state_ = eTimeChipState::None;
    int32 mTimeChipTotalTime = 0;
    int32 mTimeChipCountingNumber = 0;
    double mTimeChipStartTime = 0;
    engine::RoutineSlot turn_, chip_;
    EXPOSE(TimeGauge, _disconnectGauge, _goNormalTimer, _goTimeChipGauge, _goTimeChipWave, _goTimeChipDot,
           _goTimeChipNumber, _goTimeChipUsed, _imageRing, _imageTimeChipRing, _textSeconds, _textTimeChip,
           _repeatColor, calmColor, hurryColor)
};

}  // namespace table
