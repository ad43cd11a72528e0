/*
 * Fills the row of one player at a tournament table, with the stack also counted in big blinds
 * when there is a big blind.
 */
#include "tournament/info/rows/item_player_info_table.h"

#include "app/text/players.h"

namespace tournament {

void Item_PlayerInfo_Table::Set(const packets::P_Table_user_info& player, int64 bigBlind) {
    _textRank->Set(std::to_string(player.ranking));
    _textNickName->Set(player.user_name);
    _textChips->Set(StackText(player.stack, bigBlind));
    app::SettingNationalImage(_imageFlag, player.country_flag);
    app::SetHighlightPlayer_TMP(player.user_label, ink::kPlain, _textNickName, _imageBadge);
}

}  // namespace tournament
