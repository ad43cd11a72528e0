/*
 * Drives a world step by step and checks the order in which things happen in it. Components, scene
 * objects and posted calls leave texts in the shared list Probe::notes, and the tests compare it
 * with the order they expect; an expected list holds just what came since the notes were last
 * taken or cleared. Scenes are registered once for the process and then loaded by name.
 */
#include "engine/base/main_queue.h"
#include "engine/core/service.h"
#include "tests/engine/core/probe.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using WorldTest = CoreTest;

// The value starts at 0 and the lobby scene sets it to 7, so a test can tell the manager that a
// scene brought from one made on demand.
class Manager : public Component {
public:
    int value = 0;
    EXPOSE(Manager, value)
};
// No scene adds this one, so Get has to make it.
class OtherManager : public Component {
    EXPOSE(OtherManager)
};

class Stepper : public Component {
public:
    void OnFirstRun() override { Note("first run"); }
    void OnFrame() override { Note("frame"); }
    void OnFixedFrame() override { Note("fixed frame"); }
    void OnLateFrame() override { Note("late frame"); }
    void OnResized() override { Note("resized"); }
    void OnSuspended() override { Note("suspended"); }
    void OnResumed() override { Note("resumed"); }
    void OnFocusChanged(bool focused) override { Note(focused ? "focused" : "unfocused"); }
    // Leaves a note after each of two waits, which shows where in the frame either kind of waiting
    // is resumed.
    Routine Wait() {
        co_await NextFrame();
        Note("routine");
        co_await EndOfFrame();
        Note("end of frame");
    }
    static void Note(std::string text) { Probe::notes.push_back(std::move(text)); }
    EXPOSE(Stepper)
};

TEST_F(WorldTest, AFrameHasAFixedOrder) {
    harness::ExpectError("failure is its own");
    Stepper& stepper = root.AddChild("stepper").Add<Stepper>();
    stepper.Start(stepper.Wait());
    stepper.After(0, [] { Stepper::Note("delayed call"); });
    // The inner call is posted while the outer one runs and still has its turn in the same step,
    // before the input.
    PostToMain([] {
        Stepper::Note("posted");
        PostToMain([] { Stepper::Note("posted meanwhile"); });
    });
    // The place of a name is the number of its phase, since the loop casts the index to Phase. The
    // two orders have to agree.
    const char* const names[] = {"input",    "animate", "network", "commands", "notifications",
                                 "hot keys", "late",    "layout",  "draw"};
    for (size_t i = 0; i < std::size(names); ++i)
        world.In(static_cast<Phase>(i), [name = names[i]] { Stepper::Note(name); });
    // Runs in the same phase as the note "network"; the phases after it must still have their
    // turn.
    world.In(Phase::Network, [] { throw std::runtime_error("a step's failure is its own"); });
    // Two sizes before one step give a single "resized", and the root ends with the later one.
    world.SetScreenSize({100, 200});
    world.SetScreenSize({300, 200});
    EXPECT_EQ(Probe::TakeNotes(), Notes());

    world.Step(0.1);
    EXPECT_EQ(Probe::TakeNotes(),
              (Notes{"posted", "posted meanwhile", "input", "first run", "frame", "fixed frame", "routine",
                     "delayed call", "animate", "network", "commands", "notifications", "hot keys", "resized",
                     "late", "late frame", "end of frame", "layout", "draw"}));
    EXPECT_EQ(root.Size(), (Vec2{300, 200}));
}

TEST_F(WorldTest, TimeStandsStillWhileSuspended) {
    root.AddChild("stepper").Add<Stepper>();
    world.clock.SetScale(0.5f);
    world.Step(0.2);
    EXPECT_NEAR(world.clock.GameTime(), 0.1, 1e-9);
    EXPECT_NEAR(world.clock.RealTime(), 0.2, 1e-9);
    Probe::notes.clear();
    world.SetFocused(false);
    // The second call must not leave a second "suspended".
    world.Suspend();
    world.Suspend();
    // A tick is 100 nanoseconds: the two steps of 5 seconds make 10e7 ticks on the calendar, while
    // real time stays at 0.2.
    world.clock.SetUtcTicks(0);
    world.Step(5);
    world.StepFor(5);
    EXPECT_NEAR(static_cast<double>(world.clock.UtcTicks()), 10e7, 1000) << "the calendar goes on";
    world.Resume();
    world.SetFocused(true);
    EXPECT_EQ(Probe::notes, (Notes{"unfocused", "suspended", "resumed", "focused"}));
    EXPECT_NEAR(world.clock.RealTime(), 0.2, 1e-9);

    world.clock.SetUtcTicks(1000);
    // The server is now 4000 ticks ahead of the device. A millisecond adds 10,000 ticks, so 5000
    // becomes 15,000.
    world.clock.SetServerUtcTicks(5000);
    world.Step(0.001);
    EXPECT_EQ(world.clock.ServerUtcTicks(), 15000);
    // Three hours back, then three hours forth. The server's time may move only by the one second
    // that the step took.
    for (const int64_t set : {-108'000'000'000, 108'000'000'000}) {
        const int64_t before = world.clock.ServerUtcTicks();
        world.Step(1, world.clock.UtcTicks() + set);
        EXPECT_EQ(world.clock.ServerUtcTicks(), before + 10'000'000) << "the device's time was set";
    }
}

