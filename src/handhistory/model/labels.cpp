/*
 * Picks one user's label digit and two-letter nation out of a text that holds such entries for
 * several users.
 */
#include "handhistory/model/labels.h"

namespace handhistory {
namespace {

bool IsLetter(char letter) { return (letter | 0x20) >= 'a' && (letter | 0x20) <= 'z'; }
bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

// What follows the key of that user's own entry: "12:" also stands inside "312:", and "3:" is a label too.
std::string_view LabelEntryOf(std::string_view entries, packets::int64 user_no) {
    const std::string key = std::to_string(user_no) + ':';
    size_t at = entries.find(key);
    // For user 3 in "177:3:KR", the "3:" at index 4 follows a colon and is passed over; going on
    // from `at + 1` still finds a later entry.
    while (at != entries.npos && at > 0 && (IsDigit(entries[at - 1]) || entries[at - 1] == ':'))
        at = entries.find(key, at + 1);
    return at == entries.npos ? "" : entries.substr(at + key.size());
}

}  // namespace

void ReadLabel(std::string_view entries, packets::int64 user_no, packets::_e_client_label& label,
               std::string& nation) {
    std::string_view entry = LabelEntryOf(entries, user_no);
    // Only one digit is taken, so "3:KR" leaves ":KR" for the nation test; an entry without a
    // digit can still give a nation.
    if (!entry.empty() && IsDigit(entry[0])) {
        label = packets::_e_client_label(entry[0] - '0');
        entry.remove_prefix(1);
    }
    if (entry.size() >= 3 && entry[0] == ':' && IsLetter(entry[1]) && IsLetter(entry[2]))
        nation = entry.substr(1, 2);
}

}  // namespace handhistory
