/*
 * Finds the text for an error code and opens a message box with it. Lobby and game server codes
 * share one path: a row of the table decides first, with its term or with silence and a line in
 * the log; a code without a row is looked up by its name, then by its number, and last gets the
 * default text with the number in it. The title comes from the reply that was refused, unless the
 * caller of the lobby's form gives one. Errors of the web API and of orvane skip the table and
 * always open a box.
 */
#include "app/text/errors.h"

#include "app/sound/sound_manager.h"
#include "app/text/term.h"
#include "studio/debug.h"

namespace app {
namespace {

constexpr int kErrorSound = 70;
constexpr int kAccountsOfADevice = 10;  // fills the text of -5504

// Told by the text whose term is the code itself.
constexpr int32 kByNumber[] = {-9001, -8064, -8063, -8062, -8061, -8060, -8059, -8058, -8057, -8056, -8050,
                               -8046, -8045, -8035, -8034, -8028, -8024, -8017, -8016, -8015, -8014, -8006,
                               -8005, -8004, -8003, -8002, -8001, -7066, -7039, -7038, -7023, -7020, -7005,
                               -7003, -7002, -5613, -5612, -5611, -5610, -5609, -5608, -5505, -2221, -2220,
                               -2219, -2218, -2207, -2206, -2204, -1161, -1160, -1123};

// For codes whose text has a key other than their own number. A key may look like another code:
// -2026 is told by the text of "-5026".
constexpr struct {
    int32 code;
    const char* term;
} kByTerm[] = {
    {-8067, "dataexport_result_error_pop"},
    {-8044, "union_create_join_notice_crireria"},
    {-8043, "union_create_join_notice_persons"},
    {-8042, "union_create_error_notice"},
    {-6012, "out_of_jewel"},
    {-5607, "signup_error_trackingcode"},
    {-5602, "prfile_error1"},
    {-5504, "signup_confirmation_error"},
    {-2205, "multi_already_enter"},
    {-2114, "forgot_passowrd_error_email"},
    {-2113, "forgot_passowrd_error_id"},
    {-2026, "-5026"},
    {-2025, "-5025"},
    {-2024, "-5024"},
    {-2023, "union_menu_permission_error_table"},
    {-2022, "union_create_join_notice_open"},
    {-2021, "union_create_join_notice_open"},
    {-1822, "timechip_multitable_error"},
    {-1137, "sitout_time_expired"},
    {-1135, "table_error_takeseat"},
    {-1121, "clubgame_ingame_ip"},
};

// The game went on before our request came, or the client asked what it shouldn't.
constexpr int32 kSilent[] = {-2109, -2105, -2104, -2037, -1159, -1149, -1136, -1128,
                             -1127, -1124, -1120, -1117, -1116, -1115, -1006};

// What the player had asked for, by the reply that refuses it. It is the box's title, as most codes only say
// that something went wrong.
constexpr struct {
    // Written as TitleOf leaves it, without "Cmd_", "P_", "_RES" or "_INFO"; a row that kept one
    // of these at its ends would never match. Case counts, which is why
    // "RingGame_Table_Move_GS_Info" keeps its tail.
    std::string_view reply;
    const char* term;
} kAskedFor[] = {
    {"AII_Propose", "insurance_title"},
    {"Bad_Beat_Care", "common_badbeatcare"},
    {"Buyin", "common_buy-in"},
    {"Buyin_Ticket_Check", "table_register"},
    {"Call_Time_Start", "table_menu_call_time"},
    {"Chat", "profile_message"},
    {"Chatting_Send", "profile_message"},
    {"Chip_Down_Setting", "common_remove_chip"},
    {"Edit_NickName", "common_nickname"},
    {"Edit_NickName_Before", "common_nickname"},
    {"Emoji", "setting_emoji"},
    {"Gold_Transfer", "sub_menu_transfer"},
    {"Gold_Transfer_Before", "sub_menu_transfer"},
    {"Gold_Transfer_NickName_Check", "sub_menu_transfer"},
    {"Hnd_Hst_List", "hh_table_title"},
    {"InBox_Gift_Collect", "inbox_gifts"},
    {"MTT_Registration", "table_register"},
    {"RIT_Buy_Add_Time", "table_notice_twice"},
    {"RIT_CONFIRM", "table_notice_twice"},
    {"RIT_PROPOSE", "table_notice_twice"},
    {"Registration", "table_register"},
    {"RingGame_Table_Move_GS_Info", "table_menu_move"},
    {"SLOT_BUYIN", "slot_add_title"},
    {"SLOT_LEAVE", "exit_game_leave"},
    {"Set_Block", "friend_block"},
    {"Set_Follower", "friend_follow"},
    {"Set_UnFollower", "friend_unfollow"},
    {"Setting_Day_Loss_Limit", "profile_limit_title"},
    {"Straddle", "straddle"},
    {"Straddle_Reserv", "straddle"},
    {"TGM_Addon", "table_add_on"},
    {"TGM_AddonCheck", "table_add_on"},
    {"TGM_Rebuy", "clubgame_rebuy"},
    {"Time_Chip_Use", "use_timechip_popup_title"},
};

// Of "Cmd_P_Buyin_RES" as of "P_Buyin_RES". Nothing where the program had asked, or the text says it anyway.
Words TitleOf(std::string_view reply) {
    // The order matters: "Cmd_" stands in front of "P_", so it has to go first. "Cmd_P_Buyin_RES"
    // becomes "P_Buyin_RES", then "Buyin_RES".
    for (const std::string_view head : {"Cmd_", "P_"})
        if (reply.starts_with(head)) reply.remove_prefix(head.size());
    // Each tail goes once at most, "_RES" first, so "X_INFO_RES" loses both.
    for (const std::string_view tail : {"_RES", "_INFO"})
        if (reply.ends_with(tail)) reply.remove_suffix(tail.size());
    // Compares whole names one by one, so the rows need no order, and "Buyin" doesn't catch
    // "Buyin_Ticket_Check".
    const auto asked = std::ranges::find(kAskedFor, reply, [](const auto& row) { return row.reply; });
    return asked == std::end(kAskedFor) ? Words() : Say(asked->term);
}

// The pointer leads into the table of ErrorRows, which is built once and not changed after, so it
// stays valid. Null means that the code has no row. Should a code have two, the first counts.
const ErrorRow* FindRow(int32 code) {
    const auto row = std::find_if(ErrorRows().begin(), ErrorRows().end(),
                                  [=](const ErrorRow& r) { return r.code == code; });
    return row == ErrorRows().end() ? nullptr : &*row;
}

// Takes its arguments by value and moves them on into the box's request. An empty title or
// `closed` is what callers get by leaving it out.
void Open(Words text, Words title = {}, MessageBox::OnClosed closed = {}) {
    MessageBox::Wanted().Raise({std::move(text), std::move(title), std::move(closed)});
}

// Nothing for codes that aren't shown.
template <class Error>
std::optional<Words> TextOf(Error error, std::string_view server, std::string_view reply) {
    const int32 code = int32(error);
    const std::string name = packets::ToText(error);
    if (const ErrorRow* row = FindRow(code)) {
        // The number goes along with the term of whichever row was found, not just that of -5504.
        if (!row->term.empty()) return Say(row->term, kAccountsOfADevice);
        // An empty term is a decision to stay silent, unlike a missing row, which goes on to the
        // lookups below. The log gets the server, the reply and the code's name instead.
        studio::QNDebug::Log(fmt::format("ShowError {}", server), "[{}] / [{}]", reply, name);
        return std::nullopt;
    }
    // A text under the code's name wins over one under its number. Each is tested before use, so
    // that a missing term leads on to the next and in the end to the default text.
    for (const std::string& term : {name, std::to_string(code)})
        if (TextOfTerm(term)) return Say(term);
    return GetErrorString(code);
}

}  // namespace

const std::vector<ErrorRow>& ErrorRows() {
    // Filled on the first call and then shared. The order of the three loops decides which row
    // FindRow would meet first if a code stood in two lists.
    static const std::vector<ErrorRow> kRows = [] {
        std::vector<ErrorRow> rows;
        for (const int32 code : kByNumber) rows.push_back({code, std::to_string(code)});
        for (const auto& [code, term] : kByTerm) rows.push_back({code, term});
        // The empty term is the mark that TextOf reads as "log only".
        for (const int32 code : kSilent) rows.push_back({code, ""});
        return rows;
    }();
    return kRows;
}

bool ShowError(packets::_e_lcs_err_t error, std::string_view reply, std::string title,
               MessageBox::OnClosed closed) {
    // Success leaves before the sound and the box, so callers can pass every result and go by the
    // answer.
    if (Succeeded(error)) return false;
    // Only the lobby's form plays the sound; the game server's shows its box without one.
    SoundManager::Instance()->PlaySound(kErrorSound);
    auto text = TextOf(error, "LS", reply);
    // The caller's title goes before the one found by the reply. For a silent code no box opens
    // and `closed` is dropped without being called; the false answer is the caller's sign to go on
    // by itself.
    if (text) Open(std::move(*text), title.empty() ? TitleOf(reply) : Words(title), std::move(closed));
    return text.has_value();
}

bool ShowError(packets::_e_gcs_err_t error, std::string_view reply) {
    if (Succeeded(error)) return false;
    auto text = TextOf(error, "GS", reply);
    if (text) Open(std::move(*text), TitleOf(reply));
    return text.has_value();
}

bool ShowErrorWebAPI(int32 error) {
    // There is no test for success: a box opens whatever the number, so call it for failures only.
    Open(Say("redis_error", error));
    return true;
}

// Chooses by `detail` alone. `result` isn't tested for success and shows up only in the last text,
// so this too is for failures only.
bool ShowErrorOrvane(orvane::ResultCode result, int32 detail, std::string_view message) {
    constexpr struct {
        int32 detail;
        const char* term;
    } kTerms[] = {{201000, "signup_error_email"},
                  {201001, "forgot_passowrd_error_id"},
                  {201003, "signup_error_password_confrim"}};
    for (const auto& row : kTerms) {
        if (row.detail != detail) continue;
        Open(Say(row.term));
        return true;
    }
    // Without a term the player sees the raw parts, one to a line: the result's name, the detail's
    // number and the message.
    Open(fmt::format("{}\n{}\n{}\n", packets::ToText(result), detail, message));
    return true;
}

Words GetErrorString(int32 error) { return Say("error_message_default", error); }

}  // namespace app
