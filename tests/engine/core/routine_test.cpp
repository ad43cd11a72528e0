/*
 * Checks how routines, which are coroutines run by a component, start, wait, nest, fail and stop.
 * Start runs the body at once to its first wait, and each world step then carries it on, so tests
 * alternate between starting and stepping and compare the notes written in between. Guards make
 * the release of a coroutine's locals visible among those notes. Later tests cover slots that hold
 * a single run, successors queued behind the current step, starts by name and delayed calls.
 */
#include "tests/engine/core/probe.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

// Writes "begin" and "end" as its scope does.
struct Guard {
    // A copy, so the text stays as it was at the start: Flyer::Fly renames itself to "flyer!"
    // while its guard still writes "flyer ends".
    std::string name;
    explicit Guard(std::string n) : name(std::move(n)) { Probe::notes.push_back(name + " begins"); }
    ~Guard() { Probe::notes.push_back(name + " ends"); }
};

void Note(std::string text) { Probe::notes.push_back(std::move(text)); }

class RoutineTest : public CoreTest {
protected:
    Probe& owner = Add(root, "owner");
    // Runs after owner has been added, and so removes the "owner.created" and "owner.shown" that
    // came with it.
    RoutineTest() { Probe::notes.clear(); }
    // What was written down since the last frame, after one more.
    Notes NextFrameNotes(double seconds = 0.1) {
        // Drops notes from before the step; a test that cares about those has to take them first.
        Probe::notes.clear();
        world.Step(seconds);
        return Probe::TakeNotes();
    }
};

// Say("a", 2) writes a0, a1 and "a done" and waits twice. With 0 frames it doesn't wait at all and
// ends inside its start.
Routine Say(std::string name, int frames) {
    for (int i = 0; i < frames; ++i) {
        Note(name + std::to_string(i));
        co_await NextFrame();
    }
    Note(name + " done");
}

TEST_F(RoutineTest, RunsAtOnceToItsFirstWaitAndThenOnceAFrameInOrder) {
    const RoutineHandle a = owner.Start(Say("a", 2));
    owner.Start(Say("b", 2));
    const RoutineHandle none = owner.Start(Say("c", 0));
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"a0", "b0", "c done"}));
    EXPECT_TRUE(a.Running());
    EXPECT_FALSE(none.Running());
    // The owner's first run comes before the routines are carried on in the same step.
    EXPECT_EQ(NextFrameNotes(), (Notes{"owner.first", "a1", "b1"}));
    EXPECT_EQ(NextFrameNotes(), (Notes{"a done", "b done"}));
    EXPECT_EQ(world.routines.Count(), 0u);
}

TEST_F(RoutineTest, WaitsForEachClockAndCondition) {
    struct Case {
        const char* name;
        std::function<Wait()> wait;
        int frames;         // of a tenth of a second, until it goes on
        int frames_frozen;  // the same at time scale 0; -1 for never
    };
    // Counts on through both time scales. The test is made once at the start and then once a
    // frame, so 1, 2, 3 takes two frames, and the modulo lets 4, 5, 6 do the same in the second
    // pass.
    int tests = 0;
    const std::vector<Case> cases{
        {"frame", [] { return NextFrame(); }, 1, 1},
        {"zero seconds", [] { return Seconds(0); }, 1, -1},
        {"seconds", [] { return Seconds(0.3); }, 3, -1},
        {"zero real seconds", [] { return RealSeconds(0); }, 1, 1},
        {"real seconds", [] { return RealSeconds(0.3); }, 3, 3},
        {"end of frame", [] { return EndOfFrame(); }, 1, 1},
        {"true", [] { return Until([] { return true; }); }, 0, 0},
        {"third test", [&] { return Until([&] { return ++tests % 3 == 0; }); }, 2, 2},
    };
    for (const float scale : {1.f, 0.f}) {
        world.clock.SetScale(scale);
        for (const Case& c : cases) {
            bool over = false;
            // Two routines share the wait object, and each has its own time.
            const Wait wait = c.wait();
            // Passes its values as parameters because those are copied into the coroutine's frame.
            // Captures would live in the closure, a temporary that is gone after this statement
            // while the routine still waits.
            owner.Start([](Wait w, bool& done) -> Routine {
                co_await w;
                done = true;
            }(wait, over));
            int frames = 0;
            // The limit of 10 frames is what turns a wait that doesn't end into the -1 of the
            // table.
            while (!over && frames < 10) {
                world.Step(0.1);
                frames++;
            }
            const int expected = scale == 0 ? c.frames_frozen : c.frames;
            EXPECT_EQ(over ? frames : -1, expected) << c.name << " at scale " << scale;
            // A frozen wait is still pending here and holds a reference to over, which goes out of
            // scope with this pass.
            owner.StopAllRoutines();
        }
    }
}

