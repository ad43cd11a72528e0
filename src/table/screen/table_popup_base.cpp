/*
 * Runs the life of a table's popup: opening, a close that counts once, the back key, and a
 * countdown that goes on through a suspension. ShowPopup sets the table's key and marks the popup
 * open before Fill draws it. The ways of closing meet in BeginClose, which stops the countdown and
 * tells only the first caller that the popup was open. The table and the seat are looked up anew
 * at each call, so they can turn null while the popup stands.
 */
#include "table/screen/table_popup_base.h"

#include <cmath>

#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/ui.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/table_popup_controller.h"

namespace table {

bool TablePopupBase::ShowPopup() {
    mGCKey = Number("gcKey");
    TablePopup::ShowPopup();
    // open_ is set after this and before Fill, so a close from inside Fill still counts. If Fill
    // returns false, OnClosed isn't called for it.
    if (!WasAskedFor()) engine::Ui::Get().input.ForgetDeeds();
    open_ = true;
    if (Fill()) return true;
    open_ = false;
    countdown_.Stop();
    return false;
}

bool TablePopupBase::BeginClose() {
    countdown_.Stop();
    return std::exchange(open_, false);
}

bool TablePopupBase::CloseAnswered() {
    // Read before BeginClose stops the countdown: afterwards it would be infinity, and the
    // question would not be kept for asking again.
    const double left = TimeToAnswer();
    if (!BeginClose()) return false;
    if (const auto popups = Controller(); popups && GetPopupType().traits.asks && std::isfinite(left))
        popups->KeepAnswered(GetPopupType(), TablePopupController::kWhole, GetParam(), left);
    TablePopup::ClosePopup();
    return true;
}

void TablePopupBase::ClosePopup() {
    if (CloseAnswered()) OnClosed();
}

void TablePopupBase::ClosePopupImmediate() {
    // The base close below runs even if another close has begun already; only OnClosed is held
    // back then.
    const bool was_open = BeginClose();
    TablePopup::ClosePopupImmediate();
    if (was_open) OnClosed();
}

bool TablePopupBase::IsUseOnAosBack() const {
    return TablePopup::IsUseOnAosBack() || (Window && MustAnswer());
}

void TablePopupBase::OnBackKey() {
    const auto buttons = GetObject().GetAllBelow<engine::Button>();
    const auto no = std::ranges::find(buttons, engine::ButtonRole::Cancel, &engine::Button::Role);
    // A question without a Cancel button closes like any other popup, through OnClosed.
    MustAnswer() && no != buttons.end() ? (*no)->Click() : ClosePopup();
}

double TablePopupBase::TimeToAnswer() const { return countdown_.Running() ? countdown_.Left() : INFINITY; }

void TablePopupBase::OnSuspended() { suspended_at_ = engine::World::Get().clock.UtcTicks(); }

// The clock is read once a frame, so the time after the suspension is known only in the next one.
void TablePopupBase::OnResumed() {
    const int64 since = std::exchange(suspended_at_, 0);
    if (!since) return;
    const auto count_pause = [this, since] {
        // A tick is 100 ns, so 50,000,000 of them skip 5 seconds. A clock that was set back would
        // give a negative span, which counts as 0.
        countdown_.Skip(std::max(0.0, double(engine::World::Get().clock.UtcTicks() - since) / 1e7));
    };
    After(0, count_pause, engine::CallClock::Real);
}

TablePtr TablePopupBase::Table() const { return TableCommonFuction::GetTableInfo(mGCKey); }

SeatPtr TablePopupBase::MySeat() const {
    const TablePtr table = Table();
    return table ? table->GetMySeatInfo() : nullptr;
}

int64 TablePopupBase::MyStack() const {
    const SeatPtr seat = MySeat();
    return seat && seat->mUserInfo ? seat->mUserInfo->_chips + seat->mChipsToCome : 0;
}

engine::Ref<TablePopupController> TablePopupBase::Controller() const {
    return dynamic_cast<TablePopupController*>(GetTablePopupController().Get());
}

int64 TablePopupBase::Number(const char* key, int64 absent) const {
    const int64 number = GetParam().GetLong(key);
    return number == studio::QNVariant::kNoLong ? absent : number;
}

}  // namespace table
