/*
 * Declares the rows of a growing list of wins: the machine builds one TumbleStackInfo per win and
 * passes it to the HUD with the first reel's symbol pool.
 */
#pragma once

#include <vector>

#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots {
class Symbol;
class SymbolPool;
}  // namespace slots

namespace slots::machine1082 {

struct TumbleStackInfo {
    // Hits of all the win's ids except the scatter added up, so 7 of one and 2 of another give 9.
    int32 symbolNum = 0;
    std::string symbolId;
    int64 symbolPay = 0;
};

// "12 × [picture]  4,500"
class TumbleStackItem1082 : public engine::Component {
public:
    void SetItem(const TumbleStackInfo& info, SymbolPool& symbols);
    void ResetItem();  // gives the picture back

private:
    engine::Ref<engine::Text> symbolNumText, symbolPayText;
    engine::Ref<engine::Object> picturePlace;
    engine::Ref<Symbol> picture;
    // Kept because ResetItem gets no pool and must know where the picture goes back to.
    engine::Ref<SymbolPool> pool;
    EXPOSE(TumbleStackItem1082, symbolNumText, symbolPayText, picturePlace)
};

// All wins of a sequence, one below the other.
class TumbleStackHUD1082 : public engine::Component {
public:
    void AddItem(const TumbleStackInfo& info, SymbolPool& symbols);
    void ResetHUD();

private:
    engine::Ref<TumbleStackItem1082> stackItem;  // the template
    engine::Ref<engine::Object> stackItemRoot;
    std::vector<engine::Ref<TumbleStackItem1082>> stackItemList;
    EXPOSE(TumbleStackHUD1082, stackItem, stackItemRoot)
};

}  // namespace slots::machine1082
