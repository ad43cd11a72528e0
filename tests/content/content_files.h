#pragma once

#include <filesystem>
#include <set>
#include <string_view>

#include "engine/base/files.h"

namespace content {

// The files with that ending in a folder of the checkout and below it, by the alphabet.
inline std::set<std::filesystem::path> FilesBelow(std::string_view folder, std::string_view ending) {
    // A build folder may have a link to the content.
    const auto checkout = std::filesystem::canonical(engine::ContentFolder()).parent_path();
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(checkout / folder))
        if (entry.path().extension() == ending) files.insert(entry.path());
    return files;
}

inline bool IsPcLayout(const std::filesystem::path& file) {
    return file.string().find("/layouts/pc/") != std::string::npos;
}

}  // namespace content
