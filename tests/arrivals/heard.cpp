/*
 * Keeps track of the popups and texts that appear after a given point, and of which have been in
 * sight. Begin notes what is open already, repeated calls of Look collect what is new, and the
 * questions are answered from that collection, so they know only what the last Look found.
 */
#include "tests/arrivals/heard.h"

#include <algorithm>

#include "client/command_line/sight.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace arrivals {
namespace {

using Popups = std::vector<engine::Ref<ui::BasePopupMonoBehaviour>>;

// Joins the program's own popups with those of each active table. Without a popup controller or a
// table controller, that part is left out.
Popups AllOpen() {
    Popups open;
    if (const auto program = ui::PopupManager::Instance()->GetPopupController())
        for (const auto& popup : program->GetInstantiatePopupList())
            if (popup && !popup->IsClose()) open.push_back(popup);
    if (const auto tables = table::GameTableController::Current())
        for (const auto& table : tables->GetAllActiveTable())
            for (const auto& popup : table->_tablePopupController->Open()) open.push_back(popup);
    return open;
}

}  // namespace

Heard& Heard::Here() {
    static Heard heard;
    return heard;
}

// Popups open now are set aside, so that Look doesn't take them for news. Whatever an earlier
// round collected is dropped.
void Heard::Begin(std::vector<std::string> texts) {
    before_ = AllOpen();
    since_.clear();
    texts_ = std::move(texts);
}

void Heard::Look() {
    // A text is struck off once it has been seen, so those left are still missing.
    std::erase_if(texts_, client::SeesText);
    for (const auto& popup : AllOpen()) {
        if (std::ranges::count(before_, popup) > 0) continue;
        auto known = std::ranges::find(since_, popup, &Popup::popup);
        // The name is copied, because it is still needed for a report when the popup itself is
        // gone.
        if (known == since_.end())
            known = since_.insert(since_.end(), {popup, std::string(popup->GetPopupType().name)});
        // One sight is enough: a popup that is hidden or closed later stays seen.
        known->seen |= popup->InSight();
    }
}

std::string Heard::Covering() const {
    const auto covers = std::ranges::find_if(
        since_, [](const Popup& one) { return one.popup && !one.popup->IsClose() && one.popup->Covers(); });
    return covers == since_.end() ? "" : covers->name;
}

// Missing texts come first, in quotes, then the first popup not yet seen. Empty means that nothing
// is left.
std::string Heard::Unseen() const {
    if (!texts_.empty()) return '"' + texts_.front() + '"';
    const auto unseen = std::ranges::find(since_, false, &Popup::seen);
    return unseen == since_.end() ? "" : unseen->name;
}

void Heard::Close() {
    for (const Popup& one : since_)
        if (one.popup && !one.popup->IsClose()) one.popup->ClosePopup();
}

}  // namespace arrivals
