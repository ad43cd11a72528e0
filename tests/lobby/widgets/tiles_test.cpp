// The ways back into play, and into tables in general.
#include "app/last_played_game.h"
#include "lobby/home/lobby_entry.h"
#include "lobby/home/widgets/recent_game_button.h"
#include "lobby/home/widgets/recent_slot_button.h"
#include "lobby/home/widgets/recommend_mtt_button.h"
#include "lobby/model/slot_list.h"
#include "lobby/model/table_entry.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/lobby.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/lobby/widgets/home_test.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

using tour::_e_tour_type;

// Puts a record of the last game in place and taps on the tile. The tile is a member with an
// initial value, so it is built before the constructor clears the preferences; Play() therefore
// has it read the record anew before the tap.
class RecentGameTest : public HomeTest {
protected:
    RecentGameTest() {
        // The record of the last game is kept in the preferences, and one from an earlier test
        // would change what the tile offers.
        engine::StoredPreferences().DeleteAll();
        Connect();
    }
    // Taps on "play", when this was played last.
    void PlayAgain(const app::LastPlayedGameInfo& game) {
        app::LastPlayedGameManager::Instance()->SetLastPlayedGame(game);
        Play();
    }
    void Play() {
        tile->UpdateRecentGameButton();
        world.StepFor(3);
        Press("enterGameButton");
    }
    engine::Ref<RecentGameButton> tile = Build<RecentGameButton>();
};

TEST_F(RecentGameTest, ARingGameOpensOneMoreTable) {
    PlayAgain({.SiNo = _e_si_no::OM_SECOND, .BuyIn = 5000, .MaxPlayers = 6, .GameOptionNo = 12});
    tile->Perform("EnterGame");  // a hasty second tap: no second table
    EXPECT_THAT(Sent(), ElementsAre("RingGame_GS_Info_REQ"));
    const auto request = Last<P_RingGame_GS_Info_REQ>();
    EXPECT_EQ(request.si_no, _e_si_no::OM_SECOND);
    EXPECT_EQ(request.gameOptinNo, 12);
    // The key sent along is the place kept for the new table, and the same 1 finds its data below.
    EXPECT_EQ(request.relay_client_key, 1);
    EXPECT_EQ(Network().tables.GetTableDataInfo(1)->_gameOption, 12u);
    // A different game is recorded while the first table is still on its way. The tile must go on
    // showing the first, 6 seats and a buy-in of 5000, and not 9 seats and 8000.
    app::LastPlayedGameManager::Instance()->SetLastPlayedGame(
        {.SiNo = _e_si_no::HO_NORMAL, .BuyIn = 8000, .MaxPlayers = 9, .GameOptionNo = 13});
    tile->UpdateRecentGameButton();
    EXPECT_EQ(TextOf("buyInText"), "6 seats · from 5K") << "that table is still to come";
}

