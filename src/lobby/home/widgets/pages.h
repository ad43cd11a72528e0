/*
 * Empties a pager: destroys its pages from the front, then rebuilds it without any.
 */
#pragma once

#include "engine/lists/swipe_pager.h"
#include "engine/ui/layout.h"

namespace lobby {

inline void RemovePages(engine::SwipePager& pager) {
    engine::Object& pages = pager.GetObject();
    while (pages.ChildCount() > 0) pages.Child(0).Destroy();
    pager.Rebuild();
}

}  // namespace lobby
