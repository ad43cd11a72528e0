/*
 * Logs a player in, switches off the lobby object that login brings up and gives tests one
 * full-size object in its place to build single pieces of the older lobby in. Tests build a layout
 * with Build, drive it by widget name with Tap, then compare the screen, the client's open tables
 * and the sandbox's count of requests.
 */
#pragma once

#include "app/game_ui_manager.h"
#include "engine/content/terms.h"
#include "engine/ui/driver.h"
#include "engine/ui/layout.h"
#include "lobby/home/lobby_base.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/world.h"
#include "table/model/table_info_manager.h"
#include "tests/harness/play_test.h"
#include "ui/popup/popup_manager.h"

namespace lobby {

// Logged in, with the phone's lobby out of the way.
class OlderTest : public harness::PlayTest {
protected:
    OlderTest() {
        EnterLobby();
        engine::Object& usual = app::GameUIManager::Instance()->GetLobby()->GetObject();
        usual.SetActive(false);
        // Hung beside the hidden lobby, under the same parent, so switching the lobby off does not
        // reach it.
        place_ = &usual.Parent()->AddChild("older");
        place_->SetPlace(engine::Placement::Fill());
        place_->SetAsFirst();
    }

    template <class T>
    T& Build() {
        return *engine::Layouts::Build<T>(*place_);
    }
    template <class Request>
    int Times() {
        // Counted on the sandbox's side, so a request sent twice shows up as 2.
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
    // The default pause lets a popup or page settle; tests pass 3 to reach a table and 11 to
    // outlast a silent list.
    void Tap(const std::string& name, double then = 1.5) {
        Press(name);
        Wait(then);
    }
    bool SeesTerm(const char* term) { return Screen().ShowsText(engine::Terms::Text(term)); }
    static packets::List<packets::int32> OpenTables() {
        return table::TableInfoManager::Instance()->GetTableNumberList();
    }

private:
    engine::Ref<engine::Object> place_;
};

}  // namespace lobby
