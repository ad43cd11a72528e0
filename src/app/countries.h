/*
 * Keeps the countries in one list and lets the preprocessor unfold it three times: into the enum,
 * into the text of the enum's members, and into the table of names. Each unfolding defines a small
 * macro that says what to make of a row, passes it to COUNTRIES as ROW, and removes it afterwards.
 * As all three come from the same rows in the same order, a country's enum value is also its index
 * in the table of names. A new country takes one new row and no other change. COUNTRIES itself
 * stays defined for whoever includes this header.
 */
#pragma once

#include <array>
#include <string_view>

#include "net/packets/core/enumeration.h"

// Every country with the code under which it is stored and sent, and its English name.
#define COUNTRIES(ROW)                              \
    ROW(OO, "Stateless")                            \
    ROW(AF, "Afghanistan")                          \
    ROW(AL, "Albania")                              \
    ROW(DZ, "Algeria")                              \
    ROW(AD, "Andorra")                              \
    ROW(AO, "Angola")                               \
    ROW(AG, "Antigua and Barbuda")                  \
    ROW(AR, "Argentina")                            \
    ROW(AM, "Armenia")                              \
    ROW(AT, "Austria")                              \
    ROW(AU, "Australia")                            \
    ROW(AZ, "Azerbaijan")                           \
    ROW(BS, "Bahamas")                              \
    ROW(BH, "Bahrain")                              \
    ROW(BD, "Bangladesh")                           \
    ROW(BB, "Barbados")                             \
    ROW(BY, "Belarus")                              \
    ROW(BE, "Belgium")                              \
    ROW(BZ, "Belize")                               \
    ROW(BJ, "Benin")                                \
    ROW(BT, "Bhutan")                               \
    ROW(BO, "Bolivia")                              \
    ROW(BA, "Bosnia and Herzegovina")               \
    ROW(BW, "Botswana")                             \
    ROW(BR, "Brazil")                               \
    ROW(BN, "Brunei")                               \
    ROW(BG, "Bulgaria")                             \
    ROW(BF, "Burkina Faso")                         \
    ROW(BI, "Burundi")                              \
    ROW(KH, "Cambodia")                             \
    ROW(CM, "Cameroon")                             \
    ROW(CA, "Canada")                               \
    ROW(CV, "Cape Verde")                           \
    ROW(TD, "Chad")                                 \
    ROW(CL, "Chile")                                \
    ROW(CO, "Colombia")                             \
    ROW(KM, "Comoros")                              \
    ROW(CK, "Cook Islands")                         \
    ROW(CR, "Costa Rica")                           \
    ROW(CI, "Cote d'Ivoire")                        \
    ROW(HR, "Croatia")                              \
    ROW(CU, "Cuba")                                 \
    ROW(CY, "Cyprus")                               \
    ROW(DK, "Denmark")                              \
    ROW(DJ, "Djibouti")                             \
    ROW(DM, "Dominica")                             \
    ROW(TL, "East Timor")                           \
    ROW(EC, "Ecuador")                              \
    ROW(EG, "Egypt")                                \
    ROW(SV, "El Salvador")                          \
    ROW(GQ, "Equatorial Guinea")                    \
    ROW(ER, "Eritrea")                              \
    ROW(EE, "Estonia")                              \
    ROW(ET, "Ethiopia")                             \
    ROW(FJ, "Fiji")                                 \
    ROW(FI, "Finland")                              \
    ROW(FR, "France")                               \
    ROW(GA, "Gabon")                                \
    ROW(GM, "Gambia")                               \
    ROW(GE, "Georgia")                              \
    ROW(DE, "Germany")                              \
    ROW(GH, "Ghana")                                \
    ROW(GR, "Greece")                               \
    ROW(GD, "Grenada")                              \
    ROW(GT, "Guatemala")                            \
    ROW(GN, "Guinea")                               \
    ROW(GW, "Guinea-Bissau")                        \
    ROW(GY, "Guyana")                               \
    ROW(HT, "Haiti")                                \
    ROW(HN, "Honduras")                             \
    ROW(HK, "HongKong")                             \
    ROW(HU, "Hungary")                              \
    ROW(IS, "Iceland")                              \
    ROW(IN, "India")                                \
    ROW(ID, "Indonesia")                            \
    ROW(IR, "Iran")                                 \
    ROW(IQ, "Iraq")                                 \
    ROW(IE, "Ireland")                              \
    ROW(IL, "Israel")                               \
    ROW(IT, "Italy")                                \
    ROW(JM, "Jamaica")                              \
    ROW(JP, "Japan")                                \
    ROW(JO, "Jordan")                               \
    ROW(KZ, "Kazakhstan")                           \
    ROW(KE, "Kenya")                                \
    ROW(KI, "Kiribati")                             \
    ROW(KS, "Kosovo")                               \
    ROW(KW, "Kuwait")                               \
    ROW(KG, "Kyrgyzstan")                           \
    ROW(LA, "Laos")                                 \
    ROW(LV, "Latvia")                               \
    ROW(LB, "Lebanon")                              \
    ROW(LS, "Lesotho")                              \
    ROW(LR, "Liberia")                              \
    ROW(LY, "Libya")                                \
    ROW(LI, "Liechtenstein")                        \
    ROW(LT, "Lithuania")                            \
    ROW(LU, "Luxembourg")                           \
    ROW(MK, "Macedonia")                            \
    ROW(MG, "Madagascar")                           \
    ROW(MY, "Malaysia")                             \
    ROW(MW, "Malawi")                               \
    ROW(MV, "Maldives")                             \
    ROW(ML, "Mali")                                 \
    ROW(MT, "Malta")                                \
    ROW(MH, "Marshall Islands")                     \
    ROW(MR, "Mauritania")                           \
    ROW(MU, "Mauritius")                            \
    ROW(MX, "Mexico")                               \
    ROW(FM, "Micronesia")                           \
    ROW(MD, "Moldova")                              \
    ROW(MC, "Monaco")                               \
    ROW(MN, "Mongolia")                             \
    ROW(ME, "Montenegro")                           \
    ROW(MA, "Morocco")                              \
    ROW(MZ, "Mozambique")                           \
    ROW(MM, "Myanmar")                              \
    ROW(NA, "Namibia")                              \
    ROW(NR, "Nauru")                                \
    ROW(NP, "Nepal")                                \
    ROW(NL, "Netherlands")                          \
    ROW(NZ, "New Zealand")                          \
    ROW(NI, "Nicaragua")                            \
    ROW(NE, "Niger")                                \
    ROW(NG, "Nigeria")                              \
    ROW(NU, "Niue")                                 \
    ROW(NO, "Norway")                               \
    ROW(OM, "Oman")                                 \
    ROW(PK, "Pakistan")                             \
    ROW(PW, "Palau")                                \
    ROW(PA, "Panama")                               \
    ROW(PG, "Papua New Guinea")                     \
    ROW(PY, "Paraguay")                             \
    ROW(PE, "Peru")                                 \
    ROW(PH, "Philippines")                          \
    ROW(PL, "Poland")                               \
    ROW(PT, "Portugal")                             \
    ROW(QA, "Qatar")                                \
    ROW(RO, "Romania")                              \
    ROW(RU, "Russia")                               \
    ROW(RW, "Rwanda")                               \
    ROW(KN, "Saint Kitts and Nevis")                \
    ROW(LC, "Saint Lucia")                          \
    ROW(VC, "Saint Vincent and the Grenadines")     \
    ROW(WS, "Samoa")                                \
    ROW(SM, "San Marino")                           \
    ROW(ST, "Sao Tome and Principe")                \
    ROW(SA, "Saudi Arabia")                         \
    ROW(SN, "Senegal")                              \
    ROW(RS, "Serbia")                               \
    ROW(SC, "Seychelles")                           \
    ROW(SL, "Sierra Leone")                         \
    ROW(SG, "Singapore")                            \
    ROW(SK, "Slovakia")                             \
    ROW(SI, "Slovenia")                             \
    ROW(SB, "Solomon Islands")                      \
    ROW(SO, "Somalia")                              \
    ROW(ZA, "South Africa")                         \
    ROW(KR, "South Korea")                          \
    ROW(SS, "South Sudan")                          \
    ROW(ES, "Spain")                                \
    ROW(LK, "SriLanka")                             \
    ROW(SD, "Sudan")                                \
    ROW(SR, "Suriname")                             \
    ROW(SZ, "Swaziland")                            \
    ROW(SE, "Sweden")                               \
    ROW(CH, "Switzerland")                          \
    ROW(SY, "Syria")                                \
    ROW(TJ, "Tajikistan")                           \
    ROW(TZ, "Tanzania")                             \
    ROW(TH, "Thailand")                             \
    ROW(CF, "The Central African Republic")         \
    ROW(CZ, "The Czech Republic")                   \
    ROW(CD, "The Democratic Republic of the Congo") \
    ROW(DO, "The Dominican Republic")               \
    ROW(CN, "The People's Republic of China")       \
    ROW(TW, "The Republic of China")                \
    ROW(CG, "The Republic of the Congo")            \
    ROW(AE, "The United Arab Emirates")             \
    ROW(GB, "The United Kingdom")                   \
    ROW(US, "The United States")                    \
    ROW(VA, "The Vatican City")                     \
    ROW(TG, "Togo")                                 \
    ROW(TO, "Tonga")                                \
    ROW(TT, "Trinidad and Tobago")                  \
    ROW(TN, "Tunisia")                              \
    ROW(TR, "Turkey")                               \
    ROW(TM, "Turkmenistan")                         \
    ROW(TV, "Tuvalu")                               \
    ROW(UG, "Uganda")                               \
    ROW(UA, "Ukraine")                              \
    ROW(UY, "Uruguay")                              \
    ROW(UZ, "Uzbekistan")                           \
    ROW(VU, "Vanuatu")                              \
    ROW(VE, "Venezuela")                            \
    ROW(VN, "Vietnam")                              \
    ROW(EH, "Western Sahara")                       \
    ROW(YE, "Yemen")                                \
    ROW(ZM, "Zambia")                               \
    ROW(ZW, "Zimbabwe")

