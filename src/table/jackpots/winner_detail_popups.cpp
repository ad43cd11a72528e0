/*
 * Turns what a caller knows of a jackpot into a JackpotHandView::Wanted and passes it to the
 * view's Load. Two of the popups read it from their parameter bag, while the PC variant gets the
 * packet as an argument. In all three the base's ShowPopup runs before Load.
 */
#include "table/jackpots/winner_detail_popups.h"

#include "app/game_kind.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/opener.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

using packets::_e_si_no;
using Kind = JackpotHand::Kind;

const ui::PopupClass<AOFJackPotUserDetailPopup> aof_row(ui::PopupType::AOFUserDetail);
const ui::PopupClass<BBJJackPotUserDetailPopup> bad_beat_row(ui::PopupType::BBJUserDetail);

// The result is borrowed from the shared pointer in the bag, so it must not be kept longer than
// that. It is null both for a missing entry and for an empty pointer.
template <class Info>
const Info* InfoIn(const studio::QNVariant& bag) {
    const auto* info = bag.GetObject<std::shared_ptr<const Info>>("info");
    return info ? info->get() : nullptr;
}

// Any table size other than 9 counts as 6, so 8 gives 6 as well.
JackpotHandView::Wanted BadBeatOf(_e_si_no sino, const packets::BBJ_JACKPOT_USER_INFO& info) {
    return {Kind::BadBeat, info.stage,     app::IsTableCurrencyPokerChip(sino), info.max_player == 9 ? 9 : 6,
            info.user_no,  info.table_name};
}

}  // namespace

bool AOFJackPotUserDetailPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    const studio::QNVariant& bag = GetParam();
    if (const auto* info = InfoIn<packets::JACKPOT_USER_INFO>(bag)) {
        const bool pokerChips = app::IsTableCurrencyPokerChip(_e_si_no(bag.GetInt("sino")));
        _view->Load({.kind = Kind::AllInOrFold,
                     .stage = info->stage,
                     .pokerChips = pokerChips,
                     .title = info->table_name});
    } else {
        // Without a packet the bag itself holds the stage and the currency, and the view gets no
        // title.
        _view->Load({Kind::AllInOrFold, bag.GetInt("stage"), ui::ReadInverted(bag, "pokerchip")});
    }
    return true;
}

bool BBJJackPotUserDetailPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    // Without a packet the popup still opens, but nothing is loaded into it.
    if (const auto* info = InfoIn<packets::BBJ_JACKPOT_USER_INFO>(GetParam()))
        _view->Load(BadBeatOf(_e_si_no(GetParam().GetInt("sino")), *info));
    return true;
}

// ClosePopup only deactivates the object, so each showing has to activate it again first. The call
// without arguments is the base's, which the class brings in by its using declaration.
void BBJJackPotUserDetailPopup_PC::ShowPopup(_e_si_no sino, const packets::BBJ_JACKPOT_USER_INFO& info) {
    GetObject().SetActive(true);
    ShowPopup();
    _view->Load(BadBeatOf(sino, info));
}

}  // namespace table
