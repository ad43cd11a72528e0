/*
 * Fills the row of one finished tournament and reports a tap with the row's position. The end
 * column holds either a day or a local date, and the prize column an amount, a dash or nothing.
 */
#include "lobby/older/history/history_row.h"

#include "app/text/term.h"
#include "engine/data/dates.h"
#include "lobby/tournament_rows/row_parts.h"

namespace lobby {
namespace {

constexpr int kFirstPausedStep = 6;  // from here on, a tournament stood still at the end of one of its days

std::string EndOf(const PlayedTournament& info) {
    // Step 6 puts 5 into the text and step 9 puts 2; from step 11 on it stays at 0.
    if (info.step_no >= kFirstPausedStep)
        return app::FillTerm("krv_live_history_day_type", std::max(11 - info.step_no, 0));
    const std::optional<engine::UtcTime> end = engine::ReadDate(info.end_date);
    return end ? engine::DateText(engine::ToLocal(*end), "yy/M/d  HH:mm") : "";
}

std::string PrizeOf(const PlayedTournament& info) {
    // _goTicket is shown for these, so no amount stands beside it.
    if (info.ticket_no >= 1) return "";
    return info.total_value > 0
               ? app::DisplayChipPirzeText(info.total_value, app::MoneyType::Gold, false, true)
               : "-";
}

}  // namespace

void Item_MTT_History_NormalInfo::Set_Info(const PlayedTournament& info, int index, bool isSelected,
                                           std::function<void(int)> callback) {
    _index = index;
    _callback = std::move(callback);
    ShowPart(_goOdd, index % 2 != 0);
    // The condition serves as a position: false is 0 and shows _goEnd, true is 1 and shows
    // _goPause.
    ShowOnly({_goEnd, _goPause}, info.step_no >= kFirstPausedStep);
    ShowPart(_goTicket, info.ticket_no >= 1);
    _textTitle->SetText(info.title);
    _textEndDate->Set(EndOf(info));
    _textBuyIn->Set(info.buyin < 1 ? engine::Terms::Text("common_freeroll") : GoldUnitText(info.buyin));
    _textUserCount->Set(std::to_string(info.enroll));
    _textPrize->Set(PrizeOf(info));
    SetSelected(isSelected);
}

void Item_MTT_History_NormalInfo::OnSelectItem() {
    if (const auto select = _callback) select(_index);
}

}  // namespace lobby
