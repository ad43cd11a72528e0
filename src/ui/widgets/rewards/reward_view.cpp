/*
 * Turns a reward into a sign and a text for one row. RewardView::Set hides the row if there is
 * neither a positive count nor a name. Otherwise it looks up the sign in kSigns and takes the text
 * that RewardText chooses by currency.
 */
#include "ui/widgets/rewards/reward_view.h"

#include "app/text/amounts.h"
#include "engine/data/text_pattern.h"
#include "ui/content/atlas_manager.h"

namespace ui {
namespace {

using enum packets::_e_currency;

struct Sign {
    packets::_e_currency currency;
    app::AtlasType atlas;
    const char* sprite;
};
// A currency without a row here, such as coupon or merchandise, gets an empty sprite, and
// RewardView::Set then hides the icon but still shows the text.
constexpr Sign kSigns[] = {
    {gold, app::AtlasType::KRV_100_currency_icons, "icon_coin"},
    {tq_chip, app::AtlasType::KRV_00_common, "icon_red_chip_01"},
    {ticket, app::AtlasType::KRV_00_common, "mission_ticket"},
    {poker_chip_ticket, app::AtlasType::KRV_00_common, "mission_ticket"},
    {jewel, app::AtlasType::KRV_100_currency_icons, "icon_dia"},
    {reword_point, app::AtlasType::KRV_100_currency_icons, "lumbra_cash_icon"},
    {poker_chip, app::AtlasType::KRV_100_currency_icons, "icon_pokerchip"},
};

}  // namespace

std::string RewardText(const Reward& reward) {
    switch (reward.currency) {
        case gold:
            return app::DisplayChipText(reward.count, app::MoneyType::Gold);
        case tq_chip:
            return app::DisplayChipText(reward.count, app::MoneyType::Club_Chip);
        case poker_chip:
            return app::DisplayChipText(reward.count, app::MoneyType::Poker_Chip);
        case ticket:
        case poker_chip_ticket:
        case coupon:
            // The number stays with its X at the end of a line.
            return reward.name + " X\u00A0" + engine::NumberText(reward.count, "#,0");
        case merchandise:
            return reward.name;
        case reword_point:
            // The integer division drops the remainder: a count of 1250 gives 12, and 99 gives 0.
            return engine::NumberText(reward.count / 100, "#,0");
        default:
            return engine::NumberText(reward.count, "#,0");
    }
}

engine::Sprite RewardIcon(packets::_e_currency currency) {
    const auto sign = std::ranges::find(kSigns, currency, &Sign::currency);
    return sign == std::end(kSigns) ? engine::Sprite()
                                    : app::AtlasManager::Instance()->GetSprite(sign->atlas, sign->sprite);
}

void RewardView::Set(const Reward& reward) {
    // A name is enough by itself, so merchandise with a count of 0 still shows. A negative count
    // without a name hides the row as 0 does.
    const bool shown = reward.count > 0 || !reward.name.empty();
    GetObject().SetActive(shown);
    if (!shown) return;
    const engine::Sprite sign = RewardIcon(reward.currency);
    _icon->GetObject().SetActive(!sign.Empty());
    _icon->Set(sign);
    _rewardCount->Set(RewardText(reward));
}

}  // namespace ui
