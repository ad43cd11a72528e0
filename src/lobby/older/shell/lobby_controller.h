#pragma once

#include "engine/lists/swipe_pager.h"
#include "engine/ui/image.h"
#include "lobby/home/lobby.h"
#include "lobby/older/lists/lobby_table_controller.h"
#include "lobby/older/shell/lobby_main_controller.h"
#include "lobby/older/shell/lobby_menu.h"
#include "lobby/older/shell/lobby_tournament_controller.h"
#include "net/packets/lobby/shared/account.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace lobby {

// The older lobby: three pages side by side, a header and a menu. No scene of the game carries it.
class LobbyController : public Lobby {
public:
    enum class E_PAGE_TYPE { Unknown = -1, Page_TableList, Page_Home, Page_Club, MAX };

    engine::Ref<LobbyMainController> GetLobbyMainController() const { return _mainController; }
    engine::Ref<LobbyTableController> GetTableController() const { return _tableController; }
    bool IsShow() const { return GetObject().Active(); }

    // --- Pages
    E_PAGE_TYPE GetPageView() const { return _pageType; }
    void SetPageView(E_PAGE_TYPE type);  // starts that page's list, and ends the others. The pager stays
    void InitializePage(E_PAGE_TYPE type) { SetPageView(type); }
    void Goto(E_PAGE_TYPE type);
    void GotoTableList() { Goto(E_PAGE_TYPE::Page_TableList); }
    void GotoHome() { Goto(E_PAGE_TYPE::Page_Home); }
    void GotoClub() { Goto(E_PAGE_TYPE::Page_Club); }

    // --- For whoever drags the pages by hand
    void MovePage(engine::Vec2 movePos);
    bool IsChangePagePos() const;  // by more than half a page
    void GoBackPosition() { MovePage({}); }

    // --- The header
    void UpdateFlag();
    void UpdateGold(int64_t gold);
    void UpdateJewel(int64_t jewels) { _textUserJewel->SetNumber(jewels); }
    void UpdateDiamond(int64_t diamond) override { UpdateJewel(diamond); }
    void UpdateUserImage();
    void RefreshMessageCount() override;
    void SetInboxAlram(int count);

    // The popups that greet the player, one after the other
    void SetLobbyPopupList(packets::List<packets::_s_popuplist_info> list);
    void OnConfirmEmailVerification(int returnCode);

    void initData() override;
    void OnShown() override;
    void OnFirstRun() override;
    void OnFixedFrame() override;

private:
    void slot_OnUpdateGold(const studio::QNVariant&) override;
    void slot_OnUpdateNickname(const studio::QNVariant&) override;
    void slot_OnUpdateUserImage(const studio::QNVariant&) override { UpdateUserImage(); }
    void slot_OnUpdateFlag(const studio::QNVariant&) override { UpdateFlag(); }
    void OnPageStarted(int page);
    void ShowAlarms();
    void OnClickUserProfile();
    void OnClickShop();
    void OnClickGoldShop();
    void OnClickShowMenu() { _lobbyMenu->OpenMenu(); }

    engine::Ref<engine::SwipePager> _scrLobbyMain;
    engine::Ref<LobbyTableController> _tableController;
    engine::Ref<LobbyMainController> _mainController;
    engine::Ref<LobbyTournamentController> _tournamentController;
    engine::Ref<LobbyMenu> _lobbyMenu;
    engine::Ref<engine::Object> _goTopUI, _goLobbyMenuAlarm, _goAmbassador, _goTeamPro;
    std::vector<engine::Ref<engine::Object>> _goButtonEffect;  // by page
    engine::Ref<engine::Text> _textNickName, _textUserGold, _textUserJewel, _textLobbyMenuAlarm;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Image> _imageNationalFlag;

    E_PAGE_TYPE _pageType = E_PAGE_TYPE::Page_Home;
    bool started_ = false;
    float moved_ = 0;  // by hand, to the right
    int inboxAlramCount = 0, messengerAlramCount = 0;
    EXPOSE(LobbyController, _scrLobbyMain, _tableController, _mainController, _tournamentController,
           _lobbyMenu, _goTopUI, _goLobbyMenuAlarm, _goAmbassador, _goTeamPro, _goButtonEffect, _textNickName,
           _textUserGold, _textUserJewel, _textLobbyMenuAlarm, _playerPortrait, _imageNationalFlag,
           GotoTableList, GotoHome, GotoClub, OnClickUserProfile, OnClickShop, OnClickGoldShop,
           OnClickShowMenu)
};

// A page that the older lobby's pager doesn't hold: six offers that were never filled.
class LobbyShopController : public engine::Component {
public:
    void Initialize();
    void OnFirstRun() override { Initialize(); }

private:
    engine::Ref<engine::Object> _goShopGrid, _goShopGridItem;
    EXPOSE(LobbyShopController, _goShopGrid, _goShopGridItem)
};

class LobbyProfileController : public engine::Component {
    EXPOSE(LobbyProfileController)
};

}  // namespace lobby
