/*
 * Turns key presses into hot key events and numeric input. Once a frame Poll notes whether the
 * player is typing and which chords have begun, then lets the bindings that fire go through Act;
 * if none is accepted and he sits at a table, the keys are read as an amount. Without
 * isMultiClient, only the numeric part runs. Plays answers the input system's question whether a
 * key belongs to a hot key.
 */
#include "app/hot_keys.h"

#include "app/game_setting_manager.h"
#include "app/game_ui_manager.h"
#include "app/key_bindings.h"
#include "app/process_role.h"
#include "app/table_facts.h"
#include "engine/ui/input_field.h"
#include "engine/ui/ui.h"

namespace app {
namespace {

using engine::Key;

constexpr bool IsBetween(Key key, Key first, Key last) { return key >= first && key <= last; }
constexpr Key Next(Key key, int steps) { return Key(int(key) + steps); }

// Modifiers come in pairs: right, left.
constexpr Key kFirstModifier = Key::RightShift;
constexpr Key kLastModifier = Key::kLast;

// Or has until this frame: fingers leave both keys of a chord at once.
bool HoldsModifier(Key modifier) {
    if (!IsBetween(modifier, kFirstModifier, kLastModifier)) return false;
    // Either key of a pair will do for a binding. The modifier at offset 3 gives 3 / 2 = 1, so the
    // keys at offsets 2 and 3 are looked at.
    const int pair = (int(modifier) - int(kFirstModifier)) / 2;
    const Key right = Next(kFirstModifier, pair * 2);
    const engine::UiInput& input = engine::Ui::Get().input;
    const auto holds = [&](Key key) { return input.Held(key) || input.WentUp(key); };
    return holds(right) || holds(Next(right, 1));
}

bool SitsAtTable() {
    const auto table = AskWindowTable();
    return table && table->seated;
}

}  // namespace

void HotKeyManager::OnCreated() {
    // The callbacks test their reference, so they do nothing once the manager is gone.
    engine::World::Get().In(engine::Phase::HotKeys, [self = engine::Ref(this)] {
        if (self) self->Poll();
    });
    engine::Ui::Get().input.Plays = [self = engine::Ref(this)](Key key) { return self && self->Plays(key); };
}

void HotKeyManager::Load() {
    // Works once. merge keeps bindings that are already there, so the defaults only fill in types
    // that have none.
    if (!std::exchange(mIsLoaded, true)) mHotKeyDic.merge(KeyBindings::Defaults());
}

// The pointer leads into the dictionary; don't keep it across SetHotKeyDic, which replaces the
// contents.
const Hotkey* HotKeyManager::GetHotKey(HotKeyType type) const {
    const auto binding = mHotKeyDic.find(type);
    return binding == mHotKeyDic.end() ? nullptr : &binding->second;
}

void HotKeyManager::SetHotKeyDic(HotKeyDic bindings) {
    mHotKeyDic = std::move(bindings);
    Changed.Raise();
}

bool HotKeyManager::IsRegistedHotKey(Key firstKey, Key secondKey) const {
    return std::any_of(mHotKeyDic.begin(), mHotKeyDic.end(), [&](const auto& binding) {
        return binding.second == Hotkey{firstKey, secondKey};
    });
}

// Digits and Escape alone belong to the typing of amounts. With a modifier they are free to be
// bound.
bool HotKeyManager::IsFixedHotKey(Key firstKey, Key secondKey) {
    return firstKey == Key::None &&
           (IsBetween(secondKey, Key::Digit0, Key::Digit9) ||
            IsBetween(secondKey, Key::Keypad0, Key::Keypad9) || secondKey == Key::Escape);
}

std::string HotKeyManager::GetHotKeyText(HotKeyType type, bool short_form) const {
    const Hotkey* hotkey = GetHotKey(type);
    return hotkey ? TextOf(*hotkey, short_form) : "";
}

std::string HotKeyManager::TextOf(const Hotkey& hotkey, bool short_form) {
    // A binding may have one key in either place. For two, the short form breaks the line before
    // the plus.
    if (hotkey.firstKey == Key::None) return KeyName(hotkey.secondKey);
    if (hotkey.secondKey == Key::None) return KeyName(hotkey.firstKey);
    return KeyName(hotkey.firstKey) + (short_form ? "\n+" : " + ") + KeyName(hotkey.secondKey);
}

// Fingers leave a chord in any order, so it counts how it began.
void HotKeyManager::NoteChords() {
    for (const auto& [type, hotkey] : mHotKeyDic) {
        if (!engine::Ui::Get().input.WentDown(hotkey.secondKey)) continue;
        // Judged at the moment the second key goes down. A press without the modifier also clears
        // what an earlier chord left behind.
        if (HoldsModifier(hotkey.firstKey))
            mBegunChords.insert(type);
        else
            mBegunChords.erase(type);
    }
}

bool HotKeyManager::Fires(HotKeyType type, const Hotkey& hotkey) const {
    const engine::UiInput& input = engine::Ui::Get().input;
    // Single keys fire when pressed, chords when the second key is released.
    if (hotkey.firstKey == Key::None)
        return input.WentDown(hotkey.secondKey) && !IsFixedHotKey(Key::None, hotkey.secondKey);
    // Ctrl down, A down, Ctrl up, A up still fires, even with frames between the releases, because
    // the chord was noted when A went down.
    return input.WentUp(hotkey.secondKey) && (HoldsModifier(hotkey.firstKey) || mBegunChords.contains(type));
}

// Amounts, their units and Return are no less a part of what he may be writing.
bool HotKeyManager::Plays(Key key) const {
    if (!ProcessRole::isMultiClient || !GameSettingManager::Instance()->IsHotkeyOnOff() || mIsSetting)
        return false;
    if (key == Key::Return || key == Key::KeypadEnter || key == Key::Backspace) return false;
    return std::ranges::any_of(mHotKeyDic, [key](const auto& binding) {
        const auto& [type, hotkey] = binding;
        // The types from AddUnit1 on are left out by their order in the enumeration, so a new
        // type's place there decides whether it counts as play.
        if (hotkey.secondKey != key || type >= HotKeyType::AddUnit1) return false;
        return hotkey.firstKey == Key::None ? !IsFixedHotKey(Key::None, key) : HoldsModifier(hotkey.firstKey);
    });
}

bool HotKeyManager::IsWriting() const { return engine::World::Get().clock.RealTime() < mWritesUntil; }

void HotKeyManager::NoteWriting() {
    constexpr double kUntilHeIsThrough = 1;
    // Each sign of typing moves the end to one second from now; Act sets it to 0 when he plays on.
    mWritesUntil = engine::World::Get().clock.RealTime() + kUntilHeIsThrough;
}

void HotKeyManager::SendNumber(eNumericPad number) {
    NoteWriting();
    OnEventInputNumericDelegate.Raise(number);
}

// Whoever types doesn't play.
void HotKeyManager::Poll() {
    if (!ProcessRole::isMultiClient) return PollOnPhone();
    engine::UiInput& input = engine::Ui::Get().input;
    // What another window covers keeps his text, but not the keyboard.
    const bool holds_text = input.IsHalfTyped() && !input.lies_behind;
    if (input.Writes() || holds_text || input.TypesOn() || mIsSetting) NoteWriting();
    // Stands before the early returns, so that chords are followed even while a popup or an input
    // field keeps hot keys from acting.
    NoteChords();
    // Also when no key is held: within one slow frame a key may go down and up again.
    if (DoesPopupCover() || engine::InputField::InUse()) return;
    if (!GameUIManager::Instance()->GetGameTableUI() || !GameSettingManager::Instance()->IsHotkeyOnOff())
        return;

    std::vector<HotKeyType> fired;  // what a key does may change the bindings
    // Chords are collected ahead of single keys, and the first type that Act accepts ends the work
    // of this frame.
    for (const bool with_modifier : {true, false}) {
        for (const auto& [type, hotkey] : mHotKeyDic)
            if ((hotkey.firstKey != Key::None) == with_modifier && Fires(type, hotkey)) fired.push_back(type);
    }
    // The key is looked up before Act runs, as its listeners may replace the bindings.
    for (const HotKeyType type : fired)
        if (const Key key = mHotKeyDic[type].secondKey; Act(type)) return input.TakePress(key);
    if (SitsAtTable()) SendNumericKey();
}

// A real keyboard types amounts there, and has no other keys. Escape is the back key, which others look
// after.
void HotKeyManager::PollOnPhone() {
    if (!engine::InputField::InUse() && !engine::Ui::Get().input.WentDown(Key::Escape)) SendNumericKey();
}

// False when the key means nothing now, and others may have their turn.
bool HotKeyManager::Act(HotKeyType type) {
    const auto table = AskWindowTable();
    switch (type) {
        case HotKeyType::None:
        case HotKeyType::HotKeyOnOff:
        case HotKeyType::RaiseAllin:
        case HotKeyType::Max:
            // These types raise nothing, so the key stays free for another binding or for an
            // amount.
            return false;

        case HotKeyType::ExitAfterHandEnd:
        case HotKeyType::ExitAfterHandEndAllTable:
            if (!table) return false;
            break;
        case HotKeyType::Sitout:
            if (!table || table->sits_out) return false;
            break;
        case HotKeyType::SitoutAllTable:
            if (!table || table->sits_out_everywhere) return false;
            break;

        case HotKeyType::AddUnit1:
        case HotKeyType::AddUnit2:
        case HotKeyType::AddUnit3: {
            // AddUnit2 gives 1, and so the value after NumberK. The units must therefore stand in
            // the same order in both enumerations.
            const int unit = int(type) - int(HotKeyType::AddUnit1);
            if (SitsAtTable()) SendNumber(eNumericPad(int(eNumericPad::NumberK) + unit));
            return true;
        }
        default:
            // Relies on the order of the types: those up to InputFocus need a seat. Without one
            // the key is used up, but nothing is raised.
            if (type <= HotKeyType::InputFocus && !SitsAtTable()) return true;  // bets
    }
    // Reset before the listeners are called, so that IsWriting is already false when they ask.
    mWritesUntil = 0;  // he plays on
    Pressed.Raise(type);
    return true;
}

void HotKeyManager::SendNumericKey() {
    engine::UiInput& input = engine::Ui::Get().input;
    // With Ctrl+1 bound, pressing 1 while Ctrl is held starts the chord and mustn't be entered as
    // a digit too.
    const auto begins_chord = [&](Key key) {
        return std::ranges::any_of(mHotKeyDic, [&](const auto& binding) {
            return binding.second.secondKey == key && HoldsModifier(binding.second.firstKey);
        });
    };
    const auto down = [&](Key key) {
        return input.WentDown(key) && !begins_chord(key) &&
               !(IsFixedHotKey(Key::None, key) && IsRegistedHotKey(Key::None, key));
    };

    // "!!" or "?" is no amount, but a message: he hasn't seen yet that his turn has come.
    if (HoldsModifier(Key::RightShift))
        for (int mark = '!'; mark <= '~'; ++mark)
            if (down(Key(mark))) return input.BreakOffTyping();

    // One call sends at most one number, and the keypad and the upper row count alike.
    for (int digit = 0; digit <= 9; ++digit) {
        if (down(Next(Key::Keypad0, digit)) || down(Next(Key::Digit0, digit)))
            return SendNumber(digit ? eNumericPad(digit) : eNumericPad::Number0);
    }
    if (down(Key::KeypadPeriod) || down(Key('.'))) return SendNumber(eNumericPad::NumberDot);
    if (down(Key::Delete) || down(Key::Backspace)) return SendNumber(eNumericPad::BackSpace);
    if (down(Key::Escape)) SendNumber(eNumericPad::Clear);
}

// Gives the name of a key for display, or an empty text for one without a name.
std::string KeyName(Key key) {
    static const std::map<int, const char*> kNames{
        {8, "Backspace"},  {9, "Tab"},          {12, "Clear"},   {13, "Enter"},     {19, "Pause"},
        {27, "Esc"},       {32, "Space"},       {127, "Delete"}, {266, "Num."},     {267, "Num/"},
        {268, "Num*"},     {269, "Num-"},       {270, "Num+"},   {271, "Enter"},    {272, "Num="},
        {273, "Up"},       {274, "Down"},       {275, "Right"},  {276, "Left"},     {277, "Insert"},
        {278, "Home"},     {279, "End"},        {280, "PageUp"}, {281, "PageDown"}, {300, "Numlock"},
        {301, "CapsLock"}, {302, "ScrollLock"}, {303, "Shift"},  {304, "Shift"},    {305, "Ctrl"},
        {306, "Ctrl"},     {307, "Alt"},        {308, "Alt"},    {309, "Command"},  {310, "Command"},
        {311, "Windows"},  {312, "Windows"},    {313, "AltGr"},  {315, "Help"},     {316, "Print"},
        {317, "SysReq"},   {318, "Break"},      {319, "Menu"}};
    const int code = int(key);
    // The table goes first, because it holds names for codes such as 32 that the printable range
    // below leaves out.
    if (const auto name = kNames.find(code); name != kNames.end()) return name->second;
    if (IsBetween(key, Key::Keypad0, Key::Keypad9)) return fmt::format("Num{}", code - int(Key::Keypad0));
    // F1 has a distance of 0, hence the 1 added: F5 is 4 away and gives "F5".
    if (IsBetween(key, Key::F1, Key::F15)) return fmt::format("F{}", code - int(Key::F1) + 1);
    if (code <= ' ' || code > '~') return {};
    // Letters are shown as capitals: 'q' is 113, and 113 - 97 + 65 = 81 is 'Q'. Other printable
    // characters stand for themselves.
    return std::string(1, char(code >= 'a' && code <= 'z' ? code - 'a' + 'A' : code));
}

}  // namespace app
