#pragma once

#include "app/text/amounts.h"
#include "engine/ui/text.h"

namespace table {

// A label with the price of an insurance, in gold.
class InsurancePremium : public engine::Component {
public:
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    void DisplayChips(int64_t amount) { _textChips->Set(app::DisplayChipText(amount, app::MoneyType::Gold)); }

private:
    engine::Ref<engine::Text> _textChips;
    EXPOSE(InsurancePremium, _textChips)
};

}  // namespace table
