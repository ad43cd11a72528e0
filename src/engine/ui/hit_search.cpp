/*
 * Finds what lies under a pointer and who reacts to it. FindHit goes through the shown canvases
 * from the last to the first, and HitSearch through each tree, children before their parent, until
 * a solid widget is hit. FindTaker then climbs from such an object to the first enabled widget
 * that takes the gesture.
 */
#include "engine/ui/hit_search.h"

#include <array>

#include "engine/ui/alpha_group.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

class HitSearch {
public:
    explicit HitSearch(Vec2 position) : position_(position) {}

    Object* Visit(Object& object, const Affine& parent_from_world, bool is_root = false) const {
        if (!object.ActiveInTree() || object.OutOfSight()) return nullptr;
        const Affine from_world = object.ToParent().Inverse() * parent_from_world;
        const Vec2 point = from_world.Apply(position_);
        bool hit = false;
        for (const auto& component : object.Components()) {
            const Role role = RoleOf(*component);
            // A canvas inside another is searched by FindHit as a root of its own.
            if (role.canvas && !is_root) return nullptr;
            // A disabled control still stops the pointer, so that a press on it doesn't reach what
            // lies behind.
            if (!role.widget || (!component->Enabled() && !role.control)) continue;
            const auto& widget = static_cast<const Widget&>(*component);
            if (role.group && !widget.Solid()) return nullptr;
            if (role.mask && !object.Area().Contains(point)) return nullptr;
            hit |= widget.Solid() && widget.Hits(point);
        }
        // The last child lies in front. Children are tried even where the point is outside this
        // object, since only a mask confines them.
        for (size_t i = object.ChildCount(); i-- > 0;)
            if (Object* front = Visit(object.Child(i), from_world)) return front;
        return hit ? &object : nullptr;
    }

private:
    const Vec2 position_;
};

// By the objects' numbers, which are never used again. One may take another's place: then that is visited
// again.
std::array<uint64_t, 4096> dead_ends;

// Numbers 904 and 5000 share place 904, so callers compare the whole number.
uint64_t& DeadEndAt(const Object& object) { return dead_ends[object.Id() % dead_ends.size()]; }

}  // namespace

bool DeadEnds::Has(const Object& object) {
    return DeadEndAt(object) == object.Id() && !object.LayoutTouched();
}
void DeadEnds::Add(const Object& object) { DeadEndAt(object) = object.Id(); }
void DeadEnds::Remove(const Object& object) {
    if (uint64_t& place = DeadEndAt(object); place == object.Id()) place = 0;
}

bool GroupsAllow(const Object* object, bool (Widget::*allows)() const) {
    for (; object; object = object->Parent()) {
        if (object->OutOfSight()) return false;
        if (const Ref<AlphaGroup> group = object->Get<AlphaGroup>(); group && !((*group).*allows)())
            return false;
    }
    return true;
}

Widget* FindTaker(Object* object, Gesture::Kind kind) {
    // Asked from the hit object, so groups between it and the taker count too.
    if (!GroupsAllow(object, &Widget::TakesInput)) return nullptr;
    return FindAbove(object, [&](Widget& widget) { return widget.Takes(kind); });
}

Object* FindHit(Vec2 position) {
    const HitSearch search(position);
    std::vector<Ref<UiCanvas>> canvases = UiCanvas::AllShown();
    for (size_t i = canvases.size(); i-- > 0;) {
        Object& root = canvases[i]->GetObject();
        // Visit sees only the groups from the root downwards; those above a nested canvas are
        // asked here.
        if (!GroupsAllow(root.Parent(), &Widget::Solid)) continue;
        const Affine from_world = root.Parent() ? root.Parent()->ToWorld().Inverse() : Affine();
        if (Object* front = search.Visit(root, from_world, true)) return front;
    }
    return nullptr;
}

}  // namespace engine
