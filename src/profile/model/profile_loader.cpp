/*
 * Chains the profile requests, each started from the handler of the one before: the summary,
 * LoadGames for gold and again for chips, then LoadSlots. The handlers share records_, which fills
 * up and goes to steps_.games after each set of statistics, and run_, by which late answers are
 * told apart.
 */
#include "profile/model/profile_loader.h"

#include <algorithm>

namespace profile {

bool GameRecords::Know(const GameKind& kind) const {
    if (kind.form == GameKind::Form::Slots) return slots.has_value();
    return (kind.money == app::MoneyType::Gold ? gold : chips).has_value();
}

// Gold is searched before chips, so a code in both gives the gold record. The pointer leads into
// these lists and ends with them.
const MyProfileData* GameRecords::Find(int code) const {
    if (code == 0) return slots ? &*slots : nullptr;
    for (const auto* list : {&gold, &chips}) {
        if (!*list) continue;
        const auto record = std::ranges::find(**list, code, &MyProfileData::_siNum);
        if (record != (*list)->end()) return &*record;
    }
    return nullptr;
}

// Requests already sent go on; raising run_ only makes their handlers return early.
bool ProfileLoader::Stop() {
    ++run_;
    return std::exchange(busy_, false);
}

template <class Record>
Answer<Record> ProfileLoader::Step(std::function<void(const Record&)> next) {
    return [this, run = run_, next = std::move(next)](const Record* record) {
        // A first Load makes run_ 1, a second one 2; an answer that still carries 1 ends here.
        if (run != run_) return;
        if (record) return next(*record);
        busy_ = false;
        records_.failed = true;
        steps_.games(records_);
        if (steps_.failed) steps_.failed();
    };
}

// The games callback must be set, as it is called unchecked; summary and failed may be empty.
void ProfileLoader::Load(int64 user, Steps steps) {
    Stop();
    busy_ = true;
    user_ = user;
    steps_ = std::move(steps);
    records_ = {};
    GetUserSummary(user, owner_, Step<UserSummary>([this](const UserSummary& summary) {
                       if (steps_.summary) steps_.summary(summary);
                       LoadGames(RoomType::Gold);
                   }));
}

void ProfileLoader::LoadGames(RoomType room) {
    using Games = std::vector<MyProfileData>;
    GetGameStatistics(user_, room, owner_, Step<Games>([this, room](const Games& games) {
                          (room == RoomType::Gold ? records_.gold : records_.chips) = games;
                          steps_.games(records_);
                          room == RoomType::Gold ? LoadGames(RoomType::PokerChip) : LoadSlots();
                      }));
}

void ProfileLoader::LoadSlots() {
    GetSlotStatistics(user_, owner_, Step<MyProfileData>([this](const MyProfileData& slots) {
                          // Cleared before the callback, so that Stop called from there answers
                          // false.
                          busy_ = false;
                          records_.slots = slots;
                          steps_.games(records_);
                      }));
}

}  // namespace profile
