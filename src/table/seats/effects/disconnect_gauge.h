#pragma once

#include "engine/ui/image.h"

namespace table {

// Stands in for the turn's timer while the server waits for a player whose link is cut.
class DisconnectGauge : public engine::Component {
public:
    // `remainTime` seconds were left at the real time `startTime`.
    void Play(float remainTime, double startTime);
    void Stop() { GetObject().SetActive(false); }
    void OnFixedFrame() override;

private:
    engine::Ref<engine::Image> _imageRing;
    double end_ = 0;
    EXPOSE(DisconnectGauge, _imageRing)
};

}  // namespace table
