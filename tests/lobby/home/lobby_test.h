#pragma once

#include "app/config/game_config.h"
#include "app/signal_manager.h"
#include "engine/content/background.h"
#include "engine/data/dates.h"
#include "engine/store/preferences.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/lobby_popup.h"
#include "tests/commands/command_test.h"
#include "ui/openers/games.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/openers/tables.h"

namespace lobby {

using namespace packets;
using commands::Names;
using commands::With;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

// The lobby of phones on a screen, with a server that only listens.
class LobbyTest : public commands::CommandTest {
protected:
    LobbyTest() {
        engine::KeepBackgroundOnMain(true);  // another thread could outlive the test's folder
        world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate("2024-05-05 12:00:00")));
        engine::StoredPreferences().DeleteAll();  // of the test before
        Account().userNumber = 1001;
        Account().sessionKey = "key";
        Account().userName = "Kim";
        app::GameConfig::Current().UseHost("http://web.test");
        app::GameConfig::Current().SetGameUrlzone(app::SERVERZONE::REAL);
    }
    ~LobbyTest() override { engine::KeepBackgroundOnMain(false); }

    // Opens the lobby without its entry, and forgets what that sent.
    void Open() {
        lobby = engine::Layouts::Build<LobbyBase>(canvas);
        lobby->GetObject().SetAsFirst();
        world.StepFor(1);
        Sent();
    }
    // Without what the parts of the home page ask by themselves.
    Names Asked() {
        Names names = Sent();
        std::erase_if(names, [](const std::string& name) {
            return name == "Banner_REQ" || name == "RingGame_Jackpot_Prize_Info_REQ";
        });
        return names;
    }
    bool IsOpen(const ui::PopupKind& kind) { return bool(Popups().GetInstantiatePopup(kind)); }
    studio::QNVariant BagOf(const ui::PopupKind& kind) {
        const auto popup = Popups().GetInstantiatePopup(kind);
        return popup ? popup->GetParam() : studio::QNVariant();
    }
    int Forms(std::string_view text) const {
        return int(std::count_if(http.Requests().begin(), http.Requests().end(), [&](const auto& request) {
            return request.body.find(text) != request.body.npos;
        }));
    }

    engine::Ref<LobbyBase> lobby;
};

}  // namespace lobby
