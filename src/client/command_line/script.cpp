/*
 * Reads a script into steps and plays them on a Stage. The constructor looks each line up in one
 * table of commands, checks its words and ties every block to its "end", so that mistakes of form
 * show before anything runs. Run then goes through a range of steps and gives blocks to RunBlock,
 * which calls Run for the body; that is how blocks nest. Errors in both phases leave as
 * ScriptError with source and line.
 */
#include "client/command_line/script.h"

#include <fmt/format.h>

#include "client/command_line/sight.h"
#include "engine/data/numbers.h"
#include "engine/data/text.h"

namespace client {
namespace {

using Words = ScriptCommand::Words;

// The commands that make blocks stand first in every script's table, in this order.
enum Block : size_t { kRepeat, kUntil, kIf, kEnd };

// The rows must keep the order of Block, since a step knows its command by the index in the table.
// They have no run function: Run sends the first three to RunBlock and never lands on an "end".
std::vector<ScriptCommand> BlockCommands() {
    return {
        {"repeat", 1, {}, [](const Words& w) { ScriptNumber(w[0]); }}, {"until", 1}, {"if", 1}, {"end", 0}};
}

// The name must be followed by a blank or the line's end, so "iffy" isn't taken for "if".
bool StartsWithWords(std::string_view line, std::string_view words) {
    return line.starts_with(words) && (line.size() == words.size() || line[words.size()] == ' ');
}

// With a count of 2, "title Thank you" gives "title" and "Thank you". With a count of 0 a
// remaining text still becomes one word, so that Read can refuse it.
Words Split(std::string_view line, size_t count) {
    Words words;
    while (words.size() + 1 < count && line.find(' ') != line.npos) {
        words.emplace_back(line.substr(0, line.find(' ')));
        line = engine::Trim(line.substr(line.find(' ')));
    }
    if (!line.empty()) words.emplace_back(line);
    return words;
}

}  // namespace

double ScriptNumber(const std::string& word) {
    if (const auto number = engine::ReadNumber<double>(word)) return *number;
    throw std::runtime_error(fmt::format("\"{}\" is no number", word));
}

bool Stage::Wait(double seconds, const std::function<bool()>& over) {
    const engine::Clock& clock = world.clock;
    // The condition is tested before the time, so one that already holds succeeds without a frame,
    // even with 0 seconds.
    for (const double end = clock.Uptime() + seconds - engine::Clock::kGrace; !(over && over()); frame())
        if (clock.Uptime() >= end) return false;
    return true;
}

Script::Script(std::string_view text, std::string source, std::vector<ScriptCommand> more)
    : source_(std::move(source)), commands_(BlockCommands()) {
    // Read takes the first row that fits, so a caller's command hides a common one of the same
    // name, but can't replace a block command.
    std::ranges::move(more, std::back_inserter(commands_));
    std::ranges::move(CommonCommands(), std::back_inserter(commands_));

    std::vector<size_t> open_blocks;
    for (int number = 1; !text.empty(); ++number) {
        const size_t end = std::min(text.find('\n'), text.size());
        const std::string_view line = engine::Trim(text.substr(0, end));
        // The last line may lack its line end; the clamp keeps the cut within the text.
        text.remove_prefix(std::min(end + 1, text.size()));
        // Skipped lines still raise the number, so errors name the line as an editor shows it.
        if (line.empty() || line.front() == '#') continue;

        const size_t index = steps_.size();
        const size_t command = steps_.emplace_back(Read(line, number)).command;
        if (command < kEnd) open_blocks.push_back(index);
        if (command != kEnd) continue;
        if (open_blocks.empty()) Fail(number, "there is nothing to end");
        // An "end" closes the innermost open block. Indices are kept rather than pointers, because
        // steps_ moves as it grows.
        steps_[open_blocks.back()].end = index;
        open_blocks.pop_back();
    }
    if (!open_blocks.empty()) Fail(steps_[open_blocks.back()].line, "its \"end\" is missing");
}

Script::Step Script::Read(std::string_view line, int number) const {
    const auto command =
        std::ranges::find_if(commands_, [&](const auto& row) { return StartsWithWords(line, row.name); });
    if (command == commands_.end()) Fail(number, fmt::format("no command: {}", line));
    Words words = Split(engine::Trim(line.substr(command->name.size())), command->words);
    if (words.size() != command->words)
        Fail(number, fmt::format("\"{}\" takes {} words: {}", command->name, command->words, line));
    try {
        if (command->check) command->check(words);
    } catch (const std::exception& error) {
        Fail(number, error.what());
    }
    return {number, static_cast<size_t>(command - commands_.begin()), std::move(words)};
}

void Script::Run(Stage& stage, size_t first, size_t end) const {
    for (size_t index = first; index < end; ++index) {
        const Step& step = steps_[index];
        // ScriptError is a std::exception too, so its handler must stand first; otherwise an error
        // from a body would be wrapped again with the line of its block.
        try {
            if (step.command < kEnd) {
                RunBlock(stage, index);
                // The loop's ++index then steps past the "end".
                index = step.end;
            } else {
                commands_[step.command].run(stage, step.words);
                // One frame after each plain command lets its effect show before the next one
                // acts.
                stage.frame();
            }
        } catch (const ScriptError&) {
            throw;  // from inside the block, with its own line
        } catch (const std::exception& error) {
            Fail(step.line, error.what());
        }
    }
}

void Script::RunBlock(Stage& stage, size_t head) const {
    const Step& step = steps_[head];
    const std::string& word = step.words[0];
    const auto body = [&] { Run(stage, head + 1, step.end); };
    const auto seen = [&] { return stage.sees ? stage.sees(word) : FindInSight(word) != nullptr; };
    if (step.command == kRepeat) {
        // Counts down to above 0, so 2.5 runs the body three times, and 0 or less not at all.
        for (double left = ScriptNumber(word); left > 0; --left) body();
    } else if (step.command == kIf) {
        // Looks once, without waiting.
        if (seen()) body();
    } else {
        const engine::Clock& clock = stage.world.clock;
        // The limit is fixed on entry, so a "patience" inside the body doesn't move it, and it is
        // tested only between passes, so a long body may overrun it. The frame after each pass
        // lets time go on even with an empty body.
        for (const double end = clock.Uptime() + stage.patience; !seen(); stage.frame()) {
            if (clock.Uptime() > end) throw std::runtime_error(word + " isn't shown");
            body();
        }
    }
}

void Script::Fail(int line, const std::string& why) const {
    throw ScriptError(fmt::format("{}:{}: {}", source_, line, why));
}

}  // namespace client
