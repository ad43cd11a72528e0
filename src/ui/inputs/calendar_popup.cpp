/*
 * Fills a fixed grid of day cells for the shown month and turns a tap on one into a date for the
 * caller. OnCreated builds the cells, ShowPopup takes in the parameters, and turning the month
 * only renumbers the cells. The day of a tapped cell travels through Picked to OnClickDayButton,
 * which either reports a period that is too long and stays open, or closes and answers.
 */
#include "ui/inputs/calendar_popup.h"

#include "engine/ui/layout.h"
#include "ui/popup/popup_class.h"

namespace ui {

using namespace std::chrono;

namespace {

const PopupClass<CalendarPopup> calendar_popup_row(PopupType::Calendar);
// The longest case is a month of 31 days that begins on the last weekday: 6 + 31 = 37 cells, more
// than five weeks hold.
constexpr int kTotalDateNum = 42;  // six weeks
constexpr days kLongest(30);

}  // namespace

void gridItem_Calendar::SetDay(int day) {
    day_ = day;
    SetSilent(false);
    SetTakesInput(day > 0);
    if (day > 0) _textDay->SetNumber(day);
    _textDay->Show(day > 0);
}

void gridItem_Calendar::OnClick(const engine::Gesture& gesture) {
    Toggle::OnClick(gesture);
    Picked.Raise(day_);
}

void CalendarPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    const year_month_day today(floor<days>(app::GetCurrentTime()));
    month_ = today.year() / today.month();
    for (int i = 0; i < kTotalDateNum && _toggleGroup; ++i) {
        const auto cell = engine::Layouts::Build<gridItem_Calendar>(_toggleGroup->GetObject());
        cell->Picked.Add(this, &CalendarPopup::OnClickDayButton);
        _listDateItem.push_back(cell);
    }
    RefreshCalendar();
}

bool CalendarPopup::ShowPopup() {
    const auto* callback = GetParam().GetObject<OnConfirmTimeSelect>("callback");
    const auto* from = GetParam().GetObject<std::optional<app::LocalTime>>("TimeFrom");
    _onConfirmTimeSelect = callback ? *callback : nullptr;
    _fromDateTime = from ? *from : std::nullopt;
    _textMsg->Set(GetParam().GetString("msg"));
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void CalendarPopup::RefreshCalendar() {
    // Sunday counts as 0. In a month that begins on a Wednesday this is 3: cells 0 to 2 get no day
    // and cell 3 gets day 1.
    const int before = int(weekday(local_days(month_ / 1)).c_encoding());  // days of the first week
    const int count = int(unsigned((month_ / last).day()));
    for (int i = 0; i < int(_listDateItem.size()); ++i) {
        const int day = i - before + 1;
        _listDateItem[size_t(i)]->SetDay(day >= 1 && day <= count ? day : 0);
    }
    _textYear->Set(std::to_string(int(month_.year())));
    _textMonth->Set(std::to_string(unsigned(month_.month())));
}

void CalendarPopup::Turn(months by) {
    month_ += by;
    RefreshCalendar();
}

void CalendarPopup::OnClickDayButton(int day) {
    app::LocalTime selected = local_days(month_ / day);
    if (_fromDateTime) {
        app::TimeFromToCheckAndSwap(*_fromDateTime, selected);
        // Part days are dropped: 30 days and 5 hours still pass, 31 days don't.
        if (floor<days>(selected - *_fromDateTime) > kLongest) return _textMsg->SetTerm("serch_error_days");
    }
    ClosePopup();
    // The callback is taken out before the call, so one opening answers once at most.
    if (const auto answer = std::exchange(_onConfirmTimeSelect, nullptr)) answer(selected);
}

}  // namespace ui
