/*
 * Builds the rows of a paytable from one text: rows are split at semicolons, and an equals sign
 * parts the symbols from their amounts. Each row gets a symbol, drawn by PaytableSymbol from the
 * machine's symbol table, and a text with its amounts.
 */
#include "slots/machines/paytable/pays_table.h"

#include "engine/data/text.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbols/ids.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {

void PaysTable::OnCreated() {
    Component::OnCreated();
    const std::vector<std::string> names = SplitIds(counts);
    for (size_t at = 0; at < pays.size();) {
        const size_t end = std::min(pays.find(';', at), pays.size());
        const std::string row = pays.substr(at, end - at);
        at = end + 1;
        // The limit keeps equals + 1 within the row, since substr throws beyond the end. For an
        // empty row size() - 1 wraps round and the + 1 wraps back to 0, so both parts are empty.
        const size_t equals = std::min(row.find('='), row.size() - 1);
        const std::vector<std::string> symbol = SplitIds(row.substr(0, equals));
        const std::vector<std::string> amounts = SplitIds(row.substr(equals + 1));
        if (symbol.empty()) continue;

        std::string text;
        // Goes from the last amount, which belongs to the full number of reels, to the first. With
        // 5 reels and amounts 10, 20 and 50 the lines are 5 for 50, 4 for 20 and 3 for 10, unless
        // counts names them.
        for (size_t i = amounts.size(); i-- > 0;) {
            const size_t length = size_t(reels) - (amounts.size() - 1 - i);
            text += fmt::format("{}{}:  {}×", text.empty() ? "" : "\n",
                                i < names.size() ? names[i] : std::to_string(length), amounts[i]);
        }
        const auto built = engine::Layouts::Build("PaysTableRow", GetObject());
        // A row may list several symbols that pay the same; the first stands for them.
        built->GetBelow<PaytableSymbol>()->Show(machine, symbol.front());
        built->Find("amounts")->Get<engine::Text>()->Set(text);
    }
}

void PaytableSymbol::Show(const std::string& of, const std::string& id) {
    const auto built = engine::Layouts::Build("SlotSymbol", GetObject(), false);  // it needs its kind first
    const auto shown = built->Get<Symbol>();
    // An id that the table does not know still gets a symbol with that id, but no kind and no
    // layout of its own.
    if (const auto kind = SymbolTable::Load(of)->Find(id)) {
        if (!kind->layout.empty()) engine::Layouts::Build(kind->layout, *built);
        shown->SetKind(kind);
    }
    shown->SetID(id);
    built->SetPlace(engine::Placement::Fill());
    built->SetActive(true);
}

}  // namespace slots
