#pragma once

#include <map>
#include <string>
#include <vector>

#include "slots/framework/reels/base_reel.h"
#include "slots/kit/cells.h"

namespace slots {

class SlotMachine;

// Symbols that stay on the machine's own reels while these spin below them: <HeldSymbols name="wilds"/>
//
//     wilds->Hold(7, "10");                    // over whatever lies there; again: changes it
//     co_await wilds->Move(7, 6, 0.4f);        // to -1: off the edge
//     wilds->ReleaseAll();
class HeldSymbols : public engine::Component {
public:
    Symbol& Hold(int32 cell, const std::string& id);
    Symbol* On(int32 cell) const;  // null: none
    std::vector<int32> All() const;
    bool IsEmpty() const { return held.empty(); }
    engine::Routine Move(int32 from, int32 to, float seconds);
    void Release(int32 cell);
    void ReleaseAll();
    // Once a win has been shown: none is lit or dim any more.
    void Rest();

    ReelGroup& Group() const;  // the one that the machine plays with now

private:
    std::map<int32, engine::Ref<Symbol>> held;
    EXPOSE(HeldSymbols)
};

}  // namespace slots
