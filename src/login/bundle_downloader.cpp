/*
 * Asks the content manager how much is still to be loaded, starts loading it and follows the
 * download frame by frame until it ends. Download runs PatchFile in the component's slot, and
 * PatchFile hands the manager's shared progress to CheckDownload, which only reads it. The
 * callbacks come last, after the bar and the text have their final values.
 */
#include "login/bundle_downloader.h"

#include "ui/content/addressable_manager.h"

namespace app {

engine::Routine BundleDownloader::CheckUpdateFiles(Labels labels, std::function<void(int64_t)> done) {
    // The answer also comes when this routine has been stopped.
    const auto size = std::make_shared<std::optional<int64_t>>();
    AddressableManager::Instance()->CheckSize(labels, [size](int64_t bytes) { *size = bytes; });
    while (!*size) co_await engine::NextFrame();
    if (done) done(**size);
}

engine::Routine BundleDownloader::PatchFile(Labels labels, Bar bar, Percent percent, bool addPercent,
                                            Done done) {
    co_await CheckDownload(AddressableManager::Instance()->BundleDown(labels), bar, percent, addPercent,
                           std::move(done));
}

engine::Routine BundleDownloader::CheckDownload(Progress download, Bar bar, Percent percent, bool addPercent,
                                                Done done) {
    using State = engine::ContentPacks::Download::State;
    for (;;) {
        // With nothing to load the total is 0, which counts as full instead of dividing by zero.
        const double part = download->total > 0 ? double(download->loaded) / double(download->total) : 1;
        bar->SetShown(float(part));
        percent->Set(std::to_string(int(part * 100)) + (addPercent ? "%" : ""));
        // Tested after drawing, so that the final amount is still shown before the loop ends.
        if (download->state != State::Loading) break;
        co_await engine::EndOfFrame();
    }
    if (done) done(download->state == State::Succeeded);
}

void BundleDownloader::Download(Labels labels, Bar bar, Percent percent, bool addPercent, Done done) {
    following_.Restart(*this, PatchFile(std::move(labels), bar, percent, addPercent, std::move(done)));
}

std::string BundleDownloader::GetFileSize(int64_t bytes) {
    constexpr std::pair<int64_t, const char*> kUnits[] = {{1 << 30, "GB"}, {1 << 20, "MB"}, {1 << 10, "KB"}};
    // The largest unit comes first, and the first that fits wins: 1536 bytes miss GB and MB and
    // become 150 / 100, "1.5 KB".
    for (const auto& [unit, name] : kUnits)
        if (bytes >= unit)
            return fmt::format("{} {}", std::round(100 * double(bytes) / double(unit)) / 100, name);
    return bytes <= 0 ? "0 Bytes" : fmt::format("{}Bytes", bytes);
}

}  // namespace app
