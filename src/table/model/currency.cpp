/*
 * Converts between the amounts of the servers and what the player reads or types, all depending on
 * the type of money. Unit is the factor between the two: Digits divides by it and Read multiplies
 * by it.
 */
#include "table/model/currency.h"

#include <limits>

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/ui_util.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"

namespace table {

using app::MoneyType;

int64_t Currency::Unit() const {
    return money_ == MoneyType::Gold || money_ == MoneyType::Club_Chip ? 100 : 1;
}

std::string Currency::Text(int64_t amount) const { return app::DisplayChipText(amount, money_); }

// The division drops hundredths: 150099 in gold is written "1,500".
std::string Currency::Digits(int64_t amount) const { return engine::FillText("{0:#,##0}", amount / Unit()); }

std::optional<int64_t> Currency::Read(std::string text) const {
    // Lets the output of Digits be read back: "1,500" becomes 1500, and 150000 for gold. A text of
    // only commas and spaces counts as empty.
    std::erase_if(text, [](char c) { return c == ',' || c == ' '; });
    if (text.empty()) return 0;
    const std::optional units = engine::ReadNumber<int64_t>(text);
    // The limit is divided rather than the amount multiplied, so the product below can't overflow.
    if (!units || *units < 0 || *units > std::numeric_limits<int64_t>::max() / Unit()) return {};
    return *units * Unit();
}

const char* Currency::BuyInTerm() const {
    if (money_ == MoneyType::Poker_Chip) return "krv_pokerchip_buyin";
    return money_ == MoneyType::Gold || money_ == MoneyType::Club_Chip ? "krv_coin_buyin" : "";
}

void Currency::SetIcon(engine::Ref<engine::Image> image) const {
    // The empty term marks money without an icon, so both answers come from one place.
    if (*BuyInTerm()) app::UIUtil::SetChipImage(money_, image);
}

int64_t Currency::Balance() const {
    using packets::_e_currency;
    return app::AccountManager::Instance()->GetCurrency(
        money_ == MoneyType::Poker_Chip ? _e_currency::poker_chip : _e_currency::gold);
}

}  // namespace table
