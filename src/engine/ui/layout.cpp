/*
 * Finds the layout for a name, makes a plan from it once and builds objects from that plan as
 * often as asked. The parent decides which of two sets of plans is used; a plan not yet there is
 * read from the indexed XML files, or made from the class itself. The index, the plans and the
 * list of unbound members live in one store for the whole program. A change of the variant or the
 * folders has to end in Forget, because the readers and plans at hand still follow the old choice.
 */
#include "engine/ui/layout.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "engine/data/text.h"
#include "engine/ui/automatic_layout.h"
#include "engine/ui/layout_plan.h"
#include "engine/ui/plain_layouts.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view kPcFolder = "pc";

// Each file by its path in the folder, and by its short name. That belongs to the file in no subfolder, or
// else to the first in the alphabet, and to one of the PC only where a phone has none.
std::map<std::string, fs::path> NamesOf(const std::set<fs::path>& paths, const fs::path& folder) {
    std::map<std::string, fs::path> names, of_phone, of_pc;
    for (const fs::path& path : paths) {
        const fs::path name = path.lexically_relative(folder).replace_extension();
        names[name.generic_string()] = path;
        (*name.begin() == kPcFolder ? of_pc : of_phone).try_emplace(name.filename().string(), path);
    }
    // This gives pc/lobby/Row.xml the name pc/Row as well, which is what a reader with the variant
    // pc asks for. A file at pc/Row.xml already has that name and keeps it.
    for (const auto& [name, path] : of_pc) names.try_emplace(fmt::format("{}/{}", kPcFolder, name), path);
    // merge leaves out names that are taken, so the order decides: paths in the folder first, then
    // the short names of the phone, then those of the PC.
    names.merge(of_phone);
    names.merge(of_pc);
    return names;
}

class Store {
public:
    static Store& Get() {
        static Store store;
        return store;
    }

    // What is built with the variant's layouts, or without them.
    struct Kit {
        std::unordered_map<std::string, std::shared_ptr<LayoutPlan>> plans;
        std::unique_ptr<LayoutReader> reader;
    };
    Kit& KitFor(const Object& parent) {
        return variant_.empty() || !parent.GetAbove<PlainLayouts>() ? own_ : plain_;
    }
    Kit& Own() { return own_; }

    LayoutPlan* Find(const std::string& name, Kit& kit) {
        // The empty entry is also the memory of a failure: a name for which nothing is found stays
        // null and isn't looked for again until Forget.
        auto [entry, added] = kit.plans.try_emplace(name);
        if (!added) return entry->second.get();
        // A class has several names, but one layout.
        const ClassInfo* const info = ClassInfo::Find(name);
        if (info && info->FullName() != name) {
            // This call may add entries and rehash the map, so `entry` must not be used after it
            // and the names are looked up anew. Both names then share one plan, or one null.
            Find(info->FullName(), kit);
            return (kit.plans[name] = kit.plans[info->FullName()]).get();
        }
        return (kit.plans[name] = Load(name, info, *kit.reader)).get();
    }

    // In place of a layout that can't be used.
    LayoutPlan* MakeAutomatic(const std::string& name, Kit& kit) {
        const ClassInfo* info = ClassInfo::Find(name);
        if (!info || info->IsAbstract()) return nullptr;
        // Replaces the plan under this name only, and later builds of the name start with the new
        // one. The pointer that Find gave may be dead after this, so the caller goes on with the
        // one returned here.
        return (kit.plans[name] = std::make_shared<LayoutPlan>(info->Name(), AutomaticLayout(*info))).get();
    }

    const std::map<std::string, fs::path, std::less<>>& Files() {
        if (!files_.empty()) return files_;
        // Goes from the last folder to the first, so that a folder nearer the front overwrites
        // equal names; AddFolder puts new ones in front. Thanks to the error code, a folder that
        // can't be opened counts as empty.
        for (auto folder = folders_.rbegin(); folder != folders_.rend(); ++folder) {
            std::error_code error;
            std::set<fs::path> paths;
            for (const auto& entry : fs::recursive_directory_iterator(*folder, error))
                if (entry.path().extension() == ".xml") paths.insert(entry.path());
            for (const auto& [name, path] : NamesOf(paths, *folder)) files_[name] = path;
        }
        return files_;
    }

    std::vector<fs::path> folders_{ContentFolder() / "layouts"};
    std::string variant_;
    std::vector<Layouts::Unbound> unbound_;

    void Forget() {
        files_.clear();
        unbound_.clear();
        own_ = {{}, MakeReader(variant_)};
        plain_ = {{}, MakeReader("")};
    }

private:
    std::unique_ptr<LayoutReader> MakeReader(const std::string& variant) {
        return std::make_unique<LayoutReader>([this, variant](const std::string& name, std::string& file) {
            const auto& files = Files();
            // With the variant pc, Row is looked for as pc/Row first. Without a variant this asks
            // for "/Row", which no relative path in the index matches, and the next line finds the
            // plain name.
            auto found = files.find(variant + "/" + name);
            if (found == files.end()) found = files.find(name);
            if (found == files.end()) return std::optional<std::string>();
            file = found->second.filename().string();
            return ReadFile(found->second);
        });
    }

