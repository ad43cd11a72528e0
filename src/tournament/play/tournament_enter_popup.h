#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// Calls the player to the seat of TournamentManager::mEnterTourInfo, and goes away by itself.
class TournamentEnterPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnClickEnter();

private:
    engine::Routine CorDoUpdateClose();

    engine::Ref<engine::Text> _textTourName;
    engine::RoutineSlot mCorDoUpdateClose;
    EXPOSE(TournamentEnterPopup, _textTourName, OnClickEnter)
};

}  // namespace tournament
