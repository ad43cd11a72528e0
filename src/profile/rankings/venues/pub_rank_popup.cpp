/*
 * Runs the popup that ranks venues or players over weekly or monthly periods. The tabs fix the
 * kind in _list_rank_type, schedules_ supplies the periods, and Set resolves _cur_schedule_id to
 * one of them, drops the rows of the former one and starts loading. Pages then arrive through
 * Get_List and OnList: rows_ keeps all of them, shown_ those the list displays, and the first
 * three go to lines of their own. When the list rests after a move, OnFrame renews the rows in
 * view in place. Loading and renewing share the slot page_, so they do not overlap.
 */
#include "profile/rankings/venues/pub_rank_popup.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "net/session/ask_in_turn.h"
#include "profile/rankings/standings/show_ranks.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace rankings {
namespace {

using packets::uint64;

const ui::PopupClass<PubRankPopup> pub_rank_row(ui::PopupType::PubRankPopup);

constexpr int _sizeMax = 25, _update_sizeMax = 10;  // rows of a page, and of one that is renewed

uint64 OwnNumber() { return uint64(app::AccountManager::Instance()->userNumber); }
int64_t Now() { return engine::UnixSeconds(app::GetCurrentUTCTime()); }

}  // namespace

void PubRankPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    engine::ListView& list = _rows->View();
    list.Init(0, this, &PubRankPopup::OnGetItemByIndex);
    moves_.Watch(*this, list);
    _rows->PageWanted.Add(this,
                          [this] { schedules_.At(_list_rank_type, 0) ? Get_List() : Make_Schedule_List(); });
    _found->View().Init(0, this, &PubRankPopup::OnGetFoundByIndex);
    _found->PageWanted.Add(this, &PubRankPopup::OnSearch);
    engine::Terms::Changed().Add(this, &PubRankPopup::ShowTexts);
}

bool PubRankPopup::ShowPopup() {
    _isHistory = GetParam().GetInt("history") == 1;
    _cur_schedule_id = uint64(GetParam().GetLong("id"));
    // The kind comes first, since Set looks up the periods under it once they arrive.
    SetKind(RANK_TOGGLE_TYPE(GetParam().GetInt("utype")), TIME_TOGGLE_TYPE(GetParam().GetInt("ttype")));
    NowUpdate();
    return InstantiatePopup::ShowPopup();
}

// Drops the known periods and asks again. The kind and _cur_schedule_id stay, so Set looks for the
// same period in the new list.
void PubRankPopup::NowUpdate() {
    schedules_.Clear();
    Make_Schedule_List();
}

// --- What is ranked

void PubRankPopup::SetKind(RANK_TOGGLE_TYPE who, TIME_TOGGLE_TYPE time) {
    const bool week = time == TIME_TOGGLE_TYPE::WEEK;
    _list_rank_type = who == RANK_TOGGLE_TYPE::PLAYER
                          ? (week ? VenueKind::user_week : VenueKind::user_month)
                          : (week ? VenueKind::place_week : VenueKind::place_month);
    _pubToggle->SetSilent(who == RANK_TOGGLE_TYPE::PLACE);
    _playerToggle->SetSilent(who == RANK_TOGGLE_TYPE::PLAYER);
    _monthToggle->SetSilent(!week);
    _weekToggle->SetSilent(week);
    ShowTexts();
}

void PubRankPopup::OnTabs() {
    // SetKind overwrites the kind, and the period on display has to be looked up under the old
    // one.
    const VenueKind before = _list_rank_type;
    SetKind(_playerToggle->On() ? RANK_TOGGLE_TYPE::PLAYER : RANK_TOGGLE_TYPE::PLACE,
            _weekToggle->On() ? TIME_TOGGLE_TYPE::WEEK : TIME_TOGGLE_TYPE::MONTH);
    if (_list_rank_type == before) return;
    // The player stays in the past.
    if (const auto* shown = schedules_.At(before, schedules_.IndexOf(before, _cur_schedule_id)))
        _cur_schedule_id = schedules_.Beside(_list_rank_type, *shown);
    // Without the periods there is nothing to show yet, also after they have failed.
    schedules_.IsEmpty() ? Make_Schedule_List() : Set();
}

