/*
 * Fills one row of a result list, showing the rank as a number when ShowMedal finds no medal for
 * it.
 */
#include "tournament/details/tournament/grid_item_tourny_result_list_item.h"

#include "app/text/amounts.h"

namespace tournament {

void gridItem_Tourny_ResultListItem::Set(int32 rank_, std::string_view nickName_, int64 prize_) {
    _textRank->Show(!ShowMedal(_imageRank, rank_));
    _textRank->SetNumber(rank_);
    _textNickName->Set(nickName_);
    _textPrize->Set(app::GetChipsUnit(prize_));
}

}  // namespace tournament
