#pragma once

#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>

#include "sandbox/scenario/script.h"

// Scenarios say what happens, one thing a line:
//
//     # The server is late once, and then the link breaks in the middle of a hand.
//     reply Get_Balance late 12
//     when Select drop relays
//
// Each first word is a row, in any file:
//
//     const Words rows{
//         {"drop", "links|relays", [](Arguments& arguments) -> Action { ... }},
//     };
namespace sandbox {

struct ScenarioError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What stands behind the first word of a line. Whatever isn't as it should be throws a ScenarioError.
class Arguments {
public:
    explicit Arguments(std::string_view line) : rest_(line) {}

    bool AtEnd();
    std::string Word();
    bool Take(std::string_view word);  // if it comes next
    int64_t Number();
    Clock::Duration Seconds();  // fractions too
    engine::Json Fields();      // {...}
    std::string Rest();
    uint32_t Packet(bool to_server);  // its name; answers its id

private:
    std::string_view rest_;
};

struct Word {
    std::string_view name;
    std::string_view form;  // what follows it, for the help text
    // Reads the arguments now. What it returns is done when the line's turn comes.
    Action (*read)(Arguments& arguments);
};

struct Words {
    Words(std::initializer_list<Word> words);
};
const std::vector<Word>& AllWords();

Action ReadAction(Arguments& arguments);  // a whole line, or the rest of one

// Does everything that the scenario says, or nothing: errors name the source and the line.
void RunScenario(World& world, std::string_view text, std::string_view source);

}  // namespace sandbox
