// Amounts, the line of text, and how the bar looks in features.
#include "app/text/term.h"
#include "engine/data/text.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {
namespace {

using engine::Ease;
using engine::Tween;

// Only amounts of ten digits and more are shortened.
const KMBOption kShort{.kiloStartingPoint = 6,
                       .minLength = 3,
                       .ignoreDecimalPointUnderKilos = true,
                       .ignorZeroDecimalPoint = true,
                       .forceKMBUnitIndex = {}};

void FadeTo(engine::AlphaGroup& group, float opacity, double delay, std::function<void()> done = {}) {
    Animate(group, Tween::Fade(opacity),
            {.seconds = 0.3, .delay = delay, .ease = Ease::Linear, .done = std::move(done)});
}

bool IsFreeMode(ReelMode mode) { return mode == ReelMode::Free || mode == ReelMode::RespinOnFree; }

// Works byte by byte, so a letter of several bytes isn't converted as a whole. The casts are
// needed because a negative char passed to toupper or tolower is undefined behaviour.
std::string InCase(std::string text, LetterCase letters) {
    if (letters == LetterCase::None) return text;
    for (char& letter : text)
        letter = char(letters == LetterCase::Upper ? std::toupper(uint8_t(letter))
                                                   : std::tolower(uint8_t(letter)));
    return text;
}

}  // namespace

// --- Amounts

void BottomUI::WriteAmount(engine::Ref<engine::Text> text, int64 coins, float duration, const char* prefix,
                           bool shorten) {
    // A bar may lack some of its texts. Leaving here lets callers such as SetTotalBet write to
    // each of them without asking.
    if (!text) return;
    // The text gets the exchanged amount, while currentTotalWinCoins goes on holding plain coins,
    // so the two needn't be equal.
    SetNumber(*text, SlotMachineUtils::CurrencyExchange(coins),
              {.comma = true,
               .prefix = prefix,
               .countingTime = duration,
               .useKMB = useKMB || shorten,
               .kMBOption = kShort});
}

void BottomUI::SetBalance(int64 value) {
    WriteAmount(balanceText, value, balanceDuration);
    UpdateButtons();  // the highest bet is what the balance allows
}

void BottomUI::SetTotalBet(int64 totalBet) {
    // Between its buttons there is room for nine digits.
    WriteAmount(totalBetText, totalBet, 0, "", true);
    WriteAmount(totalBetFreeText, totalBet, 0, "", true);
}

void BottomUI::SetFreeSpins(int32 current, int32 total) {
    FreeSpinText->Set(fmt::format("{}/{}", current, total));
}

// The opening of a feature doesn't count yet, but its end still does: with IsFreespin and
// IsFreespinStart both set and no respin the answer is false, with IsFreespinEnd set it is true
// whatever the other flags say. Respins count only if their result type is AllSpins.
bool BottomUI::IsInFeature() const {
    const SlotMachineInfo& info = slotMachine->Info();
    const bool respins = info.IsRespinEnd || (info.IsRespin && !info.IsRespinStart);
    return info.IsFreespinEnd || (info.IsFreespin && !info.IsFreespinStart) ||
           (info.CurrentRespinResultType == RespinResultType::AllSpins && respins);
}

void BottomUI::SetCurrentWinCoins(int64 coins, float duration, WinGrade winGrade, bool coinInit) {
    // A shower may still run from the last win, and the early return below would leave it on, so
    // it is stopped before anything else.
    StopWinCoinShowerEffect();
    if (IsInFeature() && coins != 0) {
        SwapCurrentWinVisual(CurrentWinVisualType::Coins);
        // Puts the number back to 0 before the new amount is written, so that the last win isn't
        // left as the number to start from.
        if (coinInit) SetNumber(*currentWinCoins, 0);
        WriteAmount(currentWinCoins, coins, duration, "+ ");
    } else {
        SwapCurrentWinVisual(CurrentWinVisualType::Image);
    }
    // Coins accompany an amount that takes time to count. A zero win or a duration of 0 gives
    // none, and neither do grades other than Mini and Normal. Being in a feature makes no
    // difference here.
    if (coins < 1 || duration <= 0) return;
    if (winGrade == WinGrade::Mini) PlayWinCoinShowerEffect(duration);
    if (winGrade == WinGrade::Normal) PlayWinCoinEffect();
}

