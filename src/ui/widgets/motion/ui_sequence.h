#pragma once
#include "engine/ui/widget.h"

namespace ui {

// One step of a sequence: what it calls, and how long it lasts.
//
//   <UISequencePlayer name="_bingopanOpenController">
//     <UISequence run="OnFlip" time="0.5"/>
//     <UISequence run="OnShuffle(3)" time="1"/>
//   </UISequencePlayer>
class UISequence : public engine::Widget {
public:
    engine::Event<> OnUISequence;
    float Time() const { return time; }

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override {
        return event == "run" && BindTo(OnUISequence, handler);
    }

private:
    float time = 0;  // seconds; at least a frame
    EXPOSE(UISequence, time)
};

// Runs the steps below it, one after the other.
class UISequencePlayer : public engine::Component {
public:
    // From the first step.
    void Play() { play_.Restart(*this, Run()); }
    bool IsPlay() const { return play_.Running(); }

    void OnShown() override {
        if (playOnEnable) Play();
    }
    void OnHidden() override { Clear(play_); }

private:
    engine::Routine Run();

    bool playOnEnable = true;
    engine::RoutineSlot play_;
    EXPOSE(UISequencePlayer, playOnEnable, Play)
};

}  // namespace ui
