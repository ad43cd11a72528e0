/*
 * Reveals a table's multiple with a wheel for each seat. Fill sets the waiting state,
 * RefreshUserList follows the seats, and SetSpin starts the routine that spins the wheels, shows
 * their numbers from first to last, tells the server and ends with the prize. Closing the popup
 * stops the routine where it stands, so its later steps are neither shown nor sent.
 */
#include "tournament/spin/wheels/spin_and_go_waiting_popup.h"

#include "app/text/amounts.h"
#include "engine/data/text_pattern.h"
#include "net/session/send.h"
#include "tournament/spin/game/spin_seats.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<SpinAndGoWaitingPopup> spin_waiting_row(ui::PopupType::SpinAndGoWaiting);

// The three wheels have the same slices, each turned by two against the one before.
int SpinAndGoWaitingPopup::GetItemNumberByMultipleValue(int wheelIndex, int multiple, bool isJackpot) {
    constexpr int kJackpot = -1;
    constexpr int kSlices[] = {kJackpot, 5, 25, 3, 100, 1, 10, 50, 2};
    constexpr int kCount = std::size(kSlices);
    // max keeps a multiple of -1 from being taken for the jackpot; it becomes 0, which is no
    // slice.
    const int* slice = std::ranges::find(kSlices, isJackpot ? kJackpot : std::max(multiple, 0));
    if (wheelIndex < 0 || wheelIndex >= int(kSpinSeats) || slice == std::end(kSlices)) return 0;
    // 25 is slice 2 on the first wheel, (2 + 9 - 2) % 9 = 0 on the second and 7 on the third.
    // Adding kCount keeps the sum from going below zero.
    return (int(slice - kSlices) + kCount - 2 * wheelIndex) % kCount;
}

bool SpinAndGoWaitingPopup::Fill() {
    // No slot has this index, so the effects go off.
    Highlight(kSpinSeats);
    for (const auto& text : _textPlayerMultiple) text->Set("");
    for (const auto& mark : _textMultipleX) mark->Hide();
    _goWating->SetActive(true);
    _goResult->SetActive(false);
    RefreshUserList();
    return true;
}

void SpinAndGoWaitingPopup::RefreshUserList() {
    const table::TablePtr table = Table();
    if (!table) return;
    const auto slots = SpinSlotsOf(*table);
    for (size_t slot = 0; slot < _playerPortrait.size() && slot < slots.size(); ++slot) {
        const table::SeatPtr& seat = slots[slot];
        _goEmptyPlayerSlot[slot]->SetActive(!seat);
        _playerPortrait[slot]->GetObject().SetActive(seat != nullptr);
        _textPlayerNickname[slot]->SetTerm(seat ? "krv_common_in_complete" : "krv_wait_joins");
        if (seat) ShowSpinPlayer(*_playerPortrait[slot], *seat->mUserInfo);
        // Only the player's own slot replaces the term with a name; the others keep the term.
        if (seat && slot == 0) _textPlayerNickname[slot]->Set(seat->mUserInfo->_nickName);
    }
}

void SpinAndGoWaitingPopup::OnClickCancelRegist() {
    session::SendTo(mGCKey, packets::P_TGM_PNG_Registration_Cancel_REQ());
}

void SpinAndGoWaitingPopup::SetSpin(const packets::P_TGM_PNG_Spin_INFO& info) {
    mCorDoStartSpin.Restart(*this, DoStartSpin(info));
}

// Takes the packet by value, because the routine goes on after the caller's packet may be gone.
engine::Routine SpinAndGoWaitingPopup::DoStartSpin(packets::P_TGM_PNG_Spin_INFO info) {
    const int multiples[] = {info.seat_no1_multiple, info.seat_no2_multiple, info.seat_no3_multiple};
    const size_t wheels = std::min(_spinWheel.size(), kSpinSeats);
    co_await engine::Seconds(3);
    _goWating->SetActive(false);
    for (size_t i = 0; i < wheels; ++i) {
        _spinWheel[i]->SetItemNumber(GetItemNumberByMultipleValue(int(i), multiples[i], info.is_jackpot));
        _spinWheel[i]->StartWheel(int(i), [](int) {});
    }
    // The wheels turn together, but their numbers come in order; the mark between two slots waits
    // for the second number.
    for (size_t i = 0; i < wheels; ++i) {
        Highlight(i);
        co_await engine::Until([&] { return !_spinWheel[i]->IsSpinning(); });
        _textPlayerMultiple[i]->Set(engine::NumberText(multiples[i], "N0"));
        if (i > 0) _textMultipleX[i - 1]->Show();
    }
    session::SendTo(mGCKey, packets::P_TGM_PNG_Spin_REQ());
    DisplayResult(info);
}

void SpinAndGoWaitingPopup::Highlight(size_t slot) {
    for (size_t i = 0; i < _goActiveEffectImage.size(); ++i) _goActiveEffectImage[i]->SetActive(i == slot);
}

void SpinAndGoWaitingPopup::DisplayResult(const packets::P_TGM_PNG_Spin_INFO& info) {
    _textTotalMultipleValue->Set(info.is_jackpot ? "Jackpot !!" : engine::NumberText(info.multiple, "N0"));
    _textPrize->Set(app::DisplayChipUnitText(info.reward, app::MoneyType::Gold));
    _goResult->SetActive(true);
    // Shrunk to nothing first, so that the next animation grows from there, a little past full
    // size and back.
    engine::Animate(*_goResult, engine::Tween::Scale(0), {});
    engine::Animate(*_goResult, engine::Tween::Scale(1), {.seconds = 0.25, .ease = engine::Ease::OutBack});
    ShowSpinOnTable(mGCKey, info.multiple, info.reward);
}

}  // namespace tournament
