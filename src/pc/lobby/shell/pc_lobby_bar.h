/*
 * Holds the buttons of the lobby's bar and turns the on/off values and counts it is given into
 * marks and visibility. PCLobbyMain binds itself first, then marks the current page, and after
 * that forwards its badge calls here. The plain "new" marks share one path through SetNew, while
 * the friend and inbox counts are kept in fields and so outlast a single call. Widgets and some
 * methods are also listed in EXPOSE, so a renamed member has to change there too.
 */
#pragma once

#include "lobby/lists/rings/badge_button.h"
#include "pc/lobby/shell/base_page.h"

namespace pc {

class PCLobbyMain;

// The lobby's buttons with their marks: the page bar, the row of games, and the small menu.
class PCLobbyBar : public engine::Component {
public:
    using Badge = engine::Ref<lobby::BadgeButton>;

    void Bind(PCLobbyMain& lobby);
    // The row of games shows at home and over their lists, with no game marked.
    void MarkPage(E_PCLOBBY_TYPE kind);
    void MarkGame(int sub_page);

    void ShowMenu();
    void HideMenu();

    // These five setters differ only in the button they pick, so a change to SetNew reaches all of
    // them.
    void SetShopBadge(bool on) { SetNew(_btnShop, on); }
    void SetMissionBadge(bool on) { SetNew(_btnMission, on); }
    // The event mark sits on the news button; the live-event button has its own setter below.
    void SetEventBadge(bool on) { SetNew(_btnNews, on); }
    void SetRankBadge(bool on) { SetNew(_btnRank, on); }
    void SetLiveEventBadge(bool on) { SetNew(_btnLiveEvent, on); }
    void SetAlertCount_InBox(int count);
    void SetMenuAlert();
    void SetAlert(bool on);
    void SetAlertSocial(bool on);
    void ShowRakeRaces(bool holdem, bool omaha);

    void SetLiveIcon(bool on);
    void ShowLiveResumeButton(bool shown) { _btnLiveResume->Show(shown); }
    void ShowTransferButton(bool shown);
    void HideExchangeButton();

private:
    static void SetNew(const Badge& button, bool on);
    void OnCountsChanged();
    void CloseMenu();
    void ShowSeats();

    Badge _btnLobby, _btnLiveEvent, _btnRank, _btnMission, _btnShop, _btnNews, _btnHnadHistory;
    Badge _btnExchange, _btnTransfer, _btnLive, _btnETC, _btnInbox, _btnSetting, _btnSocial;
    Badge _btnTableList_holdem, _btnTableList_plo, _btnTableList_tourny, _btnTableList_aof, _btnTableList_png,
        _btnTableList_sng, _btnTableList_slot;
    engine::Ref<engine::Button> _btnLiveResume, _btnCoin, _btnPokerChip, _btnDia, _btnProfile, btn_back;
    engine::Ref<engine::Widget> _games, _seats, panel_Menu;
    engine::Ref<engine::Image> _imgStreaming, _img_rakerace, _img_rakerace_plo, _img_new_plo;
    bool isClose = false;  // the menu is closing
    int _friendAlertCount = 0;
    int _inboxAlertCount = 0;
    EXPOSE(PCLobbyBar, _btnLobby, _btnLiveEvent, _btnRank, _btnMission, _btnShop, _btnNews, _btnHnadHistory,
           _btnExchange, _btnTransfer, _btnLive, _btnETC, _btnInbox, _btnSetting, _btnSocial,
           _btnTableList_holdem, _btnTableList_plo, _btnTableList_tourny, _btnTableList_aof,
           _btnTableList_png, _btnTableList_sng, _btnTableList_slot, _btnLiveResume, _btnCoin, _btnPokerChip,
           _btnDia, _btnProfile, btn_back, _games, _seats, panel_Menu, _imgStreaming, _img_rakerace,
           _img_rakerace_plo, _img_new_plo, SetShopBadge, SetMissionBadge, SetEventBadge, SetRankBadge,
           OnCountsChanged)
};

}  // namespace pc
