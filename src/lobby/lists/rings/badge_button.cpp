/*
 * Shows a count or an "N" on a menu button and exchanges its icon under the pointer. Both badge
 * setters pick a tint and the highest number to write out, then leave the rest to ShowDot. Parts
 * are looked up on creation and in InitButton, so either may come first.
 */
#include "lobby/lists/rings/badge_button.h"

#include <utility>

namespace lobby {
namespace {

constexpr engine::Color kRed{217, 47, 32, 255}, kGray{80, 80, 80, 255}, kWhite{255, 255, 255, 255};
constexpr std::string_view kAtlas = "001.lobby";

}  // namespace

void BadgeButton::OnCreated() {
    FindParts();
    _button->Entered.Add(this, [this](const engine::Gesture&) { Hover(true); });
    _button->Left.Add(this, [this](const engine::Gesture&) { Hover(false); });
}

// Fills only what is still empty, so parts that the layout names are kept and further calls change
// nothing.
void BadgeButton::FindParts() {
    if (!_button) _button = GetObject().Get<engine::Button>();
    if (!_imgIcon && _img_icon) _imgIcon = _img_icon->Get<engine::Image>();
}

void BadgeButton::InitButton(std::function<void()> callback) {
    FindParts();
    _img_badge->SetTint(kGray);
    // Only clicks are cleared; the hover listeners from OnCreated stay.
    _button->Clicked.RemoveAll();
    if (callback) _button->Clicked.Add(this, std::move(callback));
    ResetData();
}

void BadgeButton::ResetData() {
    _img_badge->Hide();
    _text_count->Clear();
}

void BadgeButton::SetBadge(bool isActive, int count, BadgeType badgeType, bool isGray) {
    _img_badge->SetTint(isGray ? kGray : kRed);
    ShowDot(isActive, count, badgeType, 99);
}

void BadgeButton::SetAchievementBadge(bool isActive, int count, BadgeType badgeType) {
    _img_badge->SetTint(kWhite);
    ShowDot(isActive, count, badgeType, 99'999);
}

// With a limit of 99, a count of 99 reads "99" and 120 reads "99+". A count of 0 hides the dot
// even when it is active.
void BadgeButton::ShowDot(bool isActive, int count, BadgeType badgeType, int most) {
    const bool shown = isActive && count > 0;
    _img_badge->Show(shown);
    if (!shown) return;
    _text_count->Show(badgeType != BadgeType::NONE);
    const std::string number = count > most ? std::to_string(most) + "+" : std::to_string(count);
    _text_count->Set(badgeType == BadgeType::NEW ? "N" : number);
}

void BadgeButton::SetIcon(bool isActive) {
    if (_img_icon) _img_icon->SetActive(isActive);
}

// The earlier exchange is undone before a new one is made, so entering twice can't store the red
// sprite as the icon's own.
void BadgeButton::Hover(bool over) {
    if (_goTitle) _goTitle->SetActive(over);
    if (!_imgIcon) return;
    // An icon that was exchanged under the pointer stays.
    if (!lit_.Empty() && _imgIcon->GetSprite() == std::exchange(lit_, {})) _imgIcon->Set(own_);
    if (!over) return;
    own_ = _imgIcon->GetSprite();
    const std::string& name = own_.Name();
    // The live broadcast icon keeps its look, while the other broadcast icons share one red
    // sprite.
    if (!name.starts_with("pcicon_") || name.starts_with("pcicon_broadcast_live")) return;
    lit_ = engine::Sprites::Find(
        kAtlas, name.starts_with("pcicon_broadcast") ? "pcicon_broadcast_red" : name + "_red");
    // Without a red sprite in the atlas, the icon stays as it is.
    if (!lit_.Empty()) _imgIcon->Set(lit_);
}

}  // namespace lobby
