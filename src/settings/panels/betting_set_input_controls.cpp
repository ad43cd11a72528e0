/*
 * Runs a keypad that builds a number as text, key by key, and hands it over as a float on
 * confirmation. The buttons on the screen and the keys of a keyboard end in the same OnClick
 * methods, so the same limits hold for both. While the player types, the text changes through
 * Write, which also keeps the hint and the unit in step. The type given to Show picks the unit,
 * hint and limit from kKinds.
 */
#include "settings/panels/betting_set_input_controls.h"

#include "app/sound/sound_manager.h"
#include "engine/data/numbers.h"
#include "ui/popup/base_popup.h"

namespace settings {

// Indexed by Type, so the rows must keep the order BigBlind, PercentOfPot, AutoReBuy. The limits
// differ only for percentages of the pot: 999, but 100 in Omaha.
constexpr struct {
    const char* unit;  // a term, or a sign
    const char* hint;
    int most;
    int most_of_omaha;
} kKinds[] = {{"gamesetting_apllybbrate", "common_bbrate", 100, 100},
              {"%", "option_pot_ratio", 999, 100},
              {"%", "setting_rebuy_ratio", 100, 100}};

static void PlayKey() { app::SoundManager::Instance()->PlaySound(0); }

// Goes up to the popup that holds the component and searches down from there, so the caller needs
// no reference of its own. Without a popup above, the result is empty.
engine::Ref<BettingSetInputControls> BettingSetInputControls::Of(const engine::Component& component) {
    const auto popup = component.GetObject().GetAbove<ui::BasePopupMonoBehaviour>();
    return popup ? popup->GetObject().GetBelow<BettingSetInputControls>(true)
                 : engine::Ref<BettingSetInputControls>();
}

void BettingSetInputControls::Show(std::string key, Type type, engine::Ref<engine::Text> target,
                                   OnConfirmInput done, GameType game) {
    _key = std::move(key);
    _type = type;
    _gametype = game;
    _targetText = target;
    _onConfirmInput = std::move(done);
    const bool blinds = type == Type::BigBlind;
    if (_goDotButton) _goDotButton->SetActive(blinds);
    if (_goClearButton) _goClearButton->SetActive(!blinds);
    _textHint->SetTerm(kKinds[int(type)].hint);
    Write({});
    GetObject().SetActive(true);
}

// An empty number shows the hint and no unit. Otherwise the unit is added for display only: "50"
// shows as "50%" while number_ stays "50".
void BettingSetInputControls::Write(std::string number) {
    number_ = std::move(number);
    _textHint->Show(number_.empty());
    _textValue->Set(number_.empty() ? "" : number_ + engine::Terms::Text(kKinds[int(_type)].unit));
}

// A first digit of 0 is refused, so no number begins with 0. After "2." one more digit is let in,
// and after "2.5" none.
bool BettingSetInputControls::Allows(int digit) const {
    if (number_.empty()) return digit != 0;
    // One digit behind the point, which only big blinds can have.
    if (const size_t point = number_.find('.'); point != number_.npos) return point + 1 == number_.size();
    const auto& kind = kKinds[int(_type)];
    const int most = _gametype == GameType::Omaha ? kind.most_of_omaha : kind.most;
    // Tests the number as it would be with the new digit: "12" and 5 give 12 * 10 + 5 = 125, which
    // passes a limit of 999 but not one of 100.
    return engine::NumberOr0<int32_t>(number_) * 10 + digit <= most;
}

void BettingSetInputControls::OnLateFrame() {
    using engine::Key;
    const auto takes = [this](Key one, Key other) {
        engine::UiInput& input = engine::Ui::Get().input;
        return input.Take(one, GetObject()) || input.Take(other, GetObject());
    };
    // Adds the digit to the code of the 0 key, which relies on the codes for 0 to 9 following one
    // another, in the top row and on the keypad alike.
    for (int digit = 0; digit <= 9; ++digit)
        if (takes(Key(int(Key::Digit0) + digit), Key(int(Key::Keypad0) + digit))) OnClickNumericButton(digit);
    if (takes(Key('.'), Key::KeypadPeriod)) OnClickDotButton();
    if (takes(Key::Backspace, Key::Delete)) OnClickDeleteButton();
    // Returns before Enter is looked at, so a frame with both keys cancels and reports nothing.
    if (back_key_.WentDown()) return OnClickCancle();
    if (takes(Key::Return, Key::KeypadEnter)) OnClickConfirm();
}

void BettingSetInputControls::OnClickNumericButton(int digit) {
    PlayKey();
    if (Allows(digit)) Write(number_ + std::to_string(digit));
}

void BettingSetInputControls::OnClickDotButton() {
    // The point needs a digit before it and can come only once. After "100" it is refused, because
    // "100.5" would pass the limit, which Allows no longer checks behind a point.
    const bool whole = !number_.empty() && number_.find('.') == number_.npos && number_ != "100";
    if (_type == Type::BigBlind && whole) Write(number_ + ".");
}

void BettingSetInputControls::OnClickDeleteButton() {
    if (number_.empty()) return;
    PlayKey();
    Write(number_.substr(0, number_.size() - 1));
}

void BettingSetInputControls::OnClickClearButton() {
    if (_type != Type::BigBlind) Write({});
}

void BettingSetInputControls::OnClickConfirm() {
    Hide();
    // A point with nothing behind it is dropped, so "12." is read as 12.
    if (number_.ends_with('.')) number_.pop_back();
    if (const auto value = engine::ReadNumber<float>(number_); value && _onConfirmInput)
        _onConfirmInput(_key, _type, *value, _targetText);
}

}  // namespace settings
