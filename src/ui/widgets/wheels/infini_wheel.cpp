/*
 * Turns a snapping list into a wheel: rows are made from itemData, and the one nearest the middle
 * is the selection. Row numbers are not choice numbers; ChoiceOf translates them, by wrapping on
 * an endless wheel and by taking off the leading blanks on one with ends. Turning by hand and
 * Select both end in ValueChange, while SetData stays silent.
 */
#include "ui/widgets/wheels/infini_wheel.h"

#include "app/sound/sound_manager.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/ui/alpha_group.h"

namespace ui {

using engine::Object;
using engine::Ref;

namespace {

constexpr float kPlaceHeight = 56;
constexpr int kClickSound = 0;

// The second remainder is for negative numbers, since C++ keeps their sign: -1 of 12 gives -1,
// then 11.
int Wrap(int index, int count) { return count > 0 ? (index % count + count) % count : -1; }

}  // namespace

void WheelItem::Init(std::string_view text, int index) {
    ItemText->Set(text);
    index_ = index;
}

InfiniWheel::InfiniWheel() {
    bar_ = false;
    SetSnaps(true);
    NearestChanged.Add(this, &InfiniWheel::Turn);
}

void InfiniWheel::OnFilled() {
    ListView::OnFilled();
    if (itemCount % 2 != 0) return;
    engine::LogWarning("Warning: itemCount can not be even. Changing it to {}", ++itemCount);
}

void InfiniWheel::SetData(std::vector<std::string> choices) {
    // Only while there are no choices; later calls just exchange the data.
    if (itemData.empty()) Init(0, this, &InfiniWheel::MakeRow);
    itemData = std::move(choices);
    const int count = static_cast<int>(itemData.size());
    _curSelection = std::clamp(_curSelection, 0, std::max(0, count - 1));
    // With ends, 12 choices and 5 places make 12 + 2 * 2 = 16 rows.
    SetCount(count == 0 ? 0 : endless_ ? -1 : count + 2 * Blanks(), true, true);
    Centre();
}

void InfiniWheel::Select(int index) {
    if (itemData.empty()) return;
    // Set before centring, so that Turn finds no change for this row and the report below stays
    // the only one.
    _curSelection = Wrap(index, static_cast<int>(itemData.size()));
    Centre();
    ValueChange.Raise(_curSelection);
}

std::string InfiniWheel::CurrentValue() const {
    return itemData.empty() ? "" : itemData[static_cast<size_t>(_curSelection)];
}

// --- Rows

int InfiniWheel::ChoiceOf(int row) const {
    const int count = static_cast<int>(itemData.size());
    if (endless_) return Wrap(row, count);
    const int index = row - Blanks();
    return index >= 0 && index < count ? index : -1;
}

Ref<Object> InfiniWheel::MakeRow(ListView& list, int row) {
    const Ref<Object> place = list.NewRow("WheelItem");
    const int index = ChoiceOf(row);
    place->Get<WheelItem>()->Init(index < 0 ? "" : itemData[static_cast<size_t>(index)], index);
    return place;
}

// Another row has come to the middle.
void InfiniWheel::Turn(int row) {
    const int index = ChoiceOf(row);
    // A blank row leaves the selection alone, and a row with the same choice makes neither sound
    // nor report.
    if (index < 0 || std::exchange(_curSelection, index) == index) return;
    app::SoundManager::Instance()->PlaySound(kClickSound);
    ValueChange.Raise(index);
}

void InfiniWheel::Centre() {
    // With ends and 5 places, choice 0 lies in row 2.
    SnapTo(_curSelection + Blanks());
    FinishSnap();
}

void InfiniWheel::OnShown() {
    ListView::OnShown();
    Centre();
}

void InfiniWheel::OnSized() {
    ListView::OnSized();
    Centre();
}

// --- Look

std::optional<engine::Wish> InfiniWheel::WantsHeight(float) {
    const float height = kPlaceHeight * static_cast<float>(itemCount);
    return engine::Wish{height, height};
}

// The further from the middle, the paler.
void InfiniWheel::OnLateFrame() {
    ListView::OnLateFrame();
    for (const Shown& shown : ShownRows()) {
        const float away = std::abs(DistanceFromCentre(shown.index)) / kPlaceHeight;
        // 1 in the middle, 1/2 one place away, 1/5 two places away.
        shown.row->Get<engine::AlphaGroup>()->SetOpacity(1 / (1 + away * away));
    }
}

void InfiniWheel::OnDraw(engine::Canvas& canvas) {
    const engine::Rect area = DrawArea();
    // Drawn before the rows, so that it lies behind the middle one.
    canvas.DrawSurface({area.x, area.Centre().y - kPlaceHeight / 2, area.w, kPlaceHeight},
                       engine::Styles::SurfaceStyle("key"));
    ListView::OnDraw(canvas);
}

bool InfiniWheel::BindEvent(std::string_view event, const Handler& handler) {
    return event == "change" ? BindTo(ValueChange, handler) : ListView::BindEvent(event, handler);
}

}  // namespace ui
