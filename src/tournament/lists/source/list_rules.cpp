/*
 * Decides which rows a list shows, and turns the tags named by a link into ids. Filtered keeps a
 * row that passes the list's own rule, the buy-in bands, the speeds, the tags and, if it is on,
 * the switch; the FilterRules value changes what several of these tests mean. ForTicket is a
 * separate path that ignores the player's filter. Bands, tag names and registrations are read from
 * TournamentManager at each call, and some tests read the clock, so the same rows can give another
 * result later.
 */
#include "tournament/lists/source/list_rules.h"

#include <algorithm>

#include "app/text/server_time.h"
#include "engine/content/terms.h"
#include "engine/data/numbers.h"
#include "tournament/model/currencies.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

using ServerState = packets::tour::_e_state;
using PublicInfo = packets::_s_mtt_list_public_info;

constexpr int32 kTurboBit = 8, kHyperTurboBit = 16;

bool IsOpenList(FilterRules rules) { return rules == FilterRules::Normal || rules == FilterRules::Section; }

bool HasTag(const PublicInfo& data, int32 id) { return std::ranges::count(data.tag_list, id) != 0; }

int64 SecondsNow() { return engine::UnixSeconds(app::GetCurrentUTCTime()); }

int64 LateEndOf(const mtt_list_totalInfo& entry) {
    // The start is widened first, so the sum is made in 64 bits. Own and finished entries have no
    // lr_time here, so their late end is the start itself; an open one with start 1000 and lr_time
    // 600 ends at 1600.
    return int64(entry.start_time) + (entry.listInfo_normal ? entry.listInfo_normal->lr_time : 0);
}

// Own and finished tournaments are sorted into the bands of gold, by their buy-in without the fee.
bool PassesBands(const PublicInfo& data, const Tournamnet_Filter& on, FilterRules rules, bool poker_chips) {
    // All five switches on means no limit on price. Without this line a gold cost above band.high
    // would be dropped, as no band below takes it.
    if (on.isTicketOnly && on.isFreeroll && on.isBuyinLow && on.isBuyinNormal && on.isBuyinHigh) return true;
    if (on.isTicketOnly && IsTicketOnly(data.buyin_type)) return true;
    const int64 cost = data.buyin + (IsOpenList(rules) ? data.fee : 0);
    // Zero must be settled here, or it would count as a low buy-in in the comparisons below.
    if (cost == 0) return on.isFreeroll;
    if (poker_chips && IsOpenList(rules)) {
        const TournamentManager::Filter& band = TournamentManager::Instance()->filter_pokerchip;
        // These bands don't overlap and the highest has no upper limit, so each cost belongs to
        // exactly one switch.
        return cost <= band.low ? on.isBuyinLow : cost <= band.high ? on.isBuyinNormal : on.isBuyinHigh;
    }
    const TournamentManager::Filter& band = TournamentManager::Instance()->filter;
    // Gold bands share their edges: with low at 100 and middle at 1000, a cost of 100 passes if
    // either low or normal is on, and 1000 if either normal or high is.
    return (on.isBuyinLow && cost <= band.low) ||
           (on.isBuyinNormal && band.low <= cost && cost <= band.middle) ||
           (on.isBuyinHigh && band.middle <= cost && cost <= band.high);
}

bool PassesSpeeds(const PublicInfo& data, const Tournamnet_Filter& on) {
    const bool turbo = data.icon & kTurboBit, hyper = data.icon & kHyperTurboBit;
    // An icon of 24 has both bits and passes with either switch; normal needs both bits to be
    // clear.
    return (on.isSpeedNormal && !turbo && !hyper) || (on.isSpeedTourbo && turbo) ||
           (on.isSpeedHyper && hyper);
}

bool PassesTags(const PublicInfo& data, const TagIds& tags, FilterRules rules) {
    const auto has = [&](int32 id) { return HasTag(data, id); };
    // Results must carry all the chosen tags, while the other lists are content with one. With
    // none chosen, all_of is true and each result passes.
    if (rules == FilterRules::Result) return std::ranges::all_of(tags, has);
    if (!tags.empty()) return std::ranges::any_of(tags, has);
    // With no tag chosen, the open lists leave out tournaments tagged kHoldemPubTag, but the
    // player's own list keeps them.
    return rules == FilterRules::My || std::ranges::none_of(data.tag_list, [](int32 id) {
               return TournamentManager::Instance()->GetTagName(id) == kHoldemPubTag;
           });
}

bool TakesEntries(const mtt_list_totalInfo& entry, FilterRules rules) {
    const ServerState state = entry.data->state;
    // A running tournament counts up to and including the last second of late registration, unless
    // the player is already playing in it.
    if (state == ServerState::play)
        return LateEndOf(entry) >= SecondsNow() &&
               !TournamentManager::Instance()->IsPlayingTournament(entry.data->tournament_id);
    return state == ServerState::reg || (state == ServerState::wait && rules == FilterRules::Section);
}

bool CanPay(const PublicInfo& data, bool poker_chips) {
    const int64 cost = engine::CappedSum(data.buyin, data.fee);
    if (TournamentManager::Instance()->AbleTicketCount(cost, false, "", poker_chips) > 0) return true;
    // The balance is only asked when no ticket fits, and can't help where the buy-in takes tickets
    // alone.
    return !IsTicketOnly(data.buyin_type) && CurrencyOf(poker_chips).Balance() >= cost;
}

