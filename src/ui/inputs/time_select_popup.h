/*
 * Holds the popup that combines a day wheel and a time wheel into one moment, with the rule for
 * how early that moment may be. The callback type is the calendar's, so the same function can
 * serve both popups.
 */
#pragma once

#include "ui/inputs/calendar_popup.h"
#include "ui/widgets/buttons/button_ex.h"
#include "ui/widgets/wheels/wheel_pickers.h"

namespace ui {

namespace PopupType {
inline const PopupKind TimeSelect{26, "TimeSelect"};
}

// Asks for one of the next days and a time, when a tournament shall begin.
class TimeSelectPopup : public InstantiatePopup {
public:
    // With None any time on the wheels is accepted.
    enum class Type {
        None,
        SetTournamentStartTime,   // not before the "startTime"
        EditTournamentStartTime,  // not before now
    };

    bool ShowPopup() override;

private:
    void SetTime(app::LocalTime start);
    app::LocalTime GetSelectDateTime() const;
    bool CheckVaildTime() const;
    // A time that is too early today may do tomorrow, so a new day needs the same check.
    void OnValueChangeDate(int) { OnValueChangeTime(); }
    void OnValueChangeTime();
    void OnClickConfirm();

    engine::Ref<InfiniWheel> dayWheel;
    engine::Ref<WheelTimePicker> timePicker;
    engine::Ref<engine::Object> _goInvalidTime;
    engine::Ref<ButtonEx> _buttonConfirm;

    // Item 0 of the day wheel means this day, so the two have to be set together.
    app::LocalTime _startTime;
    // ShowPopup replaces this before the first check, with None if no type is given.
    Type _type = Type::EditTournamentStartTime;
    OnConfirmTimeSelect _onConfirmTimeSelect;
    EXPOSE(TimeSelectPopup, dayWheel, timePicker, _goInvalidTime, _buttonConfirm, OnClickConfirm)
};

inline const Opener ShowTimeSelectPopup{
    PopupType::TimeSelect, "popup_instantiate_layer_TimeSelect", key::Boxed<OnConfirmTimeSelect>("callback"),
    key::Boxed<app::LocalTime>("startTime"), key::Boxed<TimeSelectPopup::Type>("type")};

}  // namespace ui
