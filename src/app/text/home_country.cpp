/*
 * Guesses a country from the device's language or from the distance between local time and UTC,
 * with US as the answer when a table has no entry.
 */
#include "app/text/home_country.h"

#include "app/text/server_time.h"
#include "engine/platform/device.h"

namespace app {

NationalCode GetNationalCodeBySystemLanguage() {
    using enum NationalCode;
    // Several languages have their country's letters by chance only: "et" is Estonian, ET is Ethiopia.
    static const std::map<std::string_view, NationalCode> kCountries = {
        {"af", ZA}, {"ar", SA}, {"be", BY}, {"bg", BG}, {"bs", HR}, {"ca", ES}, {"cs", CZ},
        {"da", DK}, {"de", DE}, {"el", GR}, {"es", ES}, {"et", EE}, {"fi", FI}, {"fr", FR},
        {"he", IL}, {"hr", HR}, {"hu", HU}, {"id", ID}, {"is", IS}, {"it", IT}, {"ja", JP},
        {"ko", KR}, {"lt", LT}, {"lv", LV}, {"nb", NO}, {"nl", NL}, {"nn", NO}, {"no", NO},
        {"pl", PL}, {"pt", PT}, {"ro", RO}, {"ru", RU}, {"sk", SK}, {"sl", SI}, {"sr", HR},
        {"sv", SE}, {"th", TH}, {"tr", TR}, {"uk", UA}, {"vi", VN}, {"zh", CN}};
    // The key has to match exactly, so a language that comes in another form than these two small
    // letters ends up as US.
    const auto country = kCountries.find(engine::Platform<engine::Device>().Facts().language);
    return country == kCountries.end() ? US : country->second;
}

NationalCode GetNationalCodeByUTCOffset() {
    using enum NationalCode;
    constexpr NationalCode kCountries[] = {VE, BR, BR, PT, GB, DE, ZA, RU, AE,
                                           PK, BD, VN, CN, KR, AU, SB, NZ};
    constexpr int kFirst = -4;  // hours ahead of UTC
    const auto ahead = GetCurrentTime().time_since_epoch() - GetCurrentUTCTime().time_since_epoch();
    // The division drops part hours: UTC+5:30 counts as 5, and 5 - (-4) = 9 is PK. West of -4 the
    // index is negative and wraps to a huge size_t, so the one comparison below catches both ends.
    const size_t index = size_t(ahead / std::chrono::hours(1) - kFirst);
    return index < std::size(kCountries) ? kCountries[index] : US;
}

}  // namespace app