    std::shared_ptr<LayoutPlan> Load(const std::string& name, const ClassInfo* info, LayoutReader& reader) {
        // "engine::BuyInPopup" is drawn in BuyInPopup.xml, or in engine/BuyInPopup.xml where another class
        // has the same name.
        std::string file = name;
        for (size_t colons; (colons = file.find("::")) != file.npos;) file.replace(colons, 2, "/");
        std::optional<LayoutElement> element = reader.Read(file);
        if (!element && info && ClassInfo::Find(info->Name())) element = reader.Read(info->Name());
        const bool can_be_shown = info && !info->IsAbstract();
        if (!element && !can_be_shown) return nullptr;
        if (!element) element = AutomaticLayout(*info);

        // A layout of a class's name belongs to that class.
        if (can_be_shown) element->classes.push_back(info);
        auto plan = std::make_shared<LayoutPlan>(info ? info->Name() : name, *element);
        unbound_.insert(unbound_.end(), plan->unbound.begin(), plan->unbound.end());
        return plan;
    }

    std::map<std::string, fs::path, std::less<>> files_;
    Kit own_{{}, MakeReader("")}, plain_{{}, MakeReader("")};
};

// The number of letters to change, add or leave out.
size_t Distance(const std::u32string& a, const std::u32string& b) {
    // row[j] is the distance from the letters of a taken so far to the first j letters of b. One
    // row is enough because `corner` keeps the value diagonally before it, which would be
    // overwritten. From "ab" to "b" the row goes from 0 1 to 1 1 and then to 2 1, so the answer is
    // 1.
    std::vector<size_t> row(b.size() + 1);
    for (size_t j = 0; j < row.size(); ++j) row[j] = j;
    for (size_t i = 1; i <= a.size(); ++i) {
        size_t corner = std::exchange(row[0], i);
        for (size_t j = 1; j <= b.size(); ++j) {
            const size_t changed = corner + (a[i - 1] != b[j - 1]);
            corner = std::exchange(row[j], std::min({changed, row[j] + 1, row[j - 1] + 1}));
        }
    }
    return row.back();
}

}  // namespace

Ref<Object> Layouts::Build(std::string_view name, Object& parent, bool active) {
    Store& store = Store::Get();
    const std::string key(name);
    Store::Kit& kit = store.KitFor(parent);
    LayoutPlan* plan = store.Find(key, kit);
    if (!plan) {
        std::string nearest;
        for (const std::string& other : Nearest(name)) nearest += (nearest.empty() ? "" : ", ") + other;
        LogError("There is no layout or component {}. Near are {}", name, nearest);
        return {};
    }
    Object* built = plan->Build(parent);
    // A plan gives null when nothing calls an operation that the code waits for. The automatic
    // plan then gets one try; if there is none, plan is null and the next line stops at `built`
    // before using it.
    if (!built && (plan = store.MakeAutomatic(key, kit))) built = plan->Build(parent);
    if (built && active && plan->StartsActive()) built->SetActive(true);
    return built;
}

void Layouts::BuildLater(std::string name, Object& parent, std::function<void(Ref<Object>)> done) {
    PostToMain([name = std::move(name), parent = Ref<Object>(parent), done = std::move(done)] {
        const Ref<Object> built = parent ? Build(name, *parent) : Ref<Object>();
        if (done) done(built);
    });
}

bool Layouts::Exists(std::string_view name) {
    Store& store = Store::Get();
    return store.Find(std::string(name), store.Own()) != nullptr;
}

std::vector<std::string> Layouts::Names() {
    std::set<std::string> names;
    for (const auto& [name, file] : Store::Get().Files()) names.insert(name);
    for (const ClassInfo* info : ClassInfo::All())
        if (!info->IsAbstract()) names.insert(info->Name());
    return {names.begin(), names.end()};
}

std::vector<std::string> Layouts::Nearest(std::string_view name, size_t count) {
    const std::u32string wanted = Characters(FoldCase(name));
    std::vector<std::pair<size_t, std::string>> ranked;
    for (std::string& other : Names()) {
        const std::u32string folded = Characters(FoldCase(other));
        // A name that is a part of the other one is nearer than its letters tell.
        const bool part = wanted.size() > 2 && folded.find(wanted) != folded.npos;
        // A part counts as one change: "row" in "friendrow" would otherwise be six letters away.
        // Equal ranks are ordered by name, since the pairs are compared as a whole.
        ranked.emplace_back(part ? 1 : Distance(wanted, folded), std::move(other));
    }
    count = std::min(count, ranked.size());
    std::partial_sort(ranked.begin(), ranked.begin() + static_cast<ptrdiff_t>(count), ranked.end());
    std::vector<std::string> nearest;
    for (size_t i = 0; i < count; ++i) nearest.push_back(std::move(ranked[i].second));
    return nearest;
}

const std::vector<Layouts::Unbound>& Layouts::LeftUnbound() { return Store::Get().unbound_; }

void Layouts::SetVariant(std::string folder) {
    Store::Get().variant_ = std::move(folder);
    Forget();
}

void Layouts::AddFolder(const std::filesystem::path& folder) {
    Store::Get().folders_.insert(Store::Get().folders_.begin(), folder);
    Forget();
}

void Layouts::Forget() { Store::Get().Forget(); }

}  // namespace engine
