#pragma once

#include "engine/lists/swipe_pager.h"
#include "lobby/home/widgets/lobby_button_factory.h"

namespace lobby {

// The buttons of the home page, in lines and pages. One that finds no room in its line begins the next. The
// grid is as high as its lines.
class LobbyGridView : public engine::Component {
public:
    // The same ones as before stay as they are: the player may be pressing one.
    void GenerateButtons(const std::vector<LobbyButton>& buttons);

private:
    engine::Placement PlaceOf(int row, int column, int width) const;

    engine::Ref<engine::SwipePager> screenSwipe;
    engine::Ref<engine::Object> paginationParent;  // the dots, for two pages and more
    std::vector<LobbyButton> buttons_;
    int maxColumns = 4;
    int maxRows = 4;
    float rowHeight = 100;
    float gap = 0;
    EXPOSE(LobbyGridView, screenSwipe, paginationParent, maxColumns, maxRows, rowHeight, gap)
};

}  // namespace lobby
