#pragma once

#include "slots/framework/reels/vertical_reel.h"

namespace slots {

// Symbols travel over the front of a drum: they lean back and shrink towards its upper and lower edge.
class VerticalReel3D : public VerticalReel {
public:
    struct OnDrum {
        float y, z;     // z: away from the viewer
        float degrees;  // that it leans
    };
    // For a distance along the surface from its front. Beyond the arc it goes straight back.
    OnDrum PlaceAt(float distance) const;

protected:
    void SetSymbolLocalPosition(Symbol& symbol, float distance) override;

private:
    float radius = 5;         // in rows
    float arcAngle = 90;      // of the drum, on each side of its front
    float roationFactor = 1;  // part of its angle that a symbol leans
    EXPOSE(VerticalReel3D, radius, arcAngle, roationFactor)
};

}  // namespace slots
