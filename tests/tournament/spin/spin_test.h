/*
 * Puts each pick-and-go test in front of the list of games, on a client that has entered the
 * lobby. Its helpers read the server's purse and request counts on one side and the screen on the
 * other, and wait for widgets to come or go.
 */
#pragma once

#include "client/command_line/sight.h"
#include "engine/ui/driver.h"
#include "net/packets/game/pick_and_go.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/user.h"
#include "sandbox/server/world.h"
#include "tests/harness/play_test.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

// A guest with 1,000,000 gold and three tickets, at the list of pick-and-goes, where 10,000 is picked.
class SpinTest : public harness::PlayTest {
protected:
    // Gold is counted in hundredths, so this is 10,000 gold.
    static constexpr int64 kBuyin = 10'000'00;

    SpinTest() {
        EnterLobby();
        Tap("tile_png");
    }

    static SpinAndGoManager& Model() { return *SpinAndGoManager::Instance(); }
    template <class Request>
    int Asked() {
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
    int64 Gold() { return Player().Has(packets::_e_currency::gold).amount; }
    std::string Says(const char* name) { return Sees(name) ? Screen().TextOf(name) : ""; }
    void Tap(const std::string& name) {
        Press(name);
        Wait(1);
    }
    // Returns as soon as the widget is seen. Expecting false therefore costs the whole time given.
    bool Comes(const std::string& name, double seconds = 30) {
        return Until([&] { return Sees(name); }, seconds);
    }
    bool Goes(const std::string& name, double seconds = 30) {
        return Until([&] { return !Sees(name); }, seconds);
    }
};

}  // namespace tournament
