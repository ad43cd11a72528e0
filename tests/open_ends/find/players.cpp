// Which managers keep what they know when the player goes: worked out from their sources.
#include "tests/open_ends/find/open_ends.h"

namespace open_ends {
namespace {

// Of a function that stands in its .cpp, or in the class of one that has no header.
bool Listens(const std::string& sources, const std::string& manager) {
    size_t start = sources.find("void " + manager + "::OnCreated() {");
    std::string_view end = "\n}\n";
    if (start == sources.npos) {
        start = sources.find("class " + manager + " :");
        end = "\n};\n";
    }
    return std::string_view(sources)
               .substr(start, sources.find(end, start) - start)
               .find("PlayerGone.Add(") != std::string_view::npos;
}

}  // namespace

std::set<End> FindKeepersOfPlayers() {
    std::set<End> keepers;
    const std::string sources = SourcesText([](const std::string&) { return true; });
    constexpr std::string_view kBase = "QNMonoSingleton<";
    for (size_t at = sources.find(kBase); at != sources.npos; at = sources.find(kBase, at + 1)) {
        const size_t name = at + kBase.size();
        const std::string manager = sources.substr(name, sources.find('>', name) - name);
        const size_t line = sources.rfind('\n', at);
        if (sources.compare(line + 1, manager.size() + 8, "class " + manager + " :") == 0 &&
            !Listens(sources, manager))
            keepers.insert({"player", manager});
    }
    return keepers;
}

}  // namespace open_ends
