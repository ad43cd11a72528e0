/*
 * Opens one screen of games at a time and passes later calls on to it. Show_Page reads the page
 * index from the bag, has Make build the screen through kScreens on its first opening, and keeps
 * it in screens_ for the next. The other methods look their screen up there and do nothing if it
 * was never made, so the page has to be shown before they are called. Delayed calls wait in three
 * slots, which OnHidden stops.
 */
#include "pc/lobby/tables/pc_page_table_list.h"

#include "lobby/lists/rings/exp_item_table_list.h"
#include "net/session/way_back.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "pc/lobby/tables/table_list_page_ring_game.h"

namespace pc {
namespace {

using engine::Object;
using engine::Ref;
using Page = PCPage_TableList::E_TABLELIST_PAGE;

const PageClass<PCPage_TableList> page_class(E_PCLOBBY_TYPE::TABLELIST);

// The signal can come while there is no lobby or no such page, so both are looked up each time.
const studio::Receiver update_table_list(lobby::UpdatePcTableList, [] {
    const Ref<PCLobbyMain> main = PCLobbyMain::Current();
    if (!main) return;
    if (const auto page = main->Get_Page<PCPage_TableList>(E_PCLOBBY_TYPE::TABLELIST))
        page->UpdateCurrentPage();
});

struct ScreenRow {
    const char* focus_key;  // in the bag
    Ref<TableListHost> (*make)(Object& root);
};

// A plain function pointer can't carry the game along, so the game is a template argument and each
// ring game gets its own function.
template <lobby::RingGameType kGame>
Ref<TableListHost> MakeRingScreen(Object& root) {
    return TableListPage_RingGame::Make(root, kGame).Get();
}
template <auto& kMaker>
Ref<TableListHost> MakeBy(Object& root) {
    return kMaker(root).Get();
}

// In the order of E_TABLELIST_PAGE.
constexpr ScreenRow kScreens[] = {
    {"optionNo", MakeRingScreen<lobby::RingGameType::NLH>},
    {"plo_optionNo", MakeRingScreen<lobby::RingGameType::PLO>},
    {"tournamentID", MakeBy<MakeTournamentScreen>},
    {"aof_optionNo", MakeRingScreen<lobby::RingGameType::AOF>},
    {"pngOptionNo", MakeBy<MakePickAndGoScreen>},
    {"sngTourNo", MakeBy<MakeSitAndGoScreen>},
    {"", MakeBy<MakeSlotScreen>},
};

// The index comes out of a bag, so it may be anything: 0 to 6 pass, while NONE (-1) and 7 don't.
bool IsScreen(Page page) { return int(page) >= 0 && size_t(page) < std::size(kScreens); }

ListFocus FocusIn(const studio::QNVariant& bag, Page page) {
    ListFocus focus;
    const char* key = kScreens[size_t(page)].focus_key;
    if (bag.IsExistKey(key)) focus.number = bag.GetInt(key);
    if (const auto* currency = bag.GetObject<CurrencyType>("currencyType")) focus.currency = *currency;
    return focus;
}

}  // namespace

// What a list still waited for was lost with the link.
void PCPage_TableList::OnCreated() {
    session::WayBack::Instance()->Restored.Add(this, &PCPage_TableList::UpdateCurrentPage);
}

void PCPage_TableList::Show_Page() {
    // A focus serves one showing: the next one with this bag opens the same screen plainly.
    const studio::QNVariant bag = std::exchange(_vParam, {});
    _curPage = Page(bag.GetInt("pageIndex"));
    // Only the index goes back. A bag with pageIndex 1 and plo_optionNo 37 selects option 37 now,
    // and the next showing opens Omaha with number 0.
    _vParam.AppendInt("pageIndex", int(_curPage));
    // Cleared before the early return below, so the flag can't reach a later showing.
    const bool forced = std::exchange(isForcePageCall, false);

    const Ref<TableListHost> screen = Make(_curPage);
    if (_goUnavailable) _goUnavailable->SetActive(IsScreen(_curPage) && !screen);
    if (!screen) return;
    const ListFocus focus = FocusIn(bag, _curPage);
    const bool opened_by_caller = forced || focus.number != 0 || !bag.GetString("tag").empty();
    // A tournament screen with a number, a tag or the flag waits for its ShowTournamentPage call,
    // which opens it instead of OnPage. The other screens open here in any case.
    if (_curPage != Page::Tournament || !opened_by_caller) screen->OnPage(focus);
}

// It closes the screen that _curPage names, so it has to run before Show_Page sets another page.
void PCPage_TableList::OnHidden() {
    for (engine::RoutineSlot* wait : {&list_wait_, &info_wait_, &tournament_wait_}) wait->Stop();
    if (const Ref<TableListHost> screen = Get_CurrentPage()) screen->OnClose();
}

Ref<TableListHost> PCPage_TableList::Screen(Page page) const {
    return IsScreen(page) ? screens_[size_t(page)] : Ref<TableListHost>();
}

Ref<TableListHost> PCPage_TableList::Make(Page page) {
    // A maker that gave nothing leaves its place empty, and is asked again at the next opening.
    if (IsScreen(page) && !Screen(page)) screens_[size_t(page)] = kScreens[size_t(page)].make(*obj_Root);
    return Screen(page);
}

Ref<TournamentListHost> PCPage_TableList::GetTournamentPage() const {
    // The cast holds because this place is filled only by MakeTournamentScreen, whose type is
    // TournamentListHost. Moving a row of kScreens would break it.
    return static_cast<TournamentListHost*>(Screen(Page::Tournament).Get());
}

Ref<PickAndGoListHost> PCPage_TableList::GetPickAndGoPage() const {
    return static_cast<PickAndGoListHost*>(Screen(Page::PNG).Get());
}

// --- Tournaments

void PCPage_TableList::ShowTournamentPage(CurrencyType type, bool onBuyinAble) {
    if (const auto screen = GetTournamentPage()) screen->OnPageFocuse(type, onBuyinAble);
}

void PCPage_TableList::ShowTournamentPage(const packets::_s_tour_tagicon& info_tagIcon, CurrencyType type,
                                          bool onBuyinAble) {
    if (const auto screen = GetTournamentPage())
        screen->OnPageWithTagIconInfo(info_tagIcon, type, onBuyinAble);
}

void PCPage_TableList::ShowTournamentPage(const std::string& tag, CurrencyType type, bool onBuyinAble) {
    if (const auto screen = GetTournamentPage()) screen->OnPageWithTag(tag, type, onBuyinAble);
}

// The filter for what the player can afford stays off: it could hide the very tournament.
void PCPage_TableList::ShowTournamentPage(int32_t tournamentID, CurrencyType type, bool /*onBuyinAble*/) {
    if (const auto screen = GetTournamentPage()) screen->OnPageWithTournamentID(tournamentID, type, false);
}

// --- Pick and go

void PCPage_TableList::ShowPickAndGoTimeAttackListPanel() {
    // The list and the information panel have a slot each, so waiting for one doesn't drop the
    // other.
    list_wait_.Restart(*this, ShowPanelSoon(&PickAndGoListHost::ShowTimeAttackListPanel));
}

void PCPage_TableList::ShowPickAndGoTimeAttackInfoPanel() {
    info_wait_.Restart(*this, ShowPanelSoon(&PickAndGoListHost::ShowTimeAttackInfoPanel));
}

// The list hides its panels while it opens, so they come a moment later.
engine::Routine PCPage_TableList::ShowPanelSoon(void (PickAndGoListHost::*show)()) {
    co_await engine::Seconds(0.2);
    if (const auto screen = GetPickAndGoPage()) ((*screen).*show)();
}

void PCPage_TableList::HidePickAndGoPanels() {
    if (const auto screen = GetPickAndGoPage()) screen->HidePanels();
}

// --- Refreshing

void PCPage_TableList::Update(Page page) {
    if (const auto screen = Screen(page); screen && screen->IsActive()) screen->UpdatePage();
}

// A new call starts the two seconds again: calls at 0 and 1.5 seconds lead to one update, at 3.5.
void PCPage_TableList::WaitAfterUpdateTourPage() { tournament_wait_.Restart(*this, UpdateTournamentsSoon()); }

engine::Routine PCPage_TableList::UpdateTournamentsSoon() {
    co_await engine::Seconds(2);
    UpdateTournamentPage();
}

}  // namespace pc
