/*
 * Reads the command line, runs the client as the options ask and turns the outcome into an exit
 * code. Run starts the whole game or a single screen, then goes to a place in it, plays a script,
 * takes a picture or leaves it to the player.
 */
#include <fmt/format.h>

#include "client/program.h"

namespace {

enum ExitCode { kDone = 0, kFailed = 1, kMisused = 2 };

int Run(const client::Options& options) {
    client::Program program(options);
    if (options.screen.empty())
        program.Play();
    else if (!program.Open(options.screen))
        return kMisused;
    // A child window ignores the options for a place and a picture, and counts the loss of its
    // lobby as a failure.
    if (program.IsChild()) {
        if (!options.script.empty()) program.RunScript(options.script);
        program.Run();
        return program.HasLostLobby() ? kFailed : kDone;
    }
    if (!options.until.empty()) program.PlayUntil(options.until);
    if (!options.slot.empty()) program.OpenSlot(options.slot);
    // In stepped time, the 60 frames below make one second of the world's time.
    const bool watched = !options.headless && options.script.empty() && options.shot.empty();
    // Whoever isn't a player acts and looks when what opens has come to rest.
    for (int frame = 0; frame < 60 && !watched; ++frame) program.Frame();
    if (!options.script.empty()) program.RunScript(options.script);
    if (!options.shot.empty() && !program.Shot(options.shot)) {
        fmt::print(stderr, "{} can't be written\n", options.shot);
        return kFailed;
    }
    if (!options.headless && options.shot.empty()) program.Run();
    return kDone;
}

}  // namespace

int main(int count, char** arguments) {
    if (count > 1 && arguments[1] == std::string_view("--help")) {
        fmt::print("The card room's client. ./run builds and starts it; ./run --help lists its options.\n");
        return kDone;
    }
    client::Options options;
    try {
        // The range begins after arguments[0], the program's own name.
        options = client::Options::Read({arguments + 1, arguments + count});
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}. See ./run --help\n", error.what());
        return kMisused;
    }
    try {
        return Run(options);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return kFailed;
    }
}
