/*
 * Fills the three views of a cube grade: the large cube, the step on the way below the cubes, and
 * the row in the table of grades. Each takes one CubeGrade and writes it into its parts. The first
 * two also ask CubeTypeOf how the grade stands to the player, and their look follows from that
 * state.
 */
#include "missions/rakeback/cube_items.h"

#include "app/data_manager.h"
#include "app/text/amounts.h"
#include "app/text/dates.h"
#include "app/text/term.h"
#include "engine/data/text.h"

namespace missions {

using engine::NumberText;

void item_rakeback_myCube::initMyCube(const CubeGrade& info) {
    const auto& own = app::DataManager::Instance()->MyRake_Info;
    const E_RAKEBACK_CUBE_TYPE state = CubeTypeOf(info);
    const bool mine = state == E_RAKEBACK_CUBE_TYPE::MYCUBE, locked = state == E_RAKEBACK_CUBE_TYPE::LOCK;
    _img_box->Set(engine::Sprites::Find("missions", CubePicture(info.box_no)));
    // Set for each state and not only for locked ones, because a row that is used again may still
    // be grey from another grade.
    _img_box->SetGrey(locked);
    _objReceived->SetActive(state == E_RAKEBACK_CUBE_TYPE::RECEIVED);
    _objLock->SetActive(locked);
    _textTitleCubeGrade->SetTerm(mine ? "tresure_cube_my_grade" : "tresure_cube_grade");
    _textCubeGrade->SetTerm(info.box_name);
    _textTitleRewardAmount->SetTerm(locked ? "tresure_pop_sucess_coin" : "tresure_histroy_coin");
    _textRewardAmount->Set(NumberText(CubeReward(info), "#,0"));
    _sliderPoint->SetShown(CubeProgress(info));
    // For a grade that needs 5000, the player's own with 1200 points reads "1,200 / 5,000", a
    // locked one "0 / 5,000" and any other "5,000 / 5,000".
    const int64 points = mine ? own.rake_point : locked ? 0 : info.rake_point;
    _textCP->Set(NumberText(points, "#,0") + " / " + NumberText(info.rake_point, "#,0"));
    for (const auto& part : _goMine) part->SetActive(mine);
    // The dates belong to the player's own cube alone; for the others their texts are left as they
    // were.
    if (!mine) return;
    _textRemainDate->Set(CubeTimeLeft());
    _textBoxOpenDate->Set(app::FillTerm(
        "tresure_open_period", app::ConvertUTCToLocalTime_PC_Renewal(own.end_dt, true, true, false)));
}

void item_rakeback_myCubeSlider::SetMyCubeSilder(const CubeGrade& info) {
    const auto state = CubeTypeOf(info);
    _img_box->Set(engine::Sprites::Find("missions", CubePicture(info.box_no)));
    _img_box->SetGrey(state == E_RAKEBACK_CUBE_TYPE::LOCK);
    _textTitleGrade->SetTerm(info.box_name);
    _textTitleGrade->SetLook(state == E_RAKEBACK_CUBE_TYPE::MYCUBE ? "mine" : "");
    // The state's number is the index, so the order of the objects in the layout must follow the
    // enum. At most one of them is on.
    for (size_t i = 0; i < _typeSlider.size(); ++i) _typeSlider[i]->SetActive(i == size_t(state));
}

void item_rakeback_cuberewardinfo::SetItemRakeBackCubeRewardInfo(const CubeGrade& info) {
    _img_box->Set(engine::Sprites::Find("missions", CubePicture(info.box_no)));
    _textGrade->SetTerm(info.box_name);
    _textCP->Set(NumberText(info.rake_point, "#,0"));
    _textDate->Set(app::FillTerm("common_date_days", info.rake_expday));
    _textPercent->Set(fmt::format("{}%", info.reake_rate));
}

}  // namespace missions
