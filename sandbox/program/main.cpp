/*
 * Turns the command line into a running server on loopback. The options are read in full before
 * anything starts; then the server is built, the scenario files are applied to its world in the
 * order given, and the clock is set to follow real time. Only after that does the ready line go
 * out and the event loop take over. A std::exception from any of these steps ends the program with
 * exit code 2 and its message on the error stream.
 */
#include <fmt/format.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <iostream>
#include <sstream>

#include "engine/data/numbers.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/server.h"

namespace {

struct Options {
    sandbox::Server::Setup server;
    std::vector<std::string> scenarios;
    bool with_parent = false;
};

void PrintUsage() {
    fmt::print(R"(Usage: sandbox [OPTION...]

The card room's test server, on loopback. Prints "ready HOST:PORT" when clients may come.
  --port NUMBER        of that address; a free one otherwise
  --lobby-port NUMBER  of the lobby server, which clients find by themselves
  --seed NUMBER        other cards, other keys
  --scenario FILE      what is to happen; may be given several times
  --with-parent        ends when the program that has started it ends
  --help               this text

Scenarios have one thing a line. One can also be sent: curl --data 'drop links' http://HOST:PORT/scenario
)");
    for (const sandbox::Word& word : sandbox::AllWords()) fmt::print("  {} {}\n", word.name, word.form);
}

// Throws std::runtime_error on anything that it doesn't know.
Options ReadOptions(const std::vector<std::string>& arguments) {
    Options options;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& option = arguments[i];
        const auto value = [&] {
            // Moves the loop's own index on, so the value isn't read as an option: with --seed 7
            // at places 0 and 1, i becomes 1 here and the loop goes on at 2.
            return ++i < arguments.size() ? arguments[i]
                                          : throw std::runtime_error(option + " needs a value");
        };
        const auto number = [&] {
            const std::string text = value();
            const auto read = engine::ReadNumber<uint32_t>(text);
            return read ? *read : throw std::runtime_error(fmt::format("'{}' is no number", text));
        };
        if (option == "--port")
            options.server.web_port = int(number());
        else if (option == "--lobby-port")
            options.server.lobby_port = int(number());
        else if (option == "--seed")
            options.server.seed = number();
        else if (option == "--scenario")
            options.scenarios.push_back(value());
        else if (option == "--with-parent")
            options.with_parent = true;
        else
            throw std::runtime_error("unknown option " + option);
    }
    return options;
}

std::string ReadFile(const std::string& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error("can't read " + path);
    // An empty file gives an empty text; the insertion then merely sets a fail flag on the
    // temporary stream.
    return (std::ostringstream() << file.rdbuf()).str();
}

void Run(const Options& options) {
    // Read before prctl, to notice a parent that ended before the signal was asked for: that
    // signal would never come, and the process would stay behind.
    const pid_t parent = getppid();
    if (options.with_parent) prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (options.with_parent && getppid() != parent) return;  // it has ended in the meantime

    asio::io_context io;
    sandbox::Server server(io, options.server);
    for (const std::string& path : options.scenarios)
        sandbox::RunScenario(server.world, ReadFile(path), path);
    server.FollowRealTime();
    fmt::print("ready 127.0.0.1:{}\n", server.web.port());
    // Output to a pipe is held back in a buffer, and io.run() blocks, so a waiting program
    // wouldn't see the line without this.
    std::fflush(stdout);
    io.run();
}

}  // namespace

int main(int count, char** values) {
    const std::vector<std::string> arguments(values + 1, values + count);
    // Looked for first and at any place, so help appears even beside options that would be errors.
    if (std::ranges::count(arguments, "--help")) {
        PrintUsage();
        return 0;
    }
    try {
        Run(ReadOptions(arguments));
    } catch (const std::exception& error) {
        std::cerr << "sandbox: " << error.what() << '\n';
        return 2;
    }
}
