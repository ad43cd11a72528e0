/*
 * Opens the texts of a final table and reads them into records. OpenBody undoes the Base64 and the
 * compression; then the entrants are read as one record, and a hand as a header with a counted
 * series of records, each in a blob of its own. The number of such a record picks its reader from
 * kRecordKinds. Reading stops at the first value that fails, and a hand reaches the caller only
 * when all its records could be read.
 */
#include "handhistory/model/replay_parser.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/content/terms.h"
#include "engine/data/encoding.h"
#include "engine/data/msgpack_reader.h"
#include "engine/data/quicklz.h"

namespace handhistory {
namespace {

using engine::MsgpackReader;

// A hand takes a few kilobytes.
constexpr size_t kLargestBody = 4 << 20;

// The overloads for list items stand before the list template, and those for records before
// UnpackWithHeader: a template finds functions of an unnamed namespace only if they are declared
// above it.
bool Unpack(MsgpackReader& in, tourney_name& name) { return in.Read(name.language, name.name); }
bool Unpack(MsgpackReader& in, final_entrant::user_info& user) {
    return in.Read(user.chip, user.nick_name, user.img_name);
}
bool Unpack(MsgpackReader& in, table_info::user_info& user) {
    return in.Read(user.seat, user.nick_name, user.img_name, user.chips);
}
bool Unpack(MsgpackReader& in, street_user& user) {
    return in.Read(user.seat, user.chips, user.nick_name, user.win_percent, user.pocket_cards);
}
bool Unpack(MsgpackReader& in, summary::user_info& user) {
    return in.Read(user.seat, user.payout, user.after_chips, user.nick_name, user.pocket_cards, user.pkhand);
}

// The list grows with what is really there, whatever the count claims.
template <class Item>
bool Unpack(MsgpackReader& in, std::vector<Item>& list) {
    // The list has to come in empty, since the loop runs until its size reaches the count. An item
    // that fails stays in it, partly read.
    uint16_t count = 0;
    if (!in.Read(count)) return false;
    while (list.size() < count)
        if (!Unpack(in, list.emplace_back())) return false;
    return true;
}

bool Unpack(MsgpackReader& in, final_entrant& r) {
    return in.Read(r.tourney_id) && Unpack(in, r.tourney_names) &&
           in.Read(r.prize_pool, r.small_blind, r.big_blind, r.ante) && Unpack(in, r.users) &&
           in.Read(r.stage_nos);
}
bool Unpack(MsgpackReader& in, table_info& r) {
    return in.Read(r.tourney_id) && Unpack(in, r.tourney_names) &&
           in.Read(r.stage_no, r.max_seat, r.small_blind, r.big_blind, r.ante, r.dealer_seat) &&
           Unpack(in, r.users);
}
bool Unpack(MsgpackReader& in, bet& r) {
    return in.Read(r.seat, r.nick_name, r.bet_flag, r.bet_chips, r.after_chips);
}
bool Unpack(MsgpackReader& in, not_called& r) {
    return in.Read(r.seat, r.nick_name, r.return_chips, r.after_chips);
}
bool Unpack(MsgpackReader& in, hole_cards& r) { return Unpack(in, r.users); }
bool Unpack(MsgpackReader& in, flop& r) { return in.Read(r.community_cards) && Unpack(in, r.users); }
bool Unpack(MsgpackReader& in, summary& r) {
    return in.Read(r.pots, r.rake, r.community_cards) && Unpack(in, r.users);
}
bool Unpack(MsgpackReader& in, state_info& r) {
    return in.Read(r.seat, r.nick_name, r.img_name, r.chips, r.state);
}
bool Unpack(MsgpackReader& in, rebuyin& r) {
    return in.Read(r.seat, r.nick_name, r.img_name, r.buyin_chips, r.chips);
}
bool Unpack(MsgpackReader& in, showdown& r) { return in.Read(r.seat, r.nick_name, r.bet_flag); }

template <class Record>
bool UnpackWithHeader(std::string_view bytes, e_packet_no kind, Record& record) {
    MsgpackReader in(bytes);
    e_packet_no found{};
    // The number is compared before the fields are read, so that the bytes of another kind aren't
    // taken for this one.
    return in.Read(found, record.timestamp) && found == kind && Unpack(in, record);
}

template <class Record>
bool UnpackAs(std::string_view bytes, e_packet_no kind, ReplayRecord& record) {
    // emplace fixes which alternative the variant holds, so turn and river stay distinct although
    // both are read as a flop.
    return UnpackWithHeader(bytes, kind, record.emplace<Record>());
}

// From _table_info_ on.
constexpr struct {
    const char* name;
    bool (*unpack)(std::string_view, e_packet_no, ReplayRecord&);
} kRecordKinds[] = {
    {"table_info", UnpackAs<table_info>},
    {"bet_info", UnpackAs<bet>},
    {"not_called", UnpackAs<not_called>},
    {"hole_cards", UnpackAs<hole_cards>},
    {"flop", UnpackAs<flop>},
    {"turn", UnpackAs<turn>},
    {"river", UnpackAs<river>},
    {"show", UnpackAs<summary>},
    {"state_info", UnpackAs<state_info>},
    {"rebuyin", UnpackAs<rebuyin>},
    {"showdown", UnpackAs<showdown>},
};

// The result is always false, so a caller can set the text and fail in one expression.
bool Fail(std::string& error, std::string text) {
    error = std::move(text);
    return false;
}

bool OpenBody(std::string_view text, std::string& body, std::string& error) {
    // Set first, so that a later failure without a text of its own still leaves "success".
    error = "success";
    if (text.empty()) return Fail(error, "unpacking buf_ null or empty!");
    const auto block = engine::FromBase64(text);
    if (!block) return Fail(error, "the text is not Base64");
    auto unpacked = engine::UnpackQuickLz(*block, kLargestBody);
    if (!unpacked) return Fail(error, "the compressed block is damaged, or too large");
    body = std::move(*unpacked);
    return true;
}

bool UnpackRecord(MsgpackReader& in, ReplayRecord& record, std::string& error) {
    uint16_t kind = 0, ignored = 0;
    std::vector<uint8_t> blob;
    // The blob has a header of its own, whose number must match this kind.
    if (!in.Read(kind, ignored, blob)) return Fail(error, "a record is cut off");
    // Numbers below _table_info_ wrap round to huge values, so the one test below catches both
    // ends: 1 - 2 is far above the 11 rows.
    const size_t row = size_t(kind) - size_t(e_packet_no::_table_info_);
    if (row >= std::size(kRecordKinds)) return Fail(error, fmt::format("unknown packet {}", kind));
    const std::string_view bytes(reinterpret_cast<const char*>(blob.data()), blob.size());
    return kRecordKinds[row].unpack(bytes, e_packet_no(kind), record) ||
           Fail(error, fmt::format("{} unpacking failed!", kRecordKinds[row].name));
}

}  // namespace

std::string NameOf(const std::vector<tourney_name>& names) {
    // The index counts from 0, while _none_ takes the 0 of e_language: index 0 asks for _english_.
    for (const e_language wanted : {e_language(engine::Terms::CurrentIndex() + 1), e_language::_english_}) {
        const auto found = std::ranges::find(names, wanted, &tourney_name::language);
        if (found != names.end()) return found->name;
    }
    return names.empty() ? "" : names.front().name;
}

engine::UtcTime packet_base::to_datatime() const {
    constexpr uint64_t kEndOfYear9999 = 253'402'300'799;
    // Clamped before the cast, as a huge unsigned value would turn negative.
    return engine::FromUnixSeconds(int64_t(std::min(timestamp, kEndOfYear9999)));
}

bool replay_parser::unpacking(std::string_view text, uint32_t tourney_id, final_entrant& entrant,
                              std::string& error) {
    entrant = {};
    std::string body;
    // The tournament is compared last, so entrant is already filled when it doesn't match.
    return OpenBody(text, body, error) && UnpackWithHeader(body, e_packet_no::_final_entrant_, entrant) &&
           entrant.tourney_id == tourney_id;
}

bool replay_parser::unpacking(std::string_view text, uint32_t tourney_id, uint64_t stage_no,
                              std::vector<ReplayRecord>& records, std::string& error) {
    records.clear();
    std::string body;
    if (!OpenBody(text, body, error)) return false;
    MsgpackReader in(body);
    uint32_t found_tourney = 0;
    uint64_t found_stage = 0;
    if (!in.Read(found_tourney, found_stage)) return Fail(error, "the hand's header is cut off");
    if (found_tourney != tourney_id || found_stage != stage_no)
        return Fail(error, fmt::format("tourney_id or stageno is not valid! {} {} {} {}", found_tourney,
                                       tourney_id, found_stage, stage_no));
    uint16_t count = 0;
    if (!in.Read(count)) return Fail(error, "the hand's header is cut off");
    // Gathered apart from records, so that a failure half way leaves the caller's list empty.
    std::vector<ReplayRecord> read;
    while (read.size() < count)
        if (!UnpackRecord(in, read.emplace_back(), error)) return false;
    records = std::move(read);
    return !records.empty();
}

}  // namespace handhistory
