// Rows of tiles that seat the player with one tap, at the table that suits their gold.
#pragma once

#include "engine/lists/list_view.h"
#include "engine/lists/snapping_carousel.h"
#include "lobby/older/tiles/game_tiles.h"

namespace lobby {

class GameScroller : public engine::Component {
public:
    enum class Order { NLH, PNG, SNG, AOF };  // stored

    void OnShown() override { guard_.Clear(); }

protected:
    // Without a recommended table, the tile stays as it is.
    void Fill(MainItem_RingGame& tile, Order kind, bool in_carousel);

private:
    engine::ClickGuard guard_;
    EXPOSE(GameScroller)
};

// The kind of game that the player entered last comes first.
class Scroller_GameList : public GameScroller {
public:
    void Init() { SetOrder(); }
    void UpdateGameList();
    const std::vector<Order>& GetOrder() const { return _list_order; }

    void OnCreated() override { _loop_list->Init(0, this, &Scroller_GameList::OnGetItemByIndex); }

private:
    void SetOrder();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _loop_list;
    std::vector<Order> _list_order;
    EXPOSE(Scroller_GameList, _loop_list)
};

// All four kinds twice over, without an end.
class LoopScroller_GameList : public GameScroller {
public:
    void Init();
    void UpdateGameList();

private:
    engine::Ref<engine::SnappingCarousel> _simpleScroll;
    std::vector<engine::Ref<MainItem_RingGame>> _list_mainItems;
    EXPOSE(LoopScroller_GameList, _simpleScroll)
};

}  // namespace lobby
