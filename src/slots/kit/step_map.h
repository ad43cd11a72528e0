#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/widget.h"
#include "slots/framework/base/types.h"

namespace slots {

// A way of some steps, in stretches that are seen one at a time. The player's piece walks along it.
//
//     <StepMap name="map" active="false">
//       <Node name="stretches"><MapStep name="steps"/><MapStep name="steps"/> ... </Node>
//       <Hero name="piece" picture="🐐"/>
//     </StepMap>
//
//     map->dress = [this](Object& item, int32 step) { ... };     // each time it is shown
//     map->Open(info.MapStep(), false);
//     co_await map->WalkTo(info.MapStep() + 1);
//     map->Close(false);
class StepMap : public engine::Widget {
public:
    // By the player, he may look around, and closes it himself.
    void Open(int32 reachedStep, bool byPlayer);
    engine::Routine WalkTo(int32 nextStep);  // after the last one the way begins anew
    void Close(bool immediately);
    int32 Step() const { return step; }
    int32 Count() const { return int32(steps.size()); }
    bool IsByPlayer() const { return opened && openedByPlayer; }

    // For the arrows and the way out. A swipe does what the arrows do.
    void OnNext() { Look(stretch + 1); }
    void OnPrevious() { Look(stretch - 1); }
    void OnClose() { CloseByPlayer(); }
    bool CloseByPlayer();  // false: it is none of his
    bool Takes(engine::Gesture::Kind kind) const override;
    void OnGesture(const engine::Gesture& gesture) override;

    std::function<void(engine::Object& item, int32 step)> dress;

private:
    void Look(int32 at);
    int32 StretchOf(int32 ofStep) const;
    engine::Vec2 PlaceOf(int32 ofStep) const;

    std::vector<engine::Ref<engine::Object>> stretches, steps;
    std::vector<engine::Ref<engine::Object>> layers;  // the scenery, which slides by: the furthest one first
    engine::Ref<engine::Object> piece, previous, next, close;
    std::string stepSound = "slot_coin";
    float stepTime = 0.6f;  // seconds
    float height = 40;      // of a hop
    int32 step = 0, stretch = 0;
    bool opened = false, openedByPlayer = false;
    engine::CallId hiding = 0;  // while it fades out
    EXPOSE(StepMap, stretches, steps, layers, piece, previous, next, close, stepSound, stepTime, height,
           OnNext, OnPrevious, OnClose)
};

}  // namespace slots
