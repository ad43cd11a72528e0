#pragma once
#include <vector>

namespace engine {

// Counts the rows of a list whose groups open and close: each group has a row of its own, and while it is
// expanded one for each child.
class TreeCounter {
public:
    void Clear() { groups_.clear(); }
    void Add(int children, bool expanded = true) { groups_.push_back({children, expanded}); }
    int Groups() const { return static_cast<int>(groups_.size()); }

    int Children(int group) const { return groups_.at(static_cast<size_t>(group)).children; }
    void SetChildren(int group, int children) { groups_.at(static_cast<size_t>(group)).children = children; }
    bool Expanded(int group) const { return groups_.at(static_cast<size_t>(group)).expanded; }
    void SetExpanded(int group, bool expanded) { groups_.at(static_cast<size_t>(group)).expanded = expanded; }

    int Rows() const;

    struct Place {
        int group = -1;  // below 0 for a row that doesn't exist
        int child = -1;  // below 0 for the group's own row

        friend bool operator==(const Place&, const Place&) = default;
        bool IsChild() const { return child >= 0; }
    };
    Place Find(int row) const;

private:
    struct Group {
        int children;
        bool expanded;
        int Rows() const { return expanded ? 1 + children : 1; }
    };
    std::vector<Group> groups_;
};

}  // namespace engine
