/*
 * Offers a list of toggles for the language and keeps the pick on the device. The toggles are
 * built once, and each opening marks the one that fits the stored language. A toggle that goes on
 * only changes `language`; the stored value and the language of the texts change on saving, so
 * closing leaves both as they were.
 */
#include "settings/panels/language_select.h"

#include "app/sound/sound_manager.h"
#include "engine/content/terms.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "login/login_popups.h"
#include "settings/options/choices.h"
#include "ui/popup/popup_class.h"

namespace settings {

using app::Language;

static const ui::PopupClass<LanguageSelect> language_select_row(app::PopupType::LanguageSelect);
// settings::Send writes the same key when a changed language is sent, so the two spellings must
// stay the same.
constexpr const char* kStored = "Global_IntroLanguage";

void LanguageSelect::OnCreated() {
    InstantiatePopup::OnCreated();
    for (const Choice& choice : ChoicesOf("language")) {
        if (Language(choice.value) == Language::KO) continue;
        const auto line = engine::Layouts::Build("ChoiceLine", *_languages);
        line->SetName("language" + std::to_string(choice.value));
        line->GetBelow<engine::Text>(true)->Set(choice.caption);
        const auto toggle = line->Get<engine::Toggle>();
        toggle->Changed.Add(this, [this, value = Language(choice.value)](bool on) {
            // The toggle that goes off is ignored, so the order in which the two report doesn't
            // matter.
            if (on) language = value;
        });
        _toggleTag.emplace_back(choice.value, toggle);
    }
}

bool LanguageSelect::ShowPopup() {
    // A stored value replaces a pick that was left unsaved. With nothing stored, `language` keeps
    // what it has, which is EN at first.
    language = Language(engine::StoredPreferences().GetInteger(kStored, int(language)));
    if (language == Language::KO) language = Language::EN;  // it isn't offered here
    Select(_toggleTag, int(language));
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void LanguageSelect::OnClickSave() {
    app::SoundManager::Instance()->PlaySound(0);
    engine::StoredPreferences().SetInteger(kStored, int(language));
    engine::Terms::SetLanguage(packets::ToText(language));
    ClosePopup();
}

void LanguageSelect::OnClickClose() {
    app::SoundManager::Instance()->PlaySound(0);
    ClosePopup();
}

}  // namespace settings
