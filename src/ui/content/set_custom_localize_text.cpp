#include "ui/content/set_custom_localize_text.h"

#include "engine/content/terms.h"

namespace app {

void SetCustomLocalizeText::OnCreated() {
    text_ = GetObject().Get<engine::Text>();
    default_ = text_->Style();
}

void SetCustomLocalizeText::OnShown() {
    engine::Terms::Changed().Add(this, &SetCustomLocalizeText::OnLocalize);
    OnLocalize();
}

void SetCustomLocalizeText::OnHidden() {
    engine::Terms::Changed().Remove(this, &SetCustomLocalizeText::OnLocalize);
    text_->SetStyle(default_);
}

void SetCustomLocalizeText::OnLocalize() {
    const std::string* const styles[] = {&en_, &tc_, &sc_, &ko_, &jp_};  // as in Terms::kLanguages
    const std::string& style = *styles[engine::Terms::CurrentIndex()];
    text_->SetStyle(style.empty() ? default_ : style);
}

}  // namespace app
