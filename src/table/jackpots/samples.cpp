/*
 * Fills the jackpot popups with made-up data, so that each can be looked at without a real
 * jackpot. The rows of kAtTable need a popup controller and a table record, which their functions
 * receive as arguments; the PopupSample objects at the end need neither. ShowResult and ShowHand
 * build the larger records, and both turn card texts into packet values through Cards.
 */
#include "engine/ui/layout.h"
#include "table/jackpots/jackpot_hand_view.h"
#include "table/model/table_info.h"
#include "table/samples/popup_samples.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace table {
namespace {

using Popups = TablePopupController;
using packets::_e_si_no;
using Kind = JackpotHand::Kind;

constexpr const char* kNames[] = {
    "Marlowe", "Sable", "Kwon", "Riverstone", "Nadia", "Ito", "Foxglove", "Wolfgang the Bold", "Juniper"};

// Takes two characters for a card and steps over three, the third being the space. After the last
// card only two are left, so the step is cut to the rest of the text: "Qh 8h" moves on by 3 and
// then by 2. An empty text gives no cards.
std::vector<uint16> Cards(const char* text) {
    std::vector<uint16> cards;
    for (std::string_view rest = text; rest.size() >= 2; rest.remove_prefix(std::min<size_t>(3, rest.size())))
        cards.push_back(uint16(Card(rest.substr(0, 2)).Value()));
    return cards;
}

void ShowResult(Popups& popups, TableInfo& table) {
    // Each result takes a name from kNames, so there can be no more results than names.
    std::vector<packets::BAD_BEAT_JACKPOT_RESULT_DATA> results(7);
    for (size_t i = 0; i < results.size(); ++i) {
        auto& result = results[i];
        result.si_no = table.mSiNumber;
        result.nickname = kNames[i];
        result.img_name = fmt::format("avata_0{}", i + 1);
        // Gives the types 1, 2, 3, 3 and so on: from the third result on they are alike, as are
        // the prizes from there.
        result.bbj_reward_type = std::min<int32>(int32(i) + 1, 3);
        // The last two digits are set apart because they are hundredths: 4'280'000'00 is 4,280,000
        // whole units.
        result.prize = i == 0 ? 4'280'000'00 : i == 1 ? 2'140'000'00 : 428'000'00;
        for (const uint16 card : Cards(i == 0 ? "9s 9h 9d 9c Js" : "Qh Jh Th 9h 8h"))
            result.card_num.push_back(card);
    }
    popups.ShowBadBeatJackpotResultPopup(table.mGCKey, results);
}

// Without a server the popup has no hand, so it is given one.
void ShowHand(const char* layout, Kind kind, std::vector<const char*> holeCards) {
    // With this board 9s 9c makes four nines, and Qh 8h makes a straight flush from the eight to
    // the queen. The hole cards of the bad beat sample rely on that.
    JackpotHand hand{kind, "84210336", "Velvet 7", Cards("9h 9d Th Jh 2c"), {}, 1, kNames[0], 4'280'000};
    for (int32 seat = 0; seat < int32(holeCards.size()); ++seat)
        hand.players.push_back(
            {seat + 1, kNames[seat], seat, Cards(holeCards[seat]), {}, seat % 2 ? "JP" : "KR"});
    // Needs at least three players, since places 0 and 2 are written to. The loop comes first, as
    // it would overwrite the two special states.
    if (kind == Kind::BadBeat) {
        for (auto& player : hand.players) player.state = BBJSTATE::rest_of_player;
        // The beaten hand is the jackpot's winner: four nines get winner1, while the straight
        // flush at place 2 takes the pot.
        hand.players[0].state = BBJSTATE::winner1;
        hand.players[0].madeHand = "Four of a kind (9)";
        hand.players[2].state = BBJSTATE::opponent;
        hand.players[2].madeHand = "Straight flush (Q)";
        hand.players[2].wonPot = true;
    }
    // The layout is built into the parent of the popup controller's object, and its view gets the
    // hand through Show. The popup classes call Load instead, which names a hand without supplying
    // it.
    engine::Object& canvas = *ui::PopupManager::Instance()->GetPopupController()->GetObject().Parent();
    engine::Layouts::Build(layout, canvas)
        ->GetBelow<JackpotHandView>()
        ->Show({kind, 0, false, int32(holeCards.size())}, hand);
}

const TablePopupSample kAtTable[] = {
    {"BadBeatJackpotResultPopup", ShowResult},
    {"BadBeatJackpotPopup", [](Popups& p, TableInfo&) { p.ShowBadBeatJackpotPopup(); }},
    {"PiggyJackpotPopup",
     [](Popups& p, TableInfo&) {
         studio::QNVariant bag;
         bag.AppendString("Object_path", "PiggyJackpotPopup");
         p.OpenPopup(ui::PopupType::PiggyJackpotPopup, bag);
     }},
    {"AOFBingoPopup",
     [](Popups& p, TableInfo& t) { p.ShowAOFBingoPopup(t.mGCKey, 120'000'00, int(_e_si_no::HO_AOF)); }},
    {"AOFJackPotPopup",
     [](Popups& p, TableInfo& t) {
         p.ShowAOFJackPotPopup(t.mGCKey, 7, kNames[0], "avata_02", 4'280'000'00, int(_e_si_no::HO_AOF), {},
                               "KR");
     }},
};

const ui::PopupSample help("AOFHelpPopup", [] { ShowAOFHelpPopup(RingGameList::AOF); });
// The empty text leaves the third player without hole cards, so that case can be seen too.
const ui::PopupSample all_in("AOFJackPotUserDetailPopup", [] {
    ShowHand("AOFJackPotUserDetailPopup", Kind::AllInOrFold, {"Qh 8h", "As Ad", "", "Kc Ks"});
});
// Nine hands of four cards, as many as kNames has names for; a tenth would read past its end.
const ui::PopupSample bad_beat("BBJJackPotUserDetailPopup", [] {
    ShowHand("BBJJackPotUserDetailPopup", Kind::BadBeat,
             {"9s 9c 3d 4d", "As Ad 5c 6c", "Qh 8h 7s 2s", "Kc Ks 3c 3h", "Ac Kd 4s 4c", "Ah Qs 5d 5h",
              "Qd Qc 6s 6d", "Js Jd 7c 7d", "Ts Td 8s 8c"});
});

}  // namespace
}  // namespace table
