#pragma once

#include <filesystem>
#include <set>
#include <string_view>

#include "engine/base/files.h"

namespace content {

// The files with that ending in a folder of the checkout and below it, by the alphabet.
inline std::set<std::filesystem::path> FilesBelow(std::string_view folder, std::string_view ending) {
    std::set<std::filesystem::path> files;
    for (const auto& entry :
         std::filesystem::recursive_directory_iterator(engine::ContentFolder().parent_path() / folder))
        if (entry.path().extension() == ending) files.insert(entry.path());
    return files;
}

}  // namespace content
