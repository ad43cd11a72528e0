/*
 * Finds objects by name and taps them by feeding press and release events to the engine's input.
 * The public presses all end in Tap, and where they return false nothing was fed. Find picks among
 * several matches by chance, from the seeded generator.
 */
#include "tests/table/whole/player/fingers.h"

#include "client/command_line/sight.h"
#include "engine/ui/ui.h"

namespace table {
namespace {

using engine::PointerEvent;

void Tap(engine::Vec2 pixel) {
    for (const auto kind : {PointerEvent::Kind::Press, PointerEvent::Kind::Release}) {
        PointerEvent event;
        event.kind = kind;
        event.position = pixel;
        engine::Ui::Get().input.Feed(event);
    }
}

}  // namespace

engine::Object* Fingers::Find(Object& area, std::string_view name) {
    std::vector<Object*> found;
    const auto note = [&](Object& object) {
        if (object.Name() == name && client::CanBePressed(object)) found.push_back(&object);
        return false;
    };
    area.Walk(note, false);
    return found.empty() ? nullptr : OneOf(found);
}

bool Fingers::Press(Object& object) {
    if (!object.ActiveInTree() || !client::CanBePressed(object)) return false;
    const engine::Vec2 pixel = client::PixelOf(object);
    Tap(pixel);
    // The pixel was taken before the first tap, so the second lands on the same spot even if the
    // first has moved or closed the object.
    if (doubles) Tap(pixel);
    return true;
}

bool Fingers::Press(Object& area, std::string_view name) {
    Object* object = Find(area, name);
    return object && Press(*object);
}

bool Fingers::PressAnywhere(std::string_view name) {
    Object* object = client::FindInSight(name);
    return object && Press(*object);
}

bool Fingers::Slide(Object& area, std::string_view name) {
    const Object* slider = Find(area, name);
    if (!slider) return false;
    // On a slider 200 wide the tap lies at most 98 to either side of the slider's own pixel.
    const float along = std::uniform_real_distribution(-0.49f, 0.49f)(random_);
    Tap(client::PixelOf(*slider) + engine::Vec2{along * slider->Area().w, 0});
    return true;
}

}  // namespace table
