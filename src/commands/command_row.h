#pragma once

#include <functional>
#include <initializer_list>
#include <utility>
#include <vector>

#include "app/data_manager.h"
#include "app/text/errors.h"
#include "commands/command.h"
#include "commands/pc_windows.h"
#include "net/session/receipt.h"
#include "net/session/send.h"
#include "studio/hook.h"

// What the client does with each packet that it reacts to: a row for each, in the file of its topic.
//
//     const Rows rows{
//         For<P_App_Front_RES>(),                                     shows an error, and that is all
//         For<P_Betting_Limit_INFO>().Stores(&DataManager::BetLimitInfo).ToWindows(),
//         For<P_Email_Validation_RES>().Refreshes(RefreshAccountTab),
//         For<P_CONN_Register_Before_RES>()
//             .On(_e_lcs_err_t::same_IP_account_over, [] { TellTerm("-5505", StartOver); })
//             .OnError(HideWait)
//             .Does(Register),
//     };
//
// A command runs its row in this order: First; then an On that matches the packet's result code, which ends
// it; then, if the code means success, the work, as listed. With any other code the player sees the error's
// text and OnError runs instead. Some codes are only logged and never shown, but they skip the work just the
// same.
//
// An operation may take nothing, the packet (const P_X&), the packet to keep (std::shared_ptr<const P_X>), or
// either of them and the key of its table (const P_X&, int64).
namespace commands {

using Step = std::function<void(const Command&)>;

// What one kind of packet does. For<P>() and the operations of RowOf fill it.
struct Row {
    enum class Errors : packets::uint8 { told, silent, ignored };

    packets::uint32 packet = 0;  // its declared id
    Errors errors = Errors::told;
    int32 (*code)(const packets::Packet&) = nullptr;  // null: it carries none
    void (*tell)(const packets::Packet&, const std::string& command) = nullptr;
    bool direct = false;      // it overtakes the table's waiting commands
    bool for_window = false;  // the PC program's lobby process passes it on to the table's window

    Step at_once;
    Step in_lobby;
    std::function<bool(const Command&)> first;
    std::vector<std::pair<int32, Step>> cases;
    Step on_error;
    std::vector<Step> work;
};

const Row* FindRow(packets::uint32 packet);

// A constant of this type registers its rows when the program starts. Two rows for one packet are refused.
struct Rows {
    Rows(std::initializer_list<Row> rows);
};

// Finds a packet's result code, whatever that field is called. Answers nullptr for a packet that has none.
template <class P>
auto CodeOf([[maybe_unused]] const P& info) {
#define COMMANDS_CODE(name)                                    \
    if constexpr (requires { packets::Succeeded(info.name); }) \
        return info.name;                                      \
    else
    COMMANDS_CODE(errCd)
    COMMANDS_CODE(_errCd)
    COMMANDS_CODE(errorCode)
    COMMANDS_CODE(err)
    COMMANDS_CODE(error_code_)
    COMMANDS_CODE(_enum_errCd)
    COMMANDS_CODE(code)
    return nullptr;
#undef COMMANDS_CODE
}

// Calls an operation with the arguments that it takes: see the top of this file.
template <class P, class Operation>
auto Call(const Operation& operation, const Command& command) {
    using Kept = std::shared_ptr<const P>;
    if constexpr (std::is_invocable_v<const Operation&>)
        return operation();
    else if constexpr (std::is_invocable_v<const Operation&, const P&>)
        return operation(*command.Info<P>());
    else if constexpr (std::is_invocable_v<const Operation&, Kept>)
        return operation(command.Info<P>());
    else if constexpr (std::is_invocable_v<const Operation&, const P&, int64>)
        return operation(*command.Info<P>(), command.GetGCKey());
    else
        return operation(command.Info<P>(), command.GetGCKey());
}

template <class P>
struct RowOf : Row {
    RowOf() {
        packet = P::kPid;
        session::ExpectPacket(session::On<P>());
        for_window = (P::kPid >> 16) < session::kFirstLobbySegment;
        if constexpr (kHasCode) {
            code = [](const packets::Packet& info) { return int32(CodeOf(static_cast<const P&>(info))); };
            tell = [](const packets::Packet& info, const std::string& command) {
                app::ShowError(CodeOf(static_cast<const P&>(info)), command);
            };
        }
    }

    // Runs as soon as the packet is decoded, before its command is queued.
    template <class Operation>
    RowOf& AtOnce(Operation operation) {
        return at_once = StepOf(operation), *this;
    }
    // Runs before the result code is looked at. If it returns true, the rest of the row is skipped.
    template <class Operation>
    RowOf& First(Operation operation) {
        first = [operation](const Command& command) {
            if constexpr (std::is_void_v<decltype(Call<P>(operation, command))>)
                return Call<P>(operation, command), false;
            else
                return Call<P>(operation, command);
        };
        return *this;
    }

    // --- Codes
    // Handles one result code in place of the error text and the work. Without an operation, the code is
    // ignored.
    template <class Code, class Operation>
    RowOf& On(Code code, Operation operation) {
        return cases.emplace_back(int32(code), StepOf(operation)), *this;
    }
    template <class Code>
    RowOf& On(Code code) {
        return On(code, [] {});
    }
    // Runs after every error that no On has handled, whether the player was shown a text or not.
    template <class Operation>
    RowOf& OnError(Operation operation) {
        return on_error = StepOf(operation), *this;
    }
    // An error skips the work, and the player is shown nothing.
    RowOf& SilentErrors() { return errors = Errors::silent, *this; }
    // The work is done whatever the code says.
    RowOf& IgnoresErrors() { return errors = Errors::ignored, *this; }

    // --- Work
    template <class Operation>
    RowOf& Does(Operation operation) {
        return work.push_back(StepOf(operation)), *this;
    }
    // Keeps the whole packet in that field of the DataManager.
    RowOf& Stores(app::DataManager::Latest<P> app::DataManager::*place) {
        return Does([place](std::shared_ptr<const P> info) {
            (*app::DataManager::Instance()).*place = std::move(info);
        });
    }
    // Copies one field of the packet into that field of the DataManager. (Owner: its PlayerNews, or itself.)
    template <class Sent, class Kept, class Owner>
    RowOf& Stores(Sent P::*member, Kept Owner::*place) {
        return Does([=](const P& info) { (*app::DataManager::Instance()).*place = info.*member; });
    }
    // Calls a screen above, if it is open.
    RowOf& Refreshes(studio::Hook<void()>& hook) {
        return Does([&hook] { hook(); });
    }
    // In the PC program's lobby process, sends a copy of the packet to every window.
    RowOf& ToWindows() {
        return Does([](const P& info) {
            if (PcWindows* windows = PcWindows::OfLobby()) windows->Send(info, kAllWindows);
        });
    }

    // --- Packets of game servers. The PC program's lobby process only passes these on to the table's window,
    // and the row runs there.
    // Runs in the lobby process, once, before the packet is passed on.
    template <class Operation>
    RowOf& InLobby(Operation operation) {
        return in_lobby = StepOf(operation), *this;
    }
    // The packet is not passed on: the row runs in the process that holds the connection.
    RowOf& NotForWindow() { return for_window = false, *this; }
    // The command overtakes those of its table that are still waiting.
    RowOf& Direct() { return direct = true, *this; }

private:
    static constexpr bool kHasCode = !std::is_null_pointer_v<decltype(CodeOf(std::declval<const P&>()))>;

    template <class Operation>
    static Step StepOf(Operation operation) {
        return [operation](const Command& command) { Call<P>(operation, command); };
    }
};

template <class P>
RowOf<P> For() {
    return {};
}

}  // namespace commands
