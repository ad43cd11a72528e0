/*
 * Runs the buttons, marks, badges and menu of the lobby's bar. Bind has to come first: it ties the
 * buttons to the methods of PCLobbyMain, which in turn calls MarkPage and MarkGame whenever the
 * page changes. Badge counts come from the data manager and the inbox counters through
 * OnCountsChanged, and the menu button shows their sum. The menu opens and closes by scaling, with
 * isClose telling that it is on its way out.
 */
#include "pc/lobby/shell/pc_lobby_bar.h"

#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/inbox_counters.h"
#include "app/sound/sound_manager.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "tournament/model/tournament_manager.h"
#include "ui/widgets/motion/tween_action.h"

namespace pc {
namespace {

using Badge = PCLobbyBar::Badge;
using Type = lobby::BadgeButton::BadgeType;
using Kind = E_PCLOBBY_TYPE;

constexpr double kMenuTime = 0.3;  // seconds

// This and the next two helpers pass over a missing button, so a layout may leave some out.
void Show(const Badge& button, bool shown) {
    if (button) button->GetObject().SetActive(shown);
}

void SetBadge(const Badge& button, bool on, int count, Type type) {
    if (button) button->SetBadge(on, count, type);
}

void Mark(const Badge& button, bool marked) {
    if (!button) return;
    button->SetIcon(marked);
    // The label is optional too; without one only the icon shows the mark.
    if (const auto label = button->GetObject().Find("label"))
        label->Get<engine::Text>()->SetStyle(marked ? "pc-tab-selected" : "pc-tab");
}

}  // namespace

// Even an empty row would keep its distance from the others.
void PCLobbyBar::ShowSeats() {
    _seats->Show(!tournament::TournamentManager::Instance()->WaitingSeatCalls().empty());
}

// The buttons live no longer than the lobby, whose children they are.
void PCLobbyBar::Bind(PCLobbyMain& lobby) {
    using Main = PCLobbyMain;
    tournament::TournamentManager::Instance()->SeatCallsChanged.Add(this, &PCLobbyBar::ShowSeats);
    // The event tells only of later changes, so the present state is shown once by hand.
    ShowSeats();
    const std::pair<Badge, void (Main::*)()> rows[] = {
        {_btnLobby, &Main::OnClickLobby},
        {_btnLiveEvent, &Main::OnClick_LiveEvent},
        {_btnRank, &Main::OnClick_Rank},
        {_btnMission, &Main::OnClick_Mission},
        {_btnShop, &Main::OnClick_Shop},
        {_btnNews, &Main::OnClick_News},
        {_btnHnadHistory, &Main::OnClick_HandHistory},
        {_btnExchange, &Main::OnClick_Exchange},
        {_btnTransfer, &Main::OnClick_Transfer},
        {_btnLive, &Main::OnClick_Live},
        {_btnETC, &Main::OnClick_ETC},
        {_btnInbox, &Main::OnClick_Inbox},
        {_btnSetting, &Main::OnClick_Setting},
        {_btnSocial, &Main::OnClick_Social},
        {_btnTableList_tourny, &Main::OnClick_TableList_Tourny},
        {_btnTableList_holdem, &Main::OnClick_TableList_Holdem},
        {_btnTableList_plo, &Main::OnClick_TableList_Omaha},
        {_btnTableList_sng, &Main::OnClick_TableList_Sng},
        {_btnTableList_png, &Main::OnClick_TableList_Png},
        {_btnTableList_aof, &Main::OnClick_TableList_Aof},
        {_btnTableList_slot, &Main::OnClick_TableList_SLOT}};
    // The method pointer is copied into each handler, because the table is gone when Bind returns.
    for (const auto& [button, click] : rows)
        if (button) button->InitButton([&lobby, click = click] { (lobby.*click)(); });
    // Only this game's button depends on the configuration.
    Show(_btnTableList_aof, app::GameConfig::Current().isShowAOF);

    const std::pair<engine::Ref<engine::Button>, Main::ShopTab> balances[] = {
        {_btnCoin, Main::ShopTab::CARDDECK},
        {_btnPokerChip, Main::ShopTab::POKERCHIP},
        {_btnDia, Main::ShopTab::DIAMOND}};
    // Each balance leads to the shop tab where more of it is found, also while the shop is open.
    for (const auto& [button, tab] : balances)
        button->Clicked.Add(&lobby, [&lobby, tab = tab] { lobby.ShowShopByType(tab); });
    _btnProfile->Clicked.Add(&lobby, [&lobby] { lobby.OnClick_Profile(); });
    _btnLiveResume->Clicked.Add(&lobby, &Main::OnClickLiveResume);
    // A press beside the open menu lands on this button and closes the menu.
    btn_back->Clicked.Add(this, &PCLobbyBar::HideMenu);
}

void PCLobbyBar::MarkPage(Kind kind) {
    // The home view and the table lists both count as the lobby: they light its button and show
    // the row of games.
    const bool games = kind <= Kind::TABLELIST;
    Mark(_btnLobby, games);
    const std::pair<Badge, Kind> rows[] = {
        {_btnLiveEvent, Kind::LIVEEVENT}, {_btnRank, Kind::RANKING}, {_btnMission, Kind::MISSION},
        {_btnShop, Kind::SHOP},           {_btnNews, Kind::NEWSTV},  {_btnHnadHistory, Kind::HANDHISTORY}};
    for (const auto& [button, page] : rows) Mark(button, page == kind);
    _games->Show(games);
    // Clears the game of the page before. Go sets the new one afterwards.
    MarkGame(-1);
}

// The place of a button in this list is the number of its game, as Go passes it: 0 marks the
// first, -1 none. Another order here would light the wrong button.
void PCLobbyBar::MarkGame(int sub_page) {
    int number = 0;
    for (const Badge& button : {_btnTableList_holdem, _btnTableList_plo, _btnTableList_tourny,
                                _btnTableList_aof, _btnTableList_png, _btnTableList_sng, _btnTableList_slot})
        Mark(button, number++ == sub_page);
}

// --- The menu

void PCLobbyBar::ShowMenu() {
    if (!panel_Menu) return;
    btn_back->Show();
    // Scaled to nothing before it is shown, so it doesn't flash at full size before growing.
    panel_Menu->GetObject().SetScale(0);
    panel_Menu->Show();
    // Forgets a closing that was under way, so the next HideMenu is animated again.
    isClose = false;
    ui::TweenAction::ScaleAction(panel_Menu->GetObject(), {1, 1}, kMenuTime, engine::Ease::OutBack);
}

void PCLobbyBar::HideMenu() {
    // Pages of the menu call this even when they were reached another way, so a closed menu is
    // normal.
    if (!panel_Menu || !panel_Menu->GetObject().Active()) return;
    // The first call sets isClose and starts the shrinking. A second one during those 0.3 seconds
    // finds it set and closes the menu at once.
    if (std::exchange(isClose, true)) return CloseMenu();
    btn_back->Hide();  // or it would take the next presses until the menu has gone
    ui::TweenAction::ScaleAction(panel_Menu->GetObject(), {0, 0}, kMenuTime, engine::Ease::InBack,
                                 [this] { CloseMenu(); });
}

void PCLobbyBar::CloseMenu() {
    btn_back->Hide();
    panel_Menu->Hide();
    // Reset so that the next closing is animated.
    isClose = false;
}

// --- Marks

void PCLobbyBar::SetNew(const Badge& button, bool on) { SetBadge(button, on, 1, Type::NEW); }

void PCLobbyBar::SetAlertCount_InBox(int count) {
    // Kept because the menu button needs it again when the sum is made.
    _inboxAlertCount = count;
    SetBadge(_btnInbox, true, count, Type::NEW);
    SetMenuAlert();
}

void PCLobbyBar::SetMenuAlert() {
    // Two from friends and three in the inbox make 5 on the menu button; at 0 its badge goes off.
    const int count = _friendAlertCount + _inboxAlertCount;
    SetBadge(_btnETC, count > 0, count, Type::NONE);
}

// Sets the badges without touching the kept counts, so the next count replaces what is shown here.
void PCLobbyBar::SetAlert(bool on) {
    SetBadge(_btnETC, on, 1, Type::NONE);
    SetNew(_btnInbox, on);
}

void PCLobbyBar::SetAlertSocial(bool on) { SetBadge(_btnSocial, on, 1, Type::NONE); }

void PCLobbyBar::OnCountsChanged() {
    // Stored before the inbox count is set, since SetAlertCount_InBox ends by adding up both. The
    // other way round, the menu button would show the old number of friends' messages.
    _friendAlertCount = app::DataManager::Instance()->_friendMessageAlramCount;
    SetAlertSocial(_friendAlertCount > 0);
    SetAlertCount_InBox(app::InboxCounters::Instance()->_inboxAlramCount);
}

void PCLobbyBar::ShowRakeRaces(bool holdem, bool omaha) {
    _img_rakerace->Show(holdem);
    _img_rakerace_plo->Show(omaha);
    // The Omaha button carries either the race mark or the new mark, never both.
    _img_new_plo->Show(!omaha);
}

void PCLobbyBar::SetLiveIcon(bool on) {
    _imgStreaming->Set("001.lobby", on ? "pcicon_broadcast_live" : "pcicon_broadcast");
}

void PCLobbyBar::ShowTransferButton(bool shown) { Show(_btnTransfer, shown); }
void PCLobbyBar::HideExchangeButton() { Show(_btnExchange, false); }

}  // namespace pc
