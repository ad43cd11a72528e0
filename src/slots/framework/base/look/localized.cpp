/*
 * Applies the picture or clip named by a term when the component is created, and again at each
 * change of language. The base class does the subscribing and the lookup, and the derived ones
 * hand the name to their neighbour on the same object.
 */
#include "slots/framework/base/look/localized.h"

#include "app/text/term.h"

namespace slots {

void LocalizationBehaviour::OnCreated() {
    Component::OnCreated();
    engine::Terms::Changed().Add(this, &LocalizationBehaviour::OnLanguageChanged);
    OnLanguageChanged();
}

std::string LocalizationBehaviour::Name() const { return app::TextOfTerm(id).value_or(""); }

void LocalizationImage::OnLanguageChanged() {
    const engine::Ref<engine::Image> image = GetObject().Get<engine::Image>();
    const std::string name = Name();  // "atlas/picture"
    const size_t mark = name.find('/');
    // "ui/title" gives "ui" and "title"; a name without a slash leaves the image alone.
    if (image && mark != std::string::npos) image->Set(name.substr(0, mark), name.substr(mark + 1));
}

void LocalizationSoundPlayer::OnLanguageChanged() {
    const engine::Ref<SoundPlayer> player = GetObject().Get<SoundPlayer>();
    if (const std::string name = Name(); player && !name.empty()) player->SetAudioClip(name);
}

}  // namespace slots
