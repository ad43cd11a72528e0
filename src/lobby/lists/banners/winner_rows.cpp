/*
 * Fills the rows of the two lists of jackpot winners. Each kind of row keeps a copy of its packet,
 * passes it to the shared Fill for portrait, texts, prize and cards, and then adds what is its
 * own: a medal, or a second prize with a count. The copy and the game that Fill has stored are
 * what the detail popup receives later, so a row has to be filled before its details are asked
 * for.
 */
#include "lobby/lists/banners/winner_rows.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/hands.h"
#include "app/ui_util.h"
#include "engine/data/dates.h"
#include "table/screen/popup_kinds.h"

namespace lobby {
namespace {

using packets::_e_si_no;

// A card that wasn't shown lies face down: the row may have held another winner's card before.
void ShowCardText(const table::CardRow& row, std::string_view text) {
    const auto cards = app::GetCardIndex(text);
    table::ShowCards(row, std::vector<int32_t>(cards.begin(), cards.end()));
}

}  // namespace

std::string JackpotWinnerRow::PrizeText(int64_t prize) const {
    return app::DisplayChipPirzeText(prize, app::GetMoneyType(_siNo), true, false);
}

void JackpotWinnerRow::Fill(const packets::JACKPOT_USER_INFO& win, _e_si_no siNo, bool highlighted,
                            bool isNew) {
    // Comes before the prize text, because PrizeText takes the currency from _siNo; a reused row
    // would otherwise format the prize for the game that it showed before.
    _siNo = siNo;
    _img_highlight->Show(highlighted);
    _obj_New->Show(isNew);
    _playerPortrait->SetAvatar(win.img);
    _playerPortrait->SetFrame(win.frame_idx, win.frame_lv);
    _playerPortrait->DisplayNationalFlag(win.country);
    _playerPortrait->SetUserBadge(packets::_e_client_label(win.user_st), highlighted ? "#ffffff" : "#f3eee2",
                                  _text_playerName);
    _text_playerName->Set(win.nick);
    _text_channelName->Set(win.table_name);
    const auto time = engine::ReadDate(win.reg_date);
    // A date that can't be read clears the text, so that the time of the row's previous win
    // doesn't stay.
    _text_winningTime->Set(time ? engine::DateText(engine::ToLocal(*time), "MM/dd HH:mm") : "");
    _text_prize->Set(PrizeText(win.jackpot_reward));
    for (const auto& icon : _img_currencyIcon) app::UIUtil::SetChipImage(app::GetMoneyType(siNo), icon);
    ShowCardText(_handCard, win.hand_card);
    ShowCardText(_comCard, win.comm_card);
}

void Item_JackpotUser::UpdateInfo(const packets::JACKPOT_USER_INFO& userInfo, int index, _e_si_no siNo,
                                  int search_type, bool isNew) {
    constexpr int kByPrize = 4;
    constexpr const char* kMedals[] = {"1F947", "1F948", "1F949"};
    _userInfo = userInfo;
    Fill(userInfo, siNo, userInfo.nick == app::AccountManager::Instance()->userName, isNew);
    // Only the order by prize gives medals, and only to the first three: index 2 gets the last
    // one, while index 3 hides the image that a reused row may still show.
    const bool medal = search_type == kByPrize && index < std::ssize(kMedals);
    _img_medal->Show(medal);
    if (medal) _img_medal->Set("emoji", kMedals[index]);
}

void Item_JackpotUser::ShowDetailPopup() {
    // The popup gets a copy of its own, which stays as it is when this row is filled with another
    // win.
    table::ShowAOFUserDetailPopup(_siNo, std::make_shared<const packets::JACKPOT_USER_INFO>(_userInfo));
}

void Item_BBJ_JackpotUser::UpdateInfo(const packets::BBJ_JACKPOT_USER_INFO& userInfo, _e_si_no siNo,
                                      bool isNew) {
    _userInfo = userInfo;
    // Here the packet tells whether it is the player's own win; the other list compares nicknames.
    Fill(userInfo, siNo, userInfo.user_flag == 1, isNew);
    _text_prize_other->Set(PrizeText(userInfo.reward_other));
    _text_prize_other_cnt->Set(std::to_string(userInfo.reward_other_cnt));
}

void Item_BBJ_JackpotUser::ShowDetailPopup() {
    table::ShowBBJUserDetailPopup(_siNo, std::make_shared<const packets::BBJ_JACKPOT_USER_INFO>(_userInfo));
}

}  // namespace lobby
