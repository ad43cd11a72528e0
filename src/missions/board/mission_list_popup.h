#pragma once

#include "missions/board/mission_page.h"
#include "ui/popup/base_popup.h"

namespace missions {

// The missions on a phone, a page of the lobby's menu.
class MissionListPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void OnClickBack();

    engine::Ref<MissionPage> _page;
    EXPOSE(MissionListPopup, _page, OnClickBack)
};

}  // namespace missions
