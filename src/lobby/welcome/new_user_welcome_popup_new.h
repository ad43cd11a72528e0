#pragma once

#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "lobby/welcome/new_user_welcome_popup.h"

namespace lobby {

// The same with an opening: the house's name appears and fades, then the gifts one after another.
class NewUserWelcomePopup_New : public NewUserWelcomePopup {
public:
    bool ShowPopup() override;

protected:
    void PlayHoldem() override;
    void GoToMissions() override;

private:
    engine::Routine ShowItems();

    engine::Ref<engine::AlphaGroup> _krvTextCanvasGroup;
    std::vector<engine::Ref<engine::Object>> _goItem;
    engine::RoutineSlot items_;
    EXPOSE(NewUserWelcomePopup_New, _krvTextCanvasGroup, _goItem)
};

}  // namespace lobby
