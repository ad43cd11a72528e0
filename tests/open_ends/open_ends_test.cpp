#include "tests/open_ends/find/open_ends.h"

#include <gtest/gtest.h>

namespace open_ends {
namespace {

TEST(OpenEnds, AreExactlyThoseOnTheLists) {
    std::set<End> open = Find();
    std::string remove, add;
    // The second of two equal lines finds its end taken, and so is to be removed too.
    for (const Listed& line : ReadLists())
        if (!open.erase(line.end))
            remove += line.feature + ".txt: " + line.end.kind + " " + line.end.name + "\n";
    for (const End& end : open) add += end.kind + " " + end.name + "\n";

    if (!remove.empty()) ADD_FAILURE() << "These aren't open. Remove them from tests/open_ends/:\n" << remove;
    if (!add.empty())
        ADD_FAILURE()
            << "Connect these, or add them to the list in tests/open_ends/ of the feature that will:\n"
            << add;
}

}  // namespace
}  // namespace open_ends
