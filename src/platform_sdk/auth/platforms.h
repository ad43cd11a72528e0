#pragma once
#include "net/packets/core/enumeration.h"

namespace orvane {

// The provider of a sign-in, as callers and the server's lists name it.
ENUM(AuthPlatform, std::int32_t, None = 0, Google = 1, Apple = 2, Facebook = 3, GameCenter = 4, LumBra = 5,
     Line = 6, Twitter = 7, Email = 8, Device = 9, Guest = 10, LineBiz = 11, Oristel = 12)

// The channel through which the SDK signs in. The same names as above don't always mean the same: see the
// conversions.
ENUM(Platform, std::int32_t, Google = 0, Facebook = 1, Email = 2, Device = 3, IosGameCenter = 4, UserID = 5,
     IosGoogle = 6, IosApple = 7, LumBra = 8, WebFacebook = 10, LineForVannock = 11, WebGoogle = 12,
     WebApple = 13, Twitter = 16, Guest = 17, Line = 18, WebLine = 19, Oristel = 20, None = 99)

// Not the inverse of each other: Apple goes through the web page, and only LineBiz leads to LINE.
Platform ConvertToPlatform(AuthPlatform provider);
AuthPlatform ConvertToAuthPlatform(Platform channel);

// The same provider's page, for devices without its own sign-in. Channels without one stay what they are.
Platform WebChannelOf(Platform channel);

}  // namespace orvane
