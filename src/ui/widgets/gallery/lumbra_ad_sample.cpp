/*
 * Gathers the form's fields into one launch request and writes the outcome to the log. The station
 * list is handed in, so that both station lists share the rest of the form.
 */
#include "ui/widgets/gallery/lumbra_ad_sample.h"

#include "engine/data/numbers.h"
#include "studio/debug.h"

namespace ui {

static std::string Chosen(engine::Ref<engine::DropDown> list) {
    // A negative selection turns into a huge number, fails the check below and gives an empty
    // text.
    const size_t index = size_t(list->Selected());
    return index < list->Items().size() ? list->Items()[index] : "";
}

orvane::ChargeStationLaunchForm LumbraAdSample::Filled(engine::Ref<engine::DropDown> station) const {
    orvane::ChargeStationLaunchForm form;
    form.Mode = Chosen(modeDropDown);
    form.ChargeStationId = Chosen(station);
    form.UserId = UserIdInputField->Get();
    form.LumbraUserId = LumbraUserIdInputField->Get();
    form.Sex = genderInputField->Get();
    // Text that isn't a number counts as age 0.
    form.Age = engine::ReadNumber<int>(ageInputField->Get()).value_or(0);
    return form;
}

void LumbraAdSample::Tell(const orvane::Result& result) {
    studio::QNDebug::Log("LumbraAdSample", "{}", result.ToString());
}

}  // namespace ui
