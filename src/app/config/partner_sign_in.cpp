/*
 * Builds the address and the request of the partner's sign-in from the deployment settings;
 * sending them is left to the caller.
 */
#include "app/config/partner_sign_in.h"

#include "app/config/deployment.h"

namespace app {

std::string PartnerSignInAddress() {
    const std::string host = DeploymentSetting("partner", "sign_in_host");
    // Without a host the whole address stays empty, so a caller can test for a partner with
    // empty().
    return host.empty() ? "" : "https://" + host + "/api/Account/Signin";
}

packets::LUMBRA_SINGIN_RES PartnerSignIn(std::string user, std::string password) {
    return {.UserID = std::move(user),
            .Password = std::move(password),
            .ClientId = DeploymentSetting("partner", "client_id")};
}

}  // namespace app
