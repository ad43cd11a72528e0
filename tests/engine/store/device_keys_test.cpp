/*
 * Follows the key that protects texts on this device, from one start of the program to the next.
 * Fetch gets it from a key store or from files in the data folder, and Protect and Unprotect then
 * use it without being given it. Each test has its own folder and a scripted store, which can be
 * told to stay shut, to forget what is left there or to wait for a password. A text sealed before
 * one Fetch and opened after another shows whether its key has lasted.
 */
#include "engine/store/device_keys.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/data/encoding.h"
#include "engine/platform/scripted.h"
#include "engine/store/protected_text.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

class DeviceKeysTest : public testing::Test {
protected:
    // DataFolder follows this variable, so the key files land in the temporary folder.
    DeviceKeysTest() { setenv("XDG_DATA_HOME", folder.Path().c_str(), 1); }

    // As at each start of the program.
    void Fetch() {
        int answers = 0;
        DeviceKeys::Fetch(store, [&] { ++answers; });
        DrainMainQueue();
        // Exactly one answer is due, and it may need the main queue to arrive.
        ASSERT_EQ(answers, 1);
    }
    static std::string Sealed(const char* plain) { return Protect("place", plain).value(); }
    static std::string Opened(const std::string& text) {
        // A fixed word instead of nullopt lets the tests compare both outcomes as plain text.
        return Unprotect("place", text).value_or("unreadable");
    }
    static fs::path KeyFile() { return DataFolder() / "device.key"; }

    // All that somebody gets who copies the player's folder.
    std::string FolderText() const {
        // The paths are searched along with the contents, so a key in a file's name would be found
        // too.
        std::string text;
        for (const auto& entry : fs::recursive_directory_iterator(folder.Path()))
            text += entry.path().string() + ReadFile(entry).value_or("");
        return text;
    }

    TempFolder folder;
    ScriptedKeyStore store;
};

TEST_F(DeviceKeysTest, TheKeyIsInTheStoreAndNowhereInTheFolder) {
    Fetch();
    const std::string text = Sealed("token");
    // Another start has to take the key from the store. A new one couldn't open the text.
    Fetch();
    EXPECT_EQ(Opened(text), "token");

    ASSERT_EQ(store.secrets.size(), 1u);
    const std::string key = store.secrets.begin()->second;
    EXPECT_THAT(FolderText(), testing::Not(testing::HasSubstr(key)));
    // The store holds the key as hex digits. Its plain bytes mustn't be in the folder either.
    EXPECT_THAT(FolderText(), testing::Not(testing::HasSubstr(FromHex(key).value())));
    EXPECT_FALSE(fs::exists(KeyFile()));
}

TEST_F(DeviceKeysTest, AFileServesUntilAStoreHasReallyKeptItsKey) {
    store.opens = false;
    Fetch();
    const std::string text = Sealed("token");
    EXPECT_FALSE(DeviceKeys::Locked()) << "nothing was ever left there";
    // The key in the file has no other guard than these rights, for the owner alone.
    EXPECT_EQ(fs::status(KeyFile()).permissions(), fs::perms::owner_read | fs::perms::owner_write);

    store.opens = true;
    // The store opens now but loses what is left there. If the file were removed on the word of
    // the store, the key would be gone.
    store.keeps = false;
    Fetch();
    EXPECT_TRUE(fs::exists(KeyFile()));
    EXPECT_EQ(Opened(text), "token");

    store.keeps = true;
    Fetch();
    EXPECT_FALSE(fs::exists(KeyFile()));
    EXPECT_EQ(Opened(text), "token");
    // One more start, now without the file, shows that the key really comes from the store.
    Fetch();
    EXPECT_EQ(Opened(text), "token");
}

