#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "slots/framework/base/types.h"

namespace slots {

// So many of some lamps: <Row class="LampRow" name="stars"><SlotLamp/><SlotLamp/><SlotLamp/></Row>
//
// For a plain bar take SlotGauge, for respins RespinCounter.
class LampRow : public engine::Component {
public:
    void Set(int32 count, bool immediately = true);        // else the last one flashes up
    engine::Routine LightUp(int32 count, float interval);  // one after the other, up to so many
    int32 Lit() const { return lit; }
    int32 Count() const { return int32(lamps.size()); }
    engine::Vec2 Target(int32 lamp) const;  // for what flies there

private:
    std::vector<engine::Ref<engine::Object>> lamps;  // the lit ones, which lie on the dark ones
    std::string sound = "slot_held";
    int32 lit = 0;
    EXPOSE(LampRow, lamps, sound)
};

}  // namespace slots
