/*
 * Passes both list signals to one virtual slot from OnShown until OnHidden; a derived panel that
 * overrides either of these must call the base's too.
 */
#include "lobby/home/table_list_panel.h"

#include "app/signal_manager.h"

namespace lobby {

void TableListPanel::OnShown() {
    for (const app::ESignal signal : {app::ESignal::UpdateMttList, app::ESignal::UpdateSngList})
        app::SignalManager::Instance()->AddListener(signal, this, &TableListPanel::slot_OnUpdateTableList);
}

void TableListPanel::OnHidden() {
    const auto signals = app::SignalManager::Instance();
    // Without a signal manager there is nothing to unregister from.
    if (!signals) return;
    for (const app::ESignal signal : {app::ESignal::UpdateMttList, app::ESignal::UpdateSngList})
        signals->RemoveListener(signal, this, &TableListPanel::slot_OnUpdateTableList);
}

}  // namespace lobby
