/*
 * Fills a row from a group or from a single table, and passes its taps on. Each form of
 * UpdateInfo() keeps a copy of its record and callback, and later taps work from these copies;
 * title, seats and recommendation mark are drawn by shared helpers. Taps to enter or to see a
 * group's tables must first get past guard_, which is cleared when the row comes to stand for
 * another group or table, while a tap on a single table goes straight to its callback.
 */
#include "lobby/lists/rings/ring_row.h"

#include "app/text/amounts.h"
#include "lobby/lists/hosts/icon_tool_tips.h"
#include "lobby/model/table_entry.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace lobby {
namespace {

constexpr int kRakeMarks = 6;

void Show(engine::Ref<engine::Object> object, bool shown) {
    if (object) object->SetActive(shown);
}

}  // namespace

void RingRow::OnCreated() {
    // The choice arises only in a layout with both buttons, where the select button wins. A layout
    // with just one keeps it as it is.
    if (obj_btn_RndEnter && obj_btn_SelectEnter) {
        obj_btn_RndEnter->SetActive(false);
        obj_btn_SelectEnter->SetActive(true);
    }
    for (const auto& [icon, tip] : {std::pair{icon_splitDeal, RowIcon::TourIcon},
                                    {icon_chipdown, RowIcon::ChipDown},
                                    {icon_timechip, RowIcon::TimeChip},
                                    {icon_badbeatcare, RowIcon::BadBeatCare}})
        if (icon) IconToolTips::Attach(*icon, tip);
    for (const auto& button : {obj_btn_RndEnter, obj_btn_SelectEnter})
        if (button)
            ui::BusyCover::Attach(*button, [this] {
                // Reads the group when the cover asks, not when it is attached, so the answer
                // follows the row as it is filled with other groups.
                return IsUnderWay(
                    session::Wish::AnySeat(_grouplistitem.si_no, _grouplistitem.game_option_No));
            });
}

void RingRow::UpdateInfo(const Group& group, RowOptions options) {
    // A push fills the rows again at any time, also between the two taps of a double one.
    if (group.game_option_No != _grouplistitem.game_option_No) guard_.Clear();
    // Stored after the comparison above, which needs the old number, and before SetLakeIcon() and
    // SetJackpot(), which find the service through it.
    _grouplistitem = group;
    _onClickGroupItem = std::move(options.on_group);
    const Service& service = ServiceOf(group.si_no);

    ShowTitle(group.group_name, options.recommended);
    ShowSeats(group.max_seat);
    _textSB_BB->Set(BlindsText(group));
    _textBuyIn->Set(BuyInText(group));
    _textUserCount->Set(std::to_string(group.group_user_cnt));
    _text_tableCount->Set(std::to_string(group.group_table_cnt));
    if (_img_tableCount) _img_tableCount->Set(service.TableIcon());
    if (img_currency) img_currency->Set(service.CurrencyIcon());
    for (const auto& [icon, shown] : {std::pair{icon_splitDeal, group.is_rit},
                                      {icon_chipdown, group.is_chip_down},
                                      {icon_timechip, group.is_time_chip},
                                      {icon_badbeatcare, group.is_bedbeat_care}})
        if (icon) icon->Show(shown);
    SetLakeIcon(options.rake_icon);
    SetJackpot(app::Calc_jackpot_prize(group.jackpot_prize_rate, options.accumulate_prize));
}

void RingRow::UpdateInfo(const packets::_s_table_view_data& table, bool recommended,
                         std::function<void(const packets::_s_table_view_data&)> on_table) {
    // Must precede the copy below, after which the two numbers would be equal and the guard would
    // never be cleared.
    if (table.table_no != _listitem.table_no) guard_.Clear();
    _listitem = table;
    _onClickTableInfoItem = std::move(on_table);
    const Service& service = ServiceOf(table.si_no);

    ShowTitle(table.table_name, recommended);
    ShowSeats(table.max_user_cnt);
    _textSB_BB->Set(BlindsText(table.sb, table.bb, service.money));
    _textBuyIn->Set(app::DisplayChipUnitText(table.min_buyin, service.money));
    _textUserCount->Set(std::to_string(table.cur_user_cnt));
    if (img_currency) img_currency->Set(service.CurrencyIcon());
    SetLakeIcon(0);
}

void RingRow::ShowTitle(const std::string& name, bool recommended) {
    const Title title = TitleOf(name);
    _textGameType->Set(title.text);
    // Either source is enough: the caller's flag, or what TitleOf() reads from the name.
    Show(obj_Recommend, recommended || title.recommended);
}

void RingRow::ShowSeats(int seats) {
    // All four are set at each fill, so a reused row doesn't keep an old icon. A count such as 8
    // shows none of them.
    Show(_goHeadsUpIcon, seats == 2);
    Show(_go4PlayerIcon, seats == 4);
    Show(_go6PlayerIcon, seats == 6);
    Show(_go9PlayerIcon, seats == 9);
}

void RingRow::SetLakeIcon(int type) {
    if (!img_lakeicon) return;
    // Types 1 to 6 pick icon_flag_1 to icon_flag_6. Any other number, such as the 0 passed for
    // single tables, hides the mark, and so does a service without rake races.
    const bool shown = type >= 1 && type <= kRakeMarks && ServiceOf(_grouplistitem.si_no).HasRakeRaces();
    img_lakeicon->Show(shown);
    if (shown) img_lakeicon->Set("ring-lists", "icon_flag_" + std::to_string(type));
}

void RingRow::SetJackpot(int64_t prize) {
    if (!_textCount_BBJackpot) return;
    if (prize == 0) return _textCount_BBJackpot->SetForcedChageToStringValue("-");
    _textCount_BBJackpot->initValue(0);
    // Poker chips are shown as they come. Other amounts are divided by 100 and the remainder is
    // dropped, so 12345 shows as 123.
    _textCount_BBJackpot->SetValue(ServiceOf(_grouplistitem.si_no).ForPokerChips() ? prize : prize / 100);
}

void RingRow::EnterAtOnce() { EnterGroup(_grouplistitem); }

// With no callback set, the tap does nothing.
void RingRow::ShowTables() {
    // The list may fill this row anew meanwhile.
    if (const auto show = _onClickGroupItem) show(Group(_grouplistitem));
}

void RingRow::OnClickEnter() {
    if (guard_.Take()) Enter();
}

void RingRow::OnClickRandomEnter() {
    if (guard_.Take()) EnterAtOnce();
}

void RingRow::OnClick_TableInfo() {
    if (guard_.Take()) ShowTables();
}

// The counterpart of ShowTables() for a single table: callback and record are copied before the
// call, because a refill during it would replace both.
void RingRow::OnClickTableInfo() {
    if (const auto show = _onClickTableInfoItem) show(packets::_s_table_view_data(_listitem));
}

}  // namespace lobby
