/*
 * Lays buttons out on a swipeable grid, left to right in lines, with a new page when the lines run
 * out. A changed list throws the old pages away and builds each item from a layout picked by its
 * size. The height and the dots depend on how many pages came out, and the pager is rebuilt once
 * they all stand.
 */
#include "lobby/home/widgets/lobby_grid_view.h"

#include "engine/ui/container.h"
#include "lobby/home/widgets/item_lobby_button.h"
#include "lobby/home/widgets/pages.h"

namespace lobby {
namespace {

using engine::Object;
using engine::Vec2;

const char* LayoutOf(LobbyButtonSize size) {
    switch (size) {
        case LobbyButtonSize::Large:
            return "LobbyButtonLarge";
        case LobbyButtonSize::Medium:
            return "LobbyButtonMedium";
        default:
            return "LobbyButtonSmall";
    }
}

}  // namespace

// Half a gap from the sides of the page, whose width it follows.
engine::Placement LobbyGridView::PlaceOf(int row, int column, int width) const {
    const auto columns = static_cast<float>(maxColumns);
    engine::Placement place;
    // The anchors take the columns as shares of the page: column 2 with width 2 of 4 spans 0.5 to
    // 1.
    place.anchor_min = {static_cast<float>(column) / columns, 1};
    place.anchor_max = {static_cast<float>(column + width) / columns, 1};
    place.pivot = {0.5f, 1};
    place.position = {0, -gap / 2 - static_cast<float>(row) * (rowHeight + gap)};
    place.size = {-gap, rowHeight};
    return place;
}

void LobbyGridView::GenerateButtons(const std::vector<LobbyButton>& buttons) {
    if (std::exchange(buttons_, buttons) == buttons) return;
    RemovePages(*screenSwipe);
    Object& pager = screenSwipe->GetObject();
    Object* page = nullptr;
    int row = 0, column = 0;
    for (const LobbyButton& button : buttons) {
        const int width = static_cast<int>(button.size);
        // After sizes 2 and 1 another 2 would end at column 5 of 4, so it moves down and the
        // fourth column stays empty.
        if (column + width > maxColumns) {
            ++row;
            column = 0;
        }
        if (!page || row >= maxRows) {
            page = &pager.AddChild(fmt::format("Page_{}", pager.ChildCount()));
            row = column = 0;
        }
        if (const auto item = engine::Layouts::Build(LayoutOf(button.size), *page)) {
            item->SetPlace(PlaceOf(row, column, width));
            item->Get<Item_LobbyButton>()->SetData(button);
        }
        column += width;
    }
    const bool several = pager.ChildCount() > 1;
    paginationParent->SetActive(several);
    // Several pages share the full height, even if the last is partly filled; a single page is as
    // high as its lines.
    const auto rows = static_cast<float>(several ? maxRows : row + 1);
    const float dots = several ? engine::WantedSize(*paginationParent).y : 0;
    engine::Cell::Of(GetObject()).SetSize({-1, rows * (rowHeight + gap) - gap + dots});
    screenSwipe->Rebuild();
    screenSwipe->GoTo(0);
}

}  // namespace lobby
