/*
 * Takes newly won badges and frames out of the DataManager and shows them page by page in a popup.
 * ShowPopup moves them into collected_, and ShowNext takes from there: all badges on one page,
 * then a frame for each press of Confirm, until nothing is left and the popup closes. Taking
 * removes the entries at the source, so they don't show twice. A further ShowPopup while one shows
 * just adds to the queue.
 */
#include "profile/player/achievements/collect_popups.h"

#include <map>

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/term.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/layout.h"
#include "ui/popup/popup_class.h"

namespace profile {

using app::DataManager;
using engine::Terms;

static const ui::PopupClass<AchievementCollectPopup> collect_popup(ui::PopupType::AchievementCollect);
static const ui::PopupClass<FrameCollectPopup> frames_popup(ui::PopupType::FrameCollect);

// --- What waits

namespace {

constexpr int kCollectSound = 44;

// Takes that table's list, or with 0 all of them.
template <class Lists, class Take>
void TakeLists(Lists& lists, int64 gcKey, Take take) {
    // The iterator moves on by hand, since erase already returns the next table. With key 5 and
    // tables 4, 5 and 6, 4 and 6 are passed over and 5 is taken and removed.
    for (auto table = lists.begin(); table != lists.end();) {
        if (gcKey != 0 && table->first != gcKey) {
            ++table;
            continue;
        }
        for (const auto& entry : table->second) take(entry);
        table = lists.erase(table);
    }
}

}  // namespace

// Adds up entries of the same achievement, in the order they first appear: (3, 2), (7, 1), (3, 4)
// become (3, 6), (7, 1).
std::vector<Collected::Badge> Collected::TakeBadges(int64 gcKey) {
    std::vector<Badge> badges;
    TakeLists(DataManager::Instance()->list_AchievementBadgeData, gcKey, [&](const auto& entry) {
        const auto known = std::ranges::find(badges, entry.achievement_no, &Badge::achievement_no);
        if (known == badges.end())
            badges.push_back({entry.achievement_no, entry.badge_cnt});
        else
            known->count += entry.badge_cnt;
    });
    return badges;
}

// In the order of the table of achievements, so that the levels of one follow each other.
std::vector<Collected::Frame> Collected::TakeFrames(int64 gcKey) {
    std::vector<Frame> frames;
    TakeLists(DataManager::Instance()->list_AchievementFrameData, gcKey, [&](const auto& entry) {
        // Frames of an unknown achievement are left out, though their entries are removed all the
        // same. It also keeps null out of the sort below.
        if (FindAchievement(entry.achievement_no))
            frames.push_back({entry.achievement_no, entry.frame_level});
    });
    // Compares the addresses of the achievements' entries. Being stable, it leaves frames of the
    // same achievement in the order they came.
    std::ranges::stable_sort(frames, {},
                             [](const Frame& frame) { return FindAchievement(frame.achievement_no); });
    return frames;
}

// The last frame of a ranking comes first.
Collected Collected::From(const ui::RankAchievements& ranking) {
    Collected collected;
    for (const auto& won : ranking) {
        collected.badges.push_back({won.achievement_no, won.bedge_cnt});
        // Level 0 means that no frame came with it. Inserting at the front turns the order round:
        // frames won as A, B are shown as B, A.
        if (won.frame_lv != 0)
            collected.frames.insert(collected.frames.begin(), {won.achievement_no, won.frame_lv});
    }
    // Emptied only after the loop, which also holds when ranking refers to this very list.
    DataManager::Instance()->list_schedule_Rank_achievementData.clear();
    return collected;
}

// --- The popups

bool AchievementCollectPopup::ShowPopup() {
    // A ranking goes before a table: when it is given, the lists of the tables stay untouched.
    const auto* ranking = GetParam().GetObject<ui::RankAchievements>("rank_achievement_data");
    const int64 table = GetParam().GetLong("gcKey");
    Collected more;
    if (ranking)
        more = Collected::From(*ranking);
    else
        more = {HasBadges() ? Collected::TakeBadges(table) : std::vector<Collected::Badge>(),
                Collected::TakeFrames(table)};
    if (HasBadges()) std::ranges::move(more.badges, std::back_inserter(collected_.badges));
    std::ranges::move(more.frames, std::back_inserter(collected_.frames));
    // What another table has brought follows what shows.
    if (showing_) return InstantiatePopup::ShowPopup();
    // With nothing to show, the popup neither opens nor makes a sound.
    if (!ShowNext()) return false;
    app::SoundManager::Instance()->PlaySound(kCollectSound);
    return InstantiatePopup::ShowPopup();
}

// Goes by what is still queued, and sets showing_ to match. Badges come first, even those that
// arrived while frames were being shown.
bool AchievementCollectPopup::ShowNext() {
    showing_ = !collected_.badges.empty() || !collected_.frames.empty();
    if (showing_) collected_.badges.empty() ? ShowNextFrame() : ShowBadges();
    return showing_;
}

void AchievementCollectPopup::ShowBadges() {
    _page_BadgeCollect->SetActive(true);
    _page_FrameCollect->SetActive(false);
    while (_root_collectInfo->ChildCount() > 0) _root_collectInfo->Child(0).Destroy();
    // Empties the queue before building the rows, so that the next ShowNext goes on to the frames.
    for (const Collected::Badge& badge : std::exchange(collected_.badges, {})) {
        const auto* achievement = FindAchievement(badge.achievement_no);
        // An achievement missing from the table gets no row, and its badges are dropped from the
        // queue with the others.
        if (!achievement) continue;
        const RewardPicture picture{RewardPicture::Kind::Badge, achievement->badge_img_code};
        const auto row = engine::Layouts::Build("item_collectInfo", *_root_collectInfo);
        row->Find("_img_badge")->Get<engine::Image>()->Set(picture.Atlas(), picture.Sprite());
        row->Find("_text_title")->Get<engine::Text>()->Set(Terms::Text(achievement->achievement_name));
        row->Find("_text_count")
            ->Get<engine::Text>()
            ->Set(app::FillTerm("krv_common_gaes", engine::NumberText(badge.count, "#,##0")));
    }
}

// Needs at least one queued frame, which ShowNext makes sure of. The frame leaves the queue here,
// before it is confirmed.
void AchievementCollectPopup::ShowNextFrame() {
    const Collected::Frame frame = collected_.frames.front();
    collected_.frames.erase(collected_.frames.begin());
    _page_BadgeCollect->SetActive(false);
    _page_FrameCollect->SetActive(true);
    const auto* achievement = FindAchievement(frame.achievement_no);
    // Unlike a badge, a frame whose achievement is unknown still gets its page, with an empty
    // title and frame 0.
    _text_title->Set(achievement ? Terms::Text(achievement->achievement_name) : "");
    _text_grade->Set(app::FillTerm("profile_frame_level", frame.level));
    _playerPortrait->SetAvatar(app::AccountManager::Instance()->avatarImageName);
    _playerPortrait->SetFrame(achievement ? achievement->frame_img_code : 0, int(frame.level));
}

void AchievementCollectPopup::OnClick_Confirm() {
    // With badges and two frames queued, the first press shows one frame, the second the other,
    // and the third closes. By then showing_ is false, so the next ShowPopup starts anew, with its
    // sound.
    if (!ShowNext()) ClosePopup();
}

}  // namespace profile
