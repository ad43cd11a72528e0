#include "ui/widgets/gallery/lumbra_ad_sample.h"

#include "engine/data/numbers.h"
#include "studio/debug.h"

namespace ui {

static std::string Chosen(engine::Ref<engine::DropDown> list) {
    const size_t index = size_t(list->Selected());
    return index < list->Items().size() ? list->Items()[index] : "";
}

LumbraAdSample::Launcher::Form LumbraAdSample::Filled(engine::Ref<engine::DropDown> station) const {
    return {.Mode = Chosen(modeDropDown),
            .ChargeStationId = Chosen(station),
            .UserId = UserIdInputField->Get(),
            .LumbraUserId = LumbraUserIdInputField->Get(),
            .Sex = genderInputField->Get(),
            .Age = engine::ReadNumber<int>(ageInputField->Get()).value_or(0)};
}

void LumbraAdSample::Tell(const orvane::Result& result) {
    studio::QNDebug::Log("LumbraAdSample", "{}", result.ToString());
}

}  // namespace ui
