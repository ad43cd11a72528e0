/*
 * Prepares the client and leads on to the intro. The scenes register themselves during static
 * initialisation, and the OnFirstRun of their component does the work. Off mobile devices, StartUp
 * first makes sure that it is alone; if it isn't, a message box takes the place of the whole start
 * and quits the program when answered. The checks come first because later steps write to the data
 * folder, which two clients must not share.
 */
#include "login/start_up.h"

#include <fcntl.h>
#include <unistd.h>

#include "app/config/game_config.h"
#include "app/constants.h"
#include "app/edition.h"
#include "app/sound/sound_manager.h"
#include "app/text/program.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "engine/platform/device.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "login/scene_manager.h"
#include "platform_sdk/services/local_push_manager.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/window_stage.h"

namespace app {
namespace {

namespace fs = std::filesystem;

// Scenes that only lead on, but may have something to say.
template <class T>
void RegisterScene(const char* name) {
    engine::World::RegisterScene(name, [](engine::Object& root) {
        engine::Object& canvas = ui::PlaceForPhoneLayouts(ui::AddSceneCanvas(root));
        // Built before the component is added, so that StartUp can already show its message box.
        engine::Layouts::Build("PopupController", canvas);
        canvas.Add<T>();
    });
}
const bool kStartRegistered = [] {
    RegisterScene<StartUp>("Velmora_Start");
    RegisterScene<KRVSplash>(_StringSplashScene);
    return true;
}();

// Compares the file name behind each process's exe link. Entries without a readable link, such as
// those in /proc that aren't processes, give an empty path and no error.
int CountProcesses(const std::string& program) {
    int count = 0;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator("/proc", error))
        count += fs::read_symlink(entry.path() / "exe", error).filename() == program;
    return count;
}

// False when another client has it. The program's name wouldn't tell: its own windows bear that, too. The
// system lets go of the lock when the process ends, in whatever way.
bool TakeDataFolder() {
    static int lock = -1;
    // Closed before the file is opened anew: closing a descriptor of a file drops the process's
    // locks on it, so doing it afterwards would lose the new lock.
    if (lock >= 0) close(lock);
    std::error_code error;
    fs::create_directories(engine::DataFolder(), error);
    lock = open((engine::DataFolder() / "client.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // Refuses just when another process holds the lock. If the file can't be opened or the file
    // system can't lock, the client starts all the same. The descriptor stays open on purpose, as
    // the lock lasts no longer than that.
    return lock < 0 || lockf(lock, F_TLOCK, 0) == 0 || (errno != EACCES && errno != EAGAIN);
}

// For example, zh with HK gives TC, zh with CN gives SC, and a language without a case here, such
// as fr, gives EN.
Language DeviceLanguage() {
    const engine::DeviceFacts device = engine::Platform<engine::Device>().Facts();
    if (device.language == "ja") return Language::JP;
    if (device.language != "zh") return Language::EN;
    const bool traditional = device.region == "TW" || device.region == "HK" || device.region == "MO";
    return traditional ? Language::TC : Language::SC;
}

constexpr const char* kIntroLanguage = "Global_IntroLanguage";

Language StoredLanguage() {
    return Language(engine::StoredPreferences().GetInteger(kIntroLanguage, int(DeviceLanguage())));
}

// Two clients would fight for one account, and the launcher may be replacing this one's files.
bool CheckDuplicatedExcution() {
    // True means that the start must stop. While the launcher runs, the lock isn't even tried.
    const bool alone = CountProcesses(launcherExcutableFileNameKorea) == 0 && TakeDataFolder();
    if (alone) return false;
    // The box comes before ChooseIntroLanguage has run, so its language is set here, without
    // storing it.
    engine::Terms::SetLanguage(packets::ToText(StoredLanguage()));
    ui::PopupManager::Instance()->ShowMessageBox(
        ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::CONFIRM, [](int) { ApplicationQuit(); },
        app::Say("krv_launchs_n"), {}, {}, {}, ui::TextAnchor::Left);
    return true;
}

// Screens read it from there.
void CopyVersionFile() {
    const fs::path from = engine::ContentFolder() / "version.txt", to = engine::DataFolder() / "version.txt";
    const auto text = engine::ReadFile(from);
    if (!text)
        engine::LogError("StreamingAssets에서 version.txt 파일을 찾을 수 없습니다: {}", from.string());
    else if (engine::WriteFile(to, *text))
        engine::LogInfo("version.txt 파일이 PersistentDataPath로 복사되었습니다: {}", to.string());
}

}  // namespace

void ChooseIntroLanguage() {
    const Language language = StoredLanguage();
    // Stores the device's language on the first run, too. From then on the stored one counts, even
    // if the device changes its own.
    engine::StoredPreferences().SetInteger(kIntroLanguage, int(language));
    engine::Terms::SetLanguage(packets::ToText(language));
}

void StartUp::OnFirstRun() {
    if (!IsMobileDevice() && CheckDuplicatedExcution()) return;
    StartUpInfo::Instance()->IsStarted = true;
    SetSite(SiteType::KRV_Global);
    GameConfig::Current().SetTitleID(SERVERZONE::REAL);
    engine::RemoveHalfWritten(engine::DataFolder());
    CopyVersionFile();
    ChooseIntroLanguage();
    SoundManager::Instance()->Load();
    if (ProcessRole::isMultiClient) SceneManager::SetHotKey();
    // The start doesn't wait for the answer and goes on the same way with either.
    engine::Platform<engine::Permissions>().Ask(engine::Permissions::Kind::Notifications, [](bool) {});
    orvane::LocalPushManager::Instance();  // it goes on with the reminders of earlier runs
    SceneManager::Instance()->ChangeScene(ui::SceneType::Intro);
}

void KRVSplash::OnFirstRun() { SceneManager::Instance()->ChangeScene(ui::SceneType::Intro); }

}  // namespace app
