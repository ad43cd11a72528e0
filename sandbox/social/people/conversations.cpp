/*
 * Keeps the conversations of a world in one list, each shared by its two users, with separate read
 * and deleted marks. ConversationOf and ConversationsOf first run Welcome and TakeGifts, so that
 * letters and gifts stand there before anyone reads. Write checks the bonds, stores the message
 * and tells the partner; for a player of the house it also plans an answer, which comes back
 * through Write.
 */
#include "sandbox/social/people/conversations.h"

#include <algorithm>

#include "net/packets/lobby/system/inbox.h"
#include "sandbox/server/world.h"
#include "sandbox/social/inbox/transfers.h"
#include "sandbox/social/people/people.h"
#include "sandbox/social/people/small_talk.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

// The counter runs across all conversations. The pointers keep each conversation in place while
// the list grows, since callers hold references to them.
struct Conversations {
    std::vector<std::unique_ptr<Conversation>> all;
    int32_t messages = 0;
};

bool HasWritten(const Conversation& conversation, int64_t number) {
    return std::ranges::find(conversation.messages, number, &Conversation::Message::from) !=
           conversation.messages.end();
}

// Numbers have to rise within a conversation, because the read and deleted marks are compared with
// them. The time may lie in the past, as it does for letters and gifts.
void Add(World& world, Conversation& conversation, int64_t from, std::string text, int64_t time,
         int64_t gold = 0) {
    const int32_t number = ++world.parts.Get<Conversations>().messages;
    conversation.messages.push_back({number, from, std::move(text), time, gold});
}

Conversation& Find(User& user, int64_t partner) {
    auto& all = user.world.parts.Get<Conversations>().all;
    // The pair is compared without regard to order: 1001 with 31 is the same conversation as 31
    // with 1001.
    for (const auto& one : all)
        if (std::minmax(one->one, one->other) == std::minmax(user.number, partner)) return *one;
    all.push_back(std::make_unique<Conversation>());
    Conversation& made = *all.back();
    // The first one gets 1. The size serves as a number only as long as nothing is removed from
    // the list.
    made.number = int32_t(all.size());
    made.one = user.number;
    made.other = partner;
    return made;
}

void TellPartner(User& from, User& to) {
    packets::P_Messenger_New_Chat_INFO info;
    info.from_usn = from.number;
    info.to_usn = to.number;
    to.Send(info);
}

void AnswerLater(User& house, User& to, const std::string& heard, bool first) {
    World& world = house.world;
    // The text is chosen now, but the block is looked up when the time comes, as it may be set in
    // between. Both users are held by reference and must still exist then.
    world.clock.After(std::chrono::milliseconds(1800),
                      [&house, &to, text = SmallTalk(house.number, heard, first)] {
                          if (BondsOf(to).With(house.number) != Bond::blocked) Write(house, to.number, text);
                      });
}

// What real players have written, for a test that does it by keyboard.
Json WhatPlayersWrote(const WebCall& call) {
    Json texts = Json::array();
    for (const auto& one : call.world.parts.Get<Conversations>().all)
        for (const Conversation::Message& message : one->messages)
            if (message.from >= 1000 && message.gold == 0) texts.push_back(message.text);
    return texts;
}

const Routes rows{Page("GET /letters", WhatPlayersWrote)};

// What was written to a newcomer before the client first asks.
void Welcome(User& user) {
    struct Welcomed {
        bool done = false;
    };
    // Marked as done at once, so the letters are added a single time. Players of the house get
    // none.
    if (user.number < 1000 || std::exchange(user.parts.Get<Welcomed>().done, true)) return;
    // Opens the accounts of the house, among which ListConversations looks up the senders.
    KnownPlayers(user.world);
    constexpr int64_t kHour = 3600;
    const int64_t now = user.world.clock.Utc();
    for (const Letter& letter : Letters()) {
        Conversation& conversation = Find(user, letter.partner);
        Add(user.world, conversation, letter.own ? user.number : letter.partner, letter.text,
            now - letter.hours_ago * kHour);
        // Moves the mark over everything before this letter too, so a partner's unread letters
        // have to come last.
        if (letter.read) conversation.Of(user).read = conversation.messages.back().number;
    }
}

// Gold that was sent stands in the conversation too.
void TakeGifts(User& user) {
    struct Taken {
        size_t gifts = 0;
    };
    const auto& gifts = TransfersOf(user);  // the newest first
    const size_t taken = std::exchange(user.parts.Get<Taken>().gifts, gifts.size());
    // New records stand in front. With 5 records of which 3 were taken, this visits 1 and then 0,
    // the older first.
    for (size_t i = gifts.size() - taken; i-- > 0;) {
        const TransferRecord gift = gifts[i];
        // Only the sender's record becomes a message, so a gift appears once; the receiver has the
        // sender take its records. The count was updated before the loop, which ends the calls
        // back and forth.
        if (!gift.sent)
            TakeGifts(*user.world.FindUser(gift.partner));
        else if (gift.currency == packets::_e_currency::gold)
            Add(user.world, Find(user, gift.partner), user.number, "", gift.time, gift.amount);
    }
}

}  // namespace

// The pointers lead into the vector of messages, so they hold only until the next one is added.
std::vector<const Conversation::Message*> Conversation::SeenBy(const User& user) {
    std::vector<const Message*> seen;
    for (const Message& message : messages)
        if (message.number > Of(user).deleted) seen.push_back(&message);
    return seen;
}

int Conversation::UnreadBy(const User& user) {
    const Side& side = Of(user);
    return int(std::ranges::count_if(messages, [&](const Message& message) {
        return message.from != user.number && message.number > std::max(side.read, side.deleted);
    }));
}

Conversation& ConversationOf(User& user, int64_t partner) {
    Welcome(user);
    TakeGifts(user);
    return Find(user, partner);
}

std::vector<Conversation*> ConversationsOf(User& user) {
    Welcome(user);
    TakeGifts(user);
    std::vector<Conversation*> found;
    for (const auto& one : user.world.parts.Get<Conversations>().all)
        if ((one->one == user.number || one->other == user.number) && !one->SeenBy(user).empty())
            found.push_back(one.get());
    // Goes by time, not by number, since letters and gifts are added later than they are dated.
    std::ranges::stable_sort(found, std::greater(),
                             [](const Conversation* one) { return one->messages.back().time; });
    return found;
}

packets::_e_lcs_err_t Write(User& from, int64_t to, const std::string& text) {
    using enum packets::_e_lcs_err_t;
    User* partner = from.world.FindUser(to);
    if (!partner || partner == &from) return end_user_state;
    if (BondsOf(*partner).With(from.number) == Bond::blocked) return user_block_type1;
    if (BondsOf(from).With(to) == Bond::blocked) return user_block_type2;
    Conversation& conversation = ConversationOf(from, to);
    // True until the partner has written. Two messages sent before the first answer arrives are
    // both met with a greeting.
    const bool first = !HasWritten(conversation, to);
    Add(from.world, conversation, from.number, text, from.world.clock.Utc());
    TellPartner(from, *partner);
    // The writer must have a client's number; otherwise players of the house would go on answering
    // each other.
    if (!partner->lobby && to < 1000 && from.number >= 1000) AnswerLater(*partner, from, text, first);
    return no_error;
}

}  // namespace sandbox
