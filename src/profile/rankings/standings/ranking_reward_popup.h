#pragma once

#include "net/packets/lobby/shared/account.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/rewards/reward_view.h"

namespace rankings {

// Greets the player in the lobby: a ranking has ended, and this is what came of it.
class RankingRewardPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void Set(const packets::_s_popuplist_info& info);
    void GoToGiftbox();

    engine::Ref<engine::Image> _mainImage;
    engine::Ref<engine::Text> _mainText;
    std::vector<engine::Ref<ui::RewardView>> _rewards;
    EXPOSE(RankingRewardPopup, _mainImage, _mainText, _rewards, GoToGiftbox)
};

}  // namespace rankings
