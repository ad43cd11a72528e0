/*
 * Keeps a list of running clips by state name, and on each pose advances their playheads, poses
 * the object and performs the calls they passed. Starting and stopping raise events, whose
 * handlers may change the list in turn, so code here looks states up again by name rather than
 * holding on to iterators. Routines build sequences on top of this by waiting on game objects and
 * clip lengths.
 */
#include "slots/framework/stage/timelines/timeline_player.h"

#include "engine/base/log.h"
#include "engine/core/world.h"

namespace slots {

using engine::Routine;

void Timelines::OnCreated() {
    if (!poser.Bound()) poser.Bind(GetObject(), engine::AnimationSet::Find(animations));
}

bool Timelines::IsContainState(const std::string& state) {
    // May be asked before this component was created, so it binds here if needed. The qualified
    // name keeps an override, such as PopupTimeline's, from adding its handlers again.
    Timelines::OnCreated();
    if (poser.Bound() && poser.Set().FindClip(state)) return true;
    engine::LogInfo("** timeline [{}] state is not contain", state);
    return false;
}

std::vector<Timelines::Playing>::const_iterator Timelines::Find(const std::string& state) const {
    return std::find_if(playing.begin(), playing.end(), [&](const Playing& p) { return p.state == state; });
}

bool Timelines::IsPlaying(const std::string& state) const { return Find(state) != playing.end(); }

double Timelines::TimeOf(const std::string& state) const {
    const auto found = Find(state);
    return found == playing.end() ? 0 : found->head.Time();
}

void Timelines::PlayState(const std::string& state, std::optional<bool> loop, double from) {
    if (!IsContainState(state)) return;
    const engine::Clip& clip = *poser.Set().FindClip(state);
    // A state is in the list once at most. Played again, it moves to the end, and so is posed
    // after the others.
    if (const auto before = Find(state); before != playing.end()) playing.erase(before);
    Playing& now = playing.emplace_back(Playing{state, {}, loop.value_or(clip.loops)});
    now.head.Start(clip, from, now.loops);
    // Posed right away, without waiting for the next OnPose.
    poser.Pose(now.head);
    OnPlayed.Raise(state);
}

void Timelines::StopState(const std::string& state) {
    const auto found = Find(state);
    if (found == playing.end()) return;
    playing.erase(found);
    OnStopped.Raise(std::string(state));
}

// The name is copied because StopState erases the entry that holds it. The loop asks for the last
// entry anew, as a handler of OnStopped may have started another state.
void Timelines::AllStopTimeline() {
    while (!playing.empty()) StopState(std::string(playing.back().state));
}

void Timelines::Skip(const std::string& state, double time) {
    const auto found = Find(state);
    if (found == playing.end() || found->head.Time() >= time) return;
    Playing& now = playing[size_t(found - playing.begin())];
    // Starts the same clip again from the later time; its place in the list and its looping stay,
    // and OnPlayed isn't raised.
    now.head.Start(now.head.Current(), time, now.loops);
}

// What a timeline calls may play and stop others.
void Timelines::OnPose() {
    // Names are copied first: a state stopped meanwhile is passed over, and one started by a call
    // waits for the next pose.
    std::vector<std::string> states;
    for (const Playing& now : playing) states.push_back(now.state);
    const float step = engine::World::Get().clock.GameStep();
    for (const std::string& state : states) {
        auto found = Find(state);
        if (found == playing.end()) continue;
        // The playhead advances as a copy, and its calls are only collected. They are performed
        // once the new time is stored and posed, so a call that restarts this very state isn't
        // overwritten by the old playhead.
        engine::Playhead head = found->head;
        std::vector<engine::Clip::Call> calls;
        head.Advance(step, [&](const engine::Clip::Call& call) {
            calls.push_back(call);
            return true;
        });
        playing[size_t(found - playing.begin())].head = head;
        poser.Pose(head);
        for (const engine::Clip::Call& call : calls) poser.Perform(call);
        // The calls may have stopped or restarted the state, so the check for its end needs a
        // fresh look.
        found = Find(state);
        if (found != playing.end() && found->head.Over()) StopState(state);
    }
}

Routine Timelines::PlayToEnd(std::string state) {
    if (!IsContainState(state)) co_return;
    co_await engine::Until([this] { return GetObject().Active(); });
    PlayState(state, {});
    const engine::Clip& clip = *poser.Set().FindClip(state);
    co_await engine::Seconds(clip.length);
    // OnPose may have ended it already; StopState then does nothing and raises no second event.
    if (!clip.loops) StopState(state);
}

Routine Timelines::WaitForRound(std::string state) {
    const double length = IsPlaying(state) ? poser.Set().FindClip(state)->length : 0;
    // What is left of the present round: 5 seconds into a clip of 2, the remainder is 1, so 1
    // second is left. A state that doesn't play, or has no length, gives 0 and no wait.
    const double rest = length > 0 ? length - std::fmod(TimeOf(state), length) : 0;
    const engine::Clock& clock = engine::World::Get().clock;
    for (const double end = clock.GameTime() + rest; IsPlaying(state) && clock.GameTime() < end;)
        co_await engine::NextFrame();
}

Routine Timelines::PlayInTurn(std::vector<std::string> states) {
    AllStopTimeline();
    for (const std::string& state : states) {
        if (!IsContainState(state)) co_return;
        co_await PlayToEnd(state);
    }
}

void Timelines::TransitionNextState(const std::string& prev, const std::string& current) {
    if (current.empty()) return engine::LogError("현재 상태가 null 또는 비어 있습니다.");
    if (prev.empty()) return PlayState(current, {});
    // From "Idle" to "Win" it plays "IdleWin", then "Win". Restarting the slot replaces a
    // transition still under way.
    transition.Restart(*this, PlayInTurn({prev + current, current}));
}

void PopupTimeline::OnCreated() {
    TimelinePlayer::OnCreated();
    // The idle timeline follows however the opening stops, at its end or early, and lasts until
    // the closing begins.
    OnStopped.Add(this, [this](const std::string& state) {
        if (state == "Start") Play(PopupTimelineState::Idle);
    });
    OnPlayed.Add(this, [this](const std::string& state) {
        if (state == "End") Stop(PopupTimelineState::Idle);
    });
}

}  // namespace slots
