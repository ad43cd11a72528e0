/*
 * Shows rewarded adverts through the platform's network and asks the service about allowances and
 * rewards. Initialize has to succeed before an advert can be loaded or shown, or a confirmed
 * reward asked for; the two questions about a unit work without it. ShowRewardedAds first gets a
 * token from the service and hands it to the network with the advert. The token is kept, so that
 * GetConfirmedAdRewardInfo can later name the same advert to the service.
 */
#include "platform_sdk/ads/ov_ads.h"

#include "engine/base/crypto.h"
#include "engine/core/world.h"
#include "engine/platform/partners.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/log/ov_log.h"

namespace orvane {
namespace {

using engine::Ads;
using engine::Json;
using engine::TakeMember;

constexpr const char* kNotStarted = "AdMob Not Initialized";

struct AdMob {
    // chosen is set by the first call of Initialize, started by the network's latest answer to it.
    bool chosen = false, started = false;
    std::string token;  // of the advert that was shown last
};

constexpr RestCall kRewardRules{.method = "GET", .path = "/Brennick/AD/{title}/ADRewardInfo/{0}"};
constexpr RestCall kAllowance{.method = "GET", .path = "/Brennick/AD/{title}/{pid}/{0}"};
constexpr RestCall kGranted{.method = "POST", .path = "/Brennick/AD/{title}/{pid}/RewardInfo"};
constexpr RestCall kToken{
    .method = "POST", .path = "/Brennick/AD/{title}/AdMob/Token", .token = Token::Sdk, .needs = "adToken"};

void Read(const Json& reply, AdRewardInfo& info) {
    info.adUnit = engine::MemberText(reply, "adUnit");
    TakeMember(reply, "maxWatchNumber", info.maxWatchNumber);
    TakeMember(reply, "minRewardAmount", info.minRewardAmount);
    TakeMember(reply, "maxRewardAmount", info.maxRewardAmount);
}
void Read(const Json& reply, AdInfo& info) {
    TakeMember(reply, "AdAvailable", info.AdAvailable);
    TakeMember(reply, "RemainingCount", info.RemainingCount);
    info.LastReward = engine::MemberText(reply, "LastReward");
    info.RemainingTime = engine::MemberText(reply, "RemainingTime");
    // Without a reason in the reply the code stays None.
    if (const std::string reason = engine::MemberText(reply, "ReasonCode"); !reason.empty())
        info.ReasonCode = ErrorCode(Result::ParseErrorCode(reason));
}
void Read(const Json& reply, ConfirmedAdRewardInfo& info) {
    TakeMember(reply, "amount", info.amount);
    info.rewardType = engine::MemberText(reply, "rewardType");
}

// The type of Info picks the Read above. The struct lives only while done runs, so done must copy
// what it wants to keep. A failed request gives it null and the service's message.
template <class Info>
void Ask(const RestCall& call, RestArguments arguments, OVAds::Told<Info> done) {
    Send(call, std::move(arguments), [done = std::move(done)](const RestReply& reply) {
        if (!reply.Result.IsSuccess()) return done(nullptr, reply.Result.message);
        Info info;
        Read(reply.json, info);
        done(&info, "");
    });
}

// The middle part of the id, by which the service knows the unit.
std::string UnitPart(const std::string& id) {
    // Without a slash find returns npos, and npos + 1 is 0, which the next line tests for.
    // "network/unit/place" gives begin 8 and the next slash at 12, so 4 letters are taken: "unit".
    // If there is no second slash, the count is larger than the text and substr stops at its end.
    const size_t begin = id.find('/') + 1;
    return begin == 0 ? "" : id.substr(begin, id.find('/', begin) - begin);
}

// Null for the impression and paid states: the caller hears of them, but they are not logged.
const char* LogDetail(AdShowState state) {
    switch (state) {
        case AdShowState::ContentOpened:
            return "show_rewardedAds_open";
        case AdShowState::ContentClosed:
            return "show_rewardedAds_close";
        case AdShowState::Clicked:
            return "show_rewardedAds_click";
        case AdShowState::ContentFailed:
            return "show_rewardedAds_fail";
        case AdShowState::Reward:
            return "show_rewardedAds_reward";
        default:
            return nullptr;
    }
}

}  // namespace

bool OVAds::IsInitialized() { return Kept<AdMob>().started; }

const std::string& OVAds::GetAdToken() { return Kept<AdMob>().token; }

void OVAds::SetTestMode() {
    std::string id = engine::Md5(OVUtils::DeviceUniqueIdentifier());  // as the network counts devices
    std::ranges::transform(id, id.begin(), [](char digit) { return std::toupper(digit); });
    // Nothing happens before Initialize has reported success, so this has to be called after it.
    if (IsInitialized()) engine::Platform<Ads>().SetTestDevice(id);
}

void OVAds::Initialize(Done done) {
    // exchange returns the old value, so the kit is logged at the first call only, while the
    // network is started at each.
    if (!std::exchange(Kept<AdMob>().chosen, true))
        OVLog::SendKitLog("AdMobKit", "3.4.0", {{"className", "Orvane.Ads.Impl.AdsAdMob"}});
    engine::Platform<Ads>().Start([done = std::move(done)](bool worked, Text message) {
        // While the program quits, neither the kept state is changed nor the caller told.
        if (engine::World::Get().Quitting()) return;
        // If a repeated start fails, this goes back to false, and loading and showing are refused
        // again.
        Kept<AdMob>().started = worked;
        OVLog::SendOrvaneLog("orvane_ads", worked ? "init" : "init_fail",
                             {{"isSuccess", worked},
                              {"errorMsg", message},
                              {"adPlatform", "AdMob"},
                              {"gamecode", OVUtils::OrvaneSettings().TitleId}});
        if (done) done(worked, message);
    });
}

void OVAds::GetAdRewardInfo(Text adUnitId, Told<AdRewardInfo> done) {
    Ask(kRewardRules, {.path_parts = {UnitPart(adUnitId)}}, std::move(done));
}
void OVAds::GetAdInfo(Text adUnitId, Told<AdInfo> done) {
    Ask(kAllowance, {.path_parts = {UnitPart(adUnitId)}}, std::move(done));
}
void OVAds::GetConfirmedAdRewardInfo(Told<ConfirmedAdRewardInfo> done) {
    if (!IsInitialized()) return done(nullptr, kNotStarted);
    // The kept token is replaced when the next advert is about to be shown, so the reward of this
    // one must be asked for before that.
    Ask(kGranted, {.body = {{"adToken", Kept<AdMob>().token}}}, std::move(done));
}

void OVAds::LoadRewardedAds(Text adUnitId, Done done) {
    if (!IsInitialized()) return done(false, kNotStarted);
    if (adUnitId.empty()) return done(false, "adUnitId Not Found");
    engine::Platform<Ads>().Load(adUnitId, std::move(done));
}

// The order matters: the network isn't asked before it has started.
bool OVAds::CanShowRewardedAds() { return IsInitialized() && engine::Platform<Ads>().Ready(); }

void OVAds::ShowRewardedAds(std::function<void(AdShowState, Text)> changed) {
    // Each state and each failure goes through here, first to the log and then to the caller. It
    // holds changed by value, because the callbacks below take copies of it that can run after
    // this method has returned.
    const auto tell = [changed = std::move(changed)](AdShowState state, Text message) {
        Json fields{{"provider", "AdMob"}};
        // A failure may come before the new token does, when the kept one would still be an
        // earlier advert's, so the error is logged in its place.
        if (state == AdShowState::ContentFailed)
            fields["error"] = message;
        else
            fields["adToken"] = GetAdToken();
        if (state == AdShowState::Reward) fields["reward"] = message;
        if (const char* detail = LogDetail(state)) OVLog::SendOrvaneLog("orvane_ads", detail, fields);
        if (changed) changed(state, message);
    };
    // CanShowRewardedAds would catch this too, but the caller then couldn't tell a missing start
    // from a missing advert.
    if (!IsInitialized()) return tell(AdShowState::ContentFailed, kNotStarted);
    if (!CanShowRewardedAds()) return tell(AdShowState::ContentFailed, "rewardedAd failed to load.");
    const Json body = {{"storeOption", "0"},
                       {"downloadPlatform", std::to_string(int(OV::Instance().Settings.downloadPlatform))},
                       {"adid", OVUtils::GetPlatformADID()},
                       {"udid", OVUtils::DeviceUniqueIdentifier()}};
    // The token is asked for only once an advert is ready.
    Send(kToken, {.body = body}, [tell](const RestReply& reply) {
        if (!reply.Result.IsSuccess()) return tell(AdShowState::ContentFailed, reply.Result.message);
        // Stored before the advert opens, since tell reads it back for the log entry of each
        // state.
        const std::string& token = Kept<AdMob>().token = engine::MemberText(reply.json, "adToken");
        // Both list the states in the same order.
        engine::Platform<Ads>().Show(
            token, [tell](Ads::State state, Text message) { tell(AdShowState(int(state)), message); });
    });
}

}  // namespace orvane
