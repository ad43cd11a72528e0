/*
 * Takes the player to a slot machine through a chain of checks that can each end the attempt.
 * EnterSlot looks for a held seat, the machine's entry and its content; CheckLimit then asks the
 * server about losses, and Leave changes the scene or opens a window. Content and limit are
 * answered in callbacks, which go on only if the owner is still shown. The network manager's
 * `under_way` remembers which machine is awaited, so that a late answer can't lead to one the
 * player has given up.
 */
#include "lobby/home/widgets/links/slot_entry.h"

#include "app/account/account_manager.h"
#include "app/constants.h"
#include "app/data_manager.h"
#include "app/process_role.h"
#include "app/text/amounts.h"
#include "app/text/loss_limit.h"
#include "app/text/words.h"
#include "app/toasts.h"
#include "commands/boxes.h"
#include "engine/content/content_packs.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using engine::Terms;
using packets::_e_loss_limit_type;

void TellClosed() {
    app::Toast::Wanted().Raise({Terms::Text("main_lobby_slot_error"), 2.5, app::Toast::Icon::Info});
}

// Who comes from the list keeps their place in it.
void ShowMachines() {
    if (!ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::SlotListPopup))
        OpenGameList(LinkType::SLOT, false);
}

void Refuse() {
    ShowMachines();
    TellClosed();
}

void Tell(app::Words text) { commands::Tell(std::move(text), {}, app::Say("krv_regulation_access_title")); }

// The machines' limit is their own: UsageRestrictionsPopup knows that of the card games alone.
void TellLimit(const packets::P_SLOT_LOSS_LIMIT_RES& limit) {
    switch (limit.loss_limit_type) {
        case _e_loss_limit_type::arrival:
        case _e_loss_limit_type::Excess:
        case _e_loss_limit_type::mirandel_Excess:
            return Tell(app::Words(
                [limit] { return app::LossLimitReached(limit.loss_std, limit.loss_limite_block_end_date); }));
        case _e_loss_limit_type::Access:
            return Tell(
                app::Say("krv_regulation_access", "SLOT", app::DisplayChipText(0, app::MoneyType::Gold)));
        // A kind of limit that isn't known here still gets an answer, the general one. `none`
        // doesn't come this far, as CheckLimit leaves for the machine then.
        default:
            TellClosed();
    }
}

// The place of a table where the player sits, or 0.
int HeldPlace() {
    for (int place = 1; place <= app::MAX_TABLECOUNT; ++place) {
        // A table that is open without the player sitting at it doesn't count. Places start at 1,
        // which leaves 0 free to mean none.
        const table::TablePtr open = table::TableInfoManager::Instance()->GetTableInfo(place);
        if (open && open->IsMyPlayerInTable()) return place;
    }
    return 0;
}

// On a phone a machine takes the tables' place.
bool HoldsSeat() {
    const int held = app::ProcessRole::isMultiClient ? 0 : HeldPlace();
    if (held == 0) return false;
    const auto go_there = [held](bool yes) {
        if (yes) table::ShowTable(held);
    };
    // The check has a visible effect: it asks whether to go to the held table. Callers put it last
    // in their conditions, so that the question appears only when nothing else has stopped them.
    commands::Ask(app::Say("slot_seat_held"), go_there, {}, app::Say("slot_to_table"));
    return true;
}

// Also while the player signs in again: that leads back to the seats.
bool IsTableComing() {
    return session::NetworkManager::Instance()->_relogin ||
           !table::TableInfoManager::Instance()->GetReserveTableIndexList().empty();
}

void Leave(const packets::_s_slot_info& machine) {
    if (app::ProcessRole::isMultiClient) return OpenSlotWindow(machine);
    const auto scenes = app::SceneManager::Instance();
    // The id and the direction are copied, because `machine` is a reference and may be gone when
    // the fade ends.
    scenes->FadeOut([scenes, slot = int(machine.slot_id), upright = machine.slot_vertical] {
        // The screen is dark by now, so giving up has to fade it in again.
        if (IsTableComing() || HoldsSeat()) return scenes->FadeIn();  // since the press
        scenes->ChangeSlotScene(slot, upright);
    });
}

void CheckLimit(engine::Component& owner, const packets::_s_slot_info& machine) {
    const auto network = session::NetworkManager::Instance();
    const session::Wish wish = session::Wish::Machine(packets::int32(machine.slot_id));
    // This has to come before Begin, or it would end the new wish as well.
    network->under_way.EndAll(session::Wish::machine);  // he has changed his mind
    network->under_way.Begin(wish);
    packets::P_SLOT_LOSS_LIMIT_REQ request;
    request.user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    const auto take = [network, wish, machine,
                       owner = engine::Ref(&owner)](const packets::P_SLOT_LOSS_LIMIT_RES& limit) {
        // Has must be asked before End, which removes the wish. If the player presses 17 and then
        // 23, the second press ends the wish for 17; its answer finds nothing awaited and is
        // dropped, while that for 23 goes on. End comes before the return below, since a wish left
        // behind would make EnterSlot ignore later presses for this machine.
        const bool awaited = network->under_way.Has(wish);  // and not by the press before
        network->under_way.End(wish);
        if (!awaited || !owner || !owner->IsActive()) return;
        if (limit.loss_limit_type == _e_loss_limit_type::none) return Leave(machine);
        ShowMachines();
        TellLimit(limit);
    };
    session::Send(request, network.Get(), take);
}

}  // namespace

void EnterSlot(engine::Component& owner, packets::uint32 slot) {
    const session::Wish wish = session::Wish::Machine(packets::int32(slot));
    // A second press for the machine whose limit is being asked does nothing. A press for another
    // one goes on and replaces it in CheckLimit.
    if (session::NetworkManager::Instance()->under_way.Has(wish) || HoldsSeat()) return;
    const auto& machines = app::DataManager::Instance()->SlotListInfo;
    const auto machine =
        std::find_if(machines.begin(), machines.end(), [&](const auto& one) { return one.slot_id == slot; });
    if (machine == machines.end()) return Refuse();
    // The entry is copied into the callback, since the list of machines may be replaced before the
    // answer comes. Machine 17 needs the pack "slot_17".
    engine::ContentPacks::Shared().FindSize(
        {fmt::format("slot_{}", slot)}, [owner = engine::Ref(&owner), machine = *machine](int64_t missing) {
            if (!owner || !owner->IsActive()) return;
            if (missing > 0) return Refuse();
            CheckLimit(*owner, machine);
        });
}

}  // namespace lobby
