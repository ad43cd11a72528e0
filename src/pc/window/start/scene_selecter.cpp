/*
 * Decides from the start arguments what this process becomes, and brings it up. SetArguments must
 * come first: it hands the values to the window classes and the link, and keeps a copy that
 * OnFirstRun reads. The lobby goes on to its intro or start scene. A popup opens at once, while
 * table and slot windows first fetch their content in a routine that waits frame by frame. These
 * three end in OpenWindow, which loads the scene, opens its window and then adds the link.
 */
#include "pc/window/start/scene_selecter.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/edition.h"
#include "app/sound/sound_manager.h"
#include "engine/base/files.h"
#include "engine/data/numbers.h"
#include "engine/store/preferences.h"
#include "login/scene_manager.h"
#include "login/start_up.h"
#include "net/session/network_manager.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_popup_window.h"
#include "pc/window/frame/pc_table_window.h"
#include "pc/window/frame/window_reporter.h"
#include "pc/window/slot/pc_slot_window.h"
#include "platform_sdk/auth/auth_results.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"
#include "table/model/test_manager.h"
#include "ui/content/addressable_manager.h"
#include "ui/content/atlas_manager.h"

namespace pc {
namespace {

using app::AddressableManager;
using engine::Routine;
using engine::World;
using Role = app::MultiClientType;

const std::vector<std::string> mPreloadBundleList{"024.achievement_badge", "025.achievement_frame",
                                                  "026.achievement_trophy"};
constexpr int BUNDLEDOWNLOAD_LIMIT_COUNT = 1;  // tries after the first

StartArguments startupArgs;

// The initialiser does the registering, so the scene is known before anything asks for it by name.
const bool kRegistered = [] {
    World::RegisterScene(SceneSelecter::kScene,
                         [](engine::Object& root) { root.AddChild("start").Add<SceneSelecter>(); });
    return true;
}();

void TakeLauncherValues(const StartArguments& start) {
    using Launcher = app::LauncherAccount;
    Launcher::LauncherLoginType = start.loginType;
    Launcher::LauncherID = start.loginID;
    Launcher::LauncherPlayfabID = start.playfabID;
    Launcher::LauncherSessionTicket = start.sessionTicket;
    Launcher::LumBraAccessToken = start.accessToken;
    // Without an answer from the launcher, or with one that isn't a JSON object, AuthResult stays
    // as it is.
    if (start.authResult.empty()) return;
    const engine::Json json = engine::ReadJson(start.authResult);
    if (!json.is_object()) return;
    // A missing or unreadable errorCode counts as 0, which gives the plain result without code and
    // message.
    const int32_t code = engine::ReadNumber<int32_t>(engine::MemberText(json, "errorCode")).value_or(0);
    app::AccountManager::Instance()->AuthResult =
        code == 0 ? std::make_shared<orvane::AuthResult>()
                  : std::make_shared<orvane::AuthResult>(code, engine::MemberText(json, "message"));
}

// As the lobby left them: a window only reads the language and the downloaded texts.
void TakeLanguage() {
    // English is taken where the lobby has stored no language.
    const auto language =
        app::Language(engine::StoredPreferences().GetInteger("Global_IntroLanguage", int(app::Language::EN)));
    engine::Terms::SetLanguage(packets::ToText(language));
    // The file is optional. Without it nothing is merged.
    if (const auto texts = engine::ReadFile(engine::DataFolder() / "Localize" / "Localize.csv"))
        engine::Terms::Merge(*texts, "downloaded texts");
}

// Nothing waits for it. It doesn't sign in: that would replace the tokens that the lobby holds.
void OrvaneInit() {
    app::GameConfig::Current().SetTitleID(app::SERVERZONE::REAL);  // without one the start fails
    orvane::OrvaneSettings settings;
    settings.zone = orvane::Zone::REAL;
    settings.bEnableAutoLogin = false;
    orvane::OV::Initialize(settings, [](const orvane::OrvaneInitResult& result) {
        // The network manager needs the keys, which are asked for only once the start has
        // succeeded.
        if (result.IsSuccess())
            session::NetworkManager::Instance()->Initialize(orvane::OVUtils::EncKey(),
                                                            orvane::OVUtils::IVKey());
    });
}

// Waits for the one callback of `call`, and keeps its value.
template <class Value, class Call>
Routine Await(Value& value, Call call) {
    // Shared with the callback, which may come at once or many frames later, so it doesn't depend
    // on this routine's own frame. `value` is a reference, though: the caller must keep it alive
    // until the routine has ended, as those below do by awaiting it.
    const auto answer = std::make_shared<std::optional<Value>>();
    call([answer](const Value& given) { *answer = given; });
    while (!*answer) co_await engine::NextFrame();
    // The outer star reaches the shared optional, the inner one its value. The loop has made sure
    // that there is one.
    value = **answer;
}

Routine SetUpContent(bool& worked) {
    return Await(worked, [](auto done) { AddressableManager::Instance()->InitAddressable(done); });
}

// Loads what is missing of a label. Its other files stay: the lobby and other windows are using them.
Routine Fetch(std::string label, bool& whole) {
    // The label is taken by value, since the routine goes on after the caller's expression is
    // over. The lambdas below refer to `labels`, which lives as long as this routine.
    const AddressableManager::Labels labels{std::move(label)};
    int64_t bytes = 0;
    auto measure =
        Await(bytes, [&labels](auto done) { AddressableManager::Instance()->CheckSize(labels, done); });
    co_await std::move(measure);
    // Nothing left to download counts as whole. Otherwise the result of the download replaces this
    // below.
    whole = true;
    if (bytes < 1) co_return;
    AddressableManager::Download download;
    auto load =
        Await(download, [&labels](auto done) { AddressableManager::Instance()->BundleDown(labels, done); });
    co_await std::move(load);
    whole = download.state == AddressableManager::Download::State::Succeeded;
}

Routine LoadAtlases() {
    std::vector<std::string> wanted = mPreloadBundleList;
    // Only atlases that the manager doesn't have yet are loaded. If one of the three is there, the
    // other two are asked for.
    std::erase_if(wanted,
                  [](const auto& key) { return app::AtlasManager::Instance()->GetAtlas(key).has_value(); });
    if (wanted.empty()) co_return;  // they came with the program
    co_await engine::Seconds(0.2);
    const auto add = [](AddressableManager::Asset atlas) {
        // The atlas is filed under its key, with the name of the folder that its file lies in.
        app::AtlasManager::Instance()->SetAddressableAtlas(atlas->key,
                                                           {atlas->file.parent_path().filename().string()});
    };
    // `whole`, `wanted` and `add` are used by reference, and stay alive because this routine waits
    // for the load to end.
    bool whole = false;
    auto load =
        Await(whole, [&](auto done) { AddressableManager::Instance()->LoadAssets(wanted, add, done); });
    co_await std::move(load);
    if (!whole) engine::LogError("LoginManager::singleload: SpriteAtlas asset is null.");
}

// The window is bound before the link starts, which announces its handle.
void OpenWindow(const char* scene) {
    // The scene has to be loaded first, as it creates the component that is looked up next.
    World::Get().LoadScene(scene);
    const auto window = World::Get().FindFirst<WindowComponent>();
    window->Open();
    // The link lies below the window's object, where OwnWindow looks for the reporter.
    engine::Object& link = window->GetObject().AddChild("link");
    link.Add<PCTableNetworkManager>();
    link.Add<WindowReporter>();
}

}  // namespace

void SceneSelecter::SetArguments(const StartArguments& arguments) {
    startupArgs = arguments;
    // The session's roles are numbered one higher than the start argument's, so a role of 1 is set
    // as 2.
    app::ProcessRole::Set(session::Role(int(arguments.role) + 1));
    PCTableNetworkManager::GCKey = arguments.gcKey;
    PCTableNetworkManager::TableGCKey = arguments.tableGCKey;
    PCTableNetworkManager::Port = arguments.port;
    PCTableWindow::PosX = arguments.position.X;
    PCTableWindow::PosY = arguments.position.Y;
    PCTableWindow::IsOwnPlace = arguments.isOwnPlace;
    // Table and popup share one size argument; the process opens at most one of them.
    PCTableWindow::Width = PCPopupWindow::Width = arguments.size.width;
    PCTableWindow::Height = PCPopupWindow::Height = arguments.size.height;
    PCTableWindow::IsHorizontal = arguments.isHorizontal;
    PCPopupWindow::PopupType = arguments.popupType;
    PCSlotWindow::SlotTitle = arguments.slotTitle;
    // Only 1 means upright. Any other value gives the lying window.
    PCSlotWindow::isPortrait = arguments.slotVertical == 1;
}

void SceneSelecter::OnFirstRun() {
    TakeLauncherValues(startupArgs);
    // The lobby returns within this block, so the steps below are for the child windows alone.
    if (startupArgs.role == Role::Lobby) {
        table::TestManager::Instance()->Load();  // the login asks whether this is a tester's PC
        if (app::StartUpInfo::Instance()->IsStarted)
            return app::SceneManager::Instance()->ChangeScene(ui::SceneType::Intro);
        return World::Get().LoadSceneLater("Velmora_Start", {});
    }
    app::SetSite(app::SiteType::KRV_Global);
    TakeLanguage();
    app::SoundManager::Instance()->Load();
    // A popup needs neither the platform's start nor downloaded content, so it returns before
    // both.
    if (startupArgs.role == Role::Popup) return OpenWindow("PCPopup");
    OrvaneInit();
    Start(startupArgs.role == Role::Table ? OnDownload_AssetBundle() : OnDownload_SlotAssetBundle());
}

// Whatever fails, the table opens: the player may be in a hand.
Routine SceneSelecter::OnDownload_AssetBundle() {
    bool worked = false, whole = false;
    co_await SetUpContent(worked);
    // If both downloads fail, tries is 0, then 1, and the loop ends at 2. If the set-up has
    // failed, it isn't entered at all.
    for (int tries = 0; worked && !whole && tries <= BUNDLEDOWNLOAD_LIMIT_COUNT; ++tries)
        co_await Fetch("Default_all", whole);
    // Atlases are loaded only from complete content. Otherwise the table opens without this step.
    if (whole) co_await LoadAtlases();
    OpenWindow("PCTable");
}

Routine SceneSelecter::OnDownload_SlotAssetBundle() {
    // Set before the first wait, so that the values are in place when the window's scene is loaded
    // at the end.
    app::SceneManager::Instance()->mSlotId = startupArgs.slotId;
    app::SceneManager::Instance()->mSlot_Vertical = startupArgs.slotVertical;
    app::GameConfig::Current().isSlot_ChristmasSkin = startupArgs.isChristmasSkin;
    // For slot 12 the second label is "slotloading_12".
    const std::string labels[] = {"Atlas", fmt::format("slotloading_{}", startupArgs.slotId), "slotloading"};
    bool worked = false, whole = false;
    co_await SetUpContent(worked);
    // The labels are fetched one after another, each tried once. A failed one stops neither the
    // next nor the opening of the window.
    for (const std::string& label : labels)
        if (worked) co_await Fetch(label, whole);
    OpenWindow("PCSlot");
}

}  // namespace pc
