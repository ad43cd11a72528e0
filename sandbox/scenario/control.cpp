#include "sandbox/scenario/words.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

// For whoever stands outside the program: curl --data 'drop links' http://127.0.0.1:PORT/scenario
const Routes control_rows{Page("POST /scenario", [](const WebCall& call) -> HttpReply {
    try {
        RunScenario(call.world, call.request.body, "scenario");
        return {.kind = "text/plain", .body = "done\n"};
    } catch (const ScenarioError& error) {
        return {.status = 400, .kind = "text/plain", .body = std::string(error.what()) + '\n'};
    }
})};

}  // namespace
}  // namespace sandbox
