/*
 * Stands in for a phone's screen by swapping the world's width and height.
 */
#include "client/game/phone_screen.h"

#include "engine/core/world.h"

namespace client {

engine::Vec2 PhoneScreen::Size() { return engine::World::Get().ScreenSize(); }
engine::Rect PhoneScreen::SafeArea() { return {0, 0, Size().x, Size().y}; }

void PhoneScreen::Turn(Orientation wanted) {
    held_ = wanted;
    const engine::Vec2 size = Size();
    const bool shall_lie = wanted == Orientation::Landscape;
    // A window already wide isn't turned and lies_ stays false, so a later wish for portrait
    // leaves it wide.
    if (lies_ == shall_lie || (shall_lie && size.x > size.y)) return;
    lies_ = shall_lie;
    engine::World::Get().SetScreenSize({size.y, size.x});
}

}  // namespace client
