#pragma once

#include <string_view>

namespace app {

// The four weights of type, for code that builds texts itself: text->SetStyle(FontLinker::Get_BlackFont()).
struct FontLinker {
    static std::string_view Get_BlackFont() { return "font-black"; }
    static std::string_view Get_BoldFont() { return "font-bold"; }
    static std::string_view Get_MediumFont() { return "font-medium"; }
    static std::string_view Get_RegularFont() { return "font-regular"; }
};

}  // namespace app
