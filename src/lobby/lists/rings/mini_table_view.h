#pragma once

#include "lobby/lists/rings/mini_table_player.h"
#include "lobby/model/group_tables.h"

namespace lobby {

// A small picture of one table with those who sit at it. Its layout is <MiniTableView/>, 620 x 350; scale it
// for other sizes.
class MiniTableView : public engine::Component {
public:
    // Any count but 4, 6 and 9 shows two seats.
    void SetTablePlayerInfo(const TablePlayers& list_info_, int playerCount, bool isTournaTable,
                            app::Game si_no_);
    // For the PC lobby's sections: without a table under them. Three seats at a pick and go, else six or
    // nine.
    void SetTablePlayerInfo(const TablePlayers& list_info_, int playerCount, SECTION_TYPE section_type_,
                            packets::tour::_e_state state_);
    void initTable() { ShowFelt(Felt::None); }
    void initPos();

    void OnHidden() override { initTable(); }

private:
    void ShowFelt(Felt felt);
    MiniTablePlayer& SeatAt(int index, int count);

    engine::Ref<engine::Object> obj_holdemTable, obj_PLOTable, obj_AOFTable, obj_tournaTable,
        obj_PLO_tournaTable;
    engine::Ref<engine::Object> cloth_;  // over the felt, which shows as the rail
    engine::Ref<engine::Object> seats;   // the players stand on the oval that fits into it

    std::vector<engine::Ref<MiniTablePlayer>> players_;  // by seat, made when first needed
    EXPOSE(MiniTableView, obj_holdemTable, obj_PLOTable, obj_AOFTable, obj_tournaTable, obj_PLO_tournaTable,
           cloth_, seats)
};

}  // namespace lobby
