/*
 * Brings the settings that the lobby server keeps into line with the consents that the account
 * platform holds. FollowTerms asks through AskConsents, and in its callback, once the answer is
 * there, readies the local settings and sends them with SaveSettings.
 */
#include "commands/lobby/consents.h"

#include "app/game_setting_manager.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "platform_sdk/core/ov_terms.h"

namespace commands {

using app::GameSettingManager;
using orvane::TermsType;

void AskConsents(std::function<void(const Consents&)> answered) {
    orvane::OVTerms::GetTermsInfo(
        TermsType::none, [answered = std::move(answered)](const orvane::TermsResult& result) {
            if (!result.IsSuccess()) return;
            const auto agreed = [&](TermsType type) {
                const auto found = result.TermsAgreeInfoDic.find(type);
                // A kind of consent that the answer doesn't list counts as refused.
                return found != result.TermsAgreeInfoDic.end() && found->second;
            };
            const bool push = agreed(TermsType::pushAgreement);
            // Push at night needs push itself: with night agreed but push refused, both come out
            // false.
            answered({push, push && agreed(TermsType::nightPushAgreement), agreed(TermsType::smsAgreement)});
        });
}

void SaveSettings(const Consents& consents) {
    packets::P_Setting_Change_REQ request;
    request.settingData = engine::JsonText(GameSettingManager::Instance()->Make_Setting_jsonData(
        consents.push, consents.push_at_night, consents.sms));
    session::Send(request);
}

void FollowTerms() {
    AskConsents([](const Consents& consents) {
        const auto settings = GameSettingManager::Instance();
        if (consents.push == settings->IsNotification()) return;
        engine::Preferences& stored = engine::StoredPreferences();
        if (stored.Has("setting_info_global")) settings->Load(stored.GetText("setting_info_global"));
        // Has to follow Load, so that the language from the intro wins over the stored one. 0
        // leaves the language alone.
        if (const int language = stored.GetInteger("Global_IntroLanguage"))
            settings->SetLanguage(app::Language(language));
        SaveSettings(consents);
    });
}

}  // namespace commands
