/*
 * Registers samples of the live event popups, each a name and a function that opens the popup and
 * fills it with made-up data in place of a server's reply. The popups are opened through the same
 * ui::Show functions for all samples. Data usually comes second, either as a signal or by a direct
 * call on a component found inside the open popup, because that component can't be found earlier.
 * The list of past tournaments is the exception: its opener takes the data as an argument.
 */
#include "app/signal_manager.h"
#include "tournament/live/events/leader_board_popup.h"
#include "tournament/live/events/live_event_popup.h"
#include "tournament/live/history/history_popups.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

constexpr const char* kSamplePeriod = "2026-05-01~2026-05-03";

// Finds a component inside a popup that is open; without a second type it is the popup's own
// component. The popup must have been shown first, as the result of Find is dereferenced at once.
template <class Popup, class Part = Popup>
engine::Ref<Part> PartOfOpen() {
    return ui::PopupManager::Instance()->Find<Popup>()->GetObject().template GetBelow<Part>(true);
}

// Raises the signal with two leagues, as if the list had just arrived. Call it after opening the
// popup, so that the popup can be listening when the signal goes out.
void AnswerSampleLeagues() {
    app::SignalManager::Instance()->EmitGetLiveEventGroupList(packets::List<packets::_s_live_event_info>{
        {1, {"Harbour Festival"}, {}, 1'777'600'000, 1'778'400'000, {"Nine days of poker by the sea."}},
        {2, {"Alpine Open"}, {}, 1'780'000'000, 1'780'500'000, {"The series in the mountains."}}});
}

// The leagues arrive by signal, but the events are handed straight to the LeagueBrowser inside the
// popup. The leagues go first, so that the browser has them when the events come.
const ui::PopupSample leagues_sample("LiveEventPopup", [] {
    ui::ShowLiveEventPopup();
    AnswerSampleLeagues();
    PartOfOpen<LiveEventPopup, LeagueBrowser>()->ShowEvents(
        0, {{1, 2, "4", {{1, "Opening Cup", kSamplePeriod, ""}}},
            {2, 1, "4,5", {{1, "Main Event", "2026-05-04~2026-05-09", ""}}}});
});

const ui::PopupSample groups_sample("TournamentLiveEventPopup", [] {
    ui::ShowTournamentLiveEventPopup();
    AnswerSampleLeagues();
});

// Looks the popup up by its type and not through PartOfOpen, then fills only the info tab. The
// first string stays empty; the second has markup and a line break, to show how the tab lays them
// out.
const ui::PopupSample main_event_sample("LiveMainEventInfo", [] {
    ui::ShowLiveEventInfoPopup(1, "Opening Cup", kSamplePeriod, "4", 2);
    ui::PopupManager::Instance()
        ->GetInstantiatePopup(ui::PopupType::LiveEventInfo)
        ->GetObject()
        .GetBelow<LiveEvent_InfoTab>()
        ->Show({"", "<b>Three days, one trophy.</b>\nWin your seat in an online satellite."});
});

// The two dates span 2020 to 2099, so the present day lies between them whenever the sample is
// opened. The last strings of the three rows mix plain digits with a name, and the separate entry
// for Nightowl has an empty one.
const ui::PopupSample leader_board_sample("TournamentLeaderBoardPopup", [] {
    ui::ShowTournamentLeaderBoardPopup(1);
    PartOfOpen<TournamentLeaderBoardPopup>()->Show({"2020-01-01 00:00:00",
                                                    "2099-01-01 00:00:00",
                                                    {57, "Nightowl", "KR", "410", -1, ""},
                                                    {{1, "RiverRat", "US", "9,120", 11, "500000000"},
                                                     {2, "Mina", "KR", "8,450", 13, "Weekend Major"},
                                                     {3, "Hana", "JP", "7,900", 15, "1500"}}});
});

// The records belong together by tno. Tournament 1 has a prize and a winner; tournament 2 has
// neither and no buyin, which shows the row with those parts missing. The reply is built first
// because the opener takes it.
const ui::PopupSample list_history_sample("LiveEvent_ListHistoryPopup", [] {
    const auto league = std::make_shared<packets::KRV_EVENTHISTORY_LIST_RES>();
    league->tour_list = {{.tno = 1,
                          .title = "Omaha Classic",
                          .end_date = "2026-03-05 14:07:00",
                          .buyin = 30'000'00,
                          .enroll = 84},
                         {.tno = 2,
                          .title = "Harbour Classic",
                          .end_date = "2026-03-06 12:30:00",
                          .enroll = 212,
                          .step_no = 10}};
    // The digit marks set the last two digits apart: 2'268'000'00 is 226,800,000, just as
    // 30'000'00 above is 3,000,000.
    league->prize_list = {{.tno = 1, .total_value = 2'268'000'00}};
    league->first_user_list = {{.tno = 1, .nickname = "RiverRat", .img = "avata_003"}};
    ui::ShowLiveEventListHistoryPopup(league, "Winter Series");
});

const ui::PopupSample info_history_sample("LiveEvent_InfoHistoryPopup", [] {
    ui::ShowLiveEventInfoHistoryPopup(1, "Omaha Classic", 2'268'000'00);
    const auto page = PartOfOpen<LiveEvent_InfoHistoryPopup, EventHistory_InfoPage_Info>();
    // Switches the page on before it is filled, since the sample doesn't go through the pager that
    // would otherwise choose a page.
    page->GetObject().SetActive(true);
    page->Show({.end_time = "2026-03-05 14:07:00",
                .buyin = 30'000'00,
                .enroll = 84,
                .total_value = 2'268'000'00,
                .start_chip = 20'000,
                .si_no = 202,
                .min_register = 6,
                .max_register = 500,
                .blindup_sec = 600});
});

}  // namespace
}  // namespace tournament
