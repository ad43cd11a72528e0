/*
 * Starts each list test in the lobby and gives it shorthands over the tournament popup: opening
 * it, reaching its filter and reading the ids on the current page. The popup is looked up afresh
 * at each use, so the shorthands still work after a close and reopen, but they may run only while
 * it is open, because the lookup is dereferenced unchecked. Other helpers count what the sandbox
 * was asked and which subscriptions it still holds.
 */
#pragma once

#include "client/command_line/sight.h"
#include "engine/content/terms.h"
#include "engine/ui/driver.h"
#include "engine/ui/text.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/answers/views.h"
#include "tests/harness/play_test.h"
#include "tournament/lists/pages/mtt_list_popup.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

// The lists in the real client, over the sandbox's schedule.
class ListsTest : public harness::PlayTest {
protected:
    using Ids = std::vector<int32>;

    void SetUp() override { EnterLobby(); }

    void Open(CurrencyType type = CurrencyType::COIN, int page = 0) {
        ui::ShowTournamentListPopup(false, type, page);
        // The second gives the popup time to open and its first answer time to arrive, so callers
        // may read the page at once.
        Wait(1);
    }
    MTT_ListPopup& Popup() { return *ui::PopupManager::Instance()->Find<MTT_ListPopup>(); }
    MTT_Filter& Filter() { return *Popup().GetObject().GetBelow<MTT_Filter>(true); }
    static Ids IdsOf(const ListEntries& entries) {
        Ids ids;
        for (const auto& entry : entries) ids.push_back(entry.data->tournament_id);
        return ids;
    }
    Ids Shown() { return IdsOf(Popup().CurrentPage().Shown()); }
    bool Lists(int32 id) { return std::ranges::count(Shown(), id) != 0; }
    bool Says(const char* term) { return client::SeesText(engine::Terms::Text(term)); }
    template <class Request>
    int TimesAsked() {
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
    size_t Subscriptions() { return sandbox::Views::StillOpen(Sandbox()).size(); }
};

}  // namespace tournament
