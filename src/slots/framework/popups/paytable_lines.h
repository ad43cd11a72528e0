#pragma once

#include <vector>

#include "engine/draw/text.h"
#include "engine/ui/widget.h"
#include "net/packets/core/types.h"

namespace slots {

// Lines on the reels, and how high these are.
struct PaytableLines {
    std::vector<std::vector<packets::int32>> rows;  // of each reel, from below; -1: not this reel
    packets::int32 height = 0;
};

// A picture of the reels for each line, with the number by which the bar names it.
class PaylineChart : public engine::Widget {
public:
    void Show(PaytableLines shown);
    const PaytableLines& Lines() const { return lines; }
    void OnDraw(engine::Canvas& canvas) override;

private:
    void Arrange(engine::Vec2 room);
    void DrawReels(engine::Canvas& canvas, const std::vector<packets::int32>& line,
                   engine::Vec2 corner) const;

    PaytableLines lines;
    engine::Vec2 arrangedFor;
    size_t across = 1;  // pictures side by side
    float cell = 0;     // the side of one, with the gap to the next
    std::vector<engine::TextLayout> numbers;
    EXPOSE(PaylineChart)
};

}  // namespace slots
