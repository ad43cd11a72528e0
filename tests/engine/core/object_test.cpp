/*
 * Pins down the life of objects and components: when hooks run, how activity passes down the tree,
 * what destroying, moving, copying and pooling do, and how lookups choose. Probes write each hook
 * into a shared list, and a test takes that list after a step or a change and compares it in exact
 * order. Actions hung on a probe change the tree from within a hook, which is where the order of
 * the engine's own steps shows.
 */
#include "engine/core/service.h"
#include "tests/engine/core/probe.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using ObjectTest = CoreTest;

TEST_F(ObjectTest, ActivatingRunsTheHooksOfTheWholeSubtreeAtOnce) {
    Object& top = root.AddChild("top", false);
    top.Add<Probe>();
    // "a" gets two probes, one of them disabled. Both are created with the tree, hence "a.created"
    // twice, but the disabled one is neither shown nor given a first run.
    Add(top, "a").GetObject().Add<Probe>().SetEnabled(false);
    Probe& off = Add(top, "off", false);
    // Under an inactive top even the creation hooks wait.
    EXPECT_EQ(Probe::TakeNotes(), Notes());

    top.SetActive(true);
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"top.created", "a.created", "a.created", "top.shown", "a.shown"}));
    world.Step(0.1);
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"top.first", "a.first"}));
    EXPECT_EQ(top.Get<Probe>()->frames, 1);

    // Hiding and showing again repeats those two hooks but not "created" or "first".
    top.SetActive(false);
    top.SetActive(true);
    world.Step(0.1);
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"top.hidden", "a.hidden", "top.shown", "a.shown"}));
    EXPECT_EQ(top.Get<Probe>()->frames, 2) << "hidden and shown again, it still has one frame a frame";

    // With its object active but itself disabled, the component isn't active, so "off.shown" has
    // to wait for SetEnabled(true).
    off.SetEnabled(false);
    off.GetObject().SetActive(true);
    EXPECT_TRUE(off.GetObject().ActiveInTree());
    EXPECT_FALSE(off.IsActive());
    off.SetEnabled(true);
    top.SetActive(false);
    // Hiding a parent leaves the child's own flag alone; what changes is the activity that follows
    // from the whole chain of parents.
    EXPECT_TRUE(off.GetObject().Active());
    EXPECT_FALSE(off.IsActive());
    EXPECT_EQ(Probe::TakeNotes(),
              (Notes{"off.created", "off.shown", "top.hidden", "a.hidden", "off.hidden"}));
}

TEST_F(ObjectTest, HooksMayChangeTheTreeAroundThem) {
    harness::ExpectError("failure is its own");
    Object& top = root.AddChild("top", false);
    Probe& shy = Add(top, "shy");
    // Hides itself before the shown hooks start, so "shy.shown" must not appear, although
    // "shy.destroyed" later does.
    shy.then["created"] = [&] { shy.GetObject().SetActive(false); };
    Probe& rude = Add(top, "rude");
    Probe& last = Add(top, "last");
    // Removes one sibling, moves another out of the subtree and then throws, all while top is
    // still showing its children. "last" must be shown exactly once all the same: neither lost by
    // the move nor shown again under root.
    rude.then["shown"] = [&] {
        shy.GetObject().Destroy();
        last.GetObject().SetParent(root);
        throw std::runtime_error("a hook's failure is its own");
    };
    top.SetActive(true);
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"shy.created", "rude.created", "last.created", "rude.shown",
                                         "shy.destroyed", "last.shown"}));
    // rude alone is left: shy is destroyed and last now belongs to root.
    EXPECT_EQ(top.ChildCount(), 1u);

    rude.then["destroyed"] = [&] { last.GetObject().Destroy(); };
    // Sets off a chain inside top's hiding: rude is hidden, destroys itself, and its destroyed
    // hook destroys last. last hangs under root by now, so its "hidden" comes from being
    // destroyed, not from top.
    rude.then["hidden"] = [&] { rude.GetObject().Destroy(); };
    top.SetActive(false);
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"rude.hidden", "rude.destroyed", "last.hidden", "last.destroyed"}));
    world.Step(0.1);
}

TEST_F(ObjectTest, WhatIsCreatedLateHasItsFirstRunBeforeItIsDrawn) {
    // Commands comes early enough in the step for the new object to get its first run before Draw,
    // but its frame count is still 0 when the step ends.
    world.In(Phase::Commands, [&] {
        if (!root.Find("late")) Add(root, "late");
    });
    world.In(Phase::Draw, [&] { root.Find("late")->Get<Probe>()->Note("drawn"); });
    world.Step(0.1);
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"late.created", "late.shown", "late.first", "late.drawn"}));
    EXPECT_EQ(root.Find("late")->Get<Probe>()->frames, 0);
}

