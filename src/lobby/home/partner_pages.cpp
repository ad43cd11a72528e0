#include "lobby/home/partner_pages.h"

#include "app/account/account_manager.h"
#include "app/config/deployment.h"
#include "app/data_manager.h"
#include "app/process_role.h"
#include "app/text/program.h"
#include "commands/boxes.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "engine/http/http.h"
#include "login/maintenance_popup.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/session/send.h"
#include "platform_sdk/ads/charge_station.h"
#include "platform_sdk/webview/ov_web_view.h"

namespace lobby {
namespace {

using app::DataManager;
using engine::Terms;

// The popup shows it in the player's zone.
std::string UtcText(packets::int64 unix_seconds) {
    return engine::DateText(engine::FromUnixSeconds(unix_seconds), "yyyy-MM-dd HH:mm:ss");
}

}  // namespace

PartnerPages::Settings& PartnerPages::GetSettings() {
    static Settings settings{app::DeploymentSetting("partner", "exchange"),
                             app::DeploymentSetting("partner", "ad_unit")};
    return settings;
}

bool PartnerPages::GotoExchange(bool from_shop) {
    if (GetSettings().exchange_host.empty()) return false;
    const auto state = DataManager::Instance()->exchangeState;
    if (state && !state->is_exchange_status) {
        app::ShowExchangeMaintenancePopup(UtcText(state->exchange_start_time),
                                          UtcText(state->exchange_end_time),
                                          Terms::Text("maintenance_notice_txt"));
        return false;
    }
    const bool on_pc = app::ProcessRole::isLobbyHorizontal;
    // The partner takes the ticket from the address. It must never be logged, or get into a browser.
    const std::string address =
        fmt::format("https://{}/broker/?ticket={}&type={}&os={}", GetSettings().exchange_host,
                    engine::UrlEncode(app::AccountManager::Instance()->sessionTicket),
                    on_pc || from_shop ? 2 : 1, int(app::GetPlatform()));
    orvane::OVWebView::ShowWebView(address, {.ShowFullScreen = !on_pc}, [](orvane::WebState page) {
        if (page == orvane::WebState::Close) session::Send(packets::P_Get_Balance_REQ{});
    });
    return true;
}

void PartnerPages::GotoAds() {
    const auto state = DataManager::Instance()->adrewardState;
    if (state && !state->is_main_status)
        return app::ShowAdrewardMaintenancePopup(UtcText(state->exchange_start_time),
                                                 UtcText(state->exchange_end_time),
                                                 Terms::Text("krv_video_reward_text_one"));
    using Station = orvane::LumbraAdChargeStationLauncher;
    if (!Station::LaunchVideoAdChargeStation({.Mode = Station::MODE_PROD}).IsSuccess())
        commands::TellTerm("krv_live_charge_error");
}

}  // namespace lobby
