#include "slots/kit/fill_blanks.h"

#include "engine/data/random.h"
#include "slots/framework/machine/machine_item_group.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

void FillBlanks(const ReelGroup& group, const std::string& blank) {
    for (int32 i = 0; i < group.Column(); ++i) {
        BaseReel& reel = *group.GetReel(i);
        for (int32 place = 0; place < int32(reel.Symbols().size()); ++place)
            if (reel.GetSymbol(place)->symbolID == blank) reel.ChangeSymbol(place, reel.Strip().GetID(place));
    }
}

void FillUnsavedBoards(const MachineItemGroup& machines, int32 first, int32 last) {
    machines.ForEach([=](MachineItem& item) {
        if (item.HasSavedSymbols()) return;
        const ReelGroup& group = *item.GetReelGroup();
        std::vector<int32> syms(size_t(group.Column() * group.mainSymbolsLength));
        std::ranges::generate(syms, [=] { return int32(engine::RandomInteger(first, last + 1)); });
        item.ChangeSymbols(syms);
    });
}

}  // namespace slots
