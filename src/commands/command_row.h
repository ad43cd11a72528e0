#pragma once

#include <functional>
#include <initializer_list>
#include <utility>
#include <vector>

#include "app/data_manager.h"
#include "app/text/errors.h"
#include "commands/command.h"
#include "commands/pc_windows.h"
#include "commands/screen_call.h"
#include "net/session/receipt.h"
#include "net/session/send.h"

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
// Work is done in the order in which it stands there, and only when the packet's code says success. Otherwise
// the player is told what went wrong, unless that is a code to keep silent about; it still is an error.
//
// An operation may take nothing, the packet (const P_X&), the packet to keep (std::shared_ptr<const P_X>), or
// the packet and the key of its table (const P_X&, int64).
namespace commands {

using Step = std::function<void(const Command&)>;

struct Row {
    enum class Errors : packets::uint8 { told, silent, ignored };

    packets::uint32 packet = 0;  // its declared id
    Errors errors = Errors::told;
    int32 (*code)(const packets::Packet&) = nullptr;  // null: it carries none
    void (*tell)(const packets::Packet&, const std::string& command) = nullptr;
    bool direct = false;
    bool for_window = false;

    Step at_once;
    std::function<bool(const Command&)> first;
    std::vector<std::pair<int32, Step>> cases;
    Step on_error;
    std::vector<Step> work;
};

const Row* FindRow(packets::uint32 packet);

// Put into a constant, it registers its rows.
struct Rows {
    Rows(std::initializer_list<Row> rows);
};

// The result code of a packet, under whichever of its names; nothing for a packet without one.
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

template <class P, class Operation>
auto Call(const Operation& operation, const Command& command) {
    using Kept = std::shared_ptr<const P>;
    if constexpr (std::is_invocable_v<const Operation&>)
        return operation();
    else if constexpr (std::is_invocable_v<const Operation&, const P&>)
        return operation(*command.Info<P>());
    else if constexpr (std::is_invocable_v<const Operation&, Kept>)
        return operation(command.Info<P>());
    else
        return operation(*command.Info<P>(), command.GetGCKey());
}

template <class P>
struct RowOf : Row {
    RowOf() {
        packet = P::kPid;
        for_window = (P::kPid >> 16) < session::kFirstLobbySegment;
        if constexpr (kHasCode) {
            code = [](const packets::Packet& info) { return int32(CodeOf(static_cast<const P&>(info))); };
            tell = [](const packets::Packet& info, const std::string& command) {
                app::ShowError(CodeOf(static_cast<const P&>(info)), command);
            };
        }
    }

    // When the packet arrives, and not in its turn.
    template <class Operation>
    RowOf& AtOnce(Operation operation) {
        return at_once = StepOf(operation), *this;
    }
    // Before the code is looked at. It may answer true: that was all.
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
    // Instead of all else for this one. Without an operation: nothing happens.
    template <class Code, class Operation>
    RowOf& On(Code code, Operation operation) {
        return cases.emplace_back(int32(code), StepOf(operation)), *this;
    }
    template <class Code>
    RowOf& On(Code code) {
        return On(code, [] {});
    }
    // Also after an error that the player isn't told.
    template <class Operation>
    RowOf& OnError(Operation operation) {
        return on_error = StepOf(operation), *this;
    }
    // Any code but 0 ends it, without a word.
    RowOf& SilentErrors() { return errors = Errors::silent, *this; }
    // The work is done whatever the code says.
    RowOf& IgnoresErrors() { return errors = Errors::ignored, *this; }

    // --- Work
    template <class Operation>
    RowOf& Does(Operation operation) {
        return work.push_back(StepOf(operation)), *this;
    }
    // The whole packet.
    RowOf& Stores(app::DataManager::Latest<P> app::DataManager::*place) {
        return Does([place](std::shared_ptr<const P> info) {
            (*app::DataManager::Instance()).*place = std::move(info);
        });
    }
    // One member, which takes the old one's place.
    template <class Sent, class Kept>
    RowOf& Stores(Sent P::*member, Kept app::DataManager::*place) {
        return Does([=](const P& info) { (*app::DataManager::Instance()).*place = info.*member; });
    }
    // Screens that are open. The call gets the packet, or its member, if it takes something.
    RowOf& Refreshes(ScreenCall<>& call) {
        return Does([&call] { call(); });
    }
    RowOf& Refreshes(ScreenCall<const P&>& call) {
        return Does([&call](const P& info) { call(info); });
    }
    template <class Argument, class Sent>
    RowOf& Refreshes(ScreenCall<Argument>& call, Sent P::*member) {
        return Does([&call, member](const P& info) { call(info.*member); });
    }
    // In the PC program's lobby process: all its windows get it too.
    RowOf& ToWindows() {
        return Does([](const P& info) {
            if (PcWindows* windows = PcWindows::OfLobby()) windows->Send(info, kAllWindows);
        });
    }

    // --- Packets of game servers. In the PC program's lobby process they go to the table's window, and all
    // of the above happens there.
    RowOf& NotForWindow() { return for_window = false, *this; }
    // Doesn't wait behind the table's other packets.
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
