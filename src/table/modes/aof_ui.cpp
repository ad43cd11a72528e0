/*
 * Runs a bingo board of four by four cells at a table, with its prizes, its effects and the button
 * that asks the server for a new board. Show stores the game and the table's key first, since the
 * currency and the requests depend on them. SetBingoCard then takes the server's records into
 * hits_, SetBingo marks the cells from it, and the line checks read hits_ rather than the cells. A
 * board disabled by mIsDisableBingo ignores most calls.
 */
#include "table/modes/aof_ui.h"

#include <algorithm>

#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "net/packets/game/jackpots.h"
#include "net/session/send.h"
#include "table/model/currency.h"
#include "table/modes/jackpot_prize.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using engine::RealSeconds;
using engine::Terms;
using packets::_e_si_no;

// Four cells, each a step after the last: {3, 3} is 3, 6, 9, 12, the diagonal from the top right,
// and {1, 4} is 1, 5, 9, 13, the second column.
struct Line {
    int first, step;
};
// Rows, columns, diagonals.
constexpr Line kLines[] = {{0, 1}, {4, 1}, {8, 1}, {12, 1}, {0, 4}, {1, 4}, {2, 4}, {3, 4}, {0, 5}, {3, 3}};
constexpr const char* STRING_DEFAULT_VALUE = "-";
constexpr double kLongestWay = 5;  // seconds that the server may take to answer
// The name under which the wait for an answer is started and cancelled.
constexpr const char* kResetTimer = "new board";
constexpr int kDrumSound = 57, kCountSound = 58, kPrizeSound = 59;

bool IsFull(const AofUI& board, Line line) {
    return board.CheckLine(line.first, line.first + line.step, line.first + 2 * line.step,
                           line.first + 3 * line.step);
}

MoneyType MoneyOf(_e_si_no game) {
    return game == _e_si_no::HO_AOF_SECOND ? MoneyType::Poker_Chip : MoneyType::Gold;
}

}  // namespace

void AofUI::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::AofJackpotPrizeInfo, this,
                                                &AofUI::OnUpdateQuillpotPrize);
}

MoneyType AofUI::Money() const { return MoneyOf(mSiNumber); }

void AofUI::Show(bool isShow, _e_si_no siNumber, int optionNumber, int64 gcKey, bool isDisableBingo) {
    mGCKey = gcKey;
    mSiNumber = siNumber;
    mGameOptionNumber = optionNumber;
    mIsDisableBingo = isDisableBingo;
    mIsReset = false;  // after a lost link, the new board comes with the table's data
    // Read before SetActive changes it. A board that was already showing keeps its cells and
    // counts when Show is called again.
    const bool wasShown = GetObject().Active();
    GetObject().SetActive(isShow);
    if (!wasShown) InitBingoBoard();
    if (!mIsDisableBingo) RequestJackpotPrizes();
}

// Uses the game and the disabled flag, so Show has to store both before this runs.
void AofUI::InitBingoBoard() {
    _textCount->Set(STRING_DEFAULT_VALUE);
    _textBingoPrize->Set(STRING_DEFAULT_VALUE);
    for (const auto& icon : _img_icon) Currency(Money()).SetIcon(icon);
    textCounter_jackpotPrize->initValue(0);
    textCounter_jackpotPrize->SetForcedChageToStringValue(STRING_DEFAULT_VALUE);
    textCounter_jackpotPrize->GetObject().SetActive(!mIsDisableBingo);
    _objNone_jackpotPrize->SetActive(mIsDisableBingo);
    _objDisable->SetActive(mIsDisableBingo);
    _anieffect->GetObject().SetActive(false);
    for (const auto& cell : _bingoCardList) cell->Init();
    hits_.reset();
    // Until SetBingoCard brings real counts, -1 keeps the reset button looking disabled, as only a
    // reset count of 0 enables it.
    mResetCount = mRemainCount = -1;
    mIsOpenBingo = mIsReset = false;
    _bingopan->SampleEndTime("Close");
    _btnreset->SetTakesInput(false);
    UpdateResetButton();
}

// --- Prizes

void AofUI::OnUpdateQuillpotPrize(const studio::QNVariant& vParam) {
    // The listener is there from creation on, so prizes can arrive while the board is hidden.
    if (!IsActive() || mIsDisableBingo) return;
    if (const auto prize = JackpotPrize(vParam, mSiNumber, mGameOptionNumber))
        textCounter_jackpotPrize->SetValue(*prize / Currency(Money()).Unit());
}

