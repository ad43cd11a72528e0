/*
 * Moves a text of one line through its area. A subclass's Plan turns the widths of text and area
 * into a Pass; Offset works out the position from that and began_, and OnDraw draws there. OnFrame
 * only looks for the end of a pass and begins the next. Without a Pass the text is drawn as an
 * ordinary one.
 */
#include "ui/widgets/texts/marquee.h"

#include "engine/draw/canvas.h"

namespace ui {
namespace {

constexpr float kTickerSpeed = 100;  // layout units a second

double Now() { return engine::World::Get().clock.GameTime(); }

}  // namespace

void Marquee::SetText(std::string_view text) {
    Set(text);
    Restart();
}

bool Marquee::CheckText(std::string_view text) {
    SetText(text);
    return WiderThanArea();
}

void Marquee::Restart() {
    moving_ = Get();
    began_ = Now();
}

void Marquee::OnFrame() {
    const std::optional<Pass> pass = CurrentPass();
    // While the text stands still this renews began_ in each frame, so a pass that becomes
    // necessary later still starts with its full rest.
    if (!pass || moving_ != Get()) return Restart();
    const double end = began_ + pass->before + pass->seconds + pass->after;
    if (Now() + engine::Clock::kGrace < end) return;
    // A copy that took its place moves on at once.
    began_ = pass->followed ? end - pass->before : Now();
    // Called through a copy, because the callback may replace _onCallBack while it runs.
    if (const std::function<void()> call = _onCallBack) call();
}

float Marquee::Offset() {
    const std::optional<Pass> pass = CurrentPass();
    if (!pass) return 0;
    // Below 0 during the rest before and above 1 during the rest after; the clamp holds the text
    // at either end.
    const double moved = (Now() - began_ - pass->before) / std::max(pass->seconds, 1e-3);
    return pass->from - pass->way * static_cast<float>(std::clamp(moved, 0.0, 1.0));
}

// Also in another language, whose letters an equal text has then.
void Marquee::OnFilled() {
    Text::OnFilled();
    line_text_.clear();
}

const engine::TextLayout& Marquee::Line() {
    if (line_text_ != Get() || line_style_ != Style()) {
        line_text_ = Get();
        line_style_ = Style();
        line_ = engine::TextLayout(line_text_, engine::Styles::TextStyle(line_style_));
    }
    return line_;
}

void Marquee::OnDraw(engine::Canvas& canvas) {
    const std::optional<Pass> pass = CurrentPass();
    if (!pass) return Text::OnDraw(canvas);
    const engine::Rect area = DrawArea();
    if (!canvas.Sees(area)) return;
    const engine::TextLayout& line = Line();
    const engine::Vec2 at{area.x + Offset(), area.y + (area.h - line.Size().y) / 2};
    canvas.Save();
    canvas.Clip(area);
    canvas.DrawText(line, at, GetColor());
    if (pass->followed) canvas.DrawText(line, {at.x + pass->way, at.y}, GetColor());
    canvas.Restore();
}

// It needs no more than there is, and one line.
std::optional<engine::Wish> Marquee::WantsWidth() { return engine::Wish{0, std::ceil(PreferredSize().x)}; }

std::optional<engine::Wish> Marquee::WantsHeight(float) {
    const float height = std::ceil(PreferredSize().y);
    return engine::Wish{height, height};
}

std::optional<Marquee::Pass> AreaMarqueeText::Plan(float text, float area) const {
    if (text <= area) return {};
    return Pass{0, text - area, startDelay, marqueeTime, endDelay};
}

std::optional<Marquee::Pass> SystemMsgMarqueeText::Plan(float text, float area) const {
    // It starts at the right edge and ends wholly past the left one: a text of 300 in an area of
    // 200 goes 500 units in 5 seconds.
    return Pass{area, text + area, startDelay, (text + area) / kTickerSpeed, endDelay};
}

std::optional<Marquee::Pass> AreaMarqueeText_Loop::Plan(float text, float area) const {
    if (text <= area) return {};
    const float way = text + padding;
    // Here marqueeTime is a speed: a text of 240 with padding 60 at 50 goes 300 units in 6
    // seconds. The lower limit of 1 prevents a division by 0.
    return Pass{0, way, startDelay, way / std::max(1.f, marqueeTime), 0, true};
}

}  // namespace ui
