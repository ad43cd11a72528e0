/*
 * Checks the seats around a table: where their plates lie, who sits where, and how clocks, blinds,
 * texts, bubbles and pictures behave over time. The fixture builds a sample ring on a test screen,
 * and a test changes the seat or the table record, steps the world forward and reads the parts by
 * name. Many tests draw the ring anew in the middle of a countdown, because that happens during
 * play and must not start the count again. No server is involved, so the state comes from the
 * samples and the calls made here.
 */
#include <gtest/gtest.h>

#include "app/data_manager.h"
#include "app/process_role.h"
#include "app/streaming_mode.h"
#include "engine/content/terms.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "table/model/table_info.h"
#include "table/samples/seat_samples.h"
#include "table/screen/holdem_game_table.h"
#include "table/seats/hand_cover_button.h"
#include "table/seats/labels/player_outs.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"

namespace table {
namespace {

using namespace engine;
using packets::_e_si_no;
using packets::_e_time;
using ChipState = TimeGauge::eTimeChipState;
using enum packets::_e_select_flag;

class SeatsTest : public testing::Test, protected TestScreen {
protected:
    void Open(int32 places, int32 taken, bool sits) {
        view = ShowSampleRing(canvas, _e_si_no::HO_NORMAL, places, taken, sits);
        ring = view->_seatRing;
        record = view->GetTableInfo();
        Pass(0.1);
    }
    void Pass(double seconds) {
        // Twenty frames make a second. Rounding keeps a product like 2.2 * 20 from losing a frame
        // to a fraction just below the whole number.
        for (int frame = 0; frame < std::lround(seconds * 20); ++frame) world.Step(0.05);
    }
    PlayerSeat& Seat(int32 place) { return *ring->GetPlayerSeat(place); }
    Object& Part(int32 place, std::string_view name) { return *Seat(place).GetObject().Find(name); }
    bool Shows(int32 place, std::string_view name) { return Part(place, name).ActiveInTree(); }
    std::string Says(int32 place, std::string_view name) { return Part(place, name).Get<Text>()->Get(); }
    // Sets the clock in the seat's record first, then lets the gauge read it; the other way round
    // the gauge would draw the old time.
    TimeGauge& StartTurn(int32 place, uint16 whole, uint16 left) {
        Seat(place).mSeatInfo->SetTime(whole, left, _e_time::turnWaitTime);
        Seat(place)._timeGauge->UpdateUI(Seat(place).mSeatInfo);
        return *Seat(place)._timeGauge;
    }

