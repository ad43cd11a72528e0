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

bool InboxCounters::isExistNewCount() {
    _inboxAlramCount = GetPresentCount(Inbox::Message) + GetPresentCount(Inbox::Gift);
    for (const Inbox inbox : {Inbox::Ticket, Inbox::CardDeck})
        if (GetPresentCount(inbox) > GetCount(inbox)) _inboxAlramCount += GetPresentCount(inbox);
    return _inboxAlramCount > 0;
}

int GetCurrentCardDeck() {
    return engine::StoredPreferences().GetInteger("CARD_DECK" + PlayerKeys::userID, CARD_DECK_DEFALUT);
}
void SetCurrentCardDeck(int card_deck) {
    engine::StoredPreferences().SetInteger("CARD_DECK" + PlayerKeys::userID, card_deck);
}

}  // namespace app
