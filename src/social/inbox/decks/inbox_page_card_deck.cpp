/*
 * Shows the player's card decks and sends the choice of one. Showing the page, or a login while it
 * is active, asks for the decks; the answer reaches UpedatePage through CardDecksListed, which
 * rebuilds list_cardDeck and with it the rows. A click only sends a request: the rows change once
 * CardDeckChosen has led to a new list.
 */
#include "social/inbox/decks/inbox_page_card_deck.h"

#include "app/constants.h"
#include "app/text/errors.h"
#include "app/text/term.h"
#include "lobby/model/after_login.h"
#include "net/packets/lobby/system/missions.h"
#include "net/session/send.h"
#include "shop/model/card_decks.h"
#include "social/inbox/shell/inbox_pages.h"

namespace social {

using packets::_s_card_info;

// --- A deck

void Item_CardDeck::UpdateInfo(const _s_card_info& deck) {
    info = deck;
    const bool in_use = deck.select == 1;
    // btn_Select shows on the deck in use and btn_Selected on the others, so one of the two is
    // active at a time.
    btn_Select->SetActive(in_use);
    btn_Selected->SetActive(!in_use);
    _plate->SetStyle(in_use ? plate_ + "-selected" : plate_);

    // A deck that this client doesn't know yet looks like the usual one.
    const auto name = app::TextOfTerm(fmt::format("card_{}", deck.image_index));
    text_cardName->Set(name.value_or(engine::Terms::Text("inbox_deck_new")));
    imgCardDeck->Set("15.carddeck",
                     fmt::format("card_deck_{}", name ? deck.image_index : app::CARD_DECK_DEFALUT));

    // A row can be filled again for another deck. Without this stop, before the early return
    // below, an old countdown could write over the text of an unlimited deck.
    time_left_.Stop();
    if (deck.no == 0 && deck.expire_second <= 0) return text_remainTime->SetTerm("clubgame_unlimited");
    const double seconds = double(deck.expire_second);
    time_left_.Start(
        seconds, seconds, [this] { SetExpiredTime(int(time_left_.Left())); }, {}, 0.5);
}

void Item_CardDeck::SetExpiredTime(int seconds) {
    constexpr struct {
        int unit;
        const char* term;
    } kUnits[] = {{86'400, "krv_card_deck_day"}, {3'600, "krv_card_deck_hour"}, {60, "krv_card_deck_min"}};
    if (seconds <= 0) return text_remainTime->SetTerm("common_expired");
    // The units run from large to small, the first that fits wins, and the rest is cut off: 90'000
    // seconds read as 1 day, 7'199 as 1 hour. Exactly 60 is left to the line below, so it reads as
    // 60 seconds, and 61 as 1 minute.
    for (const auto& [unit, term] : kUnits)
        if (seconds >= unit && seconds != 60)
            return text_remainTime->Set(app::FillTerm(term, seconds / unit));
    text_remainTime->Set(app::FillTerm("krv_card_deck_sec", seconds));
}

void Item_CardDeck::OnClickUse() {
    packets::P_Card_Set_REQ request;
    request.card_no = info.no;
    session::Send(request);
}

// --- All of them

void InBoxPage_CardDeck::OnCreated() {
    loopList_Main->Init(0, this, &InBoxPage_CardDeck::OnGetItemByIndex);
    engine::Terms::Changed().Add(this, [this] { loopList_Main->RefreshShown(); });
    shop::CardDecksListed.Add(this, &InBoxPage_CardDeck::UpedatePage);
    shop::CardDecksRefused.Add(this, [this](packets::_e_lcs_err_t code) {
        if (IsActive()) app::ShowError(code, "Cmd_P_Get_Card_List_RES");
    });
    // The tables learn of the choice from the list, also when the player has left this page by now.
    shop::CardDeckChosen.Add(this, [] { shop::AskForCardDecks(); });
    lobby::AfterEachLogin(*this, [this] {
        if (IsActive()) shop::AskForCardDecks();
    });
}

void InBoxPage_CardDeck::OnShown() { shop::AskForCardDecks(); }

void InBoxPage_CardDeck::UpedatePage(const packets::List<_s_card_info>& listed) {
    if (!IsActive()) return;
    // A copy, because the sort below must not touch the list that the event hands over.
    auto cards = listed;
    if (const auto inbox = GetObject().GetAbove<InboxPages>())
        inbox->SetSeen(app::Inbox::CardDeck, int(cards.size()));
    // The deck that ends soonest comes first; decks with equal times keep the order they were
    // listed in.
    std::ranges::stable_sort(cards, {}, &_s_card_info::expire_second);
    const bool other_in_use = std::ranges::count(cards, 1, &_s_card_info::select) > 0;
    // The usual deck isn't taken from the list but made here, and counts as in use when no listed
    // deck has select at 1. It goes in front after the sort, so it stays first whatever the times
    // of the others.
    list_cardDeck = {{.image_index = app::CARD_DECK_DEFALUT, .select = !other_in_use}};
    list_cardDeck.insert(list_cardDeck.end(), cards.begin(), cards.end());
    loopList_Main->SetCount(int(list_cardDeck.size()), false, true);
}

engine::Ref<engine::Object> InBoxPage_CardDeck::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("Item_CardDeck");
    row->SetName(fmt::format("deck_{}", index));
    row->Get<Item_CardDeck>()->UpdateInfo(list_cardDeck.at(size_t(index)));
    return row;
}

}  // namespace social
