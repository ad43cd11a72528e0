// What the SDK's modules remember while the program runs.
#pragma once
#include <map>
#include <memory>
#include <typeindex>

#include "engine/core/service.h"

namespace orvane {

class Keeper : public engine::Component {
public:
    template <class State>
    State& Get() {
        std::shared_ptr<void>& kept = states_[typeid(State)];
        if (!kept) kept = std::make_shared<State>();
        return *static_cast<State*>(kept.get());
    }

private:
    std::map<std::type_index, std::shared_ptr<void>> states_;
};

// One of each type. It ends with the engine's world, so that each test starts anew.
template <class State>
State& Kept() {
    return engine::Service<Keeper>::Get()->Get<State>();
}

}  // namespace orvane
