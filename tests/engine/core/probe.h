/*
 * Gives the engine tests a fixture with a fresh World and a component that records its life. Hooks
 * go through Probe::Note, which appends to one static list and then runs the action a test has
 * hung on that word, so tests can both watch the order and interfere with it.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/core/world.h"

namespace engine {

using Notes = std::vector<std::string>;

// Writes down which hooks ran, as "name.hook", and runs what the test hangs on them.
class Probe : public Component {
public:
    inline static Notes notes;
    // Empties the list, so the next comparison sees just what came after.
    static Notes TakeNotes() { return std::exchange(notes, {}); }

    std::map<std::string, std::function<void()>> then;
    int frames = 0;
    Ref<Probe> friend_;
    Ref<Object> place;
    std::vector<Ref<Probe>> all;

    void OnCreated() override { Note("created"); }
    void OnShown() override { Note("shown"); }
    void OnFirstRun() override { Note("first"); }
    void OnFrame() override { frames++; }
    void OnHidden() override { Note("hidden"); }
    void OnDestroyed() override { Note("destroyed"); }

    void Note(const std::string& what) {
        notes.push_back(GetObject().Name() + "." + what);
        // The note is written before the action runs, so whatever the action causes stands after
        // it.
        if (const auto action = then.find(what); action != then.end()) action->second();
    }
    virtual Routine Count() {
        for (;; ++frames) co_await NextFrame();
    }

    EXPOSE(Probe, frames, friend_, place, all, Note, Count)
};

// A component that runs what a test gives it.
class Actor : public Component {
public:
    EXPOSE(Actor)
};

class CoreTest : public testing::Test {
protected:
    // The list is static and outlives a test, so it has to start empty.
    CoreTest() { Probe::notes.clear(); }
    Probe& Add(Object& parent, std::string name, bool active = true) {
        return parent.AddChild(std::move(name), active).Add<Probe>();
    }

    World world;
    Object& root = world.ServiceRoot();
};

}  // namespace engine
