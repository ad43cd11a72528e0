#pragma once

#include <string>
#include <vector>

#include "devtools/actions/test_action_system.h"
#include "devtools/frame/developer_key.h"
#include "devtools/frame/developer_tools_contents.h"

namespace devtools {

// The test actions, one category at a time. The category that was used last is a key of its own.
class TestActionContents : public DeveloperToolsContents {
public:
    void Initialize() override;
    void SetCategory(const std::string& category);

private:
    void OnAddHandler(const TestActionInfo& info);
    void OnRemoveHandler(const TestActionInfo& info);
    std::vector<std::string> Categories() const;  // in the order in which they came
    void ShowKeys();
    void Perform(const std::string& id);

    engine::Ref<engine::Object> categoryRoot, actionItemRoot, emptyNotice;
    engine::Ref<DeveloperKey> recentCategory;
    std::string currentCategoryName, recentCategoryName;  // empty: none
    EXPOSE(TestActionContents, categoryRoot, actionItemRoot, emptyNotice, recentCategory)
};

}  // namespace devtools
