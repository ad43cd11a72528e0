#pragma once

#include <vector>

#include "engine/lists/list_view.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "tournament/lists/parts/list_sorting.h"
#include "ui/widgets/parts/list_status.h"

namespace tournament {

using packets::int32;
using packets::int64;

// A list of sit-and-goes or pick-and-goes. It loads when it is shown, and again after a lost link.
//
// With `selects`, as on the PC, one game is always selected: the one that was asked for, the player's choice,
// or else the first. The selection stays with its game when the rows move, and goes on to the next game of
// the same option when that one starts.
class GameList : public engine::Component {
public:
    using Game = packets::_s_list_info;

    const std::vector<Game>& Games() const { return _showTournylists; }  // as they are shown
    void Sort(SortKey key, bool idDescending);  // it holds for the lists that come later, too
    void ForgetSort() { order_.Forget(); }      // the next one stands in the server's order
    void Redraw() { loopListView->RefreshShown(); }

    const Game* Selection() const;
    void SetFocusedTourID(int32 id) { selected_ = id; }            // 0: none
    void SetFocusedBuyIn(int64 buyin) { focused_buyin_ = buyin; }  // for when that game has started
    // With each new list and each choice of the player. Null for an empty list.
    engine::Event<const Game*> Selected;

    void OnCreated() override;
    void OnShown() override { Load(); }

protected:
    virtual void Load() = 0;
    virtual engine::Ref<engine::Object> MakeRow(engine::ListView& list, const Game& game, int index) = 0;
    virtual void MarkRow(engine::Object& /*row*/, int /*selected_index*/) {}

    void ShowGames(std::vector<Game> games);
    static bool IsBlank(const Game& game) { return game.tournament_id == 0 && game.name.empty(); }
    bool SeeksFocus() const { return focused_buyin_ != 0; }
    void ShowLoading(bool anew);
    void ShowFailure() { _status->ShowFailure(Games().size()); }
    bool IsSelected(const Game& game) const { return selects && game.tournament_id == selected_; }
    std::function<void(int)> Selector();  // for a row

private:
    engine::Ref<engine::Object> OnGetItemByIndexForGameTable(engine::ListView& list, int index);
    void Select(int index);
    bool KeepSelection();
    void ApplyOrder();

    engine::Ref<engine::ListView> loopListView;
    engine::Ref<ui::ListStatus> _status;
    bool selects = false;

    std::vector<Game> _showTournylists;
    ChosenOrder order_;
    int32 selected_ = 0;
    int32 selected_option_ = 0;
    int64 focused_buyin_ = 0;
    EXPOSE(GameList, loopListView, _status, selects)
};

}  // namespace tournament
