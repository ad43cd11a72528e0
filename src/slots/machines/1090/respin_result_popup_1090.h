/*
 * Writes the number of respins into a text of its own and leaves coins and closing to the base's
 * Initialize, which Open calls, so callers need no second call.
 */
#pragma once

#include "slots/framework/base/look/term_text.h"
#include "slots/framework/popups/result_popups.h"

namespace slots::machine1090 {

// Says how many respins it took.
class RespinResultPopup1090 : public ResultWinPopup {
public:
    void Open(int32 respinCount, int64 coins, bool enableAutoClose) {
        ShowTerm(*respinCountText, "slot_1090_played", respinCount);
        Initialize(coins, enableAutoClose, {});
    }

private:
    engine::Ref<engine::Text> respinCountText;
    EXPOSE(RespinResultPopup1090, respinCountText)
};

}  // namespace slots::machine1090