Routine Outer() {
    Guard outer("outer");
    // Ends without waiting, so the outer routine goes on inside Start and reaches "inner0" before
    // Start returns.
    co_await Say("quick", 0);
    Note("no frame lost");
    co_await Say("inner", 1);
    Note("goes on in the same frame");
    co_await Seconds(1);
    Note("never");
}

TEST_F(RoutineTest, ANestedRoutineCostsNoFrameOfItsOwnAndEndsWithTheOuterOne) {
    const RoutineHandle run = owner.Start(Outer());
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"outer begins", "quick done", "no frame lost", "inner0"}));
    EXPECT_EQ(NextFrameNotes(), (Notes{"owner.first", "inner done", "goes on in the same frame"}));
    run.Stop();
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"outer ends"}));
    // Two seconds would be more than enough for the one-second wait, so silence proves the run has
    // stopped.
    EXPECT_EQ(NextFrameNotes(2), Notes());
    // Stopping a run that is already over changes nothing.
    run.Stop();
}

TEST_F(RoutineTest, StoppingReleasesGuardsFromTheInsideOut) {
    const auto nested = [](std::string name) -> Routine {
        Guard guard(name);
        co_await Seconds(9);
    };
    const auto outer = [](auto inner) -> Routine {
        Guard guard("a");
        co_await inner("b");
    };
    owner.Start(outer(nested));
    Probe::notes.clear();
    // Hiding the object stops its routines. The nested frame is released first, hence "b ends"
    // before "a ends", as with ordinary nested calls.
    owner.GetObject().SetActive(false);
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"owner.hidden", "b ends", "a ends"}));
    owner.GetObject().SetActive(true);
    // The ended run is still counted here; runs leave the count in a later step.
    EXPECT_EQ(world.routines.Count(), 1u);
    EXPECT_EQ(NextFrameNotes(), Notes{"owner.first"}) << "it has ended for good";
}

TEST_F(RoutineTest, WhatANestedRoutineThrowsReachesWhoeverWaits) {
    harness::ExpectError("routine: oops");
    harness::ExpectError("routine: condition");
    const auto throws = [](bool late) -> Routine {
        Guard guard("inner");
        if (late) co_await NextFrame();
        throw std::runtime_error("oops");
    };
    const auto catches = [](auto inner, bool late) -> Routine {
        try {
            co_await inner(late);
        } catch (const std::exception& error) {
            Note(error.what());
        }
        Note("after");
        co_await inner(false);
        Note("never");
    };
    const RoutineHandle run = owner.Start(catches(throws, false));
    // The guard's "inner ends" stands before "oops" because the nested routine is unwound before
    // its error reaches the catch. The second call stands outside the try, so its error goes up to
    // the scheduler.
    EXPECT_EQ(Probe::TakeNotes(),
              (Notes{"inner begins", "inner ends", "oops", "after", "inner begins", "inner ends"}));
    EXPECT_FALSE(run.Running()) << "uncaught, it ends the run";
    // The same path, but with the first error thrown after a wait, so it arrives from a step and
    // not from within Start.
    owner.Start(catches(throws, true));
    const RoutineHandle next = owner.Start(Say("next", 9));
    EXPECT_EQ(NextFrameNotes(),
              (Notes{"owner.first", "inner ends", "oops", "after", "inner begins", "inner ends", "next1"}))
        << "and only that one";

    const RoutineHandle bad = owner.Start([]() -> Routine {
        int tests = 0;
        // The test at the start counts 1 and gives false, so the routine waits; the one in the
        // next frame counts 2 and throws. The error comes out of the condition, not the body, and
        // must still end just this run.
        co_await Until([&]() -> bool { return ++tests > 1 ? throw std::runtime_error("condition") : false; });
        Note("never");
    }());
    EXPECT_EQ(NextFrameNotes(), Notes{"next2"});
    EXPECT_FALSE(bad.Running());
}

