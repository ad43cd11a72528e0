#pragma once

#include <functional>
#include <initializer_list>
#include <type_traits>

#include "pc/link/message.h"

// What a window does with each message from the lobby. The copy of a game server's packet needs no row: it
// runs that packet's command, as on a phone. Every other message has one, in the file of its subject:
//
//     const Handlers account_rows{
//         On(Recv_P_Table_Count_INFO_PC),        void Recv_...(const P_Table_Count_INFO_PC&), or (const P_X&)
//         AsCommand<P_User_Img_RES>(),           a lobby server's packet whose command suits a window
//         Ignored<P_SAVE_TABLE_REQ_PC>(),
//     };
namespace pc::client {

struct Handler {
    const packets::Type* record = nullptr;  // of a message of the link's own, or else
    uint32 pid = 0;                         // the packet that it copies
    std::function<void(Message&)> call;
};

// A constant of this type registers its rows when the program starts. Two rows for one message are refused.
struct Handlers {
    Handlers(std::initializer_list<Handler> rows);
};

bool HasHandler(const Row& row);
// Takes the waiting cover down first, if the message's row says so.
void Handle(Message& message);
void RunCommand(Message& copy);
int64 OwnKey();  // of this window, and in a table window of its table

template <class Content>
Handler OnMessage(std::function<void(Message&)> call) {
    if constexpr (std::is_base_of_v<packets::Packet, Content>)
        return {.pid = Content::kPid, .call = std::move(call)};
    else
        return {.record = &packets::TypeOf<Content>::value, .call = std::move(call)};
}

template <class Content>
Handler On(void (*handle)(const Content&)) {
    return OnMessage<Content>([handle](Message& message) {
        if constexpr (std::is_base_of_v<packets::Packet, Content>)
            handle(static_cast<const Content&>(*message.packet));
        else
            handle(*message.As<Content>());
    });
}

template <class Packet>
Handler AsCommand() {
    return OnMessage<Packet>(RunCommand);
}

template <class Content>
Handler Ignored() {
    return OnMessage<Content>([](Message&) {});
}

}  // namespace pc::client
