// What the rows of the table's commands share. For the files of this folder only.
#pragma once

#include "commands/boxes.h"
#include "commands/command_row.h"
#include "table/commands/open_ends.h"
#include "table/modes/streaming_table_panel.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/stage.h"

namespace table {

using commands::For;
using commands::Rows;

template <class P>
const char* CommandName() {
    static const std::string name = session::On<P>().CommandName();
    return name.c_str();
}

// Work that hands the packet to the table's sequencer.
template <class P>
auto Push(void (NHPLOFXController::*entry)(std::shared_ptr<const P>, int64)) {
    return [entry](std::shared_ptr<const P> info, int64 gcKey) {
        const auto sequencer = TableCommonFuction::GetFXController(gcKey);
        if (sequencer) return ((*sequencer).*entry)(std::move(info), gcKey);
        // Last news may come after the player has left.
        if (TableCommonFuction::GetTableInfo(gcKey))
            TableCommonFuction::ReportMissing(CommandName<P>(), "FxController");
    };
}

// A row whose work begins with that.
template <class P>
commands::RowOf<P> Queued(void (NHPLOFXController::*entry)(std::shared_ptr<const P>, int64)) {
    return For<P>().IgnoresErrors().Does(Push(entry));  // a code in the packet is the step's to look at
}

// At once, unless table data still waits in the sequencer: that is older, and would undo the work.
void AfterTableData(int64 gcKey, std::function<void()> work);

// Work that is done at once on an open table. Without its record or a part of its view, that is reported and
// the packet is dropped.
template <class P>
auto AtTable(void (*work)(const Stage&, const P&)) {
    return [work](std::shared_ptr<const P> info, int64 gcKey) {
        AfterTableData(gcKey, [=] {
            const Stage stage(CommandName<P>(), gcKey, info, 0);
            if (stage.HasRecord() && stage.HasView()) work(stage, *info);
        });
    };
}

// A line over the table, for so many seconds.
void ShowNotice(int64 gcKey, const char* term, float seconds);
// Why the player has got no chips. The codes name gold also where poker chips are missing.
void TellRefusedPurchase(const TableInfo& table, packets::_e_gcs_err_t code, std::string_view command);
template <class Reply>
void TellRefusal(const Stage& stage, const Reply& reply) {
    TellRefusedPurchase(*stage.table, commands::CodeOf(reply), CommandName<Reply>());
}
// The menu and the add-chips button follow the player's seat and stack.
void RefreshMenus(const Stage& stage);
// In the PC program's lobby process, for its views of the player's tables while the player streams.
void EmitStreamingState(int64 gcKey, LiveHandState state, bool isAddAction = false);

}  // namespace table
