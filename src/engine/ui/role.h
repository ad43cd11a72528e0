#pragma once

#include "engine/core/component.h"

namespace engine {

// What a component is to the frames and to pointers, by its class: they ask thousands each time, and casts
// take a hundred times as long.
struct Role {
    bool widget : 1 = false;
    bool control : 1 = false;  // stops pointers even when it is switched off
    bool group : 1 = false;    // is no target of its own
    bool mask : 1 = false;
    bool canvas : 1 = false;
    bool text : 1 = false;
    bool container : 1 = false;
    bool cell : 1 = false;
    bool item : 1 = false;  // see ShownItem; no widget
};
Role RoleOf(const Component& component);

// The first component of an object that has a role, or nothing.
template <class T>
T* FindByRole(const Object& object, bool (*has)(Role)) {
    for (const auto& component : object.Components())
        if (has(RoleOf(*component))) return static_cast<T*>(component.get());
    return nullptr;
}

}  // namespace engine
