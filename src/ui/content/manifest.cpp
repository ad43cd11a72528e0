#include "ui/content/manifest.h"

#include "engine/base/files.h"
#include "engine/data/csv.h"
#include "engine/data/numbers.h"

namespace app {
namespace {

namespace fs = std::filesystem;

bool StaysInside(const std::string& name) {
    if (!name.starts_with('/') || name.find('\\') != name.npos) return false;
    const fs::path path = name.substr(1);
    return path.is_relative() && path.has_filename() && path == path.lexically_normal() &&
           *path.begin() != "..";
}

}  // namespace

Manifest ReadManifest(std::string_view text) {
    Manifest files;
    for (const std::vector<std::string>& row : engine::ReadCsv(text)) {
        if (row.size() != 3 || !StaysInside(row[0])) continue;
        const auto size = engine::ReadNumber<int64_t>(row[2]);
        if (size && *size >= 0) files.emplace(row[0], ServerMd5Format{row[1], *size});
    }
    return files;
}

fs::path PathOf(const fs::path& folder, const std::string& name) { return folder / name.substr(1); }

Manifest FindOutdated(const Manifest& server, const fs::path& folder) {
    const Manifest own = ReadManifest(engine::ReadFile(PathOf(folder, kManifestName)).value_or(""));
    Manifest outdated;
    for (const auto& [name, file] : server) {
        const auto known = own.find(name);
        std::error_code error;
        const auto size = static_cast<int64_t>(fs::file_size(PathOf(folder, name), error));  // missing: -1
        if (known == own.end() || known->second.hash != file.hash || size != file.size)
            outdated.emplace(name, file);
    }
    return outdated;
}

}  // namespace app
