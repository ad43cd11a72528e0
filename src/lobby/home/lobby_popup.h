#pragma once

#include "engine/lists/scroll_view.h"
#include "lobby/home/hero_alert.h"
#include "lobby/home/widgets/lobby_banner_controller.h"
#include "lobby/home/widgets/lobby_grid_view.h"
#include "lobby/home/widgets/lobby_notice_banner.h"
#include "lobby/home/widgets/recent_game_button.h"
#include "lobby/home/widgets/recent_slot_button.h"
#include "lobby/home/widgets/recommend_mtt_button.h"
#include "ui/openers/general.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// The home page: a column of parts, which stand in widgets/.
class LobbyPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

    void Refresh();       // everything, also what has to be asked for
    void RefreshAgain();  // the same, and it becomes active
    void UpdateLobbyUI();
    // Default: what stands there until the server has sent a list.
    void UpdateLobbyNotice(bool isDefault);
    void UpdateLobbyButton(bool isDefault);
    void UpdateRecentGameButton() { _recentGameButton->UpdateRecentGameButton(); }
    void UpdateRecommendTourInfo(const packets::P_Lobby_Recommend_Tour_INFO& info) {
        _recommendMTTButton->UpdateRecommendMTTButton(info);
    }

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnFrame() override;

private:
    void ClearLobbyMainPopup(int /*slot*/) { ClosePopupImmediate(); }
    void OnLobbyButtonInfo(const studio::QNVariant&);
    void OnLobbyNoticeInfo(const studio::QNVariant&);

    engine::Ref<engine::ScrollView> page;
    engine::Ref<HeroAlert> heroAlert;
    engine::Ref<LobbyBannerController> _bannerController;
    engine::Ref<LobbyNoticeBanner> _noticeBanner;
    engine::Ref<LobbyGridView> _gridView;
    engine::Ref<RecentGameButton> _recentGameButton;
    engine::Ref<RecommendMTTButton> _recommendMTTButton;
    engine::Ref<RecentSlotButton> _recentSlotButton;
    EXPOSE(LobbyPopup, page, heroAlert, _bannerController, _noticeBanner, _gridView, _recentGameButton,
           _recommendMTTButton, _recentSlotButton)
};

}  // namespace lobby
