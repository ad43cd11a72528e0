// Which objects stop a pointer, and which widgets then take what it does.
#pragma once
#include "engine/ui/gesture.h"

namespace engine {

class Component;
class Widget;

// The frontmost object with a solid widget at a place of the world.
Object* FindHit(Vec2 position);

// What a component is to a pointer, if anything.
struct PointerRole {
    bool widget = false;
    bool control = false;  // stops pointers even when it is switched off
    bool group = false;    // is no target of its own
    bool mask = false;
    bool item = false;  // see ShownItem; no widget
};
PointerRole RoleOf(const Component& component);

// Whether all groups around an object let pointers stop there, or use what is there.
bool GroupsAllow(const Object* object, bool (Widget::*allows)() const);

// From the object upwards.
template <class Test>
Widget* FindAbove(Object* object, const Test& test);
Widget* FindTaker(Object* object, Gesture::Kind kind);

}  // namespace engine

#include "engine/ui/widget.h"

namespace engine {

template <class Test>
Widget* FindAbove(Object* object, const Test& test) {
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            if (RoleOf(*component).widget)
                if (auto& widget = static_cast<Widget&>(*component); widget.Enabled() && test(widget))
                    return &widget;
    return nullptr;
}

}  // namespace engine
