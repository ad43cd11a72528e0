// How the information page words a tournament's detail.
#include "app/text/term.h"
#include "app/ui_util.h"
#include "engine/data/numbers.h"
#include "engine/draw/styles.h"
#include "tournament/info/pages/mtt_info_page_info.h"
#include "tournament/info/rows/info_rows.h"
#include "tournament/model/currencies.h"

namespace tournament {
namespace {

using app::FillTerm;
using engine::Text;

// A fact's line holds its caption and its text, and is left out when it doesn't apply.
void ShowFact(const engine::Ref<Text>& text, bool applies, const std::string& words) {
    // Switching the parent takes the caption along with the text. The words are set even for a
    // hidden line, so callers build them whether or not the fact applies, and building them must
    // work with zero values too.
    text->GetObject().Parent()->SetActive(applies);
    text->SetRich(words);
}

// The result carries a rich text tag, so it has to end up in a text that is set as rich. Without a
// colour the words get the ink::kOwn one.
std::string Marked(const std::string& words, const char* color = ink::kOwn) {
    return fmt::format("<color={}>{}</color>", app::UIUtil::HexByColor(engine::Styles::Color(color)), words);
}

std::string Grouped(int64 number) { return engine::NumberText(number, "n0"); }

// A rebuy or an add-on. A count below 1 is no limit.
std::string MoreChipsText(const std::string& cost, int64 chips, int32 count) {
    // A count of 0 therefore puts the unlimited term in the third place, while a count of 3 goes
    // there as a number under another term.
    if (count < 1)
        return FillTerm("krv_common_chips", Marked(cost), Grouped(chips), FillTerm("clubgame_unlimited"));
    return FillTerm("infopopup_under_addon", Marked(cost), Grouped(chips), Grouped(count));
}

// Ties a prize icon's number to the term and the colour of the prize text. ShowPrizePool looks
// rows up by icon_type.
struct TicketPrize {
    int32 icon_type;
    const char* term;
    const char* color;
};
constexpr TicketPrize kTicketPrizes[] = {{402, "common_tournament_ticket", ink::kOwn},
                                         {406, "krv_prize_sattlite_ticket", "#52AEEA"},
                                         {407, "krv_prize_event_ticket", "#9FCB61"}};

}  // namespace

// Words what it costs to enter and what a player gets for it. It runs for a reply and not for a
// push, as it reads nothing from update_data.
void MTT_InfoPage_Info::ShowEntry() {
    const Detail& d = base_data;
    const Currency& money = CurrencyOf(Subject().game);
    // With is_holdem_pub the price is a ticket, so its name stands where other tournaments have an
    // amount of money.
    const auto cost = [&](const std::string& ticket, int64 amount) {
        return d.is_holdem_pub ? Text::Literal(ticket) : money.Text(amount);
    };
    // The fee plays no part in this test: a buy-in of 0 is worded as a freeroll whatever the fee.
    // Otherwise both are added, so 100 with a fee of 10 is shown as 110. With is_holdem_pub the
    // amount isn't looked at, since the ticket is the price.
    const bool free = !d.is_holdem_pub && d.buyin < 1;
    _text_buyin->SetRich(free ? FillTerm("common_freeroll")
                              : cost(d.buyin_ticket_name, engine::CappedSum(d.buyin, d.buyin_fee)));
    _img_buyinIcon->Set(d.is_holdem_pub ? money.TicketIcon() : money.Icon());

    // In a multi-day tournament without a multi-day buy-in a term stands in place of a fixed
    // number of starting chips.
    const bool carried_over = d.is_multi_day_tour && !d.is_multi_day_buyin;
    _text_startingChips->Set(carried_over ? FillTerm("multiday_player_start_chip_pc")
                                          : StackText(d.starting_chips, d.level_1_bb));
    const bool omaha = d.game_type == int32(packets::_e_si_no::OM_TOURNEY) ||
                       d.game_type == int32(packets::_e_si_no::OM_TOURNEY_SECOND);
    _text_gameType->SetTerm(omaha ? "common_plo" : "common_nlh");
    _text_minMaxPlayers->SetRich(fmt::format("{}/{}", Marked(std::to_string(d.min_player)), d.max_player));

    ShowFact(_text_reEntry, d.re_entry_cnt > 0, FillTerm("infopopup_under_cannumber", d.re_entry_cnt));
    // With is_holdem_pub the price is a ticket, so the chips and not the gold tell whether there
    // is a rebuy at all.
    ShowFact(_text_rebuy, (d.is_holdem_pub ? d.rebuy_chips : d.rebuyin_gold) > 0,
             MoreChipsText(cost(d.rebuy_ticket_name, engine::CappedSum(d.rebuyin_gold, d.rebuyin_gold_fee)),
                           d.rebuy_chips, d.rebuyin_cnt));
    // Chosen by chips or gold as for the rebuy. Without is_holdem_pub, a count below 1 leaves just
    // the unlimited term, with neither cost nor chips, whereas the rebuy line keeps both.
    ShowFact(_text_addon, (d.is_holdem_pub ? d.addon_chips : d.addon_gold) > 0,
             !d.is_holdem_pub && d.addon_cnt < 1
                 ? FillTerm("clubgame_unlimited")
                 : MoreChipsText(cost(d.addon_ticket_name, engine::CappedSum(d.addon_gold, d.addon_gold_fee)),
                                 d.addon_chips, d.addon_cnt));
}

void MTT_InfoPage_Info::ShowRules() {
    constexpr int kLongestWait = 5;  // minutes
    const Detail& d = base_data;
    // Minute -1 stands for no breaks.
    const bool breaks = d.break_time_start_minute > 0 ||
                        (d.break_time_start_minute == 0 && d.break_time_interval_minute != 0);
    // A start of 0 counts only together with an interval: start 0 and interval 60 shows the line,
    // start 0 and interval 0 hides it, and so does a start of -1.
    ShowFact(_text_breakTime, breaks,
             FillTerm("mtt_break_info", d.break_time_interval_minute, d.break_time_start_minute));
    ShowFact(_text_sitOutBlock, d.mtt_sit_out_block_lv > 0,
             FillTerm("krv_sitout_block_main1", d.mtt_sit_out_block_lv) + "\n" +
                 FillTerm("krv_sitout_block_main2", d.mtt_sit_out_block_cnt));
    ShowFact(_text_timeChip, d.is_time_chip,
             FillTerm("timechip_info1", d.time_chip_normal_table_max_cnt, d.time_chip_final_table_max_cnt));
    ShowFact(_text_wait, d.is_tour_wait, FillTerm("mtt_info_wait_txt", kLongestWait));
    _obj_bubbleProtection->Show(d.is_bubble_protection);
    _btn_structure->Show(d.is_multi_day_tour);
    _obj_memo->Show(!d.tournament_memo.empty());
    _text_memo->Set(d.tournament_memo);
}

// Half of the buy-in goes to the prize pool and half on the player's head, of which half is paid out.
void MTT_InfoPage_Info::SetBountyInfo() {
    const Detail& d = base_data;
    const Currency& money = CurrencyOf(Subject().game);
    const bool bounty = d.update_data.is_p_bounty;
    // Placeholder 0 is used twice, once for each half. A buy-in of 200 with a fee of 20 gives 100
    // + 100 + 20.
    ShowFact(_text_bountyBuyin, bounty,
             fmt::format("{0} + {0} + {1}", money.Text(d.buyin / 2), money.Text(d.buyin_fee)));
    // Half of the half on the player's head is a quarter of the buy-in, so 200 gives 50.
    ShowFact(_text_minBounty, bounty,
             FillTerm("info_bounty_player_limit", Marked(money.Text(d.buyin / 4), ink::kPrize)));
}

// Runs for each push as well as for a reply. The text is the first that fits: a counted ticket
// prize, the title of a live event, the term of a known ticket icon, and last the pool as money.
// There a pool of 1000 with a bounty pool of 500 reads 1500 if is_p_bounty is set, and 1000 if
// not.
void MTT_InfoPage_Info::ShowPrizePool() {
    const Figures& now = base_data.update_data;
    const InfoSubject subject = Subject();
    const Currency& money = CurrencyOf(subject.game);
    // The end of the table means that the icon is no ticket, so the result may be read only under
    // has_ticket_icon.
    const auto ticket = std::ranges::find(kTicketPrizes, subject.prize_icon, &TicketPrize::icon_type);
    const bool has_ticket_icon = ticket != std::end(kTicketPrizes);
    const bool counts_tickets = now.is_prize_ticket && now.prize_ticket_cnt != 0;

    if (counts_tickets)
        _text_totalPrize->Set(fmt::format("{} X{}", now.prize_ticket_name, now.prize_ticket_cnt));
    else if (base_data.live_event_payout && !base_data.is_multi_day_tour && !now.is_prize_ticket)
        _text_totalPrize->Set(base_data.prize_title);
    else if (has_ticket_icon)
        _text_totalPrize->Set(FillTerm(ticket->term));
    else
        _text_totalPrize->Set(money.Text(now.prize_pool + (now.is_p_bounty ? now.bounty_prize_pool : 0)));
    // The colour goes by the icon, even where an earlier case chose the text: counted tickets with
    // icon 406 are painted in that row's colour.
    Paint({_text_totalPrize}, has_ticket_icon ? ticket->color : ink::kOwn);
    // Forget hides the icon, so it has to be shown again here.
    _img_prizeIcon->Show();
    _img_prizeIcon->Set(has_ticket_icon || counts_tickets ? money.TicketIcon() : money.Icon());
    // Money left over beside the tickets, such as 3 tickets and 50 more. It is hidden when nothing
    // remains.
    _text_ticketCoinPrize->Show(counts_tickets && now.prize_ticket_remaining_amount > 0);
    _text_ticketCoinPrize->Set("+ " + money.Text(now.prize_ticket_remaining_amount));
}

void MTT_InfoPage_Info::ShowLevel() {
    const Figures& now = base_data.update_data;
    _text_currentBlind->SetRich(FillTerm("infopopup_under_level", now.Current_Level, now.cur_blind_SB,
                                         now.cur_blind_BB, now.cur_blind_ANTE));
    // Blinds_up is split as seconds: 125 gives 2 minutes and 5 seconds. At last_level and beyond,
    // no next level is left to count down to, so the line names the last level instead.
    _text_blindLevelUp->SetRich(now.Current_Level < base_data.last_level
                                    ? FillTerm("krv_ma_ma_ups", now.Blinds_up / 60, now.Blinds_up % 60)
                                    : FillTerm("krv_common_last_ups", base_data.last_level));
}

}  // namespace tournament
