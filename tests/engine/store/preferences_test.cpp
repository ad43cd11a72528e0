/*
 * Tests a store of numbers, texts and secrets that lives in one JSON file, largely by writing
 * through one object and reading through another on the same path, so that what counts is what
 * reached the disk. Several tests then damage, move or replace the file, or the key of the
 * secrets, and check what a reader gets back.
 */
#include "engine/store/preferences.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/store/protected_text.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using testing::HasSubstr;

class PreferencesTest : public testing::Test {
protected:
    PreferencesTest() { setenv("XDG_DATA_HOME", folder.Path().c_str(), 1); }

    // Declared first because the other two are made from its path; it is also destroyed last,
    // after the store that writes into it.
    TempFolder folder;
    std::filesystem::path file = folder.Path() / "preferences.json";
    Preferences preferences{file};
};

TEST_F(PreferencesTest, KeepEachKindOfValueUnderAnyKey) {
    const char* address = "https://cards.test/a?b=\"c\"&\n";
    EXPECT_FALSE(preferences.Has(address));
    EXPECT_EQ(preferences.GetInteger(address, -1), -1);
    preferences.SetInteger(address, 0);
    preferences.SetFraction("volume", 0.1);
    preferences.SetText("", "가");
    EXPECT_EQ(preferences.GetInteger(address, -1), 0);

    Preferences again(file);
    EXPECT_TRUE(again.Has(address));
    EXPECT_EQ(again.GetFraction("volume"), 0.1);
    EXPECT_EQ(again.GetText(""), "가");
    EXPECT_EQ(again.GetText("volume", "not a text"), "not a text");
    again.Delete(address);
    again.Delete("unknown");
    // This object has to notice what the other one deleted, so it can't answer from what it once
    // read.
    EXPECT_FALSE(preferences.Has(address));
    preferences.DeleteAll();
    EXPECT_FALSE(again.Has("volume"));
}

TEST_F(PreferencesTest, ProcessesWriteOnlyTheirOwnKeys) {
    preferences.SetInteger("count", 0);
    for (int child = 0; child < 4; ++child) {
        // Only the child, which gets 0 here, does the writing below.
        if (fork() != 0) continue;
        Preferences own(file);
        for (int i = 0; i < 25; ++i) {
            own.SetInteger("child" + std::to_string(child), i);
            // Without one step around both calls two processes could read the same count and write
            // the same sum, and the end would be below 4 * 25 = 100.
            own.InOneStep([&] { own.SetInteger("count", own.GetInteger("count") + 1); });
        }
        // Leaves without running destructors or the rest of the tests, which belong to the parent.
        _exit(0);
    }
    while (wait(nullptr) > 0) continue;
    EXPECT_EQ(preferences.GetInteger("count"), 100);
    for (const char* key : {"child0", "child1", "child2", "child3"})
        EXPECT_EQ(preferences.GetInteger(key), 24);
}

TEST_F(PreferencesTest, ABrokenFileIsKeptBesideTheNewOne) {
    harness::ExpectError("preferences.json:");
    for (const char* broken : {"{\n\"a\": 1,\n\"b\"", "[]"}) {
        ASSERT_TRUE(WriteFile(file, broken));
        std::string logged;
        auto listening = ListenToLog([&](const LogEvent& event) { logged += event.text + '\n'; });
        EXPECT_EQ(preferences.GetInteger("a", 7), 7);
        EXPECT_THAT(logged, HasSubstr(file.string() + (*broken == '{' ? ":3: " : ": ")));
        preferences.SetInteger("a", 2);
        EXPECT_EQ(Preferences(file).GetInteger("a"), 2);
        int kept = 0;
        for (auto& entry : std::filesystem::directory_iterator(folder.Path())) {
            // What the first round kept may still lie here in the second, so the contents are
            // compared, too.
            if (entry.path().string().find(".broken-") != std::string::npos)
                kept += ReadFile(entry) == broken;
        }
        EXPECT_EQ(kept, 1);
    }
}

