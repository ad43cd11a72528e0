/*
 * Holds the one global skin and passes its changes to the components that have been shown. Each of
 * them applies its skin when it is shown, then reacts through its own OnUpdateSkin.
 */
#include "slots/framework/base/look/skin.h"

namespace slots {

engine::Event<SkinType>& Skin::OnGlobalSkinChanged() {
    static engine::Event<SkinType> event;
    return event;
}

void Skin::SetGlobalSkin(SkinType skin) {
    // The new skin is stored before the event is raised, so handlers that ask GetGlobalSkin
    // already get it.
    if (std::exchange(currentGlobalSkin, skin) != skin) OnGlobalSkinChanged().Raise(skin);
}

std::string Skin::ConvertToSkinName(SkinType skin) {
    std::string name = packets::ToText(skin);
    for (char& letter : name) letter = char(std::tolower(letter));
    return name;
}

SkinType Skin::ConvertToSkinType(const std::string& name) {
    return packets::FromText<SkinType>(name, packets::LetterCase::kIgnored).value_or(SkinType::None);
}

void Skin::SetSkin(SkinType skin) {
    // While the global skin is followed, the test ends before the exchange, so the given skin is
    // not even remembered.
    if (useGlobalSkin || std::exchange(currentSkin, skin) == skin) return;
    UpdateSkin();
}

void Skin::OnShown() {
    Component::OnShown();
    OnGlobalSkinChanged().Add(this, &Skin::OnUpdateSkin);
    UpdateSkin();
}

void SceneObjectSkin::OnUpdateSkin(SkinType skin) {
    const std::string name = ConvertToSkinName(skin);
    const auto& looks = GetObject().Children();
    // Checked before anything is switched, because the loop below would otherwise hide all the
    // children.
    if (std::ranges::none_of(looks, [&](const auto& look) { return look->Name() == name; })) return;
    for (const auto& look : looks) look->SetActive(look->Name() == name);
}

void SkeletonGraphicSkin::OnUpdateSkin(SkinType skin) {
    const std::string& name = skin == SkinType::Christmas        ? christmas
                              : skin == SkinType::ChineseNewYear ? chinesenewyear
                                                                 : none;
    const engine::Ref<engine::Figure> figure = GetObject().Get<engine::Figure>();
    if (figure && !name.empty()) figure->SetSkin(name);
}

}  // namespace slots
