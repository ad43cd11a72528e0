/*
 * Plays how popups come and go, as tweens on the target object. Opening and closing both begin
 * with ShowAtOnce, which stops what still plays and puts the target into its open state, so either
 * may interrupt the other. Play then sets the starting value and runs to the final one. Closing
 * also takes the input away before it plays, and gives it back after the caller's done.
 */
#include "ui/popup/popup_action.h"

#include "engine/anim/tween.h"
#include "engine/core/world.h"
#include "engine/ui/alpha_group.h"

namespace ui {
namespace {

using engine::Ease;
using engine::Object;
using engine::Tween;
using engine::Vec2;
using Type = PopupAction::ActionType;

// In the order of ActionType, because PrintSetting uses the number as the index.
constexpr std::string_view kNames[] = {"Fade",     "Scale", "ToLeft", "ToRight",
                                       "ToBottom", "ToTop", "Custom", "NONE"};
constexpr double kSeconds = 0.25;

engine::AlphaGroup& GroupOf(Object& target) {
    const engine::Ref<engine::AlphaGroup> group = target.Get<engine::AlphaGroup>();
    return group ? *group : target.Add<engine::AlphaGroup>();
}

// Where content comes from when it slides in.
struct Slide {
    Type type;
    bool upright;
    float side;  // of the area: 1 is right or up
    Ease opening;
};
// ToLeft starts at side 1, the right: in an area 1280 wide, content goes from x = 1280 to 0, and
// back to 1280 when it closes.
constexpr Slide kSlides[] = {{Type::ToLeft, false, 1, Ease::OutExpo},
                             {Type::ToRight, false, -1, Ease::OutExpo},
                             {Type::ToBottom, true, 1, Ease::OutExpo},
                             {Type::ToTop, true, -1, Ease::OutSine}};

const Slide* SlideOf(Type type) {
    const auto* found = std::find_if(std::begin(kSlides), std::end(kSlides),
                                     [&](const Slide& slide) { return slide.type == type; });
    return found == std::end(kSlides) ? nullptr : found;
}

// What closes lets presses through at once: they are meant for what lies below.
void TakePresses(Object& target, bool takes) {
    GroupOf(target).SetTakesInput(takes);
    GroupOf(target).SetSolid(takes);
}

// Changes only the axis of the slide; the other coordinate stays as it was.
void PutAside(Object& target, const Slide& slide, float distance) {
    Vec2 at = target.LocalPosition();
    (slide.upright ? at.y : at.x) = distance;
    target.SetLocalPosition(at);
}

}  // namespace

bool ParseSetting(std::string_view text, Type& setting) { return engine::ParseName(text, kNames, setting); }
std::string PrintSetting(Type setting) { return std::string(kNames[static_cast<size_t>(setting)]); }

void PopupAction::OpenPopupAction(engine::Ref<Object> target, Type type, Done done) const {
    if (!target) return;
    ShowAtOnce(*target, type);
    // For NONE, Play would wait and then call done, which an opening of that type must not do.
    if (type != Type::NONE) Play(*target, type, true, std::move(done));
}

void PopupAction::ClosePopupAction(engine::Ref<Object> target, Type type, Done done) const {
    if (!target) return;
    ShowAtOnce(*target, type);
    // This has to follow ShowAtOnce, which turns the input on again.
    TakePresses(*target, false);
    Play(*target, type, false, [target, done = std::move(done)] {
        if (done) done();
        // The target is checked again because done may have destroyed it.
        if (target) TakePresses(*target, true);
    });
}

void PopupAction::ShowAtOnce(Object& target, Type type) {
    // Stopped first, or a running tween would overwrite the values set below.
    Tween::StopAll(target);
    GroupOf(target).SetOpacity(1);
    TakePresses(target, true);
    // Only the type that changes scale or position resets it, so a fading target keeps its own.
    if (type == Type::Scale) target.SetScale(1);
    if (const Slide* slide = SlideOf(type)) PutAside(target, *slide, 0);
}

void PopupAction::Play(Object& target, Type type, bool open, Done done) const {
    engine::TweenOptions options{
        .seconds = kSeconds, .ease = Ease::OutSine, .clock = engine::CallClock::Real};
    options.done = std::move(done);
    if (type == Type::Fade) {
        // Set before the delay, or an opening popup would be fully visible for 0.1 seconds and
        // then vanish to fade in.
        GroupOf(target).SetOpacity(open ? 0 : 1);
        options.delay = 0.1;
        Animate(target, Tween::Fade(open ? 1 : 0), std::move(options));
    } else if (type == Type::Scale) {
        target.SetScale(open ? 0.1f : 1);
        options.delay = 0.08;
        if (open) options.ease = Ease::OutExpo;
        Animate(target, Tween::Scale(open ? 1 : 0), std::move(options));
    } else if (const Slide* slide = SlideOf(type)) {
        const Vec2 area = area_.Size();
        // In an area of 1280 by 720, ToRight gives -1280 and ToBottom gives 720.
        const float aside = slide->side * (slide->upright ? area.y : area.x);
        // Closing needs no start position: ShowAtOnce has already put the target at 0.
        if (open) PutAside(target, *slide, aside);
        if (open) options.ease = slide->opening;
        const float to = open ? 0 : aside;
        Animate(target, slide->upright ? Tween::LocalY(to) : Tween::LocalX(to), std::move(options));
    } else if (type == Type::NONE) {
        // Moves nothing, but brings done after the usual time. Custom matches no branch, so its
        // done is dropped.
        Animate(target, Tween::Pause(), std::move(options));
    }
}

}  // namespace ui
