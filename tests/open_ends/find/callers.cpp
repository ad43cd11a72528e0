// Popups that nothing opens, and requests that nothing sends: worked out from the client's sources. Samples
// and the developers' tools don't count, since no player gets there.
#include <unordered_map>

#include "engine/base/files.h"
#include "net/session/request_rule.h"
#include "tests/open_ends/find/open_ends.h"

namespace open_ends {
namespace {

bool IsOfName(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

// Without comments, which name much that they don't use.
std::string CallersText() {
    constexpr std::string_view kOthers[] = {"/net/packets/", "/net/session/requests/", "/devtools/",
                                            "samples"};
    return SourcesText([&](const std::string& file) {
        return std::ranges::none_of(kOthers, [&](auto part) { return file.find(part) != file.npos; });
    });
}

// Where each name ends, wherever it stands.
using Places = std::unordered_map<std::string_view, std::vector<size_t>>;
Places PlacesOfNames(std::string_view text) {
    Places places;
    for (size_t begin = 0, end; begin < text.size(); begin = end + 1) {
        for (end = begin; end < text.size() && IsOfName(text[end]);) ++end;
        if (end > begin) places[text.substr(begin, end - begin)].push_back(end);
    }
    return places;
}

// Reads a text from a place towards its begin.
class Backwards {
public:
    Backwards(std::string_view text, size_t from) : rest_(text.substr(0, from)) {}

    char Sign() {
        SkipBlanks();
        const char sign = rest_.back();
        rest_.remove_suffix(1);
        return sign;
    }
    std::string_view Name() {
        SkipBlanks();
        size_t begin = rest_.size();
        while (begin > 0 && IsOfName(rest_[begin - 1])) --begin;
        const std::string_view name = rest_.substr(begin);
        rest_.remove_suffix(name.size());
        while (rest_.ends_with("::")) {  // the name's spaces
            rest_.remove_suffix(2);
            while (IsOfName(rest_.back())) rest_.remove_suffix(1);
        }
        return name;
    }

private:
    void SkipBlanks() {
        while (std::isspace(static_cast<unsigned char>(rest_.back()))) rest_.remove_suffix(1);
    }
    std::string_view rest_;
};

// What opens the kind of popup whose name ends here: ShowMap in "const Opener ShowMap{PopupType::Map, ...",
// or OpenPopup in "OpenPopup(PopupType::Map, ...". Empty where it is named for something else.
std::string_view OpenerBefore(std::string_view text, size_t end) {
    Backwards before(text, end);
    before.Name();
    const char bracket = before.Sign();
    if (bracket != '(' && bracket != '{') return {};
    const std::string_view name = before.Name();
    const bool makes_opener = name.ends_with("Opener");
    if (bracket == '(')
        return makes_opener || name.starts_with("Open") || name.starts_with("Show") ? name : "";
    // One of several ways to open it stands in a list: "Openers ShowMap{Opener{PopupType::Map, ...".
    return makes_opener && before.Sign() == '{' ? before.Name() : name;
}

// Kinds beside the common ones are constants of a single file.
bool IsKind(std::string_view text, size_t begin) {
    return text[begin] == 'k' || text.substr(0, begin).ends_with("PopupType::");
}

void FindUnopenedPopups(std::string_view text, const Places& places, std::set<End>& ends) {
    // "const PopupKind Map{61, "LobbyMap"};"
    for (const size_t declaration : places.at("PopupKind")) {
        const size_t begin = declaration + 1, end = text.find('{', begin);
        const std::string_view kind = text.substr(begin, end - begin);
        if (kind.empty() || !std::ranges::all_of(kind, IsOfName) || kind == "Unknown") continue;
        const bool is_opened = std::ranges::any_of(places.at(kind), [&](size_t use) {
            if (!IsKind(text, use - kind.size())) return false;
            const auto opener = places.find(OpenerBefore(text, use));
            return opener != places.end() && opener->second.size() > 1;  // and not only its declaration
        });
        const size_t name = text.find('"', end) + 1;
        if (!is_opened) ends.insert({"popup", std::string(text.substr(name, text.find('"', name) - name))});
    }
}

}  // namespace

std::set<End> FindUncalled() {
    const std::string text = CallersText();
    const Places places = PlacesOfNames(text);
    std::set<End> ends;
    FindUnopenedPopups(text, places, ends);
    for (const session::RequestRule& rule : session::AllRequestRules())
        if (!places.contains(rule.PacketName())) ends.insert({"request", rule.PacketName()});
    return ends;
}

}  // namespace open_ends
