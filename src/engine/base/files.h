// Whole files, read and written without half-written states, and the folders that the program uses.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Nothing when the file is missing or can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

// Replaces the file in one step: readers see the old or the new content, also after a crash. Missing folders
// are made. A failure is logged and answered with false; the old file then stands untouched.
enum class Access { Everyone, OnlyUser };
bool WriteFile(const std::filesystem::path& path, std::string_view content, Access access = Access::Everyone);
// What is left in a folder of writes during which the program was killed. Those of the last minute may go on.
void RemoveHalfWritten(const std::filesystem::path& folder);

// The player's own data: $XDG_DATA_HOME/cardroom, or ~/.local/share/cardroom. The folder exists.
std::filesystem::path DataFolder();

// Layouts, art, sounds and texts that come with the program: the folder "content" beside the program or above
// it.
std::filesystem::path ContentFolder();

// The files of a folder that have that ending, such as ".xml", by the alphabet. None for a missing folder.
std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder, std::string_view ending);

// A folder for one test, removed with everything in it.
class TempFolder {
public:
    TempFolder();
    ~TempFolder();
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    const std::filesystem::path& Path() const { return path_; }

private:
    std::filesystem::path path_;
};

}  // namespace engine
