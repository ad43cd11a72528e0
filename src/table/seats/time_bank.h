#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/game/records.h"
#include "table/model/types.h"
#include "ui/widgets/parts/radial_slider.h"

namespace table {

// A small countdown with a ring and "mm:ss", for a turn at a table that isn't in view. Times are real
// seconds.
class TimeBank : public engine::Component {
public:
    // `remainTime` is what is left now. The key 0 stands for no table. On the player's own seat, the end
    // sends the time-out.
    void Play(int64 gcKey, bool isMySeat, packets::uint16 remainTime, double startTime,
              packets::_e_time type);
    void Refresh(const SeatPtr& seat);
    void Stop();

    void OnFixedFrame() override;

    double mStartTime = 0;
    float mRemainTime = 0;
    float mLapseTime = 0;

private:
    void UpdateGauge();

    engine::Ref<ui::RadialSlider> _radialSlider;  // or else the image
    engine::Ref<engine::Image> _imageGauge;
    engine::Ref<engine::Text> _textLeftTime;
    engine::Ref<engine::Object> _goDisconnected;
    bool _useGaugeColor = true;

    int64 mGCKey = 0;
    float mMaxTime = 0;
    int32 shownSeconds_ = -1;
    bool mIsMySeat = false;
    bool mIsPlaySound = false;
    packets::_e_time mType = packets::_e_time::turnWaitTime;
    EXPOSE(TimeBank, _radialSlider, _imageGauge, _textLeftTime, _goDisconnected, _useGaugeColor)
};

}  // namespace table
