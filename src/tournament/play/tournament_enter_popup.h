#pragma once

#include "engine/ui/text.h"
#include "net/session/under_way.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// Calls the player to a seat where no SeatCallStrip is in sight. Only what he presses here is an answer:
// closed by anything else, it comes again.
class TournamentEnterPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnFixedFrame() override { Refresh(); }
    bool IsUseOnAosBack() const override;
    void OnBackKey() override { OnClickClose(); }
    void OnClickClose();
    void OnClickEnter();

private:
    void Refresh();

    engine::Ref<engine::Text> _textTourName, _textState;
    session::Wish seat_;
    EXPOSE(TournamentEnterPopup, _textTourName, _textState, OnClickClose, OnClickEnter)
};

}  // namespace tournament
