#pragma once

#include <functional>
#include <optional>

#include "devtools/symbols/symbol_presets.h"
#include "devtools/symbols/symbol_sprite_factory.h"
#include "engine/core/event.h"
#include "engine/ui/widget.h"
#include "slots/framework/reels/reel_group.h"

namespace devtools {

// The cells of the machine's reel groups in small, each where the machine has it. They are painted with a
// symbol, cell by cell or in a drag; a cell that has it already becomes random again. A held key paints more:
//
//     left Ctrl    the whole reel group          left Alt    the reel
//     left Shift   the row of all reels          Tab         all cells of the group that hold the same
class SymbolsGrid : public engine::Widget {
public:
    SymbolsGrid() { solid_ = true; }
    void Setup(std::vector<engine::Ref<slots::ReelGroup>> groups);
    void SetPaint(std::string id) { paint = std::move(id); }

    // By reel group. A short list is filled up with random cells, a long one is cut.
    void SetReelsByPreset(const std::vector<SymbolIds>& presets);
    SymbolIds ReadReels(size_t group) const;  // what the machine shows now

    const std::vector<engine::Ref<slots::ReelGroup>>& Groups() const { return groups; }
    const SymbolSpriteFactory& Sprites() const { return sprites; }
    static size_t CellCount(const slots::ReelGroup& group) { return size_t(group.Column() * group.Row()); }

    engine::Event<size_t, size_t, const std::string&> OnSymbolChanged;  // group, cell, its new id

    bool Takes(engine::Gesture::Kind kind) const override;
    bool DragsAtOnce() const override { return true; }
    void OnGesture(const engine::Gesture& gesture) override;
    void OnDraw(engine::Canvas& canvas) override;

private:
    struct Cell {
        size_t group, index;
        engine::Rect area;  // as drawing counts
    };
    std::vector<Cell> Cells() const;
    std::optional<Cell> CellAt(engine::Vec2 worldPosition) const;
    void Paint(const Cell& pressed);
    void ReplaceSymbol(const Cell& pressed);
    void ChangeSymbol(size_t group, size_t cell);
    void DrawCell(engine::Canvas& canvas, const engine::Rect& area, const std::string& id) const;

    std::vector<engine::Ref<slots::ReelGroup>> groups;
    std::vector<SymbolIds> symbols;
    SymbolSpriteFactory sprites;
    std::string paint;  // none is chosen while it is empty
    std::optional<std::pair<size_t, size_t>> lastPainted;
    EXPOSE(SymbolsGrid)
};

}  // namespace devtools
