/*
 * Lets the player turn cards until the info marks one as the last, then reveals the rest and shows
 * the result. Play sets the table, replays cards opened earlier through Restore, and waits on
 * isEnd. Meanwhile each click starts OpenCard, which asks the machine for the card, updates the
 * jackpots and sets isEnd when the game is over; that lets Play go on to Reveal, the popup and the
 * outro. Initialize must run first and once, as it hooks up the clicks.
 */
#include "slots/machines/1085/pick_game_1085.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/stage/shake.h"
#include "slots/machines/1085/slot_machine_1085.h"

namespace slots::machine1085 {

using engine::Ref;
using engine::Routine;
using engine::Seconds;

constexpr int32 EXPECT_SYMBOL_START_COUNT = 2;

void PickGame1085::Initialize(SlotMachine1085& machine) {
    slotMachine = machine;
    for (const auto& card : cardList) card->Clicked.Add(this, &PickGame1085::OnCardClick);
    Hide();
}

Routine PickGame1085::Play() {
    PlayJackpotHUD();
    for (const auto& card : cardList) card->Reset();
    openCards.clear();
    isEnd = false;
    SetInteractable(false);
    if (slotMachine->PickInfo().LatestCard()) {
        Restore();
        co_await Seconds(expectCardsDelayOnRestore);
    }
    // Restore may have found the game over already; then the cards stay locked and the wait below
    // ends at once.
    SetInteractable(!isEnd);
    co_await engine::Until([this] { return isEnd; });

    SetInteractable(false);
    co_await Seconds(hitCardsDelay);
    Reveal();
    co_await Seconds(resultOpenDelay);
    co_await slotMachine->OpenPickGameResultPopup();
    co_await Seconds(outroDelay);
    GetObject().Get<engine::Animator>()->SetTrigger("Outro");
    co_await Seconds(outroDuration);
}

void PickGame1085::Restore() {
    const SlotMachineInfo1085& info = slotMachine->PickInfo();
    // The index is inclusive: 2 replays three cards, and -1 none.
    for (int32 i = 0; i <= info.CurrentPickGameOpenIndex; ++i) {
        const PickGameInfo& open = info.PickGameInfoList[size_t(i)];
        if (size_t(open.pos) >= cardList.size()) continue;
        cardList[size_t(open.pos)]->Open(open, false);
        // Doubled again on each restore, so the HUD has to start from the plain amounts.
        if (open.isMultiple) DoubleJackpot(open.symbolID);
        UpdateExpectCards(open.symbolID, expectCardsDelayOnRestore);
        isEnd = isEnd || open.isEnd;
    }
}

// --- Turning cards

void PickGame1085::OnCardClick(PickGameCard1085& card) {
    if (!isEnd && canvasGroup->TakesInput()) Start(OpenCard(card));
}

Routine PickGame1085::OpenCard(Ref<PickGameCard1085> card) {
    // Locked before the request, so that a second click while it runs is turned away by
    // OnCardClick.
    SetInteractable(false);
    const auto place = std::find(cardList.begin(), cardList.end(), card) - cardList.begin();
    co_await slotMachine->RequestPick(int32(place));
    const PickGameInfo* const latest = slotMachine->PickInfo().LatestCard();
    if (!latest) co_return;
    // A copy, because the info it points into may change while the trail is flying.
    const PickGameInfo open = *latest;
    card->Open(open, false);
    SoundSystem::PlayEffect(pickSFX);
    if (open.isMultiple) co_await SendTrail(card);
    // Set only after the trail, or Play would go on to the end while the multiplier is still in
    // flight.
    isEnd = open.isEnd;
    SetInteractable(!isEnd);
    UpdateExpectCards(open.symbolID, expectCardsDelay);
}

// The multiplier flies to its symbol's jackpot.
Routine PickGame1085::SendTrail(Ref<PickGameCard1085> card) {
    SoundSystem::PlayEffect(pickMultiSFX);
    co_await Seconds(trailDelay);
    SoundSystem::PlayEffect(trailSFX);
    card->Trail();
    const Ref<engine::Text> amount = jackpoHUD->GetJackpotText(GetJackpotItemIndex(card->SymbolID()));
    co_await trails->WaitForFly(card->GetObject().WorldPosition(), amount->GetObject().WorldPosition());
    DoubleJackpot(card->SymbolID());
    PlayJackpotHUD("Trail", card->SymbolID());
    After(trailToIdleDelay, [this] {
        if (!isEnd) PlayJackpotHUD();
    });
}

// Two of a kind raise hopes for a third.
void PickGame1085::UpdateExpectCards(const std::string& symbolID, float delay) {
    // Equal, not at least: the second card of a symbol triggers it and the third doesn't.
    if (++openCards[symbolID] == EXPECT_SYMBOL_START_COUNT)
        After(delay, [this, symbolID] { ExpectCards(symbolID); });
}

void PickGame1085::ExpectCards(const std::string& symbolID) {
    // The game may have ended during the delay.
    if (isEnd) return;
    SoundSystem::PlayEffect(matching2SFX);
    for (const auto& card : cardList)
        if (card->SymbolID() == symbolID) card->Expect();
}

// The other cards show what the player has missed.
void PickGame1085::Reveal() {
    const SlotMachineInfo1085& info = slotMachine->PickInfo();
    SoundSystem::PlayEffect(matching3SFX);
    // Entries after the end index are for cards that weren't turned. If it is 6, the closed cards
    // take entries 7, 8 and so on in the order of cardList, while the open ones hit or dim.
    size_t next = size_t(info.PickGameEndIndex) + 1;
    for (const auto& card : cardList) {
        if (!card->IsOpen() && next < info.PickGameInfoList.size())
            card->Open(info.PickGameInfoList[next++], true);
        else if (card->SymbolID() == info.PickGameHitSymbolId)
            card->Hit();
        else
            card->Dim();
    }
    PlayJackpotHUD("Hit", info.PickGameHitSymbolId);
    ShakeHelper::Shake(hitCardShakeTrigger);
}

// --- Jackpots

int32 PickGame1085::GetJackpotItemIndex(const std::string& symbolID) {
    // All ids but these three fall on item 0, even an empty one, which is why PlayJackpotHUD tests
    // for that itself.
    return symbolID == "8" ? 1 : symbolID == "7" ? 2 : symbolID == "6" ? 3 : 0;
}

void PickGame1085::DoubleJackpot(const std::string& symbolID) {
    const int32 index = GetJackpotItemIndex(symbolID);
    // Multipliers stack: two for one symbol turn 1000 into 2000 and then 4000.
    jackpoHUD->SetCoins(index, SlotMachineUtils::Multiply(jackpoHUD->GetCoins(index), 2));
}

void PickGame1085::PlayJackpotHUD(const std::string& state, const std::string& symbolID) {
    for (int32 i = 0; i < jackpoHUD->Count(); ++i) {
        const bool plays = !symbolID.empty() && i == GetJackpotItemIndex(symbolID);
        jackpoHUD->GetJackpotItem(i)->GetObject().Get<engine::Animator>()->Play(plays ? state : "Idle");
    }
}

}  // namespace slots::machine1085
