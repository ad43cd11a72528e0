/*
 * Puts the question of automatic all-ins to the player, runs the countdown and sends the answer to
 * the server. The answers shown come from the seats, so a click changes nothing on screen until a
 * seat has changed and RefreshUserList runs again. Both the buttons and the end of the countdown
 * go through Answer.
 */
#include "tournament/spin/game/spin_and_go_auto_flip_all_in_popup.h"

#include "app/text/term.h"
#include "net/packets/game/pick_and_go.h"
#include "net/session/send.h"
#include "table/screen/popup_kinds.h"
#include "tournament/spin/game/spin_seats.h"
#include "ui/popup/popup_class.h"

namespace tournament {
namespace {

const ui::PopupClass<SpinAndGoAutoFlipAllInPopup> auto_flip_row(ui::PopupType::SpinAndGoAutoFlipAllIn);

using FlipAnswer = table::SeatInfo::AgreeAllInState;

struct AnswerLook {
    const char *term, *style, *icon;
};
// By FlipAnswer.
constexpr AnswerLook kAnswerLooks[] = {
    {"common_standing", "spin-waiting", nullptr},
    {"common_assent", "spin-agrees", "icon_check"},
    {"common_refusal", "spin-refuses", "icon_x"},
};

}  // namespace

bool SpinAndGoAutoFlipAllInPopup::Fill() {
    // The countdown runs one second longer than it shows. With 5.3 seconds left the text says
    // ceil(4.3) = 5, and during the last second it stays at 0 while the player can still answer.
    constexpr double kShownSeconds = 5, kGrace = 1;
    answered_ = false;
    _textTitle->Set(app::FillTerm("krv_baesu_ex", Number("multiple")));
    RefreshUserList();
    PlayOpenSound();
    const auto draw = [this] {
        const int left = std::max(0, int(std::ceil(countdown_.Left() - kGrace)));
        _textLeftTime->Set(app::FillTerm("common_time_second", left));
    };
    countdown_.Start(
        kShownSeconds + kGrace, kShownSeconds + kGrace, draw, [this] { OnTimeOver(); }, 0.1);
    return true;
}

void SpinAndGoAutoFlipAllInPopup::RefreshUserList() {
    const table::TablePtr table = Table();
    if (!table) return;
    const auto slots = SpinSlotsOf(*table);
    for (size_t slot = 0; slot < _playerPortrait.size() && slot < slots.size(); ++slot) {
        _playerPortrait[slot]->GetObject().SetActive(slots[slot] != nullptr);
        // A filled slot has its user info, because SpinSlotsOf leaves out seats without it.
        if (slots[slot]) ShowSpinPlayer(*_playerPortrait[slot], *slots[slot]->mUserInfo);
        SetResponseText(slot, slots[slot].get());
    }
}

void SpinAndGoAutoFlipAllInPopup::SetResponseText(size_t slot, const table::SeatInfo* seat) {
    // The answer is used as an index, so the rows of kAnswerLooks must keep the order of the enum.
    // An empty slot gets the look of a waiting player.
    const AnswerLook& look = kAnswerLooks[int(seat ? seat->mStateAgreeAllIn : FlipAnswer::Wait)];
    _textPlayerResponse[slot]->SetTerm(look.term);
    _textPlayerResponse[slot]->SetStyle(look.style);
    _imageResponse[slot]->Show(look.icon != nullptr);
    if (look.icon) _imageResponse[slot]->Set("014.ingame", look.icon);
}

void SpinAndGoAutoFlipAllInPopup::OnTimeOver() {
    const table::SeatPtr seat = MySeat();
    // After a click the seat still says Wait until the server repeats the answer. Without
    // answered_, a late agreement would be followed by a refusal.
    if (!answered_ && seat && seat->mStateAgreeAllIn == FlipAnswer::Wait) Answer(false);
}

void SpinAndGoAutoFlipAllInPopup::Answer(bool yes) {
    if (IsClose()) return;
    answered_ = true;
    packets::P_TGM_PNG_AorF_REQ request;
    request.tour_no = int(Number("tour_no"));
    request.table_no = int(Number("table_no"));
    request.yes_or_no = yes;
    session::SendTo(mGCKey, request);
}

}  // namespace tournament
