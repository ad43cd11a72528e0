// What a player can see and reach, as opposed to what is merely active: a table in the background is active,
// at opacity 0.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/world.h"

namespace client {

// Visits the objects in sight, from the back to the front, until `visit` answers true.
bool WalkInSight(const std::function<bool(engine::Object&)>& visit);

// By a name or path as UiDriver knows them. Of several, the one in front that can be pressed is preferred.
engine::Object* FindInSight(std::string_view path);
bool SeesText(std::string_view text);
// Whether an object of that name, or with a component of that class, is there.
bool ShowsScreen(const engine::World& world, const std::string& name);

// Whether a pointer at the object's centre hits it, and it takes input.
bool CanBePressed(const engine::Object& object);
engine::Vec2 PixelOf(const engine::Object& object);  // its centre, from the screen's upper left corner

}  // namespace client
