#include "platform_sdk/core/ov_locale.h"

#include <fmt/format.h>

#include "engine/platform/device.h"
#include "engine/store/preferences.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/log/default_log_data.h"

namespace orvane {
namespace {

constexpr const char* kGeoCountry = "OrvaneGeoCountryCode";

constexpr std::string_view kLanguages =
    "aa ab ae af ak am an ar as av ay az ba be bg bi bm bn bo br bs ca ce ch co cr cs cu cv cy da de "
    "dv dz ee el en eo es et eu fa ff fi fj fo fr fy ga gd gl gn gu gv ha he hi ho hr ht hu hy hz ia "
    "id ie ig ii ik io is it iu ja jv ka kg ki kj kk kl km kn ko kr ks ku kv kw ky la lb lg li ln lo "
    "lt lu lv mg mh mi mk ml mn mr ms mt my na nb nd ne ng nl nn no nr nv ny oc oj om or os pa pi pl "
    "ps pt qu rm rn ro ru rw sa sc sd se sg si sk sl sm sn so sq sr ss st su sv sw ta te tg th ti tk "
    "tl tn to tr ts tt tw ty ug uk ur uz ve vi vo wa wo xh yi yo za zh zu";
constexpr std::string_view kCountries =
    "AD AE AF AG AI AL AM AO AQ AR AS AT AU AW AX AZ BA BB BD BE BF BG BH BI BJ BL BM BN BO BQ BR BS "
    "BT BV BW BY BZ CA CC CD CF CG CH CI CK CL CM CN CO CR CU CV CW CX CY CZ DE DJ DK DM DO DZ EC EE "
    "EG EH ER ES ET FI FJ FK FM FO FR GA GB GD GE GF GG GH GI GL GM GN GP GQ GR GS GT GU GW GY HK HM "
    "HN HR HT HU ID IE IL IM IN IO IQ IR IS IT JE JM JO JP KE KG KH KI KM KN KP KR KW KY KZ LA LB LC "
    "LI LK LR LS LT LU LV LY MA MC MD ME MF MG MH MK ML MM MN MO MP MQ MR MS MT MU MV MW MX MY MZ NA "
    "NC NE NF NG NI NL NO NP NR NU NZ OM PA PE PF PG PH PK PL PM PN PR PS PT PW PY QA RE RO RS RU RW "
    "SA SB SC SD SE SG SH SI SJ SK SL SM SN SO SR SS ST SV SX SY SZ TC TD TF TG TH TJ TK TL TM TN TO "
    "TR TT TV TW TZ UA UG UM US UY UZ VA VC VE VG VI VN VU WF WS YE YT ZA ZM ZW";

struct Locale {
    std::string language, country, geo_country;
};

bool IsCode(std::string_view code, std::string_view all) {
    return code.size() == 2 && all.find(code) != all.npos;
}

}  // namespace

void OVLocale::Get2LetterISOCodeFromSystemLanguage() {
    const engine::DeviceFacts device = engine::Platform<engine::Device>().Facts();
    Locale& locale = Kept<Locale>();
    const bool known = IsCode(device.language, kLanguages) && IsCode(device.region, kCountries);
    locale.language = known ? device.language : "ko";
    locale.country = known ? device.region : "KR";
    OrvaneDefaultLogData::SetLogData("I_CountryCD", locale.country);
    OrvaneDefaultLogData::SetLogData("I_LanguageCD", locale.language);
}

const std::string& OVLocale::GetLanguageCode() { return Kept<Locale>().language; }
const std::string& OVLocale::GetCountryCode() { return Kept<Locale>().country; }
std::string OVLocale::GetLocaleCode() { return ConvertLocaleCode(GetLanguageCode(), GetCountryCode()); }

std::string OVLocale::ConvertLocaleCode(std::string_view language, std::string_view country) {
    const bool traditional = language == "zh" && country != "CN" && country != "SG";
    return fmt::format("{}-{}", language, traditional ? "TW" : country);
}

std::string OVLocale::GeoCountryCode() {
    const std::string& country = Kept<Locale>().geo_country;
    return country.empty() ? engine::StoredPreferences().GetText(kGeoCountry) : country;
}

void OVLocale::SetGeoCountryCode(const std::string& country) {
    Kept<Locale>().geo_country = country;
    engine::StoredPreferences().SetText(kGeoCountry, country);
}

}  // namespace orvane
