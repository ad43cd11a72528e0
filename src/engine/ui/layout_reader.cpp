/*
 * Turns layout XML into a tree of LayoutElements in which an element named like a layout gives way
 * to a filled copy of that layout. Load parses a layout once for each name and keeps it with its
 * placeholders. Read copies it, fills in the default parameters and starts Expand, which puts the
 * parts in from the inside out and then expands each part in turn. The names of the layouts around
 * an element travel along in `inside`, so that a layout containing itself comes to an end.
 */
#include "engine/ui/layout_reader.h"

#include "engine/core/expose.h"
#include "engine/data/xml.h"

namespace engine {
namespace {

using Values = std::map<std::string, std::string, std::less<>>;

class Lines {
public:
    explicit Lines(std::string_view text) {
        for (size_t i = 0; i < text.size(); ++i)
            if (text[i] == '\n') ends_.push_back(static_cast<ptrdiff_t>(i));
    }
    int Of(ptrdiff_t offset) const {
        return static_cast<int>(std::lower_bound(ends_.begin(), ends_.end(), offset) - ends_.begin()) + 1;
    }

private:
    std::vector<ptrdiff_t> ends_;
};

LayoutElement Convert(const pugi::xml_node& node, const Lines& lines,
                      const std::shared_ptr<const std::string>& file) {
    LayoutElement element;
    element.name = node.name();
    element.file = file;
    element.line = lines.Of(node.offset_debug());
    for (const pugi::xml_attribute& attribute : node.attributes())
        element.attributes.emplace_back(attribute.name(), attribute.value());
    for (const pugi::xml_node& child : node.children())
        if (child.type() == pugi::node_element) element.children.push_back(Convert(child, lines, file));
    return element;
}

// Puts values in the place of "{name}". What then is empty counts as not written.
bool Fill(std::string& text, const Values& values) {
    bool filled = false;
    for (size_t open = text.find('{'); open != text.npos; open = text.find('{', open)) {
        const size_t close = text.find('}', open);
        if (close == text.npos) break;
        const auto value = values.find(std::string_view(text).substr(open + 1, close - open - 1));
        if (value == values.end()) {
            // An unknown name stays as written, braces included, and the search goes on behind it.
            open = close;
            continue;
        }
        text.replace(open, close - open + 1, value->second);
        // Skips the inserted value, so that braces in it are not filled in turn.
        open += value->second.size();
        filled = true;
    }
    // An attribute written as "" stays, while one written as "{icon}" is dropped when icon is
    // empty.
    return !filled || !text.empty();
}

void FillAll(LayoutElement& element, const Values& values) {
    std::erase_if(element.attributes, [&](auto& attribute) { return !Fill(attribute.second, values); });
    // Judges the condition on a copy and leaves filling to the loop below. With if="{icon}" a
    // child goes when icon is empty, but stays when icon is no parameter, because the braces then
    // remain.
    std::erase_if(element.children, [&](LayoutElement& child) {
        const std::string* condition = child.Find("if");
        if (!condition) return false;
        std::string filled = *condition;
        Fill(filled, values);
        return filled.empty();
    });
    for (LayoutElement& child : element.children) FillAll(child, values);
}

// Where the children of an element go that stands for this part.
LayoutElement* FindContent(LayoutElement& element) {
    // An outer element wins over those inside it, and an earlier one over later ones.
    if (element.Get("content") == "true") return &element;
    for (LayoutElement& child : element.children)
        if (LayoutElement* found = FindContent(child)) return found;
    return nullptr;
}

// "text icon=back" names the parameters of a part and their values where none are given.
Values ReadParameters(const LayoutElement& part) {
    Values values;
    const std::string written = part.Get("parameters");
    std::string_view rest = written;
    while (!rest.empty()) {
        const size_t gap = std::min(rest.find(' '), rest.size());
        const std::string_view one = rest.substr(0, gap);
        const size_t equals = std::min(one.find('='), one.size());
        // Without "=" the value is empty: "text icon=back" gives text "" and icon "back". Of a
        // name written twice, emplace keeps the first value.
        if (!one.empty()) values.emplace(one.substr(0, equals), one.substr(std::min(equals + 1, one.size())));
        rest.remove_prefix(std::min(gap + 1, rest.size()));
    }
    return values;
}

}  // namespace

const std::string* LayoutElement::Find(std::string_view attribute) const {
    for (const auto& [key, value] : attributes)
        if (key == attribute) return &value;
    return nullptr;
}

// Gives "" both for a missing attribute and for an empty one; Find tells them apart.
std::string LayoutElement::Get(std::string_view attribute) const {
    const std::string* value = Find(attribute);
    return value ? *value : "";
}

void LayoutElement::Set(std::string_view attribute, std::string value) {
    for (auto& [key, old] : attributes)
        if (key == attribute) return void(old = std::move(value));
    attributes.emplace_back(attribute, std::move(value));
}

std::string LayoutElement::Place() const { return *file + ":" + std::to_string(line); }

LayoutReader::LayoutReader(std::function<std::optional<std::string>(const std::string&, std::string&)> find)
    : find_(std::move(find)) {}
LayoutReader::~LayoutReader() = default;

std::optional<LayoutElement> LayoutReader::Parse(std::string_view xml, std::string file) {
    pugi::xml_document document;
    if (!ParseXml(document, xml, file)) return {};
    const auto name = std::make_shared<const std::string>(std::move(file));
    // Copies everything out of the document, which is gone after the return. All elements share
    // one string for the file name.
    return Convert(document.document_element(), Lines(xml), name);
}

const LayoutElement* LayoutReader::Load(const std::string& name) {
    // The entry goes in empty, so a name without a usable layout is remembered too and not looked
    // for again. Entries of a std::map stay in place, so pointers given out earlier hold while
    // more layouts are loaded.
    auto [entry, added] = loaded_.try_emplace(name);
    if (added) {
        std::string file;
        if (const auto xml = find_(name, file)) entry->second = Parse(*xml, std::move(file));
        // A layout of a class's name belongs to that class.
        const ClassInfo* const info = ClassInfo::Find(name.substr(name.rfind('/') + 1));
        if (entry->second && info && !info->IsAbstract()) entry->second->classes.push_back(info);
    }
    return entry->second ? &*entry->second : nullptr;
}

std::optional<LayoutElement> LayoutReader::Read(const std::string& name) {
    const LayoutElement* found = Load(name);
    if (!found) return {};
    LayoutElement element = *found;
    FillAll(element, ReadParameters(element));
    // A root named like its own layout is therefore taken for the class and not replaced by
    // itself.
    std::vector<std::string> inside{name.substr(name.rfind('/') + 1)};  // without its folder
    Expand(element, inside);
    return element;
}

void LayoutReader::Expand(LayoutElement& element, std::vector<std::string>& inside) {
    if (std::exchange(element.expanded, true)) return;
    // Children come first, while `inside` names only the layouts around this element: of a Panel
    // written inside a Panel, both become the part. Once moved into the part, they are marked as
    // expanded and left alone there.
    for (LayoutElement& child : element.children) Expand(child, inside);
    // Inside the layout of its own name, an element is the class.
    const bool own = std::find(inside.begin(), inside.end(), element.name) != inside.end();
    const LayoutElement* const part = own ? nullptr : Load(element.name);
    if (!part) return;

    Values values = ReadParameters(*part);
    for (const auto& [key, value] : element.attributes)
        if (const auto parameter = values.find(key); parameter != values.end()) parameter->second = value;
    LayoutElement whole = *part;
    FillAll(whole, values);
    // Its own size replaces the part's, also where the part writes one side.
    if (element.Find("size") && !values.contains("size"))
        std::erase_if(whole.attributes, [](const auto& attribute) {
            return attribute.first == "width" || attribute.first == "height";
        });
    // What is no parameter belongs to the part's outermost element, which may be a part itself. It lacks
    // what the part lacks.
    for (auto& [key, value] : element.attributes) {
        // Set would replace the part's list, so both are joined first: "title" here and "icon"
        // there become "title icon".
        if (key == "lacks") value += " " + whole.Get(key);
        if (!values.contains(key)) whole.Set(key, std::move(value));
    }
    // What the element is by the layout that begins with it, it stays.
    whole.classes.insert(whole.classes.end(), element.classes.begin(), element.classes.end());
    // Place() then names the spot where the part is used; elements inside the part keep their own
    // file and line.
    whole.file = element.file;
    whole.line = element.line;
    LayoutElement* const content = FindContent(whole);
    std::move(element.children.begin(), element.children.end(),
              std::back_inserter((content ? *content : whole).children));
    // The name counts only while the part's own elements are expanded, among them its root, which
    // may name another part. Siblings that come later may use the same part again.
    inside.push_back(element.name);
    Expand(whole, inside);
    inside.pop_back();
    element = std::move(whole);
}

}  // namespace engine
