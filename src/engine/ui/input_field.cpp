/*
 * Keeps an editable text with its caret, marking and half-composed input, and draws them. The
 * caret and its anchor count letters, while the composed part and its clause are byte ranges in
 * the text, so the helpers below convert between the two. Typed, pasted and composed text goes
 * through Insert, which asks Allows about single characters and Fitting about the length; what the
 * program sets goes through Change. UiInput owns the focus and reports it by OnFocus, from which
 * the composing, the caret and the blinking start afresh. Drawing settles the scrolling and the
 * caret's rectangle, which pointer presses and CaretArea rely on afterwards.
 */
#include "engine/ui/input_field.h"

#include "engine/content/terms.h"
#include "engine/data/text.h"
#include "engine/draw/canvas.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/ui/ui.h"

namespace engine {
namespace {

// PrintSetting uses the kind's value as an index here, so the order must stay that of the enum.
constexpr std::string_view kKinds[] = {"any", "number", "decimal", "email", "masked", "unmasked"};
constexpr float kCaretWidth = 2;
constexpr float kComposedLine = 2, kClauseLine = 5;  // how thick
// It also serves as a height: DrawBehind cuts it down to the line's own, so a marked line is
// filled from top to bottom.
constexpr float kFar = 1e5f;                         // beyond any line's end
// One letter can have dozens of bytes, and a message must go into one packet.
constexpr size_t kMostBytes = 3000;

// In bytes, the place before that letter.
size_t PlaceOf(std::string_view text, size_t letter) {
    // A letter beyond the end gives the end of the text, on which Erase and a caret of npos rely.
    // With letters of 1, 2 and 1 bytes the ends are 1, 3, 4: letter 2 gives byte 3, letter 9 gives
    // byte 4.
    const std::vector<size_t> ends = LetterEnds(text);
    return letter == 0 || ends.empty() ? 0 : ends[std::min(letter, ends.size()) - 1];
}

// And back.
size_t LettersBefore(std::string_view text, size_t place) { return CountCharacters(text.substr(0, place)); }

// Counts as UTF-16 does: a character above 0xFFFF takes two units, so "a" and an emoji of one
// character make 3.
size_t CountUnits(std::string_view text) {
    const std::u32string characters = Characters(text);
    return characters.size() + std::ranges::count_if(characters, [](char32_t c) { return c > 0xFFFF; });
}

// Input methods also type digits and marks as wide as a Chinese letter.
char32_t Narrow(char32_t c) { return c >= 0xFF01 && c <= 0xFF5E ? c - 0xFF01 + '!' : c; }

bool Holds(Key right, Key left) {
    const UiInput& input = Ui::Get().input;
    return input.Held(right) || input.Held(left);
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
    // Only the limits apply here. Allows isn't asked, so the program can set characters that the
    // player couldn't type. If the text stays the same once cut, the caret stays too and nobody
    // hears of it.
    const std::string valid(Fitting(text, {}, {}));
    if (valid == text_) return;
    // As much stays behind the caret: whoever writes an amount anew as it is typed only moves its separators.
    const size_t before = CountCharacters(text_), behind = before - std::min(caret_, before);
    text_ = valid;
    // Its byte range belonged to the old text and could now point into the middle of a letter or
    // past the end.
    composed_ = {};
    const size_t length = CountCharacters(text_);
    // With "12345" and the caret at 4, one letter is behind it. Rewritten as "12,345", 6 long, the
    // caret lands at 5, still before the "5". A text shorter than what stood behind puts it at 0.
    anchor_ = caret_ = length - std::min(behind, length);
    if (report) Changed.Raise(text_);
}

// Judges one character against text_ and caret_, from which Insert has already removed what is
// marked, and against `typed`, what the same input has brought so far.
bool InputField::Allows(char32_t c, std::string_view typed) const {
    const bool digit = c >= '0' && c <= '9', first = caret_ == 0 && typed.empty();
    const auto is_new = [&](char mark) {
        // Both must be searched, as one paste can bring the mark twice: "1.2.3" pasted into an
        // empty decimal field becomes "1.23".
        return text_.find(mark) == text_.npos && typed.find(mark) == typed.npos;
    };
    if (c < 32 && !(c == '\n' && multi_line_)) return false;
    if (kind_ == Kind::Number && !digit && !(c == '-' && first)) return false;
    if (kind_ == Kind::Decimal && !digit && !(c == '-' && first) && !(c == '.' && is_new('.'))) return false;
    if (kind_ == Kind::Email) {
        constexpr std::string_view kMarks = "@.!#$%&'*+-/=?^_`{|}~";
        const bool letter = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
        // The range is checked before the cast, which keeps only the low byte: U+0140 would
        // otherwise pass for "@", 0x40.
        if (!digit && !letter && (c > 126 || kMarks.find(static_cast<char>(c)) == kMarks.npos)) return false;
        if (c == '@' && !is_new('@')) return false;
    }
    return !filter_ || filter_(c);
}

// The first letters of it that have room between the two others.
std::string_view InputField::Fitting(std::string_view text, std::string_view left,
                                     std::string_view right) const {
    // Without a limit of letters, the limits of bytes and units don't apply either.
    if (limit_ <= 0) return text;
    const auto fits = [&](std::string_view part) {
        if (left.size() + part.size() + right.size() > kMostBytes) return false;
        // The whole is counted, not the sum of its parts, since an accent at a seam joins the
        // letter before it.
        const std::string whole = fmt::format("{}{}{}", left, part, right);
        return CountCharacters(whole) <= static_cast<size_t>(limit_) &&
               (unit_limit_ <= 0 || CountUnits(whole) <= static_cast<size_t>(unit_limit_));
    };
    const std::vector<size_t> ends = LetterEnds(text);
    // Tries the longest part first and cuts only where a letter ends. With a limit of 5, "ab" to
    // the left and "c" to the right, "wxyz" would make 7, then 6, then 5 letters: "wx" goes in.
    for (size_t letters = std::min(ends.size(), static_cast<size_t>(limit_)); letters > 0; --letters)
        if (const std::string_view part = text.substr(0, ends[letters - 1]); fits(part)) return part;
    return {};
}

void InputField::Type(std::string_view text) {
    // Compared afterwards, so that input which is refused, or which equals what it replaces,
    // doesn't count as an edit.
    const std::string before = text_;
    Insert(text);
    if (text_ != before) OnEdited();
}

// Puts the text in place of what is marked and returns the bytes it takes up, an empty range if
// nothing got in. It doesn't call OnEdited: Type and OnText do so once they are done.
InputField::Bytes InputField::Insert(std::string_view text) {
    const auto [from, to] = Marked();
    const std::string before = text_, left = before.substr(0, PlaceOf(before, from)),
                      right = before.substr(PlaceOf(before, to));
    // Allows has to see the field as if the marked part were gone. With all of "-5" marked, a new
    // "-" is then the first character and may come in.
    const size_t caret = std::exchange(caret_, from);
    text_ = left + right;
    std::string allowed;
    // Each character is tried as it came and only then narrowed: a wide digit becomes a plain one
    // in a number field but stays wide where anything goes.
    for (const char32_t c : Characters(text))
        if (const char32_t taken = Allows(c, allowed) ? c : Narrow(c); Allows(taken, allowed))
            AppendCharacter(allowed, taken);
    const std::string_view typed = Fitting(allowed, left, right);
    if (typed.empty()) {  // nothing came in, so what is marked stays
        text_ = before;
        caret_ = caret;
        return {};
    }
    text_ = fmt::format("{}{}{}", left, typed, right);
    const Bytes place{left.size(), left.size() + typed.size()};
    PutCaret(place.end);
    return place;
}

// Takes letters, not bytes. Delete at the end of the text asks for a letter that isn't there; both
// places are then equal, and it returns without reporting an edit.
void InputField::Erase(size_t from, size_t to) {
    const size_t begin = PlaceOf(text_, from), end = PlaceOf(text_, to);
    if (begin >= end) return;
    text_.erase(begin, end - begin);
    PutCaret(begin);
    OnEdited();
}

// An accent becomes a part of what stands before it, so that place can lie within a letter: then behind that.
void InputField::PutCaret(size_t place) {
    const std::vector<size_t> ends = LetterEnds(text_);
    // Finds the first letter that ends at or behind the place. An "e" put before a lone two-byte
    // accent makes one letter ending at byte 3, so place 1 gives caret 1, behind the whole.
    const auto end = std::ranges::lower_bound(ends, place);
    anchor_ = caret_ = place == 0 ? 0 : static_cast<size_t>(end - ends.begin()) + 1;
}

void InputField::MoveCaret(size_t to) {
    caret_ = to;
    // With Shift the anchor stays where it was, and what lies between it and the caret is marked.
    if (!Holds(Key::RightShift, Key::LeftShift)) anchor_ = caret_;
}

void InputField::MoveCaretTo(Vec2 position) {
    const Vec2 at = GetObject().ToWorld().Inverse().Apply(position);
    const Rect area = TextArea();
    // The object's y goes up and the layout's goes down, hence the minus. Adding the scrolling
    // turns a place in the visible area into one in the whole text.
    const Vec2 in_text = Vec2{at.x - area.x, -at.y - area.y} + Scrolled();
    // The anchor is left alone, so a drag marks from where the press set it.
    caret_ = std::min(Layout().CharacterAt(in_text), CountCharacters(text_));
}

// --- Focus

InputField* InputField::InUse() { return dynamic_cast<InputField*>(Ui::Get().input.Focus().Get()); }

void InputField::Focus() {
    if (IsActive()) Ui::Get().input.SetFocus(this);
    // Also for a field that has the focus already: the next OnFrame moves its caret to the end.
    to_end_ = true;
}

void InputField::Unfocus() {
    // Without this check, hiding a field that isn't in use would take the focus from another
    // widget.
    if (focused_) Ui::Get().input.SetFocus(nullptr);
}

void InputField::OnFocus(bool focused) {
    focused_ = focused;
    // What was being composed stays in the text as if typed, with the caret behind it.
    EndComposing();
    to_end_ = focused;  // a pointer then puts the caret elsewhere
    focused_at_ = World::Get().clock.RealTime();
    if (!focused) Ended.Raise(text_);
}

void InputField::EndComposing() {
    if (Composing()) PutCaret(std::exchange(composed_, {}).end);
}

void InputField::OnHidden() {
    Control::OnHidden();
    Unfocus();
}

void InputField::OnFrame() {
    // The wish counts once; otherwise the caret would jump back to the end in each frame.
    if (!std::exchange(to_end_, false)) return;
    caret_ = CountCharacters(text_);
    anchor_ = Ui::Get().input.FocusByKey() == this ? 0 : caret_;  // Tab marks all
}

// --- Input

bool InputField::OnCommand(Key key) {
    const auto [from, to] = Marked();
    // A masked text is not to reach the clipboard. Ctrl+C and Ctrl+X are still taken there, but do
    // nothing.
    const bool copies = from < to && kind_ != Kind::Masked;
    if (key == Key::A) {
        anchor_ = 0;
        caret_ = CountCharacters(text_);
    } else if (key == Key::V) {
        Type(Platform<Clipboard>().Text());
    } else if (key == Key::C || key == Key::X) {
        const size_t begin = PlaceOf(text_, from), end = PlaceOf(text_, to);
        if (copies) Platform<Clipboard>().SetText(text_.substr(begin, end - begin));
        if (copies && key == Key::X) Erase(from, to);
    } else {
        return false;
    }
    return true;
}

bool InputField::OnKey(const KeyEvent& event) {
    // This goes for Escape, Return and the arrows too; changing the text here would put composed_
    // out of step with it.
    if (Composing()) return true;  // the keys belong to what is being composed
    if (Holds(Key::RightControl, Key::LeftControl) && OnCommand(event.key)) return true;
    const size_t length = CountCharacters(text_);
    const auto [from, to] = Marked();
    const bool marked = from < to, marks = Holds(Key::RightShift, Key::LeftShift);
    switch (event.key) {
        case Key::Backspace: {
            if (marked) return Erase(from, to), true;
            // Those who hear of the edit may destroy the field, so it must be known to live before
            // text_ is read again.
            const Ref<InputField> self = this;
            const std::string before = text_;
            const size_t caret = caret_;
            // In "1,234" with the caret at 2, this erases the comma. If a listener puts it back,
            // the text equals `before`, and the next line erases the "1" instead. It uses the old
            // caret, as caret_ may have moved.
            if (caret > 0) Erase(caret - 1, caret);
            // An amount is written anew with its separators. Then the digit before that one was meant.
            if (caret > 1 && self && text_ == before) Erase(caret - 2, caret - 1);
            return true;
        }
        case Key::Delete:
            marked ? Erase(from, to) : Erase(caret_, caret_ + 1);
            return true;
        case Key::Left:
            // Without Shift, a marking collapses to its near edge instead of moving by a letter.
            // The max keeps the unsigned caret from wrapping around at 0.
            MoveCaret(marked && !marks ? from : std::max<size_t>(caret_, 1) - 1);
            return true;
        case Key::Right:
            MoveCaret(marked && !marks ? to : std::min(caret_ + 1, length));
            return true;
        case Key::Up:
        case Key::Down:
            // Not taken, so a single line leaves these keys to others.
            if (!multi_line_) return false;
            [[fallthrough]];
        case Key::Home:
        case Key::End: {
            const TextLayout text = Layout();
            const Rect caret = text.Caret(caret_);
            const float x = event.key == Key::Home ? 0 : event.key == Key::End ? kFar : caret.x;
            // In caret heights from the caret's top. With y 40 and height 20, Up aims at 30, Down
            // at 70, and Home and End at 50, the middle of the same line.
            const float lines = event.key == Key::Up ? -0.5f : event.key == Key::Down ? 1.5f : 0.5f;
            MoveCaret(text.CharacterAt({x, caret.y + lines * caret.h}));
            return true;
        }
        case Key::Escape:
            Unfocus();
            return true;
        case Key::Return:
        case Key::KeypadEnter:
            if (multi_line_) {
                // A held key goes on adding lines here, whereas below it submits only once.
                Type("\n");
            } else if (!event.repeated) {
                // Whoever handles the submission may close the window and this field with it.
                const Ref<InputField> self = this;
                Submitted.Raise(text_);
                if (self) Unfocus();
            }
            return true;
        default:
            return false;
    }
}

// What is composed stands in the text as if it were typed, so that everybody judges what would be sent. The
// next event takes its place.
void InputField::OnText(const TextEvent& event) {
    focused_at_ = World::Get().clock.RealTime();
    // Taken before the old composition is removed, so that replacing it counts as one edit, or as
    // none if the text comes out the same.
    const std::string before = text_;
    if (Composing()) {
        // If bytes 2 to 4 were composed, they go and the caret returns to 2, where the new text is
        // put in. An empty event thus just removes the composition.
        text_.erase(composed_.begin, composed_.end - composed_.begin);
        PutCaret(std::exchange(composed_, {}).begin);
    }
    const Bytes place = Insert(event.text);
    if (event.composing && place.begin < place.end) {
        const std::string_view shown = std::string_view(text_).substr(place.begin, place.end - place.begin);
        // The event counts letters within its own text; this turns them into bytes of text_. A
        // caret of npos ends up behind all that is shown.
        const auto behind = [&](size_t letters) { return place.begin + PlaceOf(shown, letters); };
        composed_ = place;
        clause_ = {behind(event.clause_begin), behind(event.clause_end)};
        PutCaret(behind(event.caret));
    }
    if (text_ != before) OnEdited();
}

bool InputField::Takes(Gesture::Kind kind) const {
    // Drags are wanted for marking text, but only while the field takes input.
    return Control::Takes(kind) || (kind == Gesture::Kind::Drag && TakesInput());
}

void InputField::OnGesture(const Gesture& gesture) {
    // Control's part may run handlers that destroy the field.
    const Ref<InputField> self = this;
    Control::OnGesture(gesture);
    if (!self || !TakesInput()) return;
    if (gesture.kind == Gesture::Kind::DragBegin) {
        // Upwards moves the page that a single line lies in.
        const Vec2 way = gesture.position - gesture.pressed_at;
        // A way of {3, -12} is steeper than wide, so whatever takes drags above gets this one.
        if (!multi_line_ && std::abs(way.y) > std::abs(way.x)) return Ui::Get().input.HandDragUp();
    } else if (gesture.kind == Gesture::Kind::Drag) {
        MoveCaretTo(gesture.position);
    } else if (gesture.kind == Gesture::Kind::Press) {
        // Comes first, since ending the composition puts the caret behind it and would undo the
        // place just pressed.
        EndComposing();
        MoveCaretTo(gesture.position);
        // The caret is already there; this brings the anchor along, unless Shift is held to extend
        // the marking.
        MoveCaret(caret_);
        if (gesture.clicks == 2) OnCommand(Key::A);
        // If this press brought the focus, OnFocus has set it, and OnFrame would move the caret
        // away from the pressed place.
        to_end_ = false;
    }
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
    if (kind_ != Kind::Masked) return text_;
    std::string masked;
    // One mark for each letter, so the caret counts the same in the shown text as in text_. Byte
    // places don't carry over, and so DrawComposed converts them by text_.
    for (size_t i = CountCharacters(text_); i > 0; --i) masked += "•";
    return masked;
}

Rect InputField::TextArea() const {
    const Rect area = DrawArea();
    return {area.x + padding_.left, area.y + padding_.top, std::max(0.f, area.w - padding_.Width()),
            std::max(0.f, area.h - padding_.Height())};
}

TextLayout InputField::Layout() const {
    // A single line isn't wrapped; it runs on beyond the area and is scrolled.
    const float width = multi_line_ ? TextArea().w : 0;
    return {ShownText(), Styles::TextStyle(text_style_, Control::Look()), {.width = width}};
}

std::optional<Wish> InputField::WantsHeight(float) {
    const float height = Styles::Length("button-height") * (multi_line_ ? 3.f : 1.f);
    return Wish{height, height};
}

Rect InputField::CaretArea() const {
    const Affine to_world = GetObject().ToWorld();
    // The caret was noted in OnDraw with y going down. Its bottom, negated, gives the lower
    // corner, where the returned rectangle begins.
    const Vec2 from = to_world.Apply({drawn_caret_.x, -drawn_caret_.Bottom()});
    const Vec2 to = to_world.Apply({drawn_caret_.Right(), -drawn_caret_.y});
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// Line by line, and in each of them only so many of the lowest units.
void InputField::DrawBehind(Canvas& canvas, const TextLayout& text, Vec2 at,
                            std::pair<size_t, size_t> letters, float height, Color color) const {
    const auto [from, to] = letters;
    // Each round covers one line. With letters 2 to 8 and caret place 5 the first on the next
    // line, it fills from 2 to the area's right edge, then from 5 to 8.
    for (size_t begin = from, end; begin < to; begin = end + 1) {
        const Rect first = text.Caret(begin);
        for (end = begin; end < to && text.Caret(end + 1).y == first.y;) ++end;
        const float right = end < to ? TextArea().w : text.Caret(end).x;  // it goes on in the next line
        const float low = std::min(height, first.h);
        canvas.FillRect({at.x + first.x, at.y + first.Bottom() - low, right - first.x, low}, color);
    }
}

void InputField::DrawComposed(Canvas& canvas, const TextLayout& text, Vec2 at) const {
    const Color color = Styles::TextStyle(text_style_, Control::Look()).color;
    // Both stand on the line's bottom, so the clause shows as a thicker piece of the same
    // underline.
    for (const auto& [part, height] : {std::pair{composed_, kComposedLine}, {clause_, kClauseLine}})
        DrawBehind(canvas, text, at, {LettersBefore(text_, part.begin), LettersBefore(text_, part.end)},
                   height, color);
}

void InputField::KeepCaretInSight(const TextLayout& text, const Rect& caret) {
    const Rect area = TextArea();
    // Some input methods leave it in front of all that is composed.
    const bool converts = clause_.begin < clause_.end;
    const Rect last =
        Composing() ? text.Caret(LettersBefore(text_, converts ? clause_.end : composed_.end)) : caret;
    const float room = multi_line_ ? area.h : area.w;
    const float length = multi_line_ ? text.Size().y : text.Size().x + kCaretWidth;
    const float begin = multi_line_ ? caret.y : caret.x;
    const float end = multi_line_ ? last.Bottom() : last.x + kCaretWidth;
    // After text is erased, the old scrolling could leave empty room behind its end.
    scroll_ = std::min(scroll_, std::max(0.f, length - room));
    // The end of the caret wins over its beginning. With room 100 and a caret from 150 to 152,
    // scrolling goes from 0 to 52; back at 30, it becomes 30. Without the focus the text shows its
    // beginning.
    scroll_ = focused_ ? std::max(std::min(scroll_, begin), end - room) : 0;
}

void InputField::OnDraw(Canvas& canvas) {
    Surface::OnDraw(canvas);
    const Rect area = TextArea();
    canvas.Save();
    canvas.Clip(area);
    const TextLayout text = Layout();
    const Rect caret = text.Caret(caret_);
    // Must come before Scrolled() is read below, or the text would be drawn where the last frame
    // had it.
    KeepCaretInSight(text, caret);
    const float top = multi_line_ ? area.y : area.y + (area.h - text.Size().y) / 2;
    const Vec2 at = Vec2{area.x, top} - Scrolled();
    drawn_caret_ = {at.x + caret.x, at.y + caret.y, kCaretWidth, caret.h};
    // Drawn before the text, so that the letters stand on top of it.
    if (focused_) DrawBehind(canvas, text, at, Marked(), kFar, Styles::Color("brass").WithAlpha(0.35f));
    if (Composing()) DrawComposed(canvas, text, at);
    if (!text_.empty()) {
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
    // Visible for the first 0.6 of each second since the focus or the last text came, so it shows
    // at once after typing.
    if (focused_ && std::fmod(blink, 1.0) < 0.6) canvas.FillRect(drawn_caret_, Styles::Color("brass"));
    canvas.Restore();
}

}  // namespace engine
