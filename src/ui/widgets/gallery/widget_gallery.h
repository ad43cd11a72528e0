// The shared widgets at work: "./run --screen WidgetGallery". What it looks like stands in
// content/layouts/widgets/gallery/.
#pragma once
#include "ui/widgets/buttons/button_ex.h"
#include "ui/widgets/buttons/combo_box.h"
#include "ui/widgets/buttons/hash_tag.h"
#include "ui/widgets/motion/coin_acquire_effect.h"
#include "ui/widgets/motion/spin_wheel.h"
#include "ui/widgets/motion/ui_curl.h"
#include "ui/widgets/parts/radial_slider.h"
#include "ui/widgets/pictures/web_image_loader.h"
#include "ui/widgets/texts/marquee.h"
#include "ui/widgets/texts/text_counter.h"
#include "ui/widgets/texts/text_wheel_animator.h"
#include "ui/widgets/tutorial/tutorial_action_controller.h"
#include "ui/widgets/wheels/wheel_pickers.h"

namespace ui {

// Three pages, and a guided tour over them.
class WidgetGallery : public engine::Component {
public:
    // Gives the text boxes below mTour their handlers, so mTour must be set by then.
    void OnCreated() override;

private:
    void OnClickTour();
    // Takes the number of a page, not a step. With three pages 0 to 2 open one, while -1 or 3 ends
    // the tour.
    void Turn(int page);

    engine::Ref<TutorialActionController> mTour;
    std::vector<engine::Ref<TutorialPageTemplate>> mPages;
    // Changed by Turn alone, and only after its range check. It keeps the last page when the tour
    // ends; the next tour starts from 0 anyway.
    size_t page_ = 0;
    EXPOSE(WidgetGallery, mTour, mPages, OnClickTour)
};

// Samples of a sort box, filter chips and switched-off buttons, filled once at creation. Nothing
// listens to the chips.
class WidgetButtons : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Ref<ComboBox> mComboSort;
    // May be more than there are words for; the surplus chips keep what they had.
    std::vector<engine::Ref<TagToggle>> mTags;
    std::vector<engine::Ref<ButtonEx>> mBtnsDisabled;
    EXPOSE(WidgetButtons, mComboSort, mTags, mBtnsDisabled)
};

// A counter, a rank and running lines. The lines are set once, while counter and rank move again
// at each showing and each click.
class WidgetTexts : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;

private:
    void OnClickRaise();

    // Gets its first value in OnCreated, which must come before a raise, as that adds to the value
    // it finds.
    engine::Ref<TextCounter> mTextJackpot;
    engine::Ref<TextWheelAnimator> mTextRank;
    std::vector<engine::Ref<Marquee>> mMarquees;
    EXPOSE(WidgetTexts, mTextJackpot, mTextRank, mMarquees, OnClickRaise)
};

// Two pairs of pickers that follow each other.
class WidgetPickers : public engine::Component {
public:
    void OnCreated() override;

private:
    // Called for a change of either picker, and reads both, so the text is always written whole.
    void ShowChoice();

    engine::Ref<WheelDatePicker> mDate;
    engine::Ref<WheelTimePicker> mTime;
    engine::Ref<engine::Text> mTextChoice;
    EXPOSE(WidgetPickers, mDate, mTime, mTextChoice)
};

// Moving widgets and two pictures made at creation. The dial and the card go by the game clock,
// the wheel and the coin wait for a click.
class WidgetMotion : public engine::Component {
public:
    void OnCreated() override;
    // Works from the clock's time and not from the number of frames, so a slow frame doesn't set
    // the movement back.
    void OnFrame() override;

private:
    void OnClickSpin();
    void OnClickCoin();

    engine::Ref<SpinWheel> mWheel;
    engine::Ref<CoinAcquireEffect> mCoin;
    engine::Ref<RadialSlider> mTurn;
    engine::Ref<UICurl> mCard;
    engine::Ref<engine::Image> mImageQr;
    engine::Ref<engine::Image> mImageCropped;
    engine::Ref<WebImageLoader> mImageWeb;
    EXPOSE(WidgetMotion, mWheel, mCoin, mTurn, mCard, mImageQr, mImageCropped, mImageWeb, OnClickSpin,
           OnClickCoin)
};

}  // namespace ui
