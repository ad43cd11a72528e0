#pragma once
#include <string>
#include <string_view>

namespace orvane {

// The device's language and country.
class OVLocale {
public:
    // Korean and Korea when the device names no known language and country.
    static void Get2LetterISOCodeFromSystemLanguage();
    static const std::string& GetLanguageCode();  // "ko"
    static const std::string& GetCountryCode();   // "KR"
    static std::string GetLocaleCode();           // "ko-KR"
    static std::string ConvertLocaleCode(std::string_view language, std::string_view country);

    // Where the player's address lies. Remembered between runs.
    static std::string GeoCountryCode();
    static void SetGeoCountryCode(const std::string& country);
};

}  // namespace orvane