void PubRankPopup::ShowTexts() {
    const bool players = RanksPlayers(_list_rank_type), week = IsWeekly(_list_rank_type);
    const std::string history = _isHistory ? engine::Terms::Text("common_history") : "";
    _title->Set(app::FillTerm(week ? "krv_week_rank" : "krv_month_rank", history));
    _tooltip_prize->SetTerm(players ? (week ? "krv_week_rank_ticketreward" : "ranking_usermoney")
                                    : (week ? "ranking_weekmoney" : "ranking_monthmoney"));
    _search_box_btn->Show(!players && !_isHistory);
}

// --- Periods

void PubRankPopup::Make_Schedule_List(std::function<void()> then) {
    // Called with then, this fetches further periods for Go: the current rows stay in view while
    // it waits, and a failure changes nothing. Without it the list starts over and shows the
    // failure.
    if (!then) _rows->Restart();
    packets::P_PUB_Schedule_Lists_REQ request;
    request.request_user_no = OwnNumber();
    request.page = schedules_.NextPage();
    request.size = VenueSchedules::kPage;
    const auto take = [this, then](const packets::P_PUB_Schedule_Lists_RES* reply) {
        if (!reply || !Succeeded(reply->err)) return then ? void() : _rows->ShowFailure();
        schedules_.Add(*reply);
        // Runs between Add and Set: it needs the new periods to choose from, and Set draws the one
        // it chose.
        if (then) then();
        Set();
    };
    listing_.Restart(*this, session::AskInTurn(request, take));
}

// Backwards in time; the next periods are asked for when the known ones end.
void PubRankPopup::Go(int steps) {
    const size_t count = schedules_.Count(_list_rank_type);
    if (count == 0) return;
    const size_t index = schedules_.IndexOf(_list_rank_type, _cur_schedule_id);
    // The target is fixed before any request. From index 9 of 10, a step of 1 aims at 10; if the
    // reply adds periods of this kind, that index exists, and if not, the clamp leads back to 9.
    const auto go = [this, kind = _list_rank_type, to = int(index) + steps] {
        if (kind != _list_rank_type) return;  // the player has gone elsewhere meanwhile
        const int last = int(schedules_.Count(kind)) - 1;
        _cur_schedule_id = schedules_.At(kind, size_t(std::clamp(to, 0, last)))->schedule_id;
    };
    const bool at_end = index + 1 >= count;
    if (steps > 0 && at_end && schedules_.HasMore()) return Make_Schedule_List(go);
    go();
    Set();
}

void PubRankPopup::Set() {
    const size_t index = schedules_.IndexOf(_list_rank_type, _cur_schedule_id);
    const VenueSchedules::Schedule* schedule = schedules_.At(_list_rank_type, index);
    _cur_schedule_id = schedule ? schedule->schedule_id : _cur_schedule_id;
    _timeline_title->Set(schedule ? schedule->title : "");
    _preButton->Show(index > 0);
    _backButton->Show(index + 1 < schedules_.Count(_list_rank_type) || (schedule && schedules_.HasMore()));
    SetRemainTime(schedule);
    OnClickBack();

    // Stopped before the rows are cleared, or a late reply for the former period would be added to
    // the new one.
    page_.Stop();
    own_.Stop();
    _rows->Restart();  // first: what is hidden below gives the list room, for which it would want rows
    rows_.clear();
    shown_.clear();
    _list_page = 0;
    moves_.Clear();
    _prize_text->Set("0");
    ShowTopThree();
    ShowOwn(nullptr);
    schedule ? Get_List() : _rows->ShowRows(0, false);
}

void PubRankPopup::SetRemainTime(const VenueSchedules::Schedule* schedule) {
    const auto show = [this](const std::string& time) {
        _limittime_text->Set(app::FillTerm("ranking_remaintime", time));
    };
    // Both times are Unix seconds and taken as signed, so an end of 1000 at time 1300 gives -300
    // and reads as expired. No schedule counts as expired too.
    const double left = schedule ? double(int64_t(schedule->end_time) - Now()) : -1;
    _isLive = left >= 0;
    const auto end = [this, show] {
        _isLive = false;
        show(engine::Terms::Text("common_expired"));
    };
    // An earlier countdown must stop, or it would go on writing its time over the expired text.
    if (!_isLive) return countdown_.Stop(), end();
    countdown_.Start(
        left, left, [this, show] { show(app::GetRemainTimeString(int64_t(countdown_.Left()) * 10'000'000)); },
        end, 0.1);
}

