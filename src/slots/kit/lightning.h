#pragma once

#include <vector>

#include "engine/ui/widget.h"

namespace slots {

// Lightning over the whole machine: <Lightning name="thunder" flare="slot-1057-flare"/>. Bolts are only
// drawn, so any number may strike at once.
class Lightning : public engine::Widget {
public:
    void Play(engine::Vec2 startPos, engine::Vec2 endPos, float duration);  // on the screen
    void StrikeFromAbove(engine::Vec2 endPos, float duration);

    void OnFrame() override;
    void OnHidden() override { bolts.clear(); }
    void OnDraw(engine::Canvas& canvas) override;

private:
    struct Bolt {
        engine::Vec2 from, to;
        double since;
        float duration;
        uint32_t seed;
    };
    void DrawBolt(engine::Canvas& canvas, const Bolt& bolt) const;

    engine::Color glow{90, 160, 255}, light{150, 205, 255};
    std::string flare = "slot-kit-flare";  // the surface where it strikes
    std::vector<Bolt> bolts;
    EXPOSE(Lightning, glow, light, flare)
};

}  // namespace slots
