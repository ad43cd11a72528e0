/*
 * Shows the best hand that the player's own cards make with the open board, and the name of that
 * hand. Filling the popup and the UpdateHandMade signal both lead to UpdateUI, which restarts one
 * routine in a single slot. That routine waits if it must, has the rank worked out, writes the
 * name and then lays out the cards.
 */
#include "table/popups/hand_made_popup.h"

#include "app/delegate_manager.h"
#include "app/signal_manager.h"
#include "engine/content/terms.h"
#include "handeval/hand_evaluator.h"
#include "table/cards/hand_made_signal.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

const ui::PopupClass<HandMadePopup> hand_made_popup_row(ui::PopupType::HandMade);

constexpr float MY_HAND_UP_POSITION = 10;

struct HandName {
    int type;
    const char* term;
    size_t numbers;  // that stand before it
};
constexpr HandName kHandNames[] = {{0, "handrank_highcard", 1},         {8, "handrank_onepair", 1},
                                   {16, "handrank_twopair", 2},         {32, "common_triple", 1},
                                   {64, "handrank_straight", 1},        {128, "handrank_flush", 1},
                                   {256, "handrank_fullhouse", 1},      {512, "handrank_4ofakind", 1},
                                   {1024, "handrank_straightflush", 0}, {2048, "handrank_royalflush", 0}};

// "K, 7 Two pair"
std::string NameOf(const handeval::_s_rank_res& rank) {
    // A high card (result 0) is named by its top card alone; other results bring their own list of
    // numbers.
    const std::vector<int> numbers = rank.dwResult == 0 ? std::vector{rank.cTop} : rank.cCardMadeNumber;
    for (const HandName& hand : kHandNames) {
        // An entry that wants more numbers than the rank holds is passed over, so a two pair with
        // a single number ends in an empty name.
        if (hand.type != rank.dwResult || numbers.size() < hand.numbers) continue;
        std::string name;
        // The remainder by 13 brings a value down to 0 to 12, so 25 is looked up as 12. A comma
        // stands between two numbers and a space after the last.
        for (size_t i = 0; i < hand.numbers; ++i)
            name += CardDefine::GetCardNumberString(numbers[i] % 13) + (i + 1 < hand.numbers ? ", " : " ");
        return name + engine::Terms::Text(hand.term);
    }
    return {};
}

}  // namespace

void HandMadePopup::OnCreated() {
    TablePopupBase::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateHandMade, this,
                                                &HandMadePopup::OnUpdateHandMade);
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::ChangedStreamingMode, this,
                                                  &HandMadePopup::OnChangedStreamingMode);
}

bool HandMadePopup::Fill() {
    UpdateUI(0, int32(Number("communityOpenCount")), 0);
    return true;
}

void HandMadePopup::OnUpdateHandMade(const studio::QNVariant& vParam) {
    // A signal without content stands for the first board with five open cards, shown at once. It
    // is not tied to a table, so it must be handled before the key is compared.
    if (!vParam.Count()) return UpdateUI(0, 5, 0);
    if (!IsHandMadeFor(vParam, mGCKey)) return;
    // The delay is turned into a float before the division, so 1500 gives 1.5 and not 1.
    UpdateUI(vParam.GetInt("boardindex"), vParam.GetInt("communityopencount"),
             float(vParam.GetInt("delaytime")) / 1000);
}

void HandMadePopup::UpdateUI(int32 boardIndex, int32 communityOpenCount, float delayTime) {
    update_.Restart(*this, Update(boardIndex, communityOpenCount, delayTime));
}

engine::Routine HandMadePopup::Update(int32 boardIndex, int32 communityOpenCount, float delayTime) {
    // The rank is worked out after the wait, so it goes by the table as it is then.
    if (delayTime > 0) co_await engine::Seconds(delayTime);
    const auto rank = TableCommonFuction::CalcMyRank(mGCKey, boardIndex, communityOpenCount);
    const std::vector<int> cards = rank ? rank->cCardMade : std::vector<int>();
    _textHand->Set(rank ? NameOf(*rank) : "");
    _goHand->SetActive(!cards.empty());
    _goNoHand->SetActive(cards.empty());
    // The shorter list sets the bound, as both are indexed together. Slots past the last card are
    // hidden.
    for (size_t i = 0; i < std::min(_cardList.size(), _cardEffects.size()); ++i) {
        _cardList[i]->Show(i < cards.size());
        if (i >= cards.size()) continue;
        const bool mine = IsMyHand(cards[i]);
        _cardList[i]->SetGCKey(mGCKey);
        _cardList[i]->DisplayCard(cards[i]);
        // Slots are used again for each update, so a card that isn't the player's must be put back
        // to height 0.
        _cardList[i]->GetObject().SetAnchoredPosition({0, mine ? MY_HAND_UP_POSITION : 0});
        _cardEffects[i]->SetActive(mine);
    }
}

bool HandMadePopup::IsMyHand(int32 card) const {
    const SeatPtr seat = MySeat();
    return seat && std::any_of(seat->mHoleCardList.begin(), seat->mHoleCardList.end(),
                               [&](const auto& own) { return CardDefine::GetCardValue(own) == card; });
}

}  // namespace table
