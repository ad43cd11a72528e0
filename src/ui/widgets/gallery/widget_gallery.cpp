/*
 * Fills the sample widgets with fixed content and sets them going. The tour runs through Turn,
 * which opens a page or ends the tour. The other parts are set up in OnCreated and then follow
 * clicks, the pickers' changes or the game clock.
 */
#include "ui/widgets/gallery/widget_gallery.h"

#include "engine/data/dates.h"
#include "engine/data/random.h"
#include "ui/widgets/pictures/texture_tools.h"

namespace ui {

using engine::Ref;

// --- The tour

void WidgetGallery::OnCreated() {
    for (const Ref<SnapTextBox>& box : mTour->GetObject().GetAllBelow<SnapTextBox>(true)) {
        const auto turn = [this](int pages) {
            // The step is fixed when the handler is made, but page_ is read at the press, so one
            // handler serves on whichever page is open.
            return [this, pages](SnapTextBox&) { Turn(static_cast<int>(page_) + pages); };
        };
        box->mLeftButton = turn(-1);
        box->mRightButton = turn(1);
        // -1 lies before the first page, which Turn takes as the end. The right button on the last
        // page ends the tour the same way.
        box->mSkip = [this](SnapTextBox&) { Turn(-1); };
    }
}

void WidgetGallery::OnClickTour() {
    mTour->GetObject().SetActive(true);
    Turn(0);
}

// Outside the pages the tour ends.
void WidgetGallery::Turn(int page) {
    // ssize is signed, so that -1 compares as less than the size and not as a huge number.
    if (page >= 0 && page < std::ssize(mPages)) {
        page_ = static_cast<size_t>(page);
        mTour->EnableControll_LeftButton(page > 0);
        return mTour->SetOpen(*mPages[page_], 0, false);
    }
    // The object goes off in the callback and not at once, which would cut the hiding short.
    mTour->ActionHide([this](const std::string&) { mTour->GetObject().SetActive(false); });
}

// --- Buttons

void WidgetButtons::OnCreated() {
    mComboSort->SetItem({"Buy-in", "Players", "Average pot"});
    const char* const words[] = {"Turbo", "Bounty", "1^Freezeout|4^프리즈아웃", "Satellite"};
    // Stops at the shorter of the two lists; the second chip starts switched on. The empty action
    // means that nothing listens.
    for (size_t i = 0; i < mTags.size() && i < std::size(words); ++i)
        mTags[i]->SetTagToggle(words[i], {}, i == 1);
    for (const Ref<ButtonEx>& button : mBtnsDisabled) button->SetDisable(true);
}

// --- Texts

void WidgetTexts::OnCreated() {
    mTextJackpot->initValue(184'220'750);
    for (const Ref<Marquee>& marquee : mMarquees)
        marquee->SetText("Sunday Special: 10,000,000 guaranteed, late registration until 20:30");
}

// Each showing raises the values as a click does, so the first one leads from 184,220,750 to
// 184,233,095.
void WidgetTexts::OnShown() { OnClickRaise(); }

void WidgetTexts::OnClickRaise() {
    mTextJackpot->SetValue(mTextJackpot->Value() + 12'345);
    mTextRank->Play(1'204, 987);
}

// --- Pickers

void WidgetPickers::OnCreated() {
    // The listeners come before the first values, so that a change reported by the setters below
    // is shown as well.
    mDate->ValueChange.Add(this, &WidgetPickers::ShowChoice);
    mTime->ValueChange.Add(this, &WidgetPickers::ShowChoice);
    mDate->SetDate(std::chrono::year(2026) / 2 / 28);
    mTime->SetTime(std::chrono::hours(20) + std::chrono::minutes(30));
}

void WidgetPickers::ShowChoice() {
    // A day plus a time of day makes one local moment: the values from OnCreated read "28 February
    // 2026, 20:30".
    const auto date = std::chrono::local_days(mDate->date());
    mTextChoice->Set(engine::DateText(date + mTime->time(), "d MMMM yyyy, HH:mm"));
}

// --- Motion and pictures

void WidgetMotion::OnCreated() {
    mImageQr->Set(QRCodeMaker::generateQR("A card room at night"));
    const engine::Picture felt = engine::Sprites::Find("tables", "upright").Render(360, 640);
    mImageCropped->Set(engine::Sprite("cropped", TextureTools::ResampleAndCrop(felt, 240, 240)));
}

void WidgetMotion::OnFrame() {
    const double now = engine::World::Get().clock.GameTime();
    // Falls from 1 to 0 in 12 seconds and starts over; after 3 seconds it is 0.75.
    mTurn->SetValue(static_cast<float>(1 - std::fmod(now, 12) / 12));
    // A corner of the card is lifted and falls back.
    const auto lift = static_cast<float>(0.5 - 0.5 * std::cos(now * 2));
    // Only the last two points are replaced, and from constants, so no error adds up from frame to
    // frame. At full lift the corner stands at (0.72, 0.2), at none at (1, 0).
    UICurl::Curve down = mCard->Down();
    down[3] = engine::Vec2{1, 0} + engine::Vec2{-0.28f, 0.2f} * lift;
    down[2] = engine::Vec2{2 / 3.f, 0} + engine::Vec2{0.06f, -0.03f} * lift;
    mCard->Set(mCard->Up(), down);
}

void WidgetMotion::OnClickSpin() {
    // The number must be set before the start, because StartWheel works out the whole turn at
    // once.
    mWheel->SetItemNumber(static_cast<int>(engine::RandomInteger(0, 8)));
    // The 0 is only what a callback would be given, and here there is none; it doesn't choose the
    // slice.
    mWheel->StartWheel(0, {});
}

void WidgetMotion::OnClickCoin() { mCoin->Play(); }

}  // namespace ui
