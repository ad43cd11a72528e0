#pragma once

#include <memory>
#include <string>

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/widget.h"
#include "slots/framework/base/types.h"

namespace slots {

struct SymbolKind;

// How the one picture of a symbol is shown.
ENUM(SymbolPose, int, Plain = 0,
     Lit = 1,      // a winner: framed, glowing, breathing
     Dim = 2,      // the others meanwhile
     Land = 3,     // special ones jump a little as their reel stops
     Held = 4,     // framed, and at rest
     Vanish = 5,   // bursts and is gone
     HeldDim = 6)  // framed, but one of the others

// Draws a symbol of any machine: the picture that its row of the symbol table describes, made once for each
// size.
class SymbolFace : public engine::Widget {
public:
    void SetKind(std::shared_ptr<const SymbolKind> look);
    void SetValue(const std::string& value);
    void SetBadge(const std::string& text);
    void Show(SymbolPose how);
    void HideFace() { shown = false; }
    void SetBlur(float share) { blur = share; }  // along its way; 1: as it rushes by
    void SetHeight(int32 cells) { height = cells; }
    void SetHeld(bool isOn) { held = isOn; }  // over the reel's own symbol, which mustn't shine through
    void SetUnclipped(bool isOn) { unclipped = isOn; }  // by its reel

    void OnDraw(engine::Canvas& canvas) override;

private:
    float Age() const;  // of the pose, in seconds
    void DrawGround(engine::Canvas& canvas, const engine::Rect& area) const;
    void DrawPicture(engine::Canvas& canvas, const engine::Rect& area);
    void DrawValue(engine::Canvas& canvas, const engine::Rect& area);
    void DrawBadge(engine::Canvas& canvas, const engine::Rect& area);

    std::shared_ptr<const SymbolKind> kind;
    SymbolPose pose = SymbolPose::Plain;
    double since = 0;
    bool shown = true, unclipped = false, held = false;
    float blur = 0;
    int32 height = 0;  // cells that the picture covers; 0: as the table says
    std::string value;
    engine::TextLayout valueText, badge;
    float valueWidth = -1;  // that the text was laid out for
    engine::Sprite picture, smear;
    engine::Vec2 pictureSize;
    size_t pictureLanguage = 0;  // of its ribbon
    EXPOSE(SymbolFace, height)
};

}  // namespace slots
