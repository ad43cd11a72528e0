// Against a real key ring, on a bus and in a folder of the test's own.
#include <gio/gio.h>
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/platform/linux_key_store.h"
#include "tests/engine/platform/daemon.h"

namespace engine {
namespace {

using namespace std::chrono_literals;
using Secrets = KeyStore::Secrets;

// One bus for all tests: a process finds its bus only once. It starts no service by itself, and so no window
// that asks for a password.
class LinuxKeyStoreTest : public testing::Test {
protected:
    // The address has to be in the environment before GLib first asks for the session bus, because
    // it keeps that connection for the whole process.
    static void SetUpTestSuite() {
        const auto& folder = bus_folder_.emplace().Path();
        const std::string address = "unix:path=" + (folder / "socket").string();
        // The policy lets the key ring take its name on this bus and lets the tests call it.
        ASSERT_TRUE(WriteFile(folder / "bus.xml", "<busconfig><listen>" + address + R"(</listen>
            <policy context="default"><allow send_destination="*"/><allow receive_sender="*"/><allow own="*"/>
            </policy></busconfig>)"));
        bus_.emplace("exec dbus-daemon --nofork --config-file='" + (folder / "bus.xml").string() + "'");
        setenv("DBUS_SESSION_BUS_ADDRESS", address.c_str(), 1);
        // The assignment is also the condition: a null connection means that the daemon doesn't
        // listen yet, and the call is made again.
        ASSERT_TRUE(Eventually([] { return connection_ = g_bus_get_sync(G_BUS_TYPE_SESSION, {}, {}); }));
        // GLib ends the process by default when its session bus closes, and the tear-down below
        // closes it on purpose.
        g_dbus_connection_set_exit_on_close(connection_, false);
    }
    static void TearDownTestSuite() {
        // The daemon goes before the folder that holds its socket and settings.
        bus_.reset();
        bus_folder_.reset();
    }

    // As when the user logs in, with the password or without it.
    void StartKeyRing(bool unlocked) {
        key_ring.reset();
        // The bus has to notice the end of the old key ring first. Otherwise the last wait here
        // could be met by the old owner of the name.
        ASSERT_TRUE(Eventually([] { return !KeyRingIsThere(); }));
        // The password is the same each time, so a later start can unlock what an earlier one has
        // stored in this home.
        ASSERT_TRUE(WriteFile(home.Path() / "password", "secret"));
        key_ring.emplace("cd '" + home.Path().string() +
                         "' && exec env HOME=\"$PWD\" XDG_DATA_HOME=\"$PWD\" XDG_RUNTIME_DIR=\"$PWD\""
                         " gnome-keyring-daemon --foreground --components=secrets >/dev/null" +
                         (unlocked ? " --unlock <password" : ""));
        ASSERT_TRUE(Eventually(KeyRingIsThere));
    }

    static std::optional<Secrets> Open(KeyStore::Visit visit, std::chrono::milliseconds limit = 20s) {
        // A list tells "no answer yet" from an answer that is nullopt, which is a result of its
        // own here.
        std::vector<std::optional<Secrets>> answers;
        // The store is a temporary and is gone at the end of this statement, before the queue is
        // drained. The visit has to live on without it.
        LinuxKeyStore(limit).Open(std::move(visit), [&](const auto& found) { answers.push_back(found); });
        // The wait is 10 seconds longer than the store's own limit, so that its giving up arrives
        // as an answer.
        EXPECT_TRUE(DrainMainQueueUntil([&] { return !answers.empty(); }, limit + 10s));
        return answers.at(0);
    }

    TempFolder home;
    std::optional<Daemon> key_ring;

private:
    static bool KeyRingIsThere() {
        // The call fails while nobody owns the name. The null result says enough, so no error is
        // asked for.
        GVariant* owner = g_dbus_connection_call_sync(
            connection_, "org.freedesktop.DBus", "/", "org.freedesktop.DBus", "GetNameOwner",
            g_variant_new("(s)", "org.freedesktop.secrets"), nullptr, G_DBUS_CALL_FLAGS_NONE, -1, {}, {});
        if (owner) g_variant_unref(owner);
        return owner != nullptr;
    }

    static inline std::optional<TempFolder> bus_folder_;
    static inline std::optional<Daemon> bus_;
    static inline GDBusConnection* connection_ = nullptr;
};

TEST_F(LinuxKeyStoreTest, KeepsSecretsUntilTheNextLoginAndTellsLockedFromLost) {
    EXPECT_EQ(Open({.leave = {{"a", "1"}}, .fetch = {"a"}}), std::nullopt) << "there is no key ring";

    StartKeyRing(true);
    // One visit leaves secrets and then fetches. The answer has neither b, which wasn't asked for,
    // nor c, which was never left.
    EXPECT_EQ(Open({.leave = {{"a", "1"}, {"b", "2"}}, .fetch = {"a", "c"}}), (Secrets{{"a", "1"}}));

    StartKeyRing(false);
    // A locked ring gives nullopt and not an empty set, which would mean that the secrets are
    // lost.
    EXPECT_EQ(Open({.fetch = {"a", "b"}}), std::nullopt);

    StartKeyRing(true);
    // The ring of the first start, opened again from the same home, still has b from the earlier
    // visit.
    EXPECT_EQ(Open({.fetch = {"a", "b", "c"}}), (Secrets{{"a", "1"}, {"b", "2"}}));
}

TEST_F(LinuxKeyStoreTest, GivesUpOnAKeyRingThatSaysNothing) {
    StartKeyRing(true);
    // A stopped process keeps its name on the bus, so the call finds somebody to wait for and the
    // limit of 200 ms has to end it.
    key_ring->Signal(SIGSTOP);
    EXPECT_EQ(Open({.fetch = {"a"}}, 200ms), std::nullopt);

    key_ring->Signal(SIGCONT);
    EXPECT_EQ(Open({.leave = {{"a", "1"}}, .fetch = {"a"}}), (Secrets{{"a", "1"}}));
}

}  // namespace
}  // namespace engine
