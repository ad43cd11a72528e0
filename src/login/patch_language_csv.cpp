/*
 * Downloads a table of texts and merges it into the present terms, with one download at a time
 * whose number is kept in download_.
 */
#include "login/patch_language_csv.h"

#include "app/config/game_config.h"
#include "app/process_role.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "engine/http/http.h"

namespace app {

void PatchLanguageCSV::PatchCSV(const std::string& fileName) {
    // Cancels an earlier download, so that its late reply can't overwrite the newer table.
    OnHidden();
    // Nothing is put between the two parts: localize_root must bring its own separator.
    const std::string url = GameConfig::Current().localize_root + fileName;
    download_ = engine::TheHttp().Send(
        engine::HttpRequest::Get(url), [self = engine::Ref(this)](const engine::HttpReply& reply) {
            if (!self) return;
            // Cleared before the reply is used; otherwise OnHidden would later cancel a request
            // that is over.
            self->download_ = 0;
            if (reply.Succeeded())
                self->UseLocalizationCSV(reply.body);
            else
                engine::LogWarning("Unable to download Localization data: {}", reply.error);
        });
}

void PatchLanguageCSV::UseLocalizationCSV(const std::string& csv) {
    engine::Terms::Merge(csv, "downloaded texts");
    // The windows of the PC program read it from there.
    if (ProcessRole::isMultiClient)
        engine::WriteFile(engine::DataFolder() / "Localize" / "Localize.csv", csv);
}

void PatchLanguageCSV::OnHidden() {
    if (download_) engine::TheHttp().Cancel(std::exchange(download_, 0));
}

}  // namespace app
