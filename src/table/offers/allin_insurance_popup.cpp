/*
 * Runs the insurance offer of an all-in, one pot after another under a single countdown. Fill
 * unpacks the offer and shows the first pot; UpdateInfo builds a fresh cover for the current pot
 * and fills the lists from it. Ticking an out or moving the slider changes the cover first, and
 * the texts are then read back from it. Answer sends the choice, keeps the pot and goes on to the
 * next, or closes after the last.
 */
#include "table/offers/allin_insurance_popup.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui.h"
#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

const ui::PopupClass<AllinInsurancePopup> allin_insurance_popup_row(ui::PopupType::AllinInsurance);

// Exactly so many rows are shown in the list afterwards. Those of earlier offers are used again.
template <class Row>
std::vector<engine::Ref<Row>> ShowRows(engine::Object& list, size_t count) {
    while (list.ChildCount() < count) engine::Layouts::Build<Row>(list);
    for (size_t i = 0; i < list.ChildCount(); ++i) list.Child(i).SetActive(i < count);
    return list.GetAllBelow<Row>(true);
}

}  // namespace

bool AllinInsurancePopup::Fill() {
    const TablePtr table = Table();
    _info = Boxed<decltype(_info)>("info");
    // Pot() needs at least one entry, so an empty offer isn't opened.
    if (!table || !_info || _info->insurDataList.empty()) return false;
    _moneyType = table->mMoneyType;
    _potIndex = 0;
    UpdateInfo(*table);
    // When the time runs out, the pot on screen is declined, but only if the popup could still be
    // closed as answered.
    const auto skip = [this] {
        if (CloseAnswered()) Send(false);
    };
    countdown_.Start(
        _info->timeCount, _info->timeCount, [this] { _timeLeft->Show(countdown_); }, skip);
    return true;
}

void AllinInsurancePopup::UpdateInfo(const TableInfo& table) {
    // The cover comes first, because the card, premium and slider updates below all read it.
    cover_.emplace(Pot(), table.mSiNumber);
    ShowCards(_imageComCard, ValuesOf(table.GetCommunityCards(0)), mGCKey);
    UpdatePotInfo();
    UpdateUserInfo(table);
    UpdateCardInfo();
    UpdataPremiumInfo();
}

void AllinInsurancePopup::UpdatePotInfo() {
    const auto& pots = _info->insurDataList;
    const auto rows = ShowRows<gridItem_AII_PotInfo>(*_PotItemList, pots.size());
    for (size_t i = 0; i < pots.size(); ++i) rows[i]->UpdateInfo(pots[i], _moneyType, i == _potIndex);
}

void AllinInsurancePopup::UpdateUserInfo(const TableInfo& table) {
    struct Player {
        SeatPtr seat;
        int32 winProb10k;
        std::optional<int32> outs;
    };
    // The player himself stands first and without outs, which is how his row is told from the
    // others.
    std::vector<Player> players{{table.GetMySeatInfo(), Pot().winProb10k}};
    for (const auto& other : Pot().otherDataList)
        players.push_back({table.GetSeatInfoByRealSeatIndex(other.seatIdx), other.winProb10k, other.outsCnt});
    // Seats can have emptied since the offer was made; their players get no row.
    std::erase_if(players, [](const Player& player) { return !player.seat || player.seat->IsEmpty(); });

    const auto rows = ShowRows<gridItem_AII_UserInfo>(*_UserItemList, players.size());
    for (size_t i = 0; i < players.size(); ++i)
        rows[i]->UpdateInfo(*players[i].seat, players[i].winProb10k, players[i].outs);
}

