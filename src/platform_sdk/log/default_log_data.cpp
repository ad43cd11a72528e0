/*
 * Keeps one shared set of named log fields and hands it out as single values, as JSON text or as
 * properties for telemetry. The fields start out empty but for "I_OS". InitBaseLogData fills in
 * those about the device and the game once the list of addresses is applied, and the others come
 * in through SetLogData as they become known. What is read before that is the starting value.
 */
#include "platform_sdk/log/default_log_data.h"

#include "engine/platform/device.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/ov_utils.h"

namespace orvane {
namespace {

using engine::Json;

// The names here are the whole set: SetLogData fills fields but adds none, so a new one has to be
// entered here first.
struct LogData {
    Json fields = {{"I_LogId", ""},
                   {"I_LogDetailId", ""},
                   {"I_PID", ""},
                   {"I_GameVersion", ""},
                   {"I_UDID", ""},
                   {"I_PlatformADID", ""},
                   {"I_OS", "1"},
                   {"I_DeviceOSVersion", ""},
                   {"I_DeviceModel", ""},
                   {"I_CountryCD", ""},
                   {"I_GeoCountryCode", ""},
                   {"I_LanguageCD", ""},
                   {"I_Now", ""},
                   {"I_TimeZone", ""},
                   {"I_UserTimeZone", ""},
                   {"I_SDKVersion", ""},
                   {"I_ConnectIP", ""},
                   {"I_LocalIP", ""},
                   {"I_GameCode", ""},
                   {"I_ChannelType", ""},
                   {"I_PaymentPlatform", ""},
                   {"I_Store", ""},
                   {"I_PackageName", ""},
                   {"I_LogDes", ""}};
};

// Channels and stores that aren't listed get the last value.
const std::map<Platform, const char*> kChannelCodes = {
    {Platform::Google, "1001"},    {Platform::Facebook, "1002"},      {Platform::Email, "1009"},
    {Platform::Device, "1008"},    {Platform::IosGameCenter, "1005"}, {Platform::IosApple, "1006"},
    {Platform::LumBra, "1007"},    {Platform::WebFacebook, "1002"},   {Platform::LineForVannock, "1012"},
    {Platform::WebGoogle, "1001"}, {Platform::WebApple, "1006"},      {Platform::Guest, "1013"},
    {Platform::Line, "1014"},      {Platform::WebLine, "1014"},       {Platform::Oristel, "1015"}};
constexpr const char* kOtherChannel = "1000";

const std::map<StorePlatform, const char*> kStoreCodes = {
    {StorePlatform::GooglePlayStore, "0"}, {StorePlatform::AppleInAppStore, "1"},
    {StorePlatform::OneStore, "2"},        {StorePlatform::Xsolla, "4"},
    {StorePlatform::LumBra, "3"},          {StorePlatform::KRVWeb, "3"},
    {StorePlatform::OneStoreSDK, "8"},     {StorePlatform::MicrosoftStore, "5"},
    {StorePlatform::RazerGold, "6"},       {StorePlatform::Cocos, "7"}};
constexpr const char* kOtherStore = "100";

// Returns pointers to string literals, which stay valid for the whole run. A code that isn't in
// the map gives other.
template <class Code>
const char* Find(const std::map<Code, const char*>& codes, Code code, const char* other) {
    const auto found = codes.find(code);
    return found == codes.end() ? other : found->second;
}

}  // namespace

void OrvaneDefaultLogData::SetLogData(const std::string& key, std::string value) {
    Json& fields = Kept<LogData>().fields;
    // A name that LogData doesn't have is passed over without a word: "I_ConnectIp" instead of
    // "I_ConnectIP" would change nothing and report nothing.
    if (const auto field = fields.find(key); field != fields.end()) *field = std::move(value);
}

std::string OrvaneDefaultLogData::GetLogDictData(const std::string& key) {
    return engine::MemberText(Kept<LogData>().fields, key);
}

std::string OrvaneDefaultLogData::DicToJsonString() { return engine::JsonText(Kept<LogData>().fields); }

// Needs the project name for "I_GameCode", so ApplyUrlList stores that before it calls this.
// Running it again renews these fields and leaves the others, such as "I_ConnectIP", as they are.
void OrvaneDefaultLogData::InitBaseLogData() {
    const engine::DeviceFacts device = engine::Platform<engine::Device>().Facts();
    SetLogData("I_GameVersion", device.version);
    SetLogData("I_UDID", OVUtils::DeviceUniqueIdentifier());
    SetLogData("I_DeviceOSVersion", device.system);
    SetLogData("I_DeviceModel", device.model);
    SetLogData("I_SDKVersion", OVUtils::kVersion);
    SetLogData("I_LocalIP", OVUtils::GetLocalIPAddress());
    SetLogData("I_GameCode", OVUtils::ProjectName());
}

// Several channels share a code, so the channel can't be told from it: Google and WebGoogle both
// give "1001".
void OrvaneDefaultLogData::SetLogProviderCode(Platform channel) {
    SetLogData("I_ChannelType", Find(kChannelCodes, channel, kOtherChannel));
}

// LumBra and KRVWeb both give "3" here, and a store without an entry gives "100".
void OrvaneDefaultLogData::SetPaymentPlatform(StorePlatform store) {
    SetLogData("I_PaymentPlatform", Find(kStoreCodes, store, kOtherStore));
}

// Builds a new object at each call, so callers can add properties of their own without changing
// the shared fields. "EngineVersion" carries the value of "I_GameVersion".
Json OrvaneDefaultLogData::GetApplicationInsightsStaticProperties() {
    Json properties = {{"TitleId", OVUtils::OrvaneSettings().TitleId},
                       {"EngineVersion", GetLogDictData("I_GameVersion")}};
    // Each name is looked up with "I_" in front and sent without it: "PID" gets the value of
    // "I_PID". A name added here therefore needs its field in LogData.
    for (const char* name : {"PID", "PlatformADID", "OS", "CountryCD", "GeoCountryCode", "LanguageCD",
                             "TimeZone", "UserTimeZone", "ConnectIP", "LocalIP", "GameCode", "ChannelType",
                             "PaymentPlatform", "Store", "PackageName"})
        properties[name] = GetLogDictData(std::string("I_") + name);
    return properties;
}

}  // namespace orvane
