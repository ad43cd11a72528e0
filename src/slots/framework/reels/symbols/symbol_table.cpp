/*
 * Reads a machine's symbols from XML into kinds that are shared and no longer changed. Load finds
 * the file and hands out one table to all who use the same machine, and Parse has ReadKind fill a
 * kind from each symbol element. A kind starts with the usual visuals, which its look elements
 * then replace by way of ReadLook and AddLook. Bad input is logged or passed over and leaves
 * defaults or an empty table, so callers get a usable table in any case.
 */
#include "slots/framework/reels/symbols/symbol_table.h"

#include "engine/base/files.h"
#include "engine/data/text.h"
#include "engine/data/xml.h"
#include "engine/draw/styles.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {
namespace {

using engine::Color;

// A letter keeps its colour in all machines, unless the table says another.
Color ColorOfLetter(const std::string& letter) {
    // The whole text is compared: "10" has a colour of its own, while letters not listed here
    // share the pale one.
    static const std::map<std::string, Color> colors{
        {"A", {226, 92, 84}},   {"K", {84, 150, 214}}, {"Q", {160, 118, 224}}, {"J", {72, 178, 116}},
        {"10", {216, 164, 74}}, {"9", {84, 186, 190}}, {"7", {217, 54, 46}}};
    const auto found = colors.find(letter);
    return found == colors.end() ? Color{243, 238, 226} : found->second;
}

SymbolVisualGroup Posing(SymbolVisualType type, SymbolPose pose) {
    SymbolVisualElement element;
    element.pose = pose;
    // SymbolFace draws these two larger than their cell, up to 1.06 and nearly 1.5 times, so they
    // ask for another place in the sorting order.
    element.changeSortingOrder = pose == SymbolPose::Lit || pose == SymbolPose::Vanish;
    element.sortingOrder = 1;
    return {type, {element}};
}

// What every symbol can show without a word in its table.
std::vector<SymbolVisualGroup> UsualVisuals(bool special) {
    using Type = SymbolVisualType;
    // Types that are missing here, such as Wild, Multiply, Extra and Etc1 to Etc8, have no visual
    // until a look in the table gives them one.
    return {Posing(Type::Idle, SymbolPose::Plain),
            Posing(Type::Hit, SymbolPose::Lit),
            Posing(Type::Disable, SymbolPose::Dim),
            Posing(Type::Spin, SymbolPose::Plain),
            Posing(Type::Appear, special ? SymbolPose::Land : SymbolPose::Plain),
            Posing(Type::Stop, SymbolPose::Plain),
            Posing(Type::Sticky, SymbolPose::Held),
            Posing(Type::Jackpot, SymbolPose::Lit),
            Posing(Type::Etc9, SymbolPose::Vanish)};
}

// Leaves `value` as it was when the attribute is missing or names no member, so the default set by
// the caller stands. Upper and lower case don't matter.
template <class Enum>
void ReadName(pugi::xml_attribute text, Enum& value, std::string_view source) {
    if (!text) return;
    if (const auto read = packets::FromText<Enum>(text.value(), packets::LetterCase::kIgnored))
        value = *read;
    else
        engine::LogError("{}: \"{}\" is none of {}", source, text.value(), MembersText(value));
}

SymbolVisualElement ReadElement(pugi::xml_node node, std::string_view source) {
    SymbolVisualElement element;
    ReadName(node.attribute("kind"), element.currentType, source);
    ReadName(node.attribute("pose"), element.pose, source);
    element.target = node.attribute("target").as_string();
    element.clip = node.attribute("clip").as_string();
    element.loop = node.attribute("loop").as_bool();
    element.addAnimation = node.attribute("add").as_bool();
    element.timeScale = node.attribute("speed").as_float(1);
    // Writing the attribute matters besides its number: even order="0" turns changeSortingOrder on
    // below.
    element.sortingOrder = node.attribute("order").as_int(1);
    element.unclipped = node.attribute("unclipped").as_bool();
    // What reaches over its neighbours must lie before them.
    element.changeSortingOrder = element.unclipped || !node.attribute("order").empty();
    return element;
}

// One more look of its type, in place of the usual one.
void AddLook(SymbolVisualType type, const SymbolVisualElement& element, bool overlap, SymbolKind& kind,
             std::vector<SymbolVisualType>& own) {
    const auto group = std::find_if(kind.visuals.begin(), kind.visuals.end(),
                                    [&](const SymbolVisualGroup& g) { return g.visualType == type; });
    // `own` lists the types that this symbol's looks have already set. The first look for a type
    // throws out the usual visual and later ones are added to it: two Hit looks leave two
    // elements, and the usual Lit pose is gone.
    const bool first = std::find(own.begin(), own.end(), type) == own.end();
    if (group == kind.visuals.end()) {
        kind.visuals.push_back({type, {element}, overlap});
    } else {
        if (first) group->elements.clear();
        group->elements.push_back(element);
        // One look that asks for overlap is enough for the whole group.
        group->overlap = group->overlap || overlap;
    }
    if (first) own.push_back(type);
}

// <look type="Hit" kind="Spine" target="horse" clip="gallop" loop="true"/>, or for several types at once:
// <look type="Etc1,Etc2"/>
void ReadLook(pugi::xml_node node, SymbolKind& kind, std::vector<SymbolVisualType>& own,
              std::string_view source) {
    std::vector<SymbolVisualType> types;
    // A look without a type is meant for Idle. If the list can't be parsed, the whole look is
    // dropped, and the usual visuals stay.
    if (!engine::ParseSetting(node.attribute("type").as_string("Idle"), types))
        engine::LogError("{}: \"{}\" are no looks", source, node.attribute("type").value());
    else
        for (const SymbolVisualType type : types)
            AddLook(type, ReadElement(node, source), node.attribute("overlap").as_bool(), kind, own);
}

std::shared_ptr<const SymbolKind> ReadKind(pugi::xml_node node, std::string_view source) {
    auto kind = std::make_shared<SymbolKind>();
    // The order matters: the first id names the template in SymbolPool and the sprites in
    // SymbolPicture.
    kind->ids = SplitIds(node.attribute("id").as_string());
    const std::pair<const char*, std::string*> texts[] = {{"picture", &kind->picture},
                                                          {"letter", &kind->letter},
                                                          {"word", &kind->word},
                                                          {"plate", &kind->plate},
                                                          {"layout", &kind->layout}};
    for (const auto& [name, text] : texts) *text = node.attribute(name).as_string();
    const std::pair<const char*, bool*> flags[] = {
        {"coin", &kind->coin},         {"wild", &kind->wild},   {"scatter", &kind->scatter},
        {"bonus", &kind->bonus},       {"link", &kind->link},   {"jackpot", &kind->jackpot},
        {"multiply", &kind->multiply}, {"extra", &kind->extra}, {"blank", &kind->blank}};
    for (const auto& [name, flag] : flags) *flag = node.attribute(name).as_bool();
    // Zero or less counts as 1, since SymbolFace multiplies the cell by these numbers, and zero
    // would leave it no area.
    kind->rows = std::max(node.attribute("rows").as_int(1), 1);
    kind->columns = std::max(node.attribute("columns").as_int(1), 1);
    kind->scale = node.attribute("scale").as_float(1);
    // Not raised to 1 like the rows: with pool="0" none are made ahead, and the first is made when
    // a reel asks.
    kind->pool = node.attribute("pool").as_int(5);
    kind->color = node.attribute("color") ? engine::Styles::Color(node.attribute("color").value())
                                          : ColorOfLetter(kind->letter);
    // Comes after the flags, so that Special() sees a filled kind, and before the looks, which
    // replace entries of this list.
    kind->visuals = UsualVisuals(kind->Special());
    std::vector<SymbolVisualType> own;
    for (const pugi::xml_node look : node.children("look")) ReadLook(look, *kind, own, source);
    return kind;
}

}  // namespace

