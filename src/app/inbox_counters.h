#pragma once

#include <array>

#include "net/packets/core/enumeration.h"
#include "studio/singleton.h"

namespace app {

ENUM(Inbox, int, Gift, CardDeck, Message, Ticket)

// How many things wait for the player, and how many of them the player has already seen.
class InboxCounters : public studio::QNMonoSingleton<InboxCounters> {
public:
    // As the server says.
    int GetPresentCount(Inbox inbox) const { return present_[size_t(inbox)]; }
    void SetPresentCount(Inbox inbox, int count);

    // Remembered on the device, for each account.
    static int GetCount(Inbox inbox);
    static void SetCount(Inbox inbox, int count);

    // Gifts and messages are new until they are taken, tickets and card decks until they were seen.
    bool isExistNewCount();
    int _inboxAlramCount = 0;  // what the badge says

    void OnCreated() override;

private:
    std::array<int, 4> present_{};
};

// The card deck that the player chose.
int GetCurrentCardDeck();
void SetCurrentCardDeck(int card_deck);

}  // namespace app
