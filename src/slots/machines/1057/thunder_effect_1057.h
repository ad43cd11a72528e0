#pragma once

#include <vector>

#include "engine/ui/widget.h"

namespace slots::machine1057 {

// Lightning over the whole machine. Bolts are only drawn, so any number may strike at once.
class ThunderEffect1057 : public engine::Widget {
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

    std::vector<Bolt> bolts;
    EXPOSE(ThunderEffect1057)
};

}  // namespace slots::machine1057
