// Presses at random in the inbox and the popups for sending, while the server is late, refuses or is gone.
// Whatever happens, money only moves.
#include <gmock/gmock.h>

#include <random>

#include "engine/ui/button.h"
#include "engine/ui/ui.h"
#include "lobby/home/gold_transfer.h"
#include "sandbox/server/world.h"
#include "sandbox/social/inbox/transfers.h"
#include "social/inbox/shell/inbox_pages.h"
#include "tests/harness/play_test.h"
#include "ui/openers/people.h"
#include "ui/popup/base_popup.h"

namespace social {
namespace {

using packets::_e_currency;

// Closes sending for a time, with a beginning and an end. The pieces join into one line of script.
constexpr const char* kClosed = R"(reply Gold_Transfer_Before {"maintenance": true,)"
                                R"("maintenance_start_date": "2026-06-10 00:00:00",)"
                                R"("maintenance_end_date": "2026-06-12 00:00:00"})";
// One entry is drawn at a time, by an index below the size of the array, so entries can be added
// freely. Doing so changes what each seed plays.
constexpr const char* kMischief[] = {"drop links",
                                     "transfer 2 gold 300000",
                                     "reply Gold_Transfer late 4",
                                     "reply Gold_Transfer never",
                                     "when Gold_Transfer drop links",
                                     "reply Gold_Transfer_Before late 3",
                                     "reply Gold_Transfer_Before code -5000",
                                     kClosed,
                                     "reply InBox_Gift_Collect late 4",
                                     "when InBox_Gift_Collect drop links",
                                     "reply InBox_List late 5",
                                     "reply InBox_List code -5000"};

// The parameter seeds the choices and also picks the device, so a failing number can be played
// again by itself.
class RandomTest : public harness::PlayTest, public testing::WithParamInterface<int> {
protected:
    // Every other one in the PC program, whose lobby goes on while the server is slow.
    RandomTest()
        : PlayTest(uint64_t(GetParam()), GetParam() % 2 ? harness::Device::kPhone : harness::Device::kPc) {}

    // What can be pressed and leads nowhere else.
    static std::vector<std::string> Offer() {
        // These are compared with the class names of the popups. A popup that is renamed or new is
        // passed over until its name stands here.
        static const std::set<std::string> kPopups{
            "InBox",          "InBox_ReceivedHistoryPopup", "CommonPopup",        "CoinTransferPopup",
            "ReconnectPopup", "MenuTransferPopup",          "TransferNoticePopup"};
        static const std::set<std::string> kElsewhere{"btn_enter", "btn_Message"};
        std::vector<std::string> names;
        client::WalkInSight([&](engine::Object& object) {
            // The popup above a control decides whether it is offered. A control with no popup
            // above it counts only within the inbox pages.
            const auto popup = object.GetAbove<ui::BasePopupMonoBehaviour>();
            const bool ours = popup ? kPopups.contains(popup->GetClass().Name())
                                    : bool(object.GetAbove<InboxPages>());  // a page of the PC lobby
            // Presses go by name, so a control without one is of no use here. Names that occur
            // twice stay in the list twice and are drawn more often.
            if (ours && object.Get<engine::Control>() && !object.Name().empty() &&
                !kElsewhere.contains(object.Name()) && client::CanBePressed(object))
                names.push_back(object.Name());
            // Lets the walk go on, so that all controls in sight are gathered and not just the
            // first.
            return false;
        });
        return names;
    }
    void OpenSomething() {
        // The PC program is led through its own menu. A button that is out of reach at the moment
        // is no failure.
        if (IsPc()) return Do("try _btnETC\nwait 0.3\ntry _btnTransfer\nwait 0.6");
        const int which = Below(4);
        if (which == 0) ui::ShowInboxPopup();
        if (which == 1) ui::ShowMenuTransferPopup();
        if (which == 2) lobby::OpenTransfer(0, "");
        if (which == 3) lobby::OpenTransfer(2, "Juniper");
        Wait(0.6);
    }
    // One turn: now and then some mischief for the server, then a press on something in sight,
    // typing if that gave a field the focus, and a pause.
    void Step() {
        if (Below(14) == 0) Scenario(kMischief[Below(std::size(kMischief))]);
        const auto names = Offer();
        // Must come before the draw below, which divides by the number of names. One time in 30
        // something is opened even though there is still something to press.
        if (names.empty() || Below(30) == 0) return OpenSomething();
        const std::string& name = names[size_t(Below(names.size()))];
        Do("try " + name);
        // An amount field gets far more than the player owns, so the popup has to limit it.
        if (engine::Ui::Get().input.Focus())
            Do(name == "_inputNickname" || name == "_inputField" ? "type Juniper" : "type 99999999999999");
        // The pauses are short against answers that are 3 to 5 seconds late, so several presses
        // can fall before one answer.
        constexpr double kPauses[] = {0, 0.05, 0.3, 0.6, 1.5};
        Wait(kPauses[Below(std::size(kPauses))]);
    }
    // Gives 0 up to end - 1. The end must not be zero.
    int Below(size_t end) { return int(random_() % end); }

    // This generator yields the same numbers everywhere, and plain remainders keep it so, where
    // the library's distributions may differ between platforms.
    std::mt19937 random_{unsigned(GetParam())};
};

TEST_P(RandomTest, MoneyOnlyMoves) {
    EnterLobby();
    ui::ShowInboxPopup();
    const int64_t at_first = Player().Has(_e_currency::gold).amount;
    // Stops at the first failure, so that the state which caused it isn't played over.
    for (int step = 0; step < 250 && !HasFailure(); ++step) Step();
    Wait(40);  // until no answer can come any more

    // What the records say has moved: sending 1,000 with a fee of 25 counts as -1,025, receiving
    // 1,000 as +1,000. Whatever else the balance gained can only be gifts of gold that were
    // collected.
    int64_t moved = 0;
    for (const auto& record : sandbox::TransfersOf(Player()))
        if (record.currency == _e_currency::gold)
            moved += record.sent ? -record.amount - record.fee : record.amount;
    // The sandbox has two gifts of gold for a newcomer.
    EXPECT_THAT(Player().Has(_e_currency::gold).amount - at_first - moved,
                testing::AnyOf(0, 5'000'000, 2'500'000, 7'500'000));
    // The client may learn of its last change a little later, so it has up to 30 seconds to agree.
    EXPECT_TRUE(Until([&] { return BalanceDifference().empty(); }, 30)) << BalanceDifference();
}
// Seeds 1 to 6: the odd ones on the phone, the even ones on the PC.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomTest, testing::Range(1, 7));

}  // namespace
}  // namespace social
