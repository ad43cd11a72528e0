/*
 * Gives the command rows their shared helpers for notices, refused purchases, menus and the
 * stream, and for work that must wait for the table's data. AfterTableData runs such work at once
 * or starts WorkLater on the sequencer, which polls until no table data step is reserved. Notices
 * are dropped if the table has no popup controller, and streaming states if nothing is streamed.
 */
#include "table/commands/table_rows.h"

#include "app/signal_manager.h"
#include "table/popups/table_menu_popup.h"

namespace table {

static bool AwaitsTableData(const FXController& sequencer) {
    return sequencer.IsExistReservedFXState(FXController::FXState::TableDataInfo);
}

static engine::Routine WorkLater(const FXController& sequencer, std::function<void()> work) {
    co_await engine::Until([&] { return !AwaitsTableData(sequencer); });
    work();
}

void AfterTableData(int64 gcKey, std::function<void()> work) {
    const auto sequencer = TableCommonFuction::GetFXController(gcKey);
    // Without an active sequencer there is nothing to wait for, so the work runs before this call
    // returns. Callers must cope with both orders.
    if (!sequencer || !sequencer->IsActive() || !AwaitsTableData(*sequencer)) return work();
    sequencer->Start(WorkLater(*sequencer, std::move(work)));
}

void ShowNotice(int64 gcKey, const char* term, float seconds) {
    if (const auto popups = TableCommonFuction::GetTablePopupController(gcKey))
        popups->ShowTableNoticePopup(gcKey, engine::Terms::Text(term), seconds, E_NOTICE_TYPE::Notice_Normal);
}

void TellRefusedPurchase(const TableInfo& table, packets::_e_gcs_err_t code, std::string_view command) {
    using enum packets::_e_gcs_err_t;
    // The currency picks the text: buyin_balance_lack gives "buyin_lacks_poker_chips" at a poker
    // chip table and "-7002" at others.
    const bool chips = TableCommonFuction::IsTableCurrencyPokerChip(table);
    switch (code) {
        case db_insufficient_currency:
        case buyin_balance_lack:
        case db_tour_rebuyin_insufficient_gold_currency:
            return commands::TellTerm(chips ? "buyin_lacks_poker_chips" : "-7002");
        case cant_addon_by_insufficient_gold:
            return commands::TellTerm(chips ? "-7039" : "-7038");
        default:
            app::ShowError(code, command);
    }
}

void RefreshMenus(const Stage& stage) {
    if (const auto menu = stage.popups->GetPopup<TableMenuPopup>(ui::PopupType::TableMenu))
        menu->UpdateUIItems();
    stage.view->RefreshIngameAddButton();
}

void EmitStreamingState(int64 gcKey, LiveHandState state, bool isAddAction) {
    if (IsStreaming()) app::SignalManager::Instance()->EmitStreamingState(gcKey, int32(state), isAddAction);
}

}  // namespace table
