// The player's consents: kept by the service, and whether there are any also on this device.
#pragma once
#include <map>

#include "engine/data/json.h"
#include "platform_sdk/core/result.h"

namespace orvane {

ENUM(TermsType, std::int32_t, requiredCheck = 0, marketingAgreement = 1, smsAgreement = 2, pushAgreement = 3,
     nightPushAgreement = 4, gamePushAgreement = 5, none = 6)

struct TermsResult : Result {
    using Result::Result;
    std::map<TermsType, bool> TermsAgreeInfoDic;  // those that the service named
};

class OVTerms {
public:
    static void GetTermsInfo(TermsType which, Callback<TermsResult> done);  // none: all
    static void UpdateTermsInfo(const std::map<TermsType, bool>& consents, Callback<TermsResult> done = {});
    // With the answer of the terms page, or nothing but the device's push token.
    static void UpsertTermsInfo(engine::Json body, Callback<TermsResult> done);
    static void TermsMigration(Callback<TermsResult> done);

    static void SetTermsAgree();  // also marks the migration as done
    static void SetTermsMigration();
    static void RemoveTermsAgree();
    static bool IsTermsAgree();
    static bool IsRequiredTermsMigration();

    // The player has agreed on the terms page, and the service couldn't keep it. The page's state is Fail
    // then, as if he had declined.
    static inline bool agreed_in_vain = false;
};

}  // namespace orvane
