#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// Greets a new player with what they own, and offers three first steps.
class NewUserWelcomePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

protected:
    virtual void PlayHoldem();
    virtual void GoToMissions();

private:
    void OnClickClose() { ClosePopup(); }
    void OnClickTournament();
    void OnClickQuickStartHoldem();
    void OnClickSharkRoadMission();

    engine::Ref<engine::Text> _textFirstCoin, _textRefillCount, _textUserName;
    EXPOSE(NewUserWelcomePopup, _textFirstCoin, _textRefillCount, _textUserName, OnClickClose,
           OnClickTournament, OnClickQuickStartHoldem, OnClickSharkRoadMission)
};

}  // namespace lobby
