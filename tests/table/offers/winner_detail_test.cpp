// A past winner's hand, from the sandbox's list of winners to the picture.
#include "app/settings/change_setting.h"
#include "app/text/hands.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/driver.h"
#include "net/session/web_requests.h"
#include "table/jackpots/winner_detail_popups.h"
#include "table/screen/popup_kinds.h"
#include "tests/harness/play_test.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using namespace packets;
using enum _e_si_no;

class WinnerDetailTest : public harness::PlayTest {
protected:
    void SetUp() override {
        EnterLobby();
        // ExpectHandOf looks for the flag beside both names, so the setting is asked for before a
        // popup is opened.
        app::RequestSettingChange("viewflag", 1);
    }

    // Asks for a page of a single row and waits for it. The kind of reply follows from the kind of
    // winner, so one template serves both lists.
    template <class Request, class Winner>
    std::shared_ptr<const Winner> NewestWinner(_e_si_no game) {
        Request request;
        request.si_no = int32(game);
        // The first page with one row leaves one entry to take. An empty list makes at(0) throw.
        request.page = request.page_rows = 1;
        using Reply = std::conditional_t<std::is_same_v<Winner, JACKPOT_USER_INFO>, KRV_JACKPOT_USER_LIST_RES,
                                         KRV_BBJ_JACKPOT_USER_LIST_RES>;
        std::shared_ptr<const Winner> winner;
        // The slot is declared after the winner and so is destroyed before it. The reply writes to
        // the winner by reference, which therefore outlives the loading.
        engine::RoutineSlot loading;
        loading.Restart(*ui::PopupManager::Instance()->GetPopupController(),
                        session::SendJackpotHistoryPacketWebReq(request, [&](const Reply& reply) {
                            winner = std::make_shared<Winner>(reply.list.at(0));
                        }));
        // An ASSERT can't be used in a function that returns a value, so the wait of at most 5
        // seconds ends in an exception.
        if (!Until([&] { return winner != nullptr; }, 5)) throw std::runtime_error("no list of winners");
        return winner;
    }

    // Cards are told apart by the name of their object, so those of the board and those of a
    // player can be read from the same tree, in the order they stand in it.
    std::vector<uint16> CardsOn(engine::Object& object, std::string_view name) {
        std::vector<uint16> values;
        for (const auto& card : object.GetAllBelow<CardBase>())
            if (card->GetObject().Name() == name) values.push_back(uint16(card->GetCardValue()));
        return values;
    }

    // Compares the open popup with the list's entry and closes it again, so that calls can follow
    // one another. Bad-beat winners pass through here as well.
    void ExpectHandOf(const JACKPOT_USER_INFO& winner, bool poker_chips) {
        SCOPED_TRACE(winner.stage);
        Wait(1);
        ASSERT_TRUE(Screen().Shows("_goHand"));
        EXPECT_EQ(Screen().TextOf("_textHandNumber"), "#" + std::to_string(winner.stage));
        EXPECT_EQ(Screen().TextOf("_view/_textTitle"), winner.table_name);
        // Coins are kept in hundredths and poker chips are not: a reward of 250,000 reads 2,500 in
        // coins but 250,000 in chips.
        EXPECT_EQ(Screen().TextOf("_winner/_textAmount"),
                  engine::FillText("{0:#,##0}", winner.jackpot_reward / (poker_chips ? 1 : 100)));
        const std::string icon = Screen().Find("_winner/_imageCurrency").Get<engine::Image>()->SpriteName();
        // The picture must have "coin" in its name exactly when the amount is not in poker chips.
        EXPECT_EQ(icon.find("coin") == icon.npos, poker_chips) << icon;
        EXPECT_EQ(CardsOn(Screen().Find("_goHand"), "_board"), app::GetCardIndex(winner.comm_card));

        // The winner is the first tile of the ring, whatever his seat was, and appears once more
        // in the winner's box. Both tiles have to agree with the list.
        engine::Object& bottom = Screen().Find("_rings").Child(0);
        EXPECT_EQ(CardsOn(bottom, "_cards"), app::GetCardIndex(winner.hand_card));
        for (engine::Object* tile : {&bottom, &Screen().Find("_winner")}) {
            EXPECT_EQ(tile->Find("_textName")->Get<engine::Text>()->Get(), winner.nick);
            EXPECT_EQ(tile->GetBelow<ui::PlayerPortrait>()->GetImageName(), winner.img);
            EXPECT_TRUE(tile->Find("_imageFlag")->Active());
        }
        Shot(std::to_string(winner.stage));
        Press("_view/_btnBack");
        Wait(0.5);
    }
};

TEST_F(WinnerDetailTest, EachKindOfJackpotShowsItsHand) {
    for (const _e_si_no game : {HO_AOF, HO_AOF_SECOND}) {
        const auto winner = NewestWinner<KRV_JACKPOT_USER_LIST_REQ, JACKPOT_USER_INFO>(game);
        ShowAOFUserDetailPopup(game, winner);
        ExpectHandOf(*winner, game == HO_AOF_SECOND);
        // This way in knows only the number of the hand, so table, winner and cards must be found
        // from it, with the same result as above.
        ShowAOFUserDetailPopup(winner->stage, game == HO_AOF_SECOND);  // as the hand history opens it
        ExpectHandOf(*winner, game == HO_AOF_SECOND);
    }
    for (const _e_si_no game : {HO_NORMAL, OM_SECOND}) {
        const auto winner = NewestWinner<KRV_BBJ_JACKPOT_USER_LIST_REQ, BBJ_JACKPOT_USER_INFO>(game);
        ShowBBJUserDetailPopup(game, winner);
        ExpectHandOf(*winner, game == OM_SECOND);
    }
}

TEST_F(WinnerDetailTest, AnUnknownHandIsToldAlsoAfterTheTurnHasHiddenThePopup) {
    ShowAOFUserDetailPopup(1, false);
    const auto popup = ui::PopupManager::Instance()->GetPopupController()->GetLastInstantiatePopup();
    // The popup is put aside before the answer can have been shown and comes back a second later.
    // The message must survive that, or the player would look at an empty window.
    popup->StandAside(true);
    Wait(1);
    popup->StandAside(false);
    Wait(1);
    EXPECT_EQ(Screen().TextOf("_textState"), engine::Terms::Text("jackpot_hand_missing"));
}

}  // namespace
}  // namespace table
