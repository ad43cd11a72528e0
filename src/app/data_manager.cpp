/*
 * Answers questions about data that other code has put into the manager's lists: the player's
 * rakeback grade, achievements, recommended games and locked tables, with voice numbers from fixed
 * tables. The sound and banned word tables are loaded when first asked for and then kept. The
 * queries search the lists anew on each call and store no result, so they follow the lists as they
 * are at that moment.
 */
#include "app/data_manager.h"

#include "app/lives.h"
#include "app/spin_and_go_hooks.h"
#include "engine/content/terms.h"
#include "engine/data/decimal.h"
#include "engine/data/text_pattern.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/missions.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/slot/slots.h"
#include "studio/xml_loader.h"

namespace app {

// The group of all achievements that have none of their own.
static constexpr int32 kOtherGroup = 255;

DataManager::DataManager() = default;
DataManager::~DataManager() = default;

void DataManager::OnCreated() {
    PlayerGone.Add(this, [this] {
        // Assigning through the base reference resets just the PlayerNews part of this object to
        // its defaults and leaves the rest alone.
        static_cast<PlayerNews&>(*this) = {};
        _lock_lists.clear();
    });
}

const SoundInfos& DataManager::Sounds() {
    if (!sounds_) sounds_ = SoundInfos::Load();
    return *sounds_;
}

const BanWordInfos& DataManager::BanWords() {
    if (!ban_words_) {
        studio::QNXmlLoader table;
        table.Load("DB/BanWordInfos");
        ban_words_.emplace(table);
    }
    return *ban_words_;
}

// --- Rewards

const packets::_s_rakereward_config* DataManager::MyRakeGrade() const {
    // Joined by no. The result points into RakeBack_Info_List, so it must not be kept beyond a
    // change of that list; it is null while the player's grade is not in there.
    const auto grade = std::find_if(RakeBack_Info_List.begin(), RakeBack_Info_List.end(),
                                    [this](const auto& known) { return known.no == MyRake_Info.no; });
    return grade == RakeBack_Info_List.end() ? nullptr : &*grade;
}

std::string DataManager::GetRakebackGrade() const {
    const auto* grade = MyRakeGrade();
    return grade ? engine::Terms::Text(grade->box_name) : "";
}

float DataManager::GetRakebackGradePerRate() const {
    const auto* grade = MyRakeGrade();
    // Keeps a grade without points from being divided by. The share has no upper limit: 250 of
    // 1000 points give 0.25, 1500 give 1.5.
    if (!grade || grade->rake_point <= 0 || MyRake_Info.rake_point <= 0) return 0;
    return float(double(MyRake_Info.rake_point) / double(grade->rake_point));
}

// The share of the grade's points that the player has, in percent.
static engine::Decimal Percent(const packets::_s_rakereward_config* grade, int64 points) {
    if (!grade || grade->rake_point <= 0 || points <= 0) return 0;
    // Multiplied as a decimal before the division, so fractions survive: 125 points of 1000 make
    // 12.5.
    return engine::Decimal(points) * 100 / grade->rake_point;
}

std::string DataManager::GetRakebackGradePer() const {
    return engine::FillText("{0:##0.##}%", Percent(MyRakeGrade(), MyRake_Info.rake_point).Cut(2));
}

int32 DataManager::GetRakebackGradePerNum() const {
    return int32(Percent(MyRakeGrade(), MyRake_Info.rake_point).ToInteger());
}

int64 DataManager::GetRakebackPrize() const {
    const auto* grade = MyRakeGrade();
    return grade ? grade->reward_gold : 0;
}

// --- Achievements

packets::List<packets::_s_achievement_condition_data> DataManager::GetConditionData_ByAchievementNo(
    int32 achievement_no) const {
    List<packets::_s_achievement_condition_data> conditions;
    std::copy_if(list_achievements_condition_data.begin(), list_achievements_condition_data.end(),
                 std::back_inserter(conditions),
                 [=](const auto& condition) { return condition.achievement_no == achievement_no; });
    // Sorts the copy, not the manager's own list. Conditions with equal check_start stay in the
    // order in which they came.
    std::stable_sort(conditions.begin(), conditions.end(),
                     [](const auto& a, const auto& b) { return a.check_start < b.check_start; });
    return conditions;
}

const packets::_s_userachievement_data* DataManager::GetUserData_ByAchievementNo(int32 achievement_no) const {
    // Searches from the end, so of several entries for one achievement the latest in the list
    // counts.
    const auto last =
        std::find_if(list_userAchievementsData.rbegin(), list_userAchievementsData.rend(),
                     [=](const auto& own) { return own.active_achievement_key == achievement_no; });
    return last == list_userAchievementsData.rend() ? nullptr : &*last;
}

packets::List<packets::_s_tag_id_name> DataManager::GetAchevementTagData() const {
    // Groups 101 and 102 share tag 2, and a group without a row here, say 5, yields no tag.
    static constexpr struct {
        int32 group, tag;
        const char* term;
    } kTags[] = {{2, 0, "common_tournament"},
                 {99, 1, "krv_ui"},
                 {101, 2, "pc_setting_ringgame_tap"},
                 {102, 2, "pc_setting_ringgame_tap"},
                 {kOtherGroup, 3, "pc_profile_other"}};

    List<packets::_s_tag_id_name> tags;
    const auto add = [&](int32 group) {
        for (const auto& row : kTags) {
            const bool known =
                std::any_of(tags.begin(), tags.end(), [&](auto& tag) { return tag.id == row.tag; });
            if (row.group == group && !known) tags.push_back({row.tag, engine::Terms::Text(row.term)});
        }
    };
    // The tags come in the order in which their groups first appear. Groups 101, 102 and 2 give
    // tags 2 and 0, and the line after this adds 3.
    for (const auto& achievement : list_achievementsData) add(achievement.gruop_no);
    add(kOtherGroup);
    return tags;
}

// --- Games

const DataManager::Section* DataManager::GetRecommendOption(packets::_e_si_no game, int64 my_gold,
                                                            bool spin_and_go) const {
    const Section* last = nullptr;  // where no section fits, the one for most gold
    for (const auto& family : RecommendOptions) {
        if (family.si_no != game) continue;
        // The first fit wins, so the order of the list decides between several. The upper bound is
        // exclusive: a section up to 1000 does not take a player with exactly 1000.
        for (const Section& section : family.sectionDataList) {
            if (section.is_png == spin_and_go && section.range_max_chip > my_gold && section.max_seat != 2)
                return &section;
        }
        if (!family.sectionDataList.empty()) last = &family.sectionDataList.back();
        const bool last_is_png = !family.sectionDataList.empty() && last->is_png;
        if (last_is_png == spin_and_go) break;
    }
    // Null when no family of this game has a section. Otherwise this fallback has not been tested
    // for kind, gold or seats.
    return last;
}

void DataManager::SetLockList(List<packets::P_CONN_LockList> list) {
    _lock_lists = std::move(list);
    // Goes through the stored list, as the parameter has been moved from.
    for (const auto& game : _lock_lists)
        if (game.tour_type == packets::tour::_e_tour_type::png_game) AddSpinAndGoRegistList(game.tourNo);
}

// --- Voices

template <size_t kCount>
static int32 At(const std::array<uint8_t, kCount>& voices, int32 index) {
    // A negative index becomes a huge size_t and fails the same test as one past the end; both
    // give -1.
    return size_t(index) < kCount ? voices[size_t(index)] : -1;
}

int32 DataManager::GetVoiceIndex(int32 avatar) {
    // Indexed by avatar from 0 to 32: avatar 1 has voice 101, avatar 33 gets -1. The size is
    // written out, so a value left out would be filled up with 0 at the end and not be reported.
    static constexpr std::array<uint8_t, 33> kVoices{0,   101, 201, 105, 202, 106, 204, 101, 106, 201, 103,
                                                     106, 103, 101, 203, 206, 102, 103, 105, 203, 203, 104,
                                                     206, 105, 102, 103, 101, 102, 101, 203, 104, 202, 102};
    return At(kVoices, avatar);
}

int32 DataManager::GetVoiceCustomIndex(int32 seat) {
    // Nine seats counted from 0: seat 8 has voice 106 and seat 9 gets -1.
    static constexpr std::array<uint8_t, 9> kVoices{101, 201, 103, 202, 103, 203, 105, 204, 106};
    return At(kVoices, seat);
}

}  // namespace app
