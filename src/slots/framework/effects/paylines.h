#pragma once

#include <map>
#include <vector>

#include "engine/ui/widget.h"
#include "slots/framework/effects/settings.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

class PaylineObjectArrayElement;
class ReelGroup;
class Symbol;

// Who wants to know the machine's lines: for each the row that it crosses on each reel, counted from the
// bottom. A negative row means that it has no cell there.
class IPaylinesDataSetter {
public:
    virtual ~IPaylinesDataSetter() = default;
    virtual void SetPaylinesData(bool allWays, const std::vector<std::vector<int32>>& paylinesData) = 0;
};

// Draws the winning lines of one machine item over its reels. Every machine has the one of Paylines.xml; a
// machine that brings its own, or several, has those instead.
class Paylines : public engine::Widget, public IPaylinesDataSetter {
public:
    // Lines and frames; markers on symbols; markers that travel along the lines; an object for each line.
    NESTED_ENUM(PaylinesType, int, Line = 0, Object = 1, Railway = 2, ObjectArray = 3)
    NESTED_ENUM(DirectionType, int, Both = 0, LeftToRight = 1, RightToLeft = 2)
    // Link joins the winning cells, which frame themselves: the look of our cabinet.
    NESTED_ENUM(LineType, int, Default = 0, Dotline = 1, Box = 2, BoxOnlyHit = 3, BoxAndCenterLine = 4,
                BoxAndCenterLineOnlyHit = 5, BoxAndEdgeLine = 6, BoxAndEdgeLineOnlyHit = 7,
                BoxAndHarmonyLine = 8, Link = 9)
    NESTED_ENUM(ObjectType, int, Default = 0, SequentialByReel = 1)
    // A symbol that shows another one in its place: mark it, mark the other one, or leave it out.
    NESTED_ENUM(DelegateType, int, Default = 0, OnlyUse = 1, NotUse = 2)
    NESTED_ENUM(DrawOrder, int, Default = 0, Position = 1)

    void SetPaylinesData(bool allWays, const std::vector<std::vector<int32>>& paylinesData) override;
    void Clear();
    // `length` counts the winning cells from the line's start, or from its end.
    void Draw(int32 paylineIndex, int32 length, bool reversePayline, bool wannaClear);
    void SetDrawOrder(DrawOrder order, bool force);  // of the cells in each line
    DrawOrder GetDrawOrder() const { return drawOrder; }
    int32 ReelColumns() const;
    engine::Ref<ReelGroup> GetReelGroup();  // the grid that it draws over

    void OnCreated() override { GetObject().SetOrder(2); }  // over the winners, which have 1
    void OnDraw(engine::Canvas& canvas) override;

    // What is drawn now. Points are in the object's own units, y upwards.
    struct Polyline {
        std::vector<engine::Vec2> points;
        engine::Color color;
        bool closed = false;
    };
    const std::vector<Polyline>& Lines() const { return lines; }
    const std::vector<engine::Ref<engine::Object>>& Markers() const { return markers; }

private:
    struct PaylineItem {
        int32 column = 0, row = 0;
        friend bool operator==(const PaylineItem&, const PaylineItem&) = default;
        friend auto operator<=>(const PaylineItem&, const PaylineItem&) = default;
    };
    struct SymbolInfo {
        engine::Vec2 pos, size;
    };
    using Cells = std::vector<PaylineItem>;

    SymbolInfo GetSymbolInfo(PaylineItem cell) const;
    engine::Ref<Symbol> ShownBy(PaylineItem cell) const;  // the head of a symbol that covers several cells
    // The first cells of a line, on the reels from the other side for a win from there.
    Cells HitCells(const Cells& line, int32 length, bool reverse) const;

    void DrawLineType(int32 index, int32 length, bool reverse);
    void DrawBoxes(const Cells& cells, engine::Color color);
    void DrawBetween(const Cells& cells, bool reverse, bool atEdges, engine::Color color);
    void DrawHarmony(const Cells& line, int32 length, engine::Color color);
    void DrawLinks(const Cells& line, int32 length, bool reverse, engine::Color color);
    void DrawFull(const Cells& line, size_t from, engine::Vec2 start, engine::Color color);
    void DrawDots(const Cells& line, engine::Color color);

    engine::Object& TakeMarker(engine::Vec2 worldPosition);
    void DrawObject(PaylineItem cell);
    engine::Routine DrawObjectSequentialByReel(Cells cells);
    engine::Routine Travel();

    PaylinesType paylinesType = PaylinesType::Line;
    DirectionType directionType = DirectionType::Both;
    LineType lineType = LineType::Default;
    ObjectType objectType = ObjectType::Default;
    DelegateType delegateType = DelegateType::Default;
    DrawOrder drawOrder = DrawOrder::Default;
    engine::Ref<ReelGroup> reelGroup;

    std::vector<engine::Color> colors;  // one line after the other takes the next
    bool useRootColor = false;
    engine::Color rootColor{0, 0, 0, 0};
    float lineWidth = 5;
    float shadowWidth = 0;  // around the lines, so that they stand out on light reels too
    engine::Color shadowColor{40, 24, 6, 130};

    engine::Ref<engine::Object> prefab;  // a marker
    IdList invalidIdList;                // symbols that get none
    float sequentialInterval = 0.1f;
    float railwayMoveDuration = 0.5f;
    float railwayMargin = 60;  // how far outside the reels a travel starts and ends
    std::vector<engine::Ref<engine::Object>> paylineObjects;

    std::vector<Cells> paylineDatas;
    std::vector<bool> busy;  // lines that are drawn, and aren't drawn again before the next Clear
    std::vector<Polyline> lines;
    std::map<PaylineItem, size_t> boxes;  // one for each cell, in `lines`
    std::vector<engine::Ref<engine::Object>> markers;
    struct RailwayItem {
        int32 index = 0;
        bool reversePayline = false;
        engine::Ref<engine::Object> obj;
    };
    std::vector<RailwayItem> tempRailwayItems;  // that travel together, from the end of this frame on
    EXPOSE(Paylines, paylinesType, directionType, lineType, objectType, delegateType, drawOrder, reelGroup,
           colors, useRootColor, rootColor, lineWidth, shadowWidth, shadowColor, prefab, invalidIdList,
           sequentialInterval, railwayMoveDuration, railwayMargin, paylineObjects)
};

// On one of the paylineObjects: shows the child that belongs to the length of the win.
class PaylineObjectArrayElement : public engine::Component {
public:
    void SetLength(int32 length);

private:
    int32 lengthOffset = 0;  // the first child is for one cell more
    IndexList hitLengths;    // of the children, where they don't follow each other
    EXPOSE(PaylineObjectArrayElement, lengthOffset, hitLengths)
};

}  // namespace slots
