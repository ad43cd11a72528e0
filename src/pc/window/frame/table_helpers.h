// What GlobalFunctionPC does with the one table of a table's process. The rest of it is in pc/desktop.
#pragma once

#include <string>

#include "engine/core/ref.h"
#include "engine/ui/key.h"
#include "table/model/types.h"

namespace table {
class HoldemGameTable;
class TablePopupController;
}  // namespace table
namespace ui {
class PopupKind;
class TablePopup;
}  // namespace ui

namespace pc::GlobalFunctionPC {

// Each is empty until the table has come.
table::TablePtr GetTableInfo();
engine::Ref<table::HoldemGameTable> GetTableView();
engine::Ref<table::TablePopupController> GetTablePopupController();
engine::Ref<ui::TablePopup> GetTablePopup(const ui::PopupKind& type);

std::string GetTableTitleName(const table::TablePtr& tableInfo, bool isShortForm);
// A ring game offers its ways to leave; any other window closes.
void CloseTable();
// The player sits out, at once or after the hand. Asking twice changes nothing.
void WishSitout(int64_t gcKey);
// The player returns from sitting out.
void ProcessComeback(int64_t gcKey);

std::string ConvertKeyCodeString_PC(engine::Key keyCode);

}  // namespace pc::GlobalFunctionPC
