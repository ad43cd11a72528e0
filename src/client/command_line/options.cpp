/*
 * Turns the command line into Options, and some of these back into arguments for the PC program's
 * windows. Read goes through the arguments once: a table ties options with a text to the fields
 * they fill, the others are compared one by one, and an unknown one throws. ForWindows writes the
 * same spellings that Read understands, so a renamed option has to change in both.
 */
#include "client/command_line/options.h"

#include <fmt/format.h>

#include "engine/data/numbers.h"

namespace client {
namespace {

constexpr std::pair kPcSize{1320, 850};

// 0 stands for a side that is no number or lies outside 64 to 8192; Read turns it into an error.
int Side(const std::string& text) {
    const auto side = engine::ReadNumber<int32_t>(text);
    return side && *side >= 64 && *side <= 8192 ? *side : 0;
}

}  // namespace

Options Options::Read(const std::vector<std::string>& arguments) {
    Options options;
    bool sized = false;
    const std::pair<std::string, std::string*> texts[] = {
        {"--screen", &options.screen}, {"--shot", &options.shot},
        {"--script", &options.script}, {"--window-script", &options.window_script},
        {"--server", &options.server}, {"--until", &options.until},
        {"--slot", &options.slot}};
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& option = arguments[i];
        // Moves i on to the value, so call it once per option. The next argument is taken even if
        // it looks like an option itself.
        const auto value = [&] {
            if (i + 1 == arguments.size()) throw std::runtime_error(option + " needs a value");
            return arguments[++i];
        };
        const auto text = std::find_if(std::begin(texts), std::end(texts),
                                       [&](const auto& row) { return row.first == option; });
        if (text != std::end(texts)) {
            *text->second = value();
        } else if (option == "--size") {
            const std::string size = value();
            // For "720x1280" this is 3, which gives "720" and "1280". Without an x it is the
            // text's length, and the clamp below keeps substr from throwing, so the height is read
            // from an empty text.
            const size_t by = std::min(size.find('x'), size.size());
            options.width = Side(size.substr(0, by));
            options.height = Side(size.substr(std::min(by + 1, size.size())));
            sized = true;
            if (!options.width || !options.height)
                throw std::runtime_error(fmt::format("--size {} should look like 720x1280", size));
        } else if (option == "--headless") {
            options.headless = true;
        } else if (option == "--pc") {
            options.pc = true;
        } else if (option == "--verbose") {
            options.verbose = true;
        } else if (option == "--fresh") {
            options.fresh = true;
        } else if (options.pc && !option.starts_with("--")) {
            // Everything from here on is kept unread, dashes or not. This needs --pc to stand
            // earlier; without it the same word is an unknown option.
            options.start.assign(arguments.begin() + static_cast<ptrdiff_t>(i), arguments.end());
            break;
        } else {
            throw std::runtime_error("unknown option " + option);
        }
    }
    // Decided after the loop, so that --size wins whether it stands before or behind --pc.
    if (options.pc && !sized) std::tie(options.width, options.height) = kPcSize;
    return options;
}

std::vector<std::string> Options::ForWindows() const {
    std::vector<std::string> options{"--pc"};
    if (!server.empty()) options.insert(options.end(), {"--server", server});
    // What is the window script here is the plain --script of the window that gets it.
    if (!window_script.empty()) options.insert(options.end(), {"--script", window_script});
    if (headless) options.emplace_back("--headless");
    if (verbose) options.emplace_back("--verbose");
    return options;
}

}  // namespace client
