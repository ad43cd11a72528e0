/*
 * Fills tiles with the tables recommended to the player and gives each one a tap that enters its
 * table. One table of shortcuts ties each kind to its name, game and type, and both scrollers
 * index it by Order. The list shows the kinds in a stored order with the last one in front, and
 * builds its rows on demand. The carousel keeps a fixed set of tiles and fills them all in turn.
 * Both pass through the same Fill, which differs in a few texts for the carousel.
 */
#include "lobby/older/tiles/game_scrollers.h"

#include "app/process_role.h"
#include "app/serialization.h"
#include "app/text/term.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "lobby/model/recommendations.h"
#include "lobby/model/table_entry.h"
#include "lobby/tournament_rows/row_parts.h"
#include "tournament/model/spin_and_go_manager.h"

namespace lobby {
namespace {

// In the order of Order.
constexpr struct {
    const char* name;
    // PNG and SNG share one game number, so RecommendedFor needs its second argument to tell them
    // apart.
    packets::_e_si_no game;
    app::GameType type;
} kShortcuts[] = {{"mainItem_NLH", packets::_e_si_no::HO_NORMAL, app::GameType::NLH},
                  {"mainItem_PNG", packets::_e_si_no::HO_TOURNEY, app::GameType::PNG},
                  {"mainItem_SNG", packets::_e_si_no::HO_TOURNEY, app::GameType::SNG},
                  {"mainItem_AOF", packets::_e_si_no::HO_AOF, app::GameType::AOF}};

}  // namespace

void GameScroller::Fill(MainItem_RingGame& tile, Order kind, bool in_carousel) {
    const auto& shortcut = kShortcuts[int(kind)];
    tile.GetObject().SetName(shortcut.name);
    const Recommendation* found = RecommendedFor(shortcut.game, kind == Order::PNG);
    if (!found) return;
    // A copy, because the tap comes later, when the recommendation behind the pointer may have
    // changed.
    const Recommendation suits = *found;

    std::string stake, buy_in = app::FillTerm("center_buyin", GoldUnitText(suits.min_buyin));
    if (kind == Order::NLH || kind == Order::AOF) {
        stake = fmt::format("{} {}/{}", engine::Terms::Text("common_blind"), GoldUnitText(suits.sb),
                            GoldUnitText(suits.bb));
        // A list row shows only the blinds of these games; the carousel shows the buy-in too.
        if (!in_carousel) buy_in.clear();
    } else if (kind == Order::PNG) {
        // Set when the tile is filled, not when it is tapped, so the last fill decides.
        tournament::SpinAndGoManager::Instance()->_recommendChannelNo = suits.png_option_no;
        if (in_carousel) {
            // The carousel puts the highest prize where other games have their blinds, and leaves
            // the buy-in out.
            stake = GoldUnitText(suits.png_max_prize);
            buy_in.clear();
        }
    }
    // On a PC nothing covers the scroller meanwhile, so a tap on a second tile would take a second place.
    const auto play = [this, kind, suits, game = shortcut.game] {
        // The guard belongs to the scroller, so all its tiles share it until the scroller is shown
        // again or the guard lets go. Other clients skip it.
        if (app::ProcessRole::isMultiClient && !guard_.Take()) return;
        if (kind == Order::PNG) return EnterPickAndGo(suits.png_option_no, suits.min_buyin);
        if (kind == Order::SNG) return EnterSitAndGo(*this, suits.max_seat, suits.min_buyin);
        EnterRingGame(game, suits.game_option_No);
    };
    tile.SetInfos(shortcut.type, stake, buy_in, suits.group_name, kind == Order::PNG ? 4 : suits.max_seat,
                  play);
}

// --- The list

void Scroller_GameList::SetOrder() {
    using Stored = app::Serialization<int32_t>;
    constexpr const char* kKey = "MAINITEM_ORDER_LIST";
    engine::Preferences& store = engine::StoredPreferences();
    packets::List<int32_t> order = Stored::ToList(store.GetText(kKey));
    // Only the default order is written to the store. The reordering below is worked out anew on
    // each call.
    if (order.empty()) {
        order = {int(Order::NLH), int(Order::PNG), int(Order::SNG)};
        store.SetText(kKey, packets::ToJsonText(Stored{order}));
    } else {
        const int last = store.GetInteger("MAINITEM_ORDER");
        // Erasing first avoids a duplicate. A stored 0, 1, 2 with last 2 gives 2, 0, 1; with last
        // 3 it gives 3, 0, 1, 2, so AOF joins the list although the default lacks it.
        std::erase(order, last);
        order.insert(order.begin(), last);
    }
    // Numbers outside the shortcuts are dropped, as they would later index past the table.
    _list_order.clear();
    for (const int kind : order)
        if (kind >= 0 && kind < int(std::size(kShortcuts))) _list_order.push_back(Order(kind));
}

void Scroller_GameList::UpdateGameList() {
    // Read again each time, so that the game entered last moves to the front.
    SetOrder();
    _loop_list->SetCount(int(_list_order.size()), true, true);
}

engine::Ref<engine::Object> Scroller_GameList::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index >= int(_list_order.size())) return {};
    const engine::Ref<engine::Object> row = list.NewRow("MainItem_GameList");
    const auto tile = row->Get<MainItem_RingGame>();
    const auto& shortcut = kShortcuts[int(_list_order[size_t(index)])];
    // Rows are used again: without a recommendation, it must not keep another game's way to a table.
    if (!RecommendedFor(shortcut.game, shortcut.type == app::GameType::PNG))
        tile->SetInfos(shortcut.type, "", "", "", 0, {});
    Fill(*tile, _list_order[size_t(index)], false);
    return row;
}

// --- The carousel

void LoopScroller_GameList::Init() {
    // Builds only the missing tiles, up to eight, so a second call adds none.
    while (_list_mainItems.size() < 2 * std::size(kShortcuts))
        _list_mainItems.push_back(engine::Layouts::Build<MainItem_RingGame>(_simpleScroll->GetObject()));
    _simpleScroll->Rebuild();
}

void LoopScroller_GameList::UpdateGameList() {
    // This turn differs from Order. Tiles 0 and 4 get AOF, 1 and 5 get NLH, and so on.
    constexpr Order kTurn[] = {Order::AOF, Order::NLH, Order::PNG, Order::SNG};
    for (size_t i = 0; i < _list_mainItems.size(); ++i) Fill(*_list_mainItems[i], kTurn[i % 4], true);
    _simpleScroll->SetAutoAdvance(false);
}

}  // namespace lobby
