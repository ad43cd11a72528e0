/*
 * Describes, as data, what a player may want and which buttons lead him there, once for the phone
 * and once for the PC. The functions build an Errand from the parts in which the two differ,
 * mostly the buttons and the lines that pick a window, and hold what they share. Two static lists
 * keep the results, and AllErrands picks one. Nothing is run here: prepares and begins are text
 * for whoever plays the errand. The first two entries of a list matter to others too, as
 * at_first_kind and at_two_tables refer to their kinds.
 */
#include "tests/impatient/errands.h"

namespace impatient {
namespace {

using enum Errand::Start;

// This and to_a_seat have to stand above the lists: objects of one file are initialized in order,
// and the lists copy them.
const std::vector<std::string> no_entry{"reply Connect code -1002"};
const std::vector<std::string> to_a_seat{"objDontTouch", "_btnEmptyState", "_btnOK"};  // out of a menu first

// "Play" on the home page offers the kind that he has played last.
Errand SitDown(const std::string& game, std::vector<std::string> way) {
    // The first button decides the start, so the way must not be empty: "enterGameButton" gives
    // before_tournaments, "tile_holdem" gives anywhere. Moving the way further down does no harm
    // to this, as the members are initialized in the order written.
    return {.name = "a seat at " + game,
            .start = way.front() == "enterGameButton" ? before_tournaments : anywhere,
            .prepares = "sandbox table " + game,
            .way = std::move(way),
            .there = to_a_seat,
            .goal = kSeat,
            .pays = "Buyin_REQ",
            .troubles = no_entry,
            .tables = 1};
}

// The goal is the table itself, not a seat at it. One of two things may come in his way: the
// buy-in stays unanswered, or Connect is answered with a code.
Errand BuyIntoPickAndGo(std::vector<std::string> way) {
    return {.name = "a pick & go",
            .way = std::move(way),
            .goal = kTable,
            .pays = "PNG_Buyin_REQ",
            .troubles = {"reply PNG_Buyin never", "reply Connect code -1002"},
            .tables = 1};
}

// He is there when _btnDone shows or, if he has missed that, when the row carries the sign. For
// the row Item_MTT_NormalInfo0 this is Item_MTT_NormalInfo0/_panel_registComplete. tables stays 0,
// as the errand ends before a table opens.
Errand RegisterFor(const std::string& row, std::vector<std::string> way) {
    return {.name = "a tournament",
            .way = std::move(way),
            .goal = "_btnDone",
            .sign = row + "/_panel_registComplete",
            .pays = "MTT_Registration_REQ",
            .troubles = {"reply MTT_Registration never"},
            .ends = "_btnDone"};
}

// The sign: he may register again.
Errand Withdraw(const std::string& sign, std::vector<std::string> way) {
    // The preparation enters him first, or there would be nothing to withdraw from. pays stays
    // empty, so no request may cost him anything here.
    return {.name = "to withdraw from a tournament",
            .prepares = "sandbox tournament 9001 enter",
            .way = std::move(way),
            .goal = "_btnDone",
            .sign = sign,
            .troubles = {"reply MTT_Registration_Cancel never"},
            .ends = "_btnDone"};
}

// The way leads only as far as the table. The two buttons that bring him from there to a seat
// stand in `there`.
Errand PlaySitAndGo(std::vector<std::string> way) {
    return {.name = "a sit & go",
            .way = std::move(way),
            .there = {"_btnRegister", "_goOKButton"},
            .goal = kSeat,
            .pays = "Registration_REQ",
            .troubles = {"reply MTT_Registration never", "reply Connect code -1002"},
            .tables = 1};
}

// The preparation has three stages: it tries to take the seat until the action buttons show, calls
// for the bust, then folds until _btnReEntry shows. first_window is put in front of the first
// loop, so it has to be empty or end with a line break. tables counts from before all this, when
// he had none.
Errand EnterAgain(const std::string& first_window) {
    return {.name = "to enter a tournament again",
            .start = without_tables,
            .prepares = "sandbox tournament quick 12 reentry late 30 level 60 stack 100000\n" + first_window +
                        "until _actionBtns\n  try _btnTakeSeat\n  wait 0.5\nend\n"
                        "sandbox tournament it bust\n"
                        "until _btnReEntry\n  try fold/_actionBtns\n  wait 0.5\nend",
            .way = {"_btnReEntry", "_goOKButton"},
            .goal = kSeat,
            .pays = "Registration_REQ",
            .troubles = {"reply MTT_Registration never", "reply Connect code -1002"},
            .tables = 1};
}

// The tournament is started before he sets out, so registering leads on to a seat. RegisterFor has
// no such start and ends at _btnDone instead.
Errand EnterLate(std::vector<std::string> way) {
    return {.name = "a late entry",
            .prepares = "sandbox tournament 9001 starts 1\nwait 3",
            .way = std::move(way),
            .goal = kSeat,
            .pays = "Registration_REQ",
            .troubles = {"reply MTT_Registration never", "reply Connect code -1002"},
            .tables = 1};
}

// To a seat at a tournament that he has left.
Errand TakeSeatAgain(const std::string& prepares, std::vector<std::string> way) {
    // He starts without tables, so prepares has to seat him and make him leave again. The one
    // table more is counted from that start. pays is left empty: coming back may cost him nothing.
    return {.name = "to come back",
            .start = without_tables,
            .prepares = prepares,
            .way = std::move(way),
            .goal = kSeat,
            .troubles = no_entry,
            .tables = 1};
}

// The program is closed while he sits at a table.
Errand OpenProgramAgain(const std::string& sign_in, std::vector<std::string> way) {
    // The restart stands in begins, not in prepares, so that a trouble can already meet the
    // program as it starts. sign_in is joined to "wait 1" and must be empty or begin with a line
    // break. tables stays 0, as he ends with the seat that he had before.
    return {.name = "to open the program again",
            .start = at_first_kind,
            .begins = "wait 1\nrestart\nwait 1" + sign_in,
            .settles = 10,
            .way = std::move(way),
            .goal = kSeat,
            .troubles = no_entry};
}

// He has said no to the way back to his seat there.
Errand TakeRingSeatAgain(const std::string& lobby, std::vector<std::string> way) {
    // lobby stands between two lines and has to bring its own line break at the end, or be empty.
    // After the press the offer is gone, so the way has to lead back through the lobby.
    return {.name = "to come back to a ring game",
            .start = at_first_kind,
            .prepares = "sandbox drop relays\n" + lobby + "press btn_DualType_Left\nwait 1",
            .way = std::move(way),
            .goal = kSeat,
            .troubles = no_entry};
}

// Adds the three buttons with which leaving ends on both platforms. {"tiles/table1"} becomes
// tiles/table1, _btnMenu, Exit, btn_DualType_Right; an empty way becomes just the last three.
// tables is -1, as one fewer will be open.
Errand Leave(const std::string& name, Errand::Start start, std::vector<std::string> way) {
    way.insert(way.end(), {"_btnMenu", "Exit", "btn_DualType_Right"});
    return {.name = name, .start = start, .way = std::move(way), .goal = kNoTable, .tables = -1};
}

Errand LeaveInTurn(const std::string& first_window, std::vector<std::string> way) {
    Errand errand = Leave("to leave in his turn", at_a_seat, std::move(way));
    // Goes on until he can fold, which means that it is his turn. _btnComeback is tried as well,
    // in case he is sitting out and would get no turn.
    errand.prepares =
        first_window + "until fold/_actionBtns\n  try tiles/table1\n  try _btnComeback\n  wait 0.3\nend";
    errand.in_turn = true;
    return errand;
}

// _btnComeback serves twice: as the goal it shows that he sits out, and as the button in `ends` it
// brings him back into the game.
Errand SitOut(std::vector<std::string> way) {
    return {.name = "to sit out",
            .start = at_a_seat,
            .way = std::move(way),
            .goal = "_btnComeback",
            .sign = "@krv_hotkey_comeback",  // after this hand
            .ends = "_btnComeback"};
}

// Who has bought in for little, and has got that. Somebody else may have taken the first seat.
Errand AddChips(const std::string& opens_table, std::vector<std::string> way) {
    // The loop tries to get a seat until the smallest buy-in can be chosen, which leaves room for
    // more chips. opens_table has to end with a line break, as the loop follows directly. tables
    // is 1 although his way opens none, because the preparation does.
    return {.name = "more chips",
            .start = without_tables,
            .from_home = true,
            .prepares = "sandbox table holdem 6\n" + opens_table +
                        "until BuyInPopup/_btnMin\n  try btn_single\n  try _btnEmptyState\n  wait 0.5\nend\n"
                        "press BuyInPopup/_btnMin\npress _btnOK\nwait 12",
            .way = std::move(way),
            .goal = kChips,
            .pays = "Buyin_REQ",
            .tables = 1};
}

// opens_machine has to end with a line break, as "press myCoin" follows directly. He buys in and
// waits until the slider is gone before he sets out. The spin stands in begins, so trouble may
// already come while it runs.
Errand LeaveMachine(const std::string& opens_machine) {
    return {.name = "to leave a machine",
            .start = without_tables,
            .from_home = true,
            .prepares = opens_machine + "press myCoin\npress _btnOK\nexpect no widget _sliderBuyIn\nwait 1",
            .begins = "try spinButton\nwait 0.3",  // the link may have gone
            .way = {"back_btn"},
            .goal = kNoMachine};
}

// order gives both the request that may cost him something and the trouble: Card_Shop_Order makes
// Card_Shop_Order_REQ and "reply Card_Shop_Order never". The way that is passed need only reach
// the goods, as buying and confirming are added here.
Errand Buy(const std::string& goods, const std::string& order, std::vector<std::string> way) {
    way.insert(way.end(), {"_buttonBuy", "_buttonConfirm"});
    return {.name = goods,
            .way = std::move(way),
            .goal = "@shop_success_title",
            .pays = order + "_REQ",
            .troubles = {"reply " + order + " never"},
            .ends = "_buttonConfirm"};
}

// Keep the first two entries in place: errands that start at_first_kind or at_two_tables take
// their seats by them, here at holdem 6 and omaha 6. OpenProgramAgain counts on this, as its
// enterGameButton offers the kind that he has played last.
const std::vector<Errand> on_phone{
    SitDown("holdem 6", {"enterGameButton"}),
    SitDown("omaha 6", {"enterGameButton"}),
    SitDown("aof-chips 4", {"enterGameButton"}),
    SitDown("holdem 9", {"tile_holdem", "Item_RingGameList_NLHTable8/obj_btn_SelectEnter", "_btn_confirm"}),
    {.name = "another table",
     .start = at_a_seat,
     .way = {"tiles/table1", "_btnMenu", "MoveTable", "_btnOK"},
     .there = to_a_seat,
     .goal = kOtherTable,
     .pays = "Buyin_REQ"},
    Leave("to leave", at_a_seat, {"tiles/table1"}),
    Leave("to leave one of two tables", at_two_tables, {"tiles/table1"}),
    LeaveInTurn("", {"tiles/table1"}),
    SitOut({"tiles/table1", "_btnMenu", "Sitout"}),
    AddChips("press enterGameButton\n", {"tiles/table1", "_btnAddChip", "_btnOK"}),
    BuyIntoPickAndGo({"tile_png", "_btnRegist", "_goOKButton"}),
    PlaySitAndGo({"tile_sng", "SitNGoTable_0/btn_Register"}),
    {.name = "to watch a tournament",
     .way = {"tile_mtt", "Item_MTT_NormalInfo4/btn_state"},
     .goal = kTable,
     .troubles = no_entry,
     .tables = 1},
    RegisterFor("Item_MTT_NormalInfo0",
                {"tile_mtt", "Item_MTT_NormalInfo0/btn_state", "btn_regist", "_goOKButton"}),
    Withdraw("btn_regist", {"tile_mtt", "Item_MTT_NormalInfo0/btn_state", "_btnUnregister"}),
    EnterAgain(""),
    EnterLate({"tile_mtt", "Item_MTT_NormalInfo0/btn_state", "btn_regist", "_goOKButton"}),
    TakeSeatAgain("sandbox tournament quick 12 level 60 stack 100000\n"
                  "until _actionBtns\n  try _btnTakeSeat\n  wait 0.5\nend\n"
                  "press _btnMenu\npress Exit\npress btn_DualType_Right\n"
                  "until _btnTakeSeat\n  try btn_Close\n  try menuLobby\n  wait 0.5\nend\nwait 1",
                  {"_btnTakeSeat"}),
    TakeRingSeatAgain("", {"_btnTakeSeat"}),  // "Play" may mean another game by now
    OpenProgramAgain("", {"enterGameButton"}),
    {.name = "a machine",
     .start = without_tables,
     .way = {"tile_slot", "root_poster"},
     .goal = "spinButton",
     .ends = "back_btn"},
    LeaveMachine("press tile_slot\npress root_poster\n"),
    Buy("time chips", "Time_Chip_Shop_Order", {"menuShop", "tabItem"}),
    Buy("poker chips", "Poker_Chip_Shop_Order", {"menuShop", "tabPokerChip"}),
    Buy("a card deck", "Card_Shop_Order", {"menuShop", "tabCardDeck"}),
};

// The same errands as on the phone, by other buttons. Ways at a table begin at its own buttons,
// with no tile to press first, and the scripts name the window that their next lines are for.
// holdem 6 and omaha 6 have to come first here too. An errand added to one list is missing on the
// other platform until it is added there as well.
const std::vector<Errand> on_pc{
    SitDown("holdem 6", {"_btnTableList_holdem", "_btn_enterGroup"}),
    SitDown("omaha 6", {"_btnTableList_plo", "_btn_enterGroup"}),
    SitDown("aof-chips 4", {"_btnTableList_aof", "_btn_enterGroup"}),
    SitDown("holdem 9", {"_btnTableList_holdem", "Item_RingGameList_PC_NLHTable7/obj_btn_SelectEnter"}),
    {.name = "another table",
     .start = at_a_seat,
     .way = {"_btnMenu", "MoveTable", "_btnOK"},
     .there = to_a_seat,
     .goal = kOtherTable,
     .pays = "Buyin_REQ"},
    Leave("to leave", at_a_seat, {}),
    Leave("to leave one of two tables", at_two_tables, {}),
    LeaveInTurn("window 1\n", {}),
    SitOut({"_btnMenu", "Sitout"}),
    AddChips("window lobby\npress _btnLobby\npress _btnTableList_holdem\npress _btn_enterGroup\nwindow 1\n",
             {"_btnAddChip", "_btnOK"}),
    BuyIntoPickAndGo({"_btnTableList_png", "TableListPage_PickAndGo/_btn_randEnter", "_goOKButton"}),
    PlaySitAndGo({"_btnTableList_sng", "SitNGoTable_3/btn_Register"}),
    {.name = "to watch a tournament",
     .way = {"_btnTableList_tourny", "Item_MTT_TotalInfo_4/btn_state"},
     .goal = kTable,
     .troubles = no_entry,
     .tables = 1},
    RegisterFor("Item_MTT_TotalInfo_0", {"_btnTableList_tourny", "Item_MTT_TotalInfo_0",
                                         "TableListPage_Tournament/btn_regist", "_goOKButton"}),
    Withdraw("Item_MTT_TotalInfo_0/_panel_regist", {"_btnTableList_tourny", "Item_MTT_TotalInfo_0",
                                                    "TableListPage_Tournament/btn_regist", "_btnUnregister"}),
    EnterAgain("window 1\n"),
    EnterLate({"_btnTableList_tourny", "Item_MTT_TotalInfo_0", "TableListPage_Tournament/btn_regist",
               "_goOKButton"}),
    TakeSeatAgain("sandbox tournament 9001 enter\nsandbox tournament 9001 starts 1\nwindow 1\n"
                  "expect widget _actionBtns\npress _btnMenu\npress Exit\npress btn_DualType_Right\n"
                  "window lobby\nexpect windows 0\nwait 1",
                  {"_btnTableList_tourny", "Item_MTT_TotalInfo_0", "TableListPage_Tournament/btn_regist"}),
    OpenProgramAgain("\nwait 3\ntry _goGuestButton\nwait 1\ntry btn_DualType_Right",
                     {"_btnTableList_holdem", "_btn_enterGroup"}),
    TakeRingSeatAgain("window lobby\n", {"_btnTableList_holdem", "_btn_enterGroup"}),
    {.name = "a machine",
     .start = without_tables,
     .way = {"_btnTableList_slot", "root_poster"},
     .goal = "spinButton",
     .ends = "back_btn"},
    LeaveMachine("window lobby\npress _btnLobby\npress _btnTableList_slot\npress root_poster\nwindow 1\n"),
    Buy("time chips", "Time_Chip_Shop_Order", {"_btnShop", "tabItem"}),
    Buy("poker chips", "Poker_Chip_Shop_Order", {"_btnShop", "tabPokerChip"}),
    Buy("a card deck", "Card_Shop_Order", {"_btnShop", "tabCardDeck"}),
};

}  // namespace

// Both lists last as long as the program, so the reference may be kept. They are filled during
// static initialization, so another file's static objects can't rely on them yet.
const std::vector<Errand>& AllErrands(bool pc) { return pc ? on_pc : on_phone; }

}  // namespace impatient
