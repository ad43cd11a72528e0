// Which objects stop a pointer, and which widgets then take what it does.
#pragma once
#include "engine/ui/gesture.h"

namespace engine {

class Component;
class Widget;

// The frontmost object with a solid widget at a place of the world.
Object* FindHit(Vec2 position);

// Most of what is shown stops no pointer, and nothing below it does. Whoever looks often notes that, and
// needn't go there again before the layout step finds it touched, as by all that is added, activated or made
// solid below it.
class DeadEnds {
public:
    static bool Has(const Object& object);
    static void Add(const Object& object);
    static void Remove(const Object& object);
};

// Whether all groups around an object let pointers stop there, or use what is there.
bool GroupsAllow(const Object* object, bool (Widget::*allows)() const);

// From the object upwards.
template <class Test>
Widget* FindAbove(Object* object, const Test& test);
Widget* FindTaker(Object* object, Gesture::Kind kind);

}  // namespace engine

#include "engine/ui/role.h"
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
