#pragma once

#include <vector>

#include "net/packets/lobby/shared/ring_lists.h"

// The world's ring tables as the lobby's lists show them. The first look at a game opens its tables, with
// players of the house at them.
namespace sandbox {

class PokerTable;
class User;
class World;

constexpr int32_t kGameServer = 1;  // of every ring table

// By stakes, then by size.
std::vector<packets::_s_p_group_view_data> GroupsOf(World& world, packets::_e_si_no game);
std::vector<PokerTable*> TablesOf(World& world, uint32_t option);  // by number
PokerTable* FindTable(World& world, int32_t number);

packets::_s_pc_ver_table_list_info InfoOf(const PokerTable& table);
packets::_s_pc_ver_table_list_info InfoFor(User& user, const PokerTable& table);  // in his language
packets::List<packets::_s_table_view_user_data> PlayersAt(const PokerTable& table);

}  // namespace sandbox
