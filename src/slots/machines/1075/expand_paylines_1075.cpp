/*
 * A coroutine steps through the paylines on a timer, and the paint callback draws whichever line
 * is current. The two meet only in cachePayline and filled: Draw writes them and OnDraw reads
 * them. A cachePayline of -1 means that there is nothing to paint.
 */
#include "slots/machines/1075/expand_paylines_1075.h"

#include "engine/draw/canvas.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"

namespace slots::machine1075 {

using engine::Vec2;

// The length without a skip: 20 lines at 0.5 seconds give 10 seconds.
float ExpandPaylines1075::GetDrawTime() const {
    return payDelayTime * float(Machine()->Info().GetPaylinesCount());
}

engine::Routine ExpandPaylines1075::Draw(std::vector<int32> hitReelIndexList) {
    filled = std::move(hitReelIndexList);
    isSkipPay = false;
    // A skip is noticed only between two lines, so the current one still gets its full time.
    for (int32 line = 0; line < Machine()->Info().GetPaylinesCount() && !isSkipPay; ++line) {
        cachePayline = line;
        co_await engine::Seconds(payDelayTime);
    }
    cachePayline = -1;
}

void ExpandPaylines1075::OnDraw(engine::Canvas& canvas) {
    if (cachePayline < 0) return;
    struct Cell {
        Vec2 middle, size;
        bool isFilled;
        // Where the way to another cell leaves it.
        Vec2 Leave(Vec2 to) const {
            const Vec2 way = to - middle;
            // Above 1 when the target lies outside this cell. In a 100 by 100 cell, a way of (200,
            // 50) gives 4, so the line starts at (50, 12.5) from the middle, on the right edge.
            const float far = 2 * std::max(std::abs(way.x) / size.x, std::abs(way.y) / size.y);
            return isFilled && far > 1 ? middle + way * (1 / far) : middle;
        }
    };
    const ReelGroup& reels = *Machine()->MainReelGroup();
    const engine::Affine to_own = GetObject().ToWorld().Inverse();
    const std::vector<int32>& rows = Machine()->Info().GetPayline(cachePayline);
    std::vector<Cell> cells;
    for (int32 column = 0; column < std::min(reels.Column(), int32(rows.size())); ++column) {
        // Such a column adds no cell, and the line runs straight from the cell before it to the
        // one after it.
        if (rows[size_t(column)] < 0) continue;
        const BaseReel& reel = *reels.GetReel(column);
        const Vec2 middle = to_own.Apply(reel.GetMainSymbolWoldPosition(rows[size_t(column)]));
        cells.push_back({{middle.x, -middle.y}, reel.symbolSize, std::ranges::count(filled, column) > 0});
    }
    for (size_t i = 0; i < cells.size(); ++i) {
        // Drawn in by half the line's width, so that the stroke stays within the cell.
        const Vec2 at = cells[i].middle, half = (cells[i].size - Vec2{lineWidth, lineWidth}) * 0.5f;
        if (cells[i].isFilled) {
            const Vec2 frame[] = {at - half, at + half * Vec2{1, -1}, at + half, at + half * Vec2{-1, 1},
                                  at - half};
            canvas.DrawLine(frame, lineWidth, color);
        }
        if (i == 0) continue;
        const Vec2 way[] = {cells[i - 1].Leave(at), cells[i].Leave(cells[i - 1].middle)};
        canvas.DrawLine(way, lineWidth, color);
    }
}

}  // namespace slots::machine1075