// A guest's account hangs on it.
TEST_F(DeviceKeysTest, EitherFileMayBeDamaged) {
    store.opens = false;
    Fetch();
    const std::string text = Sealed("token");
    const fs::path copy = DataFolder() / "device.key.copy";
    // The first file has a second turn after the copy has been damaged and repaired, to see that a
    // repaired copy can serve in its place.
    for (const fs::path& file : {KeyFile(), copy, KeyFile()}) {
        const std::string sound = ReadFile(file).value();
        std::string turned = sound;
        // One changed bit leaves the length as it was, so the damage has to be found in the
        // contents.
        turned[7] ^= 1;
        for (const std::string& damaged :
             {turned, std::string(sound.size(), '\0'), std::string("short"), std::string()}) {
            WriteFile(file, damaged);
            Fetch();
            EXPECT_EQ(Opened(text), "token") << file << " of " << damaged.size();
            EXPECT_EQ(Opened(Sealed("later")), "later");
            // The start has also repaired the file, byte for byte, so the next damage again meets
            // a sound pair.
            EXPECT_EQ(ReadFile(file), sound);
        }
    }
    // The copy alone is enough to hand the key over to the store, and then it has to go as well.
    fs::remove(KeyFile());
    store.opens = true;
    Fetch();
    EXPECT_EQ(Opened(text), "token");
    EXPECT_FALSE(fs::exists(KeyFile()) || fs::exists(copy));
}

TEST_F(DeviceKeysTest, ALockedStoreCostsNothingFromBeforeOrMeanwhile) {
    Fetch();
    const std::string before = Sealed("before");

    store.opens = false;
    Fetch();
    EXPECT_TRUE(DeviceKeys::Locked());
    EXPECT_EQ(Opened(before), "unreadable");
    // A key for the time being is made, since the one in the store is out of reach.
    const std::string meanwhile = Sealed("meanwhile");
    EXPECT_EQ(Opened(meanwhile), "meanwhile");

    store.opens = true;
    Fetch();
    EXPECT_FALSE(DeviceKeys::Locked());
    // The file of the time in between is gone, yet both texts can be opened: its key was taken
    // over beside the older one and didn't replace it.
    EXPECT_FALSE(fs::exists(KeyFile()));
    EXPECT_EQ(Opened(before), "before");
    EXPECT_EQ(Opened(meanwhile), "meanwhile");
}

// The player has emptied the key ring, has edited our entry, or uses another desktop today.
TEST_F(DeviceKeysTest, ALostKeyIsReplacedAndMayComeBack) {
    Fetch();
    const std::string before = Sealed("before");
    const KeyStore::Secrets first = store.secrets;
    // First the store is empty, then the entry has its old name but a value that is no key.
    for (const auto& now : {KeyStore::Secrets(), KeyStore::Secrets{{first.begin()->first, "00ff"}}}) {
        store.secrets = now;
        Fetch();
        // The store did open, so the key is lost and not locked, and a new one takes its place at
        // once.
        EXPECT_FALSE(DeviceKeys::Locked());
        EXPECT_EQ(Opened(before), "unreadable");
        EXPECT_EQ(Opened(Sealed("after")), "after");
        EXPECT_FALSE(fs::exists(KeyFile()));
    }
    // The old entry is back, as when the player returns to the first desktop, and the old text can
    // be read again.
    store.secrets = first;
    Fetch();
    EXPECT_EQ(Opened(before), "before");
}

TEST_F(DeviceKeysTest, ThoseWhoWaitShareOneQuestion) {
    store.asks_password = true;
    int answers = 0;
    for (int i = 0; i < 2; ++i) DeviceKeys::Fetch(store, [&] { ++answers; });
    DrainMainQueue();
    EXPECT_TRUE(DeviceKeys::Fetching());
    EXPECT_EQ(answers, 0);
    // Sealing can't wait for the player's answer, and what is sealed now has to stay readable
    // afterwards.
    const std::string meanwhile = Sealed("meanwhile");

    store.EndQuestion();
    DrainMainQueue();
    EXPECT_FALSE(DeviceKeys::Fetching());
    EXPECT_EQ(answers, 2);
    // The second Fetch has joined the visit already under way, so the player is asked once and
    // both callers get their answer.
    EXPECT_EQ(store.visits, 1);
    EXPECT_EQ(Opened(meanwhile), "meanwhile");
}

}  // namespace
}  // namespace engine
