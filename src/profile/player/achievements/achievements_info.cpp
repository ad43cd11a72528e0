/*
 * Shows the achievements as a list that can be filtered by tag, each row with the player's own
 * progress. The table of achievements comes from the DataManager, the player's part from
 * UserAchievements, which is asked on showing and after each login and answers through the
 * UpdateUserAchievement signal. UpdateList builds _list_show from both, and the list view then
 * fetches its rows from there by index. Until the player's part is known the list stays empty. The
 * popup only passes on which achievement to scroll to.
 */
#include "profile/player/achievements/achievements_info.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "engine/anim/tween.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "engine/draw/styles.h"
#include "lobby/model/after_login.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace profile {

using app::DataManager;
using engine::Terms;

static const ui::PopupClass<AchievementsInfoPopup> achievements_popup(ui::PopupType::Achievements);

// --- A level

void AchievementLevel::Set(int64 start, bool reached) {
    _text_value->Set(app::GetChipsUnit(start));
    _text_value->SetColor(engine::Styles::Color(reached ? "brass" : "dim"));
    _star_on->Show(reached);
    _star_off->Show(!reached);
}

// --- A row

void item_AchievementlInfo::OnCreated() {
    for (size_t level = 0; level < _levels.size(); ++level) {
        // Levels count from 1 for Preview, so the button at index 0 shows the frame of level 1.
        _levels[level]->Pressed.Add(this, [this, level](const engine::Gesture&) { Preview(int(level) + 1); });
        _levels[level]->Released.Add(this, [this](const engine::Gesture&) { EndPreview(); });
    }
    _frame_Previewer->GetObject().SetActive(false);
}

void item_AchievementlInfo::SetInfo(const Achievement& data) {
    data_ = data;
    // Null when the player has nothing of this achievement; the row then shows grey, with a count
    // of 0.
    const UserAchievement* own = DataManager::Instance()->GetUserData_ByAchievementNo(data.achievement_no);
    // The badge picture decides the kind of row. With one, there are levels and a gauge; without,
    // it is a trophy that is simply owned or not.
    const bool badge = data.badge_img_code != 0;
    _text_name->Set(Terms::Text(data.achievement_name));
    _text_note->Set(Terms::Text(data.achievement_note));
    const RewardPicture picture{badge ? RewardPicture::Kind::Badge : RewardPicture::Kind::Trophy,
                                badge ? data.badge_img_code : data.trophy_img_code};
    _img_badge->Set(picture.Atlas(), picture.Sprite());
    _img_badge->SetGrey(!own);
    _goLevels->Show(badge);
    _goOwned->Show(!badge && own);
    // Hidden first, because only SetGaugeInfo shows it again, and that runs for badge achievements
    // alone.
    _handle_collectBadge->Hide();
    if (badge) SetGaugeInfo(own ? own->badge_cnt : 0);
    ShowPortrait(own);
}

// Fits the row's level buttons to the achievement. With five buttons, three starts and two levels
// reached, the first two light up, the third stays dim and the last two are hidden. Levels beyond
// the number of buttons aren't shown.
void item_AchievementlInfo::SetGaugeInfo(int64 badges) {
    const LevelProgress progress(data_.achievement_no, badges);
    for (size_t level = 0; level < _levels.size(); ++level) {
        _levels[level]->Show(level < progress.starts.size());
        if (level < progress.starts.size())
            _levels[level]->Set(progress.starts[level], level < progress.reached);
    }
    _img_fill->SetShown(progress.part);
    _handle_collectBadge->Show(badges > 0);
    _text_collectBadge_value->Set(engine::NumberText(badges, "#,#"));
}

// With the frame that the player has, or else the one that waits, in grey.
void item_AchievementlInfo::ShowPortrait(const UserAchievement* own) {
    _playerPortrait->SetAvatar(app::AccountManager::Instance()->avatarImageName);
    // An entry of a badge achievement may hold badges but no frame yet, so it needs a frame level
    // above or below 0 to count; for a trophy the entry alone is enough.
    const bool has = own && (own->frame_level != 0 || data_.badge_img_code == 0);
    // The player's own frame picture goes before the one in the table, which serves when there is
    // no entry or its code is 0.
    const int32 frame = own && own->frame_img_code != 0 ? own->frame_img_code : data_.frame_img_code;
    // A frame still waiting is asked for at level 0: code 7 gives "7_0", and "7_2" once the player
    // has level 2.
    _playerPortrait->SetFrame(fmt::format("{}_{}", frame, has ? own->frame_level : 0), frame != 0);
    _playerPortrait->SetFrame_GrayScale(!has);
}

void item_AchievementlInfo::Preview(int level) {
    // Without a frame there is nothing to preview, and the object stays inactive.
    if (data_.frame_img_code == 0) return;
    engine::Object& preview = _frame_Previewer->GetObject();
    preview.SetActive(true);
    _frame_Previewer->SetAvatar(app::AccountManager::Instance()->avatarImageName);
    _frame_Previewer->SetFrame(data_.frame_img_code, level);
    preview.SetScale(0);
    engine::Animate(preview, engine::Tween::Scale(1), {.seconds = 0.3, .ease = engine::Ease::OutBack});
}

void item_AchievementlInfo::EndPreview() {
    engine::Object& preview = _frame_Previewer->GetObject();
    // The preview is switched off only when it has shrunk. The row may be gone by then, hence the
    // reference that is checked first.
    engine::Animate(preview, engine::Tween::Scale(0),
                    {.seconds = 0.2, .ease = engine::Ease::OutExpo, .done = [self = engine::Ref(this)] {
                         if (self) self->_frame_Previewer->GetObject().SetActive(false);
                     }});
}

