#pragma once

#include <algorithm>
#include <limits>

namespace table {

// What a table wants from the player at this moment, worked out each time it is asked. Who may come to the
// front, what may cover a table, and what a button or the lobby's strip says of it, all go by this.
struct Want {
    enum Kind { Nothing, Result, Box, Question, Turn };  // the later, the more urgent

    Kind kind = Nothing;
    double left = std::numeric_limits<double>::infinity();  // seconds, where a clock runs
    bool plays = false;  // the player's all-in is played out: it holds him nowhere, but who is there sees it

    bool Holds() const { return kind >= Box; }            // he is deciding, or about to
    bool Calls() const { return kind >= Question; }       // it comes to the front by itself
    bool MustBeSeen() const { return plays || Holds(); }  // what lies over the table stands aside

    // Another table's turn would be lost behind this one, which can wait: he is led there, and then back.
    bool GivesWayTo(const Want& turn) const {
        constexpr double kLastMoment = 10;  // seconds
        return kind != Turn && turn.kind == Turn && turn.left < std::min(left, kLastMoment);
    }

    // Among those that call him, the least time left counts.
    bool ComesBefore(const Want& other) const {
        return Calls() && other.Calls() ? left < other.left : kind > other.kind;
    }
};

}  // namespace table
