/*
 * Declares the row for one table of a tournament, which Set fills and which reports a click
 * through the callback given to Set.
 */
#pragma once

#include "net/packets/lobby/shared/tournament_detail.h"
#include "tournament/info/rows/info_rows.h"

namespace tournament {

// One of a tournament's tables. Its head is the layout TablesHead.
class Item_mtt_InfoPopup_Table : public engine::Component {
public:
    using Chosen = std::function<void(const packets::P_MTT_Table_Change&)>;
    void Set(const packets::P_MTT_Table_Change& table, int64 bigBlind, Chosen callback, bool isHighlight);

private:
    void OnClick();

    engine::Ref<engine::Text> _textNumber, _textPlayerCount, _textMinStack, _textMaxStack;
    // A copy, so that a click does not depend on the packet given to Set.
    packets::P_MTT_Table_Change table_;
    Chosen callback_;
    EXPOSE(Item_mtt_InfoPopup_Table, _textNumber, _textPlayerCount, _textMinStack, _textMaxStack, OnClick)
};

}  // namespace tournament
