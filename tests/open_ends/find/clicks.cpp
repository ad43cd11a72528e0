// Exposed click handlers that no layout calls.
#include <sstream>

#include "engine/base/files.h"
#include "engine/data/text.h"
#include "engine/ui/layout_reader.h"
#include "engine/ui/members.h"
#include "tests/open_ends/find/open_ends.h"

namespace open_ends {
namespace {

namespace fs = std::filesystem;
using engine::ClassInfo;
using engine::LayoutElement;
using engine::Members;

// Takes null, as a name in a layout needn't be that of a class, and a class may have no members to
// expose.
bool Exposes(const ClassInfo* info, const std::string& operation) {
    const Members* members = info ? Members::Of(*info) : nullptr;
    return members && members->FindCall(operation);
}

// "LobbyBase.OnClickMenu", also when asked with a class that only inherits it.
std::string HandlerName(const ClassInfo* info, const std::string& operation) {
    while (Exposes(info->Base(), operation)) info = info->Base();
    // The name is that of the furthest base reached while each base still exposes the operation.
    // Layouts and classes both get their names here, so a handler has one name whichever class it
    // was found through.
    return info->Name() + "." + operation;
}

// Keeps letters, digits, "_" and ":" and splits at the rest: "Menu.OnClickMenu(3)" gives "Menu",
// "OnClickMenu" and "3". Words that are no operation do no harm, since they are looked up later.
std::vector<std::string> WordsOf(std::string text) {
    std::ranges::replace_if(
        text, [](unsigned char c) { return !std::isalnum(c) && c != '_' && c != ':'; }, ' ');
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

struct Calls {
    std::set<std::string> handlers;
    // Operations that nothing in their layout has. They go to whatever the layout is built into.
    std::set<std::string> upwards;

    // Takes above by value, so that what an element adds holds for its children but not for its
    // siblings.
    void Collect(const LayoutElement& element, std::vector<const ClassInfo*> above, bool is_part) {
        for (const std::string& name : WordsOf(element.name + " " + element.Get("class")))
            above.push_back(ClassInfo::Find(name));
        above.insert(above.end(), element.classes.begin(), element.classes.end());
        for (const auto& [key, value] : element.attributes) {
            for (const std::string& word : WordsOf(value)) {
                // Searches from the back, so the nearest element that has the operation gets the
                // call. Words that nobody has are kept only for layouts that aren't parts, since a
                // part is read again within the layout that puts it in.
                const auto owner = std::find_if(above.rbegin(), above.rend(),
                                                [&](const ClassInfo* info) { return Exposes(info, word); });
                if (owner != above.rend())
                    handlers.insert(HandlerName(*owner, word));
                else if (!is_part)
                    upwards.insert(word);
            }
        }
        for (const LayoutElement& child : element.children) Collect(child, above, is_part);
    }
};

Calls CallsOfLayouts() {
    std::map<std::string, fs::path> files;  // by their paths, and by their short names
    const fs::path folder = engine::ContentFolder() / "layouts";
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".xml")
            files[entry.path()] = files[entry.path().stem()] = entry.path();

    std::set<fs::path> parts;  // that other layouts put in
    fs::path reading;
    // Also called for the layout being read itself, which doesn't make it a part; any other file
    // asked for is one.
    const auto find = [&](const std::string& name, std::string&) -> std::optional<std::string> {
        if (!files.contains(name)) return {};
        if (files[name] != reading) parts.insert(files[name]);
        return engine::ReadFile(files[name]);
    };
    std::map<fs::path, LayoutElement> layouts;
    for (const auto& [name, file] : files) {
        // Each file is listed twice, and only the entry under its full path is read.
        if (name != file) continue;
        reading = file;
        if (auto layout = engine::LayoutReader(find).Read(name)) layouts[file] = std::move(*layout);
    }
    Calls calls;
    // A second loop, because parts is complete only when all layouts have been read.
    for (const auto& [file, layout] : layouts)
        calls.Collect(layout, {ClassInfo::Find(file.stem().string())}, parts.contains(file));
    return calls;
}

}  // namespace

std::set<End> FindUnboundClicks() {
    const Calls calls = CallsOfLayouts();
    std::set<End> ends;
    for (const ClassInfo* info : ClassInfo::All()) {
        const Members* members = Members::Of(*info);
        if (!members) continue;
        for (const Members::Call& call : members->calls) {
            if (engine::FoldCase(call.name).find("click") == std::string::npos) continue;
            const std::string name = HandlerName(info, call.name);
            // An operation left over in some layout counts as called for each class that has it,
            // since its receiver isn't known.
            if (!calls.handlers.contains(name) && !calls.upwards.contains(call.name))
                ends.insert({"click", name});
        }
    }
    return ends;
}

}  // namespace open_ends
