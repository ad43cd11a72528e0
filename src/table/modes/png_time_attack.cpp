/*
 * Shows a time attack as ready, in progress or complete, from the state that SpinAndGoManager
 * holds. RefreshTimeAttackButton sets the whole look, both when the button is shown and when the
 * SngTimeAttack signal comes. While an attack runs, a routine also rewrites the time that is left
 * every tenth of a second.
 */
#include "table/modes/png_time_attack.h"

#include "app/signal_manager.h"
#include "app/text/durations.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "table/model/table_window.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/time_attack.h"

namespace table {
namespace {

using TimeAttack = tournament::SpinAndGoManager;

float GaugeOf(const TimeAttack& attack) {
    // A completed attack fills the gauge, whatever the points say.
    if (attack._state == TimeAttack::Completed) return 1;
    return tournament::TimeAttackGauge(attack._currentPoint, attack._rankPoint);
}

}  // namespace

void PngTimeAttack::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::SngTimeAttack, this,
                                                &PngTimeAttack::OnUpdateTimeAttakInfo);
    OnLocalize();
}

void PngTimeAttack::OnLocalize() {
    _txTimeAttackReady->SetRich(fmt::format("{}\n<size=20>{}!</size>",
                                            engine::Terms::Text("common_timeattack"),
                                            engine::Terms::Text("common_challenge2")));
}

void PngTimeAttack::OnUpdateTimeAttakInfo(const studio::QNVariant&) {
    // A hidden button can skip this, since OnShown refreshes it.
    if (IsActive()) RefreshTimeAttackButton();
}

void PngTimeAttack::RefreshTimeAttackButton() {
    const TimeAttack& attack = *TimeAttack::Instance();
    const bool running = attack._state == TimeAttack::Running,
               completed = attack._state == TimeAttack::Completed;
    // Leaves before anything is touched, so the last look stays. Without keeps_look_, a state that
    // is none of these three turns all three parts off.
    if (keeps_look_ && !running && !completed && attack._state != TimeAttack::Ready) return;
    _goReady->SetActive(attack._state == TimeAttack::Ready);
    _goProgress->SetActive(running || completed);
    _goComplete->SetActive(completed);
    _txProgressPoint->SetRich(fmt::format("<color=#FFC105>{} / </color><color=#FFFFFF>{} Pts</color>",
                                          TimeAttack::DisplayRankingPoint(attack._currentPoint),
                                          TimeAttack::DisplayRankingPoint(attack._rankPoint)));
    _imgProgressGauge->SetShown(GaugeOf(attack));
    // Stopped in every state that gets here, or an old countdown would write over the 00:00 of a
    // completed attack.
    mCorDoUpdateTimeAttakTime.Stop();
    if (completed) _txProgressTime->Set("00:00");
    if (running) mCorDoUpdateTimeAttakTime.Restart(*this, CorDoUpdateTimeAttakTime());
}

engine::Routine PngTimeAttack::CorDoUpdateTimeAttakTime() {
    for (;;) {
        // Read anew on each pass, so a changed end time is picked up; an empty one leaves the text
        // alone. The loop has no end of its own and relies on the slot to stop it.
        if (const std::string end = TimeAttack::Instance()->_endTime; !end.empty())
            _txProgressTime->Set(app::GetLeftTimeStringByUTCTimeString(end));
        co_await engine::Seconds(0.1);
    }
}

void PngTimeAttack::OnClick() {
    if (Window) return Window->Send_P_TimeAttack_REQ_PC();
    tournament::ShowTimeAttack();
}

}  // namespace table
