#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "app/enums.h"
#include "engine/ui/image.h"

namespace table {

// How the money of a table is shown and typed. Amounts are as servers send them: gold and club chips in
// hundredths, everything else in whole units.
class Currency {
public:
    explicit Currency(app::MoneyType money = app::MoneyType::None) : money_(money) {}

    app::MoneyType Type() const { return money_; }
    // The amount that the player reads as "1".
    int64_t Unit() const;
    std::string Text(int64_t amount) const;    // short: "1.5K"
    std::string Digits(int64_t amount) const;  // whole units: "1,500"
    // The amount that was typed in whole units. An empty text is 0; nothing for one that is no such number.
    std::optional<int64_t> Read(std::string text) const;

    // Money that no account holds has no name and no icon: the image then stays as it is.
    const char* BuyInTerm() const;
    void SetIcon(engine::Ref<engine::Image> image) const;

    // What the player's account holds for such tables: poker chips, or else gold.
    int64_t Balance() const;

private:
    app::MoneyType money_;
};

}  // namespace table
