#pragma once

#include "engine/lists/swipe_pager.h"
#include "ui/openers/enums.h"
#include "ui/popup/base_popup.h"

namespace tv {

// News and videos on a phone, a page of the lobby's menu. Films, lessons and final tables share the second
// screen.
class NewsAndTVPopup : public ui::InstantiatePopup {
public:
    using E_TAB_TYPE = ui::enums::NewsAndTVPopup::E_TAB_TYPE;
    bool ShowPopup() override;
    void OnCreated() override;

private:
    void OnMoveStarted(int screen);
    void OnMoveEnded(int screen);
    void OnSection(int section);
    void OnClickBack();

    engine::Ref<engine::SwipePager> _pager;
    std::vector<engine::Ref<engine::Object>> _panels;    // by screen
    std::vector<engine::Ref<engine::Toggle>> _sections;  // of the second screen
    std::vector<engine::Ref<engine::Object>> _lists;     // by section
    EXPOSE(NewsAndTVPopup, _pager, _panels, _sections, _lists, OnClickBack)
};

}  // namespace tv
