#pragma once

#include <vector>

#include "engine/core/ref.h"

namespace engine {

class Component;
class Object;

// Calls the hooks of components: at changes of their state, and once a frame for those that ask for it.
class HookRunner {
public:
    // After an object's subtree became active or inactive in the tree.
    void Activated(Object& object);
    void Deactivated(Object& object);
    // After a component was added, enabled or disabled.
    void Update(Component& component);
    // Before the component is taken away for good.
    void End(Component& component);

    void FirstRuns();
    void Frames();
    void LateFrames();
    void Poses();

private:
    using Hook = void (Component::*)();
    // Those that run each frame, in the order of showing.
    struct List {
        struct Entry {
            Ref<Component> component;
            uint32_t showing;  // hidden and shown again, it has a newer entry
        };
        std::vector<Entry> entries;
        void Run(Hook hook, const char* name);
    };

    void Create(Component& component);
    void Show(Component& component);
    void Hide(Component& component);
    static bool Call(Component& component, Hook hook, const char* name);

    std::vector<Ref<Component>> first_runs_;
    List frames_;
    List fixed_frames_;
    List late_frames_;
    List poses_;
};

}  // namespace engine
