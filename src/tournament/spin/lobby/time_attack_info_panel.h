#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "studio/variant.h"

namespace packets {
struct P_PNG_Time_Attack_Reward_RES;
}

namespace tournament {

// The player's own time attack: reward, clock, points, what each place earns, and a button that restarts it
// or collects the reward.
class TimeAttackInfoPanel : public engine::Component {
public:
    void UpdateInfo();  // shows what is known, and asks the server
    void OnClickButton();
    void ClosePanel() { on_close(); }

    std::function<void()> on_close = [this] { GetObject().SetActive(false); };

    engine::Event<> Restarted;

    void OnCreated() override;

private:
    void OnTimeAttack(const studio::QNVariant&);
    void Refresh();
    void ShowPointsTable();
    void ShowGauge();
    engine::Routine CountDown(int64_t reward);
    void OnReward(const packets::P_PNG_Time_Attack_Reward_RES& reply);

    engine::Ref<engine::Text> _textState, _textDate, _textReward, _textDesc, _textGaugePoint;
    engine::Ref<engine::Image> _sliderTimeAttack, _imageCurrency;
    engine::Ref<engine::Button> _btn_timeAttack;
    // The table's rows, their buy-ins, and three places for each.
    std::vector<engine::Ref<engine::Object>> _pointsRow;
    std::vector<engine::Ref<engine::Text>> _textBuyin, _textPlacePoints;
    std::string button_style_ = "button";  // and that with "-main" while a reward waits
    engine::RoutineSlot countdown_;
    EXPOSE(TimeAttackInfoPanel, _textState, _textDate, _textReward, _textDesc, _textGaugePoint,
           _sliderTimeAttack, _imageCurrency, _btn_timeAttack, _pointsRow, _textBuyin, _textPlacePoints,
           button_style_, OnClickButton, ClosePanel)
};

}  // namespace tournament
