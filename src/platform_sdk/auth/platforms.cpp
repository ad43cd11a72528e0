#include "platform_sdk/auth/platforms.h"

#include <map>

namespace orvane {
namespace {

// Where a provider and a channel of the same name exist and neither stands here, they belong together.
const std::map<AuthPlatform, Platform> kPlatformOfChannel = {
    {AuthPlatform::Apple, Platform::WebApple},
    {AuthPlatform::GameCenter, Platform::IosGameCenter},
    {AuthPlatform::Line, Platform::LineForVannock},
    {AuthPlatform::LineBiz, Platform::Line}};
const std::map<Platform, AuthPlatform> kProviderOfPlatform = {
    {Platform::IosGameCenter, AuthPlatform::GameCenter},
    {Platform::IosApple, AuthPlatform::Apple},
    {Platform::WebApple, AuthPlatform::Apple},
    {Platform::WebFacebook, AuthPlatform::Facebook},
    {Platform::WebGoogle, AuthPlatform::Google},
    {Platform::LineForVannock, AuthPlatform::Line},
    {Platform::Line, AuthPlatform::LineBiz},
    {Platform::WebLine, AuthPlatform::LineBiz}};

template <class To, class From>
To Convert(const std::map<From, To>& odd, From from) {
    if (const auto found = odd.find(from); found != odd.end()) return found->second;
    for (const auto& [name, number] : packets::MembersOf(MembersText(To{}))) {
        if (name == packets::ToText(from)) return To(number);
    }
    return To::None;
}

}  // namespace

Platform ConvertToPlatform(AuthPlatform provider) { return Convert(kPlatformOfChannel, provider); }
AuthPlatform ConvertToAuthPlatform(Platform channel) { return Convert(kProviderOfPlatform, channel); }

Platform WebChannelOf(Platform channel) {
    switch (channel) {
        case Platform::Google:
            return Platform::WebGoogle;
        case Platform::Facebook:
            return Platform::WebFacebook;
        case Platform::Line:
            return Platform::WebLine;
        case Platform::IosApple:
            return Platform::WebApple;
        default:
            return channel;
    }
}

}  // namespace orvane
