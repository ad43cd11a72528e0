// The lobby with everything that its home page can show: "./run --screen LobbyHome".
#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/text/server_time.h"
#include "commands/command_manager.h"
#include "commands/host/client_host.h"
#include "engine/base/files.h"
#include "engine/http/scripted_http.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "lobby/home/widgets/sample_packets.h"
#include "lobby/model/slot_list.h"
#include "net/packets/core/wire.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/lobby.h"

namespace lobby {
namespace {

using namespace packets;

// Fields that aren't passed keep the packet's defaults. The width counts columns of the grid, as
// LobbyButtonSize does.
_s_lobby_button Button(const char* title, int width, int type, int sub) {
    _s_lobby_button button;
    button.button_title = title;
    button.size_width = width;
    button.button_type = type;
    button.sub = sub;
    return button;
}

P_Banner_RES Banners() {
    // Dates count from now, so the banners run from yesterday to tomorrow on whatever day the
    // sample is started.
    const auto day = [](int from_now) {
        return engine::DateText(app::GetCurrentUTCTime() + std::chrono::hours(24 * from_now), "yyyy-MM-dd");
    };
    P_Banner_RES banners;
    for (const char* picture : {"sunday.png", "all-in.png", "turbo.png"}) {
        auto& banner = banners.banner_infos.emplace_back();
        banner.start_date = day(-1);
        banner.end_date = day(1);
        banner.banner_image_infos.push_back({1, picture});
    }
    return banners;
}

P_RingGame_Jackpot_Prize_Info_RES Jackpots() {
    P_RingGame_Jackpot_Prize_Info_RES jackpots;
    // Both are gold in hundredths: the panels show 184'220'750 and 963'102'400.
    jackpots.accumulate_info_list = {{_e_si_no::HO_AOF, 18'422'075'000},
                                     {_e_si_no::HO_NORMAL, 96'310'240'000}};
    return jackpots;
}

void FillData() {
    const auto account = app::AccountManager::Instance();
    account->userName = "Riverstone";
    account->level = 12;
    account->SetCurrency(_e_currency::gold, 100'000'000);
    account->SetCurrency(_e_currency::poker_chip, 25'400);
    account->SetCurrency(_e_currency::jewel, 320);
    const auto data = app::DataManager::Instance();
    // Widths of 2 + 2, 2 + 2 and four times 1 fill three lines of the default four columns, so one
    // page is enough.
    data->LobbyButtonListInfo = {Button("Hold'em", 2, 1, 1),        Button("Omaha", 2, 1, 4),
                                 Button("All-in or Fold", 2, 1, 3), Button("Tournaments", 2, 1, 2),
                                 Button("Sit & Go", 1, 1, 6),       Button("Pick & Go", 1, 1, 5),
                                 Button("Slots", 1, 1, 7),          Button("Live", 1, 4, 0)};
    data->SlotListInfo.resize(1);
    data->SlotListInfo[0].slot_id = 7;
    data->SlotListInfo[0].slot_title = "Midnight Sevens";
    // New lets RecentSlotButton show the machine even if it wasn't the last one played.
    data->SlotListInfo[0].slot_icon_type = _e_slot_icon_type::New;
    // RecentGameButton can be offered this table when there is no last game. The big blind must be
    // above 0 for its stakes to be shown.
    auto& family = data->RecommendOptions.emplace_back();
    family.si_no = _e_si_no::HO_NORMAL;
    auto& table = family.sectionDataList.emplace_back();
    table.min_buyin = 800'000;
    table.max_seat = 6;
    table.sb = 10'000;
    table.bb = 20'000;
}

void Build(engine::Object& root) {
    // Static, since pictures may be asked for after this function has returned.
    static engine::ScriptedHttp operators_pictures;
    operators_pictures.Answer("-banner/", [](const engine::HttpRequest& request) {
        // What follows the last slash is the file's name: "x/-banner/turbo.png" gives "turbo.png".
        const std::string name = request.url.substr(request.url.rfind('/') + 1);
        const auto picture = engine::ReadFile(engine::ContentFolder() / "art/lobby-banners" / name);
        // A picture that can't be read is answered with status 200 and an empty body.
        return engine::ScriptedHttp::Status(200, picture.value_or(""));
    });
    app::GameConfig::Current().SetGameUrlzone(app::SERVERZONE::DEV);
    commands::ClientHost::Instance();
    commands::CommandManager::Instance();
    // The data must be there before the scene is built, as its parts read it when they are shown.
    FillData();
    auto& canvas = root.AddChild("canvas").Add<engine::UiCanvas>();
    canvas.SetReference({720, 1280}, engine::UiCanvas::Fit::Expand);
    engine::Layouts::Build("LobbyScene", canvas.GetObject());
    // The packets wait until the scene stands: RecentSlotButton, for one, hears SlotListCame only
    // once it has been shown.
    canvas.After(0.1, [] {
        Arrive(Banners());
        Arrive(Jackpots());
        SlotListCame.Raise(app::DataManager::Instance()->SlotListInfo);
    });
}

void BuildWithGreeting(engine::Object& root) {
    engine::StoredPreferences().Delete("NicknameLastLogin0");  // it comes once a day
    Build(root);
}

// Its value isn't needed: setting it runs the lambda at start-up, so the screens are registered
// before one is asked for by name.
const bool kRegistered = [] {
    // The parts that show nothing by themselves are seen in their place.
    for (const char* screen : {"LobbyHome", "LobbyScene", "LobbyBase", "LobbyPopup", "LobbyGridView"})
        engine::World::RegisterScene(screen, Build);
    engine::World::RegisterScene("HeroAlert", BuildWithGreeting);
    return true;
}();

}  // namespace
}  // namespace lobby
