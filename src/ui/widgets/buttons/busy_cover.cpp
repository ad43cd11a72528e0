#include "ui/widgets/buttons/busy_cover.h"

#include "engine/ui/layout.h"
#include "engine/ui/text.h"

namespace ui {
namespace {

class BusyWatch : public engine::Component {
public:
    std::function<bool()> is_busy;
    void OnFrame() override {
        const bool busy = is_busy && is_busy();
        if (busy && !cover_) cover_ = engine::Layouts::Build<BusyCover>(GetObject());
        if (cover_) cover_->GetObject().SetActive(busy);
    }

private:
    engine::Ref<BusyCover> cover_;
    EXPOSE(BusyWatch)
};

constexpr double kMoment = 0.4;  // seconds

// Of a button with one text. A tile has several, and keeps them in sight.
float WidthOfText(const engine::Object& button) {
    const std::vector<engine::Ref<engine::Text>> texts = button.GetAllBelow<engine::Text>();
    return texts.size() == 1 ? texts.front()->WantsWidth()->best : 0;
}

}  // namespace

void BusyCover::OnShown() {
    Control::OnShown();
    dots_->SetActive(false);
    showing_.Restart(*this, ShowDots());
}

engine::Routine BusyCover::ShowDots() {
    co_await engine::RealSeconds(kMoment);
    FitDots();
    dots_->SetActive(true);
}

// They hide the button's text or picture. It has been laid out by now.
void BusyCover::FitDots() {
    constexpr float kBeside = 16;
    const engine::Vec2 room = GetObject().Size();
    const float width = std::max(usual_size_.x, WidthOfText(*GetObject().Parent()) + 2 * kBeside);
    const float scale = std::min(room.x / width, 1.0f);
    dots_->SetScale(scale);
    dots_->SetSize({width, std::min(usual_size_.y, room.y) / scale});
}

void BusyCover::Attach(engine::Object& button, std::function<bool()> is_busy) {
    button.Add<BusyWatch>().is_busy = std::move(is_busy);
}

}  // namespace ui
