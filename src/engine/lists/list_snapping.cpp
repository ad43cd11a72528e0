// How a list comes to rest with a row in the middle of the view.
#include "engine/lists/list_view.h"

namespace engine {

void ListView::SnapTo(int index) {
    if (!HasLine(LineOf(index))) return;
    // Stop also clears an earlier snap, so the new one is set after it.
    Stop();
    snap_ = index;
}

int ListView::NearestTo(float place) const {
    const Line* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const Line& line : lines_) {
        const float distance = std::abs(line.start + line.length / 2 - place);
        if (line.Empty() || distance >= least) continue;
        nearest = &line;
        least = distance;
    }
    return nearest ? nearest->number * Columns() : 0;
}

float ListView::DistanceFromCentre(int index) const {
    if (lines_.empty()) return 0;
    const Line* line = FindLine(index);
    const Line& known = line ? *line : lines_.front();
    const auto lines_between = static_cast<float>(LineOf(index) - known.number);
    return known.start + known.length / 2 - ViewLength() / 2 + lines_between * pitch_;
}

// How far the list can go towards having that row in the middle.
float ListView::WayTo(int index) const {
    // Limited by what is hidden on that side, so the first and last rows may rest off the middle.
    const Hidden hidden = HiddenPart(Upright());
    const float way = DistanceFromCentre(index);
    return way > 0 ? std::min(way, std::max(0.f, hidden.behind))
                   : std::max(way, std::min(0.f, -hidden.before));
}

void ListView::ChooseSnap() {
    const float speed = ForwardSpeed();
    if (lines_.empty() || std::abs(speed) > snap_speed_ || Wheeling()) return;
    // A short flick is enough to go on to the next row.
    const float flick = std::clamp(speed * 0.4f, -0.6f * pitch_, 0.6f * pitch_);
    // With a pitch of 100 and a speed of 200, 80 is cut to 60: just past halfway to the next line.
    const int index = NearestTo(ViewLength() / 2 + flick);
    if (std::abs(WayTo(index)) > 0.5f) SnapTo(index);
}

void ListView::MoveToSnap() {
    constexpr float kRate = 12;  // a second
    const float way = WayTo(*snap_);
    if (std::abs(way) < 1) return FinishSnap();
    // The share that is left shrinks by the same factor each second, whatever the frame rate. A
    // step of 1/60 s covers about 18% of the way.
    MoveContent(Along(way * (1 - std::exp(-kRate * World::Get().clock.RealStep())), Upright()));
}

void ListView::FinishSnap() {
    if (lines_.empty()) return;
    // Read before Stop, which clears snap_.
    const int index = snap_.value_or(Nearest());
    Stop();
    // The place is a guess from the pitch; the move below corrects it by the line's real length.
    if (!FindLine(index)) Build({LineOf(index), (ViewLength() - pitch_) / 2}, false);
    MoveContent(Along(WayTo(index), Upright()));
    NoticeNearest();
    SnapFinished.Raise(index);
}

void ListView::NoticeNearest() {
    if (!snaps_ || lines_.empty()) return;
    const int now = Nearest();
    // Stored before it is raised. After Init there is no old value, so the first row counts as a
    // change.
    if (std::exchange(nearest_, now) != now) NearestChanged.Raise(now);
}

}  // namespace engine
