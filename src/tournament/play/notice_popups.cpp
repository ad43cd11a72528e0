/*
 * Fills two notices that close themselves by a countdown, and registers each under its popup type.
 * Both turn off the back key first.
 */
#include "tournament/play/notice_popups.h"

#include <cmath>

#include "app/text/durations.h"
#include "table/model/table_window.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentStartNoticePopup> start_notice_row(
    ui::PopupType::TournamentStartNotice);
static const ui::PopupClass<TournamentHandForHandPopup> hand_for_hand_row(
    ui::PopupType::TournamentHandForHand);

bool TournamentStartNoticePopup::Fill() {
    NoUseOnAosBack();
    // The table's opening delay comes off the time: 75 seconds with a delay of 5 count from 70.
    // Without a window nothing is taken off.
    const auto seconds =
        double(Number("RemainTime") - (table::Window ? int(table::Window->TableOpenDelay()) : 0));
    const auto draw = [this] {
        // Rounded up, so 0.3 seconds left still reads as 1.
        _textTime->Set(app::GetTimeStringSecond(int(std::ceil(countdown_.Left())), false));
    };
    countdown_.Start(
        seconds, seconds, draw, [this] { ClosePopup(); }, 0.1);
    return true;
}

bool TournamentHandForHandPopup::Fill() {
    constexpr double kSecondsToRead = 2.5;
    NoUseOnAosBack();
    _textMsg->SetTerm("mtt_handforhand_msg");
    _aniPopupShowHide->PlayForward("HandofHand");
    // Nothing shows the time here, so there is no draw step.
    countdown_.Start(kSecondsToRead, kSecondsToRead, {}, [this] { ClosePopup(); });
    return true;
}

}  // namespace tournament
