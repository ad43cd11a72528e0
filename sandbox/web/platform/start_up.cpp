/*
 * Answers the first questions of a client: which addresses to use, which country it is in, which
 * keys links need and which promotions run. The addresses are built on the root of the call, so
 * the client comes back to the server by the same root that it used here.
 */
#include "engine/data/encoding.h"
#include "sandbox/server/accounts.h"
#include "sandbox/web/platform/providers.h"
#include "sandbox/web/platform/reports.h"

// What a client asks at each start.
namespace sandbox {
namespace {

Json Addresses(const WebCall& call) {
    return {{"tovrinURL", call.root},
            {"orvaneFerrowURL", call.root + "/log/sdk"},
            {"projectFerrowURL", call.root + "/log/game"},
            {"ferrowLogKey", Reports::kLogKey},
            {"azureAppInsightsInstrumentationKey", Reports::kTelemetryKey},
            {"lumBraWebLoginURL", call.root + "/partner/login"},
            {"lumBraOpenClientID", kPartnerClient},
            {"limitLoseURL", call.root + "/partner/loss-limit?pid={pid}"},
            {"customerinquiryurl", call.root + "/help"},
            {"terms", call.root + "/terms"}};
}

Json Country(const WebCall&) { return {{"IP", "127.0.0.1"}, {"CountryCode", "KR"}}; }

Json LinkKeys(const WebCall& call) {
    // Encoded twice: three bytes become six hex digits, and those become eight Base64 characters.
    // The client has to undo both steps.
    const auto encode = [](const std::string& bytes) { return engine::ToBase64(engine::ToHex(bytes)); };
    return {{"EncKey", encode(LinkKey(call.world))}, {"IVKey", encode(LinkStart(call.world))}};
}

Json NoPromotions(const WebCall& call) {
    // Called only for its check of the ticket, as the list is empty for everybody.
    Bearer(call, Ticket::access);
    return Json::array();
}

const Routes start_up_rows{
    Page("GET /orvane-client-config-url-list/*/Urlist", Addresses),
    Page("GET /Brennick/Utility/CountryInfo", Country),
    Page("POST /Brennick/Utility/SecretKey", LinkKeys),
    Call("GET /Brennick/*/Promotion/ContentData", NoPromotions),
};

}  // namespace
}  // namespace sandbox
