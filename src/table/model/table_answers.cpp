// What the session, the settings and the popups, which stand below the tables, ask about them.
#include "app/open_tables.h"
#include "app/table_facts.h"
#include "net/session/session_host.h"
#include "table/model/lost_link.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/tournament_joints.h"

namespace table {
namespace {

using TableCommonFuction::GetTableInfo;

// Gives the session layer and the app their answers about open tables by forwarding to the
// TableInfoManager, or to the PC lobby where one exists. Tables are asked for by key, but what
// must outlive a record, such as a wish to move, is filed under the table's number before the
// record goes, so that EnterTable can hand it to the table's next record. The global objects at
// the end connect these answers when the program's globals are built, so callers need no setup
// call.
class Slots final : public session::SlotHost {
public:
    Slots() { session::TableSlots.Set(this); }

    int32 FreeSlot() const override { return Tables()->GetEmptyTableIndex(); }
    void Reserve(int64 gc_key) override { Tables()->AddReserveTableIndex(int32(gc_key)); }
    void Release(int64 gc_key) override {
        Tables()->RemoveReserveTableIndex(int32(gc_key));
        // Or the next table in that slot would do so.
        Tables()->TakeOpensBehind(int32(gc_key));
        // Removes every entry equal to this key, and changes nothing if the key isn't listed.
        std::erase(ReturningPlaces(), int32(gc_key));
    }
    bool IsOpen(int64 gc_key) const override { return GetTableInfo(gc_key) != nullptr; }
    packets::List<int32> TableNumbers() const override { return Tables()->GetTableNumberList(); }
    void Forget(int64 gc_key) override {
        if (const TablePtr table = GetTableInfo(gc_key))
            KeepSeatCall(*table);  // until the new place is there
        // Comes last, since KeepSeatCall above still reads the record, and a look-up by this key
        // would then find none.
        Tables()->RemoveTableInfoByGCKey(gc_key);
    }
    void KeepWishes(int64 gc_key) override {
        // With a PC lobby the wishes are its business, and the local record isn't consulted at
        // all.
        if (PcLobby) return PcLobby->KeepWishes(gc_key);
        const TablePtr table = GetTableInfo(gc_key);
        if (!table) return;
        KeepWishes(*table);
        if (table->IsTounament()) KeepSeatCall(*table);
    }
    void ForgetAll() override {
        std::vector<TablePtr> kept;
        // Slots count from 1 up to and including the maximum, and a free one yields null.
        for (int32 slot = 1; slot <= TableCommonFuction::GetMaxTableCount(); ++slot) {
            const TablePtr table = Tables()->GetTableInfo(slot);
            if (!table) continue;
            // The server names the ring games where it holds a seat: perhaps not this one any more, or not
            // yet.
            const bool may_watch = table->mTourIndex == 0 || !table->GetMySeatInfo();
            // Runs for the kept tables too, and before the decision below, so a stored wish to
            // move is taken off the key in either case.
            KeepWishes(*table);
            if (KeepForResult(table))
                kept.push_back(table);
            else if (may_watch)
                NoteWatched(table->mGCKey);
        }
        // The pointers in the kept list hold those records alive while the manager is emptied.
        // Adding them before this call would lose them again.
        Tables()->ClearTableInfo();
        for (const TablePtr& table : kept) Tables()->AddTableInfo(table);
    }

private:
    // The next table with this key must not inherit the wish.
    static void KeepWishes(const TableInfo& table) {
        const bool moves = TableCommonFuction::IsReserveMoveTable(table.mGCKey);
        if (moves) TableCommonFuction::RemovePlayerPref_ReserveMoveTable(table.mGCKey);
        // Filed by table number rather than by key, as EnterTable asks for them by number once the
        // table is entered under whatever key it then has.
        Tables()->KeepWishes(int32(table.mNumber),
                             {.moves = moves,
                              .takes_off_excess = table.mAofIsAutoChipDown,
                              .tournament = table.IsMyPlayerInTable() ? table.mTourIndex : 0});
    }
    static engine::Ref<TableInfoManager> Tables() { return TableInfoManager::Instance(); }
};

// Must stay above its receiver: globals of one source file are built in the order of definition,
// so the constructor has registered this object first.
Slots slots;
const studio::Receiver slots_receiver(session::TableSlots);

const studio::Receiver check_opened(app::CheckOpenedTable, TableCommonFuction::CheckOpenedTable);
const studio::Receiver empty_index(app::GetEmptyTableIndex, TableCommonFuction::GetEmptyTableIndex);

// Answers with a copy of the values at this moment. An unknown key gives an empty optional, which
// differs from a table whose facts are all false.
const studio::Receiver facts(app::AskTable, [](int64 gc_key) -> std::optional<app::TableFacts> {
    const TablePtr table = GetTableInfo(gc_key);
    if (!table) return {};
    return app::TableFacts{.gc_key = table->mGCKey,
                           .game = table->mSiNumber,
                           .tour_type = table->mTourType,
                           .bounty = table->mTourIsBountyTounament,
                           .seated = table->IsMyPlayerInTable(),
                           .sits_out = table->IsSitout(),
                           .sits_out_everywhere = table->mPcIsSitoutAllTable};
});

}  // namespace
}  // namespace table
