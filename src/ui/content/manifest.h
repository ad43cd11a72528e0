#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace app {

// What a patch server has: a line "name,MD5,size" for each file. The name begins with a slash; it is a path
// below the server's address, and below the folder here.
inline constexpr const char* kManifestName = "/md5.csv";

struct ServerMd5Format {
    std::string hash;
    int64_t size = 0;  // bytes
};
using Manifest = std::map<std::string, ServerMd5Format>;

// Broken lines are left out, and so are names that lead out of the folder.
Manifest ReadManifest(std::string_view text);

// Where a file of the manifest lies.
std::filesystem::path PathOf(const std::filesystem::path& folder, const std::string& name);

// What has to be loaded. The folder's own manifest says which files it got.
Manifest FindOutdated(const Manifest& server, const std::filesystem::path& folder);

}  // namespace app