// --- The list

void AchievementsInfo::OnCreated() {
    // Starts with no rows; UpdateList sets the count once there is something to list.
    _loopList_Achievements->Init(0, this, &AchievementsInfo::OnGetItemByIndex);
    _filter_achievement->onFilter.Add(this, [this](const std::vector<int32>& tags) { OnFilter(tags); });
    // Rows look up their texts when they are filled, so changed terms need a new fill. A hidden
    // page can skip it, since OnShown calls ShowAll anyway.
    engine::Terms::Changed().Add(this, [this] {
        if (IsActive()) ShowAll();
    });
    lobby::AfterEachLogin(*this, [this] {
        if (IsActive()) AskForOwn();
    });
    _status->RetryWanted.Add(this, &AchievementsInfo::AskForOwn);
    UserAchievements::Instance()->Refused.Add(this, [this] { _status->ShowFailure(KnowsOwn()); });
}

// Without that, each would look as if the player didn't have it.
bool AchievementsInfo::KnowsOwn() const {
    return UserAchievements::Instance()->Of(app::AccountManager::Instance()->userNumber) != nullptr;
}

// What is known may be old, and goes with each link.
void AchievementsInfo::AskForOwn() {
    _status->ShowLoading(KnowsOwn());
    UserAchievements::Instance()->Ask(app::AccountManager::Instance()->userNumber, 0);
}

// Drops the chosen tags along with rebuilding the filter, so each showing starts unfiltered by an
// earlier choice.
void AchievementsInfo::ShowAll() {
    const auto& tags = DataManager::Instance()->GetAchevementTagData();
    tags_.clear();
    _filter_achievement->Update_TagList({tags.begin(), tags.end()});
    UpdateList(tags_);
}

void AchievementsInfo::OnShown() {
    // What is already known shows at once, and the answer to AskForOwn brings it up to date later.
    ShowAll();
    AskForOwn();
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateUserAchievement, this,
                                                &AchievementsInfo::slot_OnUpdateUserAchievement);
}

void AchievementsInfo::OnHidden() {
    // Counterpart of OnShown: a hidden page doesn't follow the signal and catches up when it is
    // shown again.
    app::SignalManager::Instance()->RemoveListener(app::ESignal::UpdateUserAchievement, this,
                                                   &AchievementsInfo::slot_OnUpdateUserAchievement);
}

void AchievementsInfo::ShowPopup(int64 target) {
    // While the page is hidden the target is only kept, and OnShown reaches it through UpdateList.
    // It stays set, so later calls of UpdateList move to it again.
    _targetAchievementNo = target;
    if (IsActive()) UpdateList(tags_);
}

// Only the tag that was pressed last stays on.
void AchievementsInfo::OnFilter(const std::vector<int32>& tags) {
    // The tag that wasn't chosen before. With tags_ {3} and {3, 5} coming in, it is 5, and {5} is
    // what remains. A single tag, or none, passes unchanged.
    const auto added =
        std::ranges::find_if(tags, [&](int32 tag) { return std::ranges::count(tags_, tag) == 0; });
    const std::vector<int32> wanted = tags.size() > 1 && added != tags.end() ? std::vector{*added} : tags;
    // Stored before Choose, so that if the filter reports the single tag back, it already matches
    // and goes straight on to UpdateList.
    tags_ = wanted;
    if (wanted != tags) return _filter_achievement->Choose(wanted);
    UpdateList(wanted);
}

void AchievementsInfo::UpdateList(const std::vector<int32>& tags) {
    _list_show.clear();
    for (const Achievement& achievement : DataManager::Instance()->list_achievementsData)
        if (KnowsOwn() && HasAnyTag(achievement, tags)) _list_show.push_back(achievement);
    // The note about an empty list needs the player's data: before that, an empty list only means
    // that nothing has come yet.
    _text_NoList->Show(KnowsOwn() && _list_show.empty());
    _loopList_Achievements->SetCount(int(_list_show.size()), true, true);
    if (_targetAchievementNo != 0) moveTargetIndex();
}

void AchievementsInfo::slot_OnUpdateUserAchievement(const studio::QNVariant&) {
    if (!KnowsOwn()) return;
    _status->ShowNothing();
    // The first answer finds an empty list and builds it. Later ones only refresh the visible
    // rows, which leaves the count and the chosen tags alone.
    _list_show.empty() ? UpdateList(tags_) : _loopList_Achievements->RefreshShown();
}

void AchievementsInfo::moveTargetIndex() {
    const auto target = std::ranges::find(_list_show, _targetAchievementNo, &Achievement::achievement_no);
    // A target that the tags have filtered out, or that doesn't exist, leads to the top of the
    // list.
    _loopList_Achievements->MoveTo(target == _list_show.end() ? 0 : int(target - _list_show.begin()));
}

engine::Ref<engine::Object> AchievementsInfo::OnGetItemByIndex(engine::ListView& list, int index) {
    // An index outside the list gets an empty reference instead of a row.
    if (index < 0 || index >= std::ssize(_list_show)) return {};
    const auto row = list.NewRow(row_);
    row->Get<item_AchievementlInfo>()->SetInfo(_list_show[size_t(index)]);
    return row;
}

// --- The popup

bool AchievementsInfoPopup::ShowPopup() {
    const int64 target = GetParam().GetLong("targetAchievementNo");
    // A missing parameter reads as kNoLong and becomes 0, no target. This runs before the base
    // class shows the popup, so the target is there when the list is first filled.
    _info->ShowPopup(target == studio::QNVariant::kNoLong ? 0 : target);
    return InstantiatePopup::ShowPopup();
}

}  // namespace profile
