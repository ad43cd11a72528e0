/*
 * Turns scenario text into actions and runs them. Rows from other files gather in one table as
 * their Words objects are built; RunScenario cuts the text into lines, ReadAction finds the row
 * for a line's first word, and that row's reader takes the rest from Arguments piece by piece. A
 * reader may call ReadAction again for an action inside its own.
 */
#include "sandbox/scenario/words.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/data/numbers.h"
#include "engine/data/text.h"
#include "sandbox/server/replies.h"

namespace sandbox {
namespace {

std::vector<Word>& WordTable() {
    // Made on first use, because Words objects in other files may be built before this file's own
    // globals.
    static std::vector<Word> words;
    return words;
}

template <class Number>
Number Read(const std::string& word) {
    const auto number = engine::ReadNumber<Number>(word);
    if (!number) throw ScenarioError(fmt::format("'{}' is no number", word));
    return *number;
}

}  // namespace

Words::Words(std::initializer_list<Word> words) { WordTable().insert(WordTable().end(), words); }

const std::vector<Word>& AllWords() { return WordTable(); }

bool Arguments::AtEnd() {
    // Also trims, and Word and Rest count on that to begin past the blanks.
    rest_ = engine::Trim(rest_);
    return rest_.empty();
}

std::string Arguments::Word() {
    if (AtEnd()) throw ScenarioError("something is missing at the end");
    const size_t end = std::min(rest_.find_first_of(" \t"), rest_.size());
    const std::string word(rest_.substr(0, end));
    rest_.remove_prefix(end);
    return word;
}

bool Arguments::Take(std::string_view word) {
    // Tried on a copy, so a word that doesn't match stays in place for the next test.
    Arguments ahead = *this;
    if (ahead.AtEnd() || ahead.Word() != word) return false;
    *this = ahead;
    return true;
}

int64_t Arguments::Number() { return Read<int64_t>(Word()); }

Clock::Duration Arguments::Seconds() { return Clock::Duration(std::llround(Read<double>(Word()) * 1000)); }

engine::Json Arguments::Fields() {
    const std::string text = Rest();
    engine::Json fields = engine::ReadJson(text);
    if (!fields.is_object()) throw ScenarioError(fmt::format("'{}' is no JSON object", text));
    return fields;
}

std::string Arguments::Rest() {
    AtEnd();
    return std::string(std::exchange(rest_, {}));
}

uint32_t Arguments::Packet(bool to_server) {
    const std::string name = Word();
    const uint32_t pid = PacketByName(name, to_server);
    if (!pid) throw ScenarioError(fmt::format("there is no packet '{}'", name));
    return pid;
}

Action ReadAction(Arguments& arguments) {
    const std::string name = arguments.Word();
    const auto word = std::ranges::find(WordTable(), name, &Word::name);
    if (word == WordTable().end()) throw ScenarioError(fmt::format("'{}' means nothing", name));
    Action action = word->read(arguments);
    // A nested action has used up the line by the time the outer one gets here, so the test holds
    // for both.
    if (!arguments.AtEnd()) throw ScenarioError(fmt::format("too much: '{}'", arguments.Rest()));
    return action;
}

void RunScenario(World& world, std::string_view text, std::string_view source) {
    std::vector<Action> actions;
    for (int number = 1; !text.empty(); ++number) {
        const size_t end = std::min(text.find('\n'), text.size());
        const std::string_view line = engine::Trim(text.substr(0, end));
        // Skips the line break too; the last line may have none, and then end + 1 would be past
        // the end.
        text.remove_prefix(std::min(end + 1, text.size()));
        // The count goes on over skipped lines, so the numbers in errors match the source.
        if (line.empty() || line.starts_with('#')) continue;
        try {
            Arguments arguments(line);
            actions.push_back(ReadAction(arguments));
        } catch (const ScenarioError& error) {
            throw ScenarioError(fmt::format("{}:{}: {}", source, number, error.what()));
        }
    }
    for (const Action& action : actions) action(world);
}

}  // namespace sandbox
