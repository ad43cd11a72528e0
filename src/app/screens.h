#pragma once

#include "engine/core/component.h"

// What the layers below the screens ask of them. The screens derive from these.
namespace app {

class IntroScreen : public engine::Component {};

class LobbyControllerScreen : public engine::Component {};

class LobbyScreen : public engine::Component {
public:
    virtual void GotoMainLobby() {}  // only phones have one to go to
    // Nothing lies over the home page; in the PC program also not over a list of tables. Greetings wait for it.
    virtual bool IsHomeInSight() const { return true; }
    // The player begins or ends to show the game to an audience. The PC program's lobby tells its windows,
    // opens or closes the live overview, and shows it on itself.
    virtual void OnStreamingMode(bool /*on*/) {}
};

class GameTableScreen : public engine::Component {
public:
    // After the settings were loaded. `changed`: something that is seen at the table.
    virtual void RefreshInGameOption(bool changed) = 0;
    virtual void RemoveAllGameTable() {}
    // What may not lie over the table in front stands aside. That is looked after in each frame anyway.
    virtual void MakeRoomForPlay() {}

    // --- In a table window of the PC program
    // Covers the player's cards, and shows the table's number and the streaming panel. False when the view of
    // that table isn't there.
    virtual bool ToggleStreamingMode(int64_t /*gc_key*/, bool /*on*/) { return false; }
    virtual void ShowStreamingBar(bool /*on*/) {}
};

}  // namespace app
