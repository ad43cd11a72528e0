/*
 * Keeps one pool of reusable copies for each template id. Take hands out a parked copy or clones
 * the template, and marks a clone with a Pooled component, by which Return finds the pool again.
 * The references to templates and copies are weak, so both may be destroyed elsewhere.
 */
#include "engine/core/pools.h"

#include "engine/core/world.h"

namespace engine {
namespace {

// Tells which template a copy came from.
class Pooled : public Component {
public:
    uint64_t original = 0;
    bool parked = false;
    EXPOSE(Pooled)
};

}  // namespace

Object& Pools::Take(const Object& original, Object& parent) {
    const auto [place, is_new] = pools_.try_emplace(original.Id());
    Pool& pool = place->second;
    // Must come before the cleanup, which would erase the new entry while its original is still
    // empty.
    pool.original = original;
    if (is_new) ForgetLostTemplates();  // at each call, that would take longer than the copy
    while (!pool.parked.empty()) {
        const Ref<Object> copy = std::move(pool.parked.back());
        pool.parked.pop_back();
        // A parked copy may have been destroyed in the meantime.
        if (!copy) continue;
        copy->Get<Pooled>()->parked = false;
        copy->SetPlace(original.Place());
        copy->SetActive(original.Active());
        copy->SetParent(parent, Keep::LocalPlace);
        return *copy;
    }
    Object& copy = original.Clone(parent);
    copy.Add<Pooled>().original = original.Id();
    return copy;
}

void Pools::Return(Object& copy) {
    const Ref<Pooled> pooled = copy.Get<Pooled>();
    // An object without Pooled looks up 0, so no template may have that id.
    const auto pool = pools_.find(pooled ? pooled->original : 0);
    if (pool == pools_.end()) return copy.Destroy();
    // Marked before anything else runs, so that a nested or second return can't park the copy
    // twice.
    if (std::exchange(pooled->parked, true)) return;
    for (const auto& component : copy.GetAllBelow<Component>(true)) component->CancelCalls();
    copy.SetParent(World::Get().Detached(), Keep::LocalPlace);
    pool->second.parked.push_back(copy);
    // Comes last, so a listener that calls Take can already get this copy.
    Returned.Raise(copy);
}

void Pools::ForgetLostTemplates() {
    std::erase_if(pools_, [](const auto& entry) {
        if (entry.second.original) return false;
        for (const Ref<Object>& copy : entry.second.parked)
            if (copy) copy->Destroy();
        return true;
    });
}

}  // namespace engine
