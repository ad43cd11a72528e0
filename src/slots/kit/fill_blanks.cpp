/*
 * Looks for blank symbols on each reel of the group and changes them to the first other ID on the
 * reel's strip, from the same place onwards.
 */
#include "slots/kit/fill_blanks.h"

#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

void FillBlanks(const ReelGroup& group, const std::string& blank) {
    for (int32 i = 0; i < group.Column(); ++i) {
        BaseReel& reel = *group.GetReel(i);
        const ReelStrip& strip = reel.Strip();
        for (int32 place = 0; place < int32(reel.Symbols().size()); ++place) {
            if (reel.GetSymbol(place)->symbolID != blank) continue;
            // With blanks at 2 and 3 and "7" at 4, place 2 becomes "7". The limit of one strip
            // length ends the search on a strip of nothing but blanks.
            int32 next = place;  // the strip may hold the board's empty cells, too
            while (strip.GetID(next) == blank && next < place + strip.Length()) ++next;
            reel.ChangeSymbol(place, strip.GetID(next));
        }
    }
}

}  // namespace slots
