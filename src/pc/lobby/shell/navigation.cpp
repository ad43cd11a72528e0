// The page switcher of PCLobbyMain, and every way to a page.
#include "app/account/account_manager.h"
#include "app/sound/sound_manager.h"
#include "engine/ui/alpha_group.h"
#include "lobby/home/rankings_entry.h"
#include "net/packets/lobby/ranking/general.h"
#include "pc/lobby/shell/lobby_hooks.h"
#include "pc/lobby/shell/pc_lobby_bar.h"
#include "pc/lobby/tables/pc_page_table_list.h"
#include "platform_sdk/log/ov_log.h"
#include "table/screen/popup_kinds.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace pc {

using enum E_PCLOBBY_TYPE;
using Game = PCPage_TableList::E_TABLELIST_PAGE;
using studio::QNVariant;

// A page, and what it is to find in its bag. With no bag it keeps the one it has.
struct PCLobbyMain::Route {
    E_PCLOBBY_TYPE kind;
    std::optional<QNVariant> bag = {};
    Game game = Game::NONE;
    bool again = false;  // also while that page is shown: it leads to something within it

    template <class Tab>
    static Route ToTab(E_PCLOBBY_TYPE kind, Tab tab) {
        // The cast lets the enums of all pages, and plain numbers too, share one key.
        return Route{kind}.With("type", int(tab));
    }
    static Route ToGame(Game game) {
        // The game is given twice: IsAt and the bar read it from the route, the page reads it as
        // pageIndex from its bag.
        return Route{.kind = TABLELIST, .game = game}.With("pageIndex", int(game));
    }

    // The first value makes the bag. A route without values has none, and so leaves the page's old
    // bag alone.
    QNVariant& Bag() { return bag ? *bag : bag.emplace(); }
    Route& With(const char* key, int64_t number) { return Bag().AppendLong(key, number), *this; }
    Route& With(const char* key, const std::string& text) { return Bag().AppendString(key, text), *this; }
    Route& In(Currency currency) { return Bag().AppendObject("currencyType", currency), *this; }
    Route& Again(bool on = true) { return again = on, *this; }
};

// --- The switcher

void PCLobbyMain::BuildPages() {
    // With no place for pages, _goPage stays empty and ShowPage falls back on _notAvailable.
    if (!_pages) return;
    // LOBBYMAIN is left out: it is the home view, which has no maker.
    for (int kind = int(TABLELIST); kind < int(MAX); ++kind)
        _goPage[kind] = MakerOf(E_PCLOBBY_TYPE(kind))(*_pages);
}

engine::Ref<BasePage> PCLobbyMain::Get_Page(E_PCLOBBY_TYPE type_) const {
    // Unknown is -1 and MAX is past the last page, so both must be refused before indexing.
    // HANDHISTORY answers null even if its page was built.
    return type_ > LOBBYMAIN && type_ < MAX && type_ != HANDHISTORY ? _goPage[int(type_)] : nullptr;
}

engine::Ref<PCPage_TableList> PCLobbyMain::TableList() const { return Get_Page<PCPage_TableList>(TABLELIST); }

bool PCLobbyMain::IsAt(const Route& route) const {
    if (_type != route.kind) return false;
    // All games share one page, so Omaha is another place than Holdem although the kind is the
    // same.
    return route.kind != TABLELIST || (TableList() && TableList()->GetCurPage() == route.game);
}

// Answers whether the page was shown.
bool PCLobbyMain::Go(const Route& route) {
    // A late answer about the rankings must not pull the player away from what was chosen since.
    // This holds even if the page turns out to be open already.
    ranking_question_.Stop();
    if (IsAt(route) && !route.again) return false;
    // The bag has to be there before ShowPage, because the page reads it when it is shown. A route
    // that is refused above never touches it.
    if (const auto& page = _goPage[int(route.kind)]; page && route.bag) page->SetParam(*route.bag);
    ShowPage(route.kind);
    // Comes last, since ShowPage clears the mark of the game on its way.
    _bar->MarkGame(int(route.game));
    return true;
}

// A page that was shown already is hidden first, and so reads its bag again.
void PCLobbyMain::ShowPage(E_PCLOBBY_TYPE type_) {
    // Hides every page, so the SetActive(true) below is a real change even for the page that was
    // open.
    ShowKind(type_);
    const auto& page = _goPage[int(type_)];
    // A kind whose page wasn't built shows the _notAvailable object, if there is one.
    if (const auto shown = page ? engine::Ref(page->GetObject()) : _notAvailable) shown->SetActive(true);
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::AOFUserDetail);
}

void PCLobbyMain::ShowKind(E_PCLOBBY_TYPE type_) {
    app::SoundManager::Instance()->PlaySound(37);
    // Set before the pages are hidden, so whatever runs as they hide already sees the new kind.
    _type = type_;
    CloseAllPage();
    _bar->MarkPage(type_);
    if (!_home) return;
    // Under a page the home view runs on, unseen and out of reach of pointer and keys.
    const auto home = _home->Get<engine::AlphaGroup>();
    // Opacity alone would leave an invisible view that still takes clicks and keys, so all three
    // change together.
    home->SetOpacity(type_ == LOBBYMAIN ? 1 : 0);
    home->SetSolid(type_ == LOBBYMAIN);
    home->SetTakesInput(type_ == LOBBYMAIN);
}

