#include "settings/options/push_consent.h"

#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "app/toasts.h"
#include "engine/data/dates.h"
#include "platform_sdk/core/ov_terms.h"

namespace settings {

void PushConsent::Begin() { was_ = app::GameSettingManager::Instance()->IsNotification(); }

void PushConsent::Follow() {
    const bool wanted = app::GameSettingManager::Instance()->IsNotification();
    if (std::exchange(was_, wanted) == wanted || app::ProcessRole::IsChild()) return;
    orvane::OVTerms::UpdateTermsInfo({{orvane::TermsType::pushAgreement, wanted}});
    const std::string today = engine::DateText(engine::ToLocal(app::GetCurrentUTCTime()), "yyyy.M.d");
    const std::string answer = engine::Terms::Text(wanted ? "common_assent" : "common_decline");
    app::Toast::Wanted().Raise({app::FillTerm("notice_receive", today, answer), 3, app::Toast::Icon::Check});
}

}  // namespace settings
