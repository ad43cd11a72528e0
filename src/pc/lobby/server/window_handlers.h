// What the lobby does with the link's own messages: a row for each, in the file of its topic.
//
//     const WindowHandlers topic_handlers{
//         Recv<P_Comeback_AllTable_REQ_PC>([] { ... }),
//         Recv<P_Sitout_AllTable_REQ_PC>([](const P_Sitout_AllTable_REQ_PC& request) { ... }),
//         Recv<P_Table_Name_REQ_PC>([](const P_Table_Name_REQ_PC& request, ProcessInfo& from) { ... }),
//     };
//
// `from` is the record of the process that the connection has proved to be. Take the key and the process id
// from there, never from the message. The copies of server requests need no row: see request_relay.h.
#pragma once

#include <functional>
#include <initializer_list>

#include "pc/link/message.h"
#include "pc/lobby/server/window_records.h"

namespace pc {

struct WindowHandler {
    const packets::Type* record;
    std::function<void(const Message&, ProcessInfo& from)> call;
};

template <class Record, class Operation>
WindowHandler Recv(Operation operation) {
    return {&packets::TypeOf<Record>::value, [operation](const Message& message, ProcessInfo& from) {
                if constexpr (std::is_invocable_v<Operation>)
                    operation();
                else if constexpr (std::is_invocable_v<Operation, const Record&>)
                    operation(*message.As<Record>());
                else
                    operation(*message.As<Record>(), from);
            }};
}

// A constant of this type registers its rows when the program starts. Two for one message are refused.
struct WindowHandlers {
    WindowHandlers(std::initializer_list<WindowHandler> rows);
};

const WindowHandler* FindWindowHandler(const Row& row);

// For handlers: they run only while it exists.
class PCLobbyNetworkManager;
PCLobbyNetworkManager& LobbyServer();

}  // namespace pc