void BottomUI::SetTotalWinCoins(int64 coins, float duration) {
    // Must be set before UpdateSummary, which reads it to choose between the machine's summary and
    // an empty line. A line that came through SetSummary has isOwnSummary off and is left as it
    // is.
    showsWin = coins != 0;
    if (isOwnSummary) UpdateSummary();
    // Outside free spins a zero means that the win is over, so it fades away. Within free spins
    // the total goes on being shown, and zero is handled below.
    if (coins == 0 && !slotMachine->Info().IsFreespin) return SwapTotalWinVisual(TotalWinVisualType::Summary);
    SwapTotalWinVisual(TotalWinVisualType::Coins);
    currentTotalWinCoins = coins;
    WriteAmount(totalWinCoins, coins, coins == 0 ? 0 : duration);
    // In the free modes a total of zero is shown as an empty place, as SwapFreespinMode does, so
    // the 0 just written is taken out again.
    if (coins == 0 && !ignoreReelModeEvent && IsFreeMode(slotMachine->CurrentReelMode()))
        totalWinCoins->Clear();
}

// In a feature the win of a spin stands in the place of the word.
void BottomUI::SwapCurrentWinVisual(CurrentWinVisualType type) {
    if (!totalWinImage || !currentWinCoins) return;
    // Fades of an earlier call have to end before the new state is set, or they would go on
    // changing the opacity under it.
    Tween::FinishAll(*totalWinImage);
    Tween::FinishAll(*currentWinCoins);
    const engine::Ref<engine::AlphaGroup> coins = currentWinCoins->GetObject().Get<engine::AlphaGroup>();
    // There is something to fade out only if a number other than 0 is shown. Otherwise the word
    // appears at once, with full opacity.
    const bool fades = type == CurrentWinVisualType::Image && coins && GetNumber(*currentWinCoins) != 0;
    totalWinImage->Show(type == CurrentWinVisualType::Image);
    totalWinImage->SetOpacity(fades ? 0 : 1);
    currentWinCoins->Show(type == CurrentWinVisualType::Coins || fades);
    if (coins) coins->SetOpacity(1);
    if (!fades) return;
    // One after the other: the coins stay for 0.3 seconds and are gone at 0.6, then the word comes
    // in until 0.9. The number goes to 0 at the end, so another call for the word finds nothing
    // left to fade.
    FadeTo(*coins, 0, 0.3, [this] {
        SetNumber(*currentWinCoins, 0);
        currentWinCoins->Hide();
    });
    FadeTo(*totalWinImage, 1, 0.6);
}

// The line of text has a place of its own, so only the number goes back to 0.
void BottomUI::SwapTotalWinVisual(TotalWinVisualType type) {
    if (!winCoinsRoot || !totalWinCoins) return;
    Tween::FinishAll(*winCoinsRoot);
    winCoinsRoot->SetOpacity(1);
    // For coins it is enough to undo a fade that was under way, since SetTotalWinCoins writes the
    // number itself right after this.
    if (type == TotalWinVisualType::Coins) return;
    const auto clear = [this] {
        currentTotalWinCoins = 0;
        WriteAmount(totalWinCoins, 0, 0);
    };
    // Nothing to fade, but clear still runs, because currentTotalWinCoins has to be 0 as well:
    // SwapNormalMode and SwapFreespinMode decide by it.
    if (GetNumber(*totalWinCoins) == 0) return clear();
    // The old total stays for 0.3 seconds, fades for 0.3, and is set to 0 while invisible before
    // the place fades in again. Until then currentTotalWinCoins keeps the old win. The inner
    // function is captured by value, as it outlives this call.
    FadeTo(*winCoinsRoot, 0, 0.3, [this, clear] {
        clear();
        FadeTo(*winCoinsRoot, 1, 0);
    });
}

