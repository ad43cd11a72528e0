/*
 * Parses XML with pugixml, and searches the tree for an element or gathers the text below a node.
 */
#include "engine/data/xml.h"

#include "engine/base/log.h"
#include "engine/data/text.h"

namespace engine {

bool ParseXml(pugi::xml_document& document, std::string_view text, std::string_view source) {
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (result) return true;
    // After an error pugixml can leave the part read so far in the document. `result` has its own
    // status and offset and stays usable.
    document.reset();
    auto line = 1 + std::count(text.begin(),
                               text.begin() + std::min<ptrdiff_t>(result.offset, std::ssize(text)), '\n');
    LogError("{}:{}: {}", source, line, result.description());
    return false;
}

pugi::xml_node FindElement(pugi::xml_node top, std::string_view name) {
    return top.find_node([&](pugi::xml_node node) {
        // The type is asked too, because processing instructions also have names.
        return node.type() == pugi::node_element && EqualIgnoringCase(node.name(), name);
    });
}

std::string InnerText(pugi::xml_node node) {
    struct Collector : pugi::xml_tree_walker {
        bool for_each(pugi::xml_node& inner) override {
            // CDATA counts as text, comments don't. The walk goes in document order, which keeps
            // the pieces in theirs.
            bool is_text = inner.type() == pugi::node_pcdata || inner.type() == pugi::node_cdata;
            if (is_text) text += inner.value();
            return true;
        }
        std::string text;
    } collector;
    node.traverse(collector);
    return std::move(collector.text);
}

}  // namespace engine
