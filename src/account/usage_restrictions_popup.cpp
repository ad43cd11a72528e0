/*
 * Lists the losses by kind of game, next to the limit that was reached. The amounts come from
 * DataManager's LimitInfo and not from popup parameters, so it has to be stored before the popup
 * is opened.
 */
#include "account/usage_restrictions_popup.h"

#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"

namespace app {
namespace {

const ui::PopupClass<UsageRestrictionsPopup_KRV> usage_restrictions_popup_row(
    ui::PopupType::UsageRestrictionsPopup);

std::string Gold(int64 amount) { return DisplayChipText(amount, MoneyType::Gold); }

}  // namespace

bool UsageRestrictionsPopup_KRV::ShowPopup() {
    // Without LimitInfo the texts keep what they had, and the popup opens all the same.
    if (const auto& info = DataManager::Instance()->LimitInfo) {
        _textContent->Set(FillTerm("krv_regulation_arrival", Gold(info->loss_std)));
        _textNLHMoney->Set(Gold(info->nlh_user_loss));
        _textMTTMoney->Set(Gold(info->mtt_user_loss));
        _textPNGMoney->Set(Gold(info->png_user_loss));
        _textAofMoney->Set(Gold(info->aof_user_loss));
        _textPloMoney->Set(Gold(info->plo_user_loss));
    }
    if (_objPNGMoney) _objPNGMoney->SetActive(true);
    // The amount above is set in either case; the configuration decides only whether its row is
    // seen.
    if (_objAofMoney) _objAofMoney->SetActive(GameConfig::Current().isShowAOF);
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

}  // namespace app
