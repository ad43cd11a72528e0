/*
 * Exercises the ground floor of the engine: the log, the queue of jobs for the main thread, files
 * and folders, and cryptography. The log and the queue work together, since a message from a
 * worker reaches listeners only when the main thread drains the queue. Log settings and
 * environment variables belong to the whole process, so tests that change them put them back
 * before they end.
 */
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST(Log, EventsReachListenersOnTheMainThreadAndDontRecurse) {
    harness::ExpectError("bad");
    std::vector<std::string> heard;
    auto listening = ListenToLog([&](const LogEvent& event) {
        EXPECT_TRUE(OnMainThread());
        EXPECT_EQ(event.stack.empty(), event.kind != LogKind::Error);
        heard.push_back(event.text);
        // A message logged inside a listener isn't delivered to it again, or this line would call
        // itself without end. The list of heard messages below shows that it is absent.
        LogInfo("from a listener");
    });
    // Turning off the writing doesn't turn off listening: the events below are still heard.
    SetLogWritten(false);
    LogInfo("{} {}", "plain", 1);
    LogError("bad");
    // After join the worker's message is certain to be queued, yet it stays unheard until the
    // drain.
    std::thread([] { LogWarning("from a worker"); }).join();
    EXPECT_THAT(heard, ElementsAre("plain 1", "bad"));
    DrainMainQueue();
    EXPECT_EQ(heard.back(), "from a worker");
    // Dropping the handle ends the listening.
    listening.reset();
    LogInfo("nobody hears this");
    EXPECT_EQ(heard.size(), 3u);
    SetLogWritten(true);
}

TEST(Log, WritesToItsFileAndGuardsCallbacks) {
    harness::ExpectError("no such seat");
    harness::ExpectError("unwritten");
    TempFolder folder;
    SetLogFile(folder.Path() / "log");
    LogInfo("first");
    // An exception stops at the guard, which returns false and logs the given name, the message
    // and the type.
    EXPECT_FALSE(RunGuarded("OnClickOk", [] { throw std::out_of_range("no such seat"); }));
    EXPECT_TRUE(RunGuarded("OnClickOk", [] {}));
    SetLogWritten(false);
    LogError("unwritten");
    SetLogWritten(true);
    // The log lets go of the file before the test reads it and the temporary folder goes away.
    SetLogFile({});
    std::string text = ReadFile(folder.Path() / "log").value();
    EXPECT_THAT(text, HasSubstr(" I first\n"));
    EXPECT_THAT(text, HasSubstr(" E OnClickOk: no such seat (std::out_of_range)\n"));
    EXPECT_THAT(text, testing::Not(HasSubstr("unwritten")));
}

TEST(MainQueue, DrainsInOrderUntilEmptyAndSurvivesAThrowingJob) {
    harness::ExpectError("one bad job");
    std::vector<int> order;
    // The job posted from inside this one goes behind the second, which is already queued, hence
    // 1, 2, 3. A single drain runs it too, and the exception costs only the rest of its own job.
    PostToMain([&] {
        order.push_back(1);
        PostToMain([&] { order.push_back(3); });
        throw std::runtime_error("one bad job");
    });
    PostToMain([&] { order.push_back(2); });
    EXPECT_TRUE(order.empty());
    DrainMainQueue();
    EXPECT_THAT(order, ElementsAre(1, 2, 3));

    // The job touches the vector on the main thread, inside the drain, so no lock is needed. The
    // worker merely posts it.
    std::thread worker([&] { PostToMain([&] { order.clear(); }); });
    EXPECT_TRUE(DrainMainQueueUntil([&] { return order.empty(); }));
    worker.join();
    // When the condition stays false, the time limit ends the wait and the answer is false.
    EXPECT_FALSE(DrainMainQueueUntil([] { return false; }, std::chrono::milliseconds(1)));
}

TEST(Files, AreReplacedWholeOrNotAtAll) {
    harness::ExpectError("taken: can't be written");
    TempFolder folder;
    auto path = folder.Path() / "new" / "file";
    EXPECT_FALSE(ReadFile(path));
    EXPECT_TRUE(WriteFile(path, "old"));
    // The explicit length keeps the zero byte, where a plain literal would end. The mode is
    // checked as 0600: reading and writing for the owner alone.
    EXPECT_TRUE(WriteFile(path, std::string("a\0b", 3), Access::OnlyUser));
    EXPECT_EQ(ReadFile(path), std::string("a\0b", 3));
    struct stat status {};
    ASSERT_EQ(stat(path.c_str(), &status), 0);
    EXPECT_EQ(status.st_mode & 0777, 0600u);

    // A folder stands in the way: the write fails, is reported, and leaves nothing behind.
    std::filesystem::create_directories(folder.Path() / "taken" / "inner");
    EXPECT_FALSE(WriteFile(folder.Path() / "taken", "x"));
    EXPECT_FALSE(ReadFile(folder.Path() / "taken"));
    auto entries = std::filesystem::directory_iterator(folder.Path());
    // Only "new" and "taken" remain; a leftover temporary file would make three.
    EXPECT_EQ(std::distance(begin(entries), end(entries)), 2);
}

