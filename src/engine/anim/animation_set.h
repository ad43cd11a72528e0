#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/clip.h"

namespace engine {

// The clips of one kind of thing, with the states that an animator leads through and the parts of a figure:
// content/animations/NAME.xml. The README of that folder explains the files.
class AnimationSet {
public:
    enum class ParameterKind { Bool, Integer, Fraction, Trigger };
    struct Parameter {
        std::string name;
        ParameterKind kind;
        double start = 0;
    };
    struct Condition {
        enum class Test { Set, NotSet, Is, IsNot, Above, Below };
        size_t parameter;
        Test test;
        double number = 0;
    };
    struct Transition {
        size_t to;
        std::vector<Condition> when;
        bool at_end = false;  // waits for the clip to end first
    };
    struct State {
        std::string name;
        const Clip* clip;
        double speed = 1;
        std::vector<Transition> next;
    };
    // A node's setting that shows a figure's skin, or what is attached to its slots. From names `like` one
    // pattern, the part at the star goes into the other pattern.
    struct Look {
        std::vector<std::string> slots;  // none: the skin
        std::string node, setting, like, to;
    };
    struct Target {
        std::string node;  // empty: the object itself
        std::string property;
    };

    // Reads each file once. Nothing when there is none; broken parts are logged with their line and left out.
    static std::shared_ptr<const AnimationSet> Find(const std::string& name);
    static std::shared_ptr<const AnimationSet> Parse(const std::string& xml, const std::string& file);
    // For tests, and for what code makes itself.
    static void Add(const std::string& name, std::shared_ptr<const AnimationSet> set);

    // What the clips of a set call; nothing when there is no such set.
    static std::vector<std::string> OperationsOf(const std::string& name);

    const Clip* FindClip(std::string_view name) const;
    const State* FindState(std::string_view name) const;

    std::vector<std::unique_ptr<const Clip>> clips;
    std::vector<Target> targets;  // of all clips' tracks
    std::vector<Parameter> parameters;
    std::vector<State> states;  // without any of their own, each clip is one; the first is where it starts
    std::vector<Transition> from_any;
    std::vector<Look> looks;
    bool good = true;  // read without errors
};

}  // namespace engine
