#pragma once

#include "engine/anim/animation_controller.h"
#include "engine/ui/image.h"
#include "table/model/types.h"

namespace table {

// A face or sign that the seat's player has sent. It pops up over the portrait, plays once and goes.
class Emoticon : public engine::Component {
public:
    static constexpr int32 MAX_EMOTICON_COUNT = 16;
    static engine::Sprite Picture(int32 index);

    void Display(int32 index);
    void HideEmoticon(double seconds = 0);
    void OnClick() { HideEmoticon(); }
    void OnHidden() override { HideEmoticon(); }

private:
    engine::Ref<engine::AnimationController> _aniEmoticon;
    engine::Ref<engine::Image> _imageEmoticon;
    EXPOSE(Emoticon, _aniEmoticon, _imageEmoticon, OnClick)
};

}  // namespace table
