#pragma once

#include <functional>
#include <optional>

#include "app/text/server_time.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace ui {

namespace PopupType {
inline const PopupKind Calendar{25, "Calendar"};
}

using OnConfirmTimeSelect = std::function<void(app::LocalTime)>;

// A day of the month that the calendar shows.
class gridItem_Calendar : public engine::Toggle {
public:
    void SetDay(int day);  // 0: none, it is only room
    int Day() const { return day_; }

    engine::Event<int> Picked;  // also when it was the chosen one

protected:
    void OnClick(const engine::Gesture& gesture) override;

private:
    engine::Ref<engine::Text> _textDay;
    int day_ = 0;
    EXPOSE(gridItem_Calendar, _textDay)
};

// Asks for a day. Where a period begins with "TimeFrom", it answers the later end of it, up to 30 days away.
class CalendarPopup : public InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnCreated() override;

private:
    void RefreshCalendar();
    void Turn(std::chrono::months by);
    void YearPrev() { Turn(std::chrono::months(-12)); }
    void YearNext() { Turn(std::chrono::months(12)); }
    void MonthPrev() { Turn(std::chrono::months(-1)); }
    void MonthNext() { Turn(std::chrono::months(1)); }
    void OnClickDayButton(int day);

    engine::Ref<engine::Text> _textYear, _textMonth, _textMsg;
    engine::Ref<engine::ToggleGroup> _toggleGroup;  // holds the days

    std::vector<engine::Ref<gridItem_Calendar>> _listDateItem;
    std::optional<app::LocalTime> _fromDateTime;
    std::chrono::year_month month_{};  // that is shown
    OnConfirmTimeSelect _onConfirmTimeSelect;
    EXPOSE(CalendarPopup, _textYear, _textMonth, _textMsg, _toggleGroup, YearPrev, YearNext, MonthPrev,
           MonthNext)
};

inline const Opener ShowCalendarPopup{
    PopupType::Calendar, "popup_instantiate_layer_Calendar", key::Boxed<OnConfirmTimeSelect>("callback"),
    key::Boxed<std::optional<app::LocalTime>>("TimeFrom"), key::Text("msg")};

}  // namespace ui
