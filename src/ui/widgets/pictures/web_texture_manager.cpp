#include "ui/widgets/pictures/web_texture_manager.h"

#include "engine/base/log.h"
#include "engine/content/background.h"

namespace ui {

void WebTextureManager::OnCreated() {
    for (const char* name : {"pictures", "portraits"})
        engine::InBackground([folder = engine::DataFolder() / name] { DeleteExpiredCache(folder); });
}

void WebTextureManager::DeleteExpiredCache(const std::filesystem::path& folder) {
    using std::filesystem::file_time_type;
    const file_time_type oldest = file_time_type::clock::now() - std::chrono::hours(24 * 30);
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
        if (!file.is_regular_file(error) || file.last_write_time(error) >= oldest) continue;
        if (!std::filesystem::remove(file, error))
            engine::LogError("Failed to delete expired cache files: {}", error.message());
    }
}

}  // namespace ui
