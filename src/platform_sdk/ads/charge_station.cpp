/*
 * Checks that a launch form has the fields its page needs, then calls the partner's Android class
 * by name with them. The three launchers work alike: the first lack that Check finds is returned
 * and nothing is called; otherwise the result is that of Call.
 */
#include "platform_sdk/ads/charge_station.h"

#include "engine/platform/partners.h"

namespace orvane {
namespace {

// A false from the platform is reported as a target that lacks this API.
Result Call(const char* android_class, const char* method, std::vector<std::string> arguments) {
    if (engine::Platform<engine::PartnerAds>().Call(android_class, method, arguments)) return {};
    return {ErrorCode::ERROR_ORVANE_CLIENT_ADS, 0, ErrorCode::ThisAPINotSupportOnTargetPlatform};
}

Result Lacks(const char* what) { return {std::int32_t(ErrorCode::InvalidParameter), what}; }

Result Check(const VideoChargeStationLaunchForm& form) {
    return form.Mode.empty() ? Lacks("충전소 접속 모드가 없습니다.") : Result();
}
Result Check(const InitializeChargeStationForm& form) {
    // The reference to the base picks the overload above. Passing form itself would call this same
    // function again without end.
    const VideoChargeStationLaunchForm& mode = form;
    if (const Result checked = Check(mode); !checked.IsSuccess()) return checked;
    if (form.ChargeStationId.empty()) return Lacks("충전소 ID가 없습니다.");
    return form.UserId.empty() ? Lacks("유저 ID가 없습니다.") : Result();
}

}  // namespace

Result LumbraAdChargeStationLauncher::initializeChargeStation(const InitializeChargeStationForm& form) {
    const Result checked = Check(form);
    return checked.IsSuccess()
               ? Call("ad.android.InitChargeStation", "init", {form.Mode, form.ChargeStationId, form.UserId})
               : checked;
}

Result LumbraAdChargeStationLauncher::Launch(const ChargeStationLaunchForm& form) {
    // The nearest base decides the overload, so mode, station and user must be there, while the
    // remaining fields are passed on even when empty.
    const Result checked = Check(form);
    return checked.IsSuccess() ? Call("ad.android.launcher.LumbraAdLauncher", "StartLumbraAd",
                                      {form.Mode, form.ChargeStationId, form.UserId, form.LumbraUserId,
                                       form.Sex, std::to_string(form.Age)})
                               : checked;
}

Result LumbraAdChargeStationLauncher::LaunchVideoAdChargeStation(const VideoChargeStationLaunchForm& form) {
    const Result checked = Check(form);
    return checked.IsSuccess()
               ? Call("ad.android.launcher.LumbraVideoAdsLauncher", "StartVideoAd", {form.Mode})
               : checked;
}

}  // namespace orvane
