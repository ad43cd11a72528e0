/*
 * Reads the scenario words that disturb connections. Each reader checks its arguments at once and
 * returns an action that touches the world only when it is run. Fault settings go to the link
 * server, if there is one, and to each present visitor's link; dropping acts on the visitors
 * present at that moment.
 */
#include <fmt/format.h>

#include "sandbox/link/link_server.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/visitor.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

// Of all links, also those to come.
Action Change(std::function<void(Faults&)> change) {
    return [change = std::move(change)](World& world) {
        if (world.links) change(world.links->faults);
        for (Visitor* visitor : world.visitors) change(visitor->link.faults);
    };
}

Action ReadLink(Arguments& arguments) {
    const std::string what = arguments.Word();
    // This resets all faults, while the others set one field each and so add up: silent followed
    // by split 3 leaves both on.
    if (what == "normal") return Change([](Faults& faults) { faults = {}; });
    if (what == "silent") return Change([](Faults& faults) { faults.silent = true; });
    if (what == "corrupt") return Change([](Faults& faults) { faults.corrupt_digest = true; });
    if (what == "late") {
        return Change([delay = arguments.Seconds()](Faults& faults) { faults.delay = delay; });
    }
    const auto number = size_t(arguments.Number());
    if (what == "split") return Change([=](Faults& faults) { faults.split = number; });
    if (what == "merge") return Change([=](Faults& faults) { faults.merge = number; });
    if (what == "cut") return Change([=](Faults& faults) { faults.drop_after = number; });
    throw ScenarioError(fmt::format("links can't be '{}'", what));
}

Action ReadDrop(Arguments& arguments) {
    if (arguments.Take("relays")) {
        return [](World& world) {
            for (Visitor* visitor : world.visitors) visitor->CloseTables();
        };
    }
    // A Take that doesn't match leaves the arguments as they were, so the same word can be tested
    // again here.
    if (!arguments.Take("links")) throw ScenarioError("links or relays?");
    return [](World& world) {
        for (Visitor* visitor : world.visitors) visitor->link.Drop();
    };
}

const Words link_words_rows{
    {"link", "silent | corrupt | late SECONDS | split BYTES | merge FRAMES | cut BYTES | normal", ReadLink},
    {"drop", "links | relays", ReadDrop},
};

}  // namespace
}  // namespace sandbox
