#pragma once

#include "engine/lists/list_view.h"

namespace ui {

// Fills a list with copies of a row, to try its layout before there is anything to show.
class LoopList_DummyDataSetter : public engine::Widget {
public:
    void OnFirstRun() override;

private:
    engine::Ref<engine::ListView> loopList_Main;
    std::string row_;  // the name of the template
    int createItemCount = 0;
    EXPOSE(LoopList_DummyDataSetter, loopList_Main, row_, createItemCount)
};

}  // namespace ui
