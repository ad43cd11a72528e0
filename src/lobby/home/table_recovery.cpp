#include "lobby/home/table_recovery.h"

#include "app/data_manager.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "lobby/model/return_to_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

using app::DataManager;
using packets::int32;
using Tables = packets::List<packets::P_CONN_LockList>;

void AskWhichTables(int32 limit) {
    commands::Tell(
        app::FillTerm("multi_table_recovery_notice", limit),
        [] {
            const Tables& tables = DataManager::Instance()->GetLockList();
            if (!tables.empty()) ui::ShowLockListPopup(tables);
        },
        "Notice");
}

}  // namespace

void RejoinTables() {
    const Tables tables = DataManager::Instance()->GetLockList();
    table::TableInfoManager::Instance()->ForgetWishes([&](int32 number) {
        return std::ranges::count(tables, number, &packets::P_CONN_LockList::tableNo) == 0;
    });
    if (tables.empty()) return;
    const int32 limit = table::TableCommonFuction::GetMaxTableCount();
    if (int32(tables.size()) > limit) return AskWhichTables(limit);
    ReturnToTables(tables);
}

}  // namespace lobby