TEST_F(RoutineTest, ASlotHoldsOneRun) {
    RoutineSlot slot;
    bool seen_inside = false;
    slot.Restart(owner, [](RoutineSlot& s, bool& seen) -> Routine {
        seen = s.Running();
        co_return;
    }(slot, seen_inside));
    EXPECT_TRUE(seen_inside) << "filled before the body runs";
    EXPECT_FALSE(slot.Running()) << "left empty by a run that ended inside its start";

    slot.Restart(owner, Say("a", 5));
    // Stops "a" before its second note, so the next frame brings "b1" alone.
    slot.Restart(owner, Say("b", 5));
    EXPECT_EQ(NextFrameNotes(), (Notes{"owner.first", "b1"}));

    // From inside: the old run's step goes on to its next wait, and no further.
    slot.Restart(owner, [](RoutineSlot& s, Probe& o) -> Routine {
        Guard guard("old");
        co_await NextFrame();
        s.Restart(o, Say("new", 5));
        Note("old runs on");
        co_await NextFrame();
        Note("never");
    }(slot, owner));
    // "new0" is written inside Restart, since a start runs at once to the first wait. The old run
    // then finishes its step, and its guard is released when it reaches the next co_await.
    EXPECT_EQ(NextFrameNotes(), (Notes{"new0", "old runs on", "old ends"}));
    EXPECT_EQ(NextFrameNotes(), Notes{"new1"});
    EXPECT_TRUE(slot.Running());

    EXPECT_TRUE(owner.Clear(slot));
    owner.SetEnabled(false);
    EXPECT_FALSE(owner.Clear(slot));
    // A slot refuses a disabled owner and stays empty, while plain Start below still accepts one
    // as long as the object is active.
    slot.Restart(owner, Say("refused", 1));
    EXPECT_FALSE(slot.Running());
    EXPECT_TRUE(owner.Start(Say("x", 1)).Running()) << "only the object's activity counts for plain starts";
    EXPECT_EQ(NextFrameNotes(), Notes{"x done"}) << "disabling ends no routine";
    owner.GetObject().SetActive(false);
    EXPECT_FALSE(owner.Start(Say("y", 1)).Running());
}

TEST_F(RoutineTest, WhoWaitsOnAnotherRunGoesOnHoweverItEnds) {
    const RoutineHandle other = owner.Start(Say("other", 9));
    const auto wait = [](RoutineHandle run, std::string name) -> Routine {
        co_await run;
        Note(name);
    };
    owner.Start(wait(other, "goes on"));
    // An empty handle counts as a run that has ended, so nothing is waited for.
    owner.Start(wait({}, "at once"));
    EXPECT_EQ(Probe::notes.back(), "at once");
    other.Stop();
    // Being stopped is an end too, but the waiter goes on in the next step, not inside Stop.
    EXPECT_EQ(NextFrameNotes(), (Notes{"owner.first", "goes on"}));
}

// A member function of one component that another one waits for.
class Flyer : public Component {
public:
    std::string name = "flyer";
    Routine Fly(int frames) {
        Guard guard(name);
        for (int i = 0; i < frames; ++i) co_await NextFrame();
        // Uses the component after the waits, so the routine must not outlive the object it
        // belongs to.
        name += "!";
        Note(name);
    }
    EXPOSE(Flyer, name)
};

