#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

#include "engine/core/component.h"

namespace slots {

// What a player has seen of some objects for a while: where they are, how opaque, and all that a layout could
// say of their widgets, such as texts, pictures and styles.
//
//     Display before, after;
//     ...                                      // at rest, for a second or two
//     before.Look(machine->GetObject());       // in each frame
//     ...
//     EXPECT_EQ(before.Differences(after), "");
//
// What moves by itself takes many places and looks. It is the same as long as the two have some in common.
class Display {
public:
    // Leaves out whatever `skips` answers true for, with all below it.
    void Look(engine::Object& root, const std::function<bool(const engine::Object&)>& skips);
    // A line for each object that differs, by its names from `root` on. Empty: none does.
    std::string Differences(const Display& later) const;

private:
    struct Range {
        double least, most;
        bool Meets(const Range& other) const;
    };
    struct Seen {  // of one object
        int times = 0;
        std::map<std::string, std::set<std::string>> texts;
        std::map<std::string, Range> numbers;

        void Note(const std::string& name, const std::string& text) { texts[name].insert(text); }
        void Note(const std::string& name, double number);
        std::string Differences(const Seen& later, const std::string& path) const;
    };
    class Settings;

    void LookAt(engine::Object& object, const std::string& path, float opacity,
                const std::function<bool(const engine::Object&)>& skips);

    int looks = 0;
    std::map<std::string, Seen> objects;  // by path
};

}  // namespace slots
