#include "handhistory/model/hand_builder.h"

#include <algorithm>

#include "app/text/amounts.h"
#include "app/text/hands.h"
#include "engine/data/numbers.h"
#include "handhistory/model/amounts.h"
#include "handhistory/model/labels.h"

namespace handhistory {
namespace {

constexpr Sub kStreetMarkers[] = {Sub::table_state_bet_first, Sub::table_state_bet_second,
                                  Sub::table_state_bet_third, Sub::table_state_bet_last};

}  // namespace

HandBuilder::HandBuilder(int64 number, int32 game_type, int64 viewer) {
    hand_.number = number;
    hand_.game_type = game_type;
    hand_.viewer = viewer;
}

ActionUserInfo* HandBuilder::Player(int64 user_no) {
    return const_cast<ActionUserInfo*>(hand_.Find(user_no));
}

ActionUserInfo* HandBuilder::Seat(int64 user_no, std::string_view nickname) {
    if (user_no <= 0) return nullptr;
    ActionUserInfo* player = Player(user_no);
    if (!player && hand_.players.size() == kMostPlayers) {
        hand_.broken = true;
        return nullptr;
    }
    if (!player) player = &hand_.players.emplace_back(ActionUserInfo{user_no});
    if (player->nickname.empty()) player->nickname = nickname;
    return player;
}

bool HandBuilder::PassMarker(Sub marker, std::string_view board, int64 pot) {
    const auto street = std::ranges::find(kStreetMarkers, marker);
    const bool is_street = street != std::end(kStreetMarkers);
    if (!is_street && marker != Sub::table_state_show && marker != Sub::table_state_end) return false;
    in_showdown_ = marker == Sub::table_state_show;
    round_ = is_street ? &hand_.rounds[size_t(street - kStreetMarkers)] : nullptr;
    if (round_) {
        round_->dealt = true;
        round_->pot = pot;
        round_->board = ReadCards(board, kBoardCards);
    }
    return true;
}

void HandBuilder::AddAction(const Action& action) {
    if (action.kind == Action::Kind::Fold) Player(action.user_no)->folded = true;
    if (round_) round_->actions.push_back(action);
}

void HandBuilder::AddCareDecision(int64 user_no, bool accepted, std::string_view percent) {
    if (round_ != &hand_.On(Street::Flop) && round_ != &hand_.On(Street::Turn)) return;
    const int64 rate = std::clamp<int64>(ReadHundredths(percent, AmountIn::Digits), 0, 10'000);
    round_->care.push_back({user_no, accepted, int32(rate)});
}

void HandBuilder::AddToShowdown(int64 user_no) {
    if (std::ranges::count(hand_.showdown, user_no) == 0) hand_.showdown.push_back(user_no);
}

Run& HandBuilder::RunAt(size_t run) {
    if (hand_.runs.size() <= run) hand_.runs.resize(run + 1);
    return hand_.runs[run];
}

void HandBuilder::AddRunWin(size_t run, const Run::Win& win) {
    std::vector<Run::Win>& wins = RunAt(run).wins;
    const auto earlier = std::ranges::find(wins, win.user_no, &Run::Win::user_no);
    if (earlier == wins.end())
        wins.push_back(win);
    else
        Add(earlier->amount, win.amount);
}

bool HandBuilder::IsBadBeatShare(Log code) {
    return code >= Log::bad_beat_jackpot_winner && code <= Log::bad_beat_jackpot_rest_of_player;
}

int32 HandBuilder::TimeChipsIn(std::string_view count) {
    return std::max(engine::NumberOr0<int32>(count), 0);
}

void HandBuilder::AddBadBeatShare(Log code, int64 user_no, std::string_view amount) {
    std::erase_if(hand_.bad_beat_jackpot, [&](const auto& share) { return share.user_no == user_no; });
    const auto role = BadBeatShare::Role(int(code) - int(Log::bad_beat_jackpot_winner));
    hand_.bad_beat_jackpot.push_back({user_no, role, ReadAmount(amount)});
}

void HandBuilder::ReadStakes(std::string_view stakes) {
    const size_t slash = stakes.find('/');
    if (slash == stakes.npos) return;
    hand_.small_blind = ReadAmount(stakes.substr(0, slash));
    hand_.big_blind = ReadAmount(stakes.substr(slash + 1));
}

void HandBuilder::ReadLabels(std::string_view entries) {
    for (ActionUserInfo& player : hand_.players)
        ReadLabel(entries, player.user_no, player.label, player.nation);
}

Cards HandBuilder::ReadCards(std::string_view text, size_t most) {
    Cards cards = app::GetCardIndex(text);
    hand_.broken |= cards.size() > most;
    return cards;
}

int64 HandBuilder::WholeUnits(int64 amount) const {
    return app::GetMoneyType(hand_.game_type) == app::MoneyType::Poker_Chip ? amount : amount / 100;
}

void HandBuilder::Add(int64& sum, int64 amount) {
    constexpr int64 kMost = 4'000'000'000'000'000'000;
    sum = std::clamp(sum + amount, -kMost, kMost);
}

Hand HandBuilder::Finish() {
    if (hand_.broken || hand_.players.empty()) {
        Hand nothing = HandBuilder(hand_.number, hand_.game_type, hand_.viewer).hand_;
        nothing.time = hand_.time;
        nothing.broken = true;
        return nothing;
    }
    hand_.antes = antes_ / 100;
    if (hand_.runs.size() == 1) hand_.runs.clear();
    if (!hand_.runs.empty()) hand_.board = hand_.runs.front().board;
    if (const auto last = hand_.LastStreet(); last && hand_.board.empty())
        hand_.board = hand_.On(*last).board;
    hand_.omaha =
        std::ranges::any_of(hand_.players, [](const auto& player) { return player.cards.size() > 2; });
    std::ranges::stable_sort(hand_.bad_beat_jackpot, {}, &BadBeatShare::role);
    return std::move(hand_);
}

}  // namespace handhistory
