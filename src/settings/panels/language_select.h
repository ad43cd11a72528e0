#pragma once

#include "app/enums.h"
#include "settings/options/option_choice.h"
#include "ui/popup/base_popup.h"

namespace settings {

// The language before the player has signed in. It stays on the device; the settings take it over at the
// next login.
class LanguageSelect : public ui::InstantiatePopup {
public:
    void OnCreated() override;
    bool ShowPopup() override;

private:
    void OnClickSave();
    void OnClickClose();

    engine::Ref<engine::Object> _languages;  // gets a toggle for each
    ChoiceToggles _toggleTag;
    app::Language language = app::Language::EN;
    EXPOSE(LanguageSelect, _languages, OnClickSave, OnClickClose)
};

}  // namespace settings
