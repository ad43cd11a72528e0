#pragma once

#include "devtools/symbols/symbols_content_view.h"

namespace devtools {

// Says for a moment which preset was applied.
class SymbolsContentsMiniView : public engine::Component {
public:
    void Set(const SymbolsContentView& linkTarget, int32 presetIndex, int32 cheatkeyID);

private:
    engine::Ref<SymbolsGrid> grid;
    engine::Ref<engine::Text> presetText, cheatIdText, cheatNameText;
    EXPOSE(SymbolsContentsMiniView, grid, presetText, cheatIdText, cheatNameText)
};

}  // namespace devtools
