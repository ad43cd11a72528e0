// What the session asks of the tables' screens.
#include "app/process_role.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "table/commands/table_rows.h"
#include "table/commands/way_back.h"
#include "table/model/lost_link.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info_manager.h"
#include "table/model/table_window.h"
#include "table/screen/game_table_controller.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"

namespace table {
namespace {

using namespace TableCommonFuction;

constexpr double kMoveTime = 2;  // seconds for which the screen is dark

engine::Routine TellOnceMoved(int64 gcKey, packets::uint32 before) {
    co_await engine::Seconds(kMoveTime);
    const auto wish = session::Wish::OtherTable(gcKey);
    co_await engine::Until([&] { return !session::NetworkManager::Instance()->under_way.Has(wish); });
    const TablePtr table = GetTableInfo(gcKey);
    if (!table || table->mNumber == before) co_return;  // there was no other one
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("common_setting_movetable_done"), 2,
                                                 app::Toast::Icon::Check);
}

// A table's window has its own streaming panel; the lobby process shows all tables.
void SetLiveState(int64 gcKey, LiveHandState state) {
    if (!Window) return EmitStreamingState(gcKey, state);
    const auto panel = GetStreamingTablePanel(gcKey);
    if (panel && IsStreaming()) panel->SetState(state, true);
}

bool KeepsResult(int64 gcKey) {
    const auto view = GetHoldemGameTable(gcKey);
    return view && view->KeepsResult();
}

class TableViews final : public session::TableViewHost {
public:
    TableViews() { session::TableViews.Set(this); }

    // Or is about to: a re-entry that is refused is offered again there.
    bool ShowsResult(int64 gcKey) override {
        const TablePtr table = GetTableInfo(gcKey);
        return KeepsResult(gcKey) || (table && table->mTourIsMyPlayEnd && table->mTourAwaitsReEntry);
    }

    // The record goes also when its view was never made. The next table with this key must not inherit a
    // wish to move.
    void CloseTableView(int64 gcKey) override {
        RemovePlayerPref_ReserveMoveTable(gcKey);
        if (const auto tables = GetGameTableController()) tables->RemoveGameTable(int32(gcKey));
        TableInfoManager::Instance()->RemoveTableInfo(int32(gcKey));
    }

    void GoToTable(int64 gcKey) override {
        TableInfoManager::Instance()->TakeOpensBehind(int32(gcKey));
        if (PcLobby) return PcLobby->Send_P_Table_Focus_REQ_PC(gcKey);
        const auto tables = GetGameTableController();
        if (tables && tables->IsTableOpened(int32(gcKey))) tables->OnClickTableButton(int32(gcKey));
    }

    bool HasSeat(int64 gcKey) override {
        if (PcLobby) return PcLobby->HasSeat(gcKey);
        const TablePtr table = GetTableInfo(gcKey);
        if (!table) return false;
        const auto sequencer = GetFXController(gcKey);
        if (sequencer && sequencer->IsExistReservedFXState(FXController::FXState::TableDataInfo))
            return session::NetworkManager::Instance()->tables.WayTo(gcKey).has_seat;
        return table->GetMySeatInfo() && !table->mTourIsMyPlayEnd && !table->mTourIsEnd;
    }

    void OfferWayBack(const session::TableDataInfo& way, session::Loss loss) override {
        table::OfferWayBack(way, loss);
    }

    void OnTableMove(int64 gcKey) override {
        RemovePlayerPref_ReserveMoveTable(gcKey);
        const auto view = GetGameTable(gcKey);
        const TablePtr table = GetTableInfo(gcKey);
        if (!view || !table) return;
        view->_tablePopupController->EndQuestions();
        view->_tablePopupController->CloseAllPopup();
        if (!view->IsInFront()) return;
        const auto screen = ui::PopupManager::Instance()->GetPopupController();
        if (!screen) return;
        screen->FadeAuto(kMoveTime);
        screen->Start(TellOnceMoved(gcKey, table->mNumber));
    }

    void OnFolded(int64 gcKey) override { SetLiveState(gcKey, LiveHandState::Wait); }

    void OnHandShown(int64 gcKey) override {
        RemoveStreamedCards(gcKey);
        const TablePtr table = GetTableInfo(gcKey);
        if (!table) return;
        const auto state = table->IsMyPlayerInTable() ? LiveHandState::StageEnd : LiveHandState::View;
        SetLiveState(gcKey, state);
        // The lobby process has no record that says whether the player sits.
        if (Window && IsStreaming()) Window->Send_P_Streaming_State_INFO_PC(int32(state), false);
    }
};

TableViews views;
const studio::Receiver receiver(session::TableViews);

// After a lost link the server offers another entry by itself, or names the new seat.
bool IsReadingResult(const TableInfo& table) {
    return ui::Host().Scene() != ui::SceneType::Intro && KeepsResult(table.mGCKey);
}

engine::Routine CloseAfterResult(TablePtr table) {
    const int64 gcKey = table->mGCKey;
    do {
        co_await engine::NextFrame();
        if (GetTableInfo(gcKey) != table) co_return;
    } while (IsReadingResult(*table));
    views.CloseTableView(gcKey);
}

const studio::Receiver keep_for_result(KeepForResult, [](const TablePtr& table) {
    if (app::ProcessRole::isMultiClient || !IsReadingResult(*table)) return false;
    session::NetworkManager::Instance()->tables.req_relay_disconnect(table->mGCKey);
    TableInfoManager::Instance()->Start(CloseAfterResult(table));
    return true;
});

const studio::Receiver show_table(ShowTable, [](int32 slot) {
    if (const auto tables = GetGameTableController()) tables->OnClickTableButton(slot);
});

}  // namespace

}  // namespace table
