#include "devtools/system/time_scale_contents.h"

#include "devtools/frame/developer_tools_viewer.h"
#include "engine/data/numbers.h"
#include "engine/ui/ui.h"

namespace devtools {
namespace {

using engine::Key;

constexpr char TOAST_ID[] = "TimeScaleContentsToastNoti";
constexpr float kTimeScales[] = {30, 10, 5, 3, 2, 1, 0.5f, 0.2f, 0};  // from the fastest down
constexpr float kFastest = kTimeScales[0];

std::string LabelOf(float speed) { return speed >= kFastest ? "MAX" : "x " + engine::ShortestText(speed); }

// Below 1 by tenths, counted as whole numbers: sums of 0.1 stick where single precision rounds them back.
float StepUp(float speed) {
    if (speed < 1) return std::min(std::floor(speed * 10 + 1e-3f) + 1, 10.f) / 10;
    const auto next = std::find_if(std::rbegin(kTimeScales), std::rend(kTimeScales),
                                   [speed](float listed) { return listed > speed; });
    return next == std::rend(kTimeScales) ? speed : *next;
}

float StepDown(float speed) {
    if (speed <= 1) return std::max(std::ceil(speed * 10 - 1e-3f) - 1, 0.f) / 10;
    return *std::find_if(std::begin(kTimeScales), std::end(kTimeScales),
                         [speed](float listed) { return listed < speed; });
}

float SpeedAfter(Key key, float speed) {
    switch (key) {
        case Key::Right:
            return speed < 1 ? 1 : std::max(speed, kFastest);
        case Key::Left:
            return speed > 1 ? 1 : 0;
        case Key::Up:
            return StepUp(speed);
        default:
            return StepDown(speed);
    }
}

float EngineScale() { return engine::World::Get().clock.Scale(); }

}  // namespace

bool TimeScaleContents::PreInitialize() {
    if (!DeveloperToolsContents::PreInitialize()) return false;
    currentTimeScale = EngineScale();
    return true;
}

void TimeScaleContents::Initialize() {
    for (const float speed : kTimeScales)
        items.push_back(
            {speed, DeveloperKey::Make(*itemRoot, LabelOf(speed), [this, speed] { SetValue(speed); })});
}

// Whoever leaves a machine that stands still must find the lobby alive.
void TimeScaleContents::OnDestroyed() { engine::World::Get().clock.SetScale(1); }

void TimeScaleContents::SetActive(bool on) {
    DeveloperToolsContents::SetActive(on);
    if (on) SetValue(EngineScale(), true);
}

void TimeScaleContents::SetValue(float value, bool forceUpdate) {
    if (!forceUpdate && value == currentTimeScale) return;
    currentTimeScale = value;
    engine::World::Get().clock.SetScale(value);
    timeScaleSlider->SetSilent(value);
    timeScaleText->Set(LabelOf(value));
    for (const TimeScaleContentItem& item : items) item.key->SetOn(item.TimeScale == value);
    UpdatePauseAndResumtItem();
    if (!IsOn()) ShowToast();
}

void TimeScaleContents::UpdatePauseAndResumtItem() {
    const bool stands = EngineScale() == 0;
    viewer->SetItemName(DeveloperTools::ITEM_ID_PAUSE_AND_RESUME, stands ? "Resume" : "Pause");
    viewer->SetItemIcon(DeveloperTools::ITEM_ID_PAUSE_AND_RESUME, stands ? IconType::Play : IconType::Pause);
}

void TimeScaleContents::ShowToast() {
    if (!toastView) return;
    viewer->AddToastNotificationView(TOAST_ID, *toastView);
    toastText->Set(LabelOf(currentTimeScale));
    viewer->ShowToastNotificationView(TOAST_ID);
}

void TimeScaleContents::OnFrame() {
    if (IsOn()) UpdateSlider();
    UpdateShortcut();
}

// For slow motion only: its end stands for every speed from 1 on.
void TimeScaleContents::UpdateSlider() {
    const float value = float(timeScaleSlider->Value());
    if (value != currentTimeScale && (value < 1 || currentTimeScale < 1))
        SetValue(float(engine::RoundToEven(value, 2)));
}

void TimeScaleContents::UpdateShortcut() {
    if (IgnoreShortcut() || !AnyShiftKey()) return;
    for (const Key key : {Key::Right, Key::Left, Key::Up, Key::Down})
        if (engine::Ui::Get().input.WentDown(key)) return SetValue(SpeedAfter(key, currentTimeScale));
}

}  // namespace devtools
