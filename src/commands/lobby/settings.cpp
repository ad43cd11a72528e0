/*
 * Brings three sources of settings together: the lobby server's document, the consents at the
 * account platform and the language stored on the device. The server's document is loaded after a
 * login and then reconciled with the other two, and a difference is sent back as a change request.
 * The reply to such a request is loaded in turn, and language, popup and music follow it. A filled
 * UID marks that the server's settings have come.
 */
#include "commands/lobby/settings.h"

#include "app/account/account_manager.h"
#include "app/bookmarks.h"
#include "app/game_setting_manager.h"
#include "app/player_keys.h"
#include "app/sound/sound_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/settings_calls.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "platform_sdk/core/ov_terms.h"
#include "ui/popup/popup_host.h"

namespace commands {
namespace {

using namespace packets;
using app::GameSettingManager;

constexpr const char* kStoredSettings = "setting_info_global";
constexpr const char* kIntroLanguage = "Global_IntroLanguage";

// A document that the manager doesn't accept isn't stored, so the last accepted one stays for
// ServersLanguage to read.
void Load(const std::string& document) {
    if (GameSettingManager::Instance()->Load(document))
        engine::StoredPreferences().SetText(kStoredSettings, document);
}

// --- After the login

struct Consents {
    bool push = false;
    bool push_at_night = false;
    bool sms = false;
};

// A consent missing from the answer counts as refused. The one for the night holds only together
// with the general one: push refused and night agreed gives false for both.
Consents ReadConsents(const orvane::TermsResult& result) {
    using orvane::TermsType;
    const auto agreed = [&](TermsType type) {
        const auto found = result.TermsAgreeInfoDic.find(type);
        return found != result.TermsAgreeInfoDic.end() && found->second;
    };
    const bool push = agreed(TermsType::pushAgreement);
    return {push, push && agreed(TermsType::nightPushAgreement), agreed(TermsType::smsAgreement)};
}

void Save(const Consents& consents) {
    P_Setting_Change_REQ request;
    request.settingData = engine::JsonText(GameSettingManager::Instance()->Make_Setting_jsonData(
        consents.push, consents.push_at_night, consents.sms));
    session::Send(request);
}

void Reconcile(const Consents& consents) {
    const auto settings = GameSettingManager::Instance();
    // Read before the device's choice is put over it; afterwards the two could no longer be told
    // apart. A stored 0 means that no choice was made.
    const app::Language saved = settings->GetLanguage();
    if (const int chosen = engine::StoredPreferences().GetInteger(kIntroLanguage))
        settings->SetLanguage(app::Language(chosen));

    // Only the general push consent is compared. If it agrees and just the language differs, say 1
    // saved and 2 chosen here, the request keeps the night setting of the server.
    const bool is_known = !settings->LacksMembers() && consents.push == settings->IsNotification();
    if (is_known && settings->GetLanguage() != saved)
        Save({consents.push, settings->IsNightNotification(), consents.sms});
    else if (!is_known)
        Save(consents);
    else
        engine::Terms::SetLanguage(ToText(settings->GetLanguage()));
}

// The UID has to be set before ReconcileSettings, which does nothing while it is empty.
void OnSettings(const P_Setting_Data_INFO& info) {
    app::AccountManager::Instance()->UID = info.uid;
    app::PlayerKeys::UID = info.uid;
    app::Bookmarks::Instance()->Import_BookMarkDatas();
    Load(info.settingData.empty() ? "{}" : info.settingData);  // of a new player
    ReconcileSettings();
}

// --- After a change

void UseLanguage() {
    const app::Language language = GameSettingManager::Instance()->GetLanguage();
    if (engine::Terms::SetLanguage(ToText(language)))
        engine::StoredPreferences().SetInteger(kIntroLanguage, int(language));
}

// The server names tournaments, films and more in the player's language.
int ServersLanguage() {
    // Taken from the stored document, since the manager's language may already be the device's
    // choice.
    int language = 0;
    engine::TakeMember(engine::ReadJson(engine::StoredPreferences().GetText(kStoredSettings)), "language",
                       language);
    return language;
}

// At a sign-in the screen can have the language before the server, and names that it has asked for by then.
void TakeChange(const P_Setting_Change_RES& reply) {
    // Both values are noted before Load and UseLanguage overwrite them. If the server goes from 1
    // to 2 while the screen had 2 all along, the index doesn't move, and the change is raised by
    // hand.
    const int named_in = ServersLanguage();
    const size_t shown = engine::Terms::CurrentIndex();
    Load(reply.settingData);
    UseLanguage();
    if (ServersLanguage() != named_in && engine::Terms::CurrentIndex() == shown)
        engine::Terms::Changed().Raise();
}

void UseMusic() {
    if (ui::Host().Scene() != ui::SceneType::Lobby) return;
    const auto settings = GameSettingManager::Instance();
    if (settings->IsBGM_New())
        app::SoundManager::Instance()->PlayBgm(int(settings->GetBgmType()));
    else
        app::SoundManager::Instance()->StopBgm();
}

// When EndGame answers true, the reply goes no further. Otherwise TakeChange comes first, because
// UseMusic reads the settings it loads.
const Rows settings_rows{
    For<P_Setting_Data_INFO>().Does(OnSettings),
    For<P_Setting_Change_RES>()
        .First([] { return EndGame(); })
        .Does(TakeChange)
        .Does([] { SettingsAnswered(true); })
        .Does(UseMusic)
        .OnError([] {
            UseLanguage();  // the next sign-in doesn't try the refused one again
            SettingsAnswered(false);
        }),
};

}  // namespace

void ReconcileSettings() {
    orvane::OVTerms::GetTermsInfo(orvane::TermsType::none, [](const orvane::TermsResult& result) {
        // Checked when the platform's answer arrives, not when it is asked for.
        const bool have_settings = !app::AccountManager::Instance()->UID.empty();
        if (result.IsSuccess() && have_settings) Reconcile(ReadConsents(result));
    });
}

}  // namespace commands
