#pragma once

#include "engine/ui/drop_down.h"
#include "engine/ui/input_field.h"
#include "studio/hook.h"

namespace ui {

// A form for trying the partner's stations for adverts.
class LumbraAdSample : public engine::Widget {
public:
    struct Form {
        std::string Mode, ChargeStationId, UserId, LumbraUserId, Sex;
        int Age = 0;
    };
    using Launcher = studio::Hook<void(const Form&)>;
    inline static Launcher Initialize{"LumbraAdChargeStationLauncher.initializeChargeStation"};
    inline static Launcher Launch{"LumbraAdChargeStationLauncher.Launch"};
    inline static Launcher LaunchVideo{"LumbraAdChargeStationLauncher.LaunchVideoAdChargeStation"};

    void initChargeStation() { Initialize(Filled(videoChargeStationDropDown)); }
    void CallChargeStation() { Launch(Filled(chargeStationDropDown)); }
    void CallVideoChargeStation() { LaunchVideo(Filled(videoChargeStationDropDown)); }

private:
    Form Filled(engine::Ref<engine::DropDown> station) const;

    engine::Ref<engine::InputField> UserIdInputField, LumbraUserIdInputField, genderInputField, ageInputField;
    engine::Ref<engine::DropDown> modeDropDown, chargeStationDropDown, videoChargeStationDropDown;
    EXPOSE(LumbraAdSample, UserIdInputField, LumbraUserIdInputField, genderInputField, ageInputField,
           modeDropDown, chargeStationDropDown, videoChargeStationDropDown, initChargeStation,
           CallChargeStation, CallVideoChargeStation)
};

}  // namespace ui
