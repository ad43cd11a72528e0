#pragma once

#include "engine/ui/text.h"
#include "slots/kit/lamp_row.h"

namespace slots::machine1041 {

// What a reel has collected.
struct CollectionInfo {
    int64 goldbarCount = 0;
    int64 bonusCount = -1;  // golden spins still to come; -1: it isn't golden
};
using CollectionInfoList = std::vector<CollectionInfo>;

// Over a reel: a place for each gold bar, and the golden spins that are left.
class CollectionView1041 : public engine::Component {
public:
    void SetGoldbars(int64 count, bool animation) { goldbars->Set(int32(count), !animation); }
    int32 GetGoldbarMaxCount() const { return goldbars->Count(); }
    int32 GetGoldbarActiveCount() const { return goldbars->Lit(); }
    void SetCounter(int64 count, bool animation);
    engine::Vec2 GetCounterPosition() const { return goldbars->Target(GetGoldbarMaxCount() / 2); }

private:
    engine::Ref<LampRow> goldbars;
    engine::Ref<engine::Object> counter;
    engine::Ref<engine::Text> counterText;
    EXPOSE(CollectionView1041, goldbars, counter, counterText)
};

// Those of all reels. Super free spins have views of their own, with fewer places.
class CollectionHUD1041 : public engine::Component {
public:
    static constexpr int64 MAX_GOLDBAR_COUNT = 3;
    enum class CollectionType { Normal, Super };

    void Change(CollectionType type, const CollectionInfoList& infos);
    engine::Routine UpdateAllGoldbarsView(CollectionInfoList infos);  // one after the other
    void SetCounters(const CollectionInfoList& infos, bool animation);
    CollectionView1041& GetView(size_t reel) const { return *GetCurrentCollectionViewList().at(reel); }

private:
    using Views = std::vector<engine::Ref<CollectionView1041>>;
    const Views& GetCurrentCollectionViewList() const {
        return currentCollectionType == CollectionType::Super ? superCollectionViewList
                                                              : normalCollectionViewList;
    }

    Views normalCollectionViewList, superCollectionViewList;
    float goldbarInterval = 0.2f;
    CollectionType currentCollectionType = CollectionType::Normal;
    EXPOSE(CollectionHUD1041, normalCollectionViewList, superCollectionViewList, goldbarInterval)
};

}  // namespace slots::machine1041