TEST_F(ObjectTest, ADestroyedObjectIsGoneAtOnceButRunsOn) {
    Object& parent = root.AddChild("parent");
    Probe& probe = Add(parent, "doomed");
    const Ref<Probe> ref = &probe;
    probe.then["shown"] = [&] {
        probe.GetObject().Destroy();
        EXPECT_FALSE(ref);
        EXPECT_FALSE(Ref<Probe>(probe)) << "also one that is made afterwards";
        EXPECT_EQ(parent.ChildCount(), 0u);
        probe.frames = 7;  // its memory is still there
    };
    // The probe was already shown when it was added, before the action was hung on it. Disabling
    // and enabling it makes the shown hook run once more.
    probe.SetEnabled(false);
    probe.SetEnabled(true);
    EXPECT_EQ(Probe::notes.back(), "doomed.destroyed");
    // Going through a Ref whose target is destroyed throws, whereas testing the Ref just gives
    // false.
    EXPECT_THROW(ref->frames++, MissingObject);
    world.Step(0.1);

    Probe& one = Add(parent, "two");
    // "doomed" has left the list of children, so child 0 is "two", which now carries two probes.
    Probe& other = parent.Child(0).Add<Probe>();
    const Ref<Probe> one_ref = one;
    one.Destroy();
    EXPECT_FALSE(one_ref);
    EXPECT_EQ(parent.Child(0).Get<Probe>(), &other) << "the object and its other components stay";
    world.Step(0.1);
    EXPECT_EQ(other.frames, 1);
}

TEST_F(ObjectTest, LooksFindTheNearest) {
    Object& a = root.AddChild("a");
    Probe& in_a = a.Add<Probe>();
    Object& hidden = a.AddChild("hidden", false);
    Probe& in_hidden = hidden.Add<Probe>();
    Object& b = a.AddChild("b");
    Probe& deep = b.AddChild("deep").Add<Probe>();

    // Get looks at the object itself and nowhere else. GetAbove and GetBelow start there too and
    // then go on, as deep finding itself shows.
    EXPECT_EQ(b.Get<Probe>(), nullptr);
    EXPECT_EQ(b.GetAbove<Probe>(), &in_a);
    EXPECT_EQ(deep.GetObject().GetAbove<Probe>(), &deep);
    EXPECT_EQ(b.GetBelow<Probe>(), &deep);
    EXPECT_EQ(a.GetAllBelow<Probe>(), (std::vector<Ref<Probe>>{in_a, deep}));
    // The flag lets inactive objects in; the result keeps tree order, so in_hidden stands before
    // deep.
    EXPECT_EQ(a.GetAllBelow<Probe>(true), (std::vector<Ref<Probe>>{in_a, in_hidden, deep}));
    EXPECT_EQ(root.Find("deep"), &deep.GetObject());
    EXPECT_FALSE(root.Find("nobody"));
    EXPECT_EQ(world.FindFirst<Probe>(), &in_a);
    EXPECT_FALSE(world.Find("hidden")) << "only what is active is found in all scenes";
    EXPECT_TRUE(in_a.Is("Probe") && in_a.Is("engine::Probe") && !in_a.Is("Actor"));
    // Also gives b a probe of its own, so Perform below stops at b instead of going on to a's
    // probe.
    EXPECT_EQ(b.Add(*ClassInfo::Find("Probe")).GetClass().Name(), "Probe");

    EXPECT_TRUE(b.Perform("Note", std::string("hello"))) << "the nearest component that has it";
    EXPECT_EQ(Probe::notes.back(), "b.hello");
    EXPECT_FALSE(b.Perform("Nothing"));
}

TEST_F(ObjectTest, ANewParentKeepsAsMuchOfThePlaceAsIsAsked) {
    Object& far = root.AddChild("far");
    far.SetPlace({.position = {100, 0}, .size = {10, 10}, .rotation = 90, .scale = {2, 2}});
    Object& moving = root.AddChild("moving");
    const auto place = [&] { moving.SetPlace({.position = {30, 40}, .rotation = 10, .scale = {-1, 1}}); };
    const auto near = [](Vec2 a, Vec2 b) { return (a - b).Length() < 0.01f; };

    place();
    // A point away from the origin, so that a wrong rotation or scale would show as well as a
    // wrong position.
    const Vec2 corner = moving.ToWorld().Apply({5, 5});
    moving.SetParent(far, Keep::OnScreen);
    EXPECT_TRUE(near(moving.ToWorld().Apply({5, 5}), corner));
    // The parent's scale of 2 is divided out: -1 becomes -0.5 and 1 becomes 0.5. The rotation
    // turns from 10 to 10 - 90 = -80, which reads as 280.
    EXPECT_TRUE(near(moving.Scale(), {-0.5f, 0.5f})) << "mirrored as before";
    EXPECT_NEAR(moving.Rotation(), 280, 0.01f);

    moving.SetParent(root);
    place();
    // Keeps the numbers and lets the place on screen change, the reverse of OnScreen.
    moving.SetParent(far, Keep::LocalPlace);
    EXPECT_EQ(moving.AnchoredPosition(), (Vec2{30, 40}));
    moving.SetParent(root, Keep::Nothing);
    EXPECT_EQ(moving.AnchoredPosition(), Vec2());
    EXPECT_EQ(moving.Rotation(), 0);

    // The children of root go from far, moving to moving, far. With "third" added and index 1
    // asked for they are far, moving, third, and SetAsLast gives far, third, moving.
    moving.SetAsFirst();
    EXPECT_EQ(moving.SiblingIndex(), 0u);
    root.AddChild("third");
    moving.SetSiblingIndex(1);
    EXPECT_EQ(root.Child(1).Name(), "moving");
    moving.SetAsLast();
    EXPECT_EQ(root.Child(2).Name(), "moving");
    // An object can't be its own parent; the call leaves the tree as it was.
    far.SetParent(far);
    EXPECT_EQ(far.Parent(), &root);
}

