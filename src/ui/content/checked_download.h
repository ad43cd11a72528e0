#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

#include "engine/http/http.h"

namespace app {

// engine::Sha256 or engine::Md5.
using Digest = std::string (*)(std::string_view);

// Loads a file whose digest is known, in hexadecimal digits. Only the right one is written; a file that was
// there before stays until then. `done` hears what went wrong, or an empty text, in a later frame.
void LoadChecked(engine::HttpRequest request, Digest digest, const std::string& expected,
                 const std::filesystem::path& file, std::function<void(const std::string& error)> done);

}  // namespace app