// Known once, however often the tests are repeated.
void KnowScenes() {
    [[maybe_unused]] static const bool known = [] {
        World::RegisterScene("lobby", [](Object& scene) {
            scene.AddChild("manager").Add<Manager>().value = 7;
            // Since b is added after a, this holds only if the created hooks run once the whole
            // scene is built.
            scene.AddChild("a").Add<Probe>().then["created"] = [&scene] { EXPECT_TRUE(scene.Find("b")); };
            scene.AddChild("b").Add<Probe>();
        });
        World::RegisterScene("table", [](Object& scene) { scene.AddChild("t").Add<Probe>(); });
        World::RegisterScene("last", [](Object& scene) {
            scene.AddChild("p").Add<Probe>().then["hidden"] = [] { Service<Manager>::Get()->value++; };
        });
        return true;
    }();
}

TEST_F(WorldTest, ScenesReplaceEachOtherAndServicesStay) {
    harness::ExpectError("There is no scene nowhere");
    KnowScenes();
    Actor& listener = root.AddChild("listener").Add<Actor>();
    world.SceneLoaded.Add(&listener,
                          [](const std::string& name) { Probe::notes.push_back("loaded " + name); });

    EXPECT_FALSE(world.LoadScene("nowhere"));
    world.LoadScene("lobby");
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"a.created", "b.created", "a.shown", "b.shown", "loaded lobby"}));
    // The lobby's manager becomes the service with the first Get, so Exists is still false here
    // although the component is there.
    EXPECT_FALSE(Service<Manager>::Exists());
    EXPECT_EQ(Service<Manager>::Get()->value, 7) << "the one that the scene brought";
    EXPECT_TRUE(Service<OtherManager>::Get()) << "made on first use";

    // With true the scene comes beside the lobby, which keeps its name and isn't hidden.
    world.LoadScene("table", true);
    EXPECT_EQ(world.SceneName(), "lobby");
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"t.created", "t.shown", "loaded table"}));
    world.UnloadScene("table");
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"t.hidden", "t.destroyed"}));

    world.LoadSceneLater("table", [] { Probe::notes.push_back("done"); });
    EXPECT_EQ(world.SceneName(), "lobby");
    world.Step(0.1);
    // All of the old scene is hidden before any of it is destroyed, and it is gone before the new
    // one is created. The callback follows the SceneLoaded listeners.
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"a.hidden", "b.hidden", "a.destroyed", "b.destroyed", "t.created",
                                         "t.shown", "loaded table", "done", "t.first"}));
    // The lobby is gone, but the manager it brought lives on with its value.
    EXPECT_EQ(Service<Manager>::Get()->value, 7);
}

TEST_F(WorldTest, QuittingEndsTheScenesWhileServicesStandAndMakesNoNewOnes) {
    KnowScenes();
    world.LoadScene("last");
    Manager& manager = *Service<Manager>::Get();
    int seen = 0;
    // This object hangs on the root, not in the scene. It must be hidden after the scene's p,
    // which raises the manager's value from 0 to 1, hence the 1 in seen.
    Add(root, "service").then["hidden"] = [&] {
        seen = manager.value;
        // By now Get gives nothing, even for the manager that still stands and is read through the
        // reference above.
        EXPECT_FALSE(Service<Manager>::Get());
        EXPECT_FALSE(Service<OtherManager>::Get());
    };
    world.RequestQuit();
    EXPECT_FALSE(world.Quitting());
    world.Quit();
    EXPECT_EQ(seen, 1);
    EXPECT_FALSE(Service<Manager>::Exists());
}

}  // namespace
}  // namespace engine
