#include "app/key_bindings.h"

#include "engine/store/preferences.h"

namespace app {
namespace {

using engine::Json;
using engine::Key;

// {"Fold": [0, 96], "BettingButton1": [306, 49], ...}: modifier and key.
constexpr const char* kStoredAs = "HotKeyBindings";

template <class Visit>
void ForEachAction(const Visit& visit) {
    for (int type = int(HotKeyType::BettingButton1); type < int(HotKeyType::Max); ++type)
        visit(HotKeyType(type), std::string(packets::ToText(HotKeyType(type))));
}

}  // namespace

// Only folding, checking and calling send anything by one plain key.
HotKeyManager::HotKeyDic KeyBindings::Defaults() {
    using enum HotKeyType;
    return {{BettingButton1, {Key::LeftControl, Key('1')}},
            {BettingButton2, {Key::LeftControl, Key('2')}},
            {BettingButton3, {Key::LeftControl, Key('3')}},
            {BettingButton4, {Key::LeftControl, Key('4')}},
            {CheckCall, {Key::None, Key::X}},
            {Fold, {Key::None, Key('`')}},
            {Raise, {Key::LeftControl, Key('r')}},
            {Allin, {Key::LeftControl, Key::A}},
            {BettingPlus, {Key::None, Key::Up}},
            {BettingMinus, {Key::None, Key::Down}},
            {InputFocus, {Key::None, Key::Return}},
            {NextFocus, {Key::None, Key::Tab}},
            {AddUnit1, {Key::None, Key('k')}},
            {AddUnit2, {Key::None, Key('m')}},
            {AddUnit3, {Key::None, Key('b')}}};
}

HotKeyManager::HotKeyDic KeyBindings::Load() {
    HotKeyManager::HotKeyDic bindings = Defaults();
    const Json saved = engine::ReadJson(engine::StoredPreferences().GetText(kStoredAs));
    ForEachAction([&](HotKeyType type, const std::string& name) {
        const auto keys = saved.find(name);
        if (keys == saved.end() || !keys->is_array() || keys->size() != 2) return;
        Hotkey hotkey;
        if (!engine::TakeJson((*keys)[0], hotkey.firstKey) || !engine::TakeJson((*keys)[1], hotkey.secondKey))
            return;
        if (hotkey == Hotkey{})
            bindings.erase(type);
        else
            bindings[type] = hotkey;
    });
    return bindings;
}

void KeyBindings::Save(const HotKeyManager::HotKeyDic& bindings) {
    Json saved = Json::object();
    ForEachAction([&](HotKeyType type, const std::string& name) {
        const Hotkey hotkey = bindings.contains(type) ? bindings.at(type) : Hotkey{};
        saved[name] = {int(hotkey.firstKey), int(hotkey.secondKey)};
    });
    engine::StoredPreferences().SetText(kStoredAs, engine::JsonText(saved));
}

}  // namespace app
