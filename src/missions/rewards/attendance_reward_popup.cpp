// What each day of the attendance programme brings. The server gives it by itself.
#include "app/data_manager.h"
#include "app/sound/sound_manager.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/send.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/parts/row_pool.h"
#include "ui/widgets/rewards/reward_view.h"

namespace missions {
namespace {

using app::DataManager;
using packets::_e_currency;
using packets::_s_attendance_info;

// Counted from the same moment, so the confirm button follows the stamp by 0.7 s.
constexpr double kStampDelay = 1, kConfirmDelay = 1.7;  // seconds

class item_dailyReward : public engine::Component {
public:
    void SetDailyRewardInfo(const _s_attendance_info& info) {
        text_index->SetNumber(info.day);
        img_reward_ticket->SetActive(info.currency == _e_currency::ticket);
        // A ticket shows what it is worth.
        const bool ticket = info.currency == _e_currency::ticket;
        // The figure is set as gold whatever the day's currency is. A ticket with a ticket_value
        // of 5000 reads as 5000 gold, next to the ticket picture switched on above.
        text_value->Set({_e_currency::gold, ticket ? info.ticket_value : info.value});
    }
    // Today's stamp comes a moment after the calendar.
    void SetColeected(bool isCollected, bool isCurrentDay) {
        // Rows are reused, so a stamp still pending from an earlier drawing could otherwise land
        // on a day that has not been collected.
        CancelCalls();
        // Earlier days are stamped at once, while today's starts hidden and waits for the timer.
        // With 3 days received and today being 3, days 1 and 2 show their stamp immediately, day 3
        // after a second and day 4 not at all.
        obj_collected->SetActive(isCollected && !isCurrentDay);
        if (isCollected && isCurrentDay) After(kStampDelay, [this] { obj_collected->SetActive(true); });
    }

private:
    engine::Ref<engine::Text> text_index;
    engine::Ref<ui::RewardView> text_value;
    engine::Ref<engine::Object> img_reward_ticket, obj_collected;
    EXPOSE(item_dailyReward, text_index, text_value, img_reward_ticket, obj_collected)
};

// Draws the calendar from the list that DataManager keeps, which is requested only while it is
// empty. With a "currentDay" above 0 the last stamp and the confirm button come by timer. Without
// it the server is asked how many days have been received, and their stamps appear without delay.
class AttendanceRewardPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        // Drops a confirm button timer left from an earlier showing, which would bring the button
        // back too soon.
        CancelCalls();
        panel_atteandanceCollect->SetActive(false);
        btn_confirm->SetActive(false);
        btn_close->SetActive(IsManual());
        const auto data = DataManager::Instance();
        if (data->list_attendanceInfo_data.empty())
            REQ_AttendanceData();
        else
            UpdateList();
        return InstantiatePopup::ShowPopup();
    }

private:
    bool IsManual() const { return GetParam().GetFlag("isManualOpen"); }
    static const auto& Days() { return DataManager::Instance()->list_attendanceInfo_data; }

    void REQ_AttendanceData() {
        session::Send(packets::P_Attendance_Data_List_REQ{}, this,
                      [this](const packets::P_Attendance_Data_List_RES& reply) {
                          // After a failure the list stays empty, so the next opening asks again.
                          if (!Succeeded(reply.errCd)) return;
                          DataManager::Instance()->list_attendanceInfo_data = reply.list_data;
                          DataManager::Instance()->str_attendanceTitle = reply.title_name;
                          UpdateList();
                      });
    }

    void UpdateList() {
        text_title->Set(DataManager::Instance()->str_attendanceTitle);
        const int today = GetParam().GetInt("currentDay");
        // Today's number is also the number of days received. If it is 0, this draws the rows
        // without stamps until the reply below arrives.
        Stamp(today, today);
        if (today > 0)
            After(kConfirmDelay, [this] { btn_confirm->SetActive(true); });
        else
            session::Send(packets::P_Attendance_Receuved_Day_REQ{}, this,
                          [this](const packets::P_Attendance_Receuved_Day_RES& reply) {
                              if (Succeeded(reply.errCd)) Stamp(reply.receuved_day, 0);
                          });
    }

    // `today`: whose stamp is still to come; 0 for none.
    void Stamp(int received, int today) {
        // Kept for the clicks, which need to know whose reward to show.
        receuved_day = received;
        ui::RowPool items(*root_dailyReward);
        int number = 0;
        for (const _s_attendance_info& day : Days()) {
            auto& item = items.Next<item_dailyReward>();
            item.SetDailyRewardInfo(day);
            ++number;
            // Rows are counted by their place in the list, from 1, and not by the day number that
            // the server sends. A `today` of 0 therefore matches no row.
            item.SetColeected(number <= received, number == today);
        }
    }

    void OnClickConfirm() {
        // Nothing has been received yet, or the list is shorter than the number received, for
        // instance because it has not arrived. Past this check day 3 is element 2.
        if (receuved_day < 1 || receuved_day > int(Days().size())) return;
        const _s_attendance_info& day = Days()[size_t(receuved_day - 1)];
        // Unlike the calendar row, this names the real currency and the ticket.
        _text_info->Set({day.currency, day.value, day.ticket_name});
        panel_atteandanceCollect->SetActive(true);
    }
    void OnClick_bgArea() {
        // A calendar opened by hand, or one with nothing received, closes on a tap beside it.
        // Otherwise the tap skips the wait for the button and goes straight to the reward.
        if (IsManual() || receuved_day < 1) return ClosePopup();
        btn_confirm->SetActive(true);
        OnClickConfirm();
    }

    engine::Ref<engine::Object> root_dailyReward, panel_atteandanceCollect, btn_confirm, btn_close;
    engine::Ref<engine::Text> text_title;
    engine::Ref<ui::RewardView> _text_info;
    int receuved_day = 0;
    EXPOSE(AttendanceRewardPopup, root_dailyReward, panel_atteandanceCollect, btn_confirm, btn_close,
           text_title, _text_info, OnClickConfirm, OnClick_bgArea)
};

const ui::PopupClass<AttendanceRewardPopup> attendance_row(ui::PopupType::AttendanceReward);

}  // namespace
}  // namespace missions
