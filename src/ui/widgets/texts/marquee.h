#pragma once
#include "engine/draw/text.h"
#include "engine/ui/text.h"

// Texts in one line that move where they are wider than their place.
namespace ui {

class Marquee : public engine::Text {
public:
    // Begins anew, also with an equal text.
    void SetText(std::string_view text);
    // The same, and answers whether the text is wider than its place.
    bool CheckText(std::string_view text);
    // Begins anew with the text that it has.
    void UpdateAction() { Restart(); }
    // After each pass. It replaces the one before.
    void SetEndCallBack(std::function<void()> callback) { _onCallBack = std::move(callback); }
    // Where the text begins now, from the left end of its place.
    float Offset();

    void OnShown() override { Restart(); }
    void OnFilled() override;
    void OnFrame() override;
    void OnDraw(engine::Canvas& canvas) override;
    std::optional<engine::Wish> WantsWidth() override;
    std::optional<engine::Wish> WantsHeight(float width) override;

protected:
    // A text rests, moves to the left, and rests again.
    struct Pass {
        float from = 0;
        float way = 0;
        double before = 0, seconds = 0, after = 0;
        bool followed = false;  // by a second copy, which takes its place
    };
    // Nothing: the text stands still.
    virtual std::optional<Pass> Plan(float text, float area) const = 0;

    float startDelay = 0.5f;
    float endDelay = 0.5f;

private:
    std::optional<Pass> CurrentPass() { return Plan(PreferredSize().x, GetObject().Size().x); }
    void Restart();
    const engine::TextLayout& Line();

    std::function<void()> _onCallBack;
    double began_ = 0;  // game time
    std::string moving_;
    std::string line_text_, line_style_;
    engine::TextLayout line_;
    EXPOSE(Marquee, startDelay, endDelay)
};

// Slides until its end is seen, and jumps back.
class AreaMarqueeText : public Marquee {
protected:
    std::optional<Pass> Plan(float text, float area) const override;

private:
    float marqueeTime = 3;  // seconds of one slide
    EXPOSE(AreaMarqueeText, marqueeTime)
};

// Crosses its place from right to left, however short it is.
class SystemMsgMarqueeText : public Marquee {
protected:
    std::optional<Pass> Plan(float text, float area) const override;
    EXPOSE(SystemMsgMarqueeText)
};

// Turns round without an end.
class AreaMarqueeText_Loop : public Marquee {
public:
    AreaMarqueeText_Loop() { startDelay = 1; }
    // Empty, at its start.
    void Init() { SetText({}); }

protected:
    std::optional<Pass> Plan(float text, float area) const override;

private:
    float marqueeTime = 50;  // layout units a second
    float padding = 60;      // to the text's next copy
    EXPOSE(AreaMarqueeText_Loop, marqueeTime, padding)
};

// The same for titles. A text is measured as soon as it is set, so there is no moment in which an `initAlpha`
// of 0 would hide it.
class AreaMarqueeText_LoopSelector : public AreaMarqueeText_Loop {
public:
    void SetText(std::string_view text, int /*initAlpha*/ = 1) { Marquee::SetText(text); }
    void UpdateAction(int /*initAlpha*/ = 1) { Marquee::UpdateAction(); }
    EXPOSE(AreaMarqueeText_LoopSelector)
};

}  // namespace ui
