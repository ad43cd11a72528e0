#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace slots {

class Symbol;
class SymbolTable;

// Lends the reels their symbols. Ids that look alike share their symbols.
class SymbolPool : public engine::Component {
public:
    // Idle, with that id, below `parent`. An id that the table lacks gives a question mark.
    Symbol& Get(const std::string& id, engine::Object& parent);
    bool Return(engine::Ref<Symbol> symbol);  // whether it took it
    std::vector<std::string> GetAllID() const;
    void Release();  // forgets all that aren't lent

    void SetSymbols(std::string machine) { symbols = std::move(machine); }
    void SetTable(std::shared_ptr<const SymbolTable> symbols);
    const SymbolTable* Table();

    void OnCreated() override;
    void OnDestroyed() override { Release(); }

private:
    engine::Object& Template(const std::string& id);

    std::string symbols;  // the machine whose table it uses
    std::shared_ptr<const SymbolTable> table;
    std::map<std::string, engine::Ref<engine::Object>> templates;  // by each id: some look alike
    std::set<std::string> unknown;                                 // ids that were logged
    EXPOSE(SymbolPool, symbols)
};

}  // namespace slots
