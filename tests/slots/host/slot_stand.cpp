/*
 * Lets a test play a machine against a server in the same process and compares what it shows with
 * what the server holds. Step drives everything: it moves both clocks by a frame, hands over
 * replies that are due and at times presses a button. Requests reach the server through Relay, and
 * its answers come back through Send and Deliver, which queue them for answer_time. Changes of the
 * machine's state lead to OnState, which checks board and balances. Enter has to come before
 * spinning or stepping, since it loads the machine that they work with.
 */
#include "tests/slots/host/slot_stand.h"

#include "engine/data/random.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "net/transport/packet_object.h"
#include "sandbox/server/answers.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/bar/jackpots/jackpot_hud.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/symbols/symbol_table.h"
#include "slots/host/play/my_info.h"
#include "ui/popup/popup_controller.h"

namespace slots {

using engine::Button;
using engine::Ref;

SlotStand::SlotStand(int32 machine_number)
    : number(machine_number), play(&server::PlayAt(user, *server::FindMachine(machine_number))) {
    // The same seed for each test, so that its draws don't depend on the tests before it.
    engine::SeedRandom(1);
    SetRole(session::Role::slot);  // requests go out through Relay
    user.lobby = this;
    BuyIn();
    engine::Layouts::Build<ui::PopupController>(canvas);
}

// The machine's callbacks point to this stand, so the stage goes while the stand is still whole.
// The user then forgets the stand, to which it must not send any more.
SlotStand::~SlotStand() {
    if (stage) stage->Destroy();
    user.lobby = nullptr;
}

// --- Entering

void SlotStand::Enter() {
    // Also serves to leave and come back. Replies queued for the old machine are dropped with it,
    // as are a fault and a held spin. The server's play stays, so a feature can go on in the new
    // machine.
    if (stage) stage->Destroy();
    on_the_way.clear();
    machine = nullptr;
    left = false;
    disturb = nullptr;
    held_spin = nullptr;
    KRVSlotMyInfo::isOver = false;
    KRVSlotMyInfo::slotid = std::to_string(number);
    KRVSlotMyInfo::USERNUMBER = user.number;
    stage = &canvas.AddChild("stage");
    stage->SetPlace(engine::Placement::Fill());
    stage->SetSiblingIndex(0);  // below the boxes
    loader = &stage->Add<KRVSlotGameLoader>();
    player = &stage->Add<KRVSlotGamePlayer>();
    // Open is a coroutine that goes on while the loop below steps; until it has loaded the
    // machine, the pointer is null.
    player->Start(Open());
    in_state = 0;
    constexpr double kLongestEntry = 60, kBlink = 0.2;
    double lit = 0;  // SPIN, which does nothing yet
    for (double passed = 0; !machine || machine->CurrentState() == "EnterState"; passed += kFrame) {
        // Ends the entry after 60 seconds of game time, or as soon as a step has failed fatally.
        if (passed > kLongestEntry || HasFatalFailure()) FAIL() << "nobody can enter " << play->machine.title;
        Step();
        const Ref<Button> spin = machine ? machine->MachineUI()->GetSpinButton() : Ref<Button>();
        const bool is_lit = spin && spin->GetObject().ActiveInTree() && spin->Interactable();
        // Adds up all the time in which SPIN could be pressed, not just the longest stretch. Under
        // a popup it can't be reached.
        if (is_lit && PopupSystem::Get()->Count() == 0) lit += kFrame;
    }
    EXPECT_LT(lit, kBlink) << "SPIN is lit while the machine opens";
    Step();  // the next state starts
}

engine::Routine SlotStand::Open() {
    auto failed = [](packets::_e_lcs_err_t error) { FAIL() << "entering fails: " << int(error); };
    co_await loader->Load(KRVSlotMyInfo::slotid, stage, failed, [](float) {});
    machine = loader->data.slotMachine.Get();
    spins_since_rest = 0;
    // Before the host, which puts the balance right.
    machine->OnStateChange.Add(machine, [this](const std::string& state) { OnState(state); });
    // OnState takes this flag back with the state that follows, and so checks the first board
    // after an entry against the entry data.
    machine->OnStateEnd.Add(machine,
                            [this](const std::string& state) { is_entering = state == "EnterState"; });
    player->Play(loader->data, [this] { left = true; });
}

// --- The player

void SlotStand::BuyIn() {
    constexpr int64 kPokerChips = 10'000'000;
    user.Add(packets::_e_currency::poker_chip, kPokerChips);
    // The chips go to the user first and from there into the play, the same amount both times.
    play->BuyIn(kPokerChips);
}

void SlotStand::Spin(const std::string& feature) {
    // A feature wished for in the middle of another one is dropped; the call then only goes on
    // with the running one.
    if (!feature.empty() && !play->IsInFeature())
        world_of_server.parts.Get<server::SlotHall>().next_features = {feature};
    // Keeps 500 bets in reserve: with a bet of 5'000 it buys in below 2'500'000. Host and player
    // are told of the new balance at once, or ExpectBooks would find them apart from the server.
    if (IsAtRest() && play->coins < 500 * machine->GetCurrentTotalBet()) {
        BuyIn();
        KRVSlotMyInfo::SetBothCoins(uint64_t(play->coins));
        player->AddPopCallback(play->coins);
    }
    machine->StartSpin();
}

void SlotStand::StepFor(double seconds) {
    for (double passed = 0; passed < seconds && !left; passed += kFrame) Step();
}

// Steps at least once before asking, because right after StartSpin the machine may still count as
// at rest.
void SlotStand::Finish() {
    do {
        Step();
    } while (!left && !IsAtRest() && !HasFailure());
}

void SlotStand::Step() {
    world.Step(kFrame);
    world_of_server.clock.Step(std::chrono::milliseconds(int64(kFrame * 1000)));
    const double now = world.clock.GameTime();
    while (!on_the_way.empty() && on_the_way.front().first <= now) {
        // Taken off the queue before it is called, since the reply may set off a request whose
        // answer is queued here in turn.
        const auto arrive = std::move(on_the_way.front().second);
        on_the_way.pop_front();
        arrive();
    }
    in_state += kFrame;
    if (machine && in_state > next_press) {
        // The next press follows 0.5 to 3.4 seconds later, as long as the state doesn't change;
        // OnState sets a new time.
        next_press = in_state + 0.5 + double(Random(30)) / 10;
        PressSomething();
    }
    constexpr double kLongestState = 240;  // some play a whole feature in one
    // A machine at rest may stand for as long as it likes. Anything else, loading included, counts
    // as a hang after 240 seconds.
    if (in_state > kLongestState && !(machine && IsAtRest()))
        FAIL() << "it hangs in " << (machine ? machine->CurrentState() : "the loading screen") << ", "
               << play->machine.title;
}

// What a player finds to press while the machine waits: a failure's box, a popup, something on the machine.
void SlotStand::PressSomething() {
    if (in_state < watches) return;
    if (Shows("btn_single")) return Find("btn_single").Get<Button>()->Click();
    const engine::Object& bar = machine->MachineUI()->GetObject();
    std::vector<Ref<Button>> buttons;
    const auto collect = [&](engine::Object& from) {
        for (const Ref<Button>& button : from.GetAllBelow<Button>())
            if (button->Interactable() && !button->GetObject().IsBelow(bar)) buttons.push_back(button);
    };
    collect(PopupSystem::Get()->GetObject());
    // Buttons on the machine itself have their turn only if no popup offers one, after 3 seconds
    // in the state and while the player isn't idle. Those of the bar are never pressed here.
    if (buttons.empty() && in_state > 3 && !player->IsIdle()) collect(machine->GetObject());
    if (!buttons.empty()) buttons[Random(buttons.size())]->Click();
}

// --- What must agree with the server

void SlotStand::OnState(const std::string& state) {
    in_state = 0;
    next_press = 0.5 + double(Random(30)) / 10;
    if (state == "SpinStartState") ++spins_since_rest;
    // Takes the flag and clears it, so only the first state after EnterState counts as the entry.
    const bool has_entered = std::exchange(is_entering, false);
    if (!disturb && (has_entered || state == "SpinEndState")) ExpectBoard(has_entered);
    // Balances are compared only at the end of a whole round: idle, outside a feature and after at
    // least one spin.
    if (state == "IdleState" && !play->IsInFeature() && std::exchange(spins_since_rest, 0) > 0) ExpectBooks();
}

void SlotStand::ExpectBoard(bool is_entry) {
    packets::EnterData entry = play->Entry();
    if (is_entry && play->machine.board) entry.syms = play->machine.board(entry);
    const auto& grids = entry.multi_result;
    machine->MachineGroup().ForEachWithIndex([&](MachineItem& item, int32 index) {
        // Without several grids, the first group shows the plain symbols. Otherwise group and grid
        // belong together by index, and groups beyond the last grid aren't checked.
        if (grids.empty() && index == 0)
            return ExpectCells(*item.GetReelGroup(), entry, entry.syms, is_entry);
        if (size_t(index) < grids.size())
            ExpectCells(*item.GetReelGroup(), entry, grids[size_t(index)].syms, is_entry);
    });
}

// Of a picture over several cells, all but the lowest one on its left are empty.
static std::string IdSeen(const ReelGroup& group, int32 column, int32 row, bool held) {
    const Ref<Symbol> symbol = group.GetReel(column)->GetMainSymbol(row, held);
    if (!symbol) return "nothing";
    // Looks from an empty cell downwards, then in each column further left, for the symbol whose
    // picture covers it. For a picture of 2 columns and 3 rows with its symbol in column 1 at
    // place 0, the cell in column 2 at place 2 finds it with left 1 and below 2, as 2 > 1 and 3 >
    // 2.
    for (int32 left = 0; symbol->isBlank && left <= column; ++left) {
        const BaseReel& reel = *group.GetReel(column - left);
        const int32 place = reel.CalculateMainIndex(row);
        for (int32 below = 0; below <= place; ++below) {
            const Symbol& head = *reel.GetSymbol(place - below);
            if (head.isBlank) continue;
            if (head.Kind()->rows > below && head.Kind()->columns > left) return head.symbolID;
            // The nearest symbol that isn't blank ends the search in this column, even if it is
            // too small to reach the cell.
            break;
        }
    }
    return symbol->symbolID;
}

// Row by row from the top. A link feature has a reel of one row for each cell, and holds symbols on some.
void SlotStand::ExpectCells(const ReelGroup& group, const packets::EnterData& entry,
                            const std::vector<int32>& syms, bool is_entry) {
    if (group.Column() == 0) return;  // it draws numbers
    const int32 columns = group.Column(), rows = int32(syms.size()) / columns;
    const auto kind_of = [&](int32 id) {
        return group.GetReel(0)->symbolPool->Table()->Find(std::to_string(id));
    };
    // Blanks in the entry's symbols while no link runs mean that the board is still that of a link
    // which is over. Its blank and link cells are then not compared.
    const bool is_over =
        is_entry && !machine->Info().IsLinkRespin &&
        std::ranges::any_of(syms, [&](int32 id) { return kind_of(id) && kind_of(id)->blank; });
    std::string shown, sent;
    for (int32 cell = 0; cell < columns * rows; ++cell) {
        // The server counts from the top and the reels from the bottom. With 15 symbols on 5
        // reels, cell 7 is column 2 in row 1, and cell 0 is in row 2.
        const int32 id = syms[size_t(cell)], row = rows - 1 - cell / columns;
        const BaseReel& reel = *group.GetReel(cell % columns);
        const auto kind = kind_of(id);
        // A machine without code of its own shows the link's board as it was.
        if (is_over && kind && kind->blank && typeid(*machine) != typeid(SlotMachine))
            EXPECT_NE(IdSeen(group, cell % columns, row, false), std::to_string(id)) << "a hole in the board";
        if (is_over && kind && (kind->blank || kind->link)) continue;
        // Below what is held, the reel shows anything.
        const bool held = rows == 1 || (reel.IsStickyMainSymbol(row) &&
                                        IdSeen(group, cell % columns, row, false) != std::to_string(id));
        const auto arrival = play->machine.arrives_as.find(id);
        const std::string seen = IdSeen(group, cell % columns, row, held);
        const bool arrives =
            arrival != play->machine.arrives_as.end() && seen == std::to_string(arrival->second);
        // A picture over several reels also has the id of the small symbol that it stands for.
        const auto large = group.GetReel(0)->symbolPool->Table()->Find(seen);
        const bool stands_for =
            large && large->columns > 1 && std::ranges::count(large->ids, std::to_string(id)) > 0;
        // Where another symbol may rightly stand for the one sent, the sent id is written down, so
        // the two texts agree. Comparing them whole shows the entire board in a failure.
        shown += (arrives || stands_for ? std::to_string(id) : seen) + " ";
        sent += std::to_string(id) + " ";
        if (kind && kind->coin && play->machine.coin_value)
            ExpectCoin(*reel.GetMainSymbol(row, true), entry, cell);
    }
    EXPECT_EQ(shown, sent) << columns << " reels, from the top, in " << machine->CurrentState();
}

void SlotStand::ExpectCoin(const Symbol& symbol, const packets::EnterData& entry, int32 cell) {
    constexpr const char* kJackpots[] = {"grand", "mega", "major", "minor", "mini"};
    const int64 value = play->machine.coin_value(entry, cell);
    // Only the part before the first underscore is compared; without one it is the whole text.
    const std::string shown = symbol.extraValue.substr(0, symbol.extraValue.find('_'));
    EXPECT_NE(shown, "") << "a coin without a value, on cell " << cell;
    if (value > 0) EXPECT_EQ(shown, StringUtils::ToGeneralKMB(value)) << "on cell " << cell;
    const size_t grades = play->machine.jackpots.size();
    // Negative values are jackpots, counted from -1 for "grand". A machine with fewer than five
    // has no "mega": -2 gives grade 1, which is "mega" with five jackpots but "major" with four.
    const size_t grade = value < 0 ? size_t(-value - 1) : 0,
                 name = grades < 5 && grade > 0 ? grade + 1 : grade;
    if (value < 0) EXPECT_EQ(shown, kJackpots[name]) << "on cell " << cell;
}

// The balance has to agree even after a disturbed reply. The win shown and the jackpots are
// compared only without one.
void SlotStand::ExpectBooks() {
    EXPECT_EQ(machine->Info().coins, play->coins) << "balance";
    EXPECT_EQ(KRVSlotMyInfo::Coin(), play->coins) << "balance in the host";
    if (const int64 won = machine->Info().TotalWinCoins; won > 0 && !disturb)
        EXPECT_EQ(machine->MachineUI()->GetTotalWinCoins(), won) << "win shown";
    if (!disturb) ExpectJackpots();
}

// They creep a little. From one bet's jackpots to another one's would take a minute.
void SlotStand::ExpectJackpots() {
    // A jackpot that holds 1'000'000 may show from 950'000 to 1'050'000.
    constexpr double kCreeps = 0.05;
    for (const Ref<JackpotHUD>& display : machine->GetObject().GetAllBelow<JackpotHUD>())
        for (int32 i = 0; i < display->Count(); ++i) {
            const double holds = double(display->GetCoins(i));
            if (const Ref<engine::Text>& text = display->GetJackpotText(i); text && holds > 0)
                EXPECT_NEAR(double(GetNumber(*text)), holds, holds * kCreeps) << "jackpot " << i;
        }
}

// --- The wire

void SlotStand::Disturb(std::vector<packets::uint32> replies, Disturbance change) {
    disturbed_replies = std::move(replies);
    disturb = std::move(change);
    // Starts counting anew, so that a test can tell whether this fault was met at all. The fault
    // lasts until the next entry.
    disturbed = 0;
}

void SlotStand::Relay(const packets::Packet& request, int64 /*key*/) {
    transport::PacketObject object;
    // The request is written into an object of its own, which the function below copies, because a
    // held spin is sent long after this call has returned.
    request.write(object._data, nullptr);
    const auto send = [this, object, high = request.high, low = request.low] {
        const sandbox::Packet packet{high, low, nullptr, object};
        sandbox::AnswerAnyway(world_of_server, *this, packet,
                              [&] { return sandbox::Answers<sandbox::User>::Run(packet, user); });
    };
    const bool is_spin = dynamic_cast<const packets::P_SLOT_SPIN_REQ*>(&request);
    if (is_spin && holds_feature_spins && play->IsInFeature())
        held_spin = send;
    else
        send();
}

// Tries one reply type after the other and stops at the first that fits. A type that isn't on the
// list fails the test.
void SlotStand::Send(const packets::Packet& reply) {
    using namespace packets;
    const bool known = Deliver<P_SLOT_SPIN_RES>(reply) || Deliver<P_SLOT_ENTER_RES>(reply) ||
                       Deliver<P_SLOT_BET_RES>(reply) || Deliver<P_SLOT_CHOICE_RES>(reply) ||
                       Deliver<P_SLOT_SPECIAL_RES>(reply);
    EXPECT_TRUE(known) << reply.high << "/" << reply.low;
}

// Answers whether the packet is of this type, not whether it arrives. The change is made to a
// copy, so the server's own reply stays as it was.
template <class Reply>
bool SlotStand::Deliver(const packets::Packet& packet) {
    const auto* sent = dynamic_cast<const Reply*>(&packet);
    if (!sent) return false;
    Reply reply = *sent;
    if (disturb && std::ranges::count(disturbed_replies, Reply::kPid) > 0) {
        ++disturbed;
        disturb(reply.res_json, reply.err);
        // Silence: the reply counts as known but isn't queued.
        if (reply.res_json.empty() && reply.err == packets::_e_lcs_err_t{}) return true;
    }
    on_the_way.emplace_back(world.clock.GameTime() + answer_time, [reply] {
        // Looked up only on arrival. If nobody waits for this type of reply by then, it is
        // dropped.
        if (WaitingForReply<Reply>.owner) WaitingForReply<Reply>.call(std::make_shared<Reply>(reply));
    });
    return true;
}

}  // namespace slots
