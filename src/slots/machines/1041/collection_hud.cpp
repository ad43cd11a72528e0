/*
 * Shows what each reel has collected, as lit places for gold bars and a counter of golden spins.
 * The HUD passes a list with one entry for each reel to the views of the current type, so Change
 * has to set that type before a view is fetched. Bars can be set at once or lit in rounds by a
 * routine, while counters are set separately, so that they can follow the bars.
 */
#include "slots/machines/1041/collection_hud.h"

#include "engine/anim/tween.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1041 {

void CollectionView1041::SetCounter(int64 count, bool animation) {
    const std::string text = std::to_string(count);
    // Compared before anything is set, since the next lines overwrite both. A hidden counter
    // counts as changed even if its text is the same.
    const bool changes = !counter->Active() || counterText->Get() != text;
    // 0 is still shown; a negative count hides the counter.
    counter->SetActive(count >= 0);
    counterText->Set(text);
    if (!animation || !changes || count < 0) return;
    counter->SetScale(1.6f);
    Animate(*counter, engine::Tween::Scale(1), {.seconds = 0.3, .ease = engine::Ease::OutBack});
}

void CollectionHUD1041::Change(CollectionType type, const CollectionInfoList& infos) {
    // The new type is stored first because GetView chooses its list by it. Only a real change of
    // type plays the unfolding below.
    const bool turns = std::exchange(currentCollectionType, type) != type;
    for (const auto& view : normalCollectionViewList)
        view->GetObject().SetActive(type == CollectionType::Normal);
    for (const auto& view : superCollectionViewList)
        view->GetObject().SetActive(type == CollectionType::Super);
    for (size_t reel = 0; reel < infos.size(); ++reel) {
        GetView(reel).SetGoldbars(infos[reel].goldbarCount, false);
        if (!turns) continue;
        // Each view unfolds from zero height, 0.05 seconds after the one before: reel 4 begins at
        // 0.2.
        GetView(reel).GetObject().SetScale({1, 0});
        Animate(GetView(reel), engine::Tween::Scale(1),
                {.seconds = 0.35, .delay = 0.05 * double(reel), .ease = engine::Ease::OutBack});
    }
    SetCounters(infos, false);
}

// The list is taken by value, because the routine pauses and the caller's list may change
// meanwhile.
engine::Routine CollectionHUD1041::UpdateAllGoldbarsView(CollectionInfoList infos) {
    constexpr const char* kClinks[] = {"slot_1041_clink_1", "slot_1041_clink_2", "slot_1041_clink_3"};
    for (size_t reel = 0; reel < infos.size(); ++reel)  // fewer: it has begun anew
        if (GetView(reel).GetGoldbarActiveCount() > infos[reel].goldbarCount)
            GetView(reel).SetGoldbars(0, true);
    for (bool isComplete = false; !isComplete;) {
        isComplete = true;
        for (size_t reel = 0; reel < infos.size(); ++reel) {
            CollectionView1041& view = GetView(reel);
            // Capped at the places of the view. Without that, a count above them could never be
            // reached and the loop wouldn't end.
            const int64 lit = view.GetGoldbarActiveCount(),
                        wanted = std::min<int64>(infos[reel].goldbarCount, view.GetGoldbarMaxCount());
            if (lit >= wanted) continue;
            // One bar for each reel and round. From 0 to 2, the first bar lights at once, the
            // second after goldbarInterval, and then the loop ends without another wait.
            view.SetGoldbars(lit + 1, true);
            SoundSystem::PlayEffect(kClinks[std::min<size_t>(size_t(lit), std::size(kClinks) - 1)]);
            isComplete = isComplete && lit + 1 == wanted;
        }
        if (!isComplete) co_await engine::Seconds(goldbarInterval);
    }
}

void CollectionHUD1041::SetCounters(const CollectionInfoList& infos, bool animation) {
    for (size_t reel = 0; reel < infos.size(); ++reel)
        GetView(reel).SetCounter(infos[reel].bonusCount, animation);
}

}  // namespace slots::machine1041