// No process can tidy up after it was killed.
TEST(Files, AnEarlierRunsHalfWrittenFilesGo) {
    TempFolder folder;
    const auto file = folder.Path() / "pictures" / "a.png";
    // The child may write just 10 bytes, so writing 100 raises SIGXFSZ, whose default action kills
    // it halfway. Were the signal ignored, the write would merely fail and WriteFile could still
    // clean up.
    if (const pid_t child = fork(); child == 0) {
        std::signal(SIGXFSZ, SIG_DFL);  // it dies while it writes
        const rlimit little{10, 10};
        setrlimit(RLIMIT_FSIZE, &little);
        WriteFile(file, std::string(100, 'x'));
        // If the write does return, the child must leave here and not run the remaining tests a
        // second time.
        _exit(0);
    } else {
        waitpid(child, nullptr, 0);
    }
    ASSERT_TRUE(WriteFile(file, "whole"));
    const auto files = [&] {
        return std::distance(std::filesystem::directory_iterator(file.parent_path()), {});
    };
    RemoveHalfWritten(folder.Path());
    EXPECT_EQ(files(), 2) << "another program may be writing it";
    // Both files are made an hour old, yet only the half-written one goes next: age alone doesn't
    // condemn a file.
    for (const auto& entry : std::filesystem::directory_iterator(file.parent_path()))
        last_write_time(entry, std::filesystem::file_time_type::clock::now() - std::chrono::hours(1));
    RemoveHalfWritten(folder.Path());
    EXPECT_EQ(files(), 1);
    EXPECT_EQ(ReadFile(file), "whole");
}

TEST(Files, FoldersFollowTheEnvironmentAndTheProgram) {
    TempFolder folder;
    // The value is copied into a string because setenv may invalidate the pointer that getenv
    // returned.
    std::string before = std::getenv("XDG_DATA_HOME") ? std::getenv("XDG_DATA_HOME") : "";
    setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
    EXPECT_EQ(DataFolder(), folder.Path() / "cardroom");
    EXPECT_TRUE(std::filesystem::is_directory(DataFolder()));
    setenv("XDG_DATA_HOME", before.c_str(), 1);
    EXPECT_EQ(ContentFolder().filename(), "content");
}

std::string Hex(std::string_view bytes) {
    std::string text;
    // Bytes are taken as unsigned; a signed char above 0x7f would be formatted as a negative
    // number.
    for (unsigned char byte : bytes) text += fmt::format("{:02x}", byte);
    return text;
}

TEST(Crypto, KnownAnswers) {
    EXPECT_EQ(Hex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(Hex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    std::string key;
    for (char i = 0; i < 32; ++i) key.push_back(i);
    std::string iv(16, '\0');
    std::string plain;
    for (int i = 0; i < 16; ++i) plain.push_back(static_cast<char>(i * 0x11));
    // The published example of AES-256. A vector of zeros leaves its first block as it is.
    EXPECT_EQ(Hex(EncryptAes(key, iv, plain)).substr(0, 32), "8ea2b7ca516745bfeafc49904b496089");
    EXPECT_EQ(DecryptAes(key, iv, EncryptAes(key, iv, "text")), "text");
    // These 17 bytes can't be a whole number of 16-byte blocks. Bad data gives an empty result,
    // whereas a key of the wrong length throws.
    EXPECT_FALSE(DecryptAes(key, iv, "not a whole block"));
    EXPECT_THROW(EncryptAes("short", iv, "text"), std::invalid_argument);
    EXPECT_NE(RandomBytes(16), RandomBytes(16));
}

TEST(Crypto, SealedDataOpensOnlyUnchangedAndInItsPlace) {
    std::string key = RandomBytes(32);
    // The name is bound into the sealed data: the right key with another name opens nothing, so a
    // value can't be moved to a different place. One flipped bit is enough to spoil it as well.
    std::string sealed = Seal(key, "token", "secret");
    EXPECT_EQ(Unseal(key, "token", sealed), "secret");
    EXPECT_FALSE(Unseal(key, "other", sealed));
    EXPECT_FALSE(Unseal(RandomBytes(32), "token", sealed));
    sealed[14] ^= 1;
    EXPECT_FALSE(Unseal(key, "token", sealed));
    EXPECT_FALSE(Unseal(key, "token", "short"));
}

}  // namespace
}  // namespace engine
