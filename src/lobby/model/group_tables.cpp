#include "lobby/model/group_tables.h"

#include <algorithm>
#include <deque>

#include "app/text/durations.h"
#include "commands/boxes.h"
#include "engine/core/world.h"
#include "lobby/model/sorting.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "studio/singleton.h"

namespace lobby {
namespace {

constexpr double kTablesPatience = 10, kTablesQuiet = 0.5;  // seconds

// A reply doesn't name its group. But replies come in the order of their requests, so this counts them.
class TableQuestions : public studio::QNMonoSingleton<TableQuestions> {
public:
    using Done = std::function<void(const TableInfos*)>;

    void Ask(engine::Component& owner, const Group& group, Done done) {
        owner_ = &owner;
        group_ = group;
        done_ = std::move(done);
        if (open_.empty()) suspects_.clear();
        open_.push_back(group.game_option_No);
        waiting_.Restart(*this, GiveUp());
        packets::P_PC_Ver_RingGame_Table_Info_REQ request;
        request.gameOptinNo = group.game_option_No;
        session::Send(request, this, &TableQuestions::OnReply);
    }

    // What was asked over a lost link is never answered.
    void OnCreated() override {
        session::NetworkManager::Instance()->dispatcher.Arrived.Add(
            this, [this](const session::Arrival& arrival) {
                if (arrival.receipt.packet == packets::P_CONN_Login_RES::kPid) open_.clear();
            });
    }

private:
    // Whatever is still open then is lost. Left in the count, it would swallow the next request's reply.
    engine::Routine GiveUp() {
        co_await engine::RealSeconds(kTablesPatience);
        open_.clear();
        in_doubt_ = true;
        ForgetSuspects();
        Tell(nullptr);
    }

    // After giving up, a reply may be any of those that were missed. The last to come is the one to believe.
    engine::Routine TellUnlessMoreCome(TableInfos tables) {
        co_await engine::RealSeconds(kTablesQuiet);
        in_doubt_ = false;
        Tell(&tables);
    }

    void OnReply(const packets::P_PC_Ver_RingGame_Table_Info_RES* reply) {
        if (reply && !reply->datas.empty() && !Place(reply->datas)) return;
        if (!open_.empty()) open_.pop_front();
        if (!open_.empty()) return;
        waiting_.Stop();
        const bool good = reply && !commands::IsError(reply->errCd, "Container_TableListView");
        if (good && in_doubt_) return waiting_.Restart(*this, TellUnlessMoreCome(reply->datas));
        Tell(good ? &reply->datas : nullptr);
    }

    // Makes the request that these tables answer the oldest open one. False when they answer none: the reply
    // has come twice, or after it was given up.
    bool Place(const TableInfos& tables) {
        if (open_.size() <= 1 && tables.front().si_no != group_.si_no) return false;
        const std::optional<int32_t> known = OptionOf(tables);
        const auto asked = std::ranges::find(open_, known);
        if (asked != open_.end() && asked != open_.begin()) {
            // The replies to the requests before that one were lost.
            open_.erase(open_.begin(), asked);
            ForgetSuspects();
        }
        const int32_t option = open_.empty() ? group_.game_option_No : open_.front();
        const bool fits = !known || known == option;
        for (const auto& table : tables) {
            if (!fits || (!known && open_.size() > 1)) suspects_.push_back(table.table_no);
            if (fits && !in_doubt_) options_[table.table_no] = option;
        }
        return fits;
    }

    // A lost reply makes the count go wrong, and a server may give a table's number to another group. A
    // wrong note would keep that group's tables away for good.
    void ForgetSuspects() {
        for (const int32_t table : std::exchange(suspects_, {})) options_.erase(table);
    }

    // None unless all of them were seen before, in one group.
    std::optional<int32_t> OptionOf(const TableInfos& tables) const {
        std::optional<int32_t> option;
        for (const auto& table : tables) {
            const auto known = options_.find(table.table_no);
            if (known == options_.end() || (option && option != known->second)) return {};
            option = known->second;
        }
        return option;
    }

    void Tell(const TableInfos* tables) {
        const Done done = done_;  // which may ask again
        if (owner_) done(tables);
    }

    engine::Ref<engine::Component> owner_;
    Group group_;
    Done done_;
    std::deque<int32_t> open_;            // the options that were asked for, oldest first
    std::map<int32_t, int32_t> options_;  // by table
    std::vector<int32_t> suspects_;       // tables that were noted by the count alone, or turned away
    bool in_doubt_ = false;
    engine::RoutineSlot waiting_;
    EXPOSE(TableQuestions)
};

}  // namespace

std::vector<TableData> MakeTableDatas(const TableInfos& infos, int32_t game_option_no) {
    std::vector<TableData> tables;
    for (const auto& info : infos) tables.push_back({info, game_option_no, info.reg_players, tables.empty()});
    return tables;
}

std::vector<TableData> SortDefaultList(std::vector<TableData> tables, int32_t maxPlayer) {
    const auto is_open = [&](const TableData& table) { return table.remain_players != maxPlayer; };
    std::vector<TableData> sorted = SortTables(tables, TableOrder::Players, true);
    std::stable_partition(sorted.begin(), sorted.end(), is_open);
    if (sorted.empty() || sorted.front().remain_players == 0) return tables;
    sorted.front().isExpand = true;
    return sorted;
}

std::vector<TableData> SortTables(std::vector<TableData> tables, TableOrder order, bool descending) {
    const auto key = [order](const TableData& table) {
        const int64_t keys[] = {table.table_no, table.remain_players, table.watching_players,
                                table.running_time};
        return keys[int(order)];
    };
    if (order == TableOrder::Name)
        SortBy(tables, &TableData::table_name, descending);
    else
        SortBy(tables, key, descending);
    for (TableData& table : tables) table.isExpand = false;
    return tables;
}

std::string RunningTimeText(int64_t milliseconds) {
    return milliseconds == 0 ? engine::Terms::Text("krv_time_view")
                             : app::GetTimeStringDayHour_Digit(milliseconds);
}

void AskForTables(engine::Component& owner, const Group& group, std::function<void(const TableInfos*)> done) {
    TableQuestions::Instance()->Ask(owner, group, std::move(done));
}

void AskForPlayers(engine::Component& owner, int32_t table_no,
                   std::function<void(const TablePlayers&)> done) {
    packets::P_PC_Ver_RingGame_Table_Detail_Info_REQ request;
    request.table_no = table_no;
    session::Send(request, &owner,
                  [table_no, done](const packets::P_PC_Ver_RingGame_Table_Detail_Info_RES& reply) {
                      if (reply.table_no == table_no) done(reply.datas);
                  });
}

}  // namespace lobby
