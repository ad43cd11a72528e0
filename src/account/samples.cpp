// The popups with something in them: "./run --screen SignUpPopup" and the like.
#include "account/usage_restrictions_over_popup.h"
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "net/packets/lobby/system/account.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_sample.h"

namespace app {
namespace {

// The name and the losses have to be in place before the popup opens, because its ShowPopup reads
// both. The all-in guard date is left unset, so the sample also shows how its panel is hidden. The
// separators in the amount only group digits: the value is 128,450,000.
void CloseAccount() {
    packets::P_Check_EndUser_RES losses;
    losses.gold = 1'284'500'00;
    losses.jewel = 320;
    losses.daily_bonus_expire_date = "2040-03-01 12:00:00";
    AccountManager::Instance()->userName = "Riverstone";
    DataManager::Instance()->CheckEnduser = std::make_shared<const packets::P_Check_EndUser_RES>(losses);
    ui::ShowAccountClosePopup();
}

// The three losses add up to exactly the limit: 325,000,000 + 140,000,000 + 35,000,000 =
// 500,000,000. emplace drops earlier limits, so no old values mix with these.
void ReachLossLimit() {
    _s_limit_info& info = DataManager::Instance()->LimitInfo.emplace();
    info.loss_std = 5'000'000'00;
    info.nlh_user_loss = 3'250'000'00;
    info.plo_user_loss = 1'400'000'00;
    info.mtt_user_loss = 350'000'00;
    ui::ShowUsageRestrictionsPopup();
}

// The samples differ only in the step; the other arguments stay the same.
void ShowStep(int step) { ui::ShowUppPopup(step, 6, 40, 250'000, uint8_t(3), "2040-03-01 06:00:00"); }

// Popups with several states have a row for each one shown, such as the three EmailPopup rows,
// which cover every page in EmailPopup::SetType.
const ui::PopupSample samples[] = {
    {"SignUpPopup", [] { ui::ShowSignUpPopup(); }},
    {"ForgotPasswordPopup", [] { ui::ShowForgotPasswordPopup(); }},
    {"EmailVerificationPopup", [] { ui::ShowEmailVerificationPopup(); }},
    {"EmailPopup", [] { ui::ShowEmailPopup(ui::EmailType::VerificationSuccess, "river.stone@example.com"); }},
    {"EmailPopupLinked", [] { ui::ShowEmailPopup(ui::EmailType::LinkedState, "river.stone@example.com"); }},
    {"EmailPopupChange",
     [] { ui::ShowEmailPopup(ui::EmailType::UnlinkedAndChange, "river.stone@example.com"); }},
    {"AccountClosePopup", CloseAccount},
    {"BlockPopup", [] { ui::ShowBlockPopup(ui::BlockType::Account, 7, "2040-03-01 06:00", true); }},
    {"UsageRestrictionsPopup_KRV", ReachLossLimit},
    {"UsageRestrictionsOverPopup_KRV",
     [] { ui::ShowUsageRestrictionsOverPopup(5'000'000'00, "2040-03-01 06:00:00"); }},
    {"UppPopup_KRV", [] { ShowStep(3); }},
    {"UppPopup_KRVLimited", [] { ShowStep(4); }},
    {"UppPopup_KRVAbused", [] { ShowStep(6); }},
};

}  // namespace
}  // namespace app
