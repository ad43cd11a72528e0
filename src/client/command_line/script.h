// Drives the program by a text file, one command a line:
//
//   # buys the smallest pack of diamonds
//   press mBtnShop
//   expect screen ShopPopup
//   press pack1/mBtnBuy
//   expect text Thank you
//   shot shop.png
//
// "./run --help" explains the commands; the table of script.cpp has them.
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
};

// Whether an object of that name, or with a component of that class, is there.
bool ShowsScreen(const engine::World& world, const std::string& name);

class Script {
public:
    // Checks every line before the first one runs. Throws ScriptError, as Run does.
    Script(std::string_view text, std::string source);
    void Run(Stage& stage) const;

private:
    struct Step {
        int line;
        size_t command;  // in the table of script.cpp
        std::vector<std::string> words;
    };
    [[noreturn]] void Fail(int line, const std::string& why) const;

    std::string source_;
    std::vector<Step> steps_;
};

}  // namespace client
