/*
 * Fills one row of a blind schedule as a level, a break or the end of a day. The texts are set
 * whichever form applies, and the three groups decide which of them are seen.
 */
#include "tournament/info/rows/item_mtt_info_popup_blind.h"

#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/term.h"

namespace tournament {

void Item_mtt_InfoPopup_Blind::Set(const packets::_s_blind& blind, int32 currentLevel, int32 day) {
    // Level 0 outranks break_time, so exactly one group shows.
    const bool pause = blind.level == 0, plays = !pause && !blind.break_time;
    _groupPause->Show(pause);
    _groupBreak->Show(!pause && blind.break_time);
    _groupNormal->Show(plays);

    _textPause->Set(app::FillTerm(day == kLastDay ? "common_tournament_finished" : "krv_day_ends", day));
    const std::string length = app::GetTimeStringMinute(blind.interval, true);
    _textBreakMinute->Set(length);
    _textMinute->Set(length);
    _textLevel->SetNumber(blind.level);
    _textBlinds->Set(app::GetChipsUnit(blind.sb) + " / " + app::GetChipsUnit(blind.bb));
    _textAnte->Set(blind.ante == 0 ? "" : app::GetChipsUnit(blind.ante));

    // A break is not marked, even if it carries the current level's number.
    const bool current = plays && blind.level == currentLevel;
    Paint({_textLevel, _textBlinds, _textAnte, _textMinute}, current ? ink::kOwn : ink::kPlain);
    MarkRow(GetObject(), current);
}

}  // namespace tournament
