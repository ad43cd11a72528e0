#include "slots/kit/fill_blanks.h"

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

}  // namespace slots
