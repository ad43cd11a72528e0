#pragma once

#include "net/packets/lobby/system/inbox.h"
#include "ui/popup/popup_manager.h"

// The popups that greet the player in the lobby, one after another, while nothing lies over the home page.
// The server's list says which; some steps look for themselves. See the table in
// popup_manager_enter_lobby.cpp.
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

    // What the server tells once joins what still waits for the player. A running chain begins again once the
    // open popup is closed.
    static void Add(const packets::P_PupUpList_RES& news);
    inline static engine::Event<> Came;  // the server's list, however short

    // Where it goes on once the open popup is closed, if not with the next step: special offers skip their
    // siblings.
    inline static Step _lobbyPopupStepInfo{};

private:
    friend PopupManager;
    inline static bool has_news_ = false;
};

// The operator's page of the day.
void ShowPromotionWebView();

}  // namespace ui
