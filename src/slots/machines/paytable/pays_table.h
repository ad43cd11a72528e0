#pragma once

#include "engine/core/component.h"
#include "slots/framework/base/types.h"

namespace slots {

// What each symbol pays, for a page of a paytable:
//
//     <Column class="PaysTable" machine="1012" pays="1=10,50,200; 2=5,25,100"/>
//
// The numbers are times the total bet, for ever more of a kind, up to a whole line; or for as many as
// `counts` says, "8+,10+,12+".
class PaysTable : public engine::Component {
public:
    void OnCreated() override;

private:
    std::string machine, pays, counts;
    int32 reels = 5;
    EXPOSE(PaysTable, machine, pays, counts, reels)
};

// A symbol as the reels show it.
class PaytableSymbol : public engine::Component {
public:
    void Show(const std::string& machine, const std::string& symbol);
    const std::string& SymbolID() const { return symbol; }  // that the layout gave it
    void OnCreated() override {
        if (!symbol.empty()) Show(machine, symbol);
    }

private:
    std::string machine, symbol;
    EXPOSE(PaytableSymbol, machine, symbol)
};

}  // namespace slots
