// Small questions to XML documents. The parser never loads anything that a document refers to.
#pragma once
#include <pugixml.hpp>
#include <string>
#include <string_view>

namespace engine {

// False when the text is no XML. The log then names `source` and the line, and the document is empty.
bool ParseXml(pugi::xml_document& document, std::string_view text, std::string_view source);

// The first element of that name below `top`, depth first, ignoring letter case; an empty node when there is
// none.
pugi::xml_node FindElement(pugi::xml_node top, std::string_view name);

// All text below the node, joined.
std::string InnerText(pugi::xml_node node);

}  // namespace engine
