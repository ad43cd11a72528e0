#include "engine/ui/input_field.h"

#include "engine/content/terms.h"
#include "engine/data/text.h"
#include "engine/draw/canvas.h"
#include "engine/ui/ui.h"

namespace engine {
namespace {

constexpr std::string_view kKinds[] = {"any", "number", "decimal", "email", "masked"};
constexpr float kCaretWidth = 2;

std::string Join(std::u32string_view characters) {
    std::string text;
    for (const char32_t c : characters) AppendCharacter(text, c);
    return text;
}

}  // namespace

bool ParseSetting(std::string_view text, InputField::Kind& setting) {
    return ParseName(text, kKinds, setting);
}

std::string PrintSetting(InputField::Kind setting) {
    return std::string(kKinds[static_cast<size_t>(setting)]);
}

// --- Text

void InputField::Change(std::string_view text, bool report) {
    std::string valid = limit_ > 0 ? CutCharacters(text, static_cast<size_t>(limit_)) : std::string(text);
    if (valid == text_) return;
    text_ = std::move(valid);
    caret_ = std::min(caret_, CountCharacters(text_));
    if (report) Changed.Raise(text_);
}

bool InputField::Allows(char32_t c) const {
    const bool digit = c >= '0' && c <= '9';
    if (c < 32 && !(c == '\n' && multi_line_)) return false;
    if (kind_ == Kind::Number && !digit && !(c == '-' && caret_ == 0)) return false;
    if (kind_ == Kind::Decimal && !digit && !(c == '-' && caret_ == 0) &&
        !(c == '.' && text_.find('.') == text_.npos))
        return false;
    if (kind_ == Kind::Email) {
        constexpr std::string_view kMarks = "@.!#$%&'*+-/=?^_`{|}~";
        const bool letter = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
        if (!digit && !letter && (c > 126 || kMarks.find(static_cast<char>(c)) == kMarks.npos)) return false;
        if (c == '@' && text_.find('@') != text_.npos) return false;
    }
    return !filter_ || filter_(c);
}

void InputField::Type(std::string_view text) {
    const std::string before = text_;
    for (const char32_t c : Characters(text)) {
        std::u32string characters = Characters(text_);
        if ((limit_ > 0 && characters.size() >= static_cast<size_t>(limit_)) || !Allows(c)) continue;
        characters.insert(std::min(caret_, characters.size()), 1, c);
        text_ = Join(characters);
        ++caret_;
    }
    if (text_ != before) Changed.Raise(text_);
}

void InputField::Erase(size_t from, size_t to) {
    std::u32string characters = Characters(text_);
    to = std::min(to, characters.size());
    if (from >= to) return;
    characters.erase(from, to - from);
    text_ = Join(characters);
    caret_ = from;
    Changed.Raise(text_);
}

// --- Focus

void InputField::Focus() {
    if (IsActive()) Ui::Get().input.SetFocus(this);
    to_end_ = true;
}

void InputField::Unfocus() {
    if (focused_) Ui::Get().input.SetFocus(nullptr);
}

void InputField::OnFocus(bool focused) {
    focused_ = focused;
    to_end_ = focused;  // a pointer then puts the caret elsewhere
    focused_at_ = World::Get().clock.RealTime();
    composing_.clear();
    to_end_ = focused;
    if (!focused) Ended.Raise(text_);
}

void InputField::OnHidden() {
    Control::OnHidden();
    Unfocus();
}

void InputField::OnFrame() {
    if (std::exchange(to_end_, false)) caret_ = CountCharacters(text_);
}

// --- Input

bool InputField::OnKey(const KeyEvent& event) {
    if (!composing_.empty()) return true;  // the keys belong to what is being composed
    const size_t length = CountCharacters(text_);
    switch (event.key) {
        case Key::Backspace:
            if (caret_ > 0) Erase(caret_ - 1, caret_);
            return true;
        case Key::Delete:
            Erase(caret_, caret_ + 1);
            return true;
        case Key::Left:
            if (caret_ > 0) --caret_;
            return true;
        case Key::Right:
            caret_ = std::min(caret_ + 1, length);
            return true;
        case Key::Home:
            caret_ = 0;
            return true;
        case Key::End:
            caret_ = length;
            return true;
        case Key::Escape:
            Unfocus();
            return true;
        case Key::Return:
        case Key::KeypadEnter:
            if (multi_line_) {
                Type("\n");
            } else if (!event.repeated) {
                const Ref<InputField> self = this;
                Submitted.Raise(text_);
                if (self) Unfocus();
            }
            return true;
        default:
            return false;
    }
}

void InputField::OnText(const TextEvent& event) {
    focused_at_ = World::Get().clock.RealTime();
    composing_ = event.composing ? event.text : "";
    if (!event.composing) Type(event.text);
}

void InputField::OnGesture(const Gesture& gesture) {
    const Ref<InputField> self = this;
    Control::OnGesture(gesture);
    if (!self || gesture.kind != Gesture::Kind::Press || !TakesInput()) return;
    const Vec2 at = GetObject().ToWorld().Inverse().Apply(gesture.position);
    const Rect area = TextArea();
    caret_ =
        std::min(Layout().CharacterAt({at.x - area.x + scroll_, -at.y - area.y}), CountCharacters(text_));
    to_end_ = false;
}

bool InputField::BindEvent(std::string_view event, const Handler& handler) {
    if (event == "change") return BindTo(Changed, handler);
    if (event == "submit") return BindTo(Submitted, handler);
    if (event == "end") return BindTo(Ended, handler);
    return Control::BindEvent(event, handler);
}

// --- Look

std::string_view InputField::Look() const { return focused_ ? "focus" : Control::Look(); }

std::string InputField::ShownText() const {
    std::u32string characters = Characters(text_);
    if (kind_ == Kind::Masked) characters.assign(characters.size(), U'•');
    characters.insert(std::min(caret_, characters.size()), Characters(composing_));
    return Join(characters);
}

Rect InputField::TextArea() const {
    const Rect area = DrawArea();
    return {area.x + padding_.left, area.y + padding_.top, std::max(0.f, area.w - padding_.Width()),
            std::max(0.f, area.h - padding_.Height())};
}

TextLayout InputField::Layout() const {
    const float width = multi_line_ ? TextArea().w : 0;
    return {ShownText(), Styles::TextStyle(text_style_, Control::Look()), {.width = width}};
}

std::optional<Wish> InputField::WantsHeight(float) {
    const float height = Styles::Length("button-height") * (multi_line_ ? 3.f : 1.f);
    return Wish{height, height};
}

void InputField::OnDraw(Canvas& canvas) {
    Surface::OnDraw(canvas);
    const Rect area = TextArea();
    canvas.Save();
    canvas.Clip(area);
    const TextLayout text = Layout();
    const Rect caret = text.Caret(caret_ + CountCharacters(composing_));
    // A long line moves so that the caret stays in sight.
    scroll_ = std::min(scroll_, std::max(0.f, text.Size().x + kCaretWidth - area.w));
    if (!focused_) scroll_ = 0;
    if (!multi_line_ && focused_) scroll_ = std::clamp(scroll_, caret.x + kCaretWidth - area.w, caret.x);
    const Vec2 at{area.x - scroll_, multi_line_ ? area.y : area.y + (area.h - text.Size().y) / 2};
    if (!text_.empty() || !composing_.empty()) {
        canvas.DrawText(text, at);
    } else {
        const TextFit fit{.width = area.w, .height = area.h, .ellipsis = true};
        const std::string hint = term_hint_.empty() ? hint_ : Terms::Text(term_hint_);
        TextStyle soft = Styles::TextStyle(text_style_);
        soft.color = Styles::Color("dim");
        const TextLayout shown(hint, soft, fit);
        canvas.DrawText(shown, {area.x, multi_line_ ? area.y : area.y + (area.h - shown.Size().y) / 2});
    }
    const double blink = World::Get().clock.RealTime() - focused_at_;
    if (focused_ && std::fmod(blink, 1.0) < 0.6)
        canvas.FillRect({at.x + caret.x, at.y + caret.y, kCaretWidth, caret.h}, Styles::Color("brass"));
    canvas.Restore();
}

}  // namespace engine
