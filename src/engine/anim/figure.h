#pragma once
#include <deque>
#include <map>

#include "engine/anim/poser.h"
#include "engine/core/event.h"

namespace engine {

// Something that moves by named clips, such as a playing card or a character: the nodes below the object are
// its parts, a set of animations has its clips, skins and slots.
//
//   <... class="Figure" animations="playercard" clip="idle" loop="true"/>
//
// Before it is set up, which happens when its object is first shown, it only remembers what to start with.
// What names no clip, slot or skin does nothing.
class Figure : public Component {
public:
    // Takes other animations, or begins anew with the same ones.
    void SetUp(std::string animations);
    void SetUp();
    bool IsSetUp() const { return poser_.Bound(); }

    // Alone, from its start. The first pose shows at once.
    void Play(const std::string& clip, bool loop = false);
    // Stands still in its last pose. Nothing happens when that clip is the current one, unless it is forced.
    void ShowLastFrame(const std::string& clip, bool force = false);

    // Several tracks play side by side; higher ones have the last word.
    void SetClip(int track, const std::string& clip, bool loop);
    // After what plays there and so many seconds more.
    void AddClip(int track, const std::string& clip, bool loop, double delay = 0);
    void ClearTrack(int track);
    void ClearTracks();

    bool HasClip(std::string_view clip) const;
    const std::string& CurrentClip(int track = 0) const;
    double ClipTime(int track = 0) const;
    double ClipLength(int track = 0) const;
    bool Complete(int track = 0) const;  // has come to its end at least once

    // The starting clip, as the layout or an early call gave it.
    const std::string& StartingClip() const { return clip_; }
    void SetSpeed(float speed) { speed_ = speed; }

    void SetSkin(const std::string& skin);
    const std::string& Skin() const { return skin_; }
    bool HasSlot(std::string_view slot) const;
    void SetAttachment(std::string_view slot, std::string_view attachment);

    // With the track and the clip: begun; replaced before its end; at its end, in each loop; gone.
    using ClipEvent = Event<int, const std::string&>;
    ClipEvent Started, Interrupted, Completed, Ended;
    // What clips call, by name.
    Event<const std::string&, const Value&> Called;

    void OnCreated() override;
    void OnPose() override;

    std::vector<std::string> CalledOperations() const override {
        return AnimationSet::OperationsOf(animations_);
    }

private:
    struct Queued {
        std::string clip;
        bool loop;
        double delay;
    };
    struct Track {
        Playhead head;
        bool frozen = false;
        double since_end = 0;  // seconds
        std::deque<Queued> queue;
    };
    // What is to be told once all tracks have moved on: whoever hears of it may change them.
    using News = std::vector<std::function<void()>>;

    const Playhead* Head(int track) const;
    void Begin(int track, const std::string& clip, bool loop, bool at_end = false);
    void BeginQueued(int track);
    void Leave(int track);
    void Advance(int index, Track& track, double seconds, News& news);
    void Pose() const;
    void Show(const AnimationSet::Look& look, std::string_view name);

    std::string animations_;
    std::string clip_;
    bool loop_ = false;
    float speed_ = 1;

    Poser poser_;
    std::map<int, Track> tracks_;
    std::string skin_;
    EXPOSE(Figure, animations_, clip_, loop_, speed_, SetSkin)
};

}  // namespace engine
