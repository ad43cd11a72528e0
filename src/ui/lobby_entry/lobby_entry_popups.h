#pragma once

#include "ui/popup/popup_manager.h"

// The popups that greet the player in the lobby, one after another. The server's list says which; some steps
// look for themselves. See the table in popup_manager_enter_lobby.cpp.
namespace ui {

enum class PopupManager::LobbyEnterPopupType : int {
    Unknown,
    NewUser,
    Promotion,
    Attendance,  // the daily bonus
    Cube,
    Achievement,
    RankingReward,
    AchievementBadge,
    Offer_Starter,
    Offer_DailyBonus,
    Offer_DailyBonus2,
    Package_Event,
    VIP_Reward,
    VIP_ChangeGrade,
    ALLIn_RewardInfo,
    ALLIn_RewardEnd,
    Offer_AllinGuard,
    KRVPlace,
    SharkRoad,
    SharkRoadOffer,
    GoldTransfer,
    MAX
};

struct LobbyEntryPopups {
    using Step = PopupManager::LobbyEnterPopupType;

    // With the list that is now in DataManager.
    static void Begin();
    // Where it was left; nothing when it has ended. For a lobby that opens anew: what only lay over the home
    // page is noticed here.
    static void Resume(double delay = 1);

    // Where it goes on later. A popup that leads the player elsewhere sets it before it closes: the next
    // popups then wait.
    inline static Step _lobbyPopupStepInfo{};
};

// The operator's page of the day.
void ShowPromotionWebView();

}  // namespace ui
