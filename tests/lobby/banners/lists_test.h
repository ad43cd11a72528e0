/*
 * Lets tests drive the list popup of the lobby as a player would. The constructor enters the
 * lobby; then a test opens a list, taps, goes back and reads what is on show. The helpers that act
 * let time pass before they return, so a test can check at once.
 */
#pragma once

#include "engine/ui/driver.h"
#include "engine/ui/text.h"
#include "lobby/lists/hosts/multi_table_popup.h"
#include "tests/harness/play_test.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace lobby {

// On a phone's home page.
class ListsTest : public harness::PlayTest {
protected:
    ListsTest() { EnterLobby(); }

    static engine::Ref<MultiTablePopup> Lists() {
        return ui::PopupManager::Instance()->Find<MultiTablePopup>();
    }
    void OpenLists(ListPage page, app::GameType game = app::GameType::NONE, const std::string& tag = "") {
        ui::ShowMultiTablePopup(int(page), int(game), 0, game != app::GameType::NONE, tag);
        Wait(2);
    }
    void Tap(const std::string& name) {
        Press(name);
        Wait(1);
    }
    void Back() {
        Screen().PressKey(engine::Key::Escape);
        Wait(1);
    }
    // Of all objects of that name that are shown, in the order of the tree.
    static std::vector<std::string> Texts(std::string_view name) {
        std::vector<std::string> texts;
        client::WalkInSight([&](engine::Object& object) {
            // A shown object of this name needs a text below it, since the result is used
            // unchecked.
            if (object.Name() == name) texts.push_back(object.GetBelow<engine::Text>()->Get());
            return false;
        });
        return texts;
    }
};

}  // namespace lobby
