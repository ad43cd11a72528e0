/*
 * Sends what players do to the game log, to the attribution service for advertisers, or to both.
 * An event kept as a constant is called like a function: its rule decides, with the help of marks
 * in the device's preferences, whether this call may go out, then the attribution report is made
 * if the event has a name for it, and the log entry follows. Methods that build their own fields
 * pass by these rules. Purchases and revenue go to the attribution service alone.
 */
#include "platform_sdk/services/tracking_manager.h"

#include <fmt/format.h>

#include "engine/platform/partners.h"
#include "engine/platform/store.h"
#include "engine/store/preferences.h"
#include "net/session/session_host.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/log/ov_log.h"
#include "studio/debug.h"

namespace orvane {
namespace {

using engine::Json;

constexpr int kThirdTime = 3;
constexpr const char* kReviewed = "StoreReview";

void Send(const std::string& log_id, const std::string& detail_id, const Json& fields) {
    OVLog::SendGameLog(log_id, detail_id, EventLevel::VeryLow, fields);
}

// The platform is taken as Json so that it can be a text or a number; the two Tracking_IAP
// overloads rely on this.
void SendWithPlatform(const std::string& log_id, const std::string& detail_id, const Json& platform) {
    Send(log_id, detail_id, {{"platform", platform}, {"user_id", session::Host().Facts().user_number}});
}

}  // namespace

bool TrackingEvent::operator()(const std::string& text) const {
    // Asking uses the turn up, so it happens once, before anything is sent.
    if (!TakeTurn()) return false;
    if (social_event) {
        std::map<std::string, std::string> fields;
        if (social_field) fields[social_field] = text;
        engine::Platform<engine::Attribution>().Report(social_event, fields);
    }
    // The text is logged only under a field's name. Without one it is dropped, and the player's
    // number goes out instead.
    const Json fields = field ? Json{{field, text}} : Json{{"user_id", session::Host().Facts().user_number}};
    Send(log_id, detail_id, fields);
    return true;
}

// Whether the rule lets it through this time.
bool TrackingEvent::TakeTurn() const {
    if (rule == Rule::Always) return true;
    engine::Preferences& stored = engine::StoredPreferences();
    // The key is made of both ids, so two events with the same pair would share one mark or count.
    std::string key = fmt::format("UNIQUE_TRACKING_KEY_{}_{}", log_id, detail_id);
    if (rule == Rule::ThirdTime) {
        // Calls 1 and 2 store the count and answer false; call 3 stores 3 and answers true. Later
        // calls all arrive at 4, which isn't stored, so the answer stays false.
        const int times = stored.GetInteger(key) + 1;
        if (times <= kThirdTime) stored.SetInteger(key, times);
        return times == kThirdTime;
    }
    // The number makes the mark personal: another player on the same device still has a turn.
    // OncePerInstall goes without it.
    if (rule == Rule::OncePerPlayer) key += fmt::format("_{}", session::Host().Facts().user_number);
    if (stored.Has(key)) return false;
    // The mark is set before the sending, so an event that gets lost on its way isn't tried again.
    stored.SetText(key, "TRUE");
    return true;
}

void TrackingManager::Tracking_Complete_Registration(const std::string& account) {
    constexpr TrackingEvent kFirst{"Complete",
                                   "Registration",
                                   Rule::OncePerInstall,
                                   "Complete_Registration",
                                   "fb_mobile_complete_registration",
                                   "fb_registration_method"};
    constexpr TrackingEvent kEach{"Registration", "", Rule::Always, "Registration_"};
    // The first registration of an install sends both events, later ones only kEach.
    kFirst(account);
    kEach(account);
}

void TrackingManager::Tracking_first_allin_or_allin() {
    constexpr TrackingEvent kFirst{"first", "allin", Rule::OncePerPlayer};
    // kFirst answers false once this player's first all-in has been marked, and only then does the
    // plain event go out. No call sends both.
    if (!kFirst()) Tracking_allin();
}

void TrackingManager::Tracking_Lobby_first() {
    SendWithPlatform("Lobby", "first", std::int32_t(session::Host().Facts().platform));
}

void TrackingManager::Tracking_IAP(const std::string& detail_id, const std::string& platform) {
    SendWithPlatform("IAP", detail_id, platform);
}
void TrackingManager::Tracking_IAP(const std::string& detail_id, packets::_e_platform platform) {
    SendWithPlatform("IAP", detail_id, std::int32_t(platform));
}

void TrackingManager::Tracking_levelup(int level) {
    // Lets 5, 10, 15 and 20 through. The lower limit is needed because 0 and -5 leave no remainder
    // either.
    if (level % 5 != 0 || level < 5 || level > 20) return;
    const std::string text = std::to_string(level);
    Send("level", text, {{"level_", text}});
}

void TrackingManager::Tracking_Click_IngameBtn(const std::string& game_type, IngameBtnType button,
                                               std::int64_t buy_in) {
    Send("click", "ingamebtn",
         {{"gametype", game_type}, {"btntype", packets::ToText(button)}, {"buyin", std::to_string(buy_in)}});
}

void TrackingManager::Tracking_InAppPurchase(const engine::StoreProduct& product, bool restored) {
    engine::Platform<engine::Attribution>().Report("purchase", {{"currency", product.currency},
                                                                {"amount", product.price},
                                                                {"sku", product.id},
                                                                {"restored", restored ? "true" : "false"}});
}

void TrackingManager::Tracking_Revenue(const std::string& currency, const std::string& amount) {
    engine::Platform<engine::Attribution>().Report("revenue", {{"currency", currency}, {"amount", amount}});
}
void TrackingManager::Tracking_Revenue(const std::string& currency, const std::string& amount,
                                       const Goods& goods) {
    engine::Platform<engine::Attribution>().Report("revenue", {{"currency", currency},
                                                               {"amount", amount},
                                                               {"sku", goods.sku},
                                                               {"name", goods.name},
                                                               {"category", goods.category},
                                                               {"quantity", std::to_string(goods.quantity)},
                                                               {"price", goods.price}});
}

std::string TrackingManager::GetADID() { return OVUtils::GetPlatformADID(); }

void TrackingManager::OpenMarketReview() {
    if (engine::StoredPreferences().GetInteger(kReviewed) == 1)
        return studio::QNDebug::Log("TrackingManager", "이미 리뷰 평점 요청을 한 적이 있습니다.");
    // Marked before the asking: whatever the player does with the request, a later call ends at
    // the check above.
    engine::StoredPreferences().SetInteger(kReviewed, 1);
    engine::Platform<engine::Store>().AskForReview();
}

}  // namespace orvane
