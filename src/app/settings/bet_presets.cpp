/*
 * Turns quick-bet presets into the text of the settings document and back. Write and Read serve
 * both kinds of bet; the public functions at the end name the type that carries an amount and, for
 * writing, its number format. Reading accepts more spellings of a number than writing produces,
 * and a text that fails leaves the caller's preset untouched.
 */
#include "app/settings/bet_presets.h"

#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"

namespace app {
namespace {

// Other versions wrote as the device's language does: "1.250,5". Three digits behind a comma are a group.
std::optional<float> ReadAmount(std::string_view text) {
    // "1.250,5" has two characters from the comma on, so the comma is a decimal one: the whole
    // part loses its dot and 1250.5 is read. "1,250" has four and "1,250.5" has a dot further on,
    // so both are read as grouped numbers.
    const size_t comma = text.rfind(',');
    const bool decimals =
        comma != text.npos && text.find('.', comma) == text.npos && text.size() - comma != 4;
    if (!decimals) return engine::ReadNumber<float>(text, engine::Groups::Allowed);
    std::string whole(text.substr(0, comma));
    std::erase_if(whole, [](char c) { return c != '-' && (c < '0' || c > '9'); });
    return engine::ReadNumber<float>(whole + "." + std::string(text.substr(comma + 1)));
}

// One type carries its amount behind a colon, the others are their names.
template <class Type>
std::string Write(BetPreset<Type> bet, Type with_amount, const char* pattern) {
    const std::string name = packets::ToText(bet.type);
    return bet.type == with_amount ? name + ":" + engine::FillText(pattern, bet.amount) : name;
}

template <class Type>
bool Read(std::string_view text, BetPreset<Type>& bet, Type with_amount) {
    if (text.find(packets::ToText(with_amount)) == text.npos) {
        for (const auto& [name, value] : packets::MembersOf(MembersText(Type{}))) {
            if (name != text) continue;
            // The amount keeps its old value, since it doesn't count for these types.
            bet.type = Type(value);
            return true;
        }
        return false;
    }
    // Without a colon rfind gives npos, and npos + 1 is 0, so the whole text goes to ReadAmount.
    const std::optional<float> amount = ReadAmount(text.substr(text.rfind(':') + 1));
    if (!amount) return false;
    bet = {with_amount, *amount};
    return true;
}

}  // namespace

std::string GetPreFlopBetData(PreFlopBet bet) { return Write(bet, PreFlopBetType::BigBlind, "{0:#,##0.0}"); }
std::string GetPostFlopBetData(PostFlopBet bet) {
    return Write(bet, PostFlopBetType::PercentOfPot, "{0:#,##0}");
}

bool LoadPreFlopBet(std::string_view text, PreFlopBet& bet) {
    return Read(text, bet, PreFlopBetType::BigBlind);
}

bool LoadPostFlopBet(std::string_view text, PostFlopBet& bet, float most_percent) {
    if (!Read(text, bet, PostFlopBetType::PercentOfPot)) return false;
    // With a limit of 100, "PercentOfPot:250" is loaded as 100.
    if (bet.type == PostFlopBetType::PercentOfPot) bet.amount = std::min(bet.amount, most_percent);
    return true;
}

}  // namespace app
