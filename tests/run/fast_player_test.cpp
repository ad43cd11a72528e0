// Who knows where everything lies, and waits for nothing: whatever he brings up himself takes his next press.
#include "app/account/account_manager.h"
#include "client/command_line/sight.h"
#include "engine/ui/toggle.h"
#include "engine/ui/ui.h"
#include "tests/harness/play_test.h"
#include "ui/popup/popup_manager.h"

namespace client {
namespace {

// Feeds presses straight into the engine's input at a widget's place, fractions of a second apart,
// and checks that those the player means are heard and those meant for something else do nothing.
// Do() sets each scene with its own waiting; the tap helpers press at once and need the widget to
// be in sight already. The tests go through a card table, shop tabs and notices, questions before
// a purchase, and a slot machine.
class FastPlayerTest : public harness::PlayTest {
protected:
    using Kind = engine::PointerEvent::Kind;

    void TapAt(engine::Vec2 pixel) {
        for (const Kind kind : {Kind::Press, Kind::Release})
            engine::Ui::Get().input.Feed(engine::PointerEvent{kind, pixel});
    }
    // Tells whether there was something to press, so loops can use it as their condition. Tap()
    // makes the same a requirement.
    bool TapIfThere(const std::string& name) {
        const engine::Object* object = FindInSight(name);
        if (object) TapAt(PixelOf(*object));
        return object;
    }
    void Tap(const std::string& name, double then = 0.12) {
        EXPECT_TRUE(TapIfThere(name)) << name;
        Wait(then);
    }
    std::string Amount() { return Screen().TextOf("_bettingAmountText"); }
    bool IsOn(const std::string& name) { return FindInSight(name)->Get<engine::Toggle>()->On(); }
};

TEST_F(FastPlayerTest, IsHeardAtATable) {
    EnterLobby();
    Do("sandbox features off\npatience 200\npress enterGameButton\nuntil _btnOK\n  try _btnEmptyState\n  "
       "wait 0.5\n"
       "end\npress _btnOK\nuntil _toggleAllin\n  try _toggleDirectJoin\n  try call/_actionBtns\n  wait "
       "0.1\nend\nwait 0.4");
    // The wanted state alternates, so a tap that is lost or counted twice shows at once.
    for (const bool on : {true, false, true, false}) {
        Tap("_toggleFoldToAnyBet");
        EXPECT_EQ(IsOn("_toggleFoldToAnyBet"), on);
    }

    Do("patience 200\nuntil raise/_actionBtns\n  wait 0.1\nend\nwait 0.4");
    Tap("raise/_actionBtns");
    std::string before = Amount();
    for (const char* changes : {"_stackPlusBtn", "_stackPlusBtn", "_stackPlusBtn", "_stackPlusBtn",
                                "_stackPlusBtn", "_betShortBtns", "_stackPlusBtn"}) {
        Tap(changes);
        // exchange() hands back the old amount while storing the new one for the next round.
        // Nothing runs between the two readings, so they can differ only through the tap.
        EXPECT_NE(std::exchange(before, Amount()), Amount()) << changes;
    }
    for (const char* key : {"_bettingNumericBtn", "_numericBtn7", "_numericBtn5", "_numericBtn00"}) Tap(key);
    // The keys 7, 5 and 00 make 7500. A lost key would leave a shorter number.
    EXPECT_EQ(Amount(), "7,500");
    Tap("_numericBtnClose");
    Tap("_closeArea");

    Tap("_btnMenu", 0.2);
    Tap("Setting", 0.5);
    EXPECT_TRUE(ShowsScreen(Client(), "GameSettingInGamePopup"));
}

TEST_F(FastPlayerTest, GoesThroughTabsAndNotices) {
    EnterLobby();
    Do("press menuShop\nwait 1");
    // Ends on a tab that was open before, so going back is covered as well.
    for (const char* tab : {"tabPokerChip", "tabCardDeck", "tabItem", "tabVip", "tabCardDeck"}) {
        Tap(tab, 0.15);
        EXPECT_TRUE(IsOn(tab)) << tab;
    }

    // They came by themselves. Each closes in its turn, with a press or two that come too early.
    constexpr int kNotices = 4;
    for (int i = 0; i < kNotices; ++i)
        ui::PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {}, "News");
    Wait(1);
    int taps = 0;
    // Stops when no notice is left, or after 20 taps if one won't close.
    for (; taps < 20 && TapIfThere("btn_single"); ++taps) Wait(0.25);
    RecordProperty("taps", taps);
    // Twelve taps for four notices: one that closes each and up to two that come too early.
    EXPECT_LE(taps, 3 * kNotices);
}

// But a double tap's second half was meant for the price, not for the question that lies there by then.
TEST_F(FastPlayerTest, AnswersNoQuestionThatHeHasntRead) {
    EnterLobby();
    Do("sandbox give jewel 5000\nexpect balance\npress _text_diamond\npress tabCardDeck\nwait 1");
    const auto diamonds = [] {
        return app::AccountManager::Instance()->GetCurrency(packets::_e_currency::jewel);
    };
    const auto before = diamonds();
    std::vector<engine::Vec2> prices;
    WalkInSight([&](engine::Object& object) {
        // Keeps places rather than objects, because the second tap must hit the same pixel
        // whatever lies there by then.
        if (object.Name() == "_buttonBuy" && CanBePressed(object)) prices.push_back(PixelOf(object));
        return false;
    });
    ASSERT_GE(prices.size(), 2u);
    for (const engine::Vec2 price : prices) {
        for (const double gap : {0.12, 0.25, 0.35}) {
            TapAt(price);
            Wait(gap);
            TapAt(price);
            Wait(0.5);
            // The second tap fell where the question had come up. It must neither confirm nor
            // close it.
            EXPECT_TRUE(Sees("_buttonConfirm")) << gap << " seconds at " << price.x << ' ' << price.y;
            Do("key Escape\nexpect no widget _buttonConfirm\nwait 2.5");  // one question, not two
        }
    }
    // Checked once after all prices and gaps, so a single purchase by accident anywhere would
    // show.
    EXPECT_EQ(diamonds(), before);
}

TEST_F(FastPlayerTest, HammersASlotMachine) {
    EnterLobby();
    Do(R"(patience 60
sandbox slot list 1008
sandbox give poker_chip 20000
press tile_slot
press root_poster
expect widget spinButton
expect no widget loadingScreen
wait 0.5
press myCoin
press _btnOK
expect no widget _sliderBuyIn
wait 1)");
    const auto coins = [this] {
        std::string digits = Screen().TextOf("myCoin");
        // Keeps the digits only, so separators in the displayed sum don't cut the number short.
        std::erase_if(digits, [](char c) { return c < '0' || c > '9'; });
        return std::stoll(digits);
    };
    for (const int rate : {4, 10}) {
        // Indexed by ruled: 0 holds the spins when every press counts, 1 those under the usual
        // rules.
        int64_t spins[2] = {};
        for (const bool ruled : {false, true}) {
            std::string losses = "slot";
            // With losses only, nothing is won back, so the coins that are gone tell the number of
            // spins.
            for (int i = 0; i < 60; ++i) losses += " loss";
            Scenario(losses);
            const int64_t before = coins();
            // Twelve seconds at either rate: 48 taps at 4 a second, 120 at 10.
            for (int i = 0; i < 12 * rate; ++i) {
                if (!ruled) engine::Ui::Get().input.SeeAll();  // then every press counts
                TapIfThere(Sees("stopButton") ? "stopButton" : "spinButton");
                Wait(1.0 / rate);
            }
            // Lets the last spin end before the coins are read, and before the next round sets its
            // own results.
            Do("patience 60\nexpect widget spinButton\nwait 2");
            // A spin costs 1000, so 12,000 coins fewer are 12 spins.
            spins[ruled] = (before - coins()) / 1000;
        }
        RecordProperty(fmt::format("spins_{}", rate), spins[true]);
        RecordProperty(fmt::format("spins_{}_if_all_counts", rate), spins[false]);
        EXPECT_GE(spins[true], spins[false] - 1) << rate << " taps a second";
        // Without this, two rounds in which hardly anything was heard would agree and pass.
        EXPECT_GT(spins[true], 5);
    }
}

}  // namespace
}  // namespace client
