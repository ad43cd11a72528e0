/*
 * Keeps a number within a range and ties it to a knob that a pointer can press and drag. A gesture
 * becomes a place along the track in the slider's own coordinates, and that place becomes a value.
 * The setters, a new range and a filled layout all pass through Change, which clamps the value and
 * decides whether Changed is raised. Drawing and dragging both find the knob through KnobPlace.
 */
#include "engine/ui/slider.h"

#include "engine/draw/canvas.h"

namespace engine {

// Rounding comes before clamping, so the ends win: a whole slider from 0 to 2.5 that is given 3
// stands at 2.5. The value is stored before Changed is raised, so handlers already read the new
// one.
void Slider::Change(double value, bool report) {
    if (std::isnan(value)) return;
    if (whole_) value = std::round(value);
    value = std::max(from_, std::min(to_, value));
    if (std::exchange(value_, value) != value && report) Changed.Raise(value);
}

void Slider::SetRange(double least, double most) {
    from_ = least;
    to_ = std::max(least, most);
    Set(value_);
}

void Slider::SetWhole(bool whole) {
    whole_ = whole;
    Set(value_);
}

// A layout may give a range that leaves the value outside.
void Slider::OnFilled() {
    Control::OnFilled();
    to_ = std::max(from_, to_);
    SetSilent(value_);
}

double Slider::Part() const { return to_ > from_ ? (value_ - from_) / (to_ - from_) : 0; }

bool Slider::Takes(Gesture::Kind kind) const {
    return kind == Gesture::Kind::Drag || (kind != Gesture::Kind::Click && Control::Takes(kind));
}

// Half a knob stays free at either end: length 244, knob 44 and part 0.5 give 22 + 200 * 0.5 =
// 122.
float Slider::KnobPlace() const {
    const Vec2 size = GetObject().Size();
    const float length = (upright_ ? size.y : size.x) - knob_size_;
    return knob_size_ / 2 + length * static_cast<float>(Part());
}

void Slider::OnGesture(const Gesture& gesture) {
    const Ref<Slider> self = this;
    Control::OnGesture(gesture);
    if (!self || !TakesInput()) return;
    if (gesture.kind == Gesture::Kind::Press) {
        const Rect area = GetObject().Area();
        const Vec2 at = GetObject().ToWorld().Inverse().Apply(gesture.position);
        // Taken at 130 with its middle at 122, the knob has a grip of 8. MoveTo subtracts that
        // again, so the press alone moves nothing.
        grip_ = (upright_ ? at.y - area.y : at.x - area.x) - KnobPlace();
        // Beside the knob, the knob jumps to the pointer.
        if (std::abs(grip_) > knob_size_ / 2) grip_ = 0;
        MoveTo(gesture.position);
    } else if (gesture.kind == Gesture::Kind::Drag) {
        MoveTo(gesture.position);
    }
}

void Slider::MoveTo(Vec2 world_position) {
    const Rect area = GetObject().Area();
    const Vec2 at = GetObject().ToWorld().Inverse().Apply(world_position);
    const float place = (upright_ ? at.y - area.y : at.x - area.x) - grip_ - knob_size_ / 2;
    const float length = (upright_ ? area.h : area.w) - knob_size_;
    // Where the knob already stands there, the value is left alone, as the way through float could
    // alter it slightly.
    if (length > 0 && std::abs(place - (KnobPlace() - knob_size_ / 2)) > 0.01f)
        Set(from_ + (to_ - from_) * std::clamp(place / length, 0.f, 1.f));
}

bool Slider::BindEvent(std::string_view event, const Handler& handler) {
    return event == "change" ? BindTo(Changed, handler) : Control::BindEvent(event, handler);
}

void Slider::OnDraw(Canvas& canvas) {
    const Rect area = DrawArea();
    const float knob = KnobPlace();
    Rect track, fill, button;
    if (upright_) {
        track = {area.Centre().x - thickness_ / 2, area.y, thickness_, area.h};
        // Here y grows downwards, so the filled part begins above the bottom by the knob's
        // distance.
        fill = {track.x, area.Bottom() - knob, thickness_, knob};
        button = {area.Centre().x - knob_size_ / 2, fill.y - knob_size_ / 2, knob_size_, knob_size_};
    } else {
        track = {area.x, area.Centre().y - thickness_ / 2, area.w, thickness_};
        fill = {area.x, track.y, knob, thickness_};
        button = {fill.Right() - knob_size_ / 2, area.Centre().y - knob_size_ / 2, knob_size_, knob_size_};
    }
    canvas.DrawSurface(track, Styles::SurfaceStyle(style_, Look()));
    canvas.DrawSurface(fill, Styles::SurfaceStyle(fill_, Look()));
    canvas.DrawSurface(button, Styles::SurfaceStyle(knob_, Look()));
}

}  // namespace engine
