/*
 * Leads a pick-and-go table from waiting for players to the drawn prize. _multipleTotal divides
 * the two phases: while it is 0, RefreshUserList keeps the seats and the waiting texts up to date;
 * SetSpin then stores the announced multiple and starts the routine that counts down, opens the
 * box, shows the prize and reports to the server. Fill and OnClosed both stop that routine, so
 * each opening begins with the waiting phase.
 */
#include "tournament/spin/game/pick_and_go_matching_popup.h"

#include "app/account/account_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/players.h"
#include "app/text/term.h"
#include "net/session/send.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "tournament/spin/game/spin_seats.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace tournament {
namespace {

const ui::PopupClass<PickAndGoMatchingPopup> matching_popup_row(ui::PopupType::PickAndGoMatching);

constexpr int kPrizeSound = 30, kHighPrizeSound = 31, kBoxSound = 32, kHighBoxSound = 33;

}  // namespace

void PickAndGoMatchingPopup::OnCreated() {
    TablePopupBase::OnCreated();
    // The cover receives a function to ask rather than a fixed state, so it can follow the table's
    // busy state without being told of changes.
    ui::BusyCover::Attach(*_goWating, [this] { return table::TableCommonFuction::IsTableBusy(mGCKey); });
}

bool PickAndGoMatchingPopup::Fill() {
    NoUseOnAosBack();
    mCorDoStartSpin.Stop();
    // Must be 0 before RefreshUserList runs, which would otherwise take the popup to be in the
    // middle of a pick and leave the waiting texts unset.
    _multipleTotal = 0;
    _textInfo->Set("");
    _aniResultPopup->Stop();
    RefreshUserList();
    _pickbox->SpineSet(int(Number("jackpotMultiple")));
    _pickbox->SetSound([this](int soundIndex) { PlayBoxSound(soundIndex); });
    _pickbox->PlayWaitingAnimation();
    return true;
}

void PickAndGoMatchingPopup::OnClosed() {
    // A routine that outlived the popup would still send the spin request and close the popup once
    // more.
    mCorDoStartSpin.Stop();
    table::TableCommonFuction::ToggleHideUserChips(false, mGCKey);
}

// --- Waiting

// The others stay anonymous until the game begins.
void PickAndGoMatchingPopup::RefreshUserList() {
    const table::TablePtr table = Table();
    if (!table) return;
    const auto slots = SpinSlotsOf(*table);
    // Runs to the end of the shorter list. The lists of empty slots and nicknames are indexed
    // along with the portraits and must be at least as long.
    for (size_t slot = 0; slot < _playerPortrait.size() && slot < slots.size(); ++slot) {
        const bool taken = slots[slot] != nullptr;
        _goEmptyPlayerSlot[slot]->SetActive(!taken);
        _playerPortrait[slot]->GetObject().SetActive(taken);
        _textPlayerNickname[slot]->SetStyle(taken ? "strong" : "spin-waiting");
        _textPlayerNickname[slot]->SetTerm(taken ? "mtt_list_enter" : "krv_wait_joins");
    }
    const bool plays = slots[0] && slots[0]->mIsMySeat;
    // Comes after the loop because it replaces the anonymous text that the loop has just put into
    // slot 0.
    if (plays) DisplayMyPlayer(*slots[0]);
    // Once the multiple is known, the state line belongs to the countdown, and a late refresh must
    // not write over it.
    if (_multipleTotal == 0) {
        // Two players in three slots leave one null, so the table still waits. With no null left
        // it is full, and _goWating disappears even for a seated player.
        const bool waiting = std::ranges::count(slots, nullptr) > 0;
        _goWating->SetActive(waiting && plays);
        _textState->SetTerm(waiting ? "spin_looking" : "spin_table_full");
        if (slots[0]) DisplayTableInfo(*slots[0]);
    }
    // Hides the chips again with each refresh; OnClosed is what brings them back.
    table::TableCommonFuction::ToggleHideUserChips(true, mGCKey);
}

void PickAndGoMatchingPopup::DisplayMyPlayer(const table::SeatInfo& seat) {
    ShowSpinPlayer(*_playerPortrait[0], *seat.mUserInfo);
    _textPlayerNickname[0]->Set(seat.mUserInfo->_nickName);
    app::SetHighlightPlayer_TMP(app::AccountManager::Instance()->userlabel, "#ffffff", _textPlayerNickname[0],
                                _img_mybadge);
}

void PickAndGoMatchingPopup::DisplayTableInfo(const table::SeatInfo& seat) {
    // Table() is used untested, so this may be called only where the table has been found, as
    // RefreshUserList does.
    const std::string buyin = app::DisplayChipUnitText(Table()->mTourBuyinValue, app::MoneyType::Gold);
    const std::string caption = engine::Terms::Text("common_buy-in");
    _textInfo->Set(seat.mIsSngInsurance ? app::FillTerm("krv_png_saferewards", buyin, caption)
                                        : buyin + " " + caption);
}

