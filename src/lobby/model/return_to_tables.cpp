#include "lobby/model/return_to_tables.h"

#include "app/data_manager.h"
#include "app/lives.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "net/session/way_back.h"
#include "studio/singleton.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"

namespace lobby {
namespace {

// Asks where the player's tables are, and once more if no answer comes: he has seats there, and would have to
// find back by himself.
class HeldTables : public studio::QNMonoSingleton<HeldTables> {
public:
    void OnCreated() override {
        app::PlayerGone.Add(this, [this] { CancelCalls(); });
    }
    void Ask(const packets::P_GS_Info_REQ& request) {
        constexpr double kPatience = 6;
        CancelCalls();
        session::Send(request);
        After(
            kPatience, [this, request] { AskAgain(request); }, engine::CallClock::Real);
    }

private:
    void AskAgain(packets::P_GS_Info_REQ request) {
        // After another lost link, the next sign-in begins all this anew.
        if (session::WayBack::Instance()->GetState() != session::WayBack::State::linked) return;
        std::erase_if(request.reqDataList, [](const auto& asked) {
            session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
            const session::TableDataInfo* way = tables.GetTableDataInfo(asked.relay_client_key);
            if (!way || !way->_ip.empty()) return true;  // it has been told, or refused
            const auto open = table::TableInfoManager::Instance();
            const bool is_open = way->_tournamentNumber != 0
                                     ? open->IsSeatOpen(way->_tournamentNumber, way->_tableNumber)
                                     : open->IsExistTableNumbur(way->_connectGameType, way->_tableNumber);
            if (!is_open) return false;
            // He has found back by himself, to another place.
            tables.RemoveTableDataInfo(asked.relay_client_key);
            session::TableSlots->Release(asked.relay_client_key);
            return true;
        });
        if (!request.reqDataList.empty()) session::Send(request);
    }
};

}  // namespace

void ReturnToTables(const packets::List<packets::P_CONN_LockList>& tables) {
    packets::P_GS_Info_REQ request;
    for (const packets::P_CONN_LockList& held : tables) {
        const int32_t slot = table::TableCommonFuction::GetEmptyTableIndex(held.tourNo != 0, true);
        if (slot < 0) break;
        table::TableInfoManager::Instance()->AddReserveTableIndex(slot);
        session::NetworkManager::Instance()->tables.SetTableDataInfo(slot, {._connectGameType = held.si_no,
                                                                            ._tournamentNumber = held.tourNo,
                                                                            ._tableNumber = held.tableNo,
                                                                            ._clubNumber = held.clubNo});
        request.reqDataList.push_back({held.gs_no, slot});
    }
    // The PC lobby opens no window until this many tables have connected, so it counts only those asked for.
    if (table::PcLobby) table::PcLobby->mTotalLockListCount = int32_t(request.reqDataList.size());
    if (!request.reqDataList.empty()) HeldTables::Instance()->Ask(request);
    app::DataManager::Instance()->SetLockList({});
}

}  // namespace lobby
