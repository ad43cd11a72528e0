/*
 * Reads the scenario words for the web side: changed replies, maintenance, updates and a seasonal
 * switch. Changed replies are planned by path in world.script.web. The rest is kept in the Notices
 * of world.parts, written when an action runs and not while its line is read.
 */
#include <fmt/format.h>

#include "net/packets/lobby/system/state.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/visitor.h"
#include "sandbox/server/world.h"
#include "sandbox/web/notices.h"

namespace sandbox {
namespace {

Action ReadWeb(Arguments& arguments) {
    const std::string path = arguments.Word();
    if (arguments.Take("normal")) return [=](World& world) { world.script.web.Cancel(path); };
    const bool always = arguments.Take("always");
    WebChange change;
    while (!arguments.AtEnd()) {
        if (arguments.Take("late"))
            change.delay = arguments.Seconds();
        else if (arguments.Take("status"))
            change.status = int(arguments.Number());
        else if (arguments.Take("body"))
            change.body = arguments.Rest();
        else
            change.fields = arguments.Fields();
    }
    return [=](World& world) { world.script.web.Add(path, change, always); };
}

// In the file that clients read first, in the configuration service, or there and announced to who is here.
Action ReadMaintenance(Arguments& arguments) {
    const std::string place = arguments.Word();
    if (place == "over") {
        return [](World& world) {
            world.parts.Get<Notices>().in_file = world.parts.Get<Notices>().in_service = {};
        };
    }
    if (place != "file" && place != "service" && place != "now")
        throw ScenarioError(fmt::format("'{}' is no place for it", place));
    // Declared in one statement yet read from left to right, so FROM comes before TO.
    const int64_t start = arguments.Number(), end = arguments.Number();
    return [=, text = arguments.Rest()](World& world) {
        Notices& notices = world.parts.Get<Notices>();
        // Taken when the action runs, so both times count from then: after 5 maintenance service
        // 60 120 begins 65 seconds after the line was run.
        const int64_t now = world.clock.Utc();
        (place == "file" ? notices.in_file : notices.in_service) = {true, now + start, now + end, text};
        // The place now has filled in the service's notice as well, just as service does; only the
        // push is extra.
        if (place != "now") return;
        packets::P_Maintenance_INFO push;
        push.maintenance_no = 1;
        for (Visitor* visitor : world.visitors) visitor->Send(push);
    };
}

Action ReadUpdate(Arguments& arguments) {
    const bool forced = arguments.Take("forced");
    if (!forced && !arguments.Take("recommended")) throw ScenarioError("forced or recommended?");
    return [=, version = arguments.Word()](World& world) {
        Notices& notices = world.parts.Get<Notices>();
        (forced ? notices.forced_update : notices.recommended_update) = version;
    };
}

const Words web_words_rows{
    {"web", "PATH [always] [late SECONDS] [status NUMBER] [{FIELDS} | body TEXT] | PATH normal", ReadWeb},
    {"maintenance", "file|service|now FROM TO [TEXT] (in seconds from now) | over", ReadMaintenance},
    {"update", "forced|recommended VERSION", ReadUpdate},
    {"christmas", "for slot machines, from the client's next start", [](Arguments&) -> Action {
         // Reads no arguments, so ReadAction throws on whatever follows the word.
         return [](World& world) { world.parts.Get<Notices>().is_christmas = true; };
     }},
};

}  // namespace
}  // namespace sandbox