void PCLobbyMain::CloseAllPage() {
    for (const auto& page : _goPage)
        if (page) page->GetObject().SetActive(false);
    if (_notAvailable) _notAvailable->SetActive(false);
    _bar->MarkGame(-1);
}

// --- Pages

void PCLobbyMain::OnClickLobby() {
    // Home isn't reached through Go, so the pending question has to be stopped here as well.
    ranking_question_.Stop();
    if (_type == LOBBYMAIN) return;
    ShowKind(LOBBYMAIN);
    RefreshHome();
}

void PCLobbyMain::GotoMainLobby() {
    const auto popups = ui::PopupManager::Instance();
    // While a full-screen popup is open, the call only closes such popups and leaves the lobby as
    // it is. Other popups stay, and refreshing is left to a call that finds none.
    if (popups->IsExistFullPopup()) {
        for (const auto& popup : popups->GetPopupController()->GetInstantiatePopupList())
            if (popup && popup->GetPopupType().IsFullScreen()) popup->ClosePopupImmediate();
        return;
    }
    // After a lost link, the home view may be waiting for answers that never come.
    Update_BookmarkInfo();
    GetBottomTVInfo();
    RefreshHome();
}

void PCLobbyMain::OnClick_LiveEvent() {
    // Tested before Go, which changes _type: the badge is set only on arrival from another page.
    if (_type != LIVEEVENT)
        SetLiveEventBadge(tournament::TournamentManager::Instance()->ShowLiveNewInvenList());
    Go({LIVEEVENT});
}

// The page opens only when the answer has come. Until then the player stays put, and any other
// navigation through Go or to the home view drops the question.
void PCLobbyMain::OnClick_Rank() {
    if (_type == RANKING) return;
    // With only an Omaha race on, the first term is true and the second false, so israke is 0. It
    // is 1 only if neither race exists.
    const auto show = [this](const packets::P_GENERAL_Event_Ranking_Exists_View_Time_RES& there) {
        // The page reads 0 as "there is one".
        Go(Route::ToTab(RANKING, -1)
               .With("israke", !there.is_nlh_rake_race && !there.is_plo_rake_race)
               .With("isevent", !there.is_event));
    };
    // Restart lets a second click replace the question that is still waiting.
    ranking_question_.Restart(*this,
                              lobby::AskForRankings(show, ui::Answer(this, &PCLobbyMain::OnClick_Rank)));
}

// The plain click does nothing while the page is open. The variant by type adds Again, so it shows
// the page anew at the wanted tab.
void PCLobbyMain::OnClick_Mission() { Go(Route::ToTab(MISSION, MissionTab::DAY)); }
void PCLobbyMain::ShowMissionByType(MissionTab type_) { Go(Route::ToTab(MISSION, type_).Again()); }
void PCLobbyMain::OnClick_Shop() { Go(Route::ToTab(SHOP, ShopTab::SPECIAL)); }
// Go answers false if the shop is already open. Its new bag was not handed over then, so the hook
// changes the tab directly.
void PCLobbyMain::ShowShopByType(ShopTab tabType_) {
    // Who lacks diamonds is sent there from another tab.
    if (!Go(Route::ToTab(SHOP, tabType_))) GoToShopTab(tabType_);
}
void PCLobbyMain::ShowNewsByType(PCNEWS_TOGGLE_TYPE tabType_) { Go(Route::ToTab(NEWSTV, tabType_).Again()); }
// The news number travels beside the tab. Again is needed because another item may be asked for
// while the page is open.
void PCLobbyMain::ShowNewsByNewsNum(int newnum) { Go(Route::ToTab(NEWSTV, 0).With("news", newnum).Again()); }
void PCLobbyMain::OnClick_HandHistory() { Go({HANDHISTORY}); }
void PCLobbyMain::OnClick_Profile(PCPROFILE_TOGGLE_TYPE tabType_) { Go(Route::ToTab(PROFILE, tabType_)); }
void PCLobbyMain::OnClick_RakeBack() { Go(Route::ToTab(RAKEBACK, PCRAKEBACK_TOGGLE_TYPE::Info)); }
void PCLobbyMain::ShowRakeBackByType(PCRAKEBACK_TOGGLE_TYPE tabType_) {
    Go(Route::ToTab(RAKEBACK, tabType_).Again());
}

void PCLobbyMain::OnClick_News() {
    // ShowNewsByType would show an open page afresh, and the log would count a click that leads
    // nowhere.
    if (_type == NEWSTV) return;
    orvane::OVLog::SendGameLog("option", "news_tab_pc", orvane::EventLevel::VeryLow,
                               {{"user_id", app::AccountManager::Instance()->userNumber}});
    ShowNewsByType(PCNEWS_TOGGLE_TYPE::News);
}

