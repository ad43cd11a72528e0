/*
 * Fills a list with the top games of one period, page by page. SetList picks weeks or months,
 * ShowSchedule resets the board for one period and asks for page 1, and reaching the bottom asks
 * for the next page. The handler of the reply deals only with failure: the rows gather in
 * SpinAndGoManager, and RowsArrived makes RefreshList count them again. may_have_more_ holds back
 * further requests until rows have arrived or a request has failed.
 */
#include "tournament/spin/lobby/top_spiner_board.h"

#include "app/text/durations.h"
#include "app/text/term.h"
#include "lobby/tournament_rows/top_spiner.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/session/send.h"
#include "tournament/model/reply_gate.h"
#include "tournament/model/spin_and_go_manager.h"

namespace tournament {

// The progress of a period under way; for 0 no time is shown, for other values the time of its
// end.
constexpr int32 kScheduleRuns = 1;

void TopSpinerBoard::OnCreated() {
    _loopList_Main->Init(0, this, &TopSpinerBoard::OnGetItemByIndex);
    _loopList_Main->BoundaryReached.Add(this, [this](engine::Edge edge) { OnReachedBoundary(edge); });
    RowsArrived.Add(this, [this] { RefreshList(); });
    _status->RetryWanted.Add(this, [this] { ShowSchedule(_schedulIndex); });
}

// --- Periods

const packets::List<TopSpinerBoard::Schedule>& TopSpinerBoard::Schedules() const {
    const SpinAndGoManager& model = *SpinAndGoManager::Instance();
    return _dateType == Weekly ? model._topSpinerWeeklyList : model._topSpinerMonthlyList;
}

void TopSpinerBoard::OnValueChangeWeeklyToggle(bool on) {
    if (on) SetList(Weekly);
}

void TopSpinerBoard::OnValueChangeMonthlyToggle(bool on) {
    if (on) SetList(Monthly);
}

void TopSpinerBoard::SetList(DateType type) {
    _dateType = type;
    (type == Weekly ? _toggleWeekly : _toggleMonthly)->SetSilent(true);
    // With no period under way, index 0 is shown, the newest.
    int running = 0;
    for (int index = 0; index < std::ssize(Schedules()); ++index)
        if (Schedules()[size_t(index)].progress == kScheduleRuns) running = index;
    ShowSchedule(running);
}

void TopSpinerBoard::ShowSchedule(int index) {
    // At least 0 even with no periods, since clamp needs an upper bound that is not below the
    // lower one.
    const int last = std::max(0, int(Schedules().size()) - 1);
    _schedulIndex = std::clamp(index, 0, last);
    schedule_ = Schedules().empty() ? Schedule() : Schedules()[size_t(_schedulIndex)];
    _textDate->Set(schedule_.schedul_title);
    // The newest is first, so earlier means a higher index: of four periods, index 3 has no
    // previous one and index 0 no next.
    _buttonPrev->SetActive(_schedulIndex < last);
    _buttonNext->SetActive(_schedulIndex > 0);
    mCorDoUpdateTime.Restart(*this, DoUpdateTime());

    // The view is emptied before the manager's list, so that it holds no rows whose games are
    // gone.
    _loopList_Main->SetCount(0);
    _status->ShowLoading(0);
    SpinAndGoManager::Instance()->ClearTopSpinerTotalList();
    _page = 1;
    SendTopSpinerList();
}

engine::Routine TopSpinerBoard::DoUpdateTime() {
    _textLeftTime->Set("");
    for (; schedule_.progress != 0; co_await engine::Seconds(1))
        _textLeftTime->Set(schedule_.progress == kScheduleRuns
                               ? engine::Terms::Text("common_remaintime") + " " +
                                     app::GetLeftTimeStringByUTCTimeString(schedule_.end_time)
                               : app::FillTerm("krv_common_endtimesb",
                                               app::GetEndTimeStringByUTCTimeString(schedule_.end_time)));
}

// --- Rows

void TopSpinerBoard::SendTopSpinerList() {
    // Cleared before sending, so that reaching the bottom again does not ask for another page
    // while this one is on its way.
    may_have_more_ = false;
    packets::P_PNG_Top_Spiner_REQ request;
    request.type = _dateType;
    request.schedul_no = schedule_.schedul_no;
    request.progress = schedule_.progress;
    request.page = _page;
    session::Send(request, this, [this](const packets::P_PNG_Top_Spiner_RES& reply) {
        if (Accepted(reply)) return;
        _status->ShowFailure(size_t(_loopList_Main->Count()));
        --_page;  // the next pull at the end of the list asks for it again
        may_have_more_ = true;
    });
}

void TopSpinerBoard::OnReachedBoundary(engine::Edge edge) {
    if (edge != engine::Edge::Bottom || !may_have_more_) return;
    ++_page;
    SendTopSpinerList();
}

void TopSpinerBoard::RefreshList() {
    const int rows = int(SpinAndGoManager::Instance()->GetTopSpinerTotalList().size());
    // Only growth allows another request: if 20 rows are still 20, the flag stays false and the
    // list has ended.
    if (rows > _loopList_Main->Count()) may_have_more_ = true;
    _loopList_Main->SetCount(rows, false);
    _status->ShowResult(size_t(rows));
}

engine::Ref<engine::Object> TopSpinerBoard::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto& games = SpinAndGoManager::Instance()->GetTopSpinerTotalList();
    if (index >= std::ssize(games)) return {};
    const auto row = list.NewRow("gridItem_TopSpinerListItem");
    row->SetName("TopSpiner_" + std::to_string(index));
    // A game that the player has begun to watch loses its button.
    const auto redraw = [self = engine::Ref(this)] {
        if (self) self->After(0.5, [self] { self->_loopList_Main->RefreshShown(); });
    };
    row->Get<lobby::gridItem_TopSpinerListItem>()->Set(games[size_t(index)], _dateType, redraw);
    return row;
}

}  // namespace tournament
