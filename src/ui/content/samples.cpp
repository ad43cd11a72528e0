// The two downloaders halfway through their work: "./run --screen APKDownloader".
#include "app/text/term.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "ui/content/asset_bundle_patcher.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace app {
namespace {

// Its component is switched off: that would ask a server.
engine::Object& Panel(const char* layout) {
    engine::Object& ground =
        ui::PopupManager::Instance()->GetPopupController()->GetObject().AddChild("ground");
    ground.SetPlace(engine::Placement::Fill());
    ground.Add<engine::Surface>().SetStyle("screen");
    const auto panel = engine::Layouts::Build(layout, ground, false);
    panel->SetPlace({.size = {520, 200}});
    if (const auto patcher = panel->Get<AssetBundlePatcher>()) patcher->SetEnabled(false);
    panel->SetActive(true);
    return *panel;
}

void Show(engine::Object& panel, const char* text, const std::string& words, const char* bar, float part) {
    panel.Find(text)->Get<engine::Text>()->Set(words);
    panel.Find(bar)->Get<engine::Image>()->SetShown(part);
}

const ui::PopupSample samples[] = {
    {"APKDownloader",
     [] { Show(Panel("APKDownloader"), "_text", FillTerm("apk_update_state", 64), "_slider", 0.64f); }},
    {"AssetBundlePatcher",
     [] {
         engine::Object& panel = Panel("AssetBundlePatcher");
         panel.Find("_progressText")->Get<engine::Text>()->SetTerm("download_text");
         panel.Find("_goDownload")->SetActive(true);
         Show(panel, "_fileProgressText", "1.2 MB / 3.0 MB", "_fileProgressSlider", 0.4f);
         Show(panel, "_totalProgressText", "7 / 10", "_totalProgressSlider", 0.7f);
     }},
};

}  // namespace
}  // namespace app
