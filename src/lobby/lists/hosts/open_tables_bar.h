#pragma once

#include "engine/ui/text.h"
#include "table/cards/multi_btn_card.h"

namespace table {
class GameTable;
class HoldemGameTable;
}  // namespace table

namespace lobby {

// One table: the player's cards or why there are none, its name, and whether it waits for the player.
class OpenTableTile : public engine::Component {
public:
    void ShowTable(const table::HoldemGameTable& table);
    void ShowComing(int slot);  // it is being opened

private:
    void ShowCards(const table::SeatPtr& seat);
    void OnClick();

    std::vector<engine::Ref<table::MultiBtnCard>> cards;
    engine::Ref<engine::Object> watching, waiting;
    engine::Ref<engine::Text> text_name, text_state;
    int slot_ = 0;
    EXPOSE(OpenTableTile, cards, watching, waiting, text_name, text_state, OnClick)
};

// The player's open tables, and those on their way, above the menu of a phone's lobby. The pages get shorter
// by it.
class OpenTablesBar : public engine::Component {
public:
    void OnFrame() override;

private:
    std::vector<int> Coming();

    engine::Ref<engine::Object> bar, tiles;
    std::vector<engine::Ref<table::GameTable>> shown_;  // in the order of the tiles, before those that come
    std::vector<int> coming_;
    double next_fill_ = 0, none_came_at_ = 0;  // real time
    EXPOSE(OpenTablesBar, bar, tiles)
};

}  // namespace lobby
