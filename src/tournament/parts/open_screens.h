#pragma once

// What news of a tournament mean to the screens that may be open. Each does nothing while its screen is
// closed.
namespace tournament {

void UpdateShownListPage();    // of the list of all games, or else of the list of tournaments
void UpdateTournamentList();   // it goes to the open tournaments
void RefreshTournamentList();  // it asks the server again
void UpdateInfoPopup();

// --- The older information popup
void ShowHostNotice(const char* term);
void HideHostNotice();  // the host has decided

}  // namespace tournament
