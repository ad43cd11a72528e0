/*
 * Works the shown screens by object names, much as a player would: a name is looked up, the centre
 * of the object found is turned into a pixel, and events are fed to ui_.input there. Find goes
 * through FindAll, which lays out the canvases first, so that positions are current. A name that
 * isn't found, a press that can't reach its object and typing without a focus throw a
 * std::runtime_error with the reason.
 */
#include "engine/ui/driver.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/ui/container.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "engine/ui/ui_canvas.h"

namespace engine {

std::vector<Object*> UiDriver::FindAll(std::string_view name) {
    const size_t slash = name.find('/');
    const std::string_view first = name.substr(0, slash);
    std::vector<Object*> found;
    const auto collect = [&found](Object& root, std::string_view wanted) {
        root.Walk(
            [&](Object& object) {
                if (object.Name() == wanted && object.InSight()) found.push_back(&object);
                return false;
            },
            false);
    };
    for (const Ref<UiCanvas>& canvas : UiCanvas::AllShown()) {
        LayOut(canvas->GetObject());
        collect(canvas->GetObject(), first);
    }
    while (name.find('/') != name.npos) {
        name.remove_prefix(name.find('/') + 1);
        // found is emptied before collect fills it again, since adding to the list being walked
        // would break the loop. For "Shop/Buy", what lies below each Shop is searched for Buy, not
        // just its direct children.
        for (Object* above : std::exchange(found, {}))
            for (const auto& child : above->Children()) collect(*child, name.substr(0, name.find('/')));
    }
    return found;
}

Vec2 UiDriver::PixelOf(const Object& object) const {
    const Vec2 world = object.ToWorld().Apply(object.Area().Centre());
    const Vec2 screen = world_.ScreenSize();
    // World positions count from the middle of the screen upwards, pixels from the upper left
    // corner downwards: on 800 by 600, (100, 50) becomes (500, 250).
    return {world.x + screen.x / 2, screen.y / 2 - world.y};
}

bool UiDriver::Reaches(const Object& object) const {
    const Ref<Object> hit = ui_.input.HitTest(object.ToWorld().Apply(object.Area().Centre()));
    // Either way round counts: the hit may be a text on the object, or the object may be a text on
    // the button that is hit.
    return hit && (hit->IsBelow(object) || object.IsBelow(*hit));
}

Object& UiDriver::Find(std::string_view name) {
    const std::vector<Object*> all = FindAll(name);
    if (all.empty()) throw std::runtime_error(fmt::format("nothing named {} is shown", name));
    const auto reachable = std::find_if(all.rbegin(), all.rend(), [&](Object* o) { return Reaches(*o); });
    // With none reachable the last one found is returned all the same, which is enough for TextOf;
    // Press therefore checks again.
    return reachable == all.rend() ? *all.back() : **reachable;
}

bool UiDriver::Shows(std::string_view name) { return !FindAll(name).empty(); }

void UiDriver::Feed(PointerEvent::Kind kind, Vec2 pixel, Vec2 wheel) {
    PointerEvent event;
    event.kind = kind;
    event.position = pixel;
    event.wheel = wheel;
    ui_.input.Feed(event);
}

void UiDriver::Press(std::string_view name) {
    Object& object = Find(name);
    if (!Reaches(object)) {
        const Ref<Object> hit = ui_.input.HitTest(object.ToWorld().Apply(object.Area().Centre()));
        throw std::runtime_error(fmt::format(
            "{} can't be pressed: {}", name,
            hit ? "it lies behind " + hit->Name() : "pointers go through it, or it lies outside the screen"));
    }
    // Worked out once, so that the release falls on the same spot even if the press moves the
    // object.
    const Vec2 pixel = PixelOf(object);
    ui_.input.SeeAll();
    Feed(PointerEvent::Kind::Press, pixel);
    Feed(PointerEvent::Kind::Release, pixel);
}

void UiDriver::Type(std::string_view text, std::string_view name) {
    if (!name.empty()) Press(name);
    if (!ui_.input.Focus()) throw std::runtime_error("nothing that takes text has the focus");
    ui_.input.Feed(TextEvent{std::string(text)});
}

void UiDriver::PressKey(Key key) {
    ui_.input.Feed(KeyEvent{key, true});
    ui_.input.Feed(KeyEvent{key, false});
}

void UiDriver::Drag(std::string_view name, Vec2 by) {
    Object& object = Find(name);
    const Vec2 from = PixelOf(object);
    const float unit = object.GetAbove<UiCanvas>()->PixelScale();
    Feed(PointerEvent::Kind::Press, from);
    constexpr int kSteps = 4;
    // The distance is in canvas units with y upwards: with {0, 100} and a scale of 2, the moves
    // lie 50, 100, 150 and 200 pixels above the start.
    for (int i = 1; i <= kSteps; ++i)
        Feed(PointerEvent::Kind::Move, from + Vec2{by.x, -by.y} * (unit * static_cast<float>(i) / kSteps));
    Feed(PointerEvent::Kind::Release, from + Vec2{by.x, -by.y} * unit);
}

void UiDriver::Wheel(std::string_view name, float notches) {
    Feed(PointerEvent::Kind::Wheel, PixelOf(Find(name)), {0, notches});
}

std::string UiDriver::TextOf(std::string_view name) {
    std::string all;
    Find(name).Walk(
        [&](Object& object) {
            const Ref<Text> text = object.Get<Text>();
            const Ref<InputField> field = object.Get<InputField>();
            const std::string& own = text ? text->Get() : field ? field->Get() : object.Name();
            // The name only gives own something to refer to where there is neither a text nor a
            // field; it isn't added.
            if ((text || field) && !own.empty()) all += (all.empty() ? "" : " ") + own;
            return false;
        },
        false);
    return all;
}

bool UiDriver::ShowsText(std::string_view wanted) {
    // A part of one text is enough, but it can't span two. Unlike TextOf, this doesn't look into
    // input fields, and it runs no layout.
    for (const Ref<UiCanvas>& canvas : UiCanvas::AllShown())
        for (const Ref<Text>& text : canvas->GetObject().GetAllBelow<Text>())
            if (text->Get().find(wanted) != std::string::npos && text->GetObject().InSight()) return true;
    return false;
}

}  // namespace engine
