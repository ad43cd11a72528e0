/*
 * Joins a form to an advert launcher: each action reads the fields, makes one call and logs its
 * result. Nothing is kept between presses, so a press sends what the fields hold at that moment.
 */
#pragma once

#include "engine/ui/drop_down.h"
#include "engine/ui/input_field.h"
#include "platform_sdk/ads/charge_station.h"

namespace ui {

// A form for trying the partner's stations for adverts.
class LumbraAdSample : public engine::Widget {
public:
    using Launcher = orvane::LumbraAdChargeStationLauncher;

    void initChargeStation() { Tell(Launcher::initializeChargeStation(Filled(videoChargeStationDropDown))); }
    void CallChargeStation() { Tell(Launcher::Launch(Filled(chargeStationDropDown))); }
    void CallVideoChargeStation() {
        Tell(Launcher::LaunchVideoAdChargeStation(Filled(videoChargeStationDropDown)));
    }

private:
    // Mode, age and the other fields are the same for each action; only the station's list is the
    // caller's choice. The mode list and the input fields must be set, as they are read without a
    // check.
    orvane::ChargeStationLaunchForm Filled(engine::Ref<engine::DropDown> station) const;
    static void Tell(const orvane::Result& result);  // into the test log

    engine::Ref<engine::InputField> UserIdInputField, LumbraUserIdInputField, genderInputField, ageInputField;
    engine::Ref<engine::DropDown> modeDropDown, chargeStationDropDown, videoChargeStationDropDown;
    EXPOSE(LumbraAdSample, UserIdInputField, LumbraUserIdInputField, genderInputField, ageInputField,
           modeDropDown, chargeStationDropDown, videoChargeStationDropDown, initChargeStation,
           CallChargeStation, CallVideoChargeStation)
};

}  // namespace ui
