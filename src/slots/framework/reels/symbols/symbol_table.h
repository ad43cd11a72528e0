#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"
#include "slots/framework/reels/symbols/symbol_visuals.h"

namespace slots {

// One row of a machine's symbol table: what a symbol is and looks like.
struct SymbolKind {
    std::vector<std::string> ids;  // several ids may look the same
    std::string picture;           // an emoji, or "atlas/name"
    std::string letter;            // a low symbol: A, K, 10
    std::string word;              // on a ribbon: WILD, BONUS
    std::string plate;             // a surface style behind the picture
    engine::Color color;           // of letter and ribbon
    bool coin = false;             // carries its value
    bool wild = false, scatter = false, bonus = false, link = false, jackpot = false, multiply = false,
         extra = false, blank = false;
    int32 rows = 1, columns = 1;  // cells that the picture covers, from its own one upwards and to the right
    float scale = 1;              // of the picture
    int32 pool = 5;               // symbols made in advance
    std::string layout;           // parts of its own, below the picture's object
    std::vector<SymbolVisualGroup> visuals;

    bool Special() const { return wild || scatter || bonus || link || jackpot || coin; }
};

// What the symbols of a machine look like: the element <symbols> of content/slots/NUMBER.xml. README.md
// explains it.
class SymbolTable {
public:
    // By the machine's number. A missing or broken table is logged, and empty.
    static std::shared_ptr<const SymbolTable> Load(const std::string& machine);
    static std::shared_ptr<const SymbolTable> Parse(std::string_view xml, std::string_view source);

    const std::vector<std::shared_ptr<const SymbolKind>>& Kinds() const { return kinds; }
    std::shared_ptr<const SymbolKind> Find(const std::string& id) const;
    // For an id that the table lacks: a question mark.
    static const std::shared_ptr<const SymbolKind>& Unknown();

private:
    std::vector<std::shared_ptr<const SymbolKind>> kinds;
};

}  // namespace slots