// --- Rows

packets::P_PUB_Rank_List_REQ PubRankPopup::PageRequest(int page, int size) const {
    packets::P_PUB_Rank_List_REQ request;
    request.request_user_no = OwnNumber();
    request.schedule_id = _cur_schedule_id;
    request.type = _list_rank_type;
    request.page = packets::uint16(page);
    request.size = packets::uint8(size);
    return request;
}

// Asks for the page after the last one that came. _list_page grows only in OnList, so after a
// failure the same page is asked for again.
void PubRankPopup::Get_List() {
    const auto take = [this](const Reply* reply) {
        if (reply && Succeeded(reply->err)) return OnList(*reply);
        // A refusal on the first page means an empty ranking; without a reply, or on later pages,
        // it is a failure.
        const bool nobody_is_ranked = reply && _list_page == 0;
        nobody_is_ranked ? _rows->ShowRows(0, false) : _rows->ShowFailure();
    };
    page_.Restart(*this, session::AskInTurn(PageRequest(_list_page + 1, _sizeMax), take));
}

void PubRankPopup::OnList(const Reply& reply) {
    ++_list_page;
    const std::vector<VenueRow> page = RowsOf(reply);
    for (const VenueRow& row : page) {
        if (row.rank > 3) shown_.push_back(row);
        rows_.push_back(row);
    }
    _checkUpdateTime = int64_t(reply.expire_time);
    _prize_text->Set(app::DisplayChipText(packets::int64(reply.total_prize), app::MoneyType::None));
    // More pages are expected while the rows are short of the total: with 60 in all, 50 after two
    // pages ask on and 60 after three do not. An empty page ends it too, or the list would keep
    // asking for rows that do not come.
    ShowRanks(*_rows, shown_.size(), !page.empty() && rows_.size() < reply.total_size, rows_.empty());
    if (_list_page > 1) return;
    ShowTopThree();
    Get_My_RankInfo();
}

// Relies on rows_ being in order of rank from the first; with fewer than three rows the remaining
// lines are hidden.
void PubRankPopup::ShowTopThree() {
    _toprank_obj->Show(!rows_.empty());
    for (size_t i = 0; i < _RankInfoTop3.size(); ++i) {
        _RankInfoTop3[i]->GetObject().SetActive(i < rows_.size());
        if (i < rows_.size()) _RankInfoTop3[i]->Set(rows_[i]);
    }
}

// Only members of a venue have a place here.
void PubRankPopup::Get_My_RankInfo() {
    const int64_t venue = app::AccountManager::Instance()->placeID;
    if (venue < 1) return;
    // Both reply types share this body through RowOf; the lambdas below name the concrete type
    // that this generic one leaves open.
    const auto take = [this](const auto* reply) {
        if (!reply || !Succeeded(reply->err)) return ShowOwn(nullptr);
        const VenueRow own = RowOf(*reply);
        ShowOwn(&own);
    };
    if (RanksPlayers(_list_rank_type)) {
        packets::P_PUB_Rank_User_Unit_REQ request;
        request.request_user_no = request.user_no = OwnNumber();
        request.schedule_id = _cur_schedule_id;
        own_.Restart(*this, session::AskInTurn(request, [take](const packets::P_PUB_Rank_User_Unit_RES* own) {
            take(own);
        }));
    } else {
        packets::P_PUB_Rank_Place_Unit_REQ request;
        request.request_user_no = OwnNumber();
        request.place_user_no = uint64(venue);
        request.schedule_id = _cur_schedule_id;
        own_.Restart(
            *this, session::AskInTurn(request,
                                      [take](const packets::P_PUB_Rank_Place_Unit_RES* own) { take(own); }));
    }
}

void PubRankPopup::ShowOwn(const VenueRow* own) {
    const bool shown = own && own->rank > 3;  // the first three are in sight anyway
    _myrank->GetObject().SetActive(shown);
    if (shown) _myrank->Set(*own);
}

engine::Ref<engine::Object> PubRankPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("ItemPubRankInfo");
    row->SetName("item_place" + std::to_string(shown_.at(size_t(index)).rank));
    row->Get<ItemPubRankInfo>()->Set(shown_.at(size_t(index)));
    return row;
}

// --- Renewing them

