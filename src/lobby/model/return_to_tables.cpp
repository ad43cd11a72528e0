#include "lobby/model/return_to_tables.h"

#include "app/data_manager.h"
#include "app/lives.h"
#include "app/real_time.h"
#include "commands/boxes.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "studio/singleton.h"
#include "table/model/lost_link.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"

namespace lobby {
namespace {

using Tables = packets::List<packets::P_CONN_LockList>;
using packets::P_GS_Info_RES;

session::TableDataInfo WayTo(const packets::P_CONN_LockList& held) {
    const auto wish =
        held.png_option_no != 0 ? session::Wish::PickAndGo(held.png_option_no) : session::Wish();
    return {._connectGameType = held.si_no,
            ._tournamentNumber = held.tourNo,
            ._tableNumber = held.tableNo,
            ._clubNumber = held.clubNo,
            ._gsNo = held.gs_no,
            .has_seat = true,
            .wish = wish};
}

// Asks where the player's tables are, and once more if no answer comes: he has seats there. When that is of
// no use, he hears of it, and can go back himself.
class HeldTables : public studio::QNMonoSingleton<HeldTables> {
public:
    void OnCreated() override {
        app::PlayerGone.Add(this, [this] { finding_.Stop(); });
    }
    void Find(Tables tables, packets::P_GS_Info_REQ request) {
        finding_.Restart(*this, DoFind(std::move(tables), std::move(request)));
    }

private:
    engine::Routine DoFind(Tables tables, packets::P_GS_Info_REQ request) {
        constexpr double kPatience = 6;
        const int link = session::NetworkManager::link_number;
        bool answered = false, refused = false;
        const auto take = [&](const P_GS_Info_RES* reply) {
            answered = reply && IsAbout(*reply, request);
            // Tables that have ended are told by themselves.
            refused = answered && !packets::Succeeded(reply->errorCode) &&
                      reply->errorCode != packets::_e_lcs_err_t::no_such_game_server;
        };
        for (int asked = 0; asked < 2 && !answered; ++asked) {
            const double asked_at = app::QNRealTime::time();
            co_await session::AskInTurn(request, take, {.acts = true, .patience = kPatience});
            // Who refuses without a word about the tables may know more by then.
            if (!answered) co_await engine::RealSeconds(asked_at + kPatience - app::QNRealTime::time());
            if (link != session::NetworkManager::link_number)
                co_return;  // the next sign-in begins all this anew
            if (!answered) std::erase_if(request.reqDataList, HasFoundBack);
            if (request.reqDataList.empty()) co_return;
        }
        if (!answered || refused) OfferWayBack(std::move(tables), std::move(request));
    }

    // Others ask for game servers too.
    static bool IsAbout(const P_GS_Info_RES& reply, const packets::P_GS_Info_REQ& request) {
        return std::ranges::any_of(reply.gsInfoList, [&](const P_GS_Info_RES::GsInfo& told) {
            return std::ranges::count(request.reqDataList, told.relay_client_key,
                                      &packets::P_GS_Info_REQ::ReqData::relay_client_key) > 0;
        });
    }

    static bool HasFoundBack(const packets::P_GS_Info_REQ::ReqData& asked) {
        const session::TableDataInfo* way = StillAsked(asked.relay_client_key);
        if (way && !table::IsPlayerAt(*way)) return false;
        GiveUp(asked.relay_client_key);  // he may be at another place
        return true;
    }

    // Null once the server has told the way or refused, however late.
    static const session::TableDataInfo* StillAsked(packets::int64 gc_key) {
        const session::TableDataInfo* way =
            session::NetworkManager::Instance()->tables.GetTableDataInfo(gc_key);
        return way && way->_ip.empty() ? way : nullptr;
    }

    static void GiveUp(packets::int64 gc_key) {
        if (!StillAsked(gc_key)) return;
        session::NetworkManager::Instance()->tables.RemoveTableDataInfo(gc_key);
        session::TableSlots->Release(gc_key);
    }

    void OfferWayBack(Tables tables, packets::P_GS_Info_REQ request) {
        const auto answered = [tables = std::move(tables), request = std::move(request)](bool yes) {
            for (const auto& asked : request.reqDataList) GiveUp(asked.relay_client_key);
            Tables left = tables;
            std::erase_if(
                left, [](const packets::P_CONN_LockList& held) { return table::IsPlayerAt(WayTo(held)); });
            if (yes) return ReturnToTables(left);
            for (const packets::P_CONN_LockList& held : left) KeepSeat(WayTo(held));
        };
        const auto question =
            commands::Ask(app::Say("pc_table_died_seat"), answered, {}, app::Say("pc_table_back"));
        if (question) question->Start(CloseOnNextLink(question));
    }

    // The next sign-in says anew which seats he has, if any.
    static engine::Routine CloseOnNextLink(engine::Ref<ui::InstantiatePopup> question) {
        const int link = session::NetworkManager::link_number;
        co_await engine::Until([link] { return link != session::NetworkManager::link_number; });
        question->ClosePopup();
    }

    engine::RoutineSlot finding_;
};

}  // namespace

void ReturnToTables(const packets::List<packets::P_CONN_LockList>& tables) {
    packets::P_GS_Info_REQ request;
    for (const packets::P_CONN_LockList& held : tables) {
        const int32_t slot = table::TableCommonFuction::GetEmptyTableIndex(held.tourNo != 0, true);
        if (slot < 0) break;
        table::TableInfoManager::Instance()->AddReserveTableIndex(slot);
        session::TableDataInfo way = WayTo(held);
        way.held = true;
        session::NetworkManager::Instance()->tables.SetTableDataInfo(slot, std::move(way));
        request.reqDataList.push_back({held.gs_no, slot});
    }
    // The PC lobby opens no window until this many tables have connected, so it counts only those asked for.
    if (table::PcLobby) table::PcLobby->mTotalLockListCount = int32_t(request.reqDataList.size());
    if (!request.reqDataList.empty()) HeldTables::Instance()->Find(tables, std::move(request));
    app::DataManager::Instance()->SetLockList({});
}

}  // namespace lobby
