// Drives the program by a text file, one command a line:
//
//   # buys the smallest pack of diamonds
//   press mBtnShop
//   expect screen ShopPopup
//   press pack1/mBtnBuy
//   expect text Thank you
//   shot shop.png
//
// "./run --help" explains the commands; the table of script_commands.cpp has them.
#pragma once
#include <filesystem>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/driver.h"

namespace client {

// Says the file, the line and what is wrong there.
class ScriptError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What a script acts on.
struct Stage {
    engine::World& world;
    engine::UiDriver driver;
    std::function<void()> frame;  // shows the next one
    std::function<bool(const std::filesystem::path&)> shot;
    double patience = 5;  // seconds for which presses and expectations wait
    // For "if" and "until". None: whether that widget is in sight in this process.
    std::function<bool(const std::string&)> sees = {};

    // Shows frames for so long, also while the program is paused, or until `over` holds. Answers whether it
    // does.
    bool Wait(double seconds, const std::function<bool()>& over = {});
};

struct ScriptCommand {
    using Words = std::vector<std::string>;

    std::string_view name;
    size_t words;  // the last one is the rest of the line
    std::function<void(Stage&, const Words&)> run;
    std::function<void(const Words&)> check = {};  // throws, before the script runs
};
std::vector<ScriptCommand> CommonCommands();
// Both throw where it is none.
double ScriptNumber(const std::string& word);
engine::Key KeyNamed(const std::string& name);  // "Return"

class Script {
public:
    // Checks every line before the first one runs. Throws ScriptError, as Run does.
    Script(std::string_view text, std::string source, std::vector<ScriptCommand> more = {});
    void Run(Stage& stage) const { Run(stage, 0, steps_.size()); }

private:
    struct Step {
        int line;
        size_t command;
        ScriptCommand::Words words;
        size_t end = 0;  // of a block: the index of its "end"
    };
    Step Read(std::string_view line, int number) const;
    void Run(Stage& stage, size_t first, size_t end) const;
    void RunBlock(Stage& stage, size_t head) const;
    [[noreturn]] void Fail(int line, const std::string& why) const;

    std::string source_;
    std::vector<ScriptCommand> commands_;
    std::vector<Step> steps_;
};

}  // namespace client
