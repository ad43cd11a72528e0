// The PC lobby's scene, and the same with something in it: "./run --pc --size 1320x850 --screen PCLobbyMain".
#include "app/account/account_manager.h"
#include "app/bookmarks.h"
#include "app/constants.h"
#include "app/data_manager.h"
#include "app/text/server_time.h"
#include "commands/command_manager.h"
#include "commands/host/client_host.h"
#include "lobby/home/widgets/sample_packets.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "shop/model/shop_lists.h"
#include "ui/popup/window_stage.h"

namespace pc {
namespace {

// Both registered scenes use this builder. The popups get a place of their own on the same canvas,
// built after the lobby.
void BuildScene(engine::Object& root) {
    engine::Object& canvas = ui::AddSceneCanvas(root);
    engine::Layouts::Build<PCLobbyMain>(canvas);
    engine::Layouts::Build("PopupController", ui::PlaceForPhoneLayouts(canvas));
}

// Puts into the shared models what the lobby would otherwise get from sign-in and the server. It
// sends nothing and needs no widget, so it can run before the scene is built.
void FillSampleData() {
    using namespace packets;
    const auto account = app::AccountManager::Instance();
    account->userName = "Riverstone";
    account->userlabel = _e_client_label::_e_client_labelAmbassador;
    account->url = "https://www.cardroom.example";
    account->SetCurrency(_e_currency::gold, 100'000'000);
    account->SetCurrency(_e_currency::poker_chip, 250'000);
    account->SetCurrency(_e_currency::jewel, 1'000);
    const auto data = app::DataManager::Instance();
    data->RakeBack_Info_List = {{.no = 1, .rake_point = 1'000, .box_name = "rakeback_grade_silver"}};
    // The player has 640 points, while the single grade in the list above stands at 1,000.
    data->MyRake_Info = {.no = 1, .rake_point = 640};
    data->RecommendOptions = {
        {_e_si_no::HO_NORMAL,
         {{.game_option_No = 1, .min_buyin = 800'000, .sb = 10'000, .bb = 20'000, .group_name = "Harbour"}}}};
    P_Get_Shop_List_RES goods;
    goods.list_data_card = {{.name = "Midnight deck", .price = 300, .product_id = "deck"}};
    // The list is moved into a shared constant object, so goods must not be read after this line.
    shop::ShopLists::Instance()->Set(std::make_shared<const P_Get_Shop_List_RES>(std::move(goods)));
}

// Hands the lobby the replies a server would send, through the same Arrive calls. It runs once the
// lobby exists, so that there is somebody to receive them.
void AnswerSample() {
    using namespace packets;
    P_MTT_KRV_PC_Ver_Top_Lists_Start_RES tournaments;
    auto& featured = tournaments.datas.emplace_back();
    featured.data.data.name = "Sunday Special";
    featured.pc_top_memo = "10,000,000 guaranteed";
    const auto now = app::GetCurrentUTCTime() - engine::FromUnixSeconds(0);
    // The start is given in whole Unix seconds, 708 after now, which is 11 minutes and 48 seconds.
    // Being relative to the clock, it lies ahead whenever the scene is opened.
    featured.data.start_time = int32(std::chrono::floor<std::chrono::seconds>(now).count()) + 708;
    lobby::Arrive(tournaments);
    P_Get_User_Mission_PC_List_RES missions;
    missions.list_data = {{_e_mission_type::daily, 1, _e_mission_rule::NLH, 1001, 50, 0, 0, 0, 50, 18}};
    lobby::Arrive(missions);
    P_Get_User_Shop_PC_List_RES goods;
    // The text "deck" is also the product_id of the card deck that FillSampleData puts in the shop
    // list.
    goods.list_data = {{1, 3, "deck", ""}};
    lobby::Arrive(goods);
    lobby::Arrive(P_Get_User_Videotv_PC_List_RES());

    // The stored bookmarks are those of nobody: no account has signed in.
    app::Bookmarks::Instance()->RegistBookMarkData(app::BOOKMARK_KIND::NLH, "1");
    // A reply with no bookmarks in it, marked as the last one, so the bookmark registered above is
    // the only one added here.
    P_PC_Ver_MTT_BookMark_RES bookmarks;
    bookmarks.last = true;
    lobby::Arrive(bookmarks);
}

// The order matters: the models are filled before the lobby is built from them, and the replies
// follow 0.1 seconds later, when its widgets are there.
void BuildSample(engine::Object& root) {
    // These two calls are made for their effect alone: asking for the instance brings the client
    // host and the command manager into being before the lobby is built.
    commands::ClientHost::Instance();
    commands::CommandManager::Instance();
    FillSampleData();
    BuildScene(root);
    root.GetBelow<PCLobbyMain>(true)->After(0.1, AnswerSample);
}

// The constant exists so that its initialiser runs at program start and registers both names. The
// real lobby scene gets the bare builder, "PCLobbyMain" the one with sample data.
const bool kScenesRegistered = [] {
    engine::World::RegisterScene(app::_StringMultiClientLobbyScene, BuildScene);
    engine::World::RegisterScene("PCLobbyMain", BuildSample);
    return true;
}();

}  // namespace
}  // namespace pc
