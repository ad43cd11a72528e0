// The ring lists that a client subscribes to: groups, tables, and the players at one table.
#include <algorithm>

#include "net/packets/core/log_text.h"
#include "net/packets/lobby/ring/lists.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/ring_lists.h"

namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;

// Of a user, one for each kind of push. It looks at the list once a second, and pushes when that has changed.
template <class Push>
class Subscription {
public:
    void Start(User& user, std::function<Push()> look) {
        look_ = std::move(look);
        session_ = user.session_key;
        pushed_.clear();
        Look(user);
    }
    void End() { timer_.Stop(); }

private:
    void Look(User& user) {
        if (!user.lobby || user.session_key != session_) return;  // it ends with the link
        const Push push = look_();
        std::string text = LogText(push);
        if (text != pushed_) user.Send(push);
        pushed_ = std::move(text);
        timer_.Start(user.world.clock, 1s, [this, &user] { Look(user); });
    }

    std::function<Push()> look_;
    std::string session_, pushed_;
    Timer timer_;
};

template <class Push, class Request, class Row>
Push WindowOf(const Request& request, const std::vector<Row>& rows) {
    Push push;
    push.s_idx = request.s_idx;
    push.e_idx = request.e_idx;
    push.total_cnt = int32(rows.size());
    for (int32 i = std::max(request.s_idx, 0); i < std::min(request.e_idx, push.total_cnt); ++i)
        push.add_list.push_back(rows[size_t(i)]);
    return push;
}

bool Passes(const _s_table_view_data& table, const P_RingGame_Table_Info_Start_REQ& filter) {
    if ((filter.filter_hide & (2 | 8)) && table.cur_user_cnt == table.max_user_cnt) return false;
    if ((filter.filter_hide & (4 | 8)) && table.cur_user_cnt == 0) return false;
    return (filter.filter_player & (table.max_user_cnt > 6 ? 1 : 2)) != 0;
}

std::vector<_s_table_view_data> TableRows(User& user, const P_RingGame_Table_Info_Start_REQ& request) {
    std::vector<_s_table_view_data> rows;
    for (const _s_p_group_view_data& group : GroupsOf(user.world, request.si_no)) {
        for (const PokerTable* table : TablesOf(user.world, uint32_t(group.game_option_No))) {
            const _s_pc_ver_table_list_info info = InfoFor(user, *table);
            _s_table_view_data row;
            row.table_no = info.table_no;
            row.gs_no = info.gs_no;
            row.table_name = info.table_name;
            row.cur_user_cnt = uint8(info.remain_players);
            row.max_user_cnt = uint8(group.max_seat);
            row.game_option = group.game_option;
            row.si_no = group.si_no;
            row.min_buyin = group.min_buyin;
            row.sb = group.sb;
            row.bb = group.bb;
            row.jackpot_prize_rate = group.jackpot_prize_rate;
            row.is_time_chip = group.is_time_chip;
            if (Passes(row, request)) rows.push_back(std::move(row));
        }
    }
    return rows;
}

P_RingGame_Group_Change_INFO Groups(User& user, const P_RingGame_Group_Info_Start_REQ& request) {
    return WindowOf<P_RingGame_Group_Change_INFO>(request, GroupsOf(user.world, request.si_no));
}

P_RingGame_Table_Change_INFO TableWindow(User& user, const P_RingGame_Table_Info_Start_REQ& request) {
    return WindowOf<P_RingGame_Table_Change_INFO>(request, TableRows(user, request));
}

P_RingGame_Table_detail_Change_INFO Players(User& user,
                                            const P_RingGame_Table_detail_Info_Start_REQ& request) {
    P_RingGame_Table_detail_Change_INFO push;
    push.table_no = request.table_no;
    if (const PokerTable* table = FindTable(user.world, request.table_no)) push.list = PlayersAt(*table);
    return push;
}

template <class Reply, class Push, class Request>
auto Starts(Push (*look)(User&, const Request&)) {
    return Answer<Request>([look](User& user, const Request& request) {
        user.Send(Echo<Reply>(request));
        user.parts.Get<Subscription<Push>>().Start(user,
                                                   [&user, look, request] { return look(user, request); });
    });
}

template <class Request, class Reply, class Push>
auto Ends() {
    return Answer<Request>([](User& user, const Request&) {
        user.parts.Get<Subscription<Push>>().End();
        return Reply();
    });
}

const Answers<User> ring_list_answers_rows{
    Starts<P_RingGame_Group_Info_Start_RES>(Groups),
    Starts<P_RingGame_Table_Info_Start_RES>(TableWindow),
    Starts<P_RingGame_Table_detail_Info_Start_RES>(Players),
    Ends<P_RingGame_Group_Info_End_REQ, P_RingGame_Group_Info_End_RES, P_RingGame_Group_Change_INFO>(),
    Ends<P_RingGame_Table_Info_End_REQ, P_RingGame_Table_Info_End_RES, P_RingGame_Table_Change_INFO>(),
    Ends<P_RingGame_Table_detail_Info_End_REQ, P_RingGame_Table_detail_Info_End_RES,
         P_RingGame_Table_detail_Change_INFO>(),
};

}  // namespace
}  // namespace sandbox
