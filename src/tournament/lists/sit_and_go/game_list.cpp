/*
 * Keeps a list of games in the chosen order, draws it through a list view and, with selects, keeps
 * one game selected. A derived class fetches the games in Load and hands them to ShowGames, which
 * sorts, settles the selection, updates the view and raises Selected, in that order. The selection
 * is held as a tournament number, not as an index, so sorting doesn't disturb it.
 */
#include "tournament/lists/sit_and_go/game_list.h"

#include "lobby/model/after_login.h"

namespace tournament {

void GameList::OnCreated() {
    loopListView->Init(0, this, &GameList::OnGetItemByIndexForGameTable);
    _status->RetryWanted.Add(this, [this] { Load(); });
    // The login's own command has to run first: it brings the player's registrations.
    lobby::AfterEachLogin(*this, [this] {
        // The list may be hidden during the half second, so it is checked again; OnShown loads it
        // later in that case.
        After(0.5, [this] {
            if (IsActive()) Load();
        });
    });
}

void GameList::ShowLoading(bool anew) {
    // Emptying the list also makes the next ShowGames count as the first, so it scrolls to the
    // selection.
    if (anew) {
        _showTournylists.clear();
        loopListView->SetCount(0);
    }
    _status->ShowLoading(Games().size());
}

void GameList::ShowGames(std::vector<Game> games) {
    // This has to be read before the old games are replaced.
    const bool first = _showTournylists.empty();
    _showTournylists = std::move(games);
    ApplyOrder();
    // The selection is settled before the view is updated, because rows ask IsSelected when they
    // are made.
    const bool focused = selects && KeepSelection();
    _status->ShowResult(Games().size());
    loopListView->SetCount(int(Games().size()), false, true);
    if (!selects) return;
    if ((first || focused) && Selection()) loopListView->MoveTo(int(Selection() - Games().data()));
    Selected.Raise(Selection());
}

void GameList::Sort(SortKey key, bool idDescending) {
    order_.Choose(key, idDescending);
    ApplyOrder();
    loopListView->SetCount(int(Games().size()), true, true);
}

// Blank rows keep their places: the window that fills them is asked for by those.
void GameList::ApplyOrder() {
    // With buy-ins 30, blank, 10, 20 and the lowest first, the result is 10, blank, 20, 30.
    const auto is_known = [](const Game& game) { return !IsBlank(game); };
    std::vector<Game> known;
    std::ranges::copy_if(Games(), std::back_inserter(known), is_known);
    order_.Apply(known, [](const Game& game, SortKey key) -> int64 {
        return key == SortKey::BuyIn   ? game.buyin
               : key == SortKey::Prize ? game.prize_pool
                                       : game.reg_players;
    });
    auto next = known.begin();
    for (Game& game : _showTournylists)
        if (is_known(game)) game = std::move(*next++);
}

engine::Ref<engine::Object> GameList::OnGetItemByIndexForGameTable(engine::ListView& list, int index) {
    if (index < 0 || index >= int(Games().size())) return {};
    return MakeRow(list, Games()[size_t(index)], index);
}

// --- Selection

const GameList::Game* GameList::Selection() const {
    const auto found = std::ranges::find_if(Games(), [this](const Game& game) { return IsSelected(game); });
    return found == Games().end() ? nullptr : &*found;
}

// Answers whether it has found the game that was asked for. Until then nothing is selected.
bool GameList::KeepSelection() {
    if (Games().empty()) return false;
    // If game 51 of option 7 is gone and game 58 has option 7, 58 is selected; with no match, the
    // first game is.
    if (!Selection()) {
        const auto next = SeeksFocus() ? std::ranges::find(Games(), focused_buyin_, &Game::buyin)
                                       : std::ranges::find(Games(), selected_option_, &Game::game_option_No);
        // The wanted buy-in stays set, so a later list can still satisfy it.
        if (next == Games().end() && SeeksFocus()) return false;
        selected_ =
            (next == Games().end() || next->tournament_id == 0 ? Games().front() : *next).tournament_id;
    }
    selected_option_ = Selection()->game_option_No;
    // Clears the wanted buy-in, so the view moves to that game only once.
    return std::exchange(focused_buyin_, 0) != 0;
}

std::function<void(int)> GameList::Selector() {
    if (!selects) return {};
    return [this](int index) { Select(index); };
}

void GameList::Select(int index) {
    if (index < 0 || index >= int(Games().size()) || IsSelected(Games()[size_t(index)])) return;
    selected_ = Games()[size_t(index)].tournament_id;
    // The number is in the list, so this only notes its option and drops a pending wanted buy-in.
    KeepSelection();
    for (const auto& shown : loopListView->ShownRows()) MarkRow(*shown.row, index);
    Selected.Raise(Selection());
}

}  // namespace tournament
