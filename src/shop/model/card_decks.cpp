/*
 * Asks the server for the player's card decks and passes the answers on as events. A list also
 * sets the current deck and brings it to the tables. A confirmed choice only raises CardDeckChosen
 * and doesn't change the current deck here.
 */
#include "shop/model/card_decks.h"

#include "app/constants.h"
#include "app/game_ui_manager.h"
#include "app/inbox_counters.h"
#include "app/process_role.h"
#include "app/screens.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/missions.h"
#include "net/session/send.h"

namespace shop {
namespace {

void OnCardDecks(const packets::P_Get_Card_List_RES& reply) {
    CardDecksListed.Raise(reply.cards);
    // The first card with select at 1 is the deck in use. If none is marked, the default takes its
    // place, so the tables get a deck either way.
    const auto chosen = std::ranges::find(reply.cards, 1, &packets::_s_card_info::select);
    const int deck = chosen == reply.cards.end() ? app::CARD_DECK_DEFALUT : int(chosen->image_index);
    app::SetCurrentCardDeck(deck);
    if (app::ProcessRole::isMultiClient)
        SendCardDeckToWindows(deck);
    else if (auto tables = app::GameUIManager::Instance()->GetGameTableUI())
        tables->RefreshInGameOption(true);
}

const commands::Rows card_deck_rows{
    commands::For<packets::P_Get_Card_List_RES>()
        .SilentErrors()
        .OnError([](const packets::P_Get_Card_List_RES& reply) { CardDecksRefused.Raise(reply.errCd); })
        .Does(OnCardDecks),
    commands::For<packets::P_Card_Set_RES>().Does([](const packets::P_Card_Set_RES& reply) {
        if (int(reply.errCd) == 0) CardDeckChosen.Raise();
    })};

}  // namespace

void AskForCardDecks() { session::Send(packets::P_Get_Card_List_REQ{}); }

}  // namespace shop
