/*
 * Fills the rules of a tournament and the figures that change while it runs. UpdateInfo shows the
 * block and writes the fixed terms, and UpdateChangeInfo writes the blinds and the level. Prices
 * go through PriceText and PriceIcon, which choose between club chips and the game's currency; the
 * info page uses them too.
 */
#include "tournament/details/tournament/mtt_game_info.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "tournament/info/rows/info_rows.h"
#include "tournament/model/currencies.h"

namespace tournament {
namespace {

// The line of a rebuy or an add-on.
struct MoreChipsLine {
    engine::Ref<engine::Widget> not_available;
    engine::Ref<engine::Image> currency;
    engine::Ref<engine::Text> offer, count;

    // Switches between the offer and the "not available" mark. The texts are set in both cases,
    // but an empty how_often hides the count even when the offer stands.
    void Show(bool available, const InfoSubject& subject, int64 price, int64 chips,
              const std::string& how_often) const {
        not_available->Show(!available);
        currency->Show(available);
        offer->Show(available);
        count->Show(available && !how_often.empty());
        currency->Set(PriceIcon(subject));
        offer->SetRich(engine::FillText("<color=#FFF578ff>{0}</color> ({1:#,0} {2})",
                                        PriceText(subject, price), chips, app::FillTerm("common_chips")));
        count->Set(how_often);
    }
};

// Gives the term for the break in which the add-on is sold: 1 ends in "1st" and 5 in "5th".
// Numbers outside 1 to 5 give an empty text, which makes Show hide the count.
std::string AddOnBreakText(int32 number) {
    constexpr const char* kOrdinals[] = {"1st", "2nd", "3rd", "4th", "5th"};
    if (number < 1 || number > std::ssize(kOrdinals)) return {};
    return app::FillTerm(std::string("clubgame_mtt_addon_") + kOrdinals[number - 1]);
}

}  // namespace

// A club number of 0 means a game outside the clubs, whose currency depends on the game.
std::string PriceText(const InfoSubject& subject, int64 amount) {
    return subject.club != 0 ? app::DisplayChipText(amount, app::MoneyType::Club_Chip)
                             : CurrencyOf(subject.game).Text(amount);
}

// Must make the same choice as PriceText, or an amount would stand beside the wrong currency's
// icon.
engine::Sprite PriceIcon(const InfoSubject& subject) {
    return subject.club != 0 ? engine::Sprites::Find("100.currency_icons", "icon_red_chip_01")
                             : CurrencyOf(subject.game).Icon();
}

void Mtt_GameInfo::UpdateInfo(const packets::P_MTT_Lobby_Detail_Data& info, const InfoSubject& subject,
                              bool bubble_protection) {
    using app::FillTerm;
    // Information_InfoPanel hides this block when it forgets a tournament, so it is shown again
    // here, when there are terms to fill it.
    GetObject().SetActive(true);
    _goMemo->Show(!info.tournament_memo.empty());
    _textTournyMemo->Set(info.tournament_memo);
    _textStartChip->SetNumber(info.starting_chips);
    _textGameType->Set(GameName(info.game_type));
    _textMinPlayer->SetRich(fmt::format("<color=#00FF9Cff>{}</color>/{}", info.min_player, info.max_player));
    ShowRebuyAndAddOn(info, subject);
    // A start minute of -1 means there are no breaks, and it also rules out the add-on in
    // ShowRebuyAndAddOn.
    _textBreakTime->Set(
        info.break_time_start_minute == -1
            ? FillTerm("common_none")
            : FillTerm("mtt_break_info", info.break_time_interval_minute, info.break_time_start_minute));
    // The re-entry line is left out of club games, though its text is still set below.
    _goReEntry->Show(subject.club == 0);
    _textRe_entryCount->Set(FillTerm(info.re_entry_cnt != 0 ? "re_entry_available" : "re_entry_not_available",
                                     info.re_entry_cnt));
    _goBubbleProtection->Show(bubble_protection);
}

// The two lines read their counts differently. A rebuy count is how many times one may rebuy, with
// -1 for no limit, while the add-on's count is used as the number of a break, and 0 makes it
// unavailable.
void Mtt_GameInfo::ShowRebuyAndAddOn(const packets::P_MTT_Lobby_Detail_Data& info,
                                     const InfoSubject& subject) {
    MoreChipsLine{_goReBuyNotAvailable, _imageReBuyCurrency, _textReBuy, _textReBuyCount}.Show(
        info.rebuyin_enable, subject, info.rebuyin_gold, info.rebuy_chips,
        app::FillTerm(info.rebuyin_cnt == -1 ? "clubgame_unlimited" : "clubgame_rebuy_times",
                      info.rebuyin_cnt));
    // An add-on is bought in a break.
    MoreChipsLine{_goAddOnNotAvailable, _imageAddOnCurrency, _textAddOn, _textAddOnCount}.Show(
        info.break_time_start_minute != -1 && info.addon_enable && info.addon_cnt != 0, subject,
        info.addon_gold, info.addon_chips, AddOnBreakText(info.addon_cnt));
}

void Mtt_GameInfo::UpdateChangeInfo(const packets::P_MTT_Lobby_Detail_Update_Data& info) {
    using app::GetChipsUnit;
    // Blinds_up is in seconds: 200 gives 3 and 20 and takes the term with seconds, while 180 gives
    // 3 and 0 and takes the one without.
    const int32 minutes = info.Blinds_up / 60, seconds = info.Blinds_up % 60;
    _textBlindUp->Set(app::FillTerm(seconds != 0 ? "krv_mae_up" : "krv_bun_up", minutes, seconds));
    _textCurrentLevel->Set(fmt::format("{} {} - {}/{}({})", app::FillTerm("mtt_blinds_level"),
                                       info.Current_Level, GetChipsUnit(info.cur_blind_SB),
                                       GetChipsUnit(info.cur_blind_BB), GetChipsUnit(info.cur_blind_ANTE)));
}

}  // namespace tournament
