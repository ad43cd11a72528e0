/*
 * Declares the row for one player at a tournament table, filled through Set.
 */
#pragma once

#include "engine/ui/image.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "tournament/info/rows/info_rows.h"

namespace tournament {

// A player at one of a tournament's tables.
class Item_PlayerInfo_Table : public engine::Component {
public:
    // A bigBlind of 0 leaves the chips without their count in big blinds.
    void Set(const packets::P_Table_user_info& player, int64 bigBlind);

private:
    engine::Ref<engine::Text> _textRank, _textNickName, _textChips;
    engine::Ref<engine::Image> _imageFlag, _imageBadge;
    EXPOSE(Item_PlayerInfo_Table, _textRank, _textNickName, _textChips, _imageFlag, _imageBadge)
};

}  // namespace tournament