void PickAndGoMatchingPopup::OnClickCancelRegist() {
    if (table::TableCommonFuction::IsTableBusy(mGCKey)) return;
    // Set before the request goes out, so that a second click finds the table busy and sends
    // nothing. The handling of the reply sets it back.
    table::TableCommonFuction::AwaitSeat(mGCKey, true);
    session::SendTo(mGCKey, packets::P_TGM_PNG_Registration_Cancel_REQ());
}

// --- The pick

void PickAndGoMatchingPopup::SetSpin(const packets::P_TGM_PNG_Spin_INFO& info) {
    if (mCorDoStartSpin.Running()) return;  // a phone that comes back is told once more
    _multipleTotal = info.multiple;
    _goWating->SetActive(false);
    SetStartChips(info.start_chip);
    mCorDoStartSpin.Restart(*this, DoPick(info));
}

// The chips are already entered in the seats here, while the table keeps them hidden until the
// popup closes.
void PickAndGoMatchingPopup::SetStartChips(int64_t chips) {
    if (const table::TablePtr table = Table())
        for (const table::SeatPtr& seat : SpinSlotsOf(*table))
            if (seat) seat->mUserInfo->SetChip(chips);
}

// Takes the info by value, since the routine lives on over many frames and the caller's reference
// may not. Three seconds of countdown, at most about five for the box and 4.2 for the prize make
// roughly 12 seconds at the longest.
engine::Routine PickAndGoMatchingPopup::DoPick(packets::P_TGM_PNG_Spin_INFO info) {
    _aniResultPopup->Stop();
    for (int left = 3; left > 0; --left) {
        _textState->Set(app::FillTerm("krv_pic_strat", left));
        co_await engine::Seconds(1);
    }
    co_await StartSpin();
    // The table receives the result only after the card is out, or it would give the multiple away
    // early.
    ShowSpinOnTable(mGCKey, info.multiple, info.reward);
    co_await DisplayPrize(info.reward);
    if (_pickbox->IsTestMode()) co_return;
    session::SendTo(mGCKey, packets::P_TGM_PNG_Spin_REQ());
    // Comes last because OnClosed stops this very routine, so a step placed after it might not
    // run.
    ClosePopup();
}

// Two other players wait for this, so it goes on even if the box never reports its end.
engine::Routine PickAndGoMatchingPopup::StartSpin() {
    constexpr double kLongestPick = 5;
    _textState->Set("");
    _textInfo->Set("");
    // Cleared before the box starts: without its clip the callback comes at once, and a later
    // reset would wipe out the signal and cost the full waiting time.
    _isResult = false;
    _pickbox->Set(_multipleTotal, [this] { _isResult = true; });
    _pickbox->PlayStartAnimation();
    const engine::Clock& clock = engine::World::Get().clock;
    const double limit = clock.GameTime() + kLongestPick;
    co_await engine::Until([&] { return _isResult || clock.GameTime() > limit; });
}

// Takes 1 + 3 + 0.2 seconds in all. The closing clip has 0.2 seconds before the animator is
// stopped.
engine::Routine PickAndGoMatchingPopup::DisplayPrize(int64_t prize) {
    co_await engine::Seconds(1);
    const bool high = PickAndGoBox::IsHigh(_multipleTotal);
    _textPrize->Set(app::DisplayChipUnitText(prize, app::MoneyType::Gold));
    _aniResultPopup->Play(high ? "SpinAndGo_Roulette_Result_Start_Bravo"
                               : "SpinAndGo_Roulette_Result_Start_Congrats");
    // A high prize is heard from a table in the background too.
    if (high || table::TableCommonFuction::IsShowTable(mGCKey))
        app::SoundManager::Instance()->PlaySound(high ? kHighPrizeSound : kPrizeSound);
    co_await engine::Seconds(3);
    _aniResultPopup->Play("SpinAndGo_Roulette_Result_Close");
    co_await engine::Seconds(0.2);
    _aniResultPopup->Stop();
}

void PickAndGoMatchingPopup::PlayBoxSound(int soundIndex) const {
    if (!table::TableCommonFuction::IsShowTable(mGCKey)) return;
    // Only the box sound has a high version: index 32 becomes 33 at a multiple of 50 and stays 32
    // at 49. Other indexes are played as they come.
    const bool high = soundIndex == kBoxSound && PickAndGoBox::IsHigh(_multipleTotal);
    app::SoundManager::Instance()->PlaySound(high ? kHighBoxSound : soundIndex);
}

}  // namespace tournament
