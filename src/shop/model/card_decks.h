#pragma once

#include "engine/core/event.h"
#include "net/packets/lobby/shared/shop.h"
#include "net/packets/shared/errors.h"
#include "studio/hook.h"

// The player's card decks. Which one is in use stands in app/inbox_counters.h.
namespace shop {

void AskForCardDecks();
inline engine::Event<const packets::List<packets::_s_card_info>&> CardDecksListed;
inline engine::Event<packets::_e_lcs_err_t> CardDecksRefused;  // told by whoever shows them
inline engine::Event<> CardDeckChosen;                         // the server has taken the player's choice

// From the PC program's lobby to its tables.
inline studio::Hook<void(int32_t deck)> SendCardDeckToWindows{
    "PCLobbyNetworkManager.BroadCast_P_Get_Card_List_RES_PC"};

}  // namespace shop