TEST_F(RoutineTest, AWaitedForRoutineBelongsToTheWaiterButEndsWithItsObject) {
    Flyer& flyer = root.AddChild("flyer").Add<Flyer>();
    const auto wait = [](Ref<Flyer> f) -> Routine {
        co_await f->Fly(2);
        Note("landed");
    };
    // The flyer's routine is awaited by one that owner runs, so owner's activity decides whether
    // it goes on, not the flyer's.
    owner.Start(wait(flyer));
    flyer.GetObject().SetActive(false);
    world.Step(0.1);
    EXPECT_EQ(NextFrameNotes(), (Notes{"flyer!", "flyer ends", "landed"})) << "hiding it doesn't matter";

    owner.Start(wait(flyer));
    world.Step(0.1);
    Probe::notes.clear();
    flyer.GetObject().Destroy();
    // The guard was made after the rename by the first flight, hence "flyer!". Fly ends inside
    // Destroy, and the waiter lands a step later.
    EXPECT_EQ(Probe::TakeNotes(), Notes{"flyer! ends"}) << "its guards still find it";
    EXPECT_EQ(NextFrameNotes(), Notes{"landed"});

    // Another owner keeps it running beyond the hiding of the object that began it, not beyond its end.
    Flyer& brief = root.AddChild("brief").Add<Flyer>();
    const RoutineHandle lent = owner.Start(brief.Fly(9));
    brief.GetObject().SetActive(false);
    EXPECT_TRUE(lent.Running());
    brief.GetObject().Destroy();
    EXPECT_FALSE(lent.Running());
    world.Step(0.1);
}

TEST_F(RoutineTest, AnOwnerMayBeDestroyedInItsOwnStep) {
    for (const bool by_condition : {false, true}) {
        Flyer& flyer = root.AddChild("flyer").Add<Flyer>();
        const RoutineHandle run = flyer.Start([](Flyer& self, bool condition) -> Routine {
            Guard guard("step");
            if (condition)
                co_await Until([&self, tests = 0]() mutable {
                    // The first test is made inside Start, so the second, which destroys the
                    // owner, falls in the next frame. The condition still reads self afterwards
                    // and gives false.
                    if (++tests == 2) self.GetObject().Destroy();
                    return self.name.empty();  // still there
                });
            co_await NextFrame();
            self.GetObject().Destroy();
            // Writes to the destroyed owner on purpose: its memory has to last until this step is
            // over, which comes at the next co_await.
            self.name = "runs on";
            Note(self.name);
            co_await NextFrame();
            Note("never");
        }(flyer, by_condition));
        const Notes expected = by_condition ? Notes{"step ends"} : Notes{"runs on", "step ends"};
        Notes seen = NextFrameNotes();
        // The owner's first run falls in the first pass of the loop alone; taking it out lets both
        // passes compare with the same kind of list.
        std::erase(seen, "owner.first");
        EXPECT_EQ(seen, expected);
        EXPECT_FALSE(run.Running());
        EXPECT_EQ(NextFrameNotes(), Notes());
    }
}

