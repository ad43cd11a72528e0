/*
 * Lets the player browse the games of one day and kind, page by page. Open asks for the day last
 * played; that reply, or the lack of one, leads to ResetHandHistoryList, which makes a new
 * DaySearch from day_ and _tabType and requests its first page. Choosing a day or a tab goes
 * through the same reset. OnGames feeds replies to search_, from which the list's rows are read.
 * The requests share one timer, wait_, and a reply that finds it at 0 is dropped.
 */
#include "handhistory/lobby/game_browser.h"

#include "app/config/game_config.h"
#include "app/text/errors.h"
#include "app/text/server_time.h"
#include "net/session/send.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_manager.h"

namespace handhistory {
namespace {

// Must keep the order of E_TAB_TYPE, whose value is the index: MTT is 3 and gives 2, SpinAndGo is
// 5 and gives 3.
constexpr int kSearchTypes[] = {0, 101, 102, 2, 104, 3, 1};  // by tab
constexpr double kReplySeconds = 10;                         // as long as the overlay of a request stays

}  // namespace

void GameBrowser::OnCreated() {
    _games->View().Init(0, this, &GameBrowser::OnGetItemByIndex);
    _games->PageWanted.Add(this, &GameBrowser::AddHandHistoryList);
    if (swipes_) _games->View().DragEnded.Add(this, &GameBrowser::OnSwipe);
    _loopListView_Date->Init(0, this, &GameBrowser::OnGetDateByIndex);
    _togglelist.at(size_t(E_TAB_TYPE::AOF))->Show(app::GameConfig::Current().isShowAOF);
    for (size_t tab = 0; tab < _togglelist.size(); ++tab)
        _togglelist[tab]->Changed.Add(this, [this, tab](bool on) {
            // The event also comes when a toggle goes off, which must not start a search.
            if (on) SetTab(E_TAB_TYPE(tab));
        });
}

// Ending the wait makes a reply that arrives while the browser is hidden count as unawaited, so it
// is ignored.
void GameBrowser::OnHidden() {
    EndWait();
    HideDateUI();
    if (_listPopup) _listPopup->GetObject().SetActive(false);
}

void GameBrowser::OnLateFrame() {
    if (back_key_.WentDown()) HideDateUI();
}

void GameBrowser::Open() {
    MarkTab(E_TAB_TYPE::ALL);
    SetDay(app::GetCurrentTime());
    _games->Restart();
    // If no reply comes within ten seconds, the search starts with today, which was set above.
    AwaitReply([this] { ResetHandHistoryList(); });
    session::Send(packets::P_User_Last_PlayTime_REQ(), this, &GameBrowser::OnLastPlayTime);
}

// The rows are read from search_, so the sample has to pass through it like a reply.
void GameBrowser::ShowSample(const packets::P_Game_History_Depth_1_RES& games) {
    EndWait();
    SetDay(app::GetCurrentTime());
    search_ = DaySearch(day_, 0, 0, _count);
    search_.Take(games);
    _games->ShowRows(search_.Games().size(), false);
}

// --- The day

void GameBrowser::OnLastPlayTime(const packets::P_User_Last_PlayTime_RES* reply) {
    if (!EndWait()) return;
    // An error or an unreadable date leaves the day as Open set it, and the games are searched for
    // all the same.
    if (reply && !app::ShowError(reply->errCd, GetClass().Name()))
        if (const auto last = engine::ReadDate(reply->last_playtime)) SetDay(engine::ToLocal(*last));
    ResetHandHistoryList();
}

void GameBrowser::SetDay(engine::LocalTime day) {
    day_ = day;
    _textDate->Set(GetDateString(day));
}

void GameBrowser::ShowDateUI() {
    const engine::LocalTime now = app::GetCurrentTime();
    int chosen = INT_MAX;  // a day before the list's first leaves it at today
    _listDate.clear();
    // Counts down so that today comes last: with a HistoryDateCount of 7, ago runs from 6 to 0 and
    // today gets index 6.
    for (int ago = app::GameConfig::Current().HistoryDateCount - 1; ago >= 0; --ago) {
        _listDate.push_back(now - std::chrono::days(ago));
        // Compared as date texts, because two moments of one day differ in their time.
        if (GetDateString(_listDate.back()) == GetDateString(day_)) chosen = int(_listDate.size()) - 1;
    }
    _goDate->Show(true);
    back_key_.Take();
    _loopListView_Date->SetCount(int(_listDate.size()), true, true);
    _loopListView_Date->MoveTo(chosen);
}

void GameBrowser::HideDateUI() {
    _goDate->Show(false);
    back_key_.Release();
}

void GameBrowser::OnClickDate(int index) {
    HideDateUI();
    SetDay(_listDate.at(size_t(index)));
    ResetHandHistoryList();
}

// --- The kind

void GameBrowser::SetTab(E_TAB_TYPE tab) {
    MarkTab(tab);
    HideDateUI();
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::AOFUserDetail);
    ResetHandHistoryList();
}

