#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/ref.h"

namespace engine {

class Object;

// Copies of templates that are used again instead of being destroyed: flying chips, symbols, rows of lists.
// The world has one: World::Get().pools.
class Pools {
public:
    // The copy that was returned last, or a new one; placed and as active as the template.
    Object& Take(const Object& original, Object& parent);
    // Hides the copy and ends its delayed calls and tweens, also those of its children. What is parked
    // already stays so, and what no pool made is destroyed.
    void Return(Object& copy);
    Event<Object&> Returned;

private:
    struct Pool {
        Ref<const Object> original;
        std::vector<Ref<Object>> parked;
    };
    void ForgetLostTemplates();

    std::unordered_map<uint64_t, Pool> pools_;  // by the template's id
};

}  // namespace engine
