#include "devtools/symbols/reel_strips_contents.h"

#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"

namespace devtools {

void ReelStripsContents::Initialize() {
    const slots::ReelGroup& group = *SlotMachine()->MainReelGroup();
    for (int32 column = 0; column < group.Column(); ++column)
        engine::Layouts::Build<ReelStripsContentsReel>(*reelRoot)->Initialize(*group.GetReel(column));
}

void ReelStripsContentsReel::Initialize(slots::BaseReel& shown) { reel = shown; }

void ReelStripsContentsReel::OnDraw(engine::Canvas& canvas) {
    using engine::Styles;
    if (!reel) return;
    const int32 stop = StopSymbolIndex(cells, reel->mainSymbolsLength);
    const engine::Rect area = DrawArea();
    const float height = area.h / float(std::max(cells, 1));
    for (int32 i = 0; i < cells; ++i) {
        const engine::Rect cell{area.x, area.Bottom() - height * float(i + 1), area.w, height};
        const bool lit = i >= stop && i < stop + reel->mainSymbolsLength;
        canvas.DrawSurface(cell.Grown(-1.5f), Styles::SurfaceStyle(lit ? "dev-strip-on" : "dev-strip"));
        const std::string& id = reel->Strip().GetID(reel->Strip().CurrentIndex() + i - stop);
        const engine::TextLayout text(id, Styles::TextStyle(lit ? "dev-strip-on" : "dev-strip"));
        canvas.DrawText(text, cell.Centre() - text.Size() * 0.5f);
    }
}

}  // namespace devtools
