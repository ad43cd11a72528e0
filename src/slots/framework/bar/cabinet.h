#pragma once

#include "engine/draw/text.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"

namespace slots {

// A bar that fills, with its count beside its name: "7 of 10".
class SlotGauge : public engine::Component {
public:
    void Set(int64_t value, int64_t total, bool immediately = false);

private:
    engine::Ref<engine::Object> gaugeFilled;
    engine::Ref<engine::Text> gaugeText;
    float duration = 0.5f;  // seconds
    EXPOSE(SlotGauge, gaugeFilled, gaugeText, duration)
};

// All that stands around the reels: sky, title, hero, jackpots or a gauge, frame and bar.
//
//     <Cabinet title="Triple Bell" hero="🔔" sky="crimson" jackpots="4">
//       <ReelGroup columns="3" rows="3" symbols="1008"/>
//     </Cabinet>
class Cabinet : public engine::Widget {
public:
    void SetGauge(int64_t value, int64_t total, bool immediately = false) {
        if (gauge) gauge->Set(value, total, immediately);
    }
    // Another sky, as long as a feature lasts: "violet". Without a name, its own again.
    void SetSky(const std::string& name);

    void OnFrame() override {
        Fit();
        SpreadSky();
    }

private:
    void Fit();
    void SpreadSky();

    engine::Ref<engine::Object> frame, scenery;
    engine::Ref<SlotGauge> gauge;
    engine::Ref<engine::Surface> sky;
    std::string ownSky;
    engine::Vec2 frameHeights{476, 640};  // on a screen of the usual shape, and at most
    float usualRoom = 834;                // between the bars, on such a screen
    engine::Vec2 fitted;
    EXPOSE(Cabinet, frame, scenery, gauge, sky, frameHeights, usualRoom)
};

// What stands behind a hero. Its left side, or its ground, is lost in the sky.
class Scenery : public engine::Image {
public:
    void OnDraw(engine::Canvas& canvas) override;

private:
    engine::Vec2 fades{0, 0.2f};  // how much of its width, from the left, and of its height, from below
    EXPOSE(Scenery, fades)
};

// Large letters of gold: light above, dark below, with a shadow.
class GoldText : public engine::Widget {
public:
    void SetTitle(const std::string& text_or_term) {
        title = text_or_term;
        laidOutFor = {};
    }

    void OnCreated() override;
    void OnDraw(engine::Canvas& canvas) override;

private:
    void OnLanguageChanged() { laidOutFor = {}; }

    std::string title;  // a text, or a term
    engine::TextLayout layout;
    engine::Vec2 laidOutFor;
    EXPOSE(GoldText, title)
};

// The machine's hero: an emoji, or a drawing as "atlas/name".
class Hero : public engine::Widget {
public:
    void OnDraw(engine::Canvas& canvas) override;

private:
    std::string picture;
    EXPOSE(Hero, picture)
};

}  // namespace slots
