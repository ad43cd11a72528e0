/*
 * Holds the code of a few small popups and of the row for a scheduled tournament. The pay-out
 * popup picks one of two widgets by a number among its parameters, the record popup fills its list
 * with empty rows, and the schedule and filter popups are merely registered. A schedule row keeps
 * a copy of its item, so that a click can register for that tournament.
 */
#include "tournament/info/popup/small_popups.h"

#include "app/sound/sound_manager.h"
#include "engine/base/log.h"
#include "engine/data/dates.h"
#include "tournament/model/offer.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

const ui::PopupClass<TournamentPayOutPopup> pay_out_row(ui::PopupType::Tournament_PayOut);
const ui::PopupClass<TournamentSchedulePopup> schedule_row(ui::PopupType::Tournament_Schedule);
const ui::PopupClass<TournamentRecordPopup> record_row(ui::PopupType::Tournament_Record);
const ui::PopupClass<TournamentFilterPopup> filter_row(ui::PopupType::Tournament_Filter);

const ui::PopupSample pay_out_sample("TournamentPayOutPopup", [] { ui::ShowTournamentPayOutPopup(15); });

}  // namespace

bool TournamentPayOutPopup::ShowPopup() {
    // Without the parameter the method returns before it touches the widgets or the base class.
    if (!GetParam().IsExistKey("panel_type")) {
        engine::LogError("MessageBoxPopup: ShowPopup - _vParam is null");
        return false;
    }
    // Only 15 picks the first widget; any other number, 10 or 12 alike, falls to the second.
    const bool fifteen = GetParam().GetInt("panel_type") == 15;
    _goPayOut15->Show(fifteen);
    _goPayOut10->Show(!fifteen);
    return InstantiatePopup::ShowPopup();
}

void gridItem_Schedule::SetItemInfo(const packets::_s_list_info& item) {
    _item = item;
    _textStartTime->Set(
        engine::DateText(engine::ToLocal(engine::FromUnixSeconds(item.time_start)), "MM'/'dd HH:mm"));
    _textPlayer->Set("-");
    _textPrize->Set(item.icon_name);
    _textBuyin->Set(std::to_string(item.buyin));
}

void gridItem_Schedule::OnClickRegister() {
    // A row that was never filled holds no item, so a click on it does nothing.
    if (_item) SendRegistration(OfferOf(*_item, false), 1, false);
}

bool TournamentRecordPopup::ShowPopup() {
    constexpr int kRows = 5, kOpenSound = 14;
    _scroll->Init(kRows, [](engine::ListView& list, int) { return list.NewRow("emptyRecord"); });
    app::SoundManager::Instance()->PlaySound(kOpenSound);
    return InstantiatePopup::ShowPopup();
}

}  // namespace tournament
