/*
 * Brings stored filter flags into check marks, and on saving writes them back and has the list
 * asked for anew. Load comes first: it builds keys_, in which a position belongs to the check mark
 * at the same position.
 */
#include "lobby/older/lists/filter_panels.h"

#include "app/text/term.h"
#include "engine/store/preferences.h"
#include "lobby/lists/hosts/ingame_table_list.h"
#include "lobby/older/lists/lobby_table_controller.h"
#include "ui/popup/popup_manager.h"

namespace lobby {

void FilterPanel::Load(filters::Game game, std::initializer_list<const char*> flags) {
    keys_.clear();
    for (const char* flag : flags) {
        keys_.push_back(filters::KeyOf(game, flag));
        // at() throws if the layout has fewer check marks than there are flags.
        _checks.at(keys_.size() - 1)->SetSilent(filters::IsOn(keys_.back()));
    }
    SaveFilter();
}

void FilterPanel::SaveFilter() {
    // Goes by keys_ and not by _checks, so that without loaded keys nothing is written.
    for (size_t i = 0; i < keys_.size(); ++i)
        engine::StoredPreferences().SetInteger(keys_[i], _checks[i]->On());
}

void FilterPanel::OnClickSave() {
    OnClickFilterClose();
    SaveFilter();
    // The list inside a game goes first. The lobby's list is restarted when there is none.
    if (const auto in_game = ui::PopupManager::Instance()->Find<IngameTableList>())
        return in_game->UpdateList();
    if (const auto lists = GetObject().GetAbove<LobbyTableController>()) lists->RestartList();
}

void NLHPLOFilter::OnShown() {
    _text9Player->Set(app::FillTerm("filter_maxseat", 9));
    _text6Player->Set(app::FillTerm("filter_maxseat", 6));
    // The panel takes the game of the list that it serves. Where neither list is found, the keys
    // stay as they were.
    if (const auto in_game = ui::PopupManager::Instance()->Find<IngameTableList>())
        UpdateInfo(filters::Game(in_game->GetGameType()));
    else if (const auto lists = GetObject().GetAbove<LobbyTableController>())
        UpdateInfo(lists->GetGameType());
}

// For another game it edits nothing, and saving must not touch the flags of the game before.
void NLHPLOFilter::UpdateInfo(filters::Game gametype) {
    if (gametype != filters::Game::NLH && gametype != filters::Game::PLO) return Load(gametype, {});
    Load(gametype, {"FullTable", "EmptyTable", "9Table", "6Table"});
}

void SNGFilter::UpdateInfo() {
    Load(filters::Game::SNG, {"Holdem", "Omaha", "1to100", "101to500", "501to5000", "5000"});
}

}  // namespace lobby