// The filter's first switch: "can buy in", "playing" or "my tournaments".
bool PassesSwitch(const mtt_list_totalInfo& entry, FilterRules rules, bool poker_chips) {
    if (rules == FilterRules::My) return entry.data->state == ServerState::play;
    if (rules == FilterRules::Result)
        return TournamentManager::Instance()->IsRegistTournament(entry.data->tournament_id);
    return TakesEntries(entry, rules) && CanPay(*entry.data, poker_chips);
}

// Whatever the player has chosen.
bool IsListed(const mtt_list_totalInfo& entry, FilterRules rules) {
    if (rules == FilterRules::Normal) return entry.data->state != ServerState::end;
    if (rules != FilterRules::Section) return true;
    // Both ends are excluded: with start 1000 and late end 1600 this holds from 1001 to 1599. In
    // that span an entry without registered players is hidden, unless its state is still wait.
    const bool in_late_registration = entry.start_time < SecondsNow() && SecondsNow() < LateEndOf(entry);
    return !in_late_registration || entry.data->state == ServerState::wait || entry.data->reg_players != 0;
}

bool TakesTicket(const packets::_s_mtt_list_info& info, const packets::P_Ticket_List_V2& ticket,
                 FilterRules rules) {
    const PublicInfo& data = info.data;
    const bool ahead =
        data.state == ServerState::view || data.state == ServerState::reg || data.state == ServerState::wait;
    // The PC list offers a ticket only tournaments that aren't running yet; the phone's also
    // offers running ones, until they end.
    if (rules == FilterRules::Section ? !ahead : data.state == ServerState::end) return false;
    if (data.is_multi_day_tour && !info.is_multi_day_buyin) return false;
    // Here the ticket's name alone decides, and its value isn't compared.
    if (info.is_holdem_pub) return info.buyin_ticket_name == ticket._ticket_name;

    // The value must match exactly: a ticket worth 110 fits 100 plus a fee of 10, but not 100 plus
    // 5. Requiring more than zero keeps a ticket without a value from matching freerolls.
    return !IsMoneyOnly(data.buyin_type) && ticket._ticket_buyin_value > 0 &&
           engine::CappedSum(data.buyin, data.fee) == ticket._ticket_buyin_value;
}

// Empty pieces are dropped, so "3,,7," gives "3" and "7"; spaces are kept. The pieces are views
// into the text and must not outlive it.
std::vector<std::string_view> CommaPieces(std::string_view text) {
    std::vector<std::string_view> pieces;
    while (!text.empty()) {
        const size_t comma = std::min(text.find(','), text.size());
        if (comma != 0) pieces.push_back(text.substr(0, comma));
        // After the last piece there is no comma to skip, and removing more than the size would be
        // undefined, hence the min.
        text.remove_prefix(std::min(comma + 1, text.size()));
    }
    return pieces;
}

}  // namespace

ListEntries Filtered(const ListEntries& entries, const Tournamnet_Filter& filter, const TagIds& tags,
                     FilterRules rules, bool poker_chips) {
    ListEntries passed;
    std::ranges::copy_if(entries, std::back_inserter(passed), [&](const mtt_list_totalInfo& entry) {
        return IsListed(entry, rules) && PassesBands(*entry.data, filter, rules, poker_chips) &&
               PassesSpeeds(*entry.data, filter) && PassesTags(*entry.data, tags, rules) &&
               (!filter.isBuyinAble || PassesSwitch(entry, rules, poker_chips));
    });
    return passed;
}

ListEntries ForTicket(const ListEntries& entries, const packets::P_Ticket_List_V2& ticket,
                      FilterRules rules) {
    ListEntries passed;
    std::ranges::copy_if(entries, std::back_inserter(passed), [&](const mtt_list_totalInfo& entry) {
        // Own and finished entries have no such record, so they never match; the check also guards
        // the dereference.
        return entry.listInfo_normal && TakesTicket(*entry.listInfo_normal, ticket, rules);
    });
    return passed;
}

TagIds ReadTagIds(std::string_view ids) {
    TagIds read;
    for (const std::string_view piece : CommaPieces(ids))
        if (const auto id = engine::ReadNumber<int32>(piece)) read.push_back(*id);
    return read;
}

FoundTags FindTags(std::string_view text) {
    const std::vector<std::string_view> pieces = CommaPieces(text);
    const auto matches = [&](const packets::_s_tag_id_name& tag) {
        return std::ranges::any_of(pieces, [&](std::string_view piece) {
            const auto id = engine::ReadNumber<int32>(piece);
            // A piece that reads as a number is compared with ids only, so "3" doesn't find a tag
            // for having a 3 in its name.
            return id ? tag.id == *id : tag.name.find(piece) != std::string::npos;
        });
    };
    FoundTags found;
    // Going through the server's tags rather than the pieces adds a tag once, even when two pieces
    // match it.
    for (const packets::_s_tag_id_name& tag : TournamentManager::Instance()->TagIndexList()) {
        if (!matches(tag)) continue;
        found.ids.push_back(tag.id);
        // Both currencies have freerolls; a link to them means those for gold.
        if (text == engine::Terms::Text("filter_freeroll")) break;
        // Each match overwrites this, so the last one decides. The freeroll case leaves the loop
        // at its first match, before this line, and so stays false.
        found.poker_chips = tag.currency == packets::_e_currency::poker_chip;
    }
    return found;
}

}  // namespace tournament
