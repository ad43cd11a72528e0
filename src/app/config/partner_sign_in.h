// The partner platform's own sign-in, by [partner] in content/deployment.ini.
#pragma once

#include <string>

#include "net/packets/web/partner_sign_in.h"

namespace app {

std::string PartnerSignInAddress();  // empty where the deployment has no partner
// For SendLumbraPacketWebReq, with the id that the partner has issued for this program.
packets::LUMBRA_SINGIN_RES PartnerSignIn(std::string user, std::string password);

}  // namespace app
