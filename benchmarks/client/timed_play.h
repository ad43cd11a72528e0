#pragma once

#include <memory>
#include <vector>

#include "tests/harness/playthrough.h"

namespace engine {
class Canvas;
}

namespace bench {

// The real client on its home page, against the sandbox, with the processor time of each frame: its links,
// its step and its drawing. The sandbox's time isn't counted, but for its answers to web calls.
class TimedPlay : public harness::Playthrough {
public:
    enum class Drawing { None, ByProcessor };  // at 720 x 1280

    explicit TimedPlay(Drawing drawing);
    ~TimedPlay();

    // Opens one more table, of a kind such as "omaha 6", and buys in. Answers its key.
    int64_t SitDown(const std::string& kind);
    // The player calls or checks wherever it is their turn, and buys in again when all is lost.
    void CallDown();

    std::vector<double> frames_ms;  // since the home page was reached
    size_t changed_frames = 0;      // those of them in which something was drawn

private:
    void FinishFrame();

    std::unique_ptr<engine::Canvas> canvas_;
    double frame_ms_ = 0;
};

}  // namespace bench
