/*
 * Keeps a symbol id for each cell of the reel groups, draws the cells in small and lets the user
 * paint them. Cells works out the places from the reels themselves, and both drawing and hit
 * testing use it, so a press meets the cell that is seen there. A gesture goes through CellAt to
 * Paint and ends in ChangeSymbol, which tells the listeners. Setup must come first, because the
 * groups decide how many cells there are. Cells count from the top left, row by row.
 */
#include "devtools/symbols/symbols_grid.h"

#include "engine/draw/canvas.h"
#include "engine/ui/ui.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace devtools {

using engine::Gesture;
using engine::Key;
using engine::Rect;
using engine::Vec2;

void SymbolsGrid::Setup(std::vector<engine::Ref<slots::ReelGroup>> shown) {
    groups = std::move(shown);
    // The sprites of all groups are taken from the first one.
    sprites = groups.empty() ? SymbolSpriteFactory() : SymbolSpriteFactory(*groups.front());
    SetReelsByPreset({});
}

void SymbolsGrid::SetReelsByPreset(const std::vector<SymbolIds>& presets) {
    symbols = presets;
    // New entries are empty strings, which means random. The lists thus match the groups in number
    // and each group's cells in length, which drawing and painting rely on when they index them.
    symbols.resize(groups.size());
    for (size_t i = 0; i < groups.size(); ++i)
        if (groups[i]) symbols[i].resize(CellCount(*groups[i]));
}

SymbolIds SymbolsGrid::ReadReels(size_t group) const {
    SymbolIds ids;
    if (!groups[group]) return ids;
    // The highest row comes first, so the ids have the same order as the cells in Cells.
    for (int32 row = groups[group]->Row() - 1; row >= 0; --row) {
        for (int32 column = 0; column < groups[group]->Column(); ++column) {
            const engine::Ref<slots::Symbol> symbol = groups[group]->GetReel(column)->GetMainSymbol(row);
            ids.push_back(symbol ? symbol->symbolID : std::string());
        }
    }
    return ids;
}

// --- Places

std::vector<SymbolsGrid::Cell> SymbolsGrid::Cells() const {
    std::vector<Cell> cells;
    Vec2 least{1e9f, 1e9f}, most{-1e9f, -1e9f};
    for (size_t group = 0; group < groups.size(); ++group) {
        if (!groups[group]) continue;
        const int32 columns = groups[group]->Column(), rows = groups[group]->Row();
        for (int32 i = 0; i < columns * rows; ++i) {
            const slots::BaseReel& reel = *groups[group]->GetReel(i % columns);
            const engine::Affine world = reel.GetObject().ToWorld();
            // With 5 columns and 3 rows, cell 7 is in column 2 and row 3 - 1 - 1 = 1. The y axis
            // is turned round below, as the world counts upwards and drawing counts downwards.
            const Vec2 centre = reel.GetMainSymbolWoldPosition(rows - 1 - i / columns);
            const Vec2 size{reel.symbolSize.x * world.a, reel.symbolSize.y * world.d};
            const Rect area{centre.x - size.x / 2, -centre.y - size.y / 2, size.x, size.y};
            least = {std::min(least.x, area.x), std::min(least.y, area.y)};
            most = {std::max(most.x, area.Right()), std::max(most.y, area.Bottom())};
            cells.push_back({group, size_t(i), area});
        }
    }
    const Rect room = DrawArea();
    const Vec2 size = most - least;
    // Also keeps the division below from meeting a zero.
    if (cells.empty() || size.x <= 0 || size.y <= 0) return {};
    // The smaller factor keeps the proportions and fits both ways. Reels of 600 by 300 in a room
    // of 300 by 200 are scaled by 0.5 to 300 by 150, which leaves 25 above and below.
    const float scale = std::min(room.w / size.x, room.h / size.y);
    const Vec2 corner = room.Centre() - size * (scale / 2);
    for (Cell& cell : cells)
        cell.area = {corner.x + (cell.area.x - least.x) * scale, corner.y + (cell.area.y - least.y) * scale,
                     cell.area.w * scale, cell.area.h * scale};
    return cells;
}

