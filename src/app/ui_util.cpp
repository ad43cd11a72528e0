/*
 * Stateless helpers that screens call on widgets and objects: colours and escapes in texts, the
 * icon of a currency, sizes and positions, and the state of controls. Sizes that follow a text are
 * measured with PreferredSize and then written to the object that holds the text or its
 * background. The two chip overloads and the width and height getters share one inner function
 * each, so a change there reaches both callers.
 */
#include "app/ui_util.h"

#include <charconv>
#include <cmath>

#include "app/constants.h"
#include "app/game_kind.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace app {

// "#ffad00" is read as the number 0xffad00 and cut into 255, 173 and 0.
engine::Color UIUtil::ColorByHex(std::string_view text) {
    uint32_t value = 0;
    const char* end = text.data() + text.size();
    // The parse has to stop exactly at the end, so a single letter that is no hex digit refuses
    // the whole text. Six digits can't overflow 32 bits.
    if (text.size() != 7 || text[0] != '#' || std::from_chars(text.data() + 1, end, value, 16).ptr != end)
        return {};
    return {uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value)};
}

// Writes capitals, so "#ffad00" comes back from ColorByHex as "#FFAD00"; compare such texts
// without regard to case.
std::string UIUtil::HexByColor(engine::Color color) {
    return fmt::format("#{:02X}{:02X}{:02X}", color.r, color.g, color.b);
}

std::string UIUtil::CheckEscapeSequence(std::string text) {
    // Each hit shrinks the text by one character, and ++at steps over the line end just put in. A
    // doubled backslash gets no special treatment: its second half still forms a sequence with the
    // n or r behind it.
    for (const auto& [sequence, character] : {std::pair("\\n", '\n'), {"\\r", '\r'}})
        for (size_t at = 0; (at = text.find(sequence, at)) != text.npos; ++at)
            text.replace(at, 2, 1, character);
    return text;
}

static void Set(engine::Ref<engine::Image> image, const char* icon) {
    image->Set("100.currency_icons", icon);
}

void UIUtil::SetChipImage(MoneyType money, engine::Ref<engine::Image> image) {
    if (money == MoneyType::Club_Chip) return Set(image, ICON_SPRITE_NAME_TQ_CHIP);
    // Whatever is neither club nor poker chip gets the coin.
    Set(image, money == MoneyType::Poker_Chip ? ICON_SPRITE_NAME_POKER_CHIP : ICON_SPRITE_NAME_COIN);
}

void UIUtil::SetChipImage(MoneyType money, packets::_e_si_no game, engine::Ref<engine::Image> image) {
    // Only club chips are taken from the caller; otherwise the game decides and the money passed
    // in is ignored.
    if (money != MoneyType::Club_Chip)
        money = IsTableCurrencyPokerChip(game) ? MoneyType::Poker_Chip : MoneyType::Gold;
    SetChipImage(money, image);
}

// Width and height are compared separately, so they may come from different objects: 100x20 with a
// child of 60x50 gives 100x50. Where the children lie doesn't count, so this is no bounding box.
static engine::Vec2 Largest(engine::Ref<engine::Object> object, bool with_children) {
    engine::Vec2 largest;
    if (!object) return largest;
    largest = object->Size();
    const auto grow = [&](engine::Object& child) {
        largest = {std::max(largest.x, child.Size().x), std::max(largest.y, child.Size().y)};
        return false;
    };
    if (with_children) object->Walk(grow, false);
    return largest;
}

int UIUtil::GetObjectWidth(engine::Ref<engine::Object> object, bool with_children) {
    return int(Largest(object, with_children).x);
}
int UIUtil::GetObjectHeight(engine::Ref<engine::Object> object, bool with_children) {
    return int(Largest(object, with_children).y);
}

