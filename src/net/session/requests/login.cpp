/*
 * Registers the rows for logging in, registering, e-mail checks and login errors, and fills in
 * what the client knows about itself. Completed ties a request to the Complete overload for its
 * type, which runs before the packet is written and overwrites the fields it names, so callers
 * leave those alone. The facts are read anew for each request, and a repeated one carries current
 * values.
 */
#include "net/packets/lobby/system/login.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"
#include "platform_sdk/core/ov_utils.h"

namespace session {
namespace {

using namespace packets;

// The caller names the account (ids, ticket, and its kind both in account and in analysisData.account_ty),
// and says whether the login restores a session.
void Complete(P_CONN_Login_REQ& request) {
    const ClientFacts facts = Host().Facts();
    request.platform = facts.platform;
    request.ip = facts.address;
    request.region = facts.region;
    // The ticket is given once, as token, and copied here: a sessionTicket set by the caller is
    // lost.
    request.sessionTicket = request.token;
    request.site_ver = facts.site;
    request.transaction_key = facts.login_key;

    // A reference, so the request itself is filled; its account_ty stays as the caller set it.
    _s_analysis_data& device = request.analysisData;
    device.os_ty = facts.system;
    device.device_model = facts.device_model;
    device.orvane_sdk_ver = orvane::OVUtils::kVersion;
    device.device_os_ver = facts.device_system;
    device.platform_ad_id = facts.advertising_id;
    device.appVer = facts.app_version;
}

void Complete(P_CONN_Register_Before_REQ& request) {
    const ClientFacts facts = Host().Facts();
    request.cid = facts.device_id;
    request.type = uint8(facts.platform);
    request.ip = facts.address;
    request.site_ver = facts.site;
}

void Complete(P_CONN_Register_REQ& request) {
    const ClientFacts facts = Host().Facts();
    request.byte_type = uint8(facts.platform);
    request.ip = facts.address;
    request.region = facts.region;
    // The language of the intro, not the facts.language that ranking requests take.
    request.language = uint8(facts.intro_language);
    request.site_ver = facts.site;
    request.platform_ad_id = facts.advertising_id;
}

// The caller names the account and says what went wrong.
void Complete(P_Login_Error_REQ& request) {
    const ClientFacts facts = Host().Facts();
    request.transaction_key = facts.login_key;
    request.platform = facts.platform;
    request.client_version = facts.app_version;
    // Taken from the server's clock in UTC, so the text doesn't depend on the time set on the
    // device.
    const auto now = engine::FromTicksSinceYear1(engine::World::Get().clock.ServerUtcTicks());
    request.time_stamp = engine::DateText(now, "yyyy-MM-dd HH:mm:ss");
}

template <class Request>
RuleOf<Request> Completed(const char* name) {
    // Without a Complete for this Request, it doesn't compile. Of the calls that set the wait, the
    // last one wins: P_Login_Error_REQ gets 20 s here, then 0 by its own NoWait.
    return By<Request>(name).Waits20().Fills([](Request& request) { Complete(request); });
}

// Rows with neither Waits20 nor NoWait keep the wait of By: 10 s, or none in segment 11.
const RequestRules login_rows{
    Completed<P_CONN_Login_REQ>("conn_P_LOGIN_REQ"),
    Completed<P_CONN_Register_REQ>("conn_P_CONN_Register_REQ"),
    Completed<P_CONN_Register_Before_REQ>("conn_P_CONN_Register_Before_REQ"),
    By<P_Email_Validation_Before_REQ>("conn_P_Email_Validation_Before_REQ").NoWait(),
    By<P_Email_Validation_REQ>("conn_P_Email_Validation_REQ"),
    By<P_Email_Confirm_REQ>("conn_P_Email_Confirm_REQ"),
    By<P_Email_Unlinked_REQ>("conn_P_Email_Unlinked_REQ"),
    By<P_Email_Confirm_Check_REQ>("conn_P_Email_Confirm_Check_REQ"),
    By<P_Email_PW_Reset_REQ>("conn_P_Email_PW_Reset_REQ"),
    By<P_Server_Time_REQ>("lcs_P_Server_Time_REQ").NoWait(),
    By<P_Check_Version_REQ>("lcs_P_Check_Version_REQ").Waits20(),
    By<P_Make_TK_REQ>("lcs_P_Make_TK_REQ").Waits20(),
    Completed<P_Login_Error_REQ>("lcs_P_Login_Error_REQ").NoWait(),
};

}  // namespace
}  // namespace session
