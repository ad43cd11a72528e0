#include "engine/ui/hit_search.h"

#include <typeinfo>
#include <unordered_map>

#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/mask.h"
#include "engine/ui/shown_item.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

class HitSearch {
public:
    explicit HitSearch(Vec2 position) : position_(position) {}

    Object* Visit(Object& object, const Affine& parent_from_world) const {
        if (!object.ActiveInTree() || object.OutOfSight()) return nullptr;
        const Affine from_world = object.ToParent().Inverse() * parent_from_world;
        const Vec2 point = from_world.Apply(position_);
        bool hit = false;
        for (const auto& component : object.Components()) {
            const PointerRole role = RoleOf(*component);
            if (!role.widget || (!component->Enabled() && !role.control)) continue;
            const auto& widget = static_cast<const Widget&>(*component);
            if (role.group && !widget.Solid()) return nullptr;
            if (role.mask && !object.Area().Contains(point)) return nullptr;
            hit |= widget.Solid() && widget.Hits(point);
        }
        for (size_t i = object.ChildCount(); i-- > 0;)
            if (!object.Child(i).Get<UiCanvas>())
                if (Object* front = Visit(object.Child(i), from_world)) return front;
        return hit ? &object : nullptr;
    }

private:
    const Vec2 position_;
};

}  // namespace

PointerRole RoleOf(const Component& component) {
    // By class: a cast takes ten times as long, and each frame asks thousands.
    static std::unordered_map<const std::type_info*, PointerRole> roles;
    const auto [known, is_new] = roles.try_emplace(&typeid(component));
    if (is_new)
        known->second = {dynamic_cast<const Widget*>(&component) != nullptr,
                         dynamic_cast<const Control*>(&component) != nullptr,
                         dynamic_cast<const AlphaGroup*>(&component) != nullptr,
                         dynamic_cast<const Mask*>(&component) != nullptr,
                         dynamic_cast<const ShownItem*>(&component) != nullptr};
    return known->second;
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
    if (!GroupsAllow(object, &Widget::TakesInput)) return nullptr;
    return FindAbove(object, [&](Widget& widget) { return widget.Takes(kind); });
}

Object* FindHit(Vec2 position) {
    const HitSearch search(position);
    std::vector<Ref<UiCanvas>> canvases = UiCanvas::AllShown();
    for (size_t i = canvases.size(); i-- > 0;) {
        Object& root = canvases[i]->GetObject();
        if (!GroupsAllow(root.Parent(), &Widget::Solid)) continue;
        const Affine from_world = root.Parent() ? root.Parent()->ToWorld().Inverse() : Affine();
        if (Object* front = search.Visit(root, from_world)) return front;
    }
    return nullptr;
}

}  // namespace engine
