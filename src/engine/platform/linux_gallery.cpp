#include <sys/wait.h>

#include <cstdio>
#include <thread>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "engine/platform/gallery.h"

namespace engine {
namespace {

// Asks with the desktop's own file box, where there is one. Waits for the player.
std::string WaitForPath(const std::string& options) {
    FILE* box = popen(("zenity --file-selection " + options + " 2>/dev/null").c_str(), "r");
    if (!box) return {};
    std::string path;
    for (int c = std::fgetc(box); c != EOF && c != '\n'; c = std::fgetc(box)) path += static_cast<char>(c);
    constexpr int kNoSuchProgram = 127;
    if (const int status = pclose(box); WEXITSTATUS(status) == kNoSuchProgram)
        PostToMain([] { LogWarning("No file or folder can be picked: zenity isn't installed"); });
    return path;
}

void AskForPath(const char* options, std::function<void(std::filesystem::path)> done) {
    std::thread([options, done = std::move(done)]() mutable {
        PostToMain([done = std::move(done), path = WaitForPath(options)] { done(path); });
    }).detach();
}

class LinuxGallery : public Gallery {
public:
    void PickFolder(std::function<void(std::filesystem::path)> done) override {
        AskForPath("--directory", std::move(done));
    }

    void Save(const std::string& png, const std::string& album, const std::string& file_name,
              std::function<void(bool)> done) override {
        const char* home = std::getenv("HOME");
        // Names come from hands and tables: only their last part can name a file here.
        const auto plain = [](const std::string& name) { return std::filesystem::path(name).filename(); };
        const bool saved =
            home &&
            WriteFile(std::filesystem::path(home) / "Pictures" / plain(album) / plain(file_name), png);
        PostToMain([saved, done = std::move(done)] { done(saved); });
    }

private:
    void PickFile(std::function<void(std::filesystem::path)> done) override {
        AskForPath("--file-filter='*.png *.jpg *.jpeg'", std::move(done));
    }
};

}  // namespace

Gallery& Gallery::Native() {
    static LinuxGallery gallery;
    return gallery;
}

}  // namespace engine
