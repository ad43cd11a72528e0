/*
 * Shows the note sign on the side last chosen by ArrangeUIPosition, which hides the old sign, so
 * SetTag has to follow to bring it back.
 */
#include "table/seats/labels/player_tag.h"

#include "app/text/players.h"

namespace table {

void PlayerTag::SetTag(int32 tagNumber, bool isShowNote, bool isMySeat) {
    mImgMemo->Show(isShowNote);
    _imgBg->Show(tagNumber != 0 && !isMySeat);
    _imgBg->SetTint(app::TagColor(tagNumber));
}

void PlayerTag::ArrangeUIPosition(UIDirection uiDir) {
    if (uiDir != UIDirection::Left && uiDir != UIDirection::Right) return;
    mImgMemo->Hide();
    mImgMemo = uiDir == UIDirection::Left ? _imgMemoL : _imgMemoR;
}

}  // namespace table
