/*
 * Follows a change of the two notification settings from just before it is saved until the account
 * platform has accepted or refused it. FollowConsent notes the saved and the pending consent, and
 * OnSaveAnswered compares that note with what is saved by then and tells the platform of a
 * difference. If the platform refuses, a second setting change restores the earlier values, and
 * the answer to that one ends in a notice to the player. All steps share the state of one keeper,
 * so none depends on a screen.
 */
#include "settings/options/push_consent.h"

#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/lives.h"
#include "app/process_role.h"
#include "app/settings/change_setting.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "app/toasts.h"
#include "commands/boxes.h"
#include "engine/data/dates.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "platform_sdk/core/ov_terms.h"
#include "settings/options/pending.h"
#include "studio/singleton.h"

namespace settings {
namespace {

using app::GameSettingManager;
using orvane::TermsType;

struct Consent {
    bool push = false, at_night = false;
    static Consent Saved() {
        const auto settings = GameSettingManager::Instance();
        return {settings->IsNotification(), settings->IsNightNotification()};
    }
    static Consent Pending() {
        return {PendingNumber("notification") != 0, PendingNumber("nightnotification") != 0};
    }
    // Covers both flags, so a change of the night consent alone counts as a change.
    bool operator==(const Consent&) const = default;
};

void TellAnswer(bool agreed) {
    const std::string today = engine::DateText(engine::ToLocal(app::GetCurrentUTCTime()), "yyyy.M.d");
    const std::string answer = engine::Terms::Text(agreed ? "common_assent" : "common_decline");
    app::Toast::Wanted().Raise({app::FillTerm("notice_receive", today, answer), 3, app::Toast::Icon::Check});
}

class ConsentKeeper : public studio::QNMonoSingleton<ConsentKeeper> {
public:
    void OnCreated() override {
        // Whatever the last player left open must not touch the next one. Raising question_ makes
        // a platform answer that is still on its way fail the check in TellPlatform.
        app::PlayerGone.Add(this, [this] {
            save_.reset();
            gives_back_ = false;
            ++question_;
        });
        app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateGameSetting, this,
                                                      &ConsentKeeper::OnNewDocument);
    }

    // Has to run while the saved document still holds the old consent, or there would be nothing
    // to compare with later. A save that leaves the consent alone doesn't overwrite an earlier
    // note.
    void Expect() {
        const Consent before = Consent::Saved(), wanted = Consent::Pending();
        if (wanted != before) save_ = {before, wanted, session::NetworkManager::link_number};
    }

    // Both exchanges clear their state, so a note serves one answer. While gives_back_ is set, the
    // answer counts as that of the restoring request: the player is told, and the platform isn't
    // asked again.
    bool OnAnswered(bool taken) {
        const std::optional<Save> save = std::exchange(save_, {});
        if (std::exchange(gives_back_, false)) {
            commands::TellTerm("notice_not_saved");
            return true;
        }
        // Compares with what is saved now, not with `wanted`, so the platform hears what was
        // really stored. The new document must therefore be in place before the answer is passed
        // in.
        if (taken && save && save->before != Consent::Saved()) TellPlatform(save->before, Consent::Saved());
        return false;
    }

private:
    struct Save {
        Consent before, wanted;
        int link = 0;
        bool has_arrived = false;
    };

    // The answer went with the link. If the server has the new settings, the sign-in sets them back: the
    // platform knew nothing of them.
    void OnNewDocument() {
        // On the same link the answer itself can still come, and OnAnswered deals with it.
        if (!save_ || save_->link == session::NetworkManager::link_number) return;
        // Over a new link, a document with the wanted consent only shows that the server had taken
        // it. If a later one lacks it, the sign-in has set it back and the player is told: wanted
        // on, then a document with on, then one with off. If already the first one lacks it, the
        // note is dropped without a word.
        if (Consent::Saved() == save_->wanted) return void(save_->has_arrived = true);
        if (std::exchange(save_, {})->has_arrived) commands::TellTerm("notice_not_saved");
    }

    void TellPlatform(const Consent& before, const Consent& now) {
        // The callback keeps the number of its own request. If request 2 starts before request 1
        // is answered, the late answer finds question_ at 2 and does nothing, so it can't restore
        // outdated values.
        orvane::OVTerms::UpdateTermsInfo(
            {{TermsType::pushAgreement, now.push}, {TermsType::nightPushAgreement, now.at_night}},
            [this, before, now, question = ++question_](const orvane::TermsResult& result) {
                if (question != question_) return;  // another player, or a newer choice
                if (!result.IsSuccess()) return GiveBack(before);
                if (now.push != before.push) TellAnswer(now.push);
            });
    }

    void GiveBack(const Consent& before) {
        // Set before the request goes out, so that OnAnswered recognises its answer.
        gives_back_ = true;
        app::RequestSettingChange({{"notification", before.push}, {"nightnotification", before.at_night}});
    }

    std::optional<Save> save_;  // of another consent, until the server has answered
    bool gives_back_ = false;   // the platform has refused
    int question_ = 0;
    EXPOSE(ConsentKeeper)
};

}  // namespace

void FollowConsent() {
    if (!app::ProcessRole::IsChild()) ConsentKeeper::Instance()->Expect();
}

bool OnSaveAnswered(bool taken) { return ConsentKeeper::Instance()->OnAnswered(taken); }

}  // namespace settings
