#include <gtest/gtest.h>

#include "engine/core/service.h"
#include "engine/core/world.h"

namespace engine {
namespace {

// Writes down which hooks ran, as "name.hook".
std::vector<std::string> log;

class Probe : public Component {
public:
    std::function<void()> when_created, when_shown, when_hidden;
    int frames = 0;

    void OnCreated() override { Note("created", when_created); }
    void OnShown() override { Note("shown", when_shown); }
    void OnFirstRun() override { Note("first", {}); }
    void OnFrame() override { frames++; }
    void OnHidden() override { Note("hidden", when_hidden); }
    void OnDestroyed() override { Note("destroyed", {}); }

private:
    void Note(const char* hook, const std::function<void()>& then) {
        log.push_back(GetObject().Name() + "." + hook);
        if (then) then();
    }
    EXPOSE(Probe, frames)
};

class ObjectTest : public testing::Test {
protected:
    ObjectTest() { log.clear(); }
    Probe& Add(Object& parent, std::string name, bool active = true) {
        return parent.AddChild(std::move(name), active).Add<Probe>();
    }
    using Log = std::vector<std::string>;

    World world;
    Object& root = world.ServiceRoot();
};

TEST_F(ObjectTest, ActivatingRunsTheHooksOfTheWholeSubtreeAtOnce) {
    Object& top = root.AddChild("top", false);
    top.Add<Probe>();
    Add(top, "a");
    Add(top, "off", false);
    EXPECT_EQ(log, Log());

    top.SetActive(true);
    EXPECT_EQ(log, (Log{"top.created", "a.created", "top.shown", "a.shown"}));
    log.clear();
    world.Step(0.1);
    EXPECT_EQ(log, (Log{"top.first", "a.first"}));
    EXPECT_EQ(top.GetBelow<Probe>()->frames, 1);

    log.clear();
    top.SetActive(false);
    top.SetActive(true);
    world.Step(0.1);
    EXPECT_EQ(log, (Log{"top.hidden", "a.hidden", "top.shown", "a.shown"}));
    EXPECT_EQ(top.GetBelow<Probe>()->frames, 2) << "hidden and shown again, it still has one frame a frame";
}

TEST_F(ObjectTest, ADestroyedObjectIsGoneAtOnceButRunsOn) {
    Object& parent = root.AddChild("parent");
    Probe& probe = Add(parent, "doomed");
    const Ref<Probe> ref = &probe;
    probe.when_shown = [&] {
        probe.GetObject().Destroy();
        EXPECT_FALSE(ref);
        EXPECT_EQ(parent.ChildCount(), 0u);
        probe.frames = 7;  // its memory is still there
    };
    probe.SetEnabled(false);
    probe.SetEnabled(true);
    EXPECT_EQ(log.back(), "doomed.destroyed");
    EXPECT_THROW(ref->frames++, MissingObject);
    world.Step(0.1);
}

}  // namespace
}  // namespace engine
