/*
 * Shows the engine's animations on a small poker table. The races start once in OnCreated and run
 * endlessly, while each showing or press of the deal button restarts the routine in deal_. That
 * routine clears the table, then sends out cards, chips and the pot's count, overlapping them by
 * waiting for less time than each animation takes. Popup and toast stand apart from it: they are
 * built on the canvas above and destroyed once faded out.
 */
#include "client/gallery/gallery_motion.h"

#include "engine/anim/tween.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"

namespace client {

using engine::Animate;
using engine::Ease;
using engine::Image;
using engine::Object;
using engine::Ref;
using engine::Seconds;
using engine::Tween;
using engine::Vec2;

namespace {

constexpr const char* kBoard[] = {"diamond_nine", "spade_queen", "heart_four", "clover_jack", "heart_king"};
constexpr Vec2 kDeck{0, 136}, kCard{78, 110}, kPot{0, -166};

// Rises and fades in; goes the same way.
void Appear(Object& box) {
    engine::AlphaGroup& group = box.Add<engine::AlphaGroup>();
    group.SetOpacity(0);
    const Vec2 place = box.AnchoredPosition();
    box.SetAnchoredPosition(place - Vec2{0, 60});
    Animate(box, Tween::Fade(1), {.seconds = 0.25, .clock = engine::CallClock::Real});
    Animate(box, Tween::Position(place),
            {.seconds = 0.25, .ease = Ease::OutCubic, .clock = engine::CallClock::Real});
}

// Fades `box` but destroys `with`, so that a popup goes as a whole when its box has faded. The
// reference is checked at the end because something else may have destroyed the object by then,
// such as a second press during the fade.
void Disappear(Object& box, Object& with) {
    Animate(box, Tween::Fade(0),
            {.seconds = 0.2, .clock = engine::CallClock::Real, .done = [gone = Ref<Object>(with)] {
                 if (gone) gone->Destroy();
             }});
}

}  // namespace

void GalleryMotion::OnCreated() {
    for (const char* ease : {"Linear", "OutQuad", "InOutCubic", "OutBack", "OutBounce", "OutElastic"})
        AddRace(ease);
}

void GalleryMotion::OnShown() { OnClickDeal(); }

void GalleryMotion::AddRace(const char* ease) {
    const Ref<Object> lane = engine::Layouts::Build("GalleryRace", *mRaces);
    lane->Find("mTextEase")->Get<engine::Text>()->Set(ease);
    // The easing is given by its name, which is also the lane's label.
    engine::Easing way;
    ParseSetting(ease, way);
    const Ref<Object> runner = lane->Find("mRunner");
    const auto run = [runner](double way) {
        // Some easings swing past both ends.
        const double room = runner->Parent()->Size().x - 140;
        runner->SetAnchoredPosition({static_cast<float>(20 + way * room), 0});
    };
    Animate(*runner, Tween::Number(0, 1, run),
            {.seconds = 1.6,
             .delay = 0.4,
             .ease = way,
             .loops = engine::TweenOptions::kEndless,
             .back_and_forth = true});
}

// What is put on the table is also noted in dealt_, which is how Clear finds it again.
Ref<Image> GalleryMotion::Put(const char* atlas, const char* name, Vec2 at, Vec2 size) {
    Object& object = mTable->AddChild(name);
    object.SetPlace({.position = at, .size = size});
    Image& image = object.Add<Image>();
    image.Set(atlas, name);
    dealt_.push_back(image);
    return image;
}

void GalleryMotion::Clear() {
    // An image may already be gone, so each reference is checked before its object is destroyed.
    for (const Ref<Image>& image : dealt_)
        if (image) image->GetObject().Destroy();
    dealt_.clear();
    mTextPot->SetNumber(0);
}

// OnShown comes through here too, so both share the one slot, deal_.
void GalleryMotion::OnClickDeal() { deal_.Restart(*this, Deal()); }

engine::Routine GalleryMotion::Deal() {
    Clear();
    for (int i = 0; i < 5; ++i) {
        const Ref<Image> card = Put("cards", "back-red", kDeck, kCard);
        // Five places around the middle, at x = -192, -96, 0, 96 and 192.
        const Vec2 place{(i - 2) * 96.0f, -20};
        // Half a turn with its back up, then half a turn with its face.
        engine::Sequence()
            .Then(card->GetObject(), Tween::Position(place), {.seconds = 0.35, .ease = Ease::OutCubic})
            .Then(card->GetObject(), Tween::Scale({0, 1}), {.seconds = 0.1, .ease = Ease::InQuad})
            .Call([card, i] { card->Set("cards", kBoard[i]); })
            .Then(card->GetObject(), Tween::Scale(1), {.seconds = 0.12, .ease = Ease::OutQuad})
            .Start(card->GetObject());
        // A card takes 0.57 seconds in all, so several are on their way at once.
        co_await Seconds(0.09);
    }
    // The last card starts at about 0.36 seconds and lies open at 0.93; the chips set out at about
    // 1.15.
    co_await Seconds(0.7);
    for (const auto& [chip, from] :
         {std::pair{"red", Vec2{-280, 60}}, {"blue", Vec2{280, 60}}, {"green", Vec2{-280, -110}}}) {
        const Ref<Image> stack = Put("chips", chip, from, {44, 44});
        Animate(stack->GetObject(), Tween::Position(kPot), {.seconds = 0.5, .ease = Ease::InOutCubic});
        // Shrinking starts at 0.42 seconds, just before the stack arrives at 0.5, and the stack is
        // hidden once small. It stays in dealt_ until the next Clear.
        Animate(stack->GetObject(), Tween::Scale(0.4f),
                {.seconds = 0.15, .delay = 0.42, .done = [stack] { stack->Hide(); }});
        co_await Seconds(0.12);
    }
    // The third stack set out about 0.42 seconds before the count begins, so it is just reaching
    // the pot.
    co_await Seconds(0.3);
    const auto count = [this](double amount) { mTextPot->SetNumber(static_cast<int64_t>(amount)); };
    Animate(*this, Tween::Number(0, 4350, count), {.seconds = 0.8, .ease = Ease::OutQuad});
}

void GalleryMotion::OnClickPopup() {
    // The popup becomes a child of the canvas, not of this component's object, so this component
    // must sit below a UiCanvas.
    Object& canvas = GetObject().GetAbove<engine::UiCanvas>()->GetObject();
    const Ref<Object> popup = engine::Layouts::Build("GalleryPopup", canvas);
    const Ref<Object> box = popup->Find("box");
    Appear(*box);
    // Whichever button is pressed, the popup closes.
    for (const Ref<engine::Button>& button : popup->GetAllBelow<engine::Button>())
        button->Clicked.Add(this, [popup, box] { Disappear(*box, *popup); });
}

void GalleryMotion::OnClickToast() {
    Object& canvas = GetObject().GetAbove<engine::UiCanvas>()->GetObject();
    const Ref<Object> toast = engine::Layouts::Build("GalleryToast", canvas);
    Appear(*toast);
    // The two seconds include the 0.25 of appearing. The toast may have been destroyed in the
    // meantime, hence the check.
    After(
        2,
        [toast] {
            if (toast) Disappear(*toast, *toast);
        },
        engine::CallClock::Real);
}

}  // namespace client