void PCLobbyMain::OnClick_AchievementsInfo(int64_t num) {
    // On an open profile page Go does nothing, so the entry is opened through the hook. Otherwise
    // the page finds it in its bag under infonum.
    if (!Go(Route::ToTab(PROFILE, PCPROFILE_TOGGLE_TYPE::ACHIEVEMENTS).With("info", 1).With("infonum", num)))
        ShowAchievementInfo(num);
}

// --- Pages of the menu

void PCLobbyMain::OnClick_Setting() {
    HideMenu();
    Go({SETTING});
}

void PCLobbyMain::ShowSettingByType(PCSETTING_TOGGLE_TYPE type_) {
    // An open page gets its tab through the hook, without being hidden and shown again.
    if (_type == SETTING) return GoToSettingTab(type_);
    HideMenu();
    Go(Route::ToTab(SETTING, type_));
}

void PCLobbyMain::OnClick_Inbox() {
    HideMenu();
    // The bag is set at each visit, so the inbox begins at index 0 and not with an older bag.
    Go(Route{INBOX}.With("pageIndex", 0));
}

void PCLobbyMain::OnClick_Social() {
    HideMenu();
    Go(Route::ToTab(SOCIAL, 0));
}

// --- The lists of games

void PCLobbyMain::OnClick_TableList_Holdem() { Go(Route::ToGame(Game::Holdem)); }
void PCLobbyMain::OnClick_TableList_Omaha() { Go(Route::ToGame(Game::Omaha)); }
void PCLobbyMain::OnClick_TableList_Tourny() { Go(Route::ToGame(Game::Tournament)); }
void PCLobbyMain::OnClick_TableList_Aof() { Go(Route::ToGame(Game::AOF)); }
void PCLobbyMain::OnClick_TableList_Png() { Go(Route::ToGame(Game::PNG)); }
void PCLobbyMain::OnClick_TableList_Sng() { Go(Route::ToGame(Game::SNG)); }
void PCLobbyMain::OnClick_TableList_SLOT() { Go(Route::ToGame(Game::SLOT)); }

// Unlike a plain click, this also works while the game is shown, since the option may differ. The
// key of the option is another one for each game.
void PCLobbyMain::Focused_TableList_Holdem(int optionNo_, Currency currencyType_) {
    Go(Route::ToGame(Game::Holdem).With("optionNo", optionNo_).In(currencyType_).Again());
}

void PCLobbyMain::Focused_TableList_Omaha(int optionNo_, Currency currencyType_) {
    Go(Route::ToGame(Game::Omaha).With("plo_optionNo", optionNo_).In(currencyType_).Again());
}

void PCLobbyMain::Focused_TableList_Aof(int optionNo_, Currency currencyType_) {
    Go(Route::ToGame(Game::AOF).With("aof_optionNo", optionNo_).In(currencyType_).Again());
}

void PCLobbyMain::Focused_TableList_Png(int pngOptionNo_) {
    Go(Route::ToGame(Game::PNG).With("pngOptionNo", pngOptionNo_).Again());
}

void PCLobbyMain::Focused_TableList_SNG(int tournaNo) {
    Go(Route::ToGame(Game::SNG).With("sngTourNo", tournaNo).Again());
}

void PCLobbyMain::Focused_TableLIst_Png_TimeAttack_List() {
    // With Again the answer is always true. The panel comes after Go because showing the page has
    // to be over first.
    if (Go(Route::ToGame(Game::PNG).Again())) TableList()->ShowPickAndGoTimeAttackListPanel();
}

void PCLobbyMain::Focused_TableLIst_Png_TimeAttack_Info() {
    if (Go(Route::ToGame(Game::PNG).Again())) TableList()->ShowPickAndGoTimeAttackInfoPanel();
}

void PCLobbyMain::OnTournamentPage(Currency type_) {
    TableList()->isForcePageCall = true;
    if (Go(Route::ToGame(Game::Tournament).Again())) TableList()->ShowTournamentPage(type_, false);
}

// With isRefrash false and the tournament list already open, Go answers false and the player stays
// with what is shown.
void PCLobbyMain::OnTournamentPageByTournamentID(int tournamentID_, Currency type_, bool isRefrash) {
    if (Go(Route::ToGame(Game::Tournament).With("tournamentID", tournamentID_).Again(isRefrash)))
        TableList()->ShowTournamentPage(tournamentID_, type_, false);
}

void PCLobbyMain::OnTournamentPageByTag(const std::string& tag_, bool isBuyinAble_, Currency type_) {
    // The tag goes into the bag for the page's own start and is then passed directly, together
    // with the currency and the buy-in choice.
    if (Go(Route::ToGame(Game::Tournament).With("tag", tag_).Again()))
        TableList()->ShowTournamentPage(tag_, type_, isBuyinAble_);
}

}  // namespace pc
