#include "app/ui_util.h"

#include <charconv>

#include "app/constants.h"
#include "app/game_kind.h"

namespace app {

engine::Color UIUtil::ColorByHex(std::string_view text) {
    uint32_t value = 0;
    const char* end = text.data() + text.size();
    if (text.size() != 7 || text[0] != '#' || std::from_chars(text.data() + 1, end, value, 16).ptr != end)
        return {};
    return {uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value)};
}

std::string UIUtil::HexByColor(engine::Color color) {
    return fmt::format("#{:02X}{:02X}{:02X}", color.r, color.g, color.b);
}

std::string UIUtil::CheckEscapeSequence(std::string text) {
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
    Set(image, money == MoneyType::Poker_Chip ? ICON_SPRITE_NAME_POKER_CHIP : ICON_SPRITE_NAME_COIN);
}

void UIUtil::SetChipImage(MoneyType money, packets::_e_si_no game, engine::Ref<engine::Image> image) {
    if (money != MoneyType::Club_Chip)
        money = IsTableCurrencyPokerChip(game) ? MoneyType::Poker_Chip : MoneyType::Gold;
    SetChipImage(money, image);
}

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

void UIUtil::SetAndStretchToParentSize_FixedCenter(engine::Object& object, engine::Object& parent) {
    engine::Placement centred;
    centred.size = parent.Size();
    object.SetParent(parent, engine::Keep::Nothing);
    object.SetPlace(centred);
}

}  // namespace app
