/*
 * Reads and replaces whole files and finds the program's folders. WriteFile fills a temporary file
 * in the target's own folder, flushes it to disk and then renames it over the target, so the
 * target's name never leads to partial content. A killed write leaves a file with kHalfWritten in
 * its name, by which RemoveHalfWritten finds it later. Most file system calls take an error_code,
 * so that a missing folder or file gives an empty result and no exception.
 */
#include "engine/base/files.h"

#include <fcntl.h>
#include <stdlib.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstring>
#include <fstream>

#include "engine/base/log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

constexpr const char* kHalfWritten = ".half-";  // in the name, until the file is whole

bool WriteAll(int file, std::string_view content) {
    while (!content.empty()) {
        // One write may take only part of the content, or be interrupted by a signal before it
        // takes any. The loop goes on with what is left.
        ssize_t count = write(file, content.data(), content.size());
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return false;
        content.remove_prefix(static_cast<size_t>(count));
    }
    // The data must be on the disk before the rename; otherwise a crash could leave the new name
    // on an empty or partial file.
    return fdatasync(file) == 0;
}

}  // namespace

std::optional<std::string> ReadFile(const fs::path& path) {
    std::error_code error;
    if (!fs::is_regular_file(path, error)) return {};
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    std::string content(std::istreambuf_iterator<char>(file), {});
    if (file.bad()) return {};
    return content;
}

bool WriteFile(const fs::path& path, std::string_view content, Access access) {
    std::error_code error;
    if (path.has_parent_path()) fs::create_directories(path.parent_path(), error);
    // A name of its own for each writer, so that two processes never write into one half-made file.
    std::string beside = path.string() + kHalfWritten + "XXXXXX";
    int file = mkostemp(beside.data(), O_CLOEXEC);
    bool written = file >= 0 && WriteAll(file, content);
    // mkostemp creates files that only the user may read and write, which is what OnlyUser keeps.
    // The wider rights are set before the rename, so the file appears with its final ones.
    if (written && access == Access::Everyone) written = fchmod(file, 0644) == 0;
    // Kept at once, since close and unlink may change errno before the failure is logged.
    int reason = errno;
    if (file >= 0) close(file);
    if (written && rename(beside.c_str(), path.c_str()) == 0) return true;
    if (written) reason = errno;
    if (file >= 0) unlink(beside.c_str());
    LogError("{}: can't be written: {}", path.string(), std::strerror(reason));
    return false;
}

void RemoveHalfWritten(const fs::path& folder) {
    const auto oldest = fs::file_time_type::clock::now() - std::chrono::minutes(1);
    std::error_code error;
    // Collected first and removed afterwards, so that the folder doesn't change under the
    // iterator.
    std::vector<fs::path> left;
    for (fs::recursive_directory_iterator entry(folder, error), end; entry != end; entry.increment(error)) {
        const bool half = entry->path().filename().string().find(kHalfWritten) != std::string::npos;
        if (half && entry->last_write_time(error) < oldest) left.push_back(entry->path());
    }
    for (const fs::path& file : left) fs::remove(file, error);
}

fs::path DataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    // A variable that is set but empty counts as missing. Without XDG_DATA_HOME, a HOME of
    // /home/ann gives /home/ann/.local/share/cardroom; without both, the base lies under /tmp.
    fs::path base = data && *data ? fs::path(data) : fs::path(home && *home ? home : "/tmp") / ".local/share";
    fs::path folder = base / "cardroom";
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) LogError("{}: can't be made: {}", folder.string(), error.message());
    return folder;
}

fs::path ContentFolder() {
    static const fs::path found = [] {
        std::error_code error;
        fs::path program = fs::read_symlink("/proc/self/exe", error);
        // For /opt/game/bin/play this tries /opt/game/bin, /opt/game and /opt, but not the root
        // itself. The answer is kept for the whole run, the fallback included.
        for (fs::path folder = program.parent_path(); folder != folder.root_path();
             folder = folder.parent_path()) {
            if (fs::is_directory(folder / "content", error)) return folder / "content";
        }
        LogError("there is no folder \"content\" beside {} or above it", program.string());
        return fs::path("content");
    }();
    return found;
}

std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder, std::string_view ending) {
    std::error_code missing;
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (entry.path().extension() == ending) files.push_back(entry.path());
    // The file system hands out entries in no particular order; sorting makes the result the same
    // everywhere.
    std::sort(files.begin(), files.end());
    return files;
}

TempFolder::TempFolder() {
    std::string name = (fs::temp_directory_path() / "cardroom-XXXXXX").string();
    // mkdtemp writes the name it chose over the X's in place, so `name` is the real folder
    // afterwards.
    if (!mkdtemp(name.data())) throw std::runtime_error("no temporary folder can be made");
    path_ = name;
}

TempFolder::~TempFolder() {
    std::error_code error;
    fs::remove_all(path_, error);
}

}  // namespace engine
