/*
 * Switches objects on or off: one component hides its own when isBlock and its settings agree,
 * another picks between two, the third shows one of three skins.
 */
#include "ui/widgets/parts/editions.h"

#include "app/text/program.h"

namespace ui {
namespace {

// Indexed by the enum's value, so the order must be that of Symbol.
constexpr std::string_view kSymbols[] = {"TQN", "CHINA", "KOREA"};

}  // namespace

bool ParseSetting(std::string_view text, ObjectHideBySymbol::Symbol& setting) {
    return engine::ParseName(text, kSymbols, setting);
}

std::string PrintSetting(ObjectHideBySymbol::Symbol setting) {
    return std::string(kSymbols[size_t(setting)]);
}

void ObjectHideBySymbol::OnFirstRun() {
    if (!onlyIOSVersion && onlyCheckVersion && app::ThisRun::isBlock) CheckSymbolAndHide();
}

void ObjectHideBySymbol::CheckSymbolAndHide() {
    if (targetSymbol == Symbol::KOREA) GetObject().SetActive(false);
}

void ObjectSelectorBySymbol::OnCreated() {
    if (object_TQN) object_TQN->SetActive(false);
    if (object_KRV) object_KRV->SetActive(true);
}

void SkinObjectController::ShowOnly(const Skin& shown) {
    // Skins are told apart by address, so shown must be one of these members, not a copy.
    for (const Skin* skin : {&Objects_TQN, &Objects_CHINA, &Objects_KOREA})
        for (const engine::Ref<engine::Object>& object : *skin)
            if (object) object->SetActive(skin == &shown);
}

}  // namespace ui
