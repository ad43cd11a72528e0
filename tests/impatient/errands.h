#pragma once

#include <string>
#include <vector>

namespace impatient {

// What a player wants once, and how he gets there.
struct Errand {
    // at_first_kind: at a seat of the first errand's kind, which "Play" offers. at_two_tables: at seats of
    // the first two errands' kinds.
    enum Start { anywhere, at_a_seat, at_first_kind, at_two_tables, without_tables, before_tournaments };
    std::string name;
    Start start = anywhere;
    bool from_home = false;   // where he goes first
    std::string prepares;     // lines of a tour, before he sets out
    std::string begins = {};  // and with which he does: from here on something may go wrong
    double settles = 0;       // so many seconds later he looks, if he is patient
    // The buttons that lead there. The last one that he can press is the nearest.
    std::vector<std::string> way;
    std::vector<std::string> there = {};  // the same at the table that it opens
    // What shows him that he is there: a widget, a text ("@" and its term), or a change of his tables.
    std::string goal;
    std::string sign = {};                   // or else this widget
    std::string pays;                        // the request that may cost him something, once. Empty: none may
    std::vector<std::string> troubles = {};  // scenario lines: one may come in his way
    int tables = 0;                          // so many more will be open
    std::string ends = {};                   // the button of who has seen it
    bool in_turn = false;                    // he has no eyes for his turn meanwhile

    bool NeedsSeat() const { return start == at_a_seat || start == at_first_kind || start == at_two_tables; }
};

// Changes of his tables, as goals.
constexpr const char *kSeat = "a seat", *kTable = "a table", *kOtherTable = "another table",
                     *kNoTable = "no table", *kChips = "more chips", *kNoMachine = "no machine";

const std::vector<Errand>& AllErrands(bool pc);

}  // namespace impatient