// Sets the text at once, where OnUpdateQuillpotPrize hands the counter a value. A jackpot of 0
// leaves the old text.
void AofUI::SetJackPot(int64 jackpot) {
    if (!mIsDisableBingo && jackpot != 0)
        textCounter_jackpotPrize->SetForcedChageToStringValue(engine::NumberText(jackpot, "#,0"));
}

void AofUI::SetBingoPrize(int64 prize, _e_si_no siNumber) {
    if (prize != 0 && !mIsDisableBingo &&
        (siNumber == _e_si_no::HO_AOF || siNumber == _e_si_no::HO_AOF_SECOND))
        _textBingoPrize->Set(app::DisplayChipUnitText(prize, MoneyOf(siNumber)));
}

void AofUI::PlayAnimationBingoEffect(int64 prize) {
    if (!mIsDisableBingo) celebration_.Restart(*this, CorCelebrate(prize / Currency(Money()).Unit()));
}

// Counted from the start, the drum comes at 0.1 seconds, the number starts at 1.5 with its sound
// at 1.6, the prize sound follows at 2.5, and the effect is hidden at 5. The prize is already in
// display units.
engine::Routine AofUI::CorCelebrate(int64 prize) {
    const auto sounds = app::SoundManager::Instance();
    _anieffect->GetObject().SetActive(true);
    _anieffect->PlayForward("FX_AofUI_BingoEffect_mobile");
    textCounter_bingoPrize->initValue(0);
    textCounter_bingoPrize->SetForcedChageToStringValue("0");
    co_await RealSeconds(0.1);
    sounds->PlaySound(kDrumSound);
    co_await RealSeconds(1.4);
    textCounter_bingoPrize->SetValue(prize);
    co_await RealSeconds(0.1);
    sounds->PlaySound(kCountSound);
    co_await RealSeconds(0.9);
    sounds->PlaySound(kPrizeSound);
    co_await RealSeconds(2.5);
    _anieffect->GetObject().SetActive(false);
}

// --- The cells

void AofUI::SetBingoCard(const std::vector<packets::_s_bingo_board_config>& list, int count, int resetCount,
                         bool isBackEffect) {
    if (mIsDisableBingo) return;
    // An empty list brings new counts only, and the hits stay. Otherwise a cell that the list
    // leaves out counts as not hit.
    if (!list.empty()) hits_.reset();
    for (const auto& record : list) {
        // Checked before the index is made unsigned and used on both hits_ and the cells.
        if (!IsCell(record.bingo_index)) continue;
        const size_t index = size_t(record.bingo_index);
        hits_[index] = record.flag;
        // Without the back effect the hits are only noted, and the cells keep their look until
        // SetBingo or an animation changes it.
        if (!isBackEffect) continue;
        BingoCard& cell = *_bingoCardList[index];
        // A new board starts without the marks of the old one.
        if (cell.GetCardValue() != record.bingo_number || (cell.IsBingo() && !record.flag)) cell.Init();
        cell.DisplayBingoCard(record.bingo_number);
    }
    // Only the text hides a count below 1; the number itself is kept for the check in
    // Click_ResetBtn.
    _textCount->Set(count < 1 ? STRING_DEFAULT_VALUE : std::to_string(count));
    mResetCount = resetCount;
    mRemainCount = count;
    UpdateResetButton();
}

// While a reset is under way, the marks of hits_ aren't shown.
void AofUI::SetBingo() {
    if (mIsReset || mIsDisableBingo) return;
    for (size_t i = 0; i < kCells; ++i) _bingoCardList[i]->SetBingo(hits_[i]);
}

// An index outside the board counts as no hit, so a line that contains one is never full.
bool AofUI::CheckLine(int a, int b, int c, int d) const {
    const auto hit = [this](int index) { return IsCell(index) && hits_[size_t(index)]; };
    return hit(a) && hit(b) && hit(c) && hit(d);
}

bool AofUI::IsBingo() const {
    return std::any_of(std::begin(kLines), std::end(kLines),
                       [this](Line line) { return IsFull(*this, line); });
}

// Full lines run their effects side by side, so a cell where two of them cross is played by both.
void AofUI::SetBingoEff() {
    for (const Line line : kLines)
        if (!mIsReset && IsFull(*this, line)) Start(CorLineEffect(line.first, line.step));
}

