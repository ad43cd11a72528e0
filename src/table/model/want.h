#pragma once

#include <limits>

namespace table {

// What a table wants from the player at this moment, worked out each time it is asked. Who may come to the
// front, what may cover a table, and what a button or the lobby's strip says of it, all go by this.
struct Want {
    enum Kind { Nothing, Result, Box, Question, Turn };  // the later, the more urgent

    Kind kind = Nothing;
    double left = std::numeric_limits<double>::infinity();  // seconds, where a clock runs

    bool Holds() const { return kind >= Box; }       // nothing may cover the table
    bool Calls() const { return kind >= Question; }  // it comes to the front by itself

    // Among those that call him, the least time left counts.
    bool ComesBefore(const Want& other) const {
        return Calls() && other.Calls() ? left < other.left : kind > other.kind;
    }
};

}  // namespace table
