/*
 * Attaches components and finds them by type: on one object, up its parents or down its subtree.
 * Matching goes by dynamic_cast, so asking for a base class also finds components derived from it.
 * The searches downward share one depth-first walk, which ends as soon as its visitor returns
 * true.
 */
#pragma once

// The templates of object.h, which need to know Component.
#include "engine/core/component.h"

namespace engine {

template <class T>
T& Object::Add() {
    static_assert(std::is_base_of_v<Component, T>);
    return static_cast<T&>(Attach(std::make_unique<T>(), Exposed::HooksOf<T>()));
}

template <class T>
Ref<T> Object::Get() const {
    for (const auto& component : components_)
        if (T* found = dynamic_cast<T*>(component.get())) return found;
    return {};
}

template <class T>
Ref<T> Object::GetAbove() const {
    for (const Object* object = this; object; object = object->parent_)
        if (Ref<T> found = object->Get<T>()) return found;
    return {};
}

template <class Visit>
bool Object::Walk(const Visit& visit, bool also_inactive) {
    // An inactive object hides its whole subtree here, since its children aren't visited either.
    if (!also_inactive && !active_in_tree_) return false;
    if (visit(*this)) return true;
    // By index, with the size read anew each time, so that a visitor may add children without
    // breaking the loop.
    for (size_t i = 0; i < children_.size(); ++i)
        if (children_[i]->Walk(visit, also_inactive)) return true;
    return false;
}

template <class T>
Ref<T> Object::GetBelow(bool also_inactive) const {
    Ref<T> found;
    // The assignment keeps the match, and its truth value ends the walk.
    const_cast<Object*>(this)->Walk([&](Object& o) { return bool(found = o.Get<T>()); }, also_inactive);
    return found;
}

template <class T>
std::vector<Ref<T>> Object::GetAllBelow(bool also_inactive) const {
    std::vector<Ref<T>> all;
    const_cast<Object*>(this)->Walk(
        [&](Object& object) {
            for (const auto& component : object.components_)
                if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
            // Never ends the walk, so two matches on one object are both collected.
            return false;
        },
        also_inactive);
    return all;
}

template <class T>
T* FindTarget(Object& node) {
    if constexpr (std::is_same_v<T, Object>)
        return &node;
    else
        return node.Get<T>().Get();
}

template <class T>
const ClassInfo* TargetClass() {
    if constexpr (std::is_base_of_v<Component, T>)
        return &Exposed::ClassOf<T>();
    else
        return nullptr;
}

}  // namespace engine
