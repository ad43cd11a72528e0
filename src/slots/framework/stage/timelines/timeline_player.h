#pragma once

#include <algorithm>

#include "engine/anim/poser.h"
#include "engine/core/event.h"
#include "net/packets/core/enumeration.h"

namespace slots {

// Plays one timeline for each state of something, such as a machine's character: the clip of that name in its
// set of animations (content/animations/). Several may play at once; the later ones have the last word.
class Timelines : public engine::Component {
public:
    engine::Event<const std::string&> OnPlayed, OnStopped;  // the state

    void AllStopTimeline();
    // From the state before to the present one: the timeline that has both names, then that of the present
    // one.
    void TransitionNextState(const std::string& prev, const std::string& current);

    void OnCreated() override;
    void OnPose() override;
    std::vector<std::string> CalledOperations() const override {
        return engine::AnimationSet::OperationsOf(animations);
    }

protected:
    bool IsContainState(const std::string& state);  // tells the log about a miss
    void PlayState(const std::string& state, std::optional<bool> loop, double from = 0);
    void StopState(const std::string& state);
    bool IsPlaying(const std::string& state) const;
    double TimeOf(const std::string& state) const;  // 0 for one that doesn't play
    void Skip(const std::string& state, double time);
    engine::Routine PlayToEnd(std::string state);
    engine::Routine PlayInTurn(std::vector<std::string> states);
    engine::Routine WaitForRound(std::string state);

private:
    struct Playing {
        std::string state;
        engine::Playhead head;
        bool loops;
    };
    std::vector<Playing>::const_iterator Find(const std::string& state) const;

    std::string animations;
    engine::Poser poser;
    std::vector<Playing> playing;
    engine::RoutineSlot transition;
    EXPOSE(Timelines, animations, AllStopTimeline)
};

// By the states of an enumeration, or by names. Time is in seconds.
//
//     class TransitionTimeline1101 : public TimelinePlayer<TransitionState> { EXPOSE(TransitionTimeline1101)
//     };
template <class State>
class TimelinePlayer : public Timelines {
public:
    bool IsContainState(const State& state) { return Timelines::IsContainState(Name(state)); }
    void Play(const State& state) { PlayState(Name(state), {}); }
    void Play(const State& state, bool loop) { PlayState(Name(state), loop); }
    void Stop(const State& state) { StopState(Name(state)); }
    // To its end. One that loops goes on.
    engine::Routine PlayRoutine(State state) { return PlayToEnd(Name(state)); }
    engine::Routine PlayList(const std::vector<State>& states) {
        std::vector<std::string> names;
        for (const State& state : states) names.push_back(Name(state));
        return PlayInTurn(std::move(names));
    }

    bool IsPlayingState(const State& state) const { return IsPlaying(Name(state)); }
    bool IsPlayingStates(const std::vector<State>& states) const {
        return std::any_of(states.begin(), states.end(),
                           [this](const State& s) { return IsPlayingState(s); });
    }
    bool IsOverTime(const State& state, float time) const { return TimeOf(Name(state)) >= time; }
    bool IsPlayingTimeState(const State& state, float time) const {
        return IsPlayingState(state) && !IsOverTime(state, time);
    }
    void SkipTime(const State& state, float time) { Skip(Name(state), time); }  // never backwards

private:
    static std::string Name(const State& state) {
        if constexpr (std::is_enum_v<State>)
            return packets::ToText(state);
        else
            return state;
    }
};

// By the names of its clips, for whatever a layout gives states to: <call operation="PlayTimeline"
// value="Glow"/>.
class SymbolTimeline : public TimelinePlayer<std::string> {
public:
    void PlayTimeline(std::string state) { Play(state); }
    void StopTimeline(std::string state) { Stop(state); }
    // To the end of its present round.
    engine::Routine WaitforEndDuration(std::string state) { return WaitForRound(std::move(state)); }
    EXPOSE(SymbolTimeline, PlayTimeline, StopTimeline)
};

ENUM(PopupTimelineState, int, Start = 0, Idle = 1, End = 2)

// A popup's opening, what it shows while it is open, and its closing.
class PopupTimeline : public TimelinePlayer<PopupTimelineState> {
public:
    void OnStart() { Play(PopupTimelineState::Start); }
    engine::Routine OnEnd() { return PlayRoutine(PopupTimelineState::End); }

    void OnCreated() override;
    EXPOSE(PopupTimeline)
};

}  // namespace slots
