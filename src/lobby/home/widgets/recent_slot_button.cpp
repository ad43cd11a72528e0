/*
 * Shows a slot machine when a list of them arrives: the one played last if the list has it, or
 * else the next of the new and featured ones. It listens to SlotListCame only while shown, so a
 * list that comes while it is hidden passes it by. The turn is kept in DataManager and outlives
 * the button.
 */
#include "lobby/home/widgets/recent_slot_button.h"

#include "app/data_manager.h"
#include "app/last_played_game.h"
#include "engine/ui/ui.h"
#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "lobby/model/slot_list.h"

namespace lobby {

using packets::_e_slot_icon_type;
using packets::_s_slot_info;

void RecentSlotButton::OnShown() { SlotListCame.Add(this, &RecentSlotButton::UpdateRecentSlotButton); }

void RecentSlotButton::OnHidden() { SlotListCame.Remove(this, &RecentSlotButton::UpdateRecentSlotButton); }

void RecentSlotButton::UpdateRecentSlotButton(const Machines& machines) {
    const int last = app::LastPlayedGameManager::Instance()->LoadLastPlayedSlotGame();
    // The pointers lead into machines and are good only during this call.
    std::vector<const _s_slot_info*> praised;
    for (const _s_slot_info& machine : machines) {
        // The machine played last ends the search at once and leaves the turn as it was.
        if (int(machine.slot_id) == last) return ShowMachine(machine, "main_lobby_slot_last");
        const _e_slot_icon_type kind = machine.slot_icon_type;
        if (kind == _e_slot_icon_type::New || kind == _e_slot_icon_type::Featured)
            praised.push_back(&machine);
    }
    if (praised.empty()) return;
    // Fewer may be left than last time.
    int32_t& turn = app::DataManager::Instance()->lobbySlotRotateCount;
    // With a turn of 3 and 2 machines left, 3 % 2 picks index 1, and the next turn is 0.
    const size_t now = size_t(turn) % praised.size();
    turn = int32_t((now + 1) % praised.size());
    const bool is_new = praised[now]->slot_icon_type == _e_slot_icon_type::New;
    ShowMachine(*praised[now], is_new ? "main_lobby_slot_new" : "main_lobby_slot_featured");
}

void RecentSlotButton::ShowMachine(const _s_slot_info& machine, const char* caption) {
    allSlots->SetActive(false);
    panel_SlotInfo->GetObject().SetActive(true);
    panel_SlotInfo->Update_PanelInfo(machine);
    captionText->SetTerm(caption);
    // A press that comes now was meant for the machine before.
    if (std::exchange(shown_, machine.slot_id) != machine.slot_id)
        engine::Ui::Get().input.Renew(&GetObject());
}

void RecentSlotButton::OnClickSlot() {
    LobbyLinkNavigator::Instance()->Navigate({Link::Slot, LinkType::NONE, {}, this});
}

}  // namespace lobby
