#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/anim/key_line.h"
#include "engine/core/member.h"

namespace engine {

// An animation of several nodes, as content describes it.
struct Clip {
    struct Track {
        size_t target;  // in the set's list of targets
        KeyLine keys;
    };
    // Calls an exposed operation at its time.
    struct Call {
        double time;
        std::string operation;
        Value argument;
    };

    std::string name;
    double length = 0;  // seconds
    bool loops = false;
    bool reports_end = true;
    std::vector<Track> tracks;
    std::vector<Call> calls;  // by time
};

// A place in a clip that moves on. It passes each call exactly once and in order, however long a frame was.
class Playhead {
public:
    // Backwards, `at` is still a time of the clip. Whoever starts at its end is over already, without calls.
    void Start(const Clip& clip, double at, bool loops, bool backwards = false);
    void Clear() { Start(kNothing, 0, false); }
    // `call` may start another clip here. When it answers false, the playhead stays there for now.
    void Advance(double seconds, const std::function<bool(const Clip::Call&)>& call);

    const Clip& Current() const { return *clip_; }
    bool Empty() const { return clip_ == &kNothing; }
    double Time() const { return backwards_ ? clip_->length - travelled_ : travelled_; }
    // Parts of the clip, counting on past 1 for each loop.
    double Progress() const;
    bool Over() const { return over_; }

private:
    static const Clip kNothing;
    const Clip::Call* Next() const;
    double WayTo(const Clip::Call& call) const { return backwards_ ? clip_->length - call.time : call.time; }

    const Clip* clip_ = &kNothing;
    double travelled_ = 0;  // seconds from the end that it began at
    int passes_ = 0;
    size_t passed_calls_ = 0;
    bool loops_ = false;
    bool backwards_ = false;
    bool over_ = true;
    unsigned starts_ = 0;
};

}  // namespace engine
