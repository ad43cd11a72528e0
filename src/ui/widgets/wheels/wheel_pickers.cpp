/*
 * Fills the wheels and translates between their positions and a date or a time. Build runs from
 * OnCreated or from an earlier SetDate or SetTime, whichever comes first. A turned wheel updates
 * the stored value and raises ValueChange; while a setter moves several wheels, updatingPicker
 * holds the reports back until its closing update raises one.
 */
#include "ui/widgets/wheels/wheel_pickers.h"

#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"

namespace ui {

using engine::FillText;

namespace {

// The numbers from one to another one, both included.
std::vector<std::string> Choices(std::string_view pattern, int from, int to) {
    std::vector<std::string> choices;
    for (int number = from; number <= to; ++number) choices.push_back(FillText(pattern, number));
    return choices;
}

std::vector<std::string> Months() {
    std::vector<std::string> months;
    for (int month = 1; month <= 12; ++month)
        months.push_back(engine::Terms::Text(FillText("wheel_month_{0}", month)));
    return months;
}

}  // namespace

// --- Date

// Once; a screen may give a date before the picker is created.
void WheelDatePicker::Build() {
    // A wheel with choices has a current value, so this tells whether Build has run.
    if (!year->CurrentValue().empty()) return;
    year->SetData(Choices("{0}", minYear, maxYear - 1));
    month->SetData(Months());
    day->SetData(Choices("{0}", 1, 31));
    UpdateDate();
    // Years change the length of February.
    year->ValueChange.Add(this, &WheelDatePicker::OnMonthChange);
    month->ValueChange.Add(this, &WheelDatePicker::OnMonthChange);
    day->ValueChange.Add(this, &WheelDatePicker::UpdateDate);
}

void WheelDatePicker::OnMonthChange(int) {
    using namespace std::chrono;
    const auto wanted = std::chrono::year(year->SelectedItem() + minYear) /
                        std::chrono::month(static_cast<unsigned>(month->SelectedItem() + 1)) / last;
    // SetData cuts the selection down to the new length: from 31 January to February 2023 the day
    // becomes 28. It doesn't report, hence the update that follows.
    day->SetData(Choices("{0}", 1, static_cast<int>(static_cast<unsigned>(wanted.day()))));
    UpdateDate();
}

void WheelDatePicker::UpdateDate(int) {
    // Positions count from 0, months and days from 1.
    _date = std::chrono::year(year->SelectedItem() + minYear) /
            std::chrono::month(static_cast<unsigned>(month->SelectedItem() + 1)) /
            std::chrono::day(static_cast<unsigned>(day->SelectedItem() + 1));
    if (!updatingPicker) ValueChange.Raise();
}

void WheelDatePicker::SetDate(std::chrono::year_month_day date) {
    Build();
    updatingPicker = true;
    year->Select(static_cast<int>(date.year()) - minYear);
    month->Select(static_cast<int>(static_cast<unsigned>(date.month())) - 1);
    // The day comes last, when its wheel has the length of the new month. On 28 days, position 30
    // would wrap to 2, the 3rd.
    day->Select(static_cast<int>(static_cast<unsigned>(date.day())) - 1);
    updatingPicker = false;
    UpdateDate();
}

// --- Time

void WheelTimePicker::Build() {
    if (!hour->CurrentValue().empty()) return;
    hour->SetData(Choices("{0:D2}", 0, 23));
    minute->SetData(Choices("{0:D2}", 0, 59));
    UpdateTime();
    hour->ValueChange.Add(this, &WheelTimePicker::UpdateTime);
    minute->ValueChange.Add(this, &WheelTimePicker::UpdateTime);
}

void WheelTimePicker::UpdateTime(int) {
    _time = std::chrono::hours(hour->SelectedItem()) + std::chrono::minutes(minute->SelectedItem());
    if (!updatingPicker) ValueChange.Raise();
}

void WheelTimePicker::SetTime(std::chrono::minutes time) {
    Build();
    const int minutes = static_cast<int>(time.count());
    updatingPicker = true;
    // 390 minutes give 6 and 30. Select wraps, so 1440 gives 0 and 0.
    hour->Select(minutes / 60);
    minute->Select(minutes % 60);
    updatingPicker = false;
    UpdateTime();
}

}  // namespace ui
