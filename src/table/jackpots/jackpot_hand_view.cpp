/*
 * Asks the hand history service for a hand, reads the reply into hand_, and lays it out on the
 * ring that has the wanted number of seats. Until then, or when the reply has no list, a sentence
 * stands in its place. Portrait images come separately: once the hand is drawn they are requested
 * by user number, and a signal brings them to be matched against hand_.
 */
#include "table/jackpots/jackpot_hand_view.h"

#include <fmt/ranges.h>

#include "app/config/form_post.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "app/text/hands.h"
#include "net/packets/lobby/system/profile.h"
#include "net/session/send.h"
#include "studio/debug.h"
#include "table/model/currency.h"
#include "table/model/table_window.h"

namespace table {
namespace {

using Mark = JackpotPlayer::Mark;

constexpr int kJackpotHandOperation = 3;

struct Request : engine::Tracked {};

// The jackpot goes before the pot, so a player who has won both gets the jackpot mark alone.
Mark MarkOf(const JackpotUserInfo& player) {
    if (player.state == BBJSTATE::winner1 || player.state == BBJSTATE::winner2) return Mark::Jackpot;
    return player.wonPot ? Mark::Pot : Mark::None;
}

}  // namespace

void JackpotHandView::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::GetUserImg, this,
                                                &JackpotHandView::OnUserImages);
}

void JackpotHandView::Load(Wanted wanted) {
    // Emptied at once, so that images which arrive during the wait find no player to match.
    hand_ = {};
    _textTitle->Set(wanted.title);
    _textHandNumber->Set("");
    ShowState("common_data_loading");
    // Assigning a new owner releases the previous one, which is how the answer to an earlier call
    // gets dropped.
    request_ = std::make_shared<Request>();
    const app::FormFields fields{{"stage", std::to_string(wanted.stage)}};
    app::PostFormAsPlayer(app::WebService::handhistory, kJackpotHandOperation, fields, request_.get(),
                          [this, wanted](const app::FormReply& reply) { OnReply(wanted, reply); });
}

void JackpotHandView::OnReply(const Wanted& wanted, const app::FormReply& reply) {
    if (!reply || !reply.json->contains("list")) {
        studio::QNDebug::Log("DoGetHandHistory", "{0}", reply.result);
        return ShowState("jackpot_hand_missing");
    }
    Show(wanted, JackpotHand::Read(reply.json->at("list"), wanted.kind, wanted.subject));
    // Has to follow Show, which fills the hand_ whose players are asked for.
    RequestImages();
}

// A sentence in place of the hand.
void JackpotHandView::ShowState(const char* term) {
    // Hand and sentence are switched in opposition: null shows the hand, a term shows the
    // sentence.
    _goHand->SetActive(!term);
    _textState->GetObject().SetActive(term);
    if (term) _textState->SetTerm(term);
}

void JackpotHandView::Show(const Wanted& wanted, JackpotHand hand) {
    hand_ = std::move(hand);
    ShowState(nullptr);
    _textTitle->Set(wanted.title.empty() ? hand_.title : wanted.title);
    _textHandNumber->Set("#" + hand_.handNumber);
    _textAmount->Set(app::DisplayChipPirzeText(hand_.prize, MoneyType::None, true, true));
    Currency(wanted.pokerChips ? MoneyType::Poker_Chip : MoneyType::Gold).SetIcon(_imageCurrency);
    _chips->Reset();
    _chips->SetMoneyType(MoneyType::Poker_Chip);  // the prize is in whole units, too
    _chips->SetUseTooltip(false);
    if (wanted.kind == JackpotHand::Kind::AllInOrFold && hand_.prize > 0)
        _chips->DisplayChips(hand_.prize, {}, false, true, false);
    // Judged by the first player's cards alone; without players the look is that of a two-card
    // game.
    const bool omaha = !hand_.players.empty() && hand_.players.front().holeCards.size() > 2;
    rail_->SetStyle(omaha ? "rail-plo" : "rail-nlh");
    ring_->SetStyle(omaha ? "felt-ring-plo" : "felt-ring");
    ShowCards(_board, std::vector<int32>(hand_.board.begin(), hand_.board.end()));
    for (const auto& ring : _rings) {
        // A ring is chosen by its number of children, which must equal seatCount. Its players
        // become seats_, indexed by the place that DisplaySeat gives.
        const bool used = int32(ring->ChildCount()) == wanted.seatCount;
        ring->SetActive(used);
        if (used) seats_ = ring->GetAllBelow<JackpotPlayer>(true);
    }
    UpdateUserInfo();
}

engine::Ref<JackpotPlayer> JackpotHandView::SeatOf(const JackpotUserInfo& player) const {
    // The ring's size is passed as the seat count, so a place other than -1 is a valid index into
    // seats_.
    const int32 place = hand_.DisplaySeat(player, int32(seats_.size()));
    return place < 0 ? nullptr : seats_[place];
}

void JackpotHandView::UpdateUserInfo() {
    const JackpotUserInfo* winner = hand_.Find(hand_.winner);
    _winner->Set(hand_.winnerName, winner ? winner->label : packets::_e_client_label::none,
                 winner ? winner->nation : "");
    // All seats are hidden first, and Set activates those that get a player, so empty places stay
    // hidden.
    for (const auto& seat : seats_) seat->GetObject().SetActive(false);
    for (const JackpotUserInfo& player : hand_.players) {
        const auto seat = SeatOf(player);
        if (!seat) continue;
        seat->Set(player.nickname, player.label, player.nation);
        seat->SetMark(MarkOf(player), player.madeHand);
        std::vector<int32> cards(player.holeCards.begin(), player.holeCards.end());
        // Fills up to two cards with hidden ones: no known cards give two backs, and four stay
        // four. The loop below runs over holeCards instead, so the filling is not dimmed.
        cards.resize(std::max<size_t>(cards.size(), 2), app::kHiddenCard);
        seat->SetCards(cards);
        for (size_t i = 0; i < player.holeCards.size(); ++i)
            if (hand_.IsDimmed(player, i)) seat->Dim(i);
    }
}

void JackpotHandView::RequestImages() {
    if (hand_.players.empty()) return;
    std::vector<int64> numbers;
    for (const JackpotUserInfo& player : hand_.players) numbers.push_back(player.userNumber);
    packets::P_User_Img_REQ request;
    request.user_list = fmt::format("{}", fmt::join(numbers, ","));
    request.gc_key = Window ? Window->GCKey() : 0;
    session::Send(request);
}

void JackpotHandView::OnUserImages(const studio::QNVariant& bag) {
    using Images = packets::List<packets::_s_user_img_data>;
    for (const auto& image : *bag.GetObject<Images>("datas")) {
        const JackpotUserInfo* player = hand_.Find(image.user_no);
        if (!player) continue;
        // A winner without a place in the ring has no seat to update, but still gets the image on
        // the separate winner portrait.
        if (const auto seat = SeatOf(*player)) seat->SetAvatar(image.img_name);
        if (image.user_no == hand_.winner) _winner->SetAvatar(image.img_name);
    }
}

}  // namespace table
