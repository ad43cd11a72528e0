/*
 * Moves the object below the world's service root on creation, with its local place kept.
 */
#include "studio/dont_destroy_object.h"

#include "engine/core/world.h"

namespace studio {

void QNDontDestroyObject::OnCreated() {
    GetObject().SetParent(engine::World::Get().ServiceRoot(), engine::Keep::LocalPlace);
}

}  // namespace studio
