#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace slots {

// Something that a developer can do at run time, from the overlay.
struct TestActionInfo {
    std::string ID, Category, Name, Description;
    std::function<void()> Action;
};

// The test actions of a machine, or of a part of it. Whoever owns them fills the list.
class TestAction : public engine::Component {
public:
    std::string category;
    std::vector<TestActionInfo> actions;
    EXPOSE(TestAction, category)
};

}  // namespace slots
