#pragma once

#include "engine/ui/text.h"
#include "lobby/home/bottom_menu.h"
#include "lobby/home/hero_alert.h"
#include "lobby/home/lobby.h"
#include "lobby/home/lobby_user_profile.h"
#include "lobby/home/reddots.h"

namespace lobby {

// The lobby of phones: header, bottom menu, and the pages, which are popups that lie between them. The first
// of them is the home page (lobby_popup.h).
class LobbyBase : public Lobby {
public:
    enum class E_LOBBY_TYPE {
        Unknown = -1,
        LOBBYMAIN,
        LIVEEVENT,
        RANKING,
        MISSION,
        SHOP,
        NEWSTV,
        SOCIAL,
        INBOX,
        SETTING,
        ATTENDANCE,
        HANDHISTORY,
        MAX
    };
    E_LOBBY_TYPE LobbyType() const { return _lobbytype; }
    // Whether that page, or popup of the menu, is open. LobbyType only says which one was last chosen in the
    // bar or the menu: others open and close without them.
    static bool IsOpen(const ui::PopupKind& page);

    // --- Going to a page
    void GotoMainLobby() override;
    // The same for who comes from a table or a machine: he hasn't pressed the bar, whose next press counts.
    void ArriveAtMainLobby();
    bool IsHomeInSight() const override;
    void SelectButton(BottomMenuType menuType, int additionalIndex = 0);
    static E_LOBBY_TYPE GetLobbyTypeToBottomMenuType(BottomMenuType menuType);
    void SelectLobbyMenuButton(E_LOBBY_TYPE page) { _lobbytype = page; }  // opens nothing
    void NonselectButton();
    // These leave LobbyType as it is. With a tab of the page.
    void OnAlramButtonClicked(int tab) { Open(BottomMenuType::Alarm, tab); }  // 0 news, 1 TV, 2 tutorials
    void OnRankingButtonClicked(int tab) { Open(BottomMenuType::Ranking, tab); }
    void OnClick_HeroButton(int tab) { Open(BottomMenuType::Hero, tab); }
    void OnClick_SpecialShopButton() { Open(BottomMenuType::Shop, 0); }
    void OnClick_ShopButton() { Open(BottomMenuType::Shop, 1); }          // diamonds
    void OnClick_CardDeckShopButton() { Open(BottomMenuType::Shop, 2); }  // gold
    void OnClick_Chip() { Open(BottomMenuType::Shop, 3); }
    void OnClick_VipShopButton() { Open(BottomMenuType::Shop, 5); }
    void OnClick_Liveevent();
    void OnClick_Menu();
    void GotoExchange();
    void GotoAds();

    // --- What the home page shows. The answers go out by home_channels.h.
    void UpdateSlotList();
    void UpdateRakeRaceIcon();
    void RefreshSlotButton();  // with the list as it is
    void UpdatePngShortCutInfo();

    // --- The header
    void refresh() override;
    void UpdatePlayerPortrait();
    void UpdateGold();
    void UpdateChip();
    void UpdateDiamond(int64_t diamond) override;
    void RefreshMessageCount() override;
    void WebCall_GetFrameInfos();
    engine::Ref<LobbyReddotController> GetLobbyReddotController() const { return _lobbyReddotController; }

    engine::Ref<HeroAlert> heroAlert;  // on the home page, which sets it

    void OnShown() override;
    void OnFirstRun() override;
    void OnFixedFrame() override;
    void OnHidden() override;

private:
    void Open(BottomMenuType menuType, int tab);
    void slot_OnUpdateGold(const studio::QNVariant&) override { UpdateBalances(); }
    void slot_OnUpdateNickname(const studio::QNVariant&) override { UpdatePlayerPortrait(); }
    void slot_OnUpdateUserImage(const studio::QNVariant&) override { UpdatePlayerPortrait(); }
    void UpdateBalances();
    engine::Routine WaitAfterShowSlot(bool is_dark);

    engine::Ref<LobbyUserProfile> _profile;
    engine::Ref<engine::Text> _text_gold, _text_pokerchip, _text_diamond;
    engine::Ref<BottomMenuController> bottomMenuController;
    engine::Ref<LobbyReddotController> _lobbyReddotController;
    E_LOBBY_TYPE _lobbytype = E_LOBBY_TYPE::Unknown;
    engine::RoutineSlot mCorWaitAfterShowSlot;
    engine::CallId inbox_call_ = 0;
    double came_at_ = 0;  // real time
    EXPOSE(LobbyBase, _profile, _text_gold, _text_pokerchip, _text_diamond, bottomMenuController,
           _lobbyReddotController, OnClick_ShopButton, OnClick_CardDeckShopButton, OnClick_Chip, OnClick_Menu,
           OnClick_HeroButton, GotoExchange, GotoAds)
};

}  // namespace lobby
