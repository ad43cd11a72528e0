#pragma once

#include "engine/draw/text.h"
#include "engine/ui/text.h"

namespace slots {

// All that stands around the reels: sky, title, hero, jackpots or a gauge, frame and bar.
//
//     <Cabinet title="Triple Bell" hero="🔔" sky="crimson" jackpots="4">
//       <ReelGroup columns="3" rows="3" symbols="1008"/>
//     </Cabinet>
class Cabinet : public engine::Widget {
public:
    // The gauge: "7 of 10" beside its name, and that part of it filled.
    void SetGauge(int64_t value, int64_t total);

    void OnFrame() override { Fit(); }

private:
    void Fit();

    engine::Ref<engine::Object> frame, gaugeFilled;
    engine::Ref<engine::Text> gaugeText;
    engine::Vec2 frameHeights{476, 640};  // on a screen of the usual shape, and at most
    float usualHeight = 1280;
    engine::Vec2 fitted;
    EXPOSE(Cabinet, frame, gaugeFilled, gaugeText, frameHeights, usualHeight)
};

// Large letters of gold: light above, dark below, with a shadow.
class GoldText : public engine::Widget {
public:
    void OnDraw(engine::Canvas& canvas) override;
    void OnLanguageChanged() { laidOutFor = {}; }

private:
    std::string title;  // a text, or a term
    engine::TextLayout layout;
    engine::Vec2 laidOutFor;
    EXPOSE(GoldText, title)
};

// The machine's hero, by its emoji.
class Hero : public engine::Widget {
public:
    void OnDraw(engine::Canvas& canvas) override;

private:
    std::string picture;
    EXPOSE(Hero, picture)
};

}  // namespace slots