void UIUtil::SetObjectWidth(engine::Ref<engine::Object> object, int width) {
    if (object) object->SetSize({float(width), std::trunc(object->Size().y)});
}
void UIUtil::SetObjectHeight(engine::Ref<engine::Object> object, int height) {
    if (object) object->SetSize({std::trunc(object->Size().x), float(height)});
}
void UIUtil::SetObjectLocalPos(engine::Ref<engine::Object> object, int x, int y) {
    if (object) object->SetLocalPosition({float(x), float(y)});
}

// --- Sizes that follow a text

float UIUtil::GetTextWidth(engine::Ref<engine::Text> text) { return text ? text->PreferredSize().x : 0; }

void UIUtil::ResizeTextByStringLength(engine::Ref<engine::Text> text) {
    constexpr float kMargin = 18;
    // The text serves as its own background here: its object becomes as wide as its words in one
    // line, plus the margin.
    ResizeTextBackgroundWidth_TMP(text, text, kMargin);
}

void UIUtil::ResizeTextHeightByStringLength(engine::Ref<engine::Text> text) {
    if (!text) return;
    // Truncated before measuring, so that the height is worked out for the very width that is set.
    const float width = std::trunc(text->GetObject().Size().x);
    text->GetObject().SetSize({width, text->PreferredSize(width).y});
}

void UIUtil::ResizeTextBackgroundWidth_TMP(engine::Ref<engine::Widget> background,
                                           engine::Ref<engine::Text> text, float offset, float height) {
    if (!background || !text) return;
    engine::Object& object = background->GetObject();
    object.SetSize({GetTextWidth(text) + offset, height != 0 ? height : std::trunc(object.Size().y)});
}

void UIUtil::SetTextFitAndFollowIconPos(std::string_view words, engine::Ref<engine::Text> text,
                                        engine::Ref<engine::Image> icon, float gap) {
    text->Set(words);
    if (!text || !icon) return;
    engine::Object& object = icon->GetObject();
    // A text area 100 wide, an icon 24 wide and a gap of 6 put the icon at 118. Half the icon's
    // width is added because the position is taken to be that of its centre.
    object.SetLocalPosition(
        {text->GetObject().Size().x + object.Size().x / 2 + gap, object.LocalPosition().y});
}

// --- Controls

void UIUtil::ResetToggle(std::span<const engine::Ref<engine::Toggle>> toggles, int index) {
    // Stops at the first empty reference and leaves the toggles behind it as they are. An index
    // outside the list turns off those it reaches.
    for (int i = 0; i < std::ssize(toggles) && toggles[size_t(i)]; ++i) toggles[size_t(i)]->Set(i == index);
}

void UIUtil::SetButtonText(engine::Ref<engine::Button> button, std::string_view text) {
    if (button) button->GetObject().GetBelow<engine::Text>(true)->Set(text);
}

void UIUtil::DisableButton(engine::Ref<engine::Button> button, bool disable) {
    button->SetInteractable(!disable);
}

void UIUtil::DisableText(engine::Ref<engine::Text> text, bool disable) {
    // Enabling sets white, not the colour that the text had before.
    text->SetColor(disable ? engine::Color{128, 128, 128} : engine::Color());
}

void UIUtil::DisableCanvasGroup(engine::Ref<engine::AlphaGroup> group, bool disable, float disabled_opacity) {
    group->SetTakesInput(!disable);
    group->SetOpacity(disable ? disabled_opacity : 1);
}

engine::Object& UIUtil::AddItem(engine::Object& parent, const engine::Object& item_template) {
    engine::Object& item = item_template.Clone(parent);
    // The copy's place, turn and scale are set anew, whatever the template had; its size isn't
    // touched.
    item.SetLocalPosition({});
    item.SetRotation(0);
    item.SetScale(1);
    return item;
}

void UIUtil::SetAndStretchToParentSize_FixedCenter(engine::Object& object, engine::Object& parent) {
    engine::Placement centred;
    // A copy of the size at this moment, so a later change of the parent's size needs another
    // call.
    centred.size = parent.Size();
    object.SetParent(parent, engine::Keep::Nothing);
    object.SetPlace(centred);
}

}  // namespace app