std::shared_ptr<const SymbolTable> SymbolTable::Load(const std::string& machine) {
    // The name comes from our own layouts; still, it stays a plain one.
    const bool plain = !machine.empty() && machine.find_first_of("/\\.") == std::string::npos;
    const std::filesystem::path file = engine::ContentFolder() / "slots" / (machine + ".xml");
    // Weak pointers, so a table lives only as long as someone holds it. A changed file is thus
    // read only after the last holder has let go.
    static std::map<std::filesystem::path, std::weak_ptr<const SymbolTable>> tables;  // those in use
    std::weak_ptr<const SymbolTable>& known = tables[file];
    if (const auto table = known.lock()) return table;
    const std::optional<std::string> text = plain ? engine::ReadFile(file) : std::nullopt;
    if (!text) engine::LogError("There is no symbol table for the machine \"{}\"", machine);
    // A missing file gives an empty table, with which SymbolPool shows the question mark for every
    // id. It is remembered like a real one, so the error isn't logged again while somebody holds
    // it.
    const auto table = text ? Parse(*text, file.filename().string()) : std::make_shared<const SymbolTable>();
    known = table;
    return table;
}

std::shared_ptr<const SymbolTable> SymbolTable::Parse(std::string_view xml, std::string_view source) {
    auto table = std::make_shared<SymbolTable>();
    pugi::xml_document document;
    if (!engine::ParseXml(document, xml, source)) return table;
    for (const pugi::xml_node node : engine::FindElement(document, "symbols").children("symbol")) {
        auto kind = ReadKind(node, source);
        // Kinds without an id are left out, so each kind in a table has at least one. SymbolPool
        // and SymbolPicture rely on this when they call ids.front().
        if (kind->ids.empty())
            engine::LogError("{}: a symbol has no id", source);
        else
            table->kinds.push_back(std::move(kind));
    }
    return table;
}

std::shared_ptr<const SymbolKind> SymbolTable::Find(const std::string& id) const {
    // Goes through the kinds in the order of the file: if two list the same id, the first wins.
    for (const auto& kind : kinds)
        if (std::find(kind->ids.begin(), kind->ids.end(), id) != kind->ids.end()) return kind;
    return nullptr;
}

const std::shared_ptr<const SymbolKind>& SymbolTable::Unknown() {
    // Made at the first call and kept to the end of the program, so the returned reference stays
    // valid and all tables share this one kind.
    static const auto unknown = [] {
        auto kind = std::make_shared<SymbolKind>();
        kind->ids = {"?"};
        kind->letter = "?";
        kind->color = {243, 238, 226};
        kind->visuals = UsualVisuals(false);
        return std::shared_ptr<const SymbolKind>(std::move(kind));
    }();
    return unknown;
}

}  // namespace slots
