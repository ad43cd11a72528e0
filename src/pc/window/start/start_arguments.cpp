/*
 * Turns the settings of a PC process into command line words and back. One table, KeysOf, pairs
 * each key with the field for its value, and both directions use it, so that a key is spelt in one
 * place. Write puts the passed-on options first, then the role's word with the window's key, then
 * the pairs meant for that role. Read starts from the defaults, takes the pairs in whatever order
 * they come, and refuses a window without a readable key or a usable port.
 */
#include "pc/window/start/start_arguments.h"

#include <variant>

#include "engine/data/numbers.h"

namespace pc {
namespace {

using Role = app::MultiClientType;

struct RoleWord {
    std::string_view word;
    Role role;
    bool horizontal = false;
};
// The longer word first: an argument need only contain one.
constexpr RoleWord kRoleWords[] = {{"PCTableHorizontal", Role::Table, true},
                                   {"PCTable", Role::Table},
                                   {"PCSlot", Role::Slot},
                                   {"PCPopup", Role::Popup}};

// One bit for a role, so that a row of the table can name several roles at once.
constexpr unsigned Of(Role role) { return 1u << int(role); }
constexpr unsigned kWindows = Of(Role::Table) | Of(Role::Popup) | Of(Role::Slot);

struct NamedValue {
    std::string_view name;
    std::variant<int32_t*, int64_t*, bool*, std::string*> value;
    // The roles for which Write puts the key out. 0, as with the launcher's values, means that
    // only Read knows the key.
    unsigned written_for = 0;
};

// The rows point into start, so it must outlive them and stay where it is. Read takes the first
// row whose name the argument contains, so a new name must contain neither an earlier one nor a
// role's word.
std::vector<NamedValue> KeysOf(StartArguments& start) {
    return {{"-screen-width", &start.size.width, kWindows},
            {"-screen-height", &start.size.height, kWindows},
            {"Port", &start.port, kWindows},
            {"posX", &start.position.X, Of(Role::Table)},
            {"posY", &start.position.Y, Of(Role::Table)},
            {"OwnPlace", &start.isOwnPlace, Of(Role::Table)},
            {"TableGCKey", &start.tableGCKey, Of(Role::Popup) | Of(Role::Slot)},
            {"PopupType", &start.popupType, Of(Role::Popup)},
            {"SlotId", &start.slotId, Of(Role::Slot)},
            {"SlotTitle", &start.slotTitle, Of(Role::Slot)},
            {"ChristmasSkin", &start.isChristmasSkin, Of(Role::Slot)},
            {"SlotVertical", &start.slotVertical, Of(Role::Slot)},
            {"LoginType", &start.loginType},
            {"LoginID", &start.loginID},
            {"PlayfabID", &start.playfabID},
            {"SessionTicket", &start.sessionTicket},
            {"AccessToken", &start.accessToken},
            {"AuthResult", &start.authResult}};
}

std::string Print(const std::string& text) { return text; }
std::string Print(bool flag) { return flag ? "True" : "False"; }
std::string Print(std::integral auto number) { return std::to_string(number); }

void Parse(const std::string& text, std::string& value) { value = text; }
// A bool is an integral type too, but this plain overload is preferred to the template below.
// "True", as Print writes it, becomes "true" and sets the flag; "1" leaves the flag as it was.
void Parse(std::string text, bool& flag) {
    for (char& letter : text) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    if (text == "true" || text == "false") flag = text == "true";
}
template <std::integral Number>
void Parse(const std::string& text, Number& number) {
    // Unreadable text keeps the value that is already there: the default, or that of an earlier
    // argument with the same key.
    number = engine::ReadNumber<Number>(text).value_or(number);
}

bool Contains(const std::string& argument, std::string_view word) {
    return argument.find(word) != std::string::npos;
}

}  // namespace

std::vector<std::string> StartArguments::Write() const {
    std::vector<std::string> arguments = passedOn;
    const auto word = std::ranges::find_if(kRoleWords, [&](const RoleWord& row) {
        // An upright table skips the first row and finds "PCTable"; a horizontal one stops at the
        // first.
        return row.role == role && (isHorizontal || !row.horizontal);
    });
    // The lobby has no word, so it gets nothing but the passed-on options.
    if (word == std::end(kRoleWords)) return arguments;
    arguments.insert(arguments.end(), {std::string(word->word), Print(gcKey)});
    // KeysOf wants fields that can be written to, and this method is const, hence the copy.
    StartArguments values = *this;
    for (const NamedValue& key : KeysOf(values)) {
        if (!(key.written_for & Of(role))) continue;
        arguments.emplace_back(key.name);
        arguments.push_back(std::visit([](const auto* value) { return Print(*value); }, key.value));
    }
    return arguments;
}

// A value is never taken for a key: a machine's title comes from the server, and a token can hold any word.
StartArguments StartArguments::Read(std::span<const std::string> arguments) {
    StartArguments start;
    const std::vector<NamedValue> keys = KeysOf(start);
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& argument = arguments[i];
        const auto word = std::ranges::find_if(
            kRoleWords, [&](const RoleWord& row) { return Contains(argument, row.word); });
        const auto key =
            std::ranges::find_if(keys, [&](const NamedValue& row) { return Contains(argument, row.name); });
        const bool has_value = i + 1 < arguments.size();
        if (word != std::end(kRoleWords)) {
            start.role = word->role;
            start.isHorizontal = word->horizontal;
            // ++i uses up the next argument: "PCTable", "3" gives the key 3, and the loop goes on
            // after the 3.
            const auto gc_key = has_value ? engine::ReadNumber<int64_t>(arguments[++i]) : std::nullopt;
            if (!gc_key) throw std::runtime_error("a window needs its key");
            start.gcKey = *gc_key;
        } else if (key != keys.end() && has_value) {
            std::visit([&text = arguments[++i]](auto* value) { Parse(text, *value); }, key->value);
        }
    }
    // The port is still 0 if it was absent or unreadable, so both cases end here.
    if (start.role != Role::Lobby && (start.port < 1 || start.port > UINT16_MAX))
        throw std::runtime_error("a window needs the lobby's port");
    // Write gives a table no "TableGCKey", since its own key is the same number.
    if (start.role == Role::Table) start.tableGCKey = start.gcKey;
    return start;
}

}  // namespace pc
