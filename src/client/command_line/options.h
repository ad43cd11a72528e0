#pragma once
#include <string>
#include <vector>

namespace client {

struct Options {
    std::string screen;  // none: the game itself, from its start
    std::string server;  // "127.0.0.1:8080"; none: the deployment's
    std::string until;   // the game plays itself up to this screen
    std::string slot;    // or into the slot machine of this number
    std::string shot, script;
    std::string window_script;  // for each of the PC program's windows
    int width = 720, height = 1280;
    bool headless = false;
    bool pc = false;       // the PC program, or the screen as that shows it
    bool verbose = false;  // with the developers' lines in the log
    bool fresh = false;    // as a new player
    // What follows the options of the PC program: a launcher's values, or a window's role. Never log it.
    std::vector<std::string> start;

    // Those that the PC program's windows are started with.
    std::vector<std::string> ForWindows() const;

    // As ./run --help describes them. Throws std::runtime_error, with what is wrong, on anything that it
    // doesn't know.
    static Options Read(const std::vector<std::string>& arguments);
};

}  // namespace client
