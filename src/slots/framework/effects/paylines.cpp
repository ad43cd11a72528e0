/*
 * Shows paylines over the reels as lines and frames, as pooled markers, or by switching on
 * prepared objects. SetPaylinesData has to come first for all but the prepared objects, since it
 * turns rows into the cells that the rest works on. Draw picks the way by paylinesType: line types
 * add polylines that OnDraw strokes later, marker types place copies of the prefab at once, reel
 * by reel or travelling across. Clear ends the routines, gives the markers back and empties the
 * shared lists, so that the same lines can be drawn again.
 */
#include "slots/framework/effects/paylines.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "slots/framework/core/find.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"

namespace slots {
namespace {

using engine::Color;
using engine::Object;
using engine::Ref;
using engine::Vec2;

// Where the way from the middle of a cell to another point leaves the cell, or a part of it.
Vec2 EdgePoint(Vec2 middle, Vec2 size, Vec2 to, float part = 1) {
    // far is the length of the way measured in half cells. From the middle of a 100 by 100 cell to
    // a point 200 right and 100 up it is 4, so a quarter of the way, (50, 25), lies on the side; a
    // part of 0.76 gives (38, 19). The minimum keeps the result from passing the other point, and
    // a way of no length gives the middle.
    const Vec2 way = to - middle;
    const float far = std::max(std::abs(way.x) / size.x, std::abs(way.y) / size.y) * 2;
    return far > 0 ? middle + way * std::min(1.f, part / far) : middle;
}

size_t Clamped(int32 length, size_t count) { return size_t(std::clamp<int32>(length, 0, int32(count))); }

}  // namespace

// --- The lines

int32 Paylines::ReelColumns() const { return reelGroup ? reelGroup->Column() : 0; }

// Looked up on first use and kept. Until it is found, ReelColumns gives 0.
Ref<ReelGroup> Paylines::GetReelGroup() {
    if (!reelGroup) reelGroup = FindInMachine<ReelGroup>(*this);
    return reelGroup;
}

void Paylines::SetPaylinesData(bool /*allWays*/, const std::vector<std::vector<int32>>& paylinesData) {
    Clear();
    if (!GetReelGroup()) return engine::LogError("Paylines without reels");
    paylineDatas.clear();
    for (const std::vector<int32>& rows : paylinesData) {
        // A negative row means that the line skips the column: {1, -1, 2} becomes the cells (0, 1)
        // and (2, 2). The position in a line may thus differ from the column.
        Cells& line = paylineDatas.emplace_back();
        for (size_t column = 0; column < rows.size(); ++column)
            if (rows[column] >= 0) line.push_back({int32(column), rows[column]});
    }
    busy.assign(paylineDatas.size(), false);
    // The cells were just built in column order, which is the default. Any other order has to be
    // forced, because SetDrawOrder would see no change.
    if (drawOrder != DrawOrder::Default) SetDrawOrder(drawOrder, true);
    if (prefab) prefab->SetActive(false);
}

void Paylines::SetDrawOrder(DrawOrder order, bool force) {
    // Without reels the new order is not even stored, as positions could not be compared.
    if (!reelGroup || (order == drawOrder && !force)) return;
    drawOrder = order;
    for (Cells& line : paylineDatas)
        std::stable_sort(line.begin(), line.end(), [&](PaylineItem a, PaylineItem b) {
            // The order matters beyond drawing, since HitCells takes the winning cells from the
            // front of the line. Positions are those at the time of the call.
            return order == DrawOrder::Default ? a.column < b.column
                                               : GetSymbolInfo(a).pos.x < GetSymbolInfo(b).pos.x;
        });
}

void Paylines::Clear() {
    // Comes first, so that no sequence or railway goes on adding and moving markers after the
    // lists are emptied.
    StopAllRoutines();
    lines.clear();
    // boxes holds indices into lines, so the two must be emptied together.
    boxes.clear();
    busy.assign(paylineDatas.size(), false);
    // Draw starts Travel only when this list grows to 1. Items left over from a stopped routine
    // would keep the next railway from starting.
    tempRailwayItems.clear();
    for (const Ref<Object>& marker : std::exchange(markers, {}))
        if (marker) engine::World::Get().pools.Return(*marker);
    for (const Ref<Object>& object : paylineObjects)
        if (object) object->SetActive(false);
}

void Paylines::Draw(int32 index, int32 length, bool reverse, bool wannaClear) {
    // A fixed direction drops the lines of the other one: LeftToRight refuses reverse, RightToLeft
    // accepts nothing else.
    if (directionType == (reverse ? DirectionType::LeftToRight : DirectionType::RightToLeft)) return;
    // Plain lines need a colour: DrawLineType takes the index modulo the number of colours, which
    // must not be 0.
    const bool draws = paylinesType != PaylinesType::Line || useRootColor || !colors.empty();
    if (!draws) return;
    // Stands after the refusals above, so a call they turn away leaves the present picture alone.
    if (wannaClear) Clear();
    if (paylinesType == PaylinesType::ObjectArray) {
        // A negative index becomes a huge number in the cast and fails this test as well; the same
        // holds for busy below.
        if (size_t(index) >= paylineObjects.size()) return;
        Object& object = *paylineObjects[size_t(index)];
        object.SetActive(true);
        if (const auto element = object.Get<PaylineObjectArrayElement>()) element->SetLength(length);
        return;
    }
    if (size_t(index) >= busy.size() || busy[size_t(index)]) return;
    if (paylinesType == PaylinesType::Line) return DrawLineType(index, length, reverse);
    if (!prefab) return engine::LogError("Paylines without a marker");
    if (paylinesType == PaylinesType::Railway) {
        // All of a frame travel together.
        busy[size_t(index)] = true;
        // The first item of a frame starts the routine, and the following ones only join the list
        // it will take: three calls give one Travel with three items.
        tempRailwayItems.push_back({index, reverse, {}});
        if (tempRailwayItems.size() == 1) Start(Travel());
        return;
    }
    const Cells cells = HitCells(paylineDatas[size_t(index)], length, reverse);
    if (objectType == ObjectType::SequentialByReel)
        Start(DrawObjectSequentialByReel(cells));
    else
        for (const PaylineItem cell : cells) DrawObject(cell);
}

Paylines::SymbolInfo Paylines::GetSymbolInfo(PaylineItem cell) const {
    const Ref<BaseReel> reel = reelGroup->GetReel(cell.column);
    const engine::Affine toOwn = GetObject().ToWorld().Inverse(), toWorld = reel->GetObject().ToWorld();
    // Transforms a corner and the origin and subtracts them, so that the offset of the reel drops
    // out and only its scale stays in the size.
    const Vec2 size = toOwn.Apply(toWorld.Apply(reel->symbolSize)) - toOwn.Apply(toWorld.Apply({}));
    return {toOwn.Apply(reel->GetMainSymbolWoldPosition(cell.row)), size};
}

Ref<Symbol> Paylines::ShownBy(PaylineItem cell) const {
    const Ref<Symbol> symbol = reelGroup->GetReel(cell.column)->GetMainSymbol(cell.row);
    // Where another symbol stands in for this one, that one counts. Cells covered by the same
    // large symbol thus give equal results, which DrawLinks relies on.
    const Ref<Symbol> head = symbol ? symbol->GetVisualDelegate() : symbol;
    return head ? head : symbol;
}

Paylines::Cells Paylines::HitCells(const Cells& line, int32 length, bool reverse) const {
    // Lengths below 0 or beyond the line are cut to fit.
    Cells cells(line.begin(), line.begin() + int(Clamped(length, line.size())));
    if (reverse)
        for (PaylineItem& cell : cells) cell.column = ReelColumns() - 1 - cell.column;
    return cells;
}

// --- Lines and frames

void Paylines::DrawLineType(int32 index, int32 length, bool reverse) {
    const Cells& line = paylineDatas[size_t(index)];
    if (line.empty()) return;
    const Color color = useRootColor ? rootColor : colors[size_t(index) % colors.size()];
    const bool onlyHit = lineType == LineType::BoxOnlyHit || lineType == LineType::BoxAndCenterLineOnlyHit ||
                         lineType == LineType::BoxAndEdgeLineOnlyHit ||
                         lineType == LineType::BoxAndHarmonyLine;
    // The types that are not limited to hits take the whole line and never mirror it, which is why
    // reverse is passed on below only together with onlyHit.
    const Cells cells = onlyHit ? HitCells(line, length, reverse) : HitCells(line, ReelColumns(), false);
    // Relies on the order of LineType, with the types that draw frames lying between these two.
    if (lineType >= LineType::Box && lineType <= LineType::BoxAndHarmonyLine) DrawBoxes(cells, color);
    // Types with frames alone stay free, so drawing the line again can give its frames their
    // colour back after another line has taken them.
    busy[size_t(index)] = lineType != LineType::Box && lineType != LineType::BoxOnlyHit;
    switch (lineType) {
        case LineType::Default:
            return DrawFull(line, 0, {}, color);
        case LineType::Dotline:
            return DrawDots(line, color);
        case LineType::Box:
        case LineType::BoxOnlyHit:
            return;
        case LineType::BoxAndCenterLine:
        case LineType::BoxAndCenterLineOnlyHit:
            return DrawBetween(cells, reverse && onlyHit, false, color);
        case LineType::BoxAndEdgeLine:
        case LineType::BoxAndEdgeLineOnlyHit:
            return DrawBetween(cells, reverse && onlyHit, true, color);
        case LineType::BoxAndHarmonyLine:
            return DrawHarmony(line, length, color);
        case LineType::Link:
            return DrawLinks(line, length, reverse, color);
    }
}

// A cell that several lines share has one frame, in the colour of the last.
void Paylines::DrawBoxes(const Cells& cells, Color color) {
    for (const PaylineItem cell : cells) {
        // Stores the index that the new frame is about to get, so the push below must follow
        // before anything else is added to lines.
        const auto [box, isNew] = boxes.try_emplace(cell, lines.size());
        if (isNew) {
            const SymbolInfo symbol = GetSymbolInfo(cell);
            // The path runs half a line width inside the cell: with a size of 100 and a width of 4
            // it lies 48 from the middle.
            const Vec2 half = (symbol.size - Vec2{lineWidth, lineWidth}) * 0.5f, at = symbol.pos;
            lines.push_back(
                {{at + half * Vec2{-1, 1}, at + half, at + half * Vec2{1, -1}, at - half}, color, true});
        }
        lines[box->second].color = color;
    }
}

// From the side of each frame to the facing side of the next: in the middle, or at the corners where the line
// changes its row.
void Paylines::DrawBetween(const Cells& cells, bool reverse, bool atEdges, Color color) {
    // The sign of the side where the next cell is entered: -1 is its left side, and the previous
    // cell is left on its right.
    const float side = reverse ? 1 : -1;
    for (size_t i = 1; i < cells.size(); ++i) {
        const SymbolInfo from = GetSymbolInfo(cells[i - 1]), to = GetSymbolInfo(cells[i]);
        const int32 up = cells[i].row - cells[i - 1].row;
        // The higher row number is taken as the upper one. With cells 100 high, going from row 0
        // to row 2 leaves at +50 and enters at -50.
        const float edge = atEdges && up != 0 ? (up > 0 ? 0.5f : -0.5f) * to.size.y : 0;
        lines.push_back(
            {{from.pos + Vec2{-side * from.size.x / 2, edge}, to.pos + Vec2{side * to.size.x / 2, -edge}},
             color});
    }
}

// From frame to frame on the way between their middles, then on to the end of the reels.
void Paylines::DrawHarmony(const Cells& line, int32 length, Color color) {
    for (size_t i = 1; i < line.size(); ++i) {
        const SymbolInfo from = GetSymbolInfo(line[i - 1]), to = GetSymbolInfo(line[i]);
        const Vec2 exit = EdgePoint(from.pos, from.size, to.pos);
        // Goes by column, not by position in the line. With a length of 3 on five reels, the
        // frames of columns 0 to 2 are linked, then one line runs from the edge of the third
        // through the middles of the others.
        if (line[i].column >= length) return DrawFull(line, i, exit, color);
        lines.push_back({{exit, EdgePoint(to.pos, to.size, from.pos)}, color});
    }
}

// Only between winning cells, and a little into them; none across a symbol that covers both.
void Paylines::DrawLinks(const Cells& line, int32 length, bool reverse, Color color) {
    constexpr float kReach = 0.76f;  // the widest letters end there
    // In reverse the hits are counted from the end of the line: with 5 cells and a length of 3,
    // first is 2 and the links are 2 to 3 and 3 to 4. A length of 0 or 1 gives none.
    const size_t count = Clamped(length, line.size()), first = reverse ? line.size() - count : 0;
    for (size_t i = first + 1; i < first + count; ++i) {
        if (ShownBy(line[i - 1]) == ShownBy(line[i])) continue;
        const SymbolInfo from = GetSymbolInfo(line[i - 1]), to = GetSymbolInfo(line[i]);
        lines.push_back(
            {{EdgePoint(from.pos, from.size, to.pos, kReach), EdgePoint(to.pos, to.size, from.pos, kReach)},
             color});
    }
}

void Paylines::DrawFull(const Cells& line, size_t from, Vec2 start, Color color) {
    std::vector<Vec2> points{start};
    SymbolInfo symbol;
    for (size_t i = from; i < line.size(); ++i) {
        symbol = GetSymbolInfo(line[i]);
        // A full line begins at the left side of its first cell; start is used only by callers
        // that begin further on.
        if (i == 0) points[0] = symbol.pos - Vec2{symbol.size.x / 2, 0};
        points.push_back(symbol.pos);
    }
    points.push_back(symbol.pos + Vec2{symbol.size.x / 2, 0});
    lines.push_back({std::move(points), color});
}

// A dash half way between neighbours.
void Paylines::DrawDots(const Cells& line, Color color) {
    for (size_t i = 1; i < line.size(); ++i) {
        const SymbolInfo from = GetSymbolInfo(line[i - 1]), to = GetSymbolInfo(line[i]);
        const Vec2 way = to.pos - from.pos, middle = (from.pos + to.pos) * 0.5f;
        // Reaches a tenth of the cell's width to each side: with a width of 100 the dash is 20
        // long. The maximum avoids a division by 0 when both middles coincide.
        const Vec2 dash = way * (from.size.x * 0.1f / std::max(1.f, way.Length()));
        lines.push_back({{middle - dash, middle + dash}, color});
    }
}

void Paylines::OnDraw(engine::Canvas& canvas) {
    // All shadows are drawn before the first line, so that no shadow covers a line it crosses.
    for (const bool shadow : {true, false}) {
        if (shadow && shadowWidth <= 0) continue;
        for (const Polyline& line : lines) {
            std::vector<Vec2> points;
            // The points have y upwards, the canvas downwards.
            for (const Vec2 point : line.points) points.push_back({point.x, -point.y});
            if (line.closed) points.push_back(points.front());
            canvas.DrawLine(points, shadow ? lineWidth + 2 * shadowWidth : lineWidth,
                            shadow ? shadowColor : line.color);
        }
    }
}

// --- Markers

Object& Paylines::TakeMarker(Vec2 worldPosition) {
    Object& marker = engine::World::Get().pools.Take(*prefab, GetObject());
    marker.SetWorldPosition(worldPosition);
    marker.SetActive(true);
    // Clear can give back only the markers listed here, and DrawObject looks here for cells
    // already marked.
    markers.push_back(marker);
    return marker;
}

void Paylines::DrawObject(PaylineItem cell) {
    Ref<Symbol> symbol = reelGroup->GetReel(cell.column)->GetMainSymbol(cell.row);
    // Tests the cell's own symbol, not the one that may stand in for it.
    if (!symbol || invalidIdList.Contains(symbol->symbolID)) return;
    const Ref<Symbol> other = symbol->GetVisualDelegate();
    // NotUse marks only cells that show their own symbol, OnlyUse only those with another standing
    // in; otherwise the cell's own symbol gives the position.
    if (delegateType == DelegateType::NotUse && other) return;
    if (delegateType == DelegateType::OnlyUse) symbol = other;
    if (!symbol) return;
    const Vec2 at = symbol->GetObject().WorldPosition();
    const bool marked = std::any_of(markers.begin(), markers.end(), [&](const Ref<Object>& marker) {
        // Lines that share a cell, or cells covered by one large symbol, end up within this
        // distance and get a single marker.
        return (marker->WorldPosition() - at).Length() < 1;
    });
    if (!marked) TakeMarker(at);
}

engine::Routine Paylines::DrawObjectSequentialByReel(Cells cells) {
    for (const PaylineItem cell : cells) {
        DrawObject(cell);
        co_await engine::Seconds(sequentialInterval);
    }
}

// The markers come in from outside, cross all reels, and stay where they leave them.
engine::Routine Paylines::Travel() {
    co_await engine::EndOfFrame();
    // Taken at the end of the frame, when the calls of that frame have been collected. Emptying
    // the list lets the next call start a routine of its own.
    std::vector<RailwayItem> items = std::exchange(tempRailwayItems, {});
    // One step more than there are reels, for the way out: 1.2 s on five reels makes six steps of
    // 0.2 s.
    const double step = railwayMoveDuration / float(ReelColumns() + 1);
    for (int32 next = 0; next <= ReelColumns(); ++next) {
        for (RailwayItem& item : items) {
            Cells way = paylineDatas[size_t(item.index)];
            if (way.empty()) continue;
            if (item.reversePayline) std::reverse(way.begin(), way.end());
            const auto middle = [&](size_t cell) {
                return reelGroup->GetSymbolPos(way[cell].column, way[cell].row);
            };
            const Vec2 margin{item.reversePayline ? -railwayMargin : railwayMargin, 0};
            // Step 0 places the marker one margin before the first cell and moves it onto that
            // cell. In reverse both the way and the margin are turned round, so it comes from the
            // other side.
            if (next == 0) item.obj = TakeMarker(middle(0) - margin);
            // Lines with fewer cells than reels finish early: with 3 cells, step 3 leads out by
            // the margin and the marker then rests while others travel on.
            if (size_t(next) > way.size()) continue;
            const Vec2 to =
                size_t(next) < way.size() ? middle(size_t(next)) : middle(way.size() - 1) + margin;
            Animate(*item.obj, engine::Tween::World(to), {.seconds = step, .ease = engine::Ease::Linear});
        }
        co_await engine::Seconds(step);
    }
}

void PaylineObjectArrayElement::SetLength(int32 length) {
    for (size_t i = 0; i < GetObject().ChildCount(); ++i) {
        // Children beyond hitLengths count up from the offset: with an empty list and an offset of
        // 2 they stand for 3, 4 and 5, so a length of 4 shows just the second. A length that none
        // stands for hides them all.
        const int32 own = i < hitLengths.size() ? hitLengths[i] : lengthOffset + int32(i) + 1;
        GetObject().Child(i).SetActive(own == length);
    }
}

}  // namespace slots
