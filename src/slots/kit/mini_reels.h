#pragma once

#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

// Small reels beside the machine's own, without its states: a drawn symbol, a multiplier, a prize.
//
//     <MiniReels class="ReelGroup" name="prize" columns="1" rows="1" symbols="1042" strip="1,2,3"/>
//
//     prize->Show({"2"});
//     co_await prize->Spin({"3"}, 1.2f);
//
// Ids stand row by row from the top.
class MiniReels : public engine::Component {
public:
    void Show(const IdList& ids);
    engine::Routine Spin(IdList ids,
                         float seconds);  // until they rest; the seconds pass before the first one stops
    void Begin();                         // spins until Stop
    // Until they rest. With a nudge they stop so many rows too far, and are pushed back.
    engine::Routine Stop(IdList ids, int32 nudge = 0);
    engine::Routine Step(float seconds);  // one symbol further, without a spin
    // What scrolls by, until it is set again.
    void SetStrip(const IdList& ids);
    const IdList& OwnStrip() const { return strip; }
    IdList Shown() const;
    ReelGroup& Group() const { return *GetObject().Get<ReelGroup>(); }

    void OnFilled() override;

private:
    std::string IdAt(const IdList& ids, int32 column, int32 mainRow) const;

    IdList strip;
    EXPOSE(MiniReels, strip)
};

}  // namespace slots
