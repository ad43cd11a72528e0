/*
 * Dresses a piggy: the symbol's id picks the style and text of the plate, and its visual changes
 * pick the clip of a figure on the symbol's own object. OnCreated finds both and subscribes to the
 * symbol's events; OnShown then clears shade, speed and plate for each new use. Other code reads
 * the current clip and its time to learn whether the piggy is still landing.
 */
#include "slots/machines/1043/piggy_symbol.h"

#include "engine/anim/tween.h"
#include "slots/machines/1043/piggies.h"

namespace slots::machine1043 {

using engine::Tween;

PiggySymbol1043* PiggySymbol1043::Of(const Symbol& symbol) {
    return symbol.GetObject().GetBelow<PiggySymbol1043>(true).Get();
}

void PiggySymbol1043::OnCreated() {
    Component::OnCreated();
    symbol = GetObject().GetAbove<Symbol>();
    // With no symbol above, figure stays null as well, and OnShown takes that as the sign to leave
    // before ShowKind would read the symbol.
    if (!symbol) return;
    figure = symbol->GetObject().Get<engine::Figure>();
    if (!figure) figure = &symbol->GetObject().Add<engine::Figure>();
    figure->SetUp(animations);
    symbol->onIdChange.Add(this, [this](const std::string&) { ShowKind(); });
    symbol->onVisualActivationChange.Add(this, &PiggySymbol1043::SymbolVisualActivationChange);
}

// It comes from a pool, and was another piggy before.
void PiggySymbol1043::OnShown() {
    ResetAllColor();
    if (!figure) return;
    SpeedDown();
    ShowKind();
}

void PiggySymbol1043::ShowKind() {
    constexpr const char* kGrades[] = {"mega", "major", "minor", "mini"};
    const PiggySymbolInfo* const info = FindPiggySymbolInfo(symbol->symbolID);
    if (!info || !info->IsJackpot()) {
        plate->SetStyle(plates + "number");
        return SetDP(info ? info->dp : 0);
    }
    // Grades count from 1, so grade 2 reads entry 1, and the text becomes "MAJOR".
    const std::string grade = kGrades[info->jackpotGrade - 1];
    plate->SetStyle(plates + grade);
    // SetDP hides the plate for 0, so a piggy that was gold before needs it shown again.
    plate->Show();
    std::string name = grade;
    for (char& letter : name) letter = char(letter - 'a' + 'A');
    dpText->Set(name);
}

void PiggySymbol1043::SetDP(int64 dp) {
    plate->Show(dp != 0);
    dpText->Set(dp == 0 ? std::string() : fmt::format("×{}", dp));
}

// --- Motion

void PiggySymbol1043::SymbolVisualActivationChange(Symbol&, SymbolVisualType type, bool activation) {
    using Type = SymbolVisualType;
    if (!activation) return;
    // Etc2 falls through to "Idle", but that is played only to break off the long spin clip; any
    // other clip runs on.
    const char* const clip = type == Type::Hit                             ? "Win"
                             : type == Type::Disable || type == Type::Spin ? "Dim"
                             : type == Type::Etc1                          ? appearAnim.c_str()
                             : type == Type::Etc4                          ? longSpinAnim.c_str()
                             : type == Type::Etc5                          ? "Give"
                             : type == Type::Etc6                          ? "Collect"
                                                                           : "Idle";
    // Etc2 follows another look, which comes to its end first.
    if (type != Type::Etc2 || Body().CurrentClip() == longSpinAnim) Body().Play(clip, type == Type::Etc4);
}

bool PiggySymbol1043::IsAppearing() const {
    return Body().CurrentClip() == appearAnim && Body().ClipTime() < appearSkipableTime;
}

bool PiggySymbol1043::CanLongSpin() const {
    const std::string& now = Body().CurrentClip();
    // With the default times, a piggy 0.35 seconds into its landing may already tremble, while
    // IsAppearing holds the spin until 0.4. One that trembles already answers false, so its clip
    // isn't started anew.
    return now != longSpinAnim && (now != appearAnim || Body().ClipTime() >= appearToLongAbleTime);
}

void PiggySymbol1043::ColorFadeOut(float delay) {
    Animate(*shade, Tween::Fade(1), {.seconds = collectOutDuration, .delay = delay});
}

void PiggySymbol1043::ResetAllColor() {
    if (!shade) return;
    // A fade that still runs or waits out its delay would darken the shade again after the reset.
    Tween::StopAll(*shade);
    shade->SetOpacity(0);
}

}  // namespace slots::machine1043
