#pragma once

#include "engine/core/world.h"

namespace engine {

// A component that exists once and survives scene changes: the one that a scene brings along, or else made on
// first use. Once the program is quitting, there is none any more.
template <class T>
class Service {
public:
    static Ref<T> Get() {
        World& world = World::Get();
        if (world.Quitting()) return {};
        if (known_) return known_;
        known_ = world.FindFirst<T>();
        if (known_)
            known_->GetObject().SetParent(world.ServiceRoot(), Keep::LocalPlace);
        else
            known_ = world.ServiceRoot().AddChild("(singleton) " + ShortName(typeid(T))).template Add<T>();
        return known_;
    }
    // Without making it.
    static bool Exists() { return known_ && !World::Get().Quitting(); }
    // The component stays; the next Get looks for one again.
    static void Forget() { known_ = {}; }

private:
    inline static Ref<T> known_;
};

}  // namespace engine
