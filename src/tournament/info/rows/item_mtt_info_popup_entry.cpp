/*
 * Fills the row of one entrant with rank, name, flag and bounty, and with either prizes or a
 * stack. The shorter Set builds an entrant from its arguments and passes it to the longer one.
 * Colours go on in layers, first the row, then the player's own name, then the highlight for the
 * label, so the order of these calls decides what is seen.
 */
#include "tournament/info/rows/item_mtt_info_popup_entry.h"

#include "app/account/account_manager.h"
#include "app/text/players.h"
#include "app/text/term.h"
#include "app/ui_util.h"
#include "tournament/info/rows/item_mtt_info_popup_prize.h"
#include "tournament/model/currencies.h"

namespace tournament {

void Item_mtt_InfoPopup_Entry::Set(const packets::P_MTT_InGame_Rank_Change& entrant, int64 bigBlind,
                                   bool isRegist, bool is2ndTournament, int64 bounty_value) {
    const bool playing = entrant.stack != 0;
    _textRank->Set(entrant.ranking == 0 || isRegist ? "-" : std::to_string(entrant.ranking));
    _textName->Set(entrant.user_name);
    _textReEntry->Show(entrant.entry_no > 1);
    _textReEntry->Set(fmt::format("[{}]", entrant.entry_no));
    app::SettingNationalImage(_imageFlag, entrant.flag);

    // Below 0 hides the column, 0 shows a dash, and more shows the amount in the tournament's
    // currency.
    _textBounty->Show(bounty_value >= 0);
    _textBounty->Set(bounty_value > 0 ? CurrencyOf(is2ndTournament).Text(bounty_value) : "-");
    // ShowPrizes fills the prize cells and answers whether there was a prize, which then takes the
    // place of the chips.
    _textChips->Show(!ShowPrizes(entrant.prize_data, is2ndTournament));
    _textChips->Set(playing
                        ? StackText(entrant.stack, bigBlind)
                        : app::FillTerm(entrant.sit_out_block ? "krv_sitout_block_result" : "common_out"));

    Paint({_textRank, _textName, _textChips, _textBounty}, playing ? ink::kPlain : ink::kOut);
    // Has to follow the Paint above, which would turn the bounty grey again.
    if (!playing && entrant.bounty_cnt != 0) Paint({_textBounty}, ink::kPrize);
    SetPlayerMarked(entrant.user_name);
    _imageBadge->Hide();
    // Starts from the colour the name has by now, so SetPlayerMarked must have run.
    app::SetHighlightPlayer_TMP(entrant.user_label, app::UIUtil::HexByColor(_textName->GetColor()), _textName,
                                _imageBadge);
    _textReEntry->SetColor(_textName->GetColor());
}

void Item_mtt_InfoPopup_Entry::Set(const std::string& name, int64 stack, int32 ranking, int64 bigBlind,
                                   packets::_e_client_label client_label, const std::string& flag) {
    Set({.user_name = name, .flag = flag, .ranking = ranking, .stack = stack, .user_label = client_label},
        bigBlind, false, false, -1);
}

bool Item_mtt_InfoPopup_Entry::ShowPrizes(const packets::P_MTT_InGame_Rank_Change::PrizeData& prize,
                                          bool is2ndTournament) {
    // PrizeCells deals with added money too, so the lines below serve an entrant who has added
    // money alone or nothing.
    if (prize.curreny_1_Cnt != 0 || prize.curreny_2_Cnt != 0) {
        PrizeCells{_prizeItem1, _prizeItem2, is2ndTournament, prize.is_bubble}.Show(prize);
        return true;
    }
    const bool added = prize.moneyAdd_Cnt != 0;
    _prizeItem2->GetObject().SetActive(false);
    _prizeItem1->GetObject().SetActive(added);
    // Added money alone takes the first cell here, while PrizeCells puts it in the second.
    if (added)
        _prizeItem1->SetPrizeItem(CurrencyOf(is2ndTournament).currency, prize.moneyAdd_Cnt, "", false,
                                  is2ndTournament);
    return added;
}

void Item_mtt_InfoPopup_Entry::SetPlayerMarked(const std::string& userName) {
    const bool own = userName == app::AccountManager::Instance()->userName;
    MarkRow(GetObject(), own);
    if (own) Paint({_textName}, ink::kOwn);
}

}  // namespace tournament
