// The start requests of the lists that the server keeps pushing, and what ends or renews them.
#pragma once

#include "app/signal_manager.h"
#include "lobby/model/after_login.h"
#include "lobby/model/list_filters.h"
#include "lobby/model/windowed_list.h"
#include "net/packets/shared/enums.h"
#include "net/session/send.h"

namespace lobby {

inline constexpr WindowRules kOlderWindow{.size = 40, .step = 10, .rest = 0.5};

enum class TournamentTab { Unknown = -1, MTTTAB_ALL, MTTTAB_MY, MTTTAB_RESULT, MAX };

// With the player's stored filters.
void StartTournaments(int start, int end, TournamentTab tab);
void StartSitAndGos(int start, int end);

// Screens are hidden, too, when the program ends; then there is nobody left to send anything.
template <class Request>
void SendEnd(Request request) {
    if (app::SignalManager::Instance()) session::Send(request);
}

}  // namespace lobby
