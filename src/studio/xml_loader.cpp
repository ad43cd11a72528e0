/*
 * Finds elements in one parsed XML document and turns their text into typed values. Load reads a
 * file and passes it to LoadXml, which fills xmlDoc. The static getters work on whatever node they
 * are given, and those for numbers and flags all go through Read. Nodes are handles into xmlDoc,
 * so they must not be used after it is loaded again or destroyed.
 */
#include "studio/xml_loader.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/numbers.h"
#include "engine/data/xml.h"

namespace studio {
namespace {

template <class Value>
Value Read(pugi::xml_node node, std::string_view name, Value absent,
           std::optional<Value> (*read)(std::string_view text)) {
    const pugi::xml_node found = engine::FindElement(node, name);
    if (!found) return absent;
    const std::string text = engine::InnerText(found);
    const std::optional<Value> value = read(text);
    if (!value) engine::LogError("{}: \"{}\" can't be read", found.path(), text);
    return value.value_or(absent);
}

template <class Number>
Number ReadNumber(pugi::xml_node node, std::string_view name, Number absent) {
    // Number is spelled out because a lambda can't be matched to the function pointer while Value
    // is still being deduced. Once Value is given, it converts.
    return Read<Number>(node, name, absent,
                        [](std::string_view text) { return engine::ReadNumber<Number>(text); });
}

}  // namespace

bool QNXmlLoader::Load(std::string_view resource) {
    const auto text = engine::ReadFile(engine::ContentFolder() / fmt::format("{}.xml", resource));
    return text && LoadXml(*text, resource);
}

bool QNXmlLoader::LoadXml(std::string_view xml, std::string_view source) {
    return engine::ParseXml(xmlDoc, xml, source);
}

pugi::xml_node QNXmlLoader::GetNodeByName(std::string_view name) const {
    // The top level is compared with exact letter case. Each top node is searched to its end
    // before the next one is looked at.
    for (const pugi::xml_node top : xmlDoc.children()) {
        if (name == top.name()) return top;
        if (const pugi::xml_node found = engine::FindElement(top, name)) return found;
    }
    return {};
}

pugi::xml_node QNXmlLoader::GetChildNodeByName(pugi::xml_node parent, std::string_view name) {
    return engine::FindElement(parent, name);
}

std::string QNXmlLoader::GetString(pugi::xml_node node, std::string_view name, std::string_view absent) {
    const pugi::xml_node found = engine::FindElement(node, name);
    // An element that is there gives its own text, even an empty one.
    return found ? engine::InnerText(found) : std::string(absent);
}

// The type of the default decides what the text is parsed as.
int32_t QNXmlLoader::GetInt(pugi::xml_node node, std::string_view name, int32_t absent) {
    return ReadNumber(node, name, absent);
}
int64_t QNXmlLoader::GetLong(pugi::xml_node node, std::string_view name, int64_t absent) {
    return ReadNumber(node, name, absent);
}
float QNXmlLoader::GetFloat(pugi::xml_node node, std::string_view name, float absent) {
    return ReadNumber(node, name, absent);
}
bool QNXmlLoader::GetBool(pugi::xml_node node, std::string_view name, bool absent) {
    return Read<bool>(node, name, absent, engine::ReadBool);
}

}  // namespace studio
