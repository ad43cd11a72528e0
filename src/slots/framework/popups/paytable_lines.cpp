/*
 * Draws a numbered picture of the reels for each line, in a centred grid. Show only stores the
 * lines and forgets the size they were arranged for; the next OnDraw then calls Arrange, which
 * picks the cell size and the number of columns and prepares the number labels. Later frames reuse
 * these until the area changes its size.
 */
#include "slots/framework/popups/paytable_lines.h"

#include "engine/draw/canvas.h"

namespace slots {

using engine::Vec2;

constexpr float kBetween = 1.6f, kNumber = 1.6f;  // in cells: the room around a picture, and above it
constexpr float kLargestCell = 34;

void PaylineChart::Show(PaytableLines shown) {
    lines = std::move(shown);
    arrangedFor = {};
}

// As large as all of them have room.
void PaylineChart::Arrange(Vec2 room) {
    // Needs at least one line, which OnDraw checks; the first line's reel count sets the width for
    // all of them.
    const size_t count = lines.rows.size();
    const Vec2 picture{float(lines.rows.front().size()) + kBetween,
                       float(lines.height) + kNumber + kBetween / 2};
    cell = 0;
    for (size_t columns = 1; columns <= count; ++columns) {
        const size_t rows = (count + columns - 1) / columns;
        const float fits =
            std::min({room.x / picture.x / float(columns), room.y / picture.y / float(rows), kLargestCell});
        // On a tie the larger number of columns wins, as when several reach kLargestCell.
        if (fits >= cell) cell = fits, across = columns;
    }
    const size_t rows = (count + across - 1) / across;
    across = (count + rows - 1) / rows;  // 3 and 2, not 4 and 1
    engine::TextStyle style = engine::Styles::TextStyle("slot-popup-line");
    style.size = cell * kNumber * 0.85f;
    numbers.clear();
    for (size_t i = 0; i < count; ++i) numbers.emplace_back(std::to_string(i + 1), style);
}

void PaylineChart::OnDraw(engine::Canvas& canvas) {
    const engine::Rect area = DrawArea();
    if (lines.rows.empty() || area.w <= 0 || area.h <= 0) return;
    if (std::exchange(arrangedFor, area.Size()) != area.Size()) Arrange(area.Size());
    const size_t count = lines.rows.size(), down = (count + across - 1) / across;
    // The cap keeps the rows from drifting apart in a tall area.
    const Vec2 room{area.w / float(across), std::min(area.h / float(down), cell * (float(lines.height) + 3))};
    for (size_t i = 0; i < count; ++i) {
        const size_t first = i - i % across;  // of its row; the last one may be shorter
        const size_t beside = std::min(across, count - first);
        // Centres a short row: two pictures in it stand half a room left and right of the middle.
        const Vec2 top{area.Centre().x + room.x * (float(i - first) - float(beside - 1) / 2),
                       area.y + room.y * float(i / across)};
        canvas.DrawText(numbers[i], {top.x - numbers[i].Size().x / 2, top.y});
        DrawReels(canvas, lines.rows[i],
                  {top.x - cell * float(lines.rows[i].size()) / 2, top.y + cell * kNumber});
    }
}

void PaylineChart::DrawReels(engine::Canvas& canvas, const std::vector<packets::int32>& line,
                             Vec2 corner) const {
    const engine::SurfaceStyle& off = engine::Styles::SurfaceStyle("slot-popup-cell");
    const engine::SurfaceStyle& on = engine::Styles::SurfaceStyle("slot-popup-cell-lit");
    const float gap = std::max(2.f, cell / 9);
    for (size_t reel = 0; reel < line.size(); ++reel)
        for (packets::int32 row = 0; row < lines.height; ++row) {
            // Rows count from below but y grows downwards: with a height of 3, row 0 lies two
            // cells down.
            const Vec2 at = corner + Vec2{float(reel), float(lines.height - 1 - row)} * cell;
            // -1 equals no row, so that reel stays unlit.
            canvas.DrawSurface({at.x + gap / 2, at.y + gap / 2, cell - gap, cell - gap},
                               row == line[reel] ? on : off);
        }
}

}  // namespace slots
