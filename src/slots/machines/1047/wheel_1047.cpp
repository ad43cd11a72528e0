/*
 * Shows a bonus on two nested wheels whose stops are already given in the WheelData.
 * StartWheelBonus writes the wedges, fades the wheels in, raises the values if there is a
 * multiplier, spins both, and stops the outer one before the inner one. It returns with the wheels
 * still in view, and Close fades them out.
 */
#include "slots/machines/1047/wheel_1047.h"

#include "engine/anim/tween.h"
#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/effects/wheel/wheel_face.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots::machine1047 {

using engine::Ref;
using engine::Routine;
using engine::Tween;

constexpr double kFade = 0.3;  // seconds

// All wedges share the smallest one's unit.
static IdList Amounts(const std::array<int64, WheelData::WHEEL_WEDGE_COUNT>& factors, int64 averageBet,
                      int64 divisor) {
    const auto amount = [&](int64 factor) {
        return SlotMachineUtils::CurrencyExchange(SlotMachineUtils::Multiply(factor, averageBet) / divisor);
    };
    // The smallest amount sets the unit: 4 to 6 digits give index 0, 7 to 9 give 1, and from 10 on
    // it stays at 2. Fewer than 4 digits give -1. With 250,000 as the smallest, (6 - 1) / 3 - 1 is
    // 0.
    const int32 digits =
        StringUtils::DigitCount(std::max<int64>(amount(*std::ranges::min_element(factors)), 0));
    KMBOption option = StringUtils::GeneralKMBOption();
    option.forceKMBUnitIndex = std::min((digits - 1) / 3 - 1, 2);
    IdList texts;
    // A factor of 0 leaves its wedge blank but keeps its place, so the texts still match the
    // wedges.
    for (const int64 factor : factors)
        texts.push_back(factor == 0 ? std::string() : StringUtils::ToKMB(amount(factor), option));
    return texts;
}

// The values arrive with the multiplier in them. A divisor of 3 turns an inner 15 into "+5", and a
// divisor of 1 shows it as it came.
void Wheel1047::ShowValues(const WheelData& data, int64 averageBet, int64 divisor) {
    IdList spins;
    for (const int64 value : data.InnerValues) spins.push_back("+" + std::to_string(value / divisor));
    innerWheel->GetObject().GetBelow<WheelFace>(true)->SetTexts(std::move(spins));
    outerWheel->GetObject().GetBelow<WheelFace>(true)->SetTexts(
        Amounts(data.OuterValues, averageBet, divisor));
}

// The data is taken by value, since the routine still needs its indices long after the call.
Routine Wheel1047::StartWheelBonus(WheelData data, int64 averageBet, int64 multiplierValue) {
    // A multiplier of 0 counts as 1, which also keeps the division in ShowValues from failing.
    const int64 times = std::max<int64>(multiplierValue, 1);
    for (const Ref<engine::Object>& object : {innerHitEffect, outerHitEffect, multiplier})
        object->SetActive(false);
    txtMultiplier->Set("×" + std::to_string(times));
    ShowValues(data, averageBet, times);
    GetObject().SetActive(true);
    for (const Ref<Wheel>& wheel : {innerWheel, outerWheel}) wheel->GoTo(0);
    // Goes to nothing first, so that the fade in has somewhere to start from.
    Animate(*this, Tween::Fade(0), {});
    Animate(*this, Tween::Fade(1), {.seconds = kFade});
    SoundSystem::PlayEffect("slot_1047_gust");
    co_await engine::Seconds(readyTime);
    // With a multiplier of 1 the wedges already show their final values.
    if (times > 1) {
        ApplyMultiplier(data, averageBet);
        co_await engine::Seconds(multiplierTime);
    }
    // Both wheels start together. The outer one is told to stop after spinDuration, and the inner
    // one secondWheelStopDelay after the outer has come to rest.
    Spin(*innerWheel, innerVariations, innerForceVariation);
    Spin(*outerWheel, outerVariations, outerForceVariation);
    SoundSystem::PlayEffect("wheel");
    co_await engine::Seconds(spinDuration);
    co_await StopAt(outerWheel, data.OuterIndex, outerHitEffect);
    co_await engine::Seconds(secondWheelStopDelay);
    co_await StopAt(innerWheel, data.InnerIndex, innerHitEffect);
    co_await engine::Seconds(hitDuration);
}

void Wheel1047::Spin(Wheel& wheel, const Variations& variations, int32 forced) {
    // A negative number picks a variation by chance. at() throws if the index is outside the list,
    // so the list must not be empty.
    wheel.Spin(
        *variations.at(size_t(forced < 0 ? engine::RandomInteger(0, int64(variations.size())) : forced)));
}

void Wheel1047::ApplyMultiplier(const WheelData& data, int64 averageBet) {
    // A divisor of 1 brings the full values. The sign starts at 2.4 times its size and settles
    // within 0.4 seconds, well inside the default multiplierTime.
    ShowValues(data, averageBet, 1);
    SoundSystem::PlayEffect("slot_1047_peak");
    multiplier->SetActive(true);
    multiplier->SetScale(2.4f);
    Animate(*multiplier, Tween::Scale(1), {.seconds = 0.4, .ease = engine::Ease::OutBack});
}

Routine Wheel1047::StopAt(Ref<Wheel> wheel, int32 index, Ref<engine::Object> light) {
    wheel->Stop(index);
    // The wheel needs time to run out after Stop. The wait also ends if the wheel is gone by then,
    // or it would hang.
    co_await engine::Until([&] { return !wheel || wheel->CurrentState() == Wheel::State::IdleState; });
    SoundSystem::PlayEffect("slot_1047_bell");
    light->SetActive(true);
}

void Wheel1047::Close() {
    // The object is switched off when the fade is done; sooner, and the fade couldn't be seen.
    Animate(*this, Tween::Fade(0), {.seconds = kFade, .done = [this] { GetObject().SetActive(false); }});
}

}  // namespace slots::machine1047
