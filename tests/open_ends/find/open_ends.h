#pragma once

#include <compare>
#include <functional>
#include <set>
#include <string>
#include <vector>

namespace open_ends {

// A joint of the client with nothing at its other end. The README of the folder above lists the kinds.
struct End {
    std::string kind, name;

    auto operator<=>(const End&) const = default;
};

// From the declarations of the program that this is linked into.
std::set<End> Find();
std::set<End> FindUnboundClicks();     // those of the kind "click"
std::set<End> FindKeepersOfPlayers();  // and of the kind "player"
std::set<End> FindUncalled();          // popups that nothing opens, requests that nothing sends

// The client's sources without their comments, one behind the other: those whose path is wanted.
std::string SourcesText(const std::function<bool(const std::string& file)>& wanted);

// A line of the lists.
struct Listed {
    End end;
    std::string feature;  // the name of its file
    std::string reason;   // why it is open for good; empty where it is still to be built
};
std::vector<Listed> ReadLists();

}  // namespace open_ends
