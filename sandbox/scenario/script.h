#pragma once

#include <algorithm>
#include <functional>
#include <list>
#include <optional>

#include "engine/data/json.h"
#include "sandbox/server/clock.h"

namespace sandbox {

class World;

// What is to happen the next time, or every time, that something with this key comes along.
template <class Key, class What>
class Planned {
public:
    // What happens once comes first, in its order; of what is for always the latest holds.
    void Add(Key key, What what, bool always) {
        const auto place = std::ranges::find(plans_, true, &Plan::always);
        plans_.insert(place, {std::move(key), std::move(what), always});
    }
    void Cancel(const Key& key) {
        plans_.remove_if([&](const Plan& plan) { return plan.key == key; });
    }
    const What* Next(const Key& key) const {
        for (const Plan& plan : plans_) {
            if (plan.key == key) return &plan.what;
        }
        return nullptr;
    }
    // The next one, which is then done with unless it is for always.
    std::optional<What> Take(const Key& key) {
        const auto plan = std::find_if(plans_.begin(), plans_.end(), [&](auto& p) { return p.key == key; });
        if (plan == plans_.end()) return {};
        if (plan->always) return plan->what;
        What what = std::move(plan->what);
        plans_.erase(plan);
        return what;
    }

private:
    struct Plan {
        Key key;
        What what;
        bool always;
    };
    std::list<Plan> plans_;
};

// A packet on its way to the client.
struct PacketChange {
    std::optional<int32_t> code;  // in place of doing what was asked
    engine::Json fields;          // of the packet, by name; null changes none
    Clock::Duration delay{0};     // everything behind it waits too
    bool never = false;
};

// A reply of the web server.
struct WebChange {
    std::optional<int> status;
    std::optional<std::string> body;
    engine::Json fields;
    Clock::Duration delay{0};
};

using Action = std::function<void(World&)>;

// What scenarios have set up.
struct Script {
    Planned<uint32_t, PacketChange> packets;  // by the id of the packet to the client
    Planned<uint32_t, Action> requests;       // by the request's id: what happens when it arrives
    Planned<std::string, WebChange> web;      // by path
    int until_refusal = 0;                    // the request that comes as this one is refused; 0: none
    uint32_t refused = 0;                     // the request that this has met
};

}  // namespace sandbox
