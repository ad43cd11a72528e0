/*
 * Shows a tournament's blind levels as a list and marks where the day ends. Req_info empties the
 * list and starts the stream; the reply arrives as a signal, is turned into rows by WithDayEnd,
 * and the list view then fetches them by index.
 */
#include "tournament/info/pages/mtt_info_page_blind.h"

#include "app/signal_manager.h"
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/session/send.h"
#include "tournament/info/rows/item_mtt_info_popup_blind.h"

namespace tournament {

// With a pause level of 10, a break at level 9 is dropped and an empty record goes in before the
// first row of level 10. If no level matches, the rows equal the levels.
packets::List<packets::_s_blind> WithDayEnd(const packets::List<packets::_s_blind>& levels,
                                            int32 pause_blind_level) {
    packets::List<packets::_s_blind> rows;
    bool day_ended = false;
    for (const packets::_s_blind& blind : levels) {
        if (blind.break_time && blind.level == pause_blind_level - 1) continue;
        // day_ended keeps a second row of the same level from adding another marker.
        if (blind.level == pause_blind_level && !std::exchange(day_ended, true)) rows.emplace_back();
        rows.push_back(blind);
    }
    return rows;
}

void MTT_InfoPage_Blind::OnCreated() {
    InfoPage::OnCreated();
    _looplist_Main->Init(0, this, &MTT_InfoPage_Blind::OnGetItemByIndex);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentBlindUpdate, this,
                                                &MTT_InfoPage_Blind::slot_OnUpdateList);
}

void MTT_InfoPage_Blind::Req_info() {
    lists.clear();
    _looplist_Main->SetCount(0);
    packets::P_MTT_Blinds_Start_REQ request;
    request.tour_no = tournamentID;
    session::Send(request);
}

void MTT_InfoPage_Blind::slot_OnUpdateList(const studio::QNVariant& bag) {
    const auto* reply = RecordOf<packets::P_MTT_Blinds_Start_RES>(bag, "info_res", tournamentID);
    if (!reply) return;
    Came();
    // The rows must be in place before SetCount, because OnGetItemByIndex reads them.
    lists = WithDayEnd(reply->lists, reply->pause_blind_level);
    pause_blind_day = Item_mtt_InfoPopup_Blind::kLastDay - reply->step_depth;
    _looplist_Main->SetCount(int(lists.size()), true, true);
}

engine::Ref<engine::Object> MTT_InfoPage_Blind::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index >= std::ssize(lists)) return {};
    const auto row = NewInfoRow<Item_mtt_InfoPopup_Blind>(list, index);
    // The current level is asked of the host when the row is built, not kept with the rows.
    row->Set(lists[size_t(index)], Subject().level, pause_blind_day);
    return row->GetObject();
}

}  // namespace tournament