// Once after each move of the list, when it has come to rest and the server's rows have changed since.
void PubRankPopup::OnFrame() {
    // While page_ runs it must not be restarted, as that would cut off a page still loading. Ended
    // periods are not renewed.
    if (!moves_.Rests() || !_isLive || Now() <= _checkUpdateTime || page_.Running()) return;
    const auto shown = _rows->View().ShownRows();
    if (shown.empty()) return;
    // Cleared before the request, so a failure waits for the next move instead of being repeated
    // each frame.
    moves_.Clear();
    page_.Restart(*this, Update_RankList(shown_[size_t(shown.front().index)].rank,
                                         shown_[size_t(shown.back().index)].rank));
}

// The pages that hold the rows in view, and then the first three.
engine::Routine PubRankPopup::Update_RankList(uint64 first_rank, uint64 last_rank) {
    // Rank 10 gives page 1 and rank 11 gives (11 - 1) / 10 + 1 = 2, so ranks 18 to 34 ask for
    // pages 2, 3 and 4. The ranks come from shown_, which starts behind the third, so rank - 1
    // cannot wrap.
    const auto page_of = [](uint64 rank) { return int((rank - 1) / _update_sizeMax) + 1; };
    bool failed = false;
    const auto take = [this, &failed](const Reply* reply) {
        failed = !reply || !Succeeded(reply->err);
        if (failed) return;
        _checkUpdateTime = int64_t(reply->expire_time);
        Replace(RowsOf(*reply));
    };
    for (int page = page_of(first_rank); page <= page_of(last_rank) && !failed; ++page)
        co_await session::AskInTurn(PageRequest(page, _update_sizeMax), take);
    if (failed) co_return;
    // The first three are not among the list's rows, so they need a request of their own.
    co_await session::AskInTurn(PageRequest(1, 3), take);
    ShowTopThree();
    Get_My_RankInfo();
}

void PubRankPopup::Replace(const std::vector<VenueRow>& renewed) {
    // shown_ holds copies, so both lists are patched. Rows are matched by rank and none is added
    // or removed, so the list's indexes and row count stay valid and redrawing is enough.
    for (auto* rows : {&rows_, &shown_})
        for (VenueRow& row : *rows) {
            const auto found = std::ranges::find(renewed, row.rank, &VenueRow::rank);
            if (found != renewed.end()) row = *found;
        }
    _rows->View().RefreshShown();
}

// --- Search

void PubRankPopup::OnClick_SearchIcon() {
    found_.clear();
    ShowRanks(*_found, 0, false, false);
    _searchPanel->Show(true);
    _search_input->Focus();
}

void PubRankPopup::OnClickBack() {
    // Set calls this too. A search still under way is stopped, so its reply cannot fill the closed
    // panel or show a message.
    search_.Stop();
    _search_input->SetSilent({});
    _searchPanel->Show(false);
}

void PubRankPopup::OnSearch() {
    const std::string word = app::TypedWord(_search_input);
    if (word.empty()) return commands::TellTerm("ranking_needtext");
    packets::P_PUB_Rank_Place_Search_REQ request;
    request.request_user_no = OwnNumber();
    request.schedule_id = _cur_schedule_id;
    request.search_word = word;
    const auto take = [this](const packets::P_PUB_Rank_Place_Search_RES* reply) {
        const bool found = reply && Succeeded(reply->err);
        found_.clear();
        // On failure an empty list stands in, so earlier results vanish; decltype only names the
        // type and does not touch a null reply.
        for (const auto& place : found ? reply->places : decltype(reply->places)())
            found_.push_back(RowOf(place));
        // Highest points first; places with equal points keep the order of the reply.
        std::ranges::stable_sort(found_, std::greater(), &VenueRow::point);
        _found->ShowRows(found_.size(), false);
        if (found) return;
        const bool too_short = reply && reply->err == packets::_e_lcs_err_t::size_less_than_two;
        commands::TellTerm(too_short ? "ranking_needtext" : "ranking_failsuch");
    };
    search_.Restart(*this, session::AskInTurn(request, take));
}

engine::Ref<engine::Object> PubRankPopup::OnGetFoundByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("ItemPubRankInfo");
    row->SetName("item_found" + std::to_string(index));
    row->Get<ItemPubRankInfo>()->Set(found_.at(size_t(index)));
    return row;
}

}  // namespace rankings