TEST_F(ObjectTest, HooksFindANewlyParentedObjectInPlace) {
    Object& hidden = root.AddChild("hidden", false);
    Probe& probe = Add(hidden, "probe");
    Vec2 seen;
    probe.then["shown"] = [&] { seen = probe.GetObject().WorldPosition(); };
    // Both offsets differ from zero, so a hook that ran before the new place was settled would see
    // another position than the target's.
    root.SetAnchoredPosition({50, 0});
    Object& target = root.AddChild("target");
    target.SetAnchoredPosition({7, 0});
    // Moving from a hidden parent to an active one runs the shown hook within this call.
    probe.GetObject().SetParent(target, Keep::Nothing);
    EXPECT_EQ(seen, target.WorldPosition());
}

TEST_F(ObjectTest, ACopyIsDeepAndPointsIntoItself) {
    Object& original = world.Detached().AddChild("row");
    Probe& top = original.Add<Probe>();
    Probe& child = Add(original, "child", false);
    Probe& outside = Add(root, "outside");
    top.frames = 3;
    top.friend_ = child;
    top.place = child.GetObject();
    // One reference into the copied tree and one out of it: the copy must point to its own child
    // for the first and keep the original target for the second.
    top.all = {child, outside};
    child.friend_ = outside;
    child.SetEnabled(false);
    // Drops what setting up "outside" under the active root has written.
    Probe::notes.clear();

    Object& copy = original.Clone(root);
    const Ref<Probe> copied = copy.Get<Probe>(), copied_child = copy.Child(0).Get<Probe>();
    // The child was inactive in the original and stays so in the copy, so it adds no notes.
    EXPECT_EQ(Probe::TakeNotes(), (Notes{"row(Clone).created", "row(Clone).shown"}));
    EXPECT_EQ(copied->frames, 3);
    EXPECT_EQ(copied->friend_, copied_child);
    EXPECT_EQ(copied->place, &copy.Child(0));
    EXPECT_EQ(copied->all, (std::vector<Ref<Probe>>{copied_child, outside}));
    EXPECT_EQ(copied_child->friend_, &outside);
    EXPECT_FALSE(copied_child->Enabled() || copied_child->GetObject().Active());
    EXPECT_NE(copy.Id(), original.Id());

    original.SetActive(false);
    original.Clone(root);
    EXPECT_EQ(Probe::TakeNotes(), Notes()) << "a copy of an inactive template stays quiet";
}

TEST_F(ObjectTest, PoolsKeepCopiesByTemplate) {
    // Two templates of the same name, so a pool that went by name would mix their copies.
    Object& red = world.Detached().AddChild("chip");
    Object& blue = world.Detached().AddChild("chip");
    red.Add<Probe>();
    const auto take = [&](Object& original) { return Ref<Object>(world.pools.Take(original, root)); };

    const Ref<Object> first = take(red), second = take(red), other = take(blue);
    int calls = 0;
    first->Get<Probe>()->After(0, [&] { calls++; });
    first->SetAnchoredPosition({9, 9});
    // first is returned twice. The second return must change nothing, so the parked order for red
    // is first, second.
    for (const auto& chip : {other, first, second, first}) world.pools.Return(*chip);
    EXPECT_EQ(Probe::notes.back(), "chip(Clone).hidden");
    world.StepFor(0.1);
    // Returning the copy dropped its pending call, which would otherwise have reached the next
    // user of the chip.
    EXPECT_EQ(calls, 0);

    EXPECT_EQ(take(red), second) << "the last returned first";
    EXPECT_EQ(take(red), first);
    EXPECT_EQ(first->AnchoredPosition(), Vec2());
    // Both parked copies are out, so this one is newly made. Had first been parked twice, it would
    // be handed out to two users here.
    const Ref<Object> third = take(red);
    EXPECT_NE(third, first) << "returning it twice parked it once";

    world.pools.Return(*third);
    // Destroyed while parked: the next Take has to pass over it and still give a living copy.
    third->Destroy();
    EXPECT_TRUE(take(red));
    blue.Destroy();
    take(world.Detached().AddChild("next"));
    EXPECT_FALSE(other) << "copies of a lost template go when another one comes";
}

}  // namespace
}  // namespace engine
