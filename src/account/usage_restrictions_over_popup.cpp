/*
 * Fills the notice about an exceeded loss limit from the opener's two parameters, the amount and
 * the date, and then lets the base class show it. The reset hour in the text is fixed here and
 * doesn't come from the server.
 */
#include "account/usage_restrictions_over_popup.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/dates.h"
#include "ui/popup/popup_class.h"

namespace app {
namespace {

const ui::PopupClass<UsageRestrictionsOverPopup_KRV> usage_restrictions_over_popup_row(
    ui::PopupType::UsageRestrictionsOverPopup);
constexpr int kResetHour = 6;  // when a new day of losses begins

}  // namespace

bool UsageRestrictionsOverPopup_KRV::ShowPopup() {
    const std::string lost = DisplayChipText(GetParam().GetLong("money"), MoneyType::Gold);
    _textContent->Set(FillTerm("krv_regulation_excess_main", lost, kResetHour));
    // A date that can't be read leaves _textTime untouched, and the popup still opens.
    if (const auto end = engine::ReadWallTime(GetParam().GetString("date"))) {
        const engine::DateParts date = engine::PartsOf(*end);
        _textTime->Set(FillTerm("krv_laters", date.month, date.day, engine::DateText(*end, "HH:mm")));
    }
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

}  // namespace app
