#pragma once

#include "lobby/model/group_tables.h"
#include "tournament/lists/parts/two_tab_block.h"
#include "tournament/lists/pick_and_go/png_lists.h"

namespace tournament {

// The body of the PC lobby's pick-and-go screen. It fetches the tables of what is selected, and its host
// shows them.
class PNG_ListContainer : public TwoTabBlock {
public:
    struct Tables {
        const lobby::TableInfos& infos;
        int64 buyIn;
        int32 pngNumber;                                     // of a channel, else 0
        int32 inProgressTableNo;                             // of one of the player's games, else 0
        const std::vector<packets::_s_list_info>* showList;  // those games, else null
    };

    void OnPage(int32 focused_PNGOptionNo);
    void UpdateList();  // the page that is shown asks again

    engine::Event<const Tables&> TablesArrived;  // only ever those of the present selection
    engine::Event<> TablesFailed;
    engine::Event<> NothingSelected;
    engine::Event<> Chosen;  // the player chose a tab or a channel, so the panels over the tables have to go

    void OnCreated() override;

private:
    struct Wanted {
        int64 buyIn;
        int32 pngNumber, tableNo;
    };
    engine::Object& PageOf(bool mine) const override;
    void ForgetSort() override;
    void Get_PNGTableInfo(std::optional<Wanted> wanted);

    engine::Ref<PNG_ListPage_Channel> _listPage_Channel;
    engine::Ref<PNG_ListPage_InProgress> _listPage_InProgress;
    engine::Ref<PNG_Sorting> _sorting;

    engine::RoutineSlot asking_;  // for the tables of the selection
    EXPOSE(PNG_ListContainer, _listPage_Channel, _listPage_InProgress, _sorting)
};

}  // namespace tournament
