#pragma once

#include "engine/ui/image.h"
#include "table/model/seat_sides.h"

namespace table {

// The colour by which the player has marked another one, and the sign of a note about them.
class PlayerTag : public engine::Component {
public:
    void SetTag(int32 tagNumber, bool isShowNote, bool isMySeat);
    void ArrangeUIPosition(UIDirection uiDir);
    void ResizeBackground(float width, float height) { _imgBg->GetObject().SetSize({width, height}); }

private:
    engine::Ref<engine::Image> _imgBg, _imgMemoL, _imgMemoR, mImgMemo;
    EXPOSE(PlayerTag, _imgBg, _imgMemoL, _imgMemoR)
};

}  // namespace table
