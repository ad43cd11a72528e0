/*
 * Shows the registered test actions as keys, one category at a time. TestActionSystem owns the
 * actions; this page keeps only the chosen and the last used category and follows the OnAdd and
 * OnRemove events. Every change ends in ShowKeys, which builds both groups of keys afresh. A press
 * on an action leads to Perform, which also stores the category for the next start.
 */
#include "devtools/actions/test_action_contents.h"

#include "engine/store/preferences.h"

namespace devtools {

constexpr char KEY_RECENT_CATEGORY_NAME[] = "key_recent_category_name";

// The loop ends only because Destroy lowers ChildCount at once; with a delayed removal it would
// run forever.
static void Empty(engine::Object& root) {
    while (root.ChildCount() > 0) root.Child(0).Destroy();
}

void TestActionContents::Initialize() {
    recentCategoryName = engine::StoredPreferences().GetText(KEY_RECENT_CATEGORY_NAME);
    // The name is read at the press, so the key follows what Perform remembers later.
    recentCategory->SetPress([this] { SetCategory(recentCategoryName); });
    TestActionSystem& actions = TestActionSystem::Instance();
    // Actions that were added earlier raise no event any more, so they pass through the handler
    // here.
    for (const TestActionInfo& info : actions.GetInfoList()) OnAddHandler(info);
    actions.OnAdd.Add(this, &TestActionContents::OnAddHandler);
    actions.OnRemove.Add(this, &TestActionContents::OnRemoveHandler);
    // With an empty list no handler has run, and this call is what brings up emptyNotice.
    ShowKeys();
}

void TestActionContents::OnAddHandler(const TestActionInfo& info) {
    // If B was used last and actions come in the order A, C, B, the page opens on A, stays there
    // at C and moves to B.
    if (currentCategoryName.empty() || info.Category == recentCategoryName)
        currentCategoryName = info.Category;
    ShowKeys();
}

void TestActionContents::OnRemoveHandler(const TestActionInfo&) {
    const std::vector<std::string> left = Categories();
    // The event comes after the erasure, so a category whose last action went is already missing
    // here.
    if (std::ranges::find(left, currentCategoryName) == left.end())
        currentCategoryName = left.empty() ? std::string() : left.front();
    ShowKeys();
}

void TestActionContents::SetCategory(const std::string& category) {
    currentCategoryName = category;
    ShowKeys();
}

std::vector<std::string> TestActionContents::Categories() const {
    std::vector<std::string> names;
    for (const TestActionInfo& info : TestActionSystem::Instance().GetInfoList())
        if (std::ranges::find(names, info.Category) == names.end()) names.push_back(info.Category);
    return names;
}

void TestActionContents::ShowKeys() {
    const std::vector<std::string> categories = Categories();
    Empty(*categoryRoot);
    for (const std::string& name : categories)
        DeveloperKey::Make(*categoryRoot, name, [this, name] {
            SetCategory(name);
        }).SetOn(name == currentCategoryName);

    Empty(*actionItemRoot);
    for (const TestActionInfo& info : TestActionSystem::Instance().GetInfoList())
        if (info.Category == currentCategoryName)
            DeveloperKey::Make(*actionItemRoot, info.Name, [this, id = info.ID] { Perform(id); });

    // The stored name may come from an earlier run and have no actions in this one.
    const bool known = std::ranges::find(categories, recentCategoryName) != categories.end();
    recentCategory->GetObject().SetActive(known);
    recentCategory->SetLabel("Last used: " + recentCategoryName);
    recentCategory->SetOn(recentCategoryName == currentCategoryName);
    if (emptyNotice) emptyNotice->SetActive(categories.empty());
}

// The category is remembered first: the action may take itself out.
void TestActionContents::Perform(const std::string& id) {
    const std::vector<TestActionInfo>& all = TestActionSystem::Instance().GetInfoList();
    const auto found = std::ranges::find(all, id, &TestActionInfo::ID);
    if (found == all.end()) return;
    // A copy, because the action may erase the entry that found points to while it runs.
    const std::function<void()> action = found->Action;
    recentCategoryName = found->Category;
    engine::StoredPreferences().SetText(KEY_RECENT_CATEGORY_NAME, recentCategoryName);
    ShowKeys();
    if (action) action();
}

}  // namespace devtools
