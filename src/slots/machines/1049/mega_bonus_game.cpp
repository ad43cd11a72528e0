/*
 * Runs a pick game floor by floor, with the prizes known beforehand and the player's choice
 * deciding where they appear. Show resets the board and totals. Play then has SelectItem leave a
 * valid currentSelectIndex, which OpenFloor reads to arrange and open the windows. FloorResult
 * adds to the running coins or multiplier and raises isEnd, which stops the loop before another
 * floor. EndState shows the product of the two totals.
 */
#include "slots/machines/1049/mega_bonus_game.h"

#include "engine/anim/tween.h"
#include "engine/data/random.h"
#include "engine/ui/button.h"
#include "engine/ui/container.h"
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/kit/until_or_after.h"

namespace slots::machine1049 {

using engine::Ref;
using engine::Routine;
using engine::Tween;

constexpr char CHARACTER_ANIM_IDLE[] = "Pick_Idle", CHARACTER_ANIM_WIN[] = "Pick_Win",
               CHARACTER_ANIM_WINEND[] = "Pick_WinEnd", CHARACTER_ANIM_END[] = "Pick_End";

// --- MegaBonusGameItem1049

void MegaBonusGameItem1049::Reset() {
    Close();
    bonusText->Set("");
    SetInteractable(false);
}

void MegaBonusGameItem1049::SetInteractable(bool on) {
    GetObject().Get<engine::Button>()->SetInteractable(on);
}

void MegaBonusGameItem1049::OpenBonus(const MegaBonusItemInfo1049& bonus, bool isDark) {
    bonusText->Set(bonus.value);
    Open(std::string(packets::ToText(bonus.bonusType)), isDark ? "Missed" : "Open");
}

// --- MegaBonusGame1049

void MegaBonusGame1049::OnCreated() {
    Component::OnCreated();
    // The handler notes the window's place but not its floor. One index serves the whole house
    // because SelectItem makes just the current floor's windows touchable.
    for (const auto& floor : floorInfoList)
        for (size_t i = 0; i < floor->itemList.size(); ++i)
            floor->itemList[i]->Clicked.Add(this, [this, i] { currentSelectIndex = int32(i); });
}

void MegaBonusGame1049::Show(int32 chapter) {
    GetObject().SetActive(true);
    engine::LayOut(GetObject());
    // Play adds to these totals without clearing them, so Show has to come before a new game.
    currentCoin = currentMultiple = 0;
    SetNumber(*coinText, 0, {.comma = true});
    SetNumber(*multipleText, 0, {.prefix = "×"});
    ShowTerm(*chapterText, "slot_1049_house_of", chapter + 1);
    pickOne->SetActive(false);
    character->Play(CHARACTER_ANIM_IDLE);
    for (const auto& floor : floorInfoList)
        for (const auto& item : floor->itemList) item->Reset();
    SelectStage(0);
    // With no duration the move is silent and puts the raccoon at the first floor, which is why
    // Play skips the climb there.
    Start(MoveIndicator(0, 0));
}

Routine MegaBonusGame1049::Play(bool requestAutoPlay, std::vector<MegaBonusFloorInfo1049> floors) {
    canAutoPlay = requestAutoPlay;
    enableAutoPlay = isEnd = false;
    // Floors without a record, and records without a floor in the layout, are left out.
    const size_t count = std::min(floors.size(), floorInfoList.size());
    for (size_t floor = 0; floor < count && !isEnd; ++floor) {
        // This copy lives in Play's frame while the routines below are awaited, since they take it
        // by reference.
        const Items items = floorInfoList[floor]->itemList;
        SelectStage(floor);
        if (floor > 0) co_await MoveIndicator(floor, indicatorMoveDuration);
        // The hint stays away on the last floor: with six floors it shows for indices 0 to 4.
        pickOne->SetActive(floor + 1 < count);
        if (pickOne->Active()) SoundSystem::PlayEffect("slot_1049_pick");
        co_await SelectItem(items, floor);
        pickOne->SetActive(false);
        co_await OpenFloor(items, floors[floor]);
    }
    co_await EndState();
}

// The raccoon climbs the drainpipe.
Routine MegaBonusGame1049::MoveIndicator(size_t floor, float duration) {
    if (floor >= floorInfoList.size()) co_return;
    const engine::Object& row = floorInfoList[floor]->GetObject();
    // Height comes from the middle of the row, in world coordinates. The indicator keeps its own
    // x, so it climbs straight up.
    const engine::Vec2 target{indicator->WorldPosition().x, row.ToWorld().Apply(row.Area().Centre()).y};
    if (duration > 0) SoundSystem::PlayEffect("slot_1049_climb");
    co_await Animate(*indicator, Tween::World(target),
                     {.seconds = duration, .ease = engine::Ease::InOutSine});
}

// The one to pick from comes forward. None: all are as bright.
void MegaBonusGame1049::SelectStage(std::optional<size_t> floor) {
    if (floor) ShowTerm(*floorText, "slot_1049_floor", *floor + 1, floorInfoList.size());
    for (size_t i = 0; i < floorInfoList.size(); ++i) {
        // An empty optional equals no index, so without a floor none is enlarged, and the test
        // below gives them full opacity.
        const bool isOn = i == floor;
        Animate(*floorInfoList[i], Tween::Scale(isOn ? stageOnScale : 1), {.seconds = stageOnScaleDuration});
        Animate(*floorInfoList[i], Tween::Fade(isOn || !floor ? 1 : stageOffOpacity),
                {.seconds = stageOnScaleDuration});
    }
}

// A touch on the first floor means that the player picks them all.
Routine MegaBonusGame1049::SelectItem(const Items& items, size_t floor) {
    // Help begins on the first floor. If nobody touches a window for autoPlayWaitingTime, 10
    // seconds by default, enableAutoPlay is set and later floors wait only autoPlaySelectDelay. If
    // the player did touch one there, later floors wait with kNever.
    const bool helps = enableAutoPlay || (canAutoPlay && floor == 0);
    const float patience = !helps ? kNever : enableAutoPlay ? autoPlaySelectDelay : autoPlayWaitingTime;
    // Cleared before the windows wake, or the pick from the floor below would count as this one's.
    currentSelectIndex = -1;
    for (const auto& item : items) item->SetInteractable(!enableAutoPlay);
    co_await UntilOrAfter([&] { return currentSelectIndex >= 0; }, patience);
    for (const auto& item : items) item->SetInteractable(false);
    if (currentSelectIndex >= 0) co_return;
    // The patience ran out. This stays set until the next Play, so the remaining floors are picked
    // without the player.
    enableAutoPlay = true;
    currentSelectIndex = int32(engine::RandomInteger(0, int64(items.size())));
}

// What is won changes places with what lay behind that window.
Routine MegaBonusGame1049::OpenFloor(const Items& items, MegaBonusFloorInfo1049 floor) {
    std::vector<MegaBonusItemInfo1049>& bonuses = floor.itemList;
    // One bonus for each window: missing ones become None with no text, surplus ones are dropped.
    bonuses.resize(items.size());
    const size_t picked = size_t(currentSelectIndex);
    // A copy, since the erase below would leave a reference pointing at another bonus. The index
    // is held within the list: -1 becomes 0, and one past the end becomes the last.
    const MegaBonusItemInfo1049 won =
        bonuses[std::min(size_t(std::max(floor.selectIndex, 0)), bonuses.size() - 1)];
    // The bonuses in between move up by one rather than staying put. With A, B, C, selectIndex 0
    // and window 2 picked, erasing leaves B, C and inserting gives B, C, A.
    bonuses.erase(bonuses.begin() + std::min(std::max(floor.selectIndex, 0), int32(bonuses.size()) - 1));
    bonuses.insert(bonuses.begin() + int32(picked), won);
    const bool winsAll = won.bonusType == MegaBonusType::WinAll;

    items[picked]->OpenBonus(won, false);
    const bool isDog = won.bonusType == MegaBonusType::End;
    SoundSystem::PlayEffect(isDog                              ? "slot_1049_dog"
                            : engine::RandomInteger(0, 2) == 0 ? "slot_1049_window"
                                                               : "slot_1049_shutter");
    co_await engine::Seconds(itemOpenDuration);
    for (size_t i = 0; i < items.size(); ++i)
        if (i != picked) items[i]->OpenBonus(bonuses[i], !winsAll);
    character->Play(isDog ? CHARACTER_ANIM_END : CHARACTER_ANIM_WIN);
    co_await engine::Seconds(floorResultDelay);
    // After WinAll the windows pay one by one from the left. The WinAll window itself adds
    // nothing, because FloorResult leaves early for it.
    for (size_t i = 0; i < items.size(); ++i)
        if (winsAll || i == picked) co_await FloorResult(items[i], bonuses[i]);
}

Routine MegaBonusGame1049::FloorResult(Ref<MegaBonusGameItem1049> item, MegaBonusItemInfo1049 bonus) {
    // This stands before the early return, as End is neither coins nor a multiplier and would
    // otherwise not stop the game.
    isEnd = isEnd || bonus.bonusType == MegaBonusType::End;
    const bool isCoin = bonus.bonusType == MegaBonusType::coin;
    if (!isCoin && bonus.bonusType != MegaBonusType::Multiple) co_return;
    // A reference, so the sum goes into the member and lasts to the next floor. Multipliers add
    // up: 2 and then 3 make ×5.
    int64& total = isCoin ? currentCoin : currentMultiple;
    total = SlotMachineUtils::Add(total, bonus.origin);
    const Ref<engine::Text> text = isCoin ? coinText : multipleText;
    co_await bonusTrails->WaitForFly(item->GetObject().WorldPosition(), text->GetObject().WorldPosition());
    SoundSystem::PlayEffect("slot_coin");
    if (isCoin)
        SetNumber(*text, SlotMachineUtils::CurrencyExchange(total),
                  {.comma = true, .countingTime = coinIncreaseDuration});
    else
        SetNumber(*text, total, {.prefix = "×"});
}

Routine MegaBonusGame1049::EndState() {
    SelectStage({});
    co_await engine::Seconds(endDelay);
    // No multiplier won leaves 0 here, and the coins stand as they are instead of being multiplied
    // away. With 300 coins and ×5, the text counts to the exchanged value of 1500.
    if (currentMultiple >= 1) {
        co_await bonusTrails->WaitForFly(multipleText->GetObject().WorldPosition(),
                                         coinText->GetObject().WorldPosition());
        SoundSystem::PlayEffect("slot_win_more");
        const int64 total = SlotMachineUtils::Multiply(currentCoin, currentMultiple);
        // Counting takes half of the closing wait below, so the final sum can be read for the
        // other half.
        SetNumber(*coinText, SlotMachineUtils::CurrencyExchange(total),
                  {.comma = true, .countingTime = totalCoinIncreaseDuration / 2});
    }
    character->Play(CHARACTER_ANIM_WINEND);
    co_await engine::Seconds(totalCoinIncreaseDuration);
}

}  // namespace slots::machine1049