// --- Coins

void BottomUI::PlayWinCoinEffect() { winCoinEffect->Play(0); }

// Play and Stop have to use the same key, or the looping sound couldn't be found again to end it.
static const std::string kShowerKey = "coin shower";

// The sound of a win is enough where there is one.
void BottomUI::PlayWinCoinShowerEffect(float duration) {
    winCoinShowerEffect->Play(duration);
    const auto sounds = SoundSystem::Get();
    if (sounds && !slotMachine->CurrentWinSound())
        sounds->Play(kShowerKey, SoundSystem::FindClip(coinShowerSFX),
                     {.type = SoundPlayType::Loop, .duration = duration});
    if (winCoinShowerBgEffect) winCoinShowerBgEffect->SetActive(true);
}

// Also called when no shower runs, at the start of each SetCurrentWinCoins.
void BottomUI::StopWinCoinShowerEffect() {
    winCoinShowerEffect->Clear();
    if (const auto sounds = SoundSystem::Get()) sounds->Stop(kShowerKey);
    if (winCoinShowerBgEffect) winCoinShowerBgEffect->SetActive(false);
}

// --- The line of text

// Beside a win nobody is wished luck. What tells of it, such as the line that has won, stays.
void BottomUI::UpdateSummary() {
    if (!slotMachine->updateSummary) return;
    // SetSummary turns isOwnSummary off, so the flag has to be set after it. In the other order
    // the line would no longer follow later wins.
    SetSummary(showsWin ? std::string() : slotMachine->summary);
    isOwnSummary = true;
}

void BottomUI::ForgetWinWords() {
    if (tellsOfWin) UpdateSummary();
}

void BottomUI::SetSummary(std::string summary, bool ignoreLetterCase) {
    isOwnSummary = tellsOfWin = false;
    // A summary that names a term is handed over as that term, and the machine's letter case isn't
    // applied to it.
    if (app::TextOfTerm(summary)) return summaryText->SetTerm(summary);
    summaryText->Set(ignoreLetterCase ? summary : InCase(std::move(summary), slotMachine->summaryLetterCase));
}

void BottomUI::SetSummary(TermText::Words words) {
    isOwnSummary = tellsOfWin = false;
    TermText::Write(*summaryText, std::move(words));
}

void BottomUI::SetSummaryAnimation(SummaryAnimType type) {
    // Without an animator nothing may be queued, as no routine would ever empty the queue.
    if (!summaryAnimator) return;
    summaryAnimQueue.push_back(type);
    // A routine that is still running takes up the new entry by itself; restarting it would cut
    // into its wait between two entries.
    if (!summaryAnimCoroutine.Running()) summaryAnimCoroutine.Restart(*this, SummaryAnimation());
}

engine::Routine BottomUI::SummaryAnimation() {
    while (!summaryAnimQueue.empty()) {
        summaryAnimator->Play(packets::ToText(summaryAnimQueue.front()));
        summaryAnimQueue.pop_front();
        // Gives each entry one frame, not the length of its animation: three queued at once are
        // played in three successive frames.
        co_await engine::NextFrame();
    }
}

// --- Modes

void BottomUI::OnChangeReelModeHandler(ReelMode mode) {
    if (ignoreReelModeEvent) return;
    // Respins on the regular reels get the normal bar too, but keep the win of the spin on show,
    // since the next line asks for Regular alone.
    if (mode == ReelMode::Regular || mode == ReelMode::RespinOnRegular) SwapNormalMode();
    if (mode == ReelMode::Regular) SwapCurrentWinVisual(CurrentWinVisualType::Image);  // the total stays
    if (IsFreeMode(mode)) SwapFreespinMode();
    if (mode == ReelMode::LinkRespin) SwapLinkRespinMode();
    UpdateSummary();  // what it said of a win belongs to reels that are gone
}

