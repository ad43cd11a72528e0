/*
 * Puts a player into the lobby of the real client and gives the tests both sides of each check.
 * Truth, Subscribed and TimesAsked read the sandbox: its tournaments, the streams still open there
 * and the questions it got. Popup, ShownState, TextOf and List read what the client shows. A test
 * opens a popup by number, turns its pages, and compares the two.
 */
#pragma once

#include "app/signal_manager.h"
#include "client/command_line/sight.h"
#include "engine/lists/list_view.h"
#include "engine/ui/driver.h"
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/answers/views.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "tests/harness/play_test.h"
#include "tournament/info/popup/mtt_info_popup.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

// The information popup in the real client, over the sandbox's schedule.
class InfoPopupTest : public harness::PlayTest {
protected:
    using Panel = MTT_InfoPopup::E_PANEL_TYPE;
    using Streams = std::vector<std::string>;
    // Numbers in the sandbox's schedule, each named after the condition that the tests rely on.
    static constexpr int32 kOpen = 9001, kTurbo = 9002, kLate = 9004, kBounty = 9005, kOver = 9006,
                           kAboutToStart = 9007, kTicketOnly = 9010, kAnnounced = 9013, kFirstDay = 9019,
                           kFinalDay = 9020;

    void SetUp() override { EnterLobby(); }

    // The result of the search is dereferenced at once, so the number must exist in the schedule.
    sandbox::Tournament& Truth(int32 number) { return *sandbox::Schedule::Of(Sandbox()).Find(number); }
    // Returns without waiting, for tests that act before the detail has arrived; Open adds the
    // wait.
    void StartToOpen(int32 number, Panel panel = Panel::Info) {
        const sandbox::Tournament& truth = Truth(number);
        ui::Show_MTT_InfoPopup(
            std::make_shared<MTT_ListInfo>(sandbox::OpenRow(truth), truth.terms.ForPokerChips()), panel);
    }
    void Open(int32 number, Panel panel = Panel::Info) {
        StartToOpen(number, panel);
        Wait(1);
    }
    void Turn(const std::string& tab) {
        Press("tab_" + tab);
        Wait(1);
    }
    engine::Ref<MTT_InfoPopup> Popup() { return ui::PopupManager::Instance()->Find<MTT_InfoPopup>(); }
    State ShownState() { return Popup()->Pane().CurTournyState(); }
    // Of the widget in sight.
    std::string TextOf(const std::string& path) {
        // A widget out of sight gives "(hidden)", which tests compare like any other text.
        const engine::Object* object = client::FindInSight(path);
        return object ? object->Get<engine::Text>()->Get() : "(hidden)";
    }
    // Needs a list in sight; on a page without one this dereferences null.
    engine::ListView& List() { return *client::FindInSight("_looplist_Main")->Get<engine::ListView>(); }
    Streams Subscribed() { return sandbox::Views::StillOpen(Sandbox()); }
    template <class Request>
    int TimesAsked() {
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
};

}  // namespace tournament
