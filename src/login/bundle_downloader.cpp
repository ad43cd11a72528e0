#include "login/bundle_downloader.h"

namespace app {

void BundleDownloader::PatchFile(Download download, engine::Ref<engine::Image> bar,
                                 engine::Ref<engine::Text> percent, bool addPercent,
                                 std::function<void(bool)> done) {
    following_.Restart(*this,
                       Follow(std::move(download), bar, percent, addPercent ? "%" : "", std::move(done)));
}

engine::Routine BundleDownloader::Follow(Download download, engine::Ref<engine::Image> bar,
                                         engine::Ref<engine::Text> percent, std::string sign,
                                         std::function<void(bool)> done) {
    using State = engine::ContentPacks::Download::State;
    for (;;) {
        const double part = download->total > 0 ? double(download->loaded) / double(download->total) : 1;
        bar->SetShown(float(part));
        percent->Set(std::to_string(int(part * 100)) + sign);
        if (download->state != State::Loading) break;
        co_await engine::EndOfFrame();
    }
    done(download->state == State::Succeeded);
}

}  // namespace app
