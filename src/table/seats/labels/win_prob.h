#pragma once

#include "engine/ui/text.h"
#include "table/model/table_common.h"

namespace table {

// A player's chance once the cards are open, in the colour of leading or trailing.
class WinProb : public engine::Widget {
public:
    void Display(int32 winProb, Equity equityType) { Write(*_text, winProb, equityType); }
    // Hundredths of a percent: 4523 is "45.23%", 5000 "50%".
    static void Write(engine::Text& text, int32 winProb, Equity equityType);

private:
    engine::Ref<engine::Text> _text;
    EXPOSE(WinProb, _text)
};

}  // namespace table
