#include "sandbox/table/ring_lists.h"

#include <fmt/format.h>

#include <algorithm>

#include "sandbox/lobby/jackpots.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"

namespace sandbox {
namespace {

using namespace packets;

// Of the world.
struct Floor {
    std::map<int32, int64> opened;  // when, by table
};

// Other sizes, and tables with an ante, are listed only while there is one.
bool IsAlwaysOpen(const Tables::Option& option) {
    return AnteOf(option) == 0 &&
           std::ranges::count(ListedSizes(GameOf(option._si_no)), option._maxPlayerCnt) > 0;
}

std::vector<PokerTable*> OpenTables(World& world, uint32_t option) {
    std::vector<PokerTable*> tables;
    for (const auto& [number, entry] : world.tables.All()) {
        auto* table = dynamic_cast<PokerTable*>(entry.table.get());
        if (table && entry.option._gameOptionNo == option) tables.push_back(table);
    }
    return tables;
}

int SeatedAt(const PokerTable& table) {
    return int(
        std::ranges::count_if(table.ring().seats, [](const Seat& seat) { return seat.user && !seat.left; }));
}

// The first table is as "Play" would have opened it. Each further one is emptier, but can still deal.
void Inhabit(World& world, const Tables::Option& option) {
    if (!IsAlwaysOpen(option)) return;
    const bool usual = option._maxPlayerCnt == GameOf(option._si_no).usual_seats;
    const size_t wanted = (usual ? 3 : 1) + SeedOfHand(world.seed, option._gameOptionNo) % 3;
    std::vector<int32_t> numbers;
    for (const PokerTable* table : OpenTables(world, option._gameOptionNo))
        numbers.push_back(table->number());
    while (numbers.size() < wanted) {
        PokerTable* table = FindTable(world, world.tables.Find(option._gameOptionNo, numbers));
        if (!table) return;
        const int stay = std::max(2, SeatedAt(*table) - int(numbers.size()));
        for (Seat& seat : table->ring().seats)
            if (seat.house && SeatedAt(*table) > stay) table->StandUp(seat);
        const int64 age = 300 + int64(SeedOfHand(world.seed, table->number()) % 18'000);
        world.parts.Get<Floor>().opened[table->number()] = world.clock.Utc() - age;
        numbers.push_back(table->number());
    }
}

_s_p_group_view_data GroupOf(const Tables::Option& option, const std::vector<PokerTable*>& tables) {
    const bool all_in = GameOf(option._si_no).IsAllInOrFold();
    _s_p_group_view_data group;
    group.game_option_No = int32(option._gameOptionNo);
    group.si_no = option._si_no;
    group.game_option = option._gameOptionTy;
    group.min_buyin = option._minBuyinChip;
    group.sb = option._sb;
    group.bb = option._bb;
    group.max_seat = option._maxPlayerCnt;
    group.group_name = GroupName(option);
    group.sort_datetime = fmt::format("2026-01-{:02} 00:{:02}:{:02}", 1 + StakeRank(option), group.max_seat,
                                      AnteOf(option) > 0 ? 1 : 0);
    group.jackpot_prize_rate = JackpotPools::kRate;
    group.is_rit = group.is_time_chip = group.is_bedbeat_care = !all_in;
    group.is_chip_down = all_in;
    group.group_table_cnt = int32(tables.size());
    for (const PokerTable* table : tables) group.group_user_cnt += SeatedAt(*table);
    return group;
}

// The button, and the blinds behind it. Of two players, the one with the button pays the small blind.
void MarkPositions(List<_s_table_view_user_data>& players, int dealer) {
    if (players.size() < 2) return;
    const auto button =
        std::ranges::find_if(players, [&](const auto& one) { return one.seat_idx >= dealer; });
    size_t place = size_t(button - players.begin());
    for (const std::string_view mark : {"btn", "sb", "bb"})
        if (mark != "sb" || players.size() > 2)
            players[place++ % players.size()].seat_pos = std::string(mark);
}

}  // namespace

std::vector<_s_p_group_view_data> GroupsOf(World& world, _e_si_no game) {
    std::vector<_s_p_group_view_data> groups;
    for (const Tables::Option& option : world.options) {
        if (option._si_no != game) continue;
        const std::vector<PokerTable*> tables = TablesOf(world, option._gameOptionNo);
        if (!tables.empty()) groups.push_back(GroupOf(option, tables));
    }
    std::ranges::stable_sort(groups, {}, &_s_p_group_view_data::sort_datetime);
    return groups;
}

std::vector<PokerTable*> TablesOf(World& world, uint32_t number) {
    const auto option = std::ranges::find(world.options, number, &Tables::Option::_gameOptionNo);
    if (option == world.options.end()) return {};
    Inhabit(world, *option);
    return OpenTables(world, number);
}

PokerTable* FindTable(World& world, int32_t number) {
    return dynamic_cast<PokerTable*>(world.tables.At(number));
}

_s_pc_ver_table_list_info InfoOf(const PokerTable& table) {
    World& world = table.world();
    const int64 now = world.clock.Utc();
    const int64 opened = world.parts.Get<Floor>().opened.try_emplace(table.number(), now).first->second;
    _s_pc_ver_table_list_info info;
    info.si_no = table.option()._si_no;
    info.table_no = table.number();
    info.table_name = table.Name();
    info.gs_no = kGameServer;
    info.reg_players = table.option()._maxPlayerCnt;
    info.remain_players = SeatedAt(table);
    for (const Ring::Client& client : table.ring().clients)
        info.watching_players +=
            std::ranges::count(table.ring().seats, &client.watcher->user, &Seat::user) == 0;
    info.state = tour::_e_state::play;
    info.start_time = int32(opened);
    info.running_time = (now - opened) * 1000;
    info.jackpot_prize_rate = JackpotPools::kRate;
    return info;
}

_s_pc_ver_table_list_info InfoFor(User& user, const PokerTable& table) {
    _s_pc_ver_table_list_info info = InfoOf(table);
    info.table_name = Say(user, info.table_name);
    return info;
}

List<_s_table_view_user_data> PlayersAt(const PokerTable& table) {
    List<_s_table_view_user_data> players;
    for (const Seat& seat : table.ring().seats) {
        if (!seat.user || seat.left) continue;
        auto& player = players.emplace_back();
        player.seat_idx = seat.index;
        player.user_no = seat.user->number;
        player.userName = seat.user->nickname;
        player.country_flag = seat.user->country;
        player.chip = seat.chips;
    }
    MarkPositions(players, table.dealer());
    return players;
}

}  // namespace sandbox
