/*
 * Opens the table's popups with an invented hand, so that each can be looked at without playing up
 * to it. An entry of kSamples pairs a name with a function that gets the popup controller and a
 * table, changes the table where the popup depends on it, and then calls the controller's Show
 * method. The help page needs no table and is entered apart.
 */
#include "app/account/account_manager.h"
#include "net/packets/game/insurance.h"
#include "table/model/table_info.h"
#include "table/offers/wait_for_progress_popup.h"
#include "table/samples/popup_samples.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_sample.h"

namespace table {
namespace {

using Popups = TablePopupController;
using Wait = WaitForProgressPopup::EProgressType;
using packets::_e_rit;

constexpr int32 kRival = 2;

void SeatRival(TableInfo& table) {
    const auto seat = std::make_shared<SeatInfo>();
    seat->mUserInfo = std::make_shared<UserInfo>();
    seat->mUserInfo->_nickName = "Marlowe";
    seat->mGCKey = table.mGCKey;
    seat->mRealSeatIndex = seat->mDisplaySeatIndex = kRival;
    seat->mHoleCardList = {Card("8c"), Card("9c")};
    table.AddSeatInfo(seat);
}

void ShowInsurance(Popups& popups, TableInfo& table) {
    SeatRival(table);
    // With this card the odds below add up: two hands and four board cards leave 44 unseen cards,
    // 13 of them win for the rival, and 13 / 44 is 2955 in ten thousand. The other 31 give 7045.
    table.AddCommunityCards(0, TableInfo::Turn, Card("6c").mNumber, Card("6c").mSuit);
    const auto offer = std::make_shared<packets::P_AII_Propose_CMD>();
    offer->timeCount = 20;
    auto& pot = offer->insurDataList.emplace_back();
    pot.potChip = pot.maxPercentPremium = 38'400'00;
    pot.investmentChip = 19'000'00;
    pot.winProb10k = 7045;
    pot.otherDataList = {{kRival, 2955, 13}};
    for (const char* out : {"Ac", "Qc", "Jc", "Tc", "5c", "4c", "3c", "Td", "Th", "Ts", "5d", "5h", "5s"})
        pot.outsLoseCardList.push_back(uint16(Card(out).Value()));
    // A copy, made before push_back: the list may move its elements, and `pot` refers to one of
    // them. The odds, the outs and the other amounts stay those of the first pot.
    auto side = pot;
    side.potIdx = 1;
    side.potChip = 6'200'00;
    offer->insurDataList.push_back(side);
    popups.ShowAllinInsurancePopup(table.mGCKey, offer);
}

const TablePopupSample kSamples[] = {
    {"AllinInsurancePopup", ShowInsurance},
    {"RunItMultiTimePopup",
     [](Popups& p, TableInfo& t) {
         p.ShowRunItMultiPopup(t.mGCKey, 0, 7045, kRival, 2955, 12, 15, _e_rit::none, 0, -1);
     }},
    {"RunItConfirm",
     [](Popups& p, TableInfo& t) {
         SeatRival(t);
         p.ShowRunItMultiPopup(t.mGCKey, kRival, 7045, 0, 2955, 12, 15, _e_rit::two_times, 1, -1);
     }},
    {"RunItMultiTimeOFFPopup", [](Popups& p, TableInfo& t) { p.ShowRunItMultiPopupOFF(t.mGCKey); }},
    {"StraddlePopup",
     [](Popups& p, TableInfo& t) { p.ShowStraddlePopup(t.mGCKey, 8, 10, 400'00, 24'650'00, true); }},
    {"WaitForProgressPopup",
     [](Popups& p, TableInfo& t) {
         SeatRival(t);
         // The two calls fill both lines of one popup. The first has no times and so no bar, the
         // second starts with 12 of 15 seconds left.
         p.ShowWaitForProgressPopup(t.mGCKey, kRival, int(Wait::RitDecision), 0, 0, _e_rit::two_times);
         p.ShowWaitForProgressPopup(t.mGCKey, kRival, int(Wait::BbcPropose), 12, 15, _e_rit::none);
     }},
    {"BadBeatCarePopup",
     [](Popups& p, TableInfo& t) { p.ShowBadBeatCarePopup(t.mGCKey, 15'200'00, 8636, 12, 15); }},
    {"TimeChipPopup",
     [](Popups& p, TableInfo& t) {
         app::AccountManager::Instance()->SetCurrency(packets::_e_currency::time_chip, 12);
         t.mTimeChipInfo.Init(packets::_e_time_chip_type::ring, 3, 1, 125);
         p.ShowTimeChipPopup(t.mGCKey);
     }},
    {"ChipDownPopup",
     [](Popups& p, TableInfo& t) {
         p.ShowChipDownPopup(t.mGCKey, 52'600'00, t.mMaxBuyinValue, t.mSBValue, t.mBBValue, 0, 0);
     }},
};

const ui::PopupSample help("PLOHelpPopup", [] { ui::ShowPLOHelpPopup(); });

}  // namespace
}  // namespace table
