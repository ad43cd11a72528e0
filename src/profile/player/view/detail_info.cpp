/*
 * Draws what is known of a player in one kind of game. SetInfo() first decides which parts are
 * visible, then fills lines and rings by the kind's form through StatisticsBlock, and finally the
 * best hand or the all-in shares. A missing record and one without any play look the same: only
 * the notice that there is nothing remains.
 */
#include "profile/player/view/detail_info.h"

#include "app/text/amounts.h"
#include "app/text/hands.h"
#include "engine/data/text_pattern.h"
#include "table/cards/card_base.h"

namespace profile {
namespace {

std::string Number(int64 number) { return engine::NumberText(number, "#,##0"); }

constexpr int kOmaha[] = {102, 106};  // ring games with a bad-beat jackpot of their own

}  // namespace

void BestHand::Set(const MyProfileData* record) {
    // _bestHand and _besthand are two fields: the first holds the cards and decides whether a hand
    // is known, the second gives the hand's name.
    const bool known = record && !record->_bestHand.empty();
    if (_cardset) _cardset->SetActive(known);
    if (_cardempty) _cardempty->SetActive(!known);
    _textBesthand->Set(known ? app::GetHandString(record->_besthand) : "");
    if (!known || !_cardset) return;
    const auto cards = app::GetCardIndex(record->_bestHand);
    size_t next = 0;
    for (const auto& view : _cardset->GetAllBelow<table::CardBase>(true)) {
        // Views beyond the number of cards hide, so a short list leaves no card of an earlier
        // player on screen.
        view->Show(next < cards.size());
        if (next < cards.size()) view->DisplayCard(cards[next++]);
    }
}

void HandShares::Set(const MyProfileData& record) {
    // The order of the counts is the order of _texts, and in reverse that of _circle_img.
    const std::vector<int> shares =
        SharesOf({record._aof_hand_premium, record._aof_hand_pockets, record._aof_hand_high,
                  record._aof_hand_suitedconnectors, record._aof_hand_suitedgappers, record._aof_hand_other});
    int sum = 0;
    for (size_t i = 0; i < shares.size(); ++i) {
        // Each picture is filled up to the running sum, and the earlier, shorter ones cover the
        // start of the later ones. Shares of 50, 30 and 20 fill their pictures to 0.5, 0.8 and 1,
        // so 50, 30 and 20 percent of the ring stay visible.
        sum += shares[i];
        if (i < _texts.size()) _texts[i]->Set(fmt::format("{}%", shares[i]));
        if (i >= _circle_img.size()) continue;
        const auto& part = _circle_img[_circle_img.size() - 1 - i];  // what is drawn last lies on top
        part->Show(shares[i] > 0);
        // Rounded shares may add up to more than 100 when SharesOf() finds none to take the
        // difference, hence the cap.
        part->SetShown(float(std::min(sum, 100)) / 100);
    }
}

void UserProfile_DetailInfo::SetInfo(const MyProfileData* record, const GameKind& kind) {
    using enum GameKind::Form;
    // Each form counts its play in other fields, so any one of the three is enough: hands, all-ins
    // with folds, or spins.
    const bool played = record && (record->_hand > 0 || record->_aof_allin + record->_aof_fold > 0 ||
                                   record->_slot_total_spin > 0);
    _goFigures->Show(played);
    _goNothing->Show(!played);
    _cards->Show(played && kind.form != Slots);
    _goPercents->Show(played && kind.form != Slots);
    // These two depend on the form alone, so they are set even when nothing was played.
    // BestHand::Set() isn't reached then.
    _bestHand->Show(kind.form == Hands);
    _handShares->Show(kind.form == AllInOrFold);
    if (!played) return;

    const auto chips = [&](int64 amount) { return app::DisplayChipText(amount, kind.money); };
    switch (kind.form) {
        case Hands:
            // The using enum above makes a bare Hands the enumerator, so the method of that name
            // needs this.
            ShowLines(this->Hands(*record, kind));
            ShowPercents({{"profile_vpip", record->_vpip},
                          {"profile_pfr", record->_per},
                          {"profile_cbet", record->_cbet},
                          {"profile_3bet", record->_3bet},
                          {"profile_wtsd", record->_wtsd},
                          {"profile_wmsd", record->_wmsd}});
            return _bestHand->Set(record);
        case AllInOrFold:
            ShowLines({{"profile_jackpots", Number(record->_aof_jackpot_cnt)},
                       {"profile_jackpot_prizes", chips(record->_aof_jackpot_prize)},
                       {"profile_bingos", Number(record->_aof_bingo_cnt)},
                       {"profile_bingo_prizes", chips(record->_aof_bingo_prize)}});
            ShowPercents({{"profile_allin", record->_aof_allin},
                          {"profile_ats", record->_aof_ats},
                          {"profile_fold", record->_aof_fold},
                          {"profile_fta", record->_aof_fta}});
            return _handShares->Set(*record);
        case Slots:
            ShowLines({{"profile_spins", Number(record->_slot_total_spin)},
                       {"profile_payouts", Number(record->_slot_total_prize)},
                       {"profile_best_payout", Number(record->_slot_max_prize)},
                       {"profile_jackpots", Number(record->_slot_jackpot_count)}});
            // Slots have no percentages; the empty list hides the rings along with their grid.
            ShowPercents({});
    }
}

std::vector<StatisticsBlock::Line> UserProfile_DetailInfo::Hands(const MyProfileData& record,
                                                                 const GameKind& kind) const {
    const auto chips = [&](int64 amount) { return app::DisplayChipText(amount, kind.money); };
    const Line hands{"profile_hands", Number(record._hand)},
        pot{"profile_biggest_pot", chips(record._biggest)};
    // In a tournament record _winrate is printed as a count before _wint, so 3 and 40 give "3/40".
    // Below, for other games, the same field is a percentage.
    if (kind.tournament)
        return {hands,
                {"profile_tournaments_won", fmt::format("{}/{}", record._winrate, record._wint)},
                pot,
                {"profile_prizes", chips(record._total_prize)}};
    // A record has separate jackpot fields for the two families of games, and its game code
    // selects the pair. Codes outside kOmaha read the nlh fields.
    const bool omaha = std::ranges::count(kOmaha, record._siNum) != 0;
    return {
        hands,
        {"profile_hands_won", fmt::format("{}%", record._winrate)},
        pot,
        {"profile_badbeats", Number(omaha ? record._plo_badbit_jackpot_cnt : record._nlh_badbit_jackpot_cnt)},
        {"profile_badbeat_prizes",
         chips(omaha ? record._plo_badbit_jackpot_prize : record._nlh_badbit_jackpot_prize)}};
}

}  // namespace profile
