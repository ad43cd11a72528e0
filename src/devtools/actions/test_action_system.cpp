/*
 * Keeps the test actions in one shared list and tells listeners of a change once it has been made.
 * TestActionsOfObject ties actions to an object's life: it notes the ids that it adds and removes
 * them when it is destroyed.
 */
#include "devtools/actions/test_action_system.h"

namespace devtools {

TestActionSystem& TestActionSystem::Instance() {
    static TestActionSystem system;
    return system;
}

void TestActionSystem::Add(const TestActionInfo& info) {
    if (std::ranges::find(infos, info.ID, &TestActionInfo::ID) != infos.end()) return;
    infos.push_back(info);
    OnAdd.Raise(info);
}

void TestActionSystem::Remove(const std::string& id) {
    const auto found = std::ranges::find(infos, id, &TestActionInfo::ID);
    if (found == infos.end()) return;
    // Moved out before the erasure, so that listeners still get the whole action.
    const TestActionInfo info = std::move(*found);
    infos.erase(found);
    OnRemove.Raise(info);
}

void TestActionsOfObject::Add(const TestActionInfo& info) {
    added.push_back(info.ID);
    TestActionSystem::Instance().Add(info);
}

void TestActionsOfObject::AddAllBelow(engine::Object& object) {
    for (const engine::Ref<slots::TestAction>& owner : object.GetAllBelow<slots::TestAction>(true)) {
        // A copy: the category filled in below must not reach the component's own list.
        for (TestActionInfo info : owner->actions) {
            if (info.Category.empty()) info.Category = owner->category;
            Add(info);
        }
    }
}

void TestActionsOfObject::OnDestroyed() {
    for (const std::string& id : added) TestActionSystem::Instance().Remove(id);
}

}  // namespace devtools
