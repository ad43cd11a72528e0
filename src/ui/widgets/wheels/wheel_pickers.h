#pragma once
#include <chrono>

#include "ui/widgets/wheels/infini_wheel.h"

namespace ui {

// A date on three wheels. It is always a real one.
class WheelDatePicker : public engine::Component {
public:
    std::chrono::year_month_day date() const { return _date; }
    void SetDate(std::chrono::year_month_day date);  // reports once

    engine::Event<> ValueChange;

    void OnCreated() override { Build(); }

    engine::Ref<InfiniWheel> day, month, year;

private:
    void Build();
    void OnMonthChange(int);
    void UpdateDate(int = 0);

    int minYear = 2020;
    int maxYear = 2100;  // no choice itself

    std::chrono::year_month_day _date;
    bool updatingPicker = false;
    EXPOSE(WheelDatePicker, day, month, year, minYear, maxYear)
};

// A time of day on two wheels.
class WheelTimePicker : public engine::Component {
public:
    std::chrono::minutes time() const { return _time; }  // since midnight
    void SetTime(std::chrono::minutes time);             // reports once

    engine::Event<> ValueChange;

    void OnCreated() override { Build(); }

    engine::Ref<InfiniWheel> hour, minute;

private:
    void Build();
    void UpdateTime(int = 0);

    std::chrono::minutes _time{};
    bool updatingPicker = false;
    EXPOSE(WheelTimePicker, hour, minute)
};

}  // namespace ui
