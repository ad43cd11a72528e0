/*
 * Lists the wins of a sequence, one row for each, built from pooled objects. AddItem takes a row
 * from the world's pool and the row borrows its picture from the symbol pool; ResetHUD gives both
 * back.
 */
#include "slots/machines/1082/tumble_stack.h"

#include "engine/core/world.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbol_pool.h"

namespace slots::machine1082 {

void TumbleStackItem1082::SetItem(const TumbleStackInfo& info, SymbolPool& symbols) {
    constexpr int64 kShortFrom = 100'000;
    symbolNumText->Set(std::to_string(info.symbolNum));
    SetNumber(*symbolPayText, SlotMachineUtils::CurrencyExchange(info.symbolPay),
              {.useKMB = true, .kMBOption = StringUtils::GeneralKMBOption(kShortFrom)});
    // Remembered because the picture has to return to the pool it came from.
    pool = symbols;
    picture = symbols.Get(info.symbolId, *picturePlace);
    picture->GetObject().SetPlace(engine::Placement::Fill());
}

void TumbleStackItem1082::ResetItem() {
    if (pool && picture) pool->Return(picture);
    // Forgotten at once, so a second reset can't return the same picture twice.
    picture = nullptr;
}

void TumbleStackHUD1082::AddItem(const TumbleStackInfo& info, SymbolPool& symbols) {
    engine::Object& made = engine::World::Get().pools.Take(stackItem->GetObject(), *stackItemRoot);
    made.SetActive(true);
    // A reused row may still have its old place among the others.
    made.SetAsLast();
    stackItemList.push_back(made.Get<TumbleStackItem1082>());
    stackItemList.back()->SetItem(info, symbols);
}

void TumbleStackHUD1082::ResetHUD() {
    // The member list is empty before the loop starts.
    for (const engine::Ref<TumbleStackItem1082>& item : std::exchange(stackItemList, {})) {
        if (!item) continue;
        // The picture goes first, or it would stay attached to a row lying in the pool.
        item->ResetItem();
        engine::World::Get().pools.Return(item->GetObject());
    }
}

}  // namespace slots::machine1082
