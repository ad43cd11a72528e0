/*
 * Leads from a group of controls up to its panel, and by the panel's key to the table and seat. A
 * part must therefore lie inside the panel.
 */
#include "table/input/input_part.h"

#include "table/input/nhplo_input_controller.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace table {

NHPLOInputController& InputPart::Panel() const { return *GetObject().GetAbove<NHPLOInputController>(); }

TablePtr InputPart::Table() const { return TableCommonFuction::GetTableInfo(Panel().GetGCKey()); }

SeatPtr InputPart::MySeat() const {
    const TablePtr table = Table();
    return table ? table->GetMySeatInfo() : nullptr;
}

}  // namespace table