Routine Link(Probe& owner, int left) {
    // Queues the next link instead of running it here. Link 99'999 therefore still writes its note
    // before link 99'998 starts, and the stack doesn't grow with the chain.
    if (left > 0) owner.StartNext(Link(owner, left - 1));
    if (left == 99'999) Note("before its successor");
    if (left == 99'998) Note("after it");
    co_return;
}

TEST_F(RoutineTest, StepsThatStartTheirSuccessorKeepTheOrderAndTheStack) {
    owner.Start(Link(owner, 100'000));  // nested calls would overflow the stack
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"before its successor", "after it"}));
    // Links 100'000 down to 0 make 100'001 runs. They have all ended but are counted until the
    // next step.
    EXPECT_EQ(world.routines.Count(), 100'001u) << "all within the call";
    world.Step(0.1);
    EXPECT_EQ(world.routines.Count(), 0u);
}

Routine Successor() {
    Note("successor");
    co_await NextFrame();
}

Routine HandOver(Probe& owner, RoutineSlot& slot, std::function<void()> then) {
    // The successor waits until this step is over, yet the slot already holds it, so Running gives
    // true and "held" is noted.
    slot.RestartNext(owner, Successor());
    Note(slot.Running() ? "held" : "empty");
    then();
    co_return;
}

TEST_F(RoutineTest, ASlotHoldsItsWaitingSuccessorAndEveryStopDropsThat) {
    RoutineSlot slot;
    slot.Restart(owner, HandOver(owner, slot, [] {}));
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"held", "successor"}));
    EXPECT_TRUE(slot.Running());

    // Two ways to stop, both called while the successor is still waiting for its turn. "successor"
    // must not be written after either.
    const std::function<void()> stops[] = {[&] { slot.Stop(); }, [&] { world.routines.StopAll(owner); }};
    for (const auto& stop : stops) {
        slot.Restart(owner, HandOver(owner, slot, stop));
        EXPECT_EQ(Probe::TakeNotes(), Notes{"held"});
        EXPECT_FALSE(slot.Running());
    }
}

class CountsDouble : public Probe {
public:
    Routine Count() override {
        for (;; frames += 2) co_await NextFrame();
    }
    // Leaves frames to the routine alone; Probe's version would add one for every step.
    void OnFrame() override {}
    EXPOSE(CountsDouble)
};

TEST_F(RoutineTest, StartsAndStopsByName) {
    harness::ExpectError("has no routine Nothing");
    Probe& counter = root.AddChild("counter").Add<CountsDouble>();
    EXPECT_TRUE(counter.StartRoutine("Count").Running());
    world.Step(0.1);
    world.Step(0.1);
    // Two steps of 2 make 4, as the start itself stops at the first wait and adds nothing. Probe's
    // own Count would give 2.
    EXPECT_EQ(counter.frames, 4) << "the overriding one";
    counter.StopRoutine("Count");
    world.Step(0.1);
    EXPECT_EQ(counter.frames, 4);
    EXPECT_FALSE(counter.StartRoutine("Nothing").Running());
}

TEST_F(RoutineTest, DelayedCallsKeepTheirClockAndEndWithTheirOwner) {
    const auto note = [](std::string text) { return [text] { Note(text); }; };
    // The calls are added out of order and on two clocks; what counts is when each falls due.
    // Hiding the owner doesn't end them, unlike its routines.
    owner.After(0, note("zero"));
    owner.After(0.2, note("late"), CallClock::Game, "late");
    owner.After(0.1, note("early"));
    const CallId by_id = owner.After(0.1, note("never"));
    owner.After(0.1, note("never"), CallClock::Game, "by name");
    owner.Every(0.2, note("again"), CallClock::Real);
    owner.CancelCall(by_id);
    owner.CancelCalls("by name");
    owner.GetObject().SetActive(false);
    EXPECT_EQ(Probe::TakeNotes(), Notes{"owner.hidden"});
    EXPECT_EQ(NextFrameNotes(), (Notes{"zero", "early"})) << "in the next frame, hidden or not";
    world.clock.SetScale(0);
    owner.After(0, note("real zero"), CallClock::Real);
    // Game time stands at 0.1, so "late" has to wait. Real time reaches 0.2, which brings "again"
    // for the first time.
    EXPECT_EQ(NextFrameNotes(), (Notes{"real zero", "again"}));
    world.clock.SetScale(1);
    // Game time gets to 0.2 now, while the repeating call is next due at 0.4 of real time, one
    // frame later.
    EXPECT_EQ(NextFrameNotes(), Notes{"late"});
    EXPECT_EQ(NextFrameNotes(), Notes{"again"});
    // Destroys the owner from within its own call; the one due in the same frame must go with it.
    owner.After(0, [&] { owner.GetObject().Destroy(); });
    owner.After(0, note("never"));
    world.StepFor(1);
    EXPECT_EQ(Probe::TakeNotes(), Notes{"owner.destroyed"});
}

}  // namespace
}  // namespace engine
