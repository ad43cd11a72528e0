#pragma once

#include "net/packets/core/declarations.h"

// Signing in at the partner platform's own service. The names stand the wrong way round.
namespace packets {

// What is sent. The settings hold the ClientId that the partner has issued for this program.
struct LUMBRA_SINGIN_RES : WebRecord {
    string UserID;
    string Password;
    string ClientId;
    FIELDS(UserID, Secret(Password), ClientId)
};

// What comes back.
struct LUMBRA_SINGIN_REQ : WebRecord {
    string access_token;
    string expires_in;
    string audience;
    string cn;
    string charInfo;
    string certificate;
    string certDate;
    string nickname;
    int32 rtCode{};
    FIELDS(Secret(access_token), expires_in, audience, cn, charInfo, Secret(certificate), certDate, nickname,
           rtCode)
};

}  // namespace packets
