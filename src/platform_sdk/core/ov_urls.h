// The service's addresses, as its list names them.
#pragma once
#include <string>

#include "engine/data/json.h"
#include "platform_sdk/webview/web_view_types.h"

namespace orvane {

// The members of the list.
ENUM(Url, std::int32_t, notice, terms, lumBraWebLoginURL, uppInfo, gameguideurl, customerserviceurl,
     customerinquiryurl, vipCustomerserviceurl, vipCustomerinquiryurl, orvaneFerrowURL, projectFerrowURL,
     krvwebshopurl, pccasinoshopurl, oneStoreBPURL, tovrinURL, lumbraURL, orvanechatURL, orvaneBPURL,
     limitLoseURL, setLimitLoseURL, uPPTestURL, razerGoldURL, cocosURL, accessAuthority)

class OVURLs {
public:
    // Addresses that the list leaves out stay as they were.
    static void ParseURL(const engine::Json& list);
    // Empty until the list named it.
    static const std::string& Get(Url url);
    // In place of what the list said. No list names the coupon page.
    static void Set(Url url, std::string address);
    static void SetCouponURL(std::string address);

    // The page of a mode, made for this player. Empty when the service has none; promotions come from
    // OVUtils::GetPromotionInfo.
    static std::string PageURL(WebViewMode mode, const std::string& pid = {}, int game_code = 0);

    // One more parameter behind the address; the value is encoded.
    static std::string AddParameter(std::string url, std::string_view name, std::string_view value);
};

}  // namespace orvane
