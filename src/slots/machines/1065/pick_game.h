#pragma once

#include "engine/ui/text.h"
#include "slots/kit/pick_board.h"
#include "slots/machines/1065/values.h"

namespace slots::machine1065 {

// Two pick games in a row: three of a kind choose how the second one is played, and there they win its
// jackpot. The server has decided both.
class Pick1065 : public engine::Component {
public:
    engine::Routine PlaySuperPick(int64 mode);
    // With a second jackpot, both are to be completed.
    engine::Routine PlayJackpotPick(int64 mode, int64 jackpot, int64 second);

private:
    engine::Routine PickRoutine(PickBoard& board, IdList kinds, IdList winners);
    engine::Routine OnClickPickSymbol(PickBoard& board, int32 item);
    void RemoveSmallest();
    void FindFirst(PickBoard& board, const std::string& face);

    engine::Ref<PickBoard> superPick, jackpotPick;
    engine::Ref<engine::Text> hint;
    float pickOpenDelay = 0.35f, removeJackpotPickDelay = 0.6f, lastPickDelay = 1.2f,
          endPickDelay = 1.2f;  // seconds
    IdList pickSelectList;      // what each next tile turns out to be
    size_t pickSelectIndex = 0;
    bool hasTwo = false;  // jackpots to be found, and none of them yet
    EXPOSE(Pick1065, superPick, jackpotPick, hint, pickOpenDelay, removeJackpotPickDelay, lastPickDelay,
           endPickDelay)
};

}  // namespace slots::machine1065