void AllinInsurancePopup::UpdateCardInfo() {
    const auto& outs = cover_->Outs();
    const size_t splitting =
        std::count_if(outs.begin(), outs.end(), [](const auto& out) { return out.splits; });
    // Losing outs come first in the cover, so one index serves both lists. With 9 outs of which 2
    // split, losing is 7, and out 7 goes into splitters[0].
    const size_t losing = outs.size() - splitting;
    const auto losers = ShowRows<gridItem_AII_OutsInfo>(*_loopListViewOuts, losing);
    const auto splitters = ShowRows<gridItem_AII_OutsInfo>(*_loopListViewChop, splitting);
    for (size_t i = 0; i < outs.size(); ++i) {
        const auto cell = i < losing ? losers[i] : splitters[i - losing];
        cell->UpdateInfo(outs[i], cover_->IsLocked(), mGCKey);
        // The cells are used again for other outs, so the index has to be bound anew with each
        // filling.
        cell->Tapped = [this, i] { OnCheckCard(i); };
    }
    _goChopText->SetActive(splitting > 0);
    _textOutsCount->Set(fmt::format("{} / {}", cover_->TickedCount(), outs.size()));
}

void AllinInsurancePopup::OnCheckCard(size_t out) {
    cover_->Toggle(out);
    UpdateCardInfo();
    UpdataPremiumInfo();
}

void AllinInsurancePopup::UpdataPremiumInfo() {
    const auto chips = [this](int64 amount) { return app::DisplayChipText(amount, _moneyType); };
    _textPremium->Set(chips(cover_->Premium()));
    _textBuyPremium->Set(chips(cover_->Premium()));
    // Odds are held in tenths: 35 is shown as "3.5" and 160 as "16".
    _textOdds->Set(fmt::format("{:g}", cover_->Odds() / 10.0));
    _textPayout->Set(chips(cover_->Payout()));
    _textInvestment->Set(chips(Pot().investmentChip));
    _textMandatoryPremium->GetObject().SetActive(Pot().mandatoryPremium != 0);
    _textMandatoryPremium->Set(app::FillTerm("insurance_mandatory", chips(Pot().mandatoryPremium)));

    const bool insured = cover_->TickedCount() > 0;
    _btnBuyPremium->SetInteractable(cover_->Premium() > 0);
    _sliderInvestment->SetInteractable(insured);
    // The slider shows the premium as a share of the highest one, which changes with the number of
    // ticked outs. The lower bound of 1 prevents a division by zero. With nothing ticked, the
    // slider stays where it was.
    if (insured)
        _sliderInvestment->SetSilent(double(cover_->Premium()) /
                                     double(std::max<int64>(cover_->HighestPremium(), 1)));
}

void AllinInsurancePopup::OnChangeSlideValue(double value) {
    // The fraction is cut off: half of a highest premium of 1001 gives 500.
    cover_->SetPremium(int64(value * double(cover_->HighestPremium())));
    UpdataPremiumInfo();
}

// Despite its name, the request's list holds the outs that are insured.
void AllinInsurancePopup::Send(bool isBuy) {
    packets::P_AII_Propose_REQ request;
    request.potIdx = Pot().potIdx;
    request.isBuy = isBuy;
    request.premium = isBuy ? cover_->Premium() : 0;
    request.excludeCardValList = cover_->TickedCards();
    session::SendTo(mGCKey, request);
}

// The others aren't asked again with it.
void AllinInsurancePopup::KeepPot() {
    // The offer is shared and const, so a copy is cut down to this one pot, and _info keeps the
    // whole list for the pots still to come.
    const auto offer = std::make_shared<packets::P_AII_Propose_CMD>(*_info);
    offer->insurDataList = {Pot()};
    studio::QNVariant bag = GetParam();
    bag.AppendObject<decltype(_info)>("info", offer);
    if (const auto popups = Controller())
        popups->KeepAnswered(GetPopupType(), Pot().potIdx, std::move(bag), countdown_.Left());
}

void AllinInsurancePopup::Answer(bool isBuy) {
    const TablePtr table = Table();
    if (!countdown_.Running()) return;  // it is closing
    // Send and KeepPot both work on Pot(), so they must run before _potIndex moves on.
    Send(isBuy);
    KeepPot();
    // With two pots, the first answer finds 1 against 2 and goes on; the second finds 2 and
    // closes. Without a table the next pot couldn't be shown, so the popup closes then, too.
    if (!table || _potIndex + 1 == _info->insurDataList.size()) return ClosePopup();
    ++_potIndex;
    UpdateInfo(*table);
    engine::Ui::Get().input.Renew(&GetObject());  // the same buttons, for another pot
}

}  // namespace table
