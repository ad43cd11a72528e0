// Which tournaments pass a filter, and what their rows say.
#include "app/bookmarks.h"
#include "app/text/server_time.h"
#include "engine/ui/layout.h"
#include "tests/tournament/lists/lists_test.h"
#include "tournament/lists/rows/item_mtt_info.h"
#include "tournament/model/currencies.h"

namespace tournament {
namespace {

using namespace packets;
using Server = tour::_e_state;
using Flag = bool Tournamnet_Filter::*;
using F = Tournamnet_Filter;
using enum FilterRules;

class ListRulesTest : public ListsTest {
protected:
    void SetUp() override {
        ListsTest::SetUp();
        // Fixes the bounds between low, normal and high that the cases below count on: 100 and 500
        // in coins, 10 and 50 in poker chips.
        TournamentManager::Instance()->SetFilterValue(100, 500);
        TournamentManager::Instance()->SetFilterValue_PokerChip(10, 50);
    }
    // A tournament open for registration that starts in ten minutes. Its id is 1, which tests use
    // to enter or bookmark it.
    static _s_mtt_list_info Costing(int64 buyin, int64 fee = 0) {
        return {.data = {.state = Server::reg, .tournament_id = 1, .buyin = buyin, .fee = fee},
                .start_time = Now() + 600};
    }
    static int32 Now() { return int32(engine::UnixSeconds(app::GetCurrentUTCTime())); }
    // Filters a list of just this record, so an empty result means that it was refused. No tags
    // means that no tag was chosen.
    static bool Passes(const _s_mtt_list_info& record, const F& filter, FilterRules rules, bool chips = false,
                       const TagIds& tags = {}) {
        return !Filtered({mtt_list_totalInfo(record)}, filter, tags, rules, chips).empty();
    }
    // Of free, low, normal and high, those that list it when they are on alone.
    static std::string BandsOf(const _s_mtt_list_info& record, FilterRules rules, bool chips) {
        std::string bands;
        for (const auto& [letter, flag] : {std::pair<char, Flag>{'F', &F::isFreeroll},
                                           {'L', &F::isBuyinLow},
                                           {'N', &F::isBuyinNormal},
                                           {'H', &F::isBuyinHigh}}) {
            // All five options are switched off by name, because they are on by default and would
            // let the record through whatever the band under test does.
            F filter{.isTicketOnly = false,
                     .isFreeroll = false,
                     .isBuyinLow = false,
                     .isBuyinNormal = false,
                     .isBuyinHigh = false};
            filter.*flag = true;
            if (Passes(record, filter, rules, chips)) bands += letter;
        }
        return bands;
    }
};

TEST_F(ListRulesTest, BandsGoByListAndCurrency) {
    // Normal and Section go by buy-in plus fee. Coin bands overlap: 90+10 meets the bound of 100
    // and is low and normal, 300 is normal and high, and 501 is beyond them all. Chip bands do
    // not: 10 is low, 50 normal, 50+1 high. My and Result leave out the fee, so 100 with a fee of
    // 1 is still low and normal, and 0 with a fee of 5 is free. Result measures chips by the coin
    // bounds too, which makes 51 low.
    const struct {
        int64 buyin, fee;
        FilterRules rules;
        bool chips;
        const char* bands;
    } cases[] = {{0, 0, Normal, false, "F"},    {90, 10, Normal, false, "LN"}, {100, 1, Normal, false, "N"},
                 {300, 0, Normal, false, "NH"}, {500, 0, Section, false, "H"}, {501, 0, Normal, false, ""},
                 {10, 0, Normal, true, "L"},    {50, 0, Section, true, "N"},   {50, 1, Normal, true, "H"},
                 {100, 1, My, false, "LN"},     {0, 5, Result, false, "F"},    {51, 0, Result, true, "L"}};
    for (const auto& one : cases)
        EXPECT_EQ(BandsOf(Costing(one.buyin, one.fee), one.rules, one.chips), one.bands) << one.buyin;
    EXPECT_TRUE(Passes(Costing(501), {}, Normal)) << "with all bands on, there is no upper bound";
}

TEST_F(ListRulesTest, SpeedsAndTags) {
    _s_mtt_list_info record = Costing(1);
    record.data.icon = 8 | 16;
    // This record counts under more than one speed: it is hidden with turbo and hyper off although
    // normal is on, and listed with turbo alone on.
    EXPECT_FALSE(Passes(record, {.isSpeedTourbo = false, .isSpeedHyper = false}, Normal));
    EXPECT_TRUE(Passes(record, {.isSpeedNormal = false, .isSpeedHyper = false}, Normal));

    record.data.tag_list = {5};
    // The record shares one of the two chosen tags. That is enough in Normal and My, but not in
    // Result.
    EXPECT_TRUE(Passes(record, {}, Normal, false, {5, 7}));
    EXPECT_TRUE(Passes(record, {}, My, false, {5, 7}));
    EXPECT_FALSE(Passes(record, {}, Result, false, {5, 7}));
    EXPECT_FALSE(Passes(record, {}, Normal, false, {7}));

    // Once the manager knows tag 5 by this name, the open lists hide the record unless that very
    // tag is chosen. The player's own list shows it regardless.
    TournamentManager::Instance()->Update_TagLists({{.id = 5, .name = "holdempub_tag_key"}});
    EXPECT_FALSE(Passes(record, {}, Normal));
    EXPECT_FALSE(Passes(record, {}, Section));
    EXPECT_TRUE(Passes(record, {}, My));
    EXPECT_TRUE(Passes(record, {}, Normal, false, {5}));
}

TEST_F(ListRulesTest, CanEnterNeedsAnOpenDoorAndTheListsOwnCurrency) {
    const F able{.isBuyinAble = true};
    const int64 chips = CurrencyOf(true).Balance();
    // Coins must cover one more than the whole chip balance. Only then does the same cost, refused
    // in chips and accepted in coins, prove which balance was looked at.
    ASSERT_GT(CurrencyOf(false).Balance(), chips + 1);
    EXPECT_TRUE(Passes(Costing(chips), able, Normal, true));
    EXPECT_FALSE(Passes(Costing(chips, 1), able, Normal, true));
    EXPECT_FALSE(Passes(Costing(chips, 1), able, Section, true));
    EXPECT_TRUE(Passes(Costing(chips, 1), able, Normal, false));

    _s_mtt_list_info record = Costing(7);
    record.data.buyin_type = uint8(_e_currency::ticket);
    // The coins would cover 7, but a buy-in payable by ticket is not met by a balance.
    EXPECT_FALSE(Passes(record, able, Normal));

    record = Costing(7);
    record.data.state = Server::wait;
    // While the state is wait, Normal counts it as closed to the player, whereas Section still
    // lists it.
    EXPECT_FALSE(Passes(record, able, Normal));
    EXPECT_TRUE(Passes(record, able, Section));

    record.data.state = Server::play;
    // It started 60 seconds ago, so late registration of 60 seconds is still open, the bound
    // included, and one of 59 is over.
    record.start_time = Now() - 60;
    record.lr_time = 60;
    EXPECT_TRUE(Passes(record, able, Normal));
    record.lr_time = 59;
    EXPECT_FALSE(Passes(record, able, Normal));
    record.lr_time = 600;
    EXPECT_FALSE(Passes(record, {}, Section)) << "it has started without players";
    // The entry is for id 1, the record's own. Late registration still has minutes to run, so
    // being entered is the only reason left to refuse it.
    TournamentManager::Instance()->AddRegistList(1, 0, false, 1, 0);
    EXPECT_FALSE(Passes(record, able, Normal)) << "the player is in already";
}

TEST_F(ListRulesTest, ATicketListsWhatItPaysFor) {
    ListEntries all;
    const auto add = [&](auto change) {
        _s_mtt_list_info record = Costing(90, 10);
        // Ids follow the order of the calls, 1 to 7, so the expected lists name the records below
        // by position. The change comes after the id is set and before the record is stored.
        record.data.tournament_id = int32(all.size() + 1);
        change(record);
        all.emplace_back(record);
    };
    add([](auto&) {});
    add([](auto& r) { r.data.fee = 11; });
    add([](auto& r) { r.data.buyin_type = uint8(_e_currency::gold); });
    add([](auto& r) { r.data.state = Server::play; });
    add([](auto& r) { r.data.is_multi_day_tour = true; });
    add([](auto& r) { r.is_holdem_pub = true, r.buyin_ticket_name = "Pub"; });
    add([](auto& r) { r.data.buyin_type = uint8(_e_currency::poker_chip); });

    const P_Ticket_List_V2 by_value{._ticket_buyin_value = 100}, by_name{._ticket_name = "Pub"};
    // By value, 1 matches with 90+10 and 4 although it is being played, which Section does not
    // allow. The others fall out: 2 costs 101, 3 is paid in gold, 5 lasts several days, 6 goes by
    // its ticket's name and 7 is in poker chips.
    EXPECT_EQ(IdsOf(ForTicket(all, by_value, Normal)), (Ids{1, 4}));
    EXPECT_EQ(IdsOf(ForTicket(all, by_value, Section)), Ids{1});
    EXPECT_EQ(IdsOf(ForTicket(all, by_name, Normal)), Ids{6});
}

TEST_F(ListRulesTest, PinnedOnesComeFirstAndEqualsKeepTheirOrder) {
    ListEntries entries;
    for (const auto& [start, pinned] : {std::pair{30, false}, {10, false}, {40, true}, {10, false}})
        entries.emplace_back(_s_mtt_list_info{
            .data = {.tournament_id = int32(entries.size() + 1)}, .start_time = start, .top_option = pinned});
    SortForList(entries, ListType::Normal);
    // 3 is pinned and leads in spite of the latest start. 2 and 4 both start at 10 and stay as
    // they came, which a sort that is not stable would not promise; 1 starts at 30 and ends the
    // list.
    EXPECT_EQ(IdsOf(entries), (Ids{3, 2, 4, 1}));
}

TEST_F(ListRulesTest, ARowShowsItsRecordAndNothingOfTheOneBefore) {
    Open();
    const auto row = engine::Layouts::Build<Item_MTT_NormalInfo>(Popup().GetObject());
    const auto text = [&](const char* name) {
        const auto part = row->GetObject().Find(name);
        // A part that is switched off may still hold its old text, so its state is asked first.
        return part->Active() ? part->Get<engine::Text>()->Get() : "(hidden)";
    };
    const auto shows = [&](const char* name) { return row->GetObject().Find(name)->Active(); };

    _s_mtt_list_info record = Costing(4'500'000, 500'000);  // the newcomer has two tickets for that
    record.data.icon = 8 | 16;
    record.data.total_prize = 100'000;
    record.min_ticke_cnt = 3;
    record.is_prize_ticket = true;
    record.tour_color = 3;
    row->Set_MTT_Info(mtt_list_totalInfo(record), false);
    // Amounts are shown divided by 100: 4,500,000 and the fee of 500,000 make 50K, and the prize
    // of 100,000 makes 1K. The prize is spread over two parts, with the number of tickets in the
    // second.
    EXPECT_EQ(text("_text_buyin_value"), "Buy-in 50K");
    EXPECT_EQ(text("_text_ableTicketCount_value"), "Tickets: 2");
    EXPECT_EQ(text("_text_sub_totalPrize_value"), "Prize 1K(");
    EXPECT_EQ(text("_text_totalPrize_value"), "x3)");
    EXPECT_TRUE(shows("_obj_HyperTurboIcon") && !shows("_obj_TurboIcon") && shows("_img_recommendIcon"));

    // The same row takes a second record that lacks the tickets, prize and icons of the first, so
    // whatever the row fails to reset would show here.
    record = Costing(4'500'000, 500'000);
    record.data.state = Server::play;
    record.data.icon_type = 406;
    record.data.bg_filename = "plain.png";
    // The error must be announced before the row is set, since setting it is what reads the
    // background's name.
    harness::ExpectError("file Format error");
    row->Set_MTT_Info(mtt_list_totalInfo(record), false);
    EXPECT_EQ(text("_text_ableTicketCount_value"), "(hidden)");
    EXPECT_EQ(text("_text_sub_totalPrize_value"), "(hidden)");
    EXPECT_EQ(text("_text_totalPrize_value"), "Satellite ticket");
    EXPECT_FALSE(shows("_obj_HyperTurboIcon") || shows("_img_recommendIcon") ||
                 shows("_img_prizeticket_icon"));

    // The first call adds the bookmark, under the tournament's id as text, and the second removes
    // it again.
    row->OnChange_BookMark();
    EXPECT_TRUE(app::Bookmarks::Instance()->isBookMaked(app::BOOKMARK_KIND::MTT, "1"));
    row->OnChange_BookMark();
    EXPECT_EQ(app::Bookmarks::Instance()->GetBookMarkCount(), 0);
}

}  // namespace
}  // namespace tournament