    Ref<HoldemGameTable> view;
    Ref<SeatRing> ring;
    TablePtr record;
};

TEST_F(SeatsTest, EveryRingRunsClockwiseAndKeepsItsPlatesApartAndOffTheBoard) {
    Open(2, 0, false);
    for (const auto type : {SeatRingType::FullRing, SeatRingType::HeadsUp, SeatRingType::ThreeMax,
                            SeatRingType::FourMax, SeatRingType::SixMax, SeatRingType::HeadsUpAof}) {
        SCOPED_TRACE(int(type));
        // The same ring is laid out again for each type, so seats of the layout before must not
        // remain in the list.
        ring->Init(view, record->mGCKey, record->mGameType, type, {}, false);
        Pass(0.1);
        const int32 count = TableCommonFuction::GetSeatCount(type);
        ASSERT_EQ(std::ssize(ring->mPlayerSeatList), count);
        // One place past the end and one before the start give no seat, rather than a neighbour's.
        EXPECT_FALSE(ring->GetPlayerSeat(count));
        EXPECT_FALSE(ring->GetPlayerSeat(-1));

        const Vec2 middle = ring->GetObject().ToWorld().Apply({0, 120});  // of the board
        const float buttons = view->GetObject().Find("_btnAddChip")->WorldPosition().y + 28;
        for (int32 i = 0; i < count; ++i) {
            const Vec2 plate = Part(i, "_btnBg").WorldPosition() - middle;
            const Vec2 next = Part((i + 1) % count, "_btnBg").WorldPosition() - middle;
            // The cross product is negative when the next plate lies clockwise, with y pointing
            // up: from (0, -100) to (-100, 0) it is -10,000. Two plates facing each other give 0,
            // hence the small allowance.
            EXPECT_LE(plate.x * next.y - plate.y * next.x, 0.01) << i;
            // It is enough that two plates are clear of each other on one axis, as they are
            // upright boxes.
            EXPECT_TRUE(std::abs(plate.x - next.x) > 140 || std::abs(plate.y - next.y) > 124) << i;
            EXPECT_GT(std::abs(plate.y), 59 + 26) << i;
            EXPECT_GT(Part(i, "_winProb").WorldPosition().y - 14, buttons) << i;
            const Vec2 gain = Part(i, "_acquiredChipsFX").ToWorld().Apply({0, -136});  // in the end
            EXPECT_GT(gain.y - 21, buttons) << i;
            // Adding count before the modulo keeps the seat before the first from becoming -1.
            // With two seats both neighbours are the same one.
            for (const int32 neighbour : {(i + 1) % count, (i + count - 1) % count}) {
                const Vec2 away = Part(neighbour, "_playerPortrait").WorldPosition() - gain;
                EXPECT_TRUE(std::abs(away.x) > 45 + 56 || std::abs(away.y) > 45 + 21) << i;
            }
        }
    }
}

TEST_F(SeatsTest, FreeSeatsInviteOnlyWhileThePlayerWatches) {
    Open(6, 2, true);
    EXPECT_EQ(ring->GetPlayerSeat(3), ring->GetMyPlayerSeat());
    EXPECT_EQ(ring->GetPlayerSeatOfUser(1001), ring->GetPlayerSeat(4));
    EXPECT_FALSE(Shows(0, "_goEmptyState"));
    // A made hand is put up at this place so that it can be seen to vanish when its player is
    // moved.
    Seat(4)._playerStatusPanel->DisplayHand(packets::_e_pkhand::CX_PKHAND_FLUSH);

    view->RemoveSeat(3);
    // The ring still has a seat for the player, but it is no longer in use. Without him the view
    // turns, and the remaining player moves from place 4 to place 1, leaving the other five free.
    EXPECT_FALSE(ring->GetMyPlayerSeat()->IsActive());
    EXPECT_FALSE(ring->GetPlayerSeatOfUser(1000));
    EXPECT_EQ(Seat(1)._playerStatusPanel->ShownName(), "Nadia");
    for (const int32 place : {0, 2, 3, 4, 5}) EXPECT_TRUE(Shows(place, "_goEmptyState")) << place;
    EXPECT_FALSE(Part(4, "_textHandBG").Active());
}

TEST_F(SeatsTest, ATimerThatIsDrawnAnewKeepsItsEndAndHurriesForTheLastFiveSeconds) {
    Open(6, 6, true);
    StartTurn(1, 60, 30);
    Pass(15);
    ring->ArrangeSeat();
    // 30 seconds of 60 were left and 15 have passed, so a quarter of the ring remains although it
    // was drawn anew.
    EXPECT_NEAR(Part(1, "_imageRing").Get<Image>()->Shown(), 0.25, 0.01);
    const Animator& glow = *Part(1, "_fxMyTurnEffect").Get<Animator>();
    // This leaves 5.5 seconds, just before the change, and the next second leaves 4.5, just after
    // it.
    Pass(9.5);
    EXPECT_EQ(glow.State(), "FX_MyTurnCircle");
    Pass(1);
    EXPECT_EQ(glow.State(), "FX_MyTurnCircle_5Sec");
    EXPECT_EQ(ring->ShownTurn(), 1);
    Pass(6);
    EXPECT_EQ(ring->ShownTurn(), -1);
}

TEST_F(SeatsTest, TimeChipsCountFromTheEndOfTheTurnAndAddUp) {
    Open(6, 6, true);
    TimeGauge& gauge = StartTurn(3, 20, 4);
    // The turn still has 4 seconds, so the chip's 15 wait behind them and no number shows at 3.5.
    record->SetTimeChipGaugeInfo(0, 15, 15, false, false);
    EXPECT_EQ(gauge.State(), ChipState::Use);
    Pass(3.5);
    EXPECT_FALSE(Shows(3, "_textTimeChip"));
    Pass(4);
    // 7.5 seconds have passed, 3.5 of them from the chip. 11.5 are left and are rounded up.
    EXPECT_EQ(Says(3, "_textTimeChip"), "12");
    ring->ArrangeSeat();
    EXPECT_EQ(Says(3, "_textTimeChip"), "12");

    // The next chip puts 15 on top of the 12 on show, and the 27 run from this moment. After 22.5
    // seconds 4.5 remain, shown as 5, with the wave for the last seconds.
    record->SetTimeChipGaugeInfo(0, 27, 27, false, false);
    EXPECT_EQ(gauge.State(), ChipState::Charging);
    Pass(22.5);
    EXPECT_EQ(Says(3, "_textTimeChip"), "5");
    EXPECT_TRUE(Shows(3, "_goTimeChipWave"));
    Pass(5);
    EXPECT_EQ(gauge.State(), ChipState::Enabled);
    Seat(3).SetAction(CO_BTN_CHECK);
    EXPECT_FALSE(gauge.IsShown());
}

TEST_F(SeatsTest, ATimeChipAtAnotherTableLeavesTheCountAlone) {
    Open(6, 6, true);
    StartTurn(3, 20, 1);
    record->SetTimeChipGaugeInfo(0, 15, 15, false, false);
    Pass(7.5);
    TableInfo other;
    // Another table's record sends out the same numbers. Taken for this table's, they would start
    // the count afresh, and it would read about 14 instead of 8.
    other.SetTimeChipGaugeInfo(0, 15, 15, false, false);
    Pass(1);
    EXPECT_EQ(Says(3, "_textTimeChip"), "8");
}

TEST_F(SeatsTest, TheWaitForACutLinkRunsItsWholeTime) {
    Open(6, 6, false);
    Seat(2).mSeatInfo->SetTime(20, 20, _e_time::turnLockWaitTime);
    Pass(8);
    // Had this drawing started the wait again, it would last until second 28. It is still there at
    // 19.5 and gone at 20.5.
    ring->ArrangeSeat();
    Pass(11.5);
    EXPECT_TRUE(Shows(2, "_disconnectGauge"));
    Pass(1);
    EXPECT_FALSE(Shows(2, "_disconnectGauge"));
}

TEST_F(SeatsTest, EachPostedBlindHasItsIconAndLeavesTheList) {
    Open(6, 6, false);
    record->mPostSeatIndexList = {1, 4};
    // Both icons run at the same time, and the second must not take the place of the first. When
    // its 2 seconds end, each takes its own seat off the list.
    for (const int32 seat : {1, 4}) ring->ShowBlindIconPB(ring->mRingType, seat, seat, 2);
    for (const int32 seat : {1, 4}) EXPECT_TRUE(ring->GetDealerButtonSlotTransform(seat)->GetBelow<Text>());
    Pass(2.2);
    EXPECT_TRUE(record->mPostSeatIndexList.empty());
    EXPECT_FALSE(ring->GetDealerButtonSlotTransform(1)->GetBelow<Text>());
}

TEST_F(SeatsTest, TheActionAndTheMadeHandFollowTheLanguage) {
    Open(2, 2, false);
    PlayerStatusPanel& panel = *Seat(0)._playerStatusPanel;
    panel.DisplayActionText(CO_BTN_CALL, true);
    panel.DisplayHand(packets::_e_pkhand::CX_PKHAND_FLUSH);
    // Both texts are already on show, so they have to be looked up again when the language
    // changes, not just when they are next set.
    Terms::SetLanguage("KO");
    EXPECT_EQ(panel.ShownHand(), "플러시");
    EXPECT_EQ(panel.ShownAction(), "콜");
    Terms::SetLanguage("EN");
    // The big blind has no action text, and the call shown before must not stay.
    panel.DisplayActionText(CO_BTN_BIG, true);
    EXPECT_EQ(panel.ShownAction(), "");
}

TEST_F(SeatsTest, AStreamedWindowOffersTheCoverAtTheOwnSeat) {
    Open(6, 6, true);
    PlayerSeat& mine = Seat(3);
    const Object& button = mine.GetObject().GetBelow<HandCoverButton>(true)->GetObject();
    EXPECT_FALSE(button.Active());
    app::StreamingMode::Instance()->SetStreamingMode(true);
    // The flag belongs to the whole process, so its old value is kept and put back right after the
    // click; otherwise later tests would run as that kind of client.
    const bool onPc = std::exchange(app::ProcessRole::isMultiClient, true);
    view->SetStreaming(true, true);
    EXPECT_TRUE(Shows(3, "_imageCovered"));
    button.Get<Button>()->Click();
    app::ProcessRole::isMultiClient = onPc;
    EXPECT_TRUE(Shows(3, "_imageOpen"));
    EXPECT_FALSE(record->mIsShowStremmingHandProtecter);

    // Clearing the ring takes the players away, but the window is still being streamed, so the
    // seat keeps its mark.
    ring->Clear();
    EXPECT_TRUE(mine.mIsStreamingHandOn);
}

TEST_F(SeatsTest, BubblesComeBackToTheirSeatAndUnknownNumbersShowNothing) {
    app::DataManager::Instance()->chatBubbleStrings = {
        {7, std::vector<std::string>(5, "A phrase that is far too long")}};
    Open(6, 6, false);
    CommunityController& community = *Seat(1)._communityController;
    // Below the range, just above it and the largest 16-bit number. Emoticon 15 further down is
    // still known.
    for (const int32 unknown : {-1, 16, 65535}) {
        community.ShowChatBubble(unknown);
        community.ShowEmoticon(unknown);
    }
    EXPECT_FALSE(community.GetObject().GetBelow<Image>());
    // Bubbles hang on a layer of the view and not below the seat, so that place has to be empty as
    // well.
    EXPECT_EQ(view->_trCommunityBubble->ChildCount(), 0u);

    community.ShowEmoticon(15);
    community.ShowChatBubble(7);
    // Only the first 18 characters fit into the bubble.
    EXPECT_EQ(view->_trCommunityBubble->GetBelow<Text>()->Get(), "A phrase that is f");
    community.ShowCommunityBubbleStraddle(record->mGCKey, 400'00, 5, false);
    Pass(4);
    EXPECT_FALSE(Shows(1, "_imageEmoticon"));
    // The second straddle comes 4 seconds into the first one's 5. After 4.5 more a single bubble
    // is left, as the first one's end has not removed it, and a second later its own time is up.
    community.ShowCommunityBubbleStraddle(record->mGCKey, 800'00, 5, false);
    Pass(4.5);
    EXPECT_EQ(view->_trCommunityBubble->ChildCount(), 1u);
    Pass(1);
    EXPECT_EQ(view->_trCommunityBubble->ChildCount(), 0u);
}

TEST_F(SeatsTest, OnesOwnStraddleLeavesTheCountdownInSight) {
    Open(6, 6, true);
    Seat(3)._communityController->ShowCommunityBubbleStraddle(record->mGCKey, 400'00, 5, true);
    Pass(0.5);
    const Object& said = view->_trCommunityBubble->GetBelow<Text>()->GetObject();
    EXPECT_GT(said.WorldPosition().y - Seat(3).GetObject().WorldPosition().y, 58 + 23);  // half of each
}

TEST_F(SeatsTest, APictureNameThatLeadsOutOfTheStoreKeepsThePlaceholder) {
    const auto portrait = Layouts::Build<ui::PlayerPortrait>(canvas);
    // A real picture comes first, so that the placeholder afterwards is a change and not just the
    // state the portrait began with.
    portrait->SetAvatar("avata_003.png");
    EXPECT_FALSE(portrait->IsDefaultImage());
    for (const char* name : {"../secret.png", "a/b.png", "a\\b.png"}) {
        bool answered = false;  // inside the call: nothing was asked for
        portrait->SetAvatar(name, [&] { answered = true; });
        EXPECT_TRUE(answered && portrait->IsDefaultImage()) << name;
    }
}

TEST(PlayerOutsTest, FiveOutsOfASuitBecomeOneFlushDraw) {
    // Five spades, 39 to 43, are mixed with four clubs, 0 to 3. The spades leave the list and
    // become one draw; four clubs are too few and stay single outs in their old order.
    std::vector<int32> outs{39, 0, 40, 41, 1, 42, 2, 43, 3};
    PlayerOuts::Suits draws;
    PlayerOuts::CheckFlushDraw(outs, draws);
    EXPECT_EQ(outs, (std::vector<int32>{0, 1, 2, 3}));
    EXPECT_EQ(draws, PlayerOuts::Suits{handeval::HandAnalysis::Spades});
}

}  // namespace
}  // namespace table
