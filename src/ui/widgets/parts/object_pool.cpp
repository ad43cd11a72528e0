/*
 * A copy's name marks it as free or in use. Taking one renames it, moves it last and activates it;
 * giving it back renames it, deactivates it and moves it first.
 */
#include "ui/widgets/parts/object_pool.h"

#include "engine/ui/layout.h"

namespace ui {

using engine::Object;
using engine::Ref;

void ObjectPool::OnCreated() {
    // Children already in the layout become free copies and count: with targetAmount 10 and 3 of
    // them, 7 more are needed.
    ClearAllPooledObjects(false);
    if (GetObject().Get<ObjectPoolAdder>()) return;
    while (!IsFilled()) AddCopy();
}

// The copy is free.
Object& ObjectPool::AddCopy() {
    Object& copy = *engine::Layouts::Build(goPrefab, GetObject(), false);
    DeallocPooledObject(copy);
    return copy;
}

Ref<Object> ObjectPool::AllocPooledObject() {
    // Free copies stand first, so the first child alone tells whether there is one.
    const bool has_free = GetObject().ChildCount() > 0 && GetObject().Child(0).Name() == pooledObjectName;
    if (!has_free && !willGrow) return {};
    Object& copy = has_free ? GetObject().Child(0) : AddCopy();
    copy.SetName(goPrefab);
    copy.SetAsLast();
    copy.SetActive(true);
    return copy;
}

void ObjectPool::DeallocPooledObject(Object& copy) {
    copy.SetName(pooledObjectName);
    copy.SetActive(false);
    copy.SetAsFirst();
}

void ObjectPool::ClearAllPooledObjects(bool destroy) {
    std::vector<Ref<Object>> copies;
    // Gathered first, since destroying a copy may change the list of children.
    for (const auto& child : GetObject().Children()) copies.push_back(child.get());
    for (const Ref<Object>& copy : copies) {
        copy->SetName(pooledObjectName);
        copy->SetActive(false);
        if (destroy) copy->Destroy();
    }
}

void ObjectPoolAdder::OnFrame() {
    const Ref<ObjectPool> pool = GetObject().Get<ObjectPool>();
    if (!pool || pool->IsFilled()) return Destroy();
    pool->AddCopy();
}

}  // namespace ui
