#pragma once

#include <vector>

#include "engine/core/event.h"
#include "slots/framework/info/test_action.h"

namespace devtools {

using slots::TestActionInfo;

// All that a developer can do at run time, by id. Whoever adds an action takes it out again.
class TestActionSystem {
public:
    static TestActionSystem& Instance();

    void Add(const TestActionInfo& info);  // an id that is taken changes nothing
    void Remove(const std::string& id);
    void Remove(const TestActionInfo& info) { Remove(info.ID); }
    const std::vector<TestActionInfo>& GetInfoList() const { return infos; }  // in the order of adding

    engine::Event<const TestActionInfo&> OnAdd, OnRemove;

private:
    std::vector<TestActionInfo> infos;
};

// Adds the actions of an object and all below it, for as long as it lives: those of its TestAction
// components.
class TestActionsOfObject : public engine::Component {
public:
    void Add(const TestActionInfo& info);
    void AddAllBelow(engine::Object& object);
    void OnDestroyed() override;

private:
    std::vector<std::string> added;
    EXPOSE(TestActionsOfObject)
};

}  // namespace devtools
