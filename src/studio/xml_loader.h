#pragma once

#include <cstdint>
#include <pugixml.hpp>
#include <string>
#include <string_view>

namespace studio {

// An XML document, and what its readers ask of it. Names below the top level ignore letter case.
//
// A value that is there but can't be read is logged, and means the default like a missing one.
class QNXmlLoader {
public:
    // One that comes with the client: "DB/BanWordInfos". A missing one leaves the document as it was.
    bool Load(std::string_view resource);
    // False, with an empty document, when the text is no XML.
    bool LoadXml(std::string_view xml, std::string_view source = "xml");

    // The first one in the document, depth first; empty when there is none.
    pugi::xml_node GetNodeByName(std::string_view name) const;
    static pugi::xml_node GetChildNodeByName(pugi::xml_node parent, std::string_view name);

    // The text of the first element of that name below the node.
    static std::string GetString(pugi::xml_node node, std::string_view name, std::string_view absent = {});
    static int32_t GetInt(pugi::xml_node node, std::string_view name, int32_t absent);
    static int64_t GetLong(pugi::xml_node node, std::string_view name, int64_t absent);
    static float GetFloat(pugi::xml_node node, std::string_view name, float absent);
    static bool GetBool(pugi::xml_node node, std::string_view name, bool absent);

private:
    pugi::xml_document xmlDoc;
};

}  // namespace studio
