/*
 * Writes amounts on texts, at once or as a count that runs up or down. A component on the text's
 * object remembers the value shown, so a new count starts where the last one stands and GetNumber
 * can answer without parsing the text. SetNumber, the waiting routine and the player all go
 * through that component.
 */
#include "slots/framework/base/numbers/set_number.h"

namespace slots {
namespace {

// What a text shows, and the count that changes it. It lives on the text's own object.
class ShownNumber : public engine::Component {
public:
    static ShownNumber& Of(engine::Text& text) {
        if (const engine::Ref<ShownNumber> found = text.GetObject().Get<ShownNumber>()) return *found;
        return text.GetObject().Add<ShownNumber>();
    }

    void Set(engine::Text& text, int64 value, const NumberOption& option, const NumberProgress& progress) {
        // The running count must stop first, or its next step would write over the new number. Its
        // completion is then not relied on, so from is simply what it showed last.
        count.Stop();
        const int64 from = shown;
        if (from == value || option.countingTime <= 0) {
            Write(text, value, option);
            // A default status says Complete with no time left, so listeners hear of the end even
            // without a count.
            if (progress) progress({}, value);
            return;
        }
        // Subtracted as doubles, because the difference of two far apart int64 values could
        // overflow.
        const double way = double(value) - double(from);
        const float total = option.countingTime;
        const auto step = [this, &text, from, value, way, option, progress, total](double part) {
            // From 100 to 200 with linear easing, a part of 0.25 gives 100 + 25 = 125. The last
            // step takes the value itself, as a double can't hold every large int64 exactly.
            const int64 now =
                part >= 1 ? value : from + int64(way * double(option.countingEase.At(float(part))));
            if (now != shown)
                Write(text, now, option);
            else
                text.Set(written);  // jackpots creep, so most frames bring nothing new
            if (progress) progress({NumberState::Update, total * float(1 - part), total}, now);
        };
        // Written with the new option even though the value is unchanged; step(0) alone would put
        // back the words of the old prefix and format.
        Write(text, from, option);
        step(0);
        // The tween runs linearly because step applies the option's easing itself; easing here too
        // would bend the curve twice.
        count = Animate(text, engine::Tween::Number(0, 1, step),
                        {.seconds = total, .ease = engine::Ease::Linear, .done = [value, progress, total] {
                             if (progress) progress({NumberState::Complete, 0, total}, value);
                         }});
    }
    bool Counts() const { return count.Running(); }

    int64 shown = 0;

private:
    void Write(engine::Text& text, int64 value, const NumberOption& option) {
        // The value and its words are kept together, so a step with an unchanged value can reuse
        // the words.
        shown = value;
        written = option.Write(value);
        text.Set(written);
    }

    std::string written;
    engine::TweenHandle count;
    EXPOSE(ShownNumber)
};

}  // namespace

std::string NumberOption::Write(int64 value) const {
    std::string text = prefix;
    text += useKMB  ? StringUtils::ToKMB(value, kMBOption)
            : comma ? StringUtils::ToComma(value)
                    : std::to_string(value);
    text += suffix;
    return text;
}

void SetNumber(engine::Text& text, int64 value, const NumberOption& option, NumberProgress progress) {
    ShownNumber::Of(text).Set(text, value, option, progress);
}

// Ends also when another number takes the place of this one.
engine::Routine SetNumberAndWaitForComplete(engine::Ref<engine::Text> text, int64 value, NumberOption option,
                                            NumberProgress progress) {
    SetNumber(*text, value, option, progress);
    while (text && ShownNumber::Of(*text).Counts()) co_await engine::NextFrame();
}

int64 GetNumber(const engine::Text& text) {
    const engine::Ref<ShownNumber> number = text.GetObject().Get<ShownNumber>();
    // While a count runs, this is the value on display and not its goal.
    return number ? number->shown : 0;
}

// --- SetNumberPlayer

void SetNumberPlayer::Play() {
    if (!text) return;
    NumberOption option{.comma = true, .prefix = prefix, .suffix = suffix};
    // Without a counting time this writes the start value at once, which the second call then
    // counts from.
    SetNumber(*text, startValue, option);
    option.countingTime = duration;
    option.countingEase = ease;
    SetNumber(*text, endValue, option);
}

void SetNumberPlayer::Stop(bool reset) {
    if (text) SetNumber(*text, reset ? 0 : endValue, {.comma = true});
}

void SetNumberPlayer::PlayOn(PlayType type) {
    if (playType == type) Play();
}
void SetNumberPlayer::OnCreated() { PlayOn(PlayType::Awake); }
void SetNumberPlayer::OnShown() { PlayOn(PlayType::Enable); }
void SetNumberPlayer::OnFirstRun() { PlayOn(PlayType::Start); }

}  // namespace slots
