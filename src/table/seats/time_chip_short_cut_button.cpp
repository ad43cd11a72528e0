/*
 * Shows the number of usable time chips and one of two images, for some or for none. Set names the
 * table and draws; while shown, the button also listens for two delegate events, and either one
 * redraws it through UpdateUI.
 */
#include "table/seats/time_chip_short_cut_button.h"

#include "app/account/account_manager.h"
#include "app/delegate_manager.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace table {

static constexpr app::eDelegateEnum kNews[] = {app::eDelegateEnum::UpdateTimeChipInfo,
                                               app::eDelegateEnum::UpdateTimeChipCurrency};

void TimeChipShortCutButton::Set(int64 gcKey) {
    mGCKey = gcKey;
    UpdateUI();
}

// At a ring table the chips come out of the account.
void TimeChipShortCutButton::UpdateUI() {
    const TablePtr table = TableCommonFuction::GetTableInfo(mGCKey);
    const TimeChipInfo chips = table && table->mTimeChipInfo.mIsSet ? table->mTimeChipInfo : TimeChipInfo{};
    int64 count = chips.mCurCount;
    // The smaller amount counts: 5 chips allowed at the table with 3 in the account show 3.
    if (chips.mType == packets::_e_time_chip_type::ring)
        count = std::min<int64>(
            count, app::AccountManager::Instance()->GetCurrency(packets::_e_currency::time_chip));
    _textCount->SetNumber(count);
    _imageDot->Show(count > 0);
    _imageTime->Show(count < 1);
}

void TimeChipShortCutButton::OnShown() {
    for (const auto news : kNews)
        app::DelegateManager::Instance()->AddListener(news, this, &TimeChipShortCutButton::UpdateUI);
    UpdateUI();
}

void TimeChipShortCutButton::OnHidden() {
    const auto delegates = app::DelegateManager::Instance();
    // The manager may already be gone when the button is hidden; otherwise both listeners must go,
    // as they point to this object.
    if (!delegates) return;
    for (const auto news : kNews) delegates->RemoveListener(news, this, &TimeChipShortCutButton::UpdateUI);
}

}  // namespace table
