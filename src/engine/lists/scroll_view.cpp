/*
 * Moves content behind a view, by finger, wheel, bar and code. HiddenPart measures how much
 * content lies before and behind the view, and position, elastic ends and bar are worked out from
 * these two lengths. Moves go through MoveContent, so a subclass that overrides both can lay out
 * its content in its own way. A drag moves the content at once, while the wheel only stores a
 * distance. OnFrame measures the finger's speed while the view is held, and afterwards lets speed
 * and wheel run out. OnLateFrame then reports the position if it changed.
 */
#include "engine/lists/scroll_view.h"

#include "engine/draw/canvas.h"
#include "engine/ui/measure.h"
#include "engine/ui/ui.h"

namespace engine {
namespace {

constexpr std::string_view kDirections[] = {"vertical", "horizontal", "both"};

constexpr float kNotch = 90;      // layout units a notch of the wheel
constexpr float kFriction = 2;    // a second
constexpr float kSlowest = 10;    // units a second
constexpr float kCatchUp = 18;    // of the wheel, a second
constexpr float kSpring = 12;     // of elastic ends, a second
constexpr float kNothing = 0.5f;  // less than this is no distance

// The part of a way that is left to go is e^-rate a second.
float PartDone(float rate, float seconds) { return 1 - std::exp(-rate * seconds); }

// The further an end is pulled into the view, the less it follows the finger.
float Stretched(float pulled, float view) { return view * PartDone(0.5f, pulled / view); }
// The inverse of Stretched: in a view of 100, a pull of 100 is seen as about 39, and 39 leads back
// to 100. The cap at 0.95 keeps the logarithm finite.
float Unstretched(float seen, float view) { return -2 * view * std::log(1 - std::min(seen / view, 0.95f)); }

// The scroll bar
constexpr float kThick = 5, kBeside = 4, kShortest = 36;

// The bar takes the same share of its track as the view does of the content: a view of 400 with
// 400 hidden gets 392 * 400 / 800 = 196.
float BarLength(float view, float hidden) {
    return std::max(kShortest, (view - 2 * kBeside) * view / (view + hidden));
}

}  // namespace

bool ParseSetting(std::string_view text, ScrollView::Direction& setting) {
    return ParseName(text, kDirections, setting);
}
std::string PrintSetting(ScrollView::Direction setting) {
    return std::string(kDirections[static_cast<size_t>(setting)]);
}

// --- Where the content lies

Ref<Object> ScrollView::Content() const {
    const auto& children = GetObject().Children();
    for (const auto& child : children)
        if (child->Name() == "content") return child.get();
    return children.empty() ? nullptr : children[0].get();
}

ScrollView::Hidden ScrollView::HiddenPart(bool upright) const {
    const Ref<Object> content = Content();
    if (!content) return {};
    const Rect view = GetObject().Area(), own = content->Area();
    const Vec2 at = content->LocalPosition(), scale = content->Scale();
    const float low = Part(at, upright) + (upright ? own.y * scale.y : own.x * scale.x);
    const float high = low + Part(own.Size() * scale, upright);
    const float view_low = upright ? view.y : view.x;
    const float view_high = view_low + Part(view.Size(), upright);
    // Low and high are in the view's coordinates, where y grows upwards. The low side of upright
    // content is therefore its end, and the two lengths change places.
    Hidden hidden{view_low - low, high - view_high};
    if (upright) std::swap(hidden.before, hidden.behind);
    // What fits into the view rests at its start.
    if (hidden.before + hidden.behind < 0) hidden.behind = -hidden.before;
    // Content of 60 in a view of 100 that lies 10 past its start has -10 and -30, which become -10
    // and 10. The sum of 0 leaves nothing to scroll, yet the start still counts as pulled by 10.
    return hidden;
}

void ScrollView::MoveContent(Vec2 forward) {
    if (const Ref<Object> content = Content())
        content->SetAnchoredPosition(content->AnchoredPosition() + Vec2{-forward.x, forward.y});
}

Vec2 ScrollView::Position() const {
    const auto part = [this](bool upright) {
        const Hidden hidden = HiddenPart(upright);
        const float all = hidden.before + hidden.behind;
        // Endless content has infinite lengths, whose quotient would not be a number. It reads as
        // 0 here, like content that fits into the view.
        return all > 0 && std::isfinite(all) ? std::clamp(hidden.before / all, 0.f, 1.f) : 0;
    };
    return {part(false), 1 - part(true)};
}

void ScrollView::SetPosition(Vec2 position) {
    Stop();
    const auto way = [this](bool upright, float part) {
        const Hidden hidden = HiddenPart(upright);
        const float all = hidden.before + hidden.behind;
        // The way is the wished hidden length less the present one: for 0.75 of 400 with 100
        // hidden now, it is 300 - 100 = 200 forward.
        return Scrolls(upright) && std::isfinite(all) ? std::clamp(part, 0.f, 1.f) * all - hidden.before : 0;
    };
    MoveContent({way(false, position.x), way(true, 1 - position.y)});
}

float ScrollView::PulledPast(Edge edge) const {
    const Hidden hidden = HiddenPart(edge == Edge::Top || edge == Edge::Bottom);
    const bool start = edge == Edge::Top || edge == Edge::Left;
    return std::max(0.f, -(start ? hidden.before : hidden.behind));
}

void ScrollView::Stop() { speed_ = wheeled_ = {}; }

void ScrollView::OnHidden() {
    // A drag that is cut off by hiding raises no DragEnded, as its later gestures find the view no
    // longer held.
    held_ = false;
    Stop();
}

// As high as the content, or as low as there is room.
std::optional<Wish> ScrollView::WantsHeight(float width) {
    const Ref<Object> content = Content();
    if (!content || !Scrolls(true)) return {};
    return Wish{0, Measure(*content, true, width).best};
}

// --- Fingers and wheels

bool ScrollView::Takes(Gesture::Kind kind) const {
    if (!TakesInput()) return false;
    // Sideways strips leave the wheel to the page that they lie on.
    if (kind == Gesture::Kind::Wheel) return Scrolls(true) || !OuterView(GetObject());
    return kind == Gesture::Kind::Drag;
}

Ref<ScrollView> ScrollView::OuterView(const Object& inner) const {
    for (const Object* above = inner.Parent(); above; above = above->Parent())
        if (Ref<ScrollView> outer = above->Get<ScrollView>(); outer && outer->TakesInput()) return outer;
    return {};
}

// With outer_first_, the direction of the nearest outer view alone decides. Otherwise this view
// keeps what it can scroll itself, and gives the drag away only if some view further out scrolls
// that way. An exactly diagonal move is neither sideways nor upright: it stays here, unless the
// outer view comes first and scrolls both ways.
bool ScrollView::BelongsOutside(Vec2 moved) const {
    Ref<ScrollView> outer = OuterView(GetObject());
    if (!outer) return false;
    const bool sideways = std::abs(moved.x) > std::abs(moved.y);
    const bool upright = std::abs(moved.y) > std::abs(moved.x);
    if (outer_first_)
        return outer->direction_ == Direction::Both || (outer->Scrolls(true) ? upright : sideways);
    if ((!sideways || Scrolls(false)) && (!upright || Scrolls(true))) return false;
    while (outer && !outer->Scrolls(upright)) outer = OuterView(outer->GetObject());
    return bool(outer);
}

Vec2 ScrollView::ToOwnUnits(Vec2 world_move) const {
    const Affine from_world = GetObject().ToWorld().Inverse();
    // A move has no place, so the shift that the transform applies to the origin is taken off
    // again.
    return from_world.Apply(world_move) - from_world.Apply({});
}

// How far the content goes when the finger goes so far.
float ScrollView::Follow(float finger, bool upright) const {
    if (!Scrolls(upright)) return 0;
    const Hidden hidden = HiddenPart(upright);
    if (!hidden.Pulled() && -finger <= hidden.before && finger <= hidden.behind) return finger;
    const float view = std::max(1.f, Part(ViewSize(), upright)), all = hidden.before + hidden.behind;
    // Past an end, the finger's whole way is recovered, extended and stretched again, so that many
    // small moves add up to the same as one large one. In a view of 100 with 39 seen before the
    // start, another 100 of finger makes that 63, and the content moves by -24.
    float at = hidden.before;
    if (hidden.before < 0) at = -Unstretched(-hidden.before, view);
    if (hidden.behind < 0) at = all + Unstretched(-hidden.behind, view);
    at += finger;
    if (!elastic_) at = std::clamp(at, 0.f, std::max(0.f, all));
    if (at < 0) at = -Stretched(-at, view);
    if (at > all) at = all + Stretched(at - all, view);
    return at - hidden.before;
}

bool ScrollView::IsOnBar(Vec2 world_point) const {
    constexpr float kGrip = 14;
    const Hidden hidden = HiddenPart(true);
    const float all = hidden.before + hidden.behind;
    if (!bars_can_be_held || !bar_ || !Scrolls(true) || !std::isfinite(all) || all < 1) return false;
    // The whole strip along the right edge counts, not just the part where the bar stands.
    return GetObject().ToWorld().Inverse().Apply(world_point).x > DrawArea().Right() - kGrip;
}

void ScrollView::MoveBar(float down) {
    const Hidden hidden = HiddenPart(true);
    const float all = hidden.before + hidden.behind, view = ViewSize().y;
    const float way = view - 2 * kBeside - BarLength(view, all);
    // The bar's free way stands for all hidden content. A view of 400 with 400 hidden leaves 392 -
    // 196 = 196, so 49 down is a quarter, or 100 units of content.
    if (way > 0 && all > 0) SetPosition({Position().x, Position().y - down / way});
}

void ScrollView::OnGesture(const Gesture& gesture) {
    switch (gesture.kind) {
        case Gesture::Kind::DragBegin:
            bar_held_ = IsOnBar(gesture.pressed_at);
            // The whole move since the press tells the direction. A drag that is handed up leaves
            // before held_ is set, so this view doesn't follow its further moves.
            if (!bar_held_ && BelongsOutside(gesture.position - gesture.pressed_at))
                return Ui::Get().input.HandDragUp();
            Stop();
            held_ = true;
            dragged_ = {};
            return DragBegan.Raise(gesture);
        case Gesture::Kind::Drag: {
            if (!held_) return;
            const Vec2 finger = ToOwnUnits(gesture.move);
            // dragged_ stays at 0 here, so the content doesn't fly on when the bar is let go.
            if (bar_held_) return MoveBar(-finger.y);
            // A finger that goes left or up moves the content forward, so only x changes its sign.
            const Vec2 forward{Follow(-finger.x, false), Follow(finger.y, true)};
            dragged_ += forward;
            MoveContent(forward);
            return Dragged.Raise(gesture);
        }
        case Gesture::Kind::DragEnd:
            // held_ is cleared before the event, so its handlers find the view released.
            if (std::exchange(held_, false)) DragEnded.Raise(gesture);
            return;
        case Gesture::Kind::Wheel: {
            const Vec2 notches = gesture.move;
            if (Scrolls(true)) wheeled_.y -= notches.y * kNotch;
            // Most wheels turn in one direction only. In a sideways view, it stands for the other.
            const bool turned = !Scrolls(true) && notches.x == 0;
            if (Scrolls(false)) wheeled_.x += (turned ? -notches.y : notches.x) * kNotch;
            return WheelTurned.Raise(gesture);
        }
        default:
            return;
    }
}

// --- Moving by itself

bool ScrollView::HoldStill() {
    constexpr float kSeen = 60;  // units a second. What is slower looks as if it lay still
    if (!TakesInput()) return false;
    // Judged before Stop clears the speed. Slower content is stopped as well, but the answer is
    // then false.
    const bool flying = speed_.Length() > kSeen;
    if (speed_ != Vec2{}) Stop();
    return flying;
}

// The way of one frame, forward.
float ScrollView::Coast(float step, bool upright) {
    float& speed = upright ? speed_.y : speed_.x;
    float& wheeled = upright ? wheeled_.y : wheeled_.x;
    const Hidden hidden = HiddenPart(upright);
    if (hidden.Pulled()) {
        // The way back has a sign: 20 past the start gives 20 forward, 20 past the end gives -20.
        const float back = hidden.before < 0 ? -hidden.before : hidden.behind;
        wheeled = 0;
        // The spring alone would only ever come closer to the end, so the last half unit is done
        // in one step. Without elastic ends, the whole way is.
        if (!elastic_ || std::abs(back) < kNothing) {
            speed = 0;
            return back;
        }
        speed *= 1 - PartDone(2 * kSpring, step);
        // At 60 frames a second the spring covers 1 - e^-0.2, or 18 percent, of the way: 9 of 50
        // units. The speed left from a flight is added, and dies down at twice the spring's rate.
        return back * PartDone(kSpring, step) + speed * step;
    }
    speed *= 1 - PartDone(kFriction, step);
    if (std::abs(speed) < kSlowest) speed = 0;
    const float turned = std::abs(wheeled) < kNothing ? wheeled : wheeled * PartDone(kCatchUp, step);
    // Taken off in full, before the ends cut it below. What an end holds back is lost, and doesn't
    // come out later when the content could move again.
    wheeled -= turned;
    // Only a flying content shoots past an elastic end.
    const float wheel_way = std::clamp(turned, -hidden.before, hidden.behind);
    const float way = speed * step + wheel_way;
    return elastic_ ? way : std::clamp(way, -hidden.before, hidden.behind);
}

void ScrollView::OnFrame() {
    const float step = World::Get().clock.RealStep();
    if (step <= 0) return;
    // The drags have moved the content already, so a held view just measures. At 60 frames a
    // second the speed goes 39 percent of the way to the newest value. A resting finger feeds in
    // zeros, so content held still for a while doesn't fly off.
    if (held_) {
        // The speed at which the finger will leave it: that of the last few frames.
        speed_ += (std::exchange(dragged_, {}) * (1 / step) - speed_) * PartDone(30, step);
        return;
    }
    const Vec2 forward{Scrolls(false) ? Coast(step, false) : 0, Scrolls(true) ? Coast(step, true) : 0};
    if (forward != Vec2{}) MoveContent(forward);
}

void ScrollView::OnLateFrame() {
    const Vec2 position = Position();
    // The new position is stored before the event, so a handler that moves the content doesn't get
    // the same report twice.
    if (std::exchange(reported_, position) != position) Moved.Raise(position);
}

void ScrollView::OnDrawEnd(Canvas& canvas) {
    if (!bar_) return;
    const Rect area = DrawArea();
    for (const bool upright : {false, true}) {
        const Hidden hidden = HiddenPart(upright);
        const float all = hidden.before + hidden.behind, view = Part(area.Size(), upright);
        if (!Scrolls(upright) || !std::isfinite(all) || all < 1 || view < 2 * kShortest) continue;
        const float room = view - 2 * kBeside;
        const float length = BarLength(view, all);
        // The clamp keeps the bar on its track while an end is pulled.
        const float at = kBeside + (room - length) * std::clamp(hidden.before / all, 0.f, 1.f);
        const Rect bar = upright ? Rect{area.Right() - kBeside - kThick, area.y + at, kThick, length}
                                 : Rect{area.x + at, area.Bottom() - kBeside - kThick, length, kThick};
        canvas.DrawSurface(bar, Styles::SurfaceStyle("scroll-bar"));
    }
}

}  // namespace engine