TEST_F(RecentGameTest, ASitAndGoIsFoundByTheServer) {
    // In order: the game, the buy-in, the seats, the option and the kind of tournament. The
    // request has to carry the 6 seats and the buy-in of 100,000.
    PlayAgain({_e_si_no::HO_TOURNEY, 100'000, 6, 3, _e_tour_type::sng_game});
    EXPECT_THAT(Sent(), ElementsAre("SNG_Info_REQ"));
    EXPECT_EQ(Last<P_SNG_Info_REQ>().max_player, 6);
    EXPECT_EQ(Last<P_SNG_Info_REQ>().buyin, 100'000);

    P_SNG_Info_RES reply;
    // Some code other than no_error is enough: a refused request must leave no table behind.
    reply.errCd = _e_lcs_err_t(-1234);
    Receive(reply);
    EXPECT_EQ(Network().tables.GetTableDataInfo(1), nullptr);
    reply.errCd = _e_lcs_err_t::no_error;
    reply.tour_id = 900;
    reply.table_no = 4;
    reply.ip = "127.0.0.1";
    reply.port = 5000;
    Receive(reply);
    // ASSERT, because the next line reads through this pointer. The tournament's number comes from
    // the reply's tour_id.
    ASSERT_NE(Network().tables.GetTableDataInfo(1), nullptr);
    EXPECT_EQ(Network().tables.GetTableDataInfo(1)->_tournamentNumber, 900);
}

TEST_F(RecentGameTest, PickAndGoAsksForTheBuyIn) {
    PlayAgain({_e_si_no::HO_TOURNEY_PNG, 2000, 3, 8, _e_tour_type::none});
    // The last option, 8, is a channel here. It is remembered by the manager and also handed to
    // the buy-in popup.
    EXPECT_EQ(tournament::SpinAndGoManager::Instance()->_recommendChannelNo, 8);
    // Two popups are open, and their names follow each other without a space: the list of games,
    // and over it the buy-in with the amount 2000 and the channel 8.
    EXPECT_EQ(Opened(), "MultiTablePopup 4 4 0SpinAndGoBuyin 2000 8");
}

TEST_F(RecentGameTest, WhoHasPlayedNothingFindsWhatSuitsThem) {
    tile->UpdateRecentGameButton();
    // Without a record and without recommendations there is nothing to enter, so the button is
    // off.
    EXPECT_FALSE(tile->GetObject().GetBelow<engine::Button>()->Interactable());

    // A broken record is none.
    engine::StoredPreferences().SetText("LastPlayedGame", R"({"SiNo":"hold'em"})");
    // One recommended game with option 5. As the record can't be read, the tile has to fall back
    // on this, and the request below carries that 5.
    auto& family = Data().RecommendOptions.emplace_back();
    family.si_no = _e_si_no::HO_NORMAL;
    auto& section = family.sectionDataList.emplace_back();
    section.game_option_No = 5;
    section.max_seat = 9;
    section.range_max_chip = 1'000'000;
    Play();
    EXPECT_THAT(Sent(), ElementsAre("RingGame_GS_Info_REQ"));
    EXPECT_EQ(Last<P_RingGame_GS_Info_REQ>().gameOptinNo, 5);
}

TEST_F(HomeTest, ATableIsOpenedOnceAndOnlyWhereThereIsRoom) {
    Connect();
    // Puts a table into the given place as if it were being played, with tournament 901 in place
    // 1, 902 in place 2 and so on.
    const auto open = [&](int index) {
        const auto table = std::make_shared<table::TableInfo>();
        table->mIndex = index;
        table->mSiNumber = _e_si_no::HO_TOURNEY;
        table->mTourIndex = 900 + index;
        table::TableInfoManager::Instance()->AddTableInfo(table);
    };
    open(1);
    // Tournament 901 is already open in place 1, so the player gets a message and the server isn't
    // asked.
    EnterTable({.game_server = 3, .tournament = 901, .table = 1});
    EXPECT_EQ(Opened(), "CommonPopup");
    EXPECT_THAT(Sent(), IsEmpty());
    EnterTable({.game_server = 3, .tournament = 950, .table = 1});
    EXPECT_THAT(Sent(), ElementsAre("GS_Info_REQ"));
    // Place 1 is taken, so the new table gets place 2.
    EXPECT_EQ(Network().tables.GetTableDataInfo(2)->_tournamentNumber, 950);

    // With these, places 1 to 4 are filled. One more table is refused with a message, again
    // without a request.
    for (int index = 2; index <= 4; ++index) open(index);
    EnterRingGame(_e_si_no::HO_NORMAL, 5);
    EXPECT_EQ(Opened(), "CommonPopup");
    EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(HomeTest, TheSlotTileShowsTheLastMachineOrTheNewOnesInTurn) {
    const auto tile = Build<RecentSlotButton>();
    List<_s_slot_info> machines;
    const auto add = [&](packets::uint32 number, _e_slot_icon_type kind) {
        auto& machine = machines.emplace_back();
        machine.slot_id = number;
        machine.slot_title = "Machine " + std::to_string(number);
        machine.slot_icon_type = kind;
    };
    add(1, _e_slot_icon_type::New);
    add(2, _e_slot_icon_type::Hot);
    add(3, _e_slot_icon_type::Featured);
    add(4, _e_slot_icon_type::New);
    const auto shown = [&] {
        // Each arrival of the list moves the tile on by one turn. The title ends in the machine's
        // number, so its last character is enough as long as the numbers have one digit.
        SlotListCame.Raise(machines);
        return TextOf("textTitle").back();
    };
    std::string turns;
    for (int i = 0; i < 5; ++i) turns += shown();
    // New and featured machines take turns, 1, 3 and 4, and then it starts over with 1 and 3.
    // Machine 2 is merely hot and is passed over.
    EXPECT_EQ(turns, "13413");
    machines.resize(1);  // fewer than the turn that is due
    EXPECT_EQ(shown(), '1');

    add(2, _e_slot_icon_type::Hot);
    // The machine played last goes before the turns, even one that is hot and would never have
    // come up in them.
    app::LastPlayedGameManager::Instance()->SaveLastPlayedSlotGame(2);
    EXPECT_EQ(shown(), '2');
}

TEST_F(HomeTest, TournamentsOfTheDay) {
    const auto tile = Build<RecommendMTTButton>();
    const auto opened = [&] {
        world.StepFor(3);
        Press("RecommendMTTButton");
        const studio::QNVariant bag = BagOf(ui::PopupType::MTT_ListPopup);
        // The bag holds a shared pointer, and GetObject gives a pointer to that, or null if there
        // is none. Hence the two steps to the tag, and an empty text without one.
        const auto* tag = bag.GetObject<std::shared_ptr<const _s_tour_tagicon>>("info");
        return tag ? (*tag)->tag_id + " of " + std::to_string((*tag)->room_type) : "";
    };
    EXPECT_EQ(TextOf("tournamentTitleText"), "Today's picks");
    EXPECT_EQ(opened(), "46 of 11");
    // Closes the first list, so that the bag read after the next tap belongs to the new one.
    Opened();

    // Before this arrives the tile shows its own title and leads to tag 46. Afterwards both the
    // title and the tag are the server's, while the room type stays 11.
    P_Lobby_Recommend_Tour_INFO info;
    info.tag_no = 12;
    info.text = "Turbo night";
    tile->UpdateRecommendMTTButton(info);
    EXPECT_EQ(TextOf("tournamentTitleText"), "Turbo night");
    EXPECT_EQ(opened(), "12 of 11");
}

}  // namespace
}  // namespace lobby
