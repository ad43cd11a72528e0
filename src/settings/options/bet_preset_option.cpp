/*
 * Edits the quick-bet presets, each a kind with an amount, stored as text under one settings key.
 * The panel builds the options once and then points them at other keys through StandFor when the
 * game changes. An option reads the pending text into a Preset, shows it, and writes a new text
 * when the player picks a kind, uses the keypad or types. Which enum, unit and limits apply
 * follows from omaha_ and post_flop_, so these must be set before anything is read or shown.
 */
#include "settings/options/bet_preset_option.h"

#include "app/settings/setting_members.h"
#include "app/toasts.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/layout.h"
#include "settings/options/pending.h"
#include "settings/panels/betting_set_input_controls.h"

namespace settings {

using app::PostFlopBetType;
using app::PreFlopBetType;

constexpr int kButtons = 4;
// The amounts a preset starts with: 3 big blinds before the flop, 50 percent of the pot after it.
constexpr float kFirstBlinds = 3, kFirstPercent = 50;

// What PCs let a player type.
static float MostOf(bool omaha) { return omaha ? 100 : 999; }

// --- One preset

void BetPresetOption::StandFor(bool tournament, bool omaha, bool post_flop, int button) {
    omaha_ = omaha;
    post_flop_ = post_flop;
    SetKey(app::SettingMember::PresetKey(tournament, omaha, post_flop, button));
    _number->SetNumber(button + 1);
    std::vector<std::string> kinds;
    // Write casts the index in the box straight to the enum, and ShowPending does the reverse. The
    // entries must therefore follow the enum's values, counted from 0 without gaps.
    const auto names =
        packets::MembersOf(post_flop ? MembersText(PostFlopBetType{}) : MembersText(PreFlopBetType{}));
    for (const auto& [name, value] : names) kinds.push_back("setting_bet_" + std::string(name));
    _kind->SetItem(kinds);
    ShowPending();
}

int BetPresetOption::KindWithAmount() const {
    return post_flop_ ? int(PostFlopBetType::PercentOfPot) : int(PreFlopBetType::BigBlind);
}

// Turns the stored text into a kind and an amount. The two enums are reduced to an int, so a
// Preset means something only together with post_flop_. The upper limit is handed to the post-flop
// loader alone.
BetPresetOption::Preset BetPresetOption::Read(const std::string& text) const {
    app::PreFlopBet before;
    app::PostFlopBet after;
    if (post_flop_)
        LoadPostFlopBet(text, after, MostOf(omaha_));
    else
        LoadPreFlopBet(text, before);
    return post_flop_ ? Preset{int(after.type), after.amount} : Preset{int(before.type), before.amount};
}

void BetPresetOption::Write(Preset preset) {
    Change(Key(), post_flop_ ? app::GetPostFlopBetData({PostFlopBetType(preset.kind), preset.amount})
                             : app::GetPreFlopBetData({PreFlopBetType(preset.kind), preset.amount}));
}

// Percentages are shown whole, blinds with at most one decimal: 2.5 stays 2.5, and 3 has no
// decimal. OnTyped takes the same units off again.
std::string BetPresetOption::AmountText(float amount) const {
    if (post_flop_) return engine::FillText("{0:0}%", amount);
    return engine::FillText("{0:0.#}", amount) + engine::Terms::Text("gamesetting_apllybbrate");
}

void BetPresetOption::ShowPending() {
    // An option has no key until StandFor has given it one, and an update may come before that.
    if (Key().empty()) return;
    const Preset preset = Read(PendingText(Key()));
    _kind->SetSelect(preset.kind);
    if (_goField) _goField->SetActive(preset.kind == KindWithAmount());
    _amount->Set(AmountText(preset.amount));
    // While the player is typing, the field is left alone, or an update would overwrite the
    // half-typed number.
    if (!_field->Focused()) _field->SetSilent(AmountText(preset.amount));
}

void BetPresetOption::OnPickKind() {
    // A new kind starts from the first amount again; the amount of the former kind isn't carried
    // over.
    Write({_kind->GetSelectIndex(), post_flop_ ? kFirstPercent : kFirstBlinds});
}

void BetPresetOption::OnClickAmount() {
    using Keypad = BettingSetInputControls;
    const auto keypad = Keypad::Of(*this);
    if (!keypad) return;
    // The keypad may answer after this option is gone, so the reference is tested first. The value
    // is written with the kind that has an amount, whatever was picked before.
    const auto done = [self = engine::Ref(this)](const std::string&, Keypad::Type, float value, auto) {
        if (self) self->Write({self->KindWithAmount(), value});
    };
    keypad->Show(Key(), post_flop_ ? Keypad::Type::PercentOfPot : Keypad::Type::BigBlind, _amount, done,
                 omaha_ ? Keypad::GameType::Omaha : Keypad::GameType::Holdem);
}

// Whatever isn't a number changes nothing.
void BetPresetOption::OnTyped(const std::string& text) {
    // Takes the units off what AmountText may have put in the field: "50 %" becomes "50 " and then
    // "50".
    std::string number = text;
    for (const std::string& unit : {std::string("%"), engine::Terms::Text("gamesetting_apllybbrate")})
        if (const size_t place = number.find(unit); place != number.npos) number.erase(place, unit.size());
    while (number.ends_with(' ')) number.pop_back();
    const auto typed = engine::ReadNumber<float>(number);
    if (!typed) return ShowPending();
    // Too much is cut to the limit: 150 becomes 100 for Omaha and stays 150 for hold'em.
    float amount = std::min(*typed, MostOf(omaha_));
    // Below 1 the pending amount stays, and a notice says why: 0.5 typed over 2.5 gives 2.5. If
    // the pending one is below 1 as well, the first amount is used.
    if (amount < 1) {
        const float saved = Read(PendingText(Key())).amount;
        amount = saved >= 1 ? saved : post_flop_ ? kFirstPercent : kFirstBlinds;
        app::Toast::Wanted().Raise(
            {engine::Terms::Text("krv_notice_under_one"), 2.5, app::Toast::Icon::Info});
    }
    Write({KindWithAmount(), amount});
    ShowPending();
}

// --- All of them

void BetPresetsPanel::OnCreated() {
    // Fill counts on this order: four options before the flop, then four after it.
    for (const auto& place : {_preFlop, _postFlop})
        for (int i = 0; i < kButtons; ++i)
            presets_.push_back(engine::Layouts::Build(entry_, *place)->Get<BetPresetOption>());
    Fill();
}

void BetPresetsPanel::Fill() {
    // The place in the list gives street and button: 5 is after the flop, button 1, which the
    // player sees as 2.
    for (int i = 0; i < std::ssize(presets_); ++i)
        presets_[size_t(i)]->StandFor(tournament_, omaha_, i >= kButtons, i % kButtons);
}

void BetPresetsPanel::OnPickGame(int game) {
    // Entry 0 of the box is hold'em, and another one counts as Omaha. The same options then stand
    // for other keys.
    omaha_ = game;
    Fill();
}

}  // namespace settings
