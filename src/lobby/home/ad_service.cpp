#include "lobby/home/ad_service.h"

#include "commands/lobby/login_hooks.h"
#include "lobby/home/partner_pages.h"
#include "studio/debug.h"

namespace lobby {
namespace {

const std::string kNone = "This device has no service for adverts.";

auto LogAs(const char* prefix) {
    // Keeps the pointer, not a copy of the text, so the prefix must outlive the answer; the
    // literals below do.
    return [=](bool success, const std::string& message) {
        studio::QNDebug::Log(prefix, "{}", success ? "isSuccess" : message);
    };
}

const studio::Receiver initialize(commands::InitializeAds, [] {
    AdService& ads = engine::Platform<AdService>();
    ads.GetAdRewardInfo(PartnerPages::GetSettings().ad_unit, LogAs("Ads.GetAdRewardInfo"));
    ads.Initialize(LogAs("Ads.Initialize"));
});

}  // namespace

AdService& AdService::Native() {
    static AdService none;
    return none;
}

// Calls back before it returns, so a caller must have its state ready before it asks.
void AdService::Initialize(std::function<void(bool, Text)> done) { done(false, kNone); }
void AdService::GetAdRewardInfo(Text, std::function<void(bool, Text)> done) { done(false, kNone); }
void AdService::GetAdInfo(Text, std::function<void(const AdInfo*, Text)> done) { done(nullptr, kNone); }
void AdService::LoadRewardedAds(Text, std::function<void(bool, Text)> done) { done(false, kNone); }
void AdService::ShowRewardedAds(std::function<void(AdShowState, Text)> changed) {
    changed(AdShowState::ContentFailed, kNone);
}

}  // namespace lobby
