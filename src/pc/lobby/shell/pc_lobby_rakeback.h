#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace pc {

// The home view's box with the player's rake-back grade, and how long it has to go.
class PCLobbyRakeback : public engine::Component {
public:
    void Get_RakebackGrade() { mCorUpdateRackbakGradeInfo.Restart(*this, KeepUpToDate()); }

    void OnCreated() override;
    void OnHidden() override { Clear(mCorUpdateRackbakGradeInfo); }

private:
    engine::Routine KeepUpToDate();
    void UpdateRakebackRemainData();

    engine::Ref<engine::Text> _text_RakebackGrade_value, _text_RakebackGradePercent_value,
        _text_RakebackRemainDate;
    engine::Ref<engine::Widget> _go_RakebackRemainDate;
    engine::Ref<engine::Image> _img_RakebackGradePercentGauage_value;
    engine::RoutineSlot mCorUpdateRackbakGradeInfo;
    EXPOSE(PCLobbyRakeback, _text_RakebackGrade_value, _text_RakebackGradePercent_value,
           _text_RakebackRemainDate, _go_RakebackRemainDate, _img_RakebackGradePercentGauage_value)
};

// The largest whole unit of what is left; the last seconds count as a minute.
std::string RakebackTimeText(double seconds_left);

}  // namespace pc
