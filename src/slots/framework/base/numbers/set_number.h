#pragma once

#include <functional>
#include <string>

#include "engine/anim/tween.h"
#include "engine/ui/text.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/base/types.h"

// Every amount of a slot machine is written through these, at once or counted up from what the text shows:
//
//     SetNumber(*winText, coins, {.comma = true, .prefix = "+ ", .countingTime = 0.5f});
//     co_await SetNumberAndWaitForComplete(*winText, coins, option);
namespace slots {

struct NumberOption {
    bool comma = false;
    std::string prefix, suffix;
    float countingTime = 0;  // seconds
    engine::Easing countingEase = engine::Ease::Linear;
    bool useKMB = false;  // comes before comma
    KMBOption kMBOption = StringUtils::GeneralKMBOption();

    static NumberOption Default() { return {}; }
    std::string Write(int64 value) const;
};

ENUM(NumberState, int, Update = 0, Complete = 1)
struct NumberStatus {
    NumberState state = NumberState::Complete;
    float remainTime = 0, totalTime = 0;
};
using NumberProgress = std::function<void(const NumberStatus& status, int64 value)>;

// A new number on the same text takes over from what a running count shows.
void SetNumber(engine::Text& text, int64 value, const NumberOption& option = {},
               NumberProgress progress = {});
engine::Routine SetNumberAndWaitForComplete(engine::Ref<engine::Text> text, int64 value, NumberOption option,
                                            NumberProgress progress = {});
int64 GetNumber(const engine::Text& text);  // 0 for one that never had any

// Plays one count, by itself or when a popup says so.
class SetNumberPlayer : public engine::Component {
public:
    NESTED_ENUM(PlayType, int, Manual = 0, Awake = 1, Enable = 2, Start = 3)

    void Play();
    void Stop(bool reset);  // at 0, or at the end

    void OnCreated() override;
    void OnShown() override;
    void OnFirstRun() override;

    int64 startValue = 0, endValue = 0;
    float duration = 1;

private:
    void PlayOn(PlayType type);

    PlayType playType = PlayType::Manual;
    engine::Ref<engine::Text> text;
    engine::Ease ease = engine::Ease::Linear;
    std::string prefix, suffix;
    EXPOSE(SetNumberPlayer, playType, text, ease, prefix, suffix, startValue, endValue, duration, Play)
};

}  // namespace slots
