#pragma once

#include "pc/lobby/sit_and_go/sng_info_section.h"
#include "pc/lobby/tables/table_list_host.h"
#include "tournament/lists/sit_and_go/sng_list_container.h"

namespace pc {

// The screen of sit-and-goes: those that are open or the player's own, and the selected one beside them.
class TableListPage_SitAndGo : public TableListHost {
public:
    void OnPage(const ListFocus& focus) override;
    void UpdatePage() override { _container->UpdateList(); }

    tournament::SNG_ListContainer& GetContainer() const { return *_container; }
    SNG_InfoSection& GetInfoSection() const { return *_infoSection; }

    void OnCreated() override;

private:
    void OnBookmarkChanged();

    engine::Ref<tournament::SNG_ListContainer> _container;
    engine::Ref<SNG_InfoSection> _infoSection;
    EXPOSE(TableListPage_SitAndGo, _container, _infoSection)
};

}  // namespace pc
