/*
 * Answers what a component is by its exact class, running the slow casts of FindRole only when the
 * class isn't in a fixed table.
 */
#include "engine/ui/role.h"

#include <array>
#include <typeinfo>

#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/container.h"
#include "engine/ui/mask.h"
#include "engine/ui/shown_item.h"
#include "engine/ui/text.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

struct KnownRole {
    const std::type_info* type = nullptr;
    Role role;
};
constinit std::array<KnownRole, 1024> known_roles;

template <class T>
bool Is(const Component& component) {
    return dynamic_cast<const T*>(&component) != nullptr;
}

[[gnu::noinline]] Role FindRole(const Component& component) {  // inside, it would slow down all other calls
    // The order must be that of the fields in Role, since they are filled by position.
    return {Is<Widget>(component),    Is<Control>(component),  Is<AlphaGroup>(component),
            Is<Mask>(component),      Is<UiCanvas>(component), Is<Text>(component),
            Is<Container>(component), Is<Cell>(component),     Is<ShownItem>(component)};
}

}  // namespace

Role RoleOf(const Component& component) {
    const std::type_info* const type = &typeid(component);
    // Types whose addresses lie 1024 alignments apart share a slot.
    KnownRole& known =
        known_roles[reinterpret_cast<uintptr_t>(type) / alignof(std::type_info) % known_roles.size()];
    // On a clash the newer type takes the slot, and the other is worked out again when next asked
    // for.
    if (known.type != type) known = {type, FindRole(component)};
    return known.role;
}

}  // namespace engine
