/*
 * Shows a word as a tag with a leading # and colours it by whether it is on. TagToggle reports
 * changes to one action; Item_tag reports its tag's id with the new state and looks selected while
 * on.
 */
#include "ui/widgets/buttons/hash_tag.h"

#include "app/text/texts.h"
#include "engine/content/terms.h"
#include "engine/draw/styles.h"

namespace ui {

void HashTag::SetWord(std::string_view word) {
    const std::string text = engine::Terms::Find(word).value_or("");
    label->Set("#" + (text.empty() ? app::GetParseLocalizeText(word) : text));
}

void HashTag::Follow(bool on, bool) { label->SetColor(engine::Styles::Color(on ? "brass" : "soft")); }

void TagToggle::SetTagToggle(std::string_view tag, std::function<void(bool)> action, bool isOn) {
    SetWord(tag);
    // The old action goes before Set and the new one comes after it, so neither hears of the
    // initial state.
    Changed.RemoveAll();
    Set(isOn);
    if (action) Changed.Add(this, std::move(action));
    Show();
}

Item_tag::Item_tag() {
    Changed.Add(this, [this](bool on) { OnValueChanged(on, false); });
}

void Item_tag::SetTagInfo(const packets::_s_tag_id_name& info, bool isOn, Report callback_toggle) {
    _info_tag = info;
    _callback_toggle = std::move(callback_toggle);
    ShowState(isOn);
    // Silent, so that filling the chip does not call the callback just stored.
    SetSilent(isOn);
    SetWord(info.name);
}

void Item_tag::OnValueChanged(bool value, bool forceBlock) {
    ShowState(value);
    const Report report = _callback_toggle;  // which may fill the chip anew
    if (!forceBlock && report) report(_info_tag.id, value);
}

void Item_tag::toggleSwich(bool isOn) {
    Set(isOn);
    ShowState(isOn);
}

void Item_tag::ShowState(bool on) {
    _isOn = on;
    Follow(on, true);
    UpdateLook();
}

std::string_view Item_tag::Look() const {
    const std::string_view look = Control::Look();
    // A disabled chip looks disabled even while it is on.
    return _isOn && look != "disabled" ? "selected" : look;
}

}  // namespace ui
