#include "lobby/home/ad_service.h"

namespace lobby {
namespace {

const std::string kNone = "This device has no service for adverts.";

}  // namespace

AdService& AdService::Native() {
    static AdService none;
    return none;
}

void AdService::GetAdInfo(Text, std::function<void(const AdInfo*, Text)> done) { done(nullptr, kNone); }
void AdService::LoadRewardedAds(Text, std::function<void(bool, Text)> done) { done(false, kNone); }
void AdService::ShowRewardedAds(std::function<void(AdShowState, Text)> changed) {
    changed(AdShowState::ContentFailed, kNone);
}

}  // namespace lobby