// A guest's account hangs on one value.
TEST_F(PreferencesTest, ADamagedOrMissingFileGoesBackToItsLastState) {
    harness::ExpectError("preferences.json:");
    const std::function<void()> losses[] = {
        [&] { ASSERT_TRUE(WriteFile(file, ReadFile(file)->substr(0, 40))); },
        [&] { std::filesystem::remove(file); }};
    for (const auto& lose : losses) {
        preferences.SetSecret("guest", "token");
        preferences.SetInteger("last", 1);
        lose();
        Preferences again(file);
        // One reader is new and one has seen the later state; both must fall back to what was
        // stored before the last write, which has "guest" but not "last".
        for (Preferences* reader : {&again, &preferences}) {
            EXPECT_EQ(reader->GetSecret("guest"), "token");
            EXPECT_FALSE(reader->Has("last"));
        }
    }
}

TEST_F(PreferencesTest, AFileThatDoesntOpenJustNowIsLeftAlone) {
    harness::ExpectError("preferences.json: can't be opened");
    preferences.SetSecret("guest", "token");
    const std::filesystem::path away = folder.Path() / "away";
    std::filesystem::rename(file, away);
    // A folder in its place can't be read as a file, yet something is there. With nothing there
    // the store would go back to its last state instead.
    std::filesystem::create_directory(file);
    Preferences again(file);
    EXPECT_EQ(again.GetSecret("guest"), "");
    EXPECT_TRUE(again.IsSecretLocked("guest"));
    EXPECT_FALSE(again.SetSecret("guest", "another account's"));

    std::filesystem::remove(file);
    std::filesystem::rename(away, file);
    EXPECT_EQ(again.GetSecret("guest"), "token");
    EXPECT_FALSE(again.IsSecretLocked("guest"));
}

TEST_F(PreferencesTest, AStepReachesTheDiskAsAWhole) {
    preferences.SetText("guest", "token");
    preferences.InOneStep([&] {
        preferences.Delete("guest");
        EXPECT_FALSE(preferences.Has("guest"));
        // The file still has the old token here, so a process that died between the two calls
        // would lose nothing.
        EXPECT_THAT(*ReadFile(file), HasSubstr("token"));
        preferences.SetText("guest", "token");
    });
    EXPECT_EQ(Preferences(file).GetText("guest"), "token");
}

TEST_F(PreferencesTest, SecretsAreNeverStoredInTheClear) {
    harness::ExpectError("device.key: is damaged");
    harness::ExpectError("can't be opened");
    preferences.SetText("guest", "token-1");  // by an older version
    EXPECT_EQ(preferences.GetSecret("guest"), "token-1");
    preferences.SetSecret("login", "token-2");
    EXPECT_THAT(*ReadFile(file), testing::Not(HasSubstr("token")));

    Preferences again(file);
    EXPECT_EQ(again.GetSecret("guest"), "token-1");
    EXPECT_EQ(again.GetSecret("login"), "token-2");
    EXPECT_EQ(again.GetSecret("absent"), "");
    EXPECT_EQ(again.GetText("login"), "");

    // A secret that was moved to another place, and one whose key is gone.
    std::string text = Protect("here", "token").value();
    EXPECT_EQ(Unprotect("here", text), "token");
    // The text is bound to the name it was protected under, so it can't be read under another one.
    EXPECT_FALSE(Unprotect("there", text));
    ASSERT_TRUE(WriteFile(DataFolder() / "device.key", "damaged"));
    EXPECT_EQ(again.GetSecret("login"), "token-2") << "with the key's copy";
    for (const char* key : {"device.key", "device.key.copy"})
        ASSERT_TRUE(WriteFile(DataFolder() / key, "damaged"));
    EXPECT_EQ(again.GetSecret("login"), "");
    again.SetSecret("login", "token-3");
    EXPECT_EQ(again.GetSecret("login"), "token-3");
}

}  // namespace
}  // namespace engine
