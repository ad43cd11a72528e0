#include "ui/widgets/buttons/busy_cover.h"

#include "engine/ui/layout.h"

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

}  // namespace

void BusyCover::OnShown() {
    Control::OnShown();
    dots_->SetActive(false);
    dots_->SetScale(std::min(GetObject().Size().x / dots_->Size().x, 1.0f));
    showing_.Restart(*this, ShowDots());
}

engine::Routine BusyCover::ShowDots() {
    co_await engine::RealSeconds(kMoment);
    dots_->SetActive(true);
}

void BusyCover::Attach(engine::Object& button, std::function<bool()> is_busy) {
    button.Add<BusyWatch>().is_busy = std::move(is_busy);
}

}  // namespace ui
