/*
 * Builds the script command that changes the language. LanguageNamed serves both as the check of
 * the command's word and as its translation, and throws for an unknown name. HasAccountSettings
 * then decides whether the server or the device is asked.
 */
#include "client/game/language_command.h"

#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "app/settings/change_setting.h"
#include "engine/content/terms.h"
#include "engine/store/preferences.h"
#include "net/session/network_manager.h"

namespace client {
namespace {

using engine::Terms;

app::Language LanguageNamed(const std::string& name) {
    const auto found = std::ranges::find(Terms::kLanguages, name, &engine::Language::name);
    if (found == Terms::kLanguages.end()) throw std::runtime_error(name + " is no language");
    // The position is added to EN, so kLanguages must follow the enum's order from there: the
    // third entry becomes EN + 2.
    return app::Language(int(app::Language::EN) + (found - Terms::kLanguages.begin()));
}

bool HasAccountSettings() {
    return session::NetworkManager::Instance()->IsLsConnected() &&
           !app::AccountManager::Instance()->UID.empty();
}

void ChangeLanguage(Stage& stage, const ScriptCommand::Words& words) {
    const app::Language language = LanguageNamed(words[0]);
    if (HasAccountSettings()) {
        app::RequestSettingChange("language", int(language));
        // The request alone proves nothing; only the current language's name shows that the change
        // has arrived.
        if (!stage.Wait(stage.patience, [&] { return Terms::Current().name == words[0]; }))
            throw std::runtime_error("the server hasn't changed the language to " + words[0]);
    } else {
        app::GameSettingManager::Instance()->SetLanguage(language);
        // Stored as the enum's number, while Terms goes by name.
        engine::StoredPreferences().SetInteger("Global_IntroLanguage", int(language));
        Terms::SetLanguage(words[0]);
    }
}

}  // namespace

ScriptCommand LanguageCommand() {
    return {"language", 1, ChangeLanguage,
            [](const ScriptCommand::Words& words) { LanguageNamed(words[0]); }};
}

}  // namespace client
