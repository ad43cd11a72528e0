#pragma once
#include "engine/core/component.h"

namespace ui {

// Keeps copies of one template as its children. Free copies are inactive and stand first; copies in use stand
// last.
//
// Most screens need no more than World::Get().pools. This pool can also be filled in advance, and limited.
class ObjectPool : public engine::Component {
public:
    // Nothing when no copy is free and the pool may not grow.
    engine::Ref<engine::Object> AllocPooledObject();
    void DeallocPooledObject(engine::Object& copy);
    // Frees all copies, or destroys them.
    void ClearAllPooledObjects(bool destroy);

    void OnCreated() override;

private:
    friend class ObjectPoolAdder;
    engine::Object& AddCopy();
    bool IsFilled() const { return std::ssize(GetObject().Children()) >= targetAmount; }

    std::string pooledObjectName = "pooled";  // the name of a free copy; not the template's
    std::string goPrefab;                     // the name of the layout that copies are built from
    int targetAmount = 0;                     // so many copies are made in advance
    bool willGrow = true;
    EXPOSE(ObjectPool, pooledObjectName, goPrefab, targetAmount, willGrow)
};

// On a pool's object, it fills the pool by one copy a frame, so that a large pool costs no long frame.
class ObjectPoolAdder : public engine::Component {
public:
    void OnFrame() override;
    EXPOSE(ObjectPoolAdder)
};

}  // namespace ui
