// Against a real ibus that writes Korean, with an address and settings of the test's own.
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/platform/linux_input_method.h"
#include "tests/engine/platform/daemon.h"

namespace engine {
namespace {

using namespace std::chrono_literals;

// Does with keys and texts what a window and its field do.
class Writer {
public:
    // A composition replaces the one before it. Finished text is added for good and clears the
    // composition, whose place it takes.
    Writer() {
        method.Begin({[this](const InputMethod::Composed& text) { composed = text.text; },
                      [this](const std::string& text) {
                          typed += text;
                          composed.clear();
                      }});
    }
    // The callbacks hold a pointer to this writer, so the input has to end before the writer goes.
    ~Writer() { method.End(); }

    bool Press(char letter) {
        // A letter without an entry makes at() throw, so new texts for Type need their keys added
        // here.
        const std::map<char, uint32_t> codes{{'d', 32}, {'k', 37}, {'s', 31}, {'u', 22}, {' ', 57}, {'5', 6}};
        InputMethod::Key key{.symbol = uint32_t(letter), .code = codes.at(letter)};
        const bool taken = method.Takes(key);
        // The window writes a key that isn't taken by itself. What was being composed goes in
        // first: with 안 composed, 5 gives 안5.
        if (!taken) typed += std::exchange(composed, {}) + letter;
        key.down = false;
        method.Takes(key);
        return taken;
    }
    std::string Type(std::string_view letters) {
        for (const char letter : letters) Press(letter);
        // Finished text stands before the bar and the composition after it. The composition is
        // kept, so the next call goes on from it.
        return std::exchange(typed, {}) + "|" + composed;
    }
    // Without a trace of it.
    bool TakesKeys() {
        // The trial key may begin a syllable, which would otherwise run into the text of the test.
        const bool taken = Press('d');
        method.Restart();
        composed.clear();
        typed.clear();
        return taken;
    }

    LinuxInputMethod& method = static_cast<LinuxInputMethod&>(InputMethod::Native());
    std::string typed, composed;
};

TEST(LinuxInputMethodTest, WritesKoreanAndLivesWithoutIt) {
    const TempFolder home;
    const std::string folder = home.Path().string(), address = "unix:path=" + folder + "/socket";
    // GSettings' keyfile backend looks here, below XDG_CONFIG_HOME. The file makes the engine
    // begin in Korean instead of passing letters through.
    ASSERT_TRUE(WriteFile(home.Path() / "glib-2.0/settings/keyfile",
                          "[org/freedesktop/ibus/engine/hangul]\ninitial-input-mode='hangul'\n"));
    const std::string with =
        "env -u DISPLAY -u WAYLAND_DISPLAY PATH=/usr/bin:/bin GSETTINGS_BACKEND=keyfile HOME='" + folder +
        "' XDG_CONFIG_HOME='" + folder + "' XDG_CACHE_HOME='" + folder + "' IBUS_ADDRESS='" + address + "' ";
    // Asked too early for an engine, it waits for that until this limit, of milliseconds.
    std::optional<Daemon> ibus("exec " + with + "ibus-daemon --timeout=1000 --panel=disable " +
                               "--emoji-extension=disable --address='" + address + "' 2>/dev/null");
    // The first command may fail while the daemon is still starting, so the exit code comes from
    // asking which engine is in use, and the whole is repeated until that is the Korean one.
    const std::string choose =
        with + "sh -c 'ibus engine hangul; test \"$(ibus engine)\" = hangul' 2>/dev/null";
    ASSERT_TRUE(Eventually([&] { return std::system(choose.c_str()) == 0; }))
        << "ibus doesn't start here, or has no Korean. tools/test-packages.txt names what this needs.";

    setenv("IBUS_ADDRESS", address.c_str(), 1);
    Writer writer;
    writer.method.patience = 20s;
    ASSERT_TRUE(Eventually([&] { return writer.TakesKeys(); }));
    // On the Korean keyboard d, k, s make 안 and s, u, d make 녕, while s, k make 나. The space and
    // the 5 end a syllable and follow it.
    EXPECT_EQ(writer.Type("dkssud sk5"), "안녕 나5|");
    EXPECT_EQ(writer.Type("dks"), "|안");

    writer.method.patience = 200ms;
    // The command began with exec, so the signal stops the daemon and not a shell around it. The
    // process is still there but answers nothing.
    ibus->Signal(SIGSTOP);
    EXPECT_EQ(writer.Type("5"), "안5|") << "what was composed comes first";
    const auto since = std::chrono::steady_clock::now();
    EXPECT_EQ(writer.Type("dkssuddkssud"), "dkssuddkssud|");
    // Twelve letters that each waited 200 ms would take 2.4 seconds, more than the 2 allowed here.
    EXPECT_LT(std::chrono::steady_clock::now() - since, 10 * 200ms) << "only one key waits";

    ibus->Signal(SIGCONT);
    writer.method.patience = 20s;
    ASSERT_TRUE(Eventually([&] { return writer.TakesKeys(); }));
    EXPECT_EQ(writer.Type("sk"), "|나") << "and nothing of what it missed";

    ibus.reset();
    // Poll has to run on each try, as no key is pressed here that could tell the method of the
    // loss.
    const auto has_left_it = [&] { return writer.method.Poll(), writer.composed.empty(); };
    EXPECT_TRUE(Eventually(has_left_it)) << "what the next one composes would take its place";
    // 나 was still being composed when ibus ended. It has become finished text, and the keys after
    // it are written as plain letters.
    EXPECT_EQ(writer.Type("5dk"), "나5dk|");
}

}  // namespace
}  // namespace engine
