#pragma once

#include "engine/lists/grid_view.h"
#include "shop/model/list_item_info.h"

namespace shop {

// As many rows side by side as have room. Each takes at least `tile` across, its gap included.
class TileGrid : public engine::GridView {
public:
    void OnSized() override;

private:
    float tile_ = 240;
    EXPOSE(TileGrid, tile_)
};

// All products of one tab, as cards. It follows what the server lists.
//
//     <GoodsList tab="2" row="ShopSingleItem"/>
class GoodsList : public engine::Component {
public:
    void Redraw();  // with what is known now
    void ResetToTop() { _scroll->ResetToTop(); }

    void OnCreated() override;
    void OnShown() override { Redraw(); }

private:
    engine::Ref<engine::Object> CardAt(engine::ListView& list, int index);
    void OnClickRetry();

    engine::Ref<engine::ListView> _scroll;
    engine::Ref<engine::Object> _goNoList, _goFailed;
    int tab_ = 0;  // a ShopTab
    std::string row_;
    Items items_;
    EXPOSE(GoodsList, _scroll, _goNoList, _goFailed, tab_, row_, OnClickRetry)
};

// Fills a card of either kind.
void FillCard(engine::Object& card, const Item& item);

}  // namespace shop
