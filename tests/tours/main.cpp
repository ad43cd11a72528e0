// tour FILE [--verbose]: plays the script against a sandbox of its own.
#include <fmt/format.h>

#include "engine/base/files.h"
#include "engine/data/numbers.h"
#include "sandbox/server/world.h"
#include "studio/debug.h"
#include "tests/harness/log/become_window.h"
#include "tests/harness/log/errors.h"
#include "tests/harness/playthrough.h"

namespace {

// A tour may begin with "# seed 7".
uint64_t SeedOf(std::string_view script) {
    // "# seed 7" on the first line gives 7, and a script without that start plays with seed 1. If
    // no line follows, the rest of the text is taken.
    constexpr std::string_view kStart = "# seed ";
    if (!script.starts_with(kStart)) return 1;
    script.remove_prefix(kStart.size());
    return engine::NumberOr0<int64_t>(script.substr(0, script.find('\n')));
}

// Faults are printed and remembered, but don't stop the script. An exception does, and counts as a
// fault too.
bool Play(const std::filesystem::path& file, const std::string& script) {
    bool passed = true;
    const auto fail = [&passed](const std::string& fault) {
        fmt::print(stderr, "FAILED: {}\n", fault);
        passed = false;
    };
    {
        // The watch is made before the playthrough and so destroyed after it, which lets errors
        // during its shutdown still count. Both are gone before the result is returned.
        const harness::ErrorWatch watch(fail);
        const std::string name = file.stem();
        using enum harness::Device;
        // The file's name picks the device: pc-lobby.txt would run on a PC, lobby.txt on a phone.
        harness::Playthrough play(name, SeedOf(script), name.starts_with("pc-") ? kPc : kPhone);
        // Pictures of an earlier run are removed first, so the folder shows this run only.
        remove_all(play.PictureFolder());
        try {
            play.Do(script, file);
        } catch (const std::exception& error) {
            fail(error.what());
            // The pictures are taken while the playthrough is still alive, and show where it
            // stopped.
            play.Shot("failed");
            if (play.IsPc()) play.ShotOfDesktop("failed-desktop");
        }
        fmt::print("{:.0f} seconds played. Pictures: {}\n", play.Sandbox().clock.Now().count() / 1000.0,
                   play.PictureFolder().string());
    }
    return passed;
}

}  // namespace

int main(int count, char** arguments) {
    harness::become_window(count, arguments);
    if (count > 1 && arguments[1] == std::string_view("--help")) {
        fmt::print(
            "Usage: tour FILE [--verbose]\n\nPlays that script on the client, and says where its pictures "
            "are.\n");
        return 0;
    }
    // A missing argument and an unreadable file end alike, with exit code 2. A tour that ran gives
    // 0 if it passed and 1 if not.
    const std::optional<std::string> script = count > 1 ? engine::ReadFile(arguments[1]) : std::nullopt;
    if (!script) {
        fmt::print(stderr, "There is no such tour. They stand in tests/tours/.\n");
        return 2;
    }
    studio::QNDebug::showLog = count > 2 && arguments[2] == std::string_view("--verbose");
    return Play(arguments[1], *script) ? 0 : 1;
}
