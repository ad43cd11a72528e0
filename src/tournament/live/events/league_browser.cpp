/*
 * Runs a two-tab browser of tournament leagues: running ones that unfold into their events, and
 * past ones that open a history list. Opening or changing a tab sends a request. Running leagues
 * come back as a signal, while the past ones come to a callback. State for the running tab lives
 * in _eventlist, and Redraw flattens it into lines_, from which the list view builds its rows by
 * index. So a change to a league's fold, events or failure must be followed by Redraw, or the rows
 * no longer match the data. Each league has its own slot for loading events, and the history tab
 * shares one slot between its list and the opening of an entry.
 */
#include "tournament/live/events/league_browser.h"

#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "engine/data/dates.h"
#include "net/session/web_requests.h"

namespace tournament {

// Both moments are turned into local time before they are split, so the days can differ from the
// UTC ones: an end at 20:00 UTC on 5 March shows as 6 March at UTC+9.
static std::string LeagueDays(engine::UtcTime start, engine::UtcTime end) {
    const auto first = engine::PartsOf(engine::ToLocal(start)), last = engine::PartsOf(engine::ToLocal(end));
    return app::FillTerm("tournament_days", first.year, first.month, first.day, last.year, last.month,
                         last.day);
}

void Item_League::SetItemData(const LeagueItemData& leagueItemData, std::function<void()> toggle) {
    const packets::_s_live_event_info& info = leagueItemData._eventInfo;
    toggle_ = std::move(toggle);
    _text_name->Set(InPlayersLanguage(info.event_name));
    _text_period->Set(
        LeagueDays(engine::FromUnixSeconds(info.start_time), engine::FromUnixSeconds(info.end_time)));
    _text_memo->Set(InPlayersLanguage(info.event_info));
    _img_logo->Set(InPlayersLanguage(info.img_file_name));
    _img_arrow->Set("icons", leagueItemData._isExpand ? "arrow-up" : "arrow-down");
}

void Item_LeaguesHistory::SetItemData(const packets::EVENTHISTORY_GROUPLIST& groupitem,
                                      std::function<void()> open) {
    open_ = std::move(open);
    const auto start = engine::ReadDate(groupitem.start_date), end = engine::ReadDate(groupitem.end_date);
    _text_name->Set(groupitem.group_title);
    // If either date can't be read the period stays blank, rather than showing half a range.
    _text_period->Set(start && end ? LeagueDays(*start, *end) : "");
    _text_price->Set(app::FillTerm("tournament_totalmoney",
                                   app::DisplayChipText(groupitem.total_value, app::MoneyType::Gold)));
    _text_entry->Set(app::FillTerm("tournament_totalentry", groupitem.total_enroll));
    _text_eventcnt->Set(app::FillTerm("tournament_totalevent", groupitem.total_tno));
    _img_logo->Set(groupitem.group_img, app::ImageStore::tourseries);
}

void LeagueBrowser::OnCreated() {
    _listView_league->Init(0, this, &LeagueBrowser::OnGetItemByIndex);
    _listView_history->Init(0, this, &LeagueBrowser::OnGetHistotyItemByIndex);
    // Both retry buttons load whichever tab is current when they are pressed.
    for (const auto& status : {_goEmptyEvent, _goEmptyhistory})
        status->RetryWanted.Add(this, [this] { ChangePanel(_nowToggleType); });
    app::SignalManager::Instance()->AddListener(app::ESignal::GetLiveEventGroupList, this,
                                                &LeagueBrowser::slot_OnUpdateList);
}

void LeagueBrowser::Open() {
    _toggleEvents->SetSilent(true);
    // Called directly, because OnClickEvent would skip the request when this tab is already the
    // current one.
    ChangePanel(EVENT_TOGGLE_TYPE::Event);
}

void LeagueBrowser::OnClickEvent() {
    if (_nowToggleType != EVENT_TOGGLE_TYPE::Event) ChangePanel(EVENT_TOGGLE_TYPE::Event);
}

void LeagueBrowser::OnClickHistory() {
    if (_nowToggleType != EVENT_TOGGLE_TYPE::History) ChangePanel(EVENT_TOGGLE_TYPE::History);
}

// Also serves as the reload of a tab, so it doesn't check whether `type` is current. The objects
// in _toggle_Obj must stand in the order of EVENT_TOGGLE_TYPE: place 0 is shown for Event, place 1
// for History.
void LeagueBrowser::ChangePanel(EVENT_TOGGLE_TYPE type) {
    _nowToggleType = type;
    for (size_t tab = 0; tab < _toggle_Obj.size(); ++tab) _toggle_Obj[tab]->SetActive(tab == size_t(type));
    // This slot also runs OpenHistory, so changing the tab drops a history entry that is still
    // being opened.
    mCorHistoryGroupList.Stop();
    if (type == EVENT_TOGGLE_TYPE::Event) {
        // The number of rows already there is passed on, so the status can tell a first load from
        // a reload.
        _goEmptyEvent->ShowLoading(lines_.size());
        return RequestLeagues();
    }
    _goEmptyhistory->ShowLoading(_group_list.size());
    if (!IsSignedIn()) return;
    const auto take = [this](const packets::KRV_EVENTHISTORY_GROUPLIST_RES& reply) {
        _group_list = reply.list;
        _listView_history->SetCount(int(_group_list.size()), true, true);
        _goEmptyhistory->ShowResult(_group_list.size());
    };
    mCorHistoryGroupList.Restart(
        *this, session::SendEventPacketWebReq(packets::KRV_EVENTHISTORY_GROUPLIST_REQ(), take));
}

// --- The running leagues

void LeagueBrowser::slot_OnUpdateList(const studio::QNVariant& bag) {
    const auto* leagues = bag.GetObject<packets::List<packets::_s_live_event_info>>("GroupList");
    // The signal may come after the player has left the tab or the screen. Dropping it loses
    // nothing, as ChangePanel asks again on return.
    if (!leagues || !IsActive() || _nowToggleType != EVENT_TOGGLE_TYPE::Event) return;
    // Load keeps a reference to its league while it waits, so the routines must end before clear()
    // destroys the leagues.
    for (LeagueItemData& league : _eventlist) league.mCorDoGetMainEventList.Stop();
    _eventlist.clear();
    selected_.reset();
    for (const auto& league : *leagues) _eventlist.emplace_back()._eventInfo = league;
    // New leagues start folded, so Toggle(0) unfolds the first one, starts its load and redraws.
    // With no leagues there is no place 0, and Redraw alone empties the list.
    _eventlist.empty() ? Redraw() : Toggle(0);
    _goEmptyEvent->ShowResult(_eventlist.size());
}

// Unfolding asks for the events each time, and those from an earlier load stay visible meanwhile.
// Folding doesn't stop a load: its events are stored and appear at the next unfolding.
void LeagueBrowser::Toggle(size_t place) {
    LeagueItemData& league = _eventlist.at(place);
    league._isExpand = !league._isExpand;
    if (league._isExpand) league.mCorDoGetMainEventList.Restart(*this, Load(place));
    Redraw();
}

engine::Routine LeagueBrowser::Load(size_t place) {
    // The reference survives the wait because _eventlist is refilled in slot_OnUpdateList alone,
    // which stops these routines first.
    LeagueItemData& league = _eventlist.at(place);
    league.failed_ = false;
    // Remembered to notice a choice made during the wait. If nothing was selected and the player
    // picks event 31 meanwhile, selected_ no longer equals this copy and the automatic selection
    // is skipped.
    const std::optional<int> selected = selected_;
    std::optional<std::vector<LiveEventMainInfo>> came;
    co_await DoGetMainEventList(league._eventInfo.group_no, false,
                                [&came](auto events) { came = std::move(events); });
    // The callback runs on success alone, so an unset `came` means failure. An empty list is a
    // success and leads to the kNoEvents row instead.
    league.failed_ = !came;
    if (!came) co_return Redraw();
    ShowEvents(place, *came);
    // Unless the player has chosen another one meanwhile.
    const bool unfolded = league._isExpand && !league._mainEventlist->empty();
    if (unfolded && selected_ == selected && EventSelected.HasListeners())
        Select(league._mainEventlist->front());
}

void LeagueBrowser::ShowEvents(size_t league, std::vector<LiveEventMainInfo> events) {
    SortLiveEventList(events);
    _eventlist.at(league)._mainEventlist = std::move(events);
    Redraw();
}

// Takes a copy, because Redraw and the listeners may replace the list or row that the event came
// from.
void LeagueBrowser::Select(LiveEventMainInfo event) {
    // The exchange stores the new number and yields the old one, so choosing the same event twice
    // raises nothing.
    if (std::exchange(selected_, event._liveEventNo) == event._liveEventNo) return;
    Redraw();
    EventSelected.Raise(event);
}

// Builds one line per visible row. With league 0 unfolded on two events and league 1 folded, the
// lines are {0, kHead}, {0, 0}, {0, 1}, {1, kHead}. An unfolded league that is still loading for
// the first time has just its head.
void LeagueBrowser::Redraw() {
    lines_.clear();
    for (size_t league = 0; league < _eventlist.size(); ++league) {
        lines_.push_back({league, kHead});
        const auto& events = _eventlist[league]._mainEventlist;
        if (!_eventlist[league]._isExpand) continue;
        // After a failed reload the events from before are still there and are shown instead of
        // the failure row.
        if (!events && _eventlist[league].failed_) lines_.push_back({league, kFailure});
        if (!events) continue;
        if (events->empty()) lines_.push_back({league, kNoEvents});
        for (int event = 0; event < int(events->size()); ++event) lines_.push_back({league, event});
    }
    _listView_league->SetCount(int(lines_.size()), false, true);
}

engine::Ref<engine::Object> LeagueBrowser::OnGetItemByIndex(engine::ListView& list, int index) {
    const Line line = lines_.at(index);
    const LeagueItemData& league = _eventlist.at(line.league);
    if (line.event == kNoEvents) return list.NewRow("LeagueWithoutEvents");
    if (line.event == kFailure) {
        const auto row = list.NewRow("LeagueFailure");
        // Keeps the league's place, not a reference, since the row's closure may outlive the
        // present contents of _eventlist.
        row->Get<LeagueFailure>()->SetRetry([this, place = line.league] {
            _eventlist.at(place).mCorDoGetMainEventList.Restart(*this, Load(place));
            Redraw();
        });
        return row;
    }
    if (line.event == kHead) {
        const auto row = list.NewRow("Item_League");
        row->SetName("Item_Leagues" + std::to_string(line.league));
        row->Get<Item_League>()->SetItemData(league, [this, line] { Toggle(line.league); });
        return row;
    }
    const LiveEventMainInfo& event = league._mainEventlist->at(line.event);
    std::function<void()> choose;
    // Left empty without a listener, which makes the row show its own buttons and open the event
    // itself.
    if (EventSelected.HasListeners()) choose = [this, event] { Select(event); };
    const auto row = list.NewRow("Item_LiveEventMain");
    row->SetName(fmt::format("item_LiveEventMain_{}_{}", line.league, line.event));
    row->Get<Item_LiveEventMain>()->UpdateInfo(event, choose, selected_ == event._liveEventNo);
    return row;
}

// --- The past ones

engine::Ref<engine::Object> LeagueBrowser::OnGetHistotyItemByIndex(engine::ListView& list, int index) {
    const packets::EVENTHISTORY_GROUPLIST& group = _group_list.at(index);
    const auto row = list.NewRow("Item_LeaguesHistory");
    row->SetName("Item_LeaguesHistory" + std::to_string(index));
    // The group is copied because a later reply replaces _group_list. Since the slot is restarted,
    // tapping a second entry takes the place of an opening still under way.
    row->Get<Item_LeaguesHistory>()->SetItemData(
        group, [this, group] { mCorHistoryGroupList.Restart(*this, OpenHistory(group)); });
    return row;
}

// `group` is taken by value so that it lives in the routine itself and its title is still there
// when the reply comes.
engine::Routine LeagueBrowser::OpenHistory(packets::EVENTHISTORY_GROUPLIST group) {
    bool came = false;
    const auto open = [this, &came, &group](const packets::KRV_EVENTHISTORY_LIST_RES& reply) {
        came = true;
        HistoryOpened.Raise(reply, group.group_title);
    };
    const packets::KRV_EVENTHISTORY_LIST_REQ request{.groupNo = group.group_no};
    co_await session::SendEventPacketWebReq(request, open);
    // Nothing came back, so the player is told instead of the tap seeming to do nothing.
    if (!came) commands::TellTerm("ringlist_failed");
}

}  // namespace tournament
