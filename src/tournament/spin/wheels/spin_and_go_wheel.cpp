/*
 * Plays the wheel of three boards for a table. Set must come before the start, as it stores where
 * each board stops and whom to tell. PlayStartAnimation then leads into StartWheelSpin, which sets
 * the boards rolling, and DoStopWheelSpin stops them one after another, with OnWheelAnimationEnd
 * reporting each. A layout may have fewer boards, and the reports still come. Sounds go through
 * OnSoundEvent, which keeps quiet for a table that is not shown.
 */
#include "tournament/spin/wheels/spin_and_go_wheel.h"

#include <fmt/format.h>

#include "app/sound/sound_manager.h"
#include "table/screen/table_lookups.h"

namespace tournament {
namespace {

constexpr int kWheelStartSound = 25, kWheelStopSound = 26, kWheelSpinSound = 27, kWheelBoardSound = 29;
constexpr int kOffBoardPlayParticle = 0;  // the one event of the boards' clips

// A layout may leave any of the ornaments out.
void ShowOrnament(const engine::Ref<engine::Object>& ornament, bool show) {
    if (ornament) ornament->SetActive(show);
}

void ShowOrnament(const std::vector<engine::Ref<engine::Object>>& ornaments, size_t board, bool show) {
    if (board < ornaments.size()) ShowOrnament(ornaments[board], show);
}

}  // namespace

// Hides the ornaments that an earlier spin may have left on.
void SpinAndGoWheel::OnShown() {
    for (size_t board = 0; board < stops_.size(); ++board) {
        ShowOrnament(_goBoardPlayParticle, board, false);
        ShowOrnament(_goBoardMask, board, false);
    }
    ShowOrnament(_goPinParticle, false);
}

void SpinAndGoWheel::Set(std::array<Stop, 3> stops, OnAnimationCallback onAnimationStart,
                         OnAnimationCallback onAnimationEnd) {
    stops_ = stops;
    _onAnimationStart = std::move(onAnimationStart);
    _onAnimationEnd = std::move(onAnimationEnd);
}

void SpinAndGoWheel::SetJackpotSlotImage(size_t board, int multiple) {
    // A multiple of 100 gives SpinAndGo_xNum_100, and SpinAndGo_xNum_100_Blur for the blurred
    // image.
    const std::string sprite = fmt::format("SpinAndGo_xNum_{}", multiple);
    if (board < _imageJackpotSlot.size()) _imageJackpotSlot[board]->Set("014.ingame", sprite);
    if (board < _imageJackpotSlotBlur.size())
        _imageJackpotSlotBlur[board]->Set("014.ingame", sprite + "_Blur");
}

void SpinAndGoWheel::PlayWaitingAnimation(bool playWaitParticle) {
    _wheelMain->Play("SpinAndGo_Ready_Wait", 0, {}, {}, [this](int sound) { OnSoundEvent(sound); });
    for (size_t board = 0; board < stops_.size(); ++board) PlayBoard(board, "Idle");
    ShowOrnament(_waitParticle, playWaitParticle);
}

void SpinAndGoWheel::PlayStartAnimation() {
    OnSoundEvent(kWheelStartSound);
    const auto spin = [this] {
        // In test mode the chain ends here, so that the spin can be tried as a step of its own.
        if (!_testMode) StartWheelSpin();
    };
    _wheelMain->Play("SpinAndGo_Ready_Start", spin);
}

void SpinAndGoWheel::StartWheelSpin() {
    constexpr float kDegreesOfSlot = 40;
    for (size_t board = 0; board < stops_.size(); ++board) {
        // The stop clips are not chosen by slot, so this turn decides where the board lands: slot
        // 3 lies at 120 degrees.
        if (board < _goBoard.size()) _goBoard[board]->SetRotation(float(stops_[board].slot) * kDegreesOfSlot);
        PlayBoard(board, "Roll");
        // The first board begins to stop at once, so it gets no masks here.
        if (board == 0) continue;
        ShowOrnament(_goBoardMask, board, true);
        ShowOrnament(_goBoardTopMask, board, true);
    }
    OnSoundEvent(kWheelSpinSound);
    // Called once for the whole spin, with 0, while the end is reported for each board.
    if (_onAnimationStart) _onAnimationStart(0);
    mCorDoStopWheelSpin.Restart(*this, DoStopWheelSpin());
}

engine::Routine SpinAndGoWheel::DoStopWheelSpin() {
    // Counted from the board before: the boards begin to stop 0, 4 and 7 seconds after the spin
    // starts.
    constexpr double kSecondsAfterTheOneBefore[] = {0, 4, 3};
    for (size_t board = 0; board < stops_.size(); ++board) {
        if (board > 0) co_await engine::Seconds(kSecondsAfterTheOneBefore[board]);
        ShowOrnament(_goBoardMask, board, false);
        ShowOrnament(_goPinParticle, true);
        ShowOrnament(_goBoardPlayParticle, board, true);
        PlayBoard(board, stops_[board].high ? "Stop_High" : "Stop",
                  [this, board] { OnWheelAnimationEnd(board); });
    }
}

// `onEnd` comes at once for a board that the layout lacks.
void SpinAndGoWheel::PlayBoard(size_t board, const char* clip, std::function<void()> onEnd) {
    if (board >= _board.size()) {
        if (onEnd) onEnd();
        return;
    }
    // Boards count from 1 in the clip names: board 1 with Stop_High plays
    // SpinAndGo_Boder_2_Stop_High.
    const std::string state = fmt::format("SpinAndGo_Boder_{}_{}", board + 1, clip);
    const auto on_event = [this](int index, int event) {
        if (event == kOffBoardPlayParticle) ShowOrnament(_goBoardPlayParticle, size_t(index), false);
    };
    // The first call leaves the listeners. Only the second kind of call reports the end of a missing clip.
    _board[board]->Play(state, int(board), on_event, {}, [this](int sound) { OnSoundEvent(sound); });
    if (onEnd) _board[board]->Play(state, std::move(onEnd));
}

void SpinAndGoWheel::OnWheelAnimationEnd(size_t board) {
    ShowOrnament(_goPinParticle, false);
    // The mask comes back over a board that has stopped, while its top mask goes.
    ShowOrnament(_goBoardMask, board, true);
    ShowOrnament(_goBoardTopMask, board, false);
    OnSoundEvent(kWheelStopSound);
    OnSoundEvent(kWheelBoardSound);
    if (_onAnimationEnd) _onAnimationEnd(int(board));
}

void SpinAndGoWheel::OnSoundEvent(int soundIndex) const {
    if (table::TableCommonFuction::IsShowTable(_gcKey)) app::SoundManager::Instance()->PlaySound(soundIndex);
}

void SpinAndGoWheel::DoTestNextStep() {
    // Goes round three states, so after the value 2 comes 0 again.
    _testState = State((int(_testState) + 1) % 3);
    DoTestStep(_testState);
}

void SpinAndGoWheel::DoTestStep(State state) {
    _testMode = true;
    switch (state) {
        case State::Waiting:
            return PlayWaitingAnimation(true);
        case State::SpinReady:
            return PlayStartAnimation();
        case State::SpinStart:
            return StartWheelSpin();
    }
}

}  // namespace tournament
