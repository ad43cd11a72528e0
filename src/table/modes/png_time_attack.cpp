#include "table/modes/png_time_attack.h"

#include <algorithm>

#include "app/signal_manager.h"
#include "app/text/durations.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "table/model/table_window.h"
#include "ui/openers/games.h"

namespace table {
namespace {

constexpr float kLeastGauge = 0.04f;  // so that the first points can be seen

float GaugeOf(const TimeAttack& attack) {
    if (attack.state_ == TimeAttack::Completed) return 1;
    if (attack.currentPoint <= 0 || attack.rankPoint <= 0) return 0;
    return std::clamp(float(attack.currentPoint) / float(attack.rankPoint), kLeastGauge, 1.f);
}

}  // namespace

std::string PngTimeAttack::DisplayRankingPoint(int32 points) {
    const int64 size = std::abs(int64(points));
    const std::string whole = (points < 0 ? "-" : "") + engine::NumberText(size / 100, "N0");
    if (size % 100 == 0) return whole;
    return size % 10 == 0 ? fmt::format("{}.{}", whole, size % 100 / 10)
                          : fmt::format("{}.{:02}", whole, size % 100);
}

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
    if (IsActive()) RefreshTimeAttackButton();
}

void PngTimeAttack::RefreshTimeAttackButton() {
    const TimeAttack attack = CurrentTimeAttack();
    const bool running = attack.state_ == TimeAttack::Running,
               completed = attack.state_ == TimeAttack::Completed;
    if (keeps_look_ && !running && !completed && attack.state_ != TimeAttack::Ready) return;
    _goReady->SetActive(attack.state_ == TimeAttack::Ready);
    _goProgress->SetActive(running || completed);
    _goComplete->SetActive(completed);
    _txProgressPoint->SetRich(fmt::format("<color=#FFC105>{} / </color><color=#FFFFFF>{} Pts</color>",
                                          DisplayRankingPoint(attack.currentPoint),
                                          DisplayRankingPoint(attack.rankPoint)));
    _imgProgressGauge->SetShown(GaugeOf(attack));
    mCorDoUpdateTimeAttakTime.Stop();
    if (completed) _txProgressTime->Set("00:00");
    if (running) mCorDoUpdateTimeAttakTime.Restart(*this, CorDoUpdateTimeAttakTime());
}

engine::Routine PngTimeAttack::CorDoUpdateTimeAttakTime() {
    for (;;) {
        if (const std::string end = CurrentTimeAttack().endTime; !end.empty())
            _txProgressTime->Set(app::GetLeftTimeStringByUTCTimeString(end));
        co_await engine::Seconds(0.1);
    }
}

void PngTimeAttack::OnClick() {
    const int32 state = CurrentTimeAttack().state_;
    if (Window)
        Window->Send_P_TimeAttack_REQ_PC();
    else if (state == TimeAttack::Running || state == TimeAttack::Completed)
        ui::ShowSpinAndGoTimeAttackInfoPopup();
    else
        ui::ShowSpinAndGoTimeAttackListPopup();
}

}  // namespace table