namespace app {

// Makes an enumerator of a row and drops the name, which it must still accept because each row
// passes two arguments. The code goes in as a bare word, not as text, so it has to be a valid
// identifier, unique in the list, and not the name of a macro that is defined at this point.
#define COUNTRY_CODE(code, name) code,
// None is fixed at -1 so that the first row gets 0: OO is 0, AF is 1, AL is 2. The last row brings
// its own comma, which is why none stands before Available, and Available, coming after all rows,
// equals their number. The values depend on position alone: a row put between AF and AL would turn
// AL from 2 into 3 and move all that follow. Where numbers rather than codes have been kept
// outside the program, a new row is harmless to them only at the end of the list.
enum class NationalCode { None = -1, COUNTRIES(COUNTRY_CODE) Available };
#undef COUNTRY_CODE

// The # turns the code into text, so AF becomes ", " "AF". The comma stands in front here, unlike
// in COUNTRY_CODE, because the text begins with None, which is written by hand and has no comma
// after it.
#define COUNTRY_MEMBER(code, name) ", " #code
// Spells out the enum's members as they would stand in its declaration: "None = -1, OO, AF, AL"
// and so on to "ZW, Available". Neighbouring string literals are joined when the program is
// compiled, so the result is a single constant text and nothing is built at run time. The
// parameter has no name because its value is not used; its type alone selects this overload. None,
// its value and Available are written out both here and in the enum, and a change to one has to be
// made in the other, or text and values drift apart.
constexpr const char* MembersText(NationalCode) {
    return "None = -1" COUNTRIES(COUNTRY_MEMBER) ", Available";
}
#undef COUNTRY_MEMBER

// Keeps the name and drops the code, the reverse of COUNTRY_CODE. The comma after the last row is
// allowed in an initialiser list.
#define COUNTRY_NAME(code, name) name,
// Sized by Available, the number of rows, so the table has no gap and no spare entry: index 0 is
// "Stateless", index 1 "Afghanistan". The views point at string literals, which live as long as
// the program, so they can be kept and passed on freely. The order is that of the English names,
// not of the codes: GE for Georgia stands before DE for Germany. A search by code therefore can't
// assume sorted codes. Names with an article are filed under it, as "The United Kingdom" is.
inline constexpr std::array<std::string_view, size_t(NationalCode::Available)> kCountryNames{
    COUNTRIES(COUNTRY_NAME)};
#undef COUNTRY_NAME

// Empty for None, Available and whatever is no country.
constexpr std::string_view GetNationalName(NationalCode code) {
    // One comparison covers both ends. None is -1 and becomes the largest size_t, which is not
    // below the size; Available equals the size and fails as well, and so does a number cast to
    // the enum from outside its range. OO passes, so a stateless player reads as "Stateless" and
    // not as an empty name. The index is used only after the test, because operator[] of
    // std::array does no checking of its own.
    return size_t(code) < kCountryNames.size() ? kCountryNames[size_t(code)] : "";
}

}  // namespace app
