/*
 * Lists past tournaments and opens a second popup with the details of one. The list popup keeps
 * the whole reply and a filtered copy from which the rows are built. Prizes and winners come as
 * separate lists, so each row looks them up by tournament number and copes with a missing one. A
 * click passes number, title and prize to the details popup, which hands them to three pages that
 * load their own data.
 */
#include "tournament/live/history/history_popups.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/dates.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {
namespace {

const ui::PopupClass<LiveEvent_ListHistoryPopup> list_history_row(ui::PopupType::LiveEventListHistoryPopup);
const ui::PopupClass<LiveEvent_InfoHistoryPopup> info_history_row(ui::PopupType::LiveEventInfoHistoryPopup);

// Returns the first record with this number, or null if there is none. The pointer leads into
// records, so it holds only while that list is unchanged.
template <class Record>
const Record* RecordOf(int32_t tournament, const packets::List<Record>& records) {
    const auto found = std::ranges::find(records, tournament, &Record::tno);
    return found == records.end() ? nullptr : &*found;
}

}  // namespace

void Item_LiveEventHistoryList::Set_Info(const packets::EVENTHISTORY_TOURLIST& listinfo_,
                                         const packets::EVENTHISTORY_PRIZELIST* prizeinfo_,
                                         const packets::EVENTHISTORY_USERLIST* userinfo_) {
    constexpr auto kGold = app::MoneyType::Gold;
    // Copied first, since Set_Result reads the step and the end date from it, and a later click
    // the number and title.
    _listinfo = listinfo_;
    // A missing prize record counts as 0, which shows a dash unless the prize is a ticket.
    prize_ = prizeinfo_ ? prizeinfo_->total_value : 0;
    _text_title->Set(_listinfo.title);
    _text_buyin_value->Set(_listinfo.buyin < 1 ? engine::Terms::Text("common_freeroll")
                                               : app::FillTerm("center_buyin", app::DisplayChipUnitText(
                                                                                   _listinfo.buyin, kGold)));
    _text_player_count->Set(std::to_string(_listinfo.enroll));
    Set_Result(userinfo_);

    const bool ticket = _listinfo.ticket_no > 0;
    _img_prizeticket_icon->Show(ticket);
    const std::string money = app::DisplayChipPirzeText(prize_, kGold, false, true);
    _text_totalPrize_value->SetRich(ticket       ? engine::Terms::Text("common_tournament_ticket")
                                    : prize_ > 0 ? app::FillTerm("tournament_money", money)
                                                 : "-");
    const std::string& picture = _listinfo.img_bg;
    _img_customBG->Set(picture.find('_') == picture.npos ? "" : picture, app::ImageStore::tourbg);
}

void Item_LiveEventHistoryList::Set_Result(const packets::EVENTHISTORY_USERLIST* winner) {
    constexpr int kStepOfDayOne = 10;  // the steps count down as the days go on
    const bool paused = _listinfo.step_no >= kFirstPausedStep;
    _text_EndDay->Show(paused);
    // Step 10 gives day 1, step 8 day 3 and step 6 day 5; a step above 11 is held at 0 instead of
    // going negative.
    _text_EndDay->Set(
        app::FillTerm("krv_live_history_day_type", std::max(kStepOfDayOne + 1 - _listinfo.step_no, 0)));
    // Needs both a finished tournament and a winner record. Without a record the old picture and
    // name are left in place, but hidden.
    _obj_ResultRoot->SetActive(!paused && winner);
    if (winner) {
        _playerPortrate_WinnerPic->SetAvatar(winner->img);
        _textNickname->Set(winner->nickname);
    }
    const auto end = engine::ReadDate(_listinfo.end_date);
    _text_EndDate->Set(end ? engine::Terms::Text("common_quit") +
                                 engine::DateText(engine::ToLocal(*end), " yyyy/M/d  HH:mm")
                           : "");
}

void Item_LiveEventHistoryList::OnClickInformation() {
    ui::ShowLiveEventInfoHistoryPopup(_listinfo.tno, _listinfo.title, prize_);
}

bool LiveEvent_ListHistoryPopup::ShowPopup() {
    const auto* reply = GetParam().GetObject<decltype(HistoryList)>("info");
    // Gives up before the base is called if the reply is absent or null, because CheckFillter and
    // the rows dereference it without a test.
    if (!reply || !*reply) return false;
    HistoryList = *reply;
    _title->Set(GetParam().GetString("title"));
    _loopListView->Init(0, this, &LiveEvent_ListHistoryPopup::OnGetItemByIndex);
    // Applies the filter as it was last set to the new reply. The list must be initialised by now,
    // as this sets its row count.
    CheckFillter(only_own_);
    return InstantiatePopup::ShowPopup();
}

void LiveEvent_ListHistoryPopup::CheckFillter(bool isOn) {
    only_own_ = isOn;
    // Starts from the whole list each time, so switching the filter off brings the removed
    // tournaments back.
    HistoryFiller_List = HistoryList->tour_list;
    if (isOn) std::erase_if(HistoryFiller_List, [](const auto& played) { return played.user_flag != 1; });
    _loopListView->SetCount(int(HistoryFiller_List.size()), true, true);
    _empty->ShowResult(HistoryFiller_List.size());
}

engine::Ref<engine::Object> LiveEvent_ListHistoryPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    const packets::EVENTHISTORY_TOURLIST& played = HistoryFiller_List.at(index);
    const auto row = list.NewRow("Item_LiveEventHistoryList");
    row->SetName("Item_LiveEventHistoryList" + std::to_string(index));
    row->Get<Item_LiveEventHistoryList>()->Set_Info(played, RecordOf(played.tno, HistoryList->prize_list),
                                                    RecordOf(played.tno, HistoryList->first_user_list));
    return row;
}

void LiveEvent_InfoHistoryPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    // The page is turned on as the swipe starts, so that it can be seen while it moves in; being
    // shown also makes it ask for its data.
    _screenSwipe_Main->MoveStarted.Add(this, [this](int page) { _pages.at(page)->SetActive(true); });
    _screenSwipe_Main->MoveEnded.Add(this, [this](int shown) {
        // Leaves just the page in view active, so a page returned to later is shown anew and asks
        // again.
        for (size_t page = 0; page < _pages.size(); ++page) _pages[page]->SetActive(int(page) == shown);
    });
}

bool LiveEvent_InfoHistoryPopup::ShowPopup() {
    const std::string title = GetParam().GetString("title");
    _text_tournament_no_value->Set(std::to_string(TournamentID()));
    _text_tournament_title_value->Set(title);
    // Done before the base shows the popup, so that pages becoming visible then already know their
    // tournament.
    EventHistory_InfoPage::InitPages(GetObject(), TournamentID(), title, GetParam().GetLong("prize"));
    return InstantiatePopup::ShowPopup();
}

}  // namespace tournament
