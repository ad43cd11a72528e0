#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "missions/model/cubes.h"

namespace missions {

// One grade, with what it needs and brings.
class item_rakeback_myCube : public engine::Component {
public:
    void initMyCube(const CubeGrade& info);
    void sizeImg(float scale) { _rect_box->SetScale({scale, scale}); }

private:
    engine::Ref<engine::Object> _rect_box, _objReceived, _objLock;
    std::vector<engine::Ref<engine::Object>> _goMine;  // what only the player's own has
    engine::Ref<engine::Image> _img_box, _sliderPoint;
    engine::Ref<engine::Text> _textTitleCubeGrade, _textCubeGrade, _textTitleRewardAmount, _textRewardAmount,
        _textCP, _textRemainDate, _textBoxOpenDate;
    EXPOSE(item_rakeback_myCube, _rect_box, _objReceived, _objLock, _goMine, _img_box, _sliderPoint,
           _textTitleCubeGrade, _textCubeGrade, _textTitleRewardAmount, _textRewardAmount, _textCP,
           _textRemainDate, _textBoxOpenDate)
};

// A step of the way from the first cube to the last, below the cubes.
class item_rakeback_myCubeSlider : public engine::Component {
public:
    void SetMyCubeSilder(const CubeGrade& info);

private:
    engine::Ref<engine::Image> _img_box;
    engine::Ref<engine::Text> _textTitleGrade;
    std::vector<engine::Ref<engine::Object>> _typeSlider;  // by E_RAKEBACK_CUBE_TYPE
    EXPOSE(item_rakeback_myCubeSlider, _img_box, _textTitleGrade, _typeSlider)
};

// A row of the table of grades.
class item_rakeback_cuberewardinfo : public engine::Component {
public:
    void SetItemRakeBackCubeRewardInfo(const CubeGrade& info);

private:
    engine::Ref<engine::Image> _img_box;
    engine::Ref<engine::Text> _textGrade, _textCP, _textDate, _textPercent;
    EXPOSE(item_rakeback_cuberewardinfo, _img_box, _textGrade, _textCP, _textDate, _textPercent)
};

}  // namespace missions
