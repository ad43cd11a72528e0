#include "platform_sdk/ads/charge_station.h"

#include "engine/platform/partners.h"

namespace orvane {
namespace {

using Form = LumbraAdChargeStationLauncher::Form;

Result Call(const char* android_class, const char* method, std::vector<std::string> arguments) {
    if (engine::Platform<engine::PartnerAds>().Call(android_class, method, arguments)) return {};
    return {ErrorCode::ERROR_ORVANE_CLIENT_ADS, 0, ErrorCode::ThisAPINotSupportOnTargetPlatform};
}

Result Lacks(const char* what) { return {std::int32_t(ErrorCode::InvalidParameter), what}; }

Result Check(const Form& form, bool mode_only = false) {
    if (form.Mode.empty()) return Lacks("충전소 접속 모드가 없습니다.");
    if (mode_only) return {};
    if (form.ChargeStationId.empty()) return Lacks("충전소 ID가 없습니다.");
    return form.UserId.empty() ? Lacks("유저 ID가 없습니다.") : Result();
}

}  // namespace

Result LumbraAdChargeStationLauncher::initializeChargeStation(const Form& form) {
    const Result checked = Check(form);
    return checked.IsSuccess()
               ? Call("ad.android.InitChargeStation", "init", {form.Mode, form.ChargeStationId, form.UserId})
               : checked;
}

Result LumbraAdChargeStationLauncher::Launch(const Form& form) {
    const Result checked = Check(form);
    return checked.IsSuccess() ? Call("ad.android.launcher.LumbraAdLauncher", "StartLumbraAd",
                                      {form.Mode, form.ChargeStationId, form.UserId, form.LumbraUserId,
                                       form.Sex, std::to_string(form.Age)})
                               : checked;
}

Result LumbraAdChargeStationLauncher::LaunchVideoAdChargeStation(const Form& form) {
    const Result checked = Check(form, true);
    return checked.IsSuccess()
               ? Call("ad.android.launcher.LumbraVideoAdsLauncher", "StartVideoAd", {form.Mode})
               : checked;
}

}  // namespace orvane
