// Which tournaments a list shows.
#pragma once

#include <string_view>

#include "tournament/lists/source/list_entry.h"

namespace tournament {

using TagIds = std::vector<int32>;

// The name of the tag whose tournaments are only listed when a tag is chosen. It is a term, too.
inline constexpr std::string_view kHoldemPubTag = "holdempub_tag_key";

struct Tournamnet_Filter {
    bool isBuyinAble = false;  // each list has its own meaning for it
    bool isAll = false;
    bool isMyMTT = false;
    bool isTicketOnly = true;
    bool isFreeroll = true;
    bool isBuyinLow = true;
    bool isBuyinNormal = true;
    bool isBuyinHigh = true;
    bool isSpeedNormal = true;
    bool isSpeedTourbo = true;
    bool isSpeedHyper = true;

    bool operator==(const Tournamnet_Filter&) const = default;
};

// The phone's three pages and the PC lobby's list differ in small things.
enum class FilterRules { Normal, My, Result, Section };

// Those that pass, in the same order. No tags means all.
ListEntries Filtered(const ListEntries& entries, const Tournamnet_Filter& filter, const TagIds& tags,
                     FilterRules rules, bool poker_chips);

// Those of the open list that a ticket pays for. For Normal and Section.
ListEntries ForTicket(const ListEntries& entries, const packets::P_Ticket_List_V2& ticket, FilterRules rules);

// --- Tags that a link names
// "3,7". What is no number is passed over.
TagIds ReadTagIds(std::string_view ids);

struct FoundTags {
    TagIds ids;                // in the order of the server's tags
    bool poker_chips = false;  // by the last that matched
};
// Numbers and parts of names: "3,Turbo".
FoundTags FindTags(std::string_view text);

}  // namespace tournament