// In free spins the counter stands in the place of the bet buttons.
void BottomUI::ShowBetArea(bool free, bool counting) {
    if (freespinRoot) freespinRoot->SetActive(counting);
    // A bar without a separate area for free spins keeps its normal bet area visible even while
    // counting.
    if (betFreeRoot) {
        betFreeRoot->SetActive(counting);
        betRoot->SetActive(!counting);
    }
    // The style follows free and not counting, so link respins get the feature buttons although
    // they show no counter.
    SwapSpinButtonSprites(free ? featureSpinStyle : normalSpinStyle,
                          free ? featureStopStyle : normalStopStyle);
}

void BottomUI::SwapNormalMode() {
    ShowBetArea(false, false);
    SetBetButtonsActive(true);
    if (currentTotalWinCoins == 0) WriteAmount(totalWinCoins, 0, 0);  // after free spins that won nothing
}

void BottomUI::SwapFreespinMode() {
    ShowBetArea(true, showFreespinCounting);
    SetBetButtonsActive(false);
    if (currentTotalWinCoins == 0) totalWinCoins->Clear();  // free spins begin with an empty place
}

void BottomUI::SwapLinkRespinMode() {
    ShowBetArea(true, false);
    // During link respins the bet can be changed only if the bar allows it and the game isn't
    // played with an average total bet.
    SetBetButtonsActive(activeBetOnLinkGame && !slotMachine->Info().HasAverageTotalBet());
}

void BottomUI::SetBetButtonsActive(bool isOn) {
    betUpButton->Show(isOn);
    betDownButton->Show(isOn);
    if (betButtonsRoot) betButtonsRoot->SetActive(isOn);
}

void BottomUI::SwapSpinButtonSprites(const std::string& spinStyle, const std::string& stopStyle) {
    spinButton->SetStyle(spinStyle);
    stopButton->SetStyle(stopStyle);
}

// --- The light that sweeps over an idle spin button

void BottomUI::StartSpinButtonLightAnimation() { StartRoutine("SpinButtonLightAnimation"); }

void BottomUI::PauseSpinButtonLightAnimation() {
    // This hides the light but doesn't end the routine, which shows it again in its next round if
    // the button is enabled and the settings are closed.
    if (spinButtonLightAnim) spinButtonLightAnim->SetActive(false);
}

engine::Routine BottomUI::SpinButtonLightAnimation() {
    co_await engine::Seconds(spinButtonLightAnimStartDelay);
    while (true) {
        if (enableSpinButton && !isSettingOpen) {
            spinButtonLightAnim->SetActive(true);
            // The last sweep left the light enlarged and transparent, so scale and opacity go back
            // to their starting values each round.
            spinButtonLightAnim->SetScale(1);
            const engine::Ref<engine::AlphaGroup> light = spinButtonLightAnim->Get<engine::AlphaGroup>();
            if (light) light->SetOpacity(0.8f);
            Animate(*spinButtonLightAnim, Tween::Scale(1.14f), {.seconds = 0.9, .ease = Ease::OutCubic});
            if (light) Animate(*light, Tween::Fade(0), {.seconds = 0.9});
        }
        // The wait stands outside the condition, so that a round without light also yields;
        // otherwise the loop would spin forever within one frame. It runs alongside the sweep of
        // 0.9 seconds and isn't added to it.
        co_await engine::Seconds(spinButtonLightAnimInterval);
    }
}

// --- The message of auto play

void BottomUI::OpenAutoPlayTooltip(const std::string& message) {
    if (autoPlayTooltip) autoPlayTooltip->Open(message);
}
void BottomUI::CloseAutoPlayTooltip() {
    if (autoPlayTooltip) autoPlayTooltip->Close();
}

}  // namespace slots
