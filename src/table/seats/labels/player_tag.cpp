#include "table/seats/labels/player_tag.h"

#include "app/palette.h"

namespace table {

void PlayerTag::SetTag(int32 tagNumber, bool isShowNote, bool isMySeat) {
    using namespace app;
    constexpr engine::Color kColors[] = {TAG_RED, TAG_YELLOW,      TAG_ORANGE, TAG_PINK,  TAG_BLUE,
                                         TAG_SKY, TAG_YELLOWGREEN, TAG_GREEN,  TAG_PUPPLE};
    mImgMemo->Show(isShowNote);
    _imgBg->Show(tagNumber != 0 && !isMySeat);
    if (tagNumber >= 1 && tagNumber <= std::ssize(kColors)) _imgBg->SetTint(kColors[tagNumber - 1]);
}

void PlayerTag::ArrangeUIPosition(UIDirection uiDir) {
    if (uiDir != UIDirection::Left && uiDir != UIDirection::Right) return;
    mImgMemo->Hide();
    mImgMemo = uiDir == UIDirection::Left ? _imgMemoL : _imgMemoR;
}

}  // namespace table
