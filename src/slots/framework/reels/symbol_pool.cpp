/*
 * Lends symbol objects to the reels and takes them back through the world's object pools. An id
 * leads through the table to its kind, and each kind has one template object, which every id of
 * that kind shares and which the pools are asked by. Get puts a symbol into a known state, while
 * Return strips what its last user left on it. The table is loaded at its first use, so the
 * machine's name must be set before that.
 */
#include "slots/framework/reels/symbol_pool.h"

#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbols/symbol_face.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {

void SymbolPool::SetTable(std::shared_ptr<const SymbolTable> newTable) {
    // The templates carry kinds of the old table, so they go before it does.
    Release();
    table = std::move(newTable);
}

const SymbolTable* SymbolPool::Table() {
    if (!table) table = symbols.empty() ? std::make_shared<SymbolTable>() : SymbolTable::Load(symbols);
    return table.get();
}

// Symbols for the first spins: later ones come as the reels ask for them.
void SymbolPool::OnCreated() {
    std::vector<engine::Object*> made;
    for (const auto& kind : Table()->Kinds())
        for (int32 i = 0; i < kind->pool; ++i)
            made.push_back(&engine::World::Get().pools.Take(Template(kind->ids.front()),
                                                            engine::World::Get().Detached()));
    // Given back only after all are taken: returned one by one, the same object could serve every
    // Take, and the pool would hold one instead of, say, five.
    for (engine::Object* symbol : made) engine::World::Get().pools.Return(*symbol);
}

engine::Object& SymbolPool::Template(const std::string& id) {
    engine::Ref<engine::Object>& known = templates[id];
    if (known) return *known;
    std::shared_ptr<const SymbolKind> kind = Table()->Find(id);
    if (!kind) {
        // The set lets each unknown id be logged once, however often the reels ask for it.
        if (unknown.insert(id).second) engine::LogError("[SymbolPool] no symbols - id : {}", id);
        kind = SymbolTable::Unknown();
    }
    // With ids "3,4", asking for "4" builds the template under "3" and notes it under both. The
    // reference `known` survives this insertion, as a std::map doesn't move its entries.
    engine::Ref<engine::Object>& original = templates[kind->ids.front()];
    if (!original) {
        original = engine::Layouts::Build("SlotSymbol", engine::World::Get().Detached());
        if (!kind->layout.empty()) engine::Layouts::Build(kind->layout, *original);
        original->Get<Symbol>()->SetKind(kind);
    }
    known = original;
    return *known;
}

Symbol& SymbolPool::Get(const std::string& id, engine::Object& parent) {
    Symbol& symbol = *engine::World::Get().pools.Take(Template(id), parent).Get<Symbol>();
    symbol.SetID(id);
    symbol.SetVisual(SymbolVisualType::Idle);
    if (symbol.Face()) symbol.Face()->SetBlur(0);  // it may have left its last reel in mid-spin
    return symbol;
}

bool SymbolPool::Return(engine::Ref<Symbol> symbol) {
    if (!symbol) return false;
    // Whoever gets it next must not see what this one was.
    symbol->RemoveAllSubstituteVisuals();
    symbol->ClearVisualDelegate();
    symbol->SetValue({});
    symbol->HideBadge();
    if (symbol->Face()) symbol->Face()->SetHeld(false);
    symbol->SetAdditionalSortingOrder(0);
    engine::World::Get().pools.Return(symbol->GetObject());
    return true;
}

std::vector<std::string> SymbolPool::GetAllID() const {
    std::vector<std::string> ids;
    // Reads the member and not Table(), so it loads nothing: before the first use the list is
    // empty.
    if (table)
        for (const auto& kind : table->Kinds()) ids.insert(ids.end(), kind->ids.begin(), kind->ids.end());
    return ids;
}

void SymbolPool::Release() {
    for (const auto& [id, original] : templates)
        if (original) original->Destroy();
    templates.clear();
}

}  // namespace slots