// Two waves along the line, each of 4 x 0.05 seconds and a pause of 0.3, make one second in all.
engine::Routine AofUI::CorLineEffect(int first, int step) {
    for (int wave = 0; wave < 2; ++wave) {
        for (int k = 0; k < 4; ++k) {
            // Asked again at each step, because a new board may have replaced the hits during the
            // waits.
            if (hits_[size_t(first + k * step)])
                _bingoCardList[size_t(first + k * step)]->PlayAnimationBingoCom();
            co_await RealSeconds(0.05);
        }
        co_await RealSeconds(0.3);
    }
}

void AofUI::PlayAnimationHit(int index) {
    if (IsLive(index)) _bingoCardList[size_t(index)]->PlayAnimationHit();
}

void AofUI::PlayAnimationNoHit(int index) {
    if (IsLive(index)) _bingoCardList[size_t(index)]->PlayAnimationNoHit();
}

void AofUI::PlayAnimationBingo(int index) {
    if (IsLive(index)) _bingoCardList[size_t(index)]->PlayAnimationBingo();
}

// Needs only a valid index, while the animations above ask IsLive.
void AofUI::SetHighlight(int index, bool isOn) {
    if (IsCell(index)) _bingoCardList[size_t(index)]->SetHighlight(isOn);
}

void AofUI::DisableAllHighlight() {
    for (int i = 0; i < int(kCells); ++i) PlayAnimationNoHit(i);
}

void AofUI::DisableAllBingo() {
    for (const auto& cell : _bingoCardList) cell->ClearBingo();
}

// --- The board

void AofUI::PlayAnimationBingoPanOpen() { Open(mIsOpenBingo ? "Shuffle" : "Open"); }

void AofUI::PlayAnimationBingoPanshuffle() { Open("Shuffle"); }

// Sets mIsOpenBingo, so after the first opening PlayAnimationBingoPanOpen plays "Shuffle" until
// the board is closed.
void AofUI::Open(const char* clip) {
    if (mIsReset || mIsDisableBingo) return;
    _bingopan->PlayForward(clip);
    mIsOpenBingo = true;
    _btnreset->SetTakesInput(true);
    UpdateResetButton();
}

void AofUI::PlayAnimationBingoPanClose() {
    if (mIsDisableBingo) return;
    // The clip plays only if the board was open, so closing twice doesn't repeat it. Hits and
    // counts stay for the next opening.
    if (std::exchange(mIsOpenBingo, false)) _bingopan->PlayForward("Close");
    _textCount->Set(STRING_DEFAULT_VALUE);
    _btnreset->SetTakesInput(false);
    UpdateResetButton();
}

// While it only looks disabled, a press tells the player why.
void AofUI::UpdateResetButton() { _btnreset->SetDisabledLook(mResetCount != 0 || !mIsOpenBingo); }

void AofUI::Click_ResetBtn() {
    if (!mIsOpenBingo || mIsDisableBingo) return;
    const auto popups = ui::PopupManager::Instance();
    // A reset count other than 0 is the first reason to refuse, and the toast names that number.
    // After it, fewer than 2 remaining refuse as well: 1 is turned down, 2 leads to the question.
    if (mResetCount != 0)
        return popups->ShowToastPopup(app::FillTerm("sys_notices_bingos", mResetCount), 2.5,
                                      app::Toast::Icon::Fail);
    if (mRemainCount < 2)
        return popups->ShowToastPopup(Terms::Text("sys_notices_two"), 3.5, app::Toast::Icon::Fail);
    popups->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
                           ui::Answer(this, &AofUI::OnConfirmSend), app::Say("sys_notices_thr"));
}

void AofUI::OnConfirmSend(int button) {
    // Asked again, since the board may have been hidden or disabled while the box was open.
    if (button != ui::MessageBoxPopup::Yes || mIsDisableBingo || !IsActive()) return;
    session::SendTo(mGCKey, packets::P_Bingo_Board_Reset_REQ{});
    // Blocks a second request while the first is on its way. If nothing else ends the wait, the
    // timer gives the button back after 5 real seconds.
    _btnreset->SetTakesInput(false);
    After(
        kLongestWay, [this] { OnResetRefused(); }, engine::CallClock::Real, kResetTimer);
}

// Also ends the wait when called before the timer, which would otherwise run this a second time.
// The button takes presses again only if the board is still open and no reset is under way.
void AofUI::OnResetRefused() {
    CancelCalls(kResetTimer);
    _btnreset->SetTakesInput(mIsOpenBingo && !mIsReset);
}

}  // namespace table