// Changes the tab without starting a search, so Open can set the day first. The toggle is set
// silently, as its event would lead back into SetTab.
void GameBrowser::MarkTab(E_TAB_TYPE tab) {
    _tabType = tab;
    _togglelist.at(size_t(tab))->SetSilent(true);
}

// Counts as a swipe only if the way across is longer than both 10 and the way up or down. A move
// of (30, 12) goes one tab back, (-30, 12) one tab on, and (8, 0) does nothing.
void GameBrowser::OnSwipe(const engine::Gesture& gesture) {
    constexpr float kSwipe = 10;
    const engine::Vec2 way = gesture.position - gesture.pressed_at;
    if (std::abs(way.x) <= std::max(std::abs(way.y), kSwipe)) return;
    const int step = way.x > 0 ? -1 : 1;
    // Passes over hidden tabs: going on from MTT, 3, with AOF, 4, hidden leads to SpinAndGo, 5.
    // Past either end the tab stays.
    for (int tab = int(_tabType) + step; tab >= 0 && tab < std::ssize(_togglelist); tab += step)
        if (_togglelist[size_t(tab)]->GetObject().Active()) return SetTab(E_TAB_TYPE(tab));
}

// --- The games

void GameBrowser::ResetHandHistoryList() {
    _games->Restart();
    search_ = DaySearch(day_, app::IsLocalFasterThanKor(), kSearchTypes[int(_tabType)], _count);
    AddHandHistoryList();
}

void GameBrowser::AddHandHistoryList() {
    AwaitReply([this] { _games->ShowFailure(); });
    session::Send(search_.NextRequest(), this, &GameBrowser::OnGames);
}

void GameBrowser::OnGames(const packets::P_Game_History_Depth_1_RES* reply) {
    if (!EndWait()) return;
    if (!reply || app::ShowError(reply->errorCode, GetClass().Name())) return _games->ShowFailure();
    // Where the search does not yet accept the result as enough, the next request follows at once,
    // with a new wait of ten seconds and no rows shown in between.
    if (!search_.Take(*reply)) return AddHandHistoryList();
    _games->ShowRows(search_.Games().size(), search_.HasMore());
}

void GameBrowser::AwaitReply(std::function<void()> give_up) {
    EndWait();
    const auto late = [this, give_up] {
        // Cleared before give_up, which may itself start a new wait. Clearing it afterwards would
        // wipe out the new one's id.
        wait_ = 0;
        give_up();
    };
    wait_ = After(kReplySeconds, late, engine::CallClock::Real);
}

bool GameBrowser::EndWait() {
    if (wait_ == 0) return false;
    CancelCall(std::exchange(wait_, 0));
    return true;
}

engine::Ref<engine::Object> GameBrowser::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index >= std::ssize(search_.Games())) return {};
    const engine::Ref<engine::Object> row = list.NewRow(row_);
    row->SetName(fmt::format("item_handhistory_{}", index));
    row->Get<Item_HandHistory>()->UpdateInfo(search_.Games()[size_t(index)],
                                             [this](const GameRecord& game) { _listPopup->ShowPopup(game); });
    return row;
}

engine::Ref<engine::Object> GameBrowser::OnGetDateByIndex(engine::ListView& list, int index) {
    if (index >= std::ssize(_listDate)) return {};
    const engine::Ref<engine::Object> row = list.NewRow("Item_HandHistory_date");
    row->SetName(fmt::format("item_date{}", index));
    const std::string day = GetDateString(_listDate[size_t(index)]);
    row->Get<Item_HandHistory_date>()->UpdateInfo({day, day == GetDateString(day_)},
                                                  [this, index] { OnClickDate(index); });
    return row;
}

}  // namespace handhistory
