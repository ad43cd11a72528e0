// Two notices as popups. Nothing opens them: a table shows its own, on the felt.
#pragma once

#include "engine/anim/animation_controller.h"
#include "engine/ui/text.h"
#include "table/screen/table_popup_base.h"

namespace tournament {

// Counts "RemainTime" seconds down to the start.
class TournamentStartNoticePopup : public table::TablePopupBase {
private:
    bool Fill() override;

    engine::Ref<engine::Text> _textTime;
    EXPOSE(TournamentStartNoticePopup, _textTime)
};

class TournamentHandForHandPopup : public table::TablePopupBase {
public:
    void HidePopup() override { ClosePopup(); }

private:
    bool Fill() override;

    engine::Ref<engine::AnimationController> _aniPopupShowHide;
    engine::Ref<engine::Text> _textMsg;
    EXPOSE(TournamentHandForHandPopup, _aniPopupShowHide, _textMsg)
};

}  // namespace tournament
