/*
 * Offers thirty days on one wheel and a time on another, and answers with the moment they make
 * together. ShowPopup sets the wheels from the start time and then listens to them; a change of
 * either runs the same check, which marks a bad time and disables the button. OnClickConfirm
 * checks again before it answers, as the clock may have overtaken the choice.
 */
#include "ui/inputs/time_select_popup.h"

#include "app/text/dates.h"
#include "engine/data/text_pattern.h"
#include "studio/debug.h"
#include "ui/popup/popup_class.h"

namespace ui {

using namespace std::chrono;

namespace {

const PopupClass<TimeSelectPopup> time_select_popup_row(PopupType::TimeSelect);
constexpr int kDays = 30;

}  // namespace

bool TimeSelectPopup::ShowPopup() {
    const auto* start = GetParam().GetObject<app::LocalTime>("startTime");
    // The one parameter that can't be missing, since the labels and the selection are counted from
    // it.
    if (!start) {
        studio::QNDebug::LogErr("TimeSelectPopup", "ShowPopup - _vParam is null");
        return false;
    }
    const auto* callback = GetParam().GetObject<OnConfirmTimeSelect>("callback");
    const auto* type = GetParam().GetObject<Type>("type");
    _onConfirmTimeSelect = callback ? *callback : nullptr;
    _type = type ? *type : Type::None;
    SetTime(*start);
    dayWheel->ValueChange.Add(this, &TimeSelectPopup::OnValueChangeDate);
    timePicker->ValueChange.Add(this, &TimeSelectPopup::OnValueChangeTime);
    // The wheels were set before anyone listened, so the first check is made by hand.
    OnValueChangeTime();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

// Begins with the next full hour.
void TimeSelectPopup::SetTime(app::LocalTime start) {
    _startTime = start;
    std::vector<std::string> labels;
    for (int i = 0; i < kDays; ++i) {
        const engine::DateParts day = engine::PartsOf(start + days(i));
        labels.push_back(
            engine::FillText("{0:D2}/{1:D2} {2}", day.month, day.day, app::GetDayOfWeekstring(day.weekday)));
    }
    dayWheel->SetData(std::move(labels));
    // From 14:20 this gives 15:00 on item 0. From 23:40 it gives midnight, so the wheel goes to
    // item 1 and the time to 00:00. A start at exactly 14:00 also moves on to 15:00.
    const app::LocalTime first = floor<hours>(start) + hours(1);
    dayWheel->Select(floor<days>(first) == floor<days>(start) ? 0 : 1);
    timePicker->SetTime(duration_cast<minutes>(first - floor<days>(first)));
}

app::LocalTime TimeSelectPopup::GetSelectDateTime() const {
    // The start counts only as a day here: from the 10th at 23:40, item 1 and 00:00 give the 11th
    // at 00:00.
    return floor<days>(_startTime) + days(dayWheel->SelectedItem()) + timePicker->time();
}

bool TimeSelectPopup::CheckVaildTime() const {
    switch (_type) {
        case Type::EditTournamentStartTime:
            // This limit moves with the clock, while the one below stays where the popup began.
            return GetSelectDateTime() >= app::GetCurrentTime();
        case Type::SetTournamentStartTime:
            return GetSelectDateTime() >= _startTime;
        default:
            return true;
    }
}

void TimeSelectPopup::OnValueChangeTime() {
    const bool valid = CheckVaildTime();
    if (_goInvalidTime) _goInvalidTime->SetActive(!valid);
    _buttonConfirm->SetDisable(!valid);
}

// Time goes on while the player thinks.
void TimeSelectPopup::OnClickConfirm() {
    // A choice that has become too early only updates the sign and the button; the popup stays and
    // nothing is answered.
    if (!CheckVaildTime()) return OnValueChangeTime();
    if (const auto answer = std::exchange(_onConfirmTimeSelect, nullptr)) answer(GetSelectDateTime());
    ClosePopup();
}

}  // namespace ui
