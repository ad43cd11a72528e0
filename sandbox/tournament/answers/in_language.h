/*
 * Passes the wording in a record through Say for one user, whatever the record's type. Fields are
 * looked for at compile time, so a record lacking some of them needs no version of its own, and
 * nested records are handled by recursion.
 */
#pragma once

#include "sandbox/lobby/wording.h"

namespace sandbox {

// The record with its names and notes in the language of the player who gets it.
template <class Record>
Record InLanguageOf(User& user, Record record) {
    if constexpr (requires { record.name; }) record.name = Say(user, record.name);
    if constexpr (requires { record.table_name; }) record.table_name = Say(user, record.table_name);
    if constexpr (requires { record.tournament_name; })
        record.tournament_name = Say(user, record.tournament_name);
    if constexpr (requires { record.tournament_memo; })
        record.tournament_memo = Say(user, record.tournament_memo);
    if constexpr (requires { record.buyin_ticket_name; })
        record.buyin_ticket_name = Say(user, record.buyin_ticket_name);
    if constexpr (requires { record.prize_ticket_name; })
        record.prize_ticket_name = Say(user, record.prize_ticket_name);
    if constexpr (requires { record.curreny_1_name; })
        record.curreny_1_name = Say(user, record.curreny_1_name);
    // Goes into data only if that has a name itself, so a data field of another kind, such as a
    // list of rows, stays untouched.
    if constexpr (requires { record.data.name; }) record.data = InLanguageOf(user, record.data);
    if constexpr (requires { record.update_data; })
        record.update_data = InLanguageOf(user, record.update_data);
    return record;
}

}  // namespace sandbox
