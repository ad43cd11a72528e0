#include "app/inbox_counters.h"

#include "app/constants.h"
#include "app/lives.h"
#include "app/player_keys.h"
#include "engine/store/preferences.h"

namespace app {

static std::string KeyOf(Inbox inbox) {
    static constexpr const char* kKeys[] = {"INBOX_GIFT_CNT_KEY", "INBOX_CARDDECK_CNT_KEY",
                                            "INBOX_MESSAGE_CNT_KEY", "INBOX_TICKET_CNT_KEY"};
    return kKeys[size_t(inbox)] + PlayerKeys::userID;
}

int InboxCounters::GetCount(Inbox inbox) { return engine::StoredPreferences().GetInteger(KeyOf(inbox)); }
void InboxCounters::SetCount(Inbox inbox, int count) {
    engine::StoredPreferences().SetInteger(KeyOf(inbox), count);
}

void InboxCounters::OnCreated() {
    PlayerGone.Add(this, [this] {
        present_ = {};
        _inboxAlramCount = 0;
    });
}

void InboxCounters::SetPresentCount(Inbox inbox, int count) {
    present_[size_t(inbox)] = count;
    // Of what the player has seen, some is used: what comes next is new.
    const bool is_owned = inbox == Inbox::Ticket || inbox == Inbox::CardDeck;
    if (is_owned && count < GetCount(inbox)) SetCount(inbox, count);
}

bool InboxCounters::isExistNewCount() {
    _inboxAlramCount = GetPresentCount(Inbox::Message) + GetPresentCount(Inbox::Gift);
    for (const Inbox inbox : {Inbox::Ticket, Inbox::CardDeck})
        _inboxAlramCount += std::max(0, GetPresentCount(inbox) - GetCount(inbox));
    return _inboxAlramCount > 0;
}

int GetCurrentCardDeck() {
    return engine::StoredPreferences().GetInteger("CARD_DECK" + PlayerKeys::userID, CARD_DECK_DEFALUT);
}
void SetCurrentCardDeck(int card_deck) {
    engine::StoredPreferences().SetInteger("CARD_DECK" + PlayerKeys::userID, card_deck);
}

}  // namespace app
