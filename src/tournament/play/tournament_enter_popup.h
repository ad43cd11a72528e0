#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// Calls the player to a seat where no SeatCallStrip is in sight.
class TournamentEnterPopup : public ui::InstantiatePopup {
public:
    void OnCreated() override;
    bool ShowPopup() override;
    void OnClickEnter();

private:
    void CloseIfOver();

    engine::Ref<engine::Text> _textTourName;
    packets::int32 tournament_ = 0;
    EXPOSE(TournamentEnterPopup, _textTourName, OnClickEnter)
};

}  // namespace tournament
