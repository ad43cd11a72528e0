// Films by the system's own player, over HTTP.
#include <fstream>

#include "engine/base/main_queue.h"
#include "engine/platform/video.h"
#include "sandbox/server/server_thread.h"
#include "sandbox/tv/film.h"
#include "tests/harness/log/errors.h"

namespace tv {
namespace {

// The kernel lists in this file what is mapped into the process, so a library shows up by its path
// however it was loaded. If the file can't be read, the text is empty and the answer is false.
bool IsLibraryLoaded() {
    std::ifstream maps("/proc/self/maps");
    const std::string all((std::istreambuf_iterator<char>(maps)), {});
    return all.find("libmpv") != all.npos;
}

// As the program starts: the first film loads it, in whichever test.
const bool loaded_at_start = IsLibraryLoaded();

// Every test gets a server of its own, while the player is a reference to one that the fixture
// doesn't own. What a test leaves in the player must therefore be cleared by the fixture.
class FilmTest : public testing::Test {
protected:
    // The callbacks handed to Open hold this fixture. The body of the destructor runs before the
    // members go, so the player lets go of the film while the server and the flags still exist.
    ~FilmTest() { video_.Clear(); }
    // The film runs in real time, however busy the machine is.
    static bool Comes(const std::function<bool()>& condition) {
        return engine::DrainMainQueueUntil(condition, std::chrono::seconds(60));
    }
    void Open(const std::string& address) {
        // Reset before the film is opened, so that a wait can't be satisfied by what an earlier
        // address reported.
        prepared_ = sought_ = ended_ = false;
        error_.clear();
        video_.Open(address, {.prepared = [this] { prepared_ = true; },
                              .seek_done = [this] { sought_ = true; },
                              .ended = [this] { ended_ = true; },
                              .failed = [this](const std::string& error) { error_ = error; }});
    }
    // How far the picture is from the film's own at that time, from 0 to 255.
    double Difference(double time) {
        // Rendered at the film's own size, so that the same x and y meet the same spot in both
        // pictures.
        const engine::Picture shown = video_.Frame().Render(sandbox::kFilmWidth, sandbox::kFilmHeight);
        const engine::Picture drawn = sandbox::FilmPicture(0, time);
        // No picture yet counts as the greatest difference, and a wait for a likeness goes on.
        if (shown.Empty()) return 255;
        double sum = 0;
        int count = 0;
        // Every eighth pixel each way, and its green alone, is enough to tell the boards apart.
        for (int y = 0; y < sandbox::kFilmHeight; y += 8)
            for (int x = 0; x < sandbox::kFilmWidth; x += 8, ++count)
                sum += std::abs(int(shown.Pixel(x, y).g) - int(drawn.Pixel(x, y).g));
        return sum / count;
    }

    sandbox::ServerThread server_;
    engine::Video& video_ = engine::Video::Native();
    bool prepared_ = false, sought_ = false, ended_ = false;
    std::string error_;
};

TEST_F(FilmTest, PlaysPausesAndSeeks) {
    // The value was taken before main, so it holds in whatever order the tests run.
    EXPECT_FALSE(loaded_at_start);
    Open(server_.WebAddress() + "/film/boards.avi");
    ASSERT_TRUE(Comes([this] { return prepared_; })) << error_;
    EXPECT_TRUE(IsLibraryLoaded());
    EXPECT_NEAR(video_.Length(), sandbox::kFilmSeconds, 0.2);
    EXPECT_FALSE(video_.Playing());
    video_.Play();
    ASSERT_TRUE(Comes([this] { return video_.Time() > 0.5; }));

    video_.Pause();
    ASSERT_TRUE(video_.CanSeek());
    video_.Seek(11.5);  // the third board lies whole
    ASSERT_TRUE(Comes([this] { return sought_; }));
    // The picture may come later than the word that the seek is done, hence a second wait. The
    // likeness is relative: a difference of 10 from the right moment needs more than 20 from the
    // wrong one.
    ASSERT_TRUE(Comes([this] { return 2 * Difference(11.5) < Difference(7.5); }));
    EXPECT_NEAR(video_.Time(), 11.5, 0.2);

    video_.Seek(sandbox::kFilmSeconds - 0.5);
    video_.Play();
    EXPECT_TRUE(Comes([this] { return ended_; }));
    EXPECT_FALSE(video_.Playing());
    EXPECT_NEAR(video_.Time(), video_.Length(), 1);
    // After its end the film can be moved back and played. Passing 2.5 takes running time, since
    // the seek alone gives 2.
    video_.Seek(2);
    video_.Play();
    EXPECT_TRUE(Comes([this] { return video_.Playing() && video_.Time() > 2.5; }));
}

TEST_F(FilmTest, WhatIsNoFilmOnTheWebFails) {
    // A missing file, a port where no server is expected, and then three addresses that aren't
    // HTTP: a local file as a URL and as a path, and a source that the player would generate
    // itself.
    const std::string addresses[] = {server_.WebAddress() + "/film/gone.avi", "http://127.0.0.1:1/film.avi",
                                     "file:///etc/hostname", "/etc/hostname", "av://lavfi:testsrc"};
    for (const std::string& address : addresses) {
        Open(address);
        EXPECT_TRUE(Comes([this] { return !error_.empty(); })) << address;
        EXPECT_FALSE(prepared_);
    }
}

}  // namespace
}  // namespace tv