std::optional<SymbolsGrid::Cell> SymbolsGrid::CellAt(Vec2 worldPosition) const {
    const Vec2 own = GetObject().ToWorld().Inverse().Apply(worldPosition);
    for (const Cell& cell : Cells())
        if (cell.area.Contains({own.x, -own.y})) return cell;
    return {};
}

// --- Painting

bool SymbolsGrid::Takes(Gesture::Kind kind) const {
    return TakesInput() && (kind == Gesture::Kind::Press || kind == Gesture::Kind::Drag);
}

void SymbolsGrid::OnGesture(const Gesture& gesture) {
    // Forgetting the last cell lets a second press on it change it back.
    if (gesture.kind == Gesture::Kind::Press) lastPainted.reset();
    if (gesture.kind != Gesture::Kind::Press && gesture.kind != Gesture::Kind::Drag) return;
    const std::optional<Cell> cell = CellAt(gesture.position);
    const auto entered = cell ? std::optional(std::pair(cell->group, cell->index)) : std::nullopt;
    // A drag reports the same cell many times, and each change would undo the one before, so a
    // cell counts just when it is entered. Leaving the cells is remembered too, so coming back to
    // the same cell paints it again.
    if (std::exchange(lastPainted, entered) == entered || !cell || paint.empty()) return;
    Paint(*cell);
}

void SymbolsGrid::Paint(const Cell& pressed) {
    const engine::UiInput& input = engine::Ui::Get().input;
    if (input.Held(Key::Tab)) return ReplaceSymbol(pressed);
    const size_t columns = size_t(groups[pressed.group]->Column());
    const size_t count = symbols[pressed.group].size();
    for (size_t cell = 0; cell < count; ++cell) {
        // The first held key in this order decides. With 5 columns and cell 7 pressed, Shift
        // paints cells 5 to 9 and Alt paints 2, 7 and 12.
        const bool painted = input.Held(Key::LeftControl) ? true
                             : input.Held(Key::LeftShift) ? cell / columns == pressed.index / columns
                             : input.Held(Key::LeftAlt)   ? cell % columns == pressed.index % columns
                                                          : cell == pressed.index;
        if (painted) ChangeSymbol(pressed.group, cell);
    }
}

void SymbolsGrid::ReplaceSymbol(const Cell& pressed) {
    // This must be a copy, because the loop changes the pressed cell too and would then compare
    // with its new id.
    const std::string replaced = symbols[pressed.group][pressed.index];
    for (size_t cell = 0; cell < symbols[pressed.group].size(); ++cell)
        if (symbols[pressed.group][cell] == replaced) ChangeSymbol(pressed.group, cell);
}

void SymbolsGrid::ChangeSymbol(size_t group, size_t cell) {
    std::string& id = symbols[group][cell];
    // Each cell is judged by itself: painting a row clears the cells that held the symbol and
    // fills the others.
    id = id == paint ? std::string() : paint;
    OnSymbolChanged.Raise(group, cell, id);
}

// --- Drawing

void SymbolsGrid::OnDraw(engine::Canvas& canvas) {
    for (const Cell& cell : Cells()) DrawCell(canvas, cell.area.Grown(-2), symbols[cell.group][cell.index]);
}

void SymbolsGrid::DrawCell(engine::Canvas& canvas, const Rect& area, const std::string& id) const {
    using engine::Styles;
    canvas.DrawSurface(area, Styles::SurfaceStyle(id.empty() ? "dev-cell-random" : "dev-cell"));
    const engine::Sprite sprite = sprites.GetSymbolSprite(id);
    const float side = std::min(area.w, area.h);
    if (!sprite.Empty())
        canvas.DrawSprite(sprite, {area.Centre().x - side / 2, area.Centre().y - side / 2, side, side});
    engine::TextStyle style = Styles::TextStyle(id.empty() ? "dev-random" : "dev-id");
    // The text is at most half as high as the shorter side, so a side of 40 limits it to 20.
    style.size = std::min(style.size, side * 0.5f);
    const engine::TextLayout text(id.empty() ? "?" : id, style);
    const Vec2 middle = area.Centre() - text.Size() * 0.5f;
    // The id moves to the corner when there is a sprite, so that it doesn't cover the middle.
    canvas.DrawText(text, id.empty() || sprite.Empty() ? middle : Vec2{area.x + 5, area.y + 2});
}

}  // namespace devtools
