#pragma once
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "engine/ui/key.h"

namespace engine {

// A line (or more) that the player types. Marking, copying and pasting work as everywhere on a PC.
//
//   <InputField name="mInputSearch" term_hint="lobby_search" limit="20" submit="OnSearch"/>
class InputField : public Control {
public:
    enum class Kind { Any, Number, Decimal, Email, Masked };

    InputField() { style_ = "input"; }

    // Reports inside the setter, but never an equal text.
    void Set(std::string_view text) { Change(text, true); }
    void SetSilent(std::string_view text) { Change(text, false); }
    const std::string& Get() const { return text_; }

    // Shown while it is empty.
    void SetHint(std::string_view text) {
        hint_ = text;
        term_hint_.clear();
    }

    // Refuses characters, after the kind has had its say.
    void SetFilter(std::function<bool(char32_t)> allows) { filter_ = std::move(allows); }
    void SetLimit(int letters) { limit_ = letters, unit_limit_ = 0; }  // 0: none
    // Where a server counts, by its measure: 16-bit units of UTF-16, of which a picture has several.
    void SetUnitLimit(int units) { limit_ = unit_limit_ = units; }
    void SetKind(Kind kind) { kind_ = kind; }

    bool Focused() const { return focused_; }
    static InputField* InUse();  // the one that he writes in, or null
    // The same while he presses "Send", by which he leaves it.
    static InputField* InUseOrPressedAway();
    bool Composing() const { return !composing_.empty(); }
    // The caret moves to the end in the next frame.
    void Focus();
    void Unfocus();

    Event<const std::string&> Changed;
    Event<const std::string&> Submitted;  // by Enter
    // Once for each time of having the focus, before whatever takes the focus away does anything.
    Event<const std::string&> Ended;

    bool Takes(Gesture::Kind kind) const override;
    bool TakesFocus() const override { return TakesInput(); }
    void OnFocus(bool focused) override;
    bool OnKey(const KeyEvent& event) override;
    void OnText(const TextEvent& event) override;
    void OnGesture(const Gesture& gesture) override;
    void OnFrame() override;
    void OnHidden() override;
    void OnDraw(Canvas& canvas) override;
    std::optional<Wish> WantsHeight(float width) override;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;
    std::string_view Look() const override;

private:
    void Change(std::string_view text, bool report);
    bool Allows(char32_t character, std::string_view typed) const;  // behind what was typed with it
    std::string_view Fitting(std::string_view text, std::string_view left, std::string_view right) const;
    void Type(std::string_view text);    // in place of what is marked
    void EndComposing();                 // with what is shown
    void Erase(size_t from, size_t to);  // letters
    void PutCaret(size_t place);         // in bytes
    void MoveCaret(size_t to);           // Shift marks what lies between
    void MoveCaretTo(Vec2 position);
    bool OnCommand(Key key);  // with Ctrl
    std::pair<size_t, size_t> Marked() const { return std::minmax(caret_, anchor_); }
    void DrawMarked(Canvas& canvas, const TextLayout& text, Vec2 at) const;
    std::string ShownText() const;
    TextLayout Layout() const;
    Rect TextArea() const;
    void KeepCaretInSight(const TextLayout& text, const Rect& caret);
    Vec2 Scrolled() const { return multi_line_ ? Vec2{0, scroll_} : Vec2{scroll_, 0}; }

    std::string text_;
    std::string hint_;       // shown while it is empty
    std::string term_hint_;  // the same by its term
    std::string text_style_ = "text";
    Kind kind_ = Kind::Any;
    int limit_ = 0, unit_limit_ = 0;
    bool multi_line_ = false;
    Sides padding_{22, 12, 22, 12};

    std::function<bool(char32_t)> filter_;
    std::string composing_;  // typed, but not yet decided
    size_t caret_ = 0;       // letters before it
    size_t anchor_ = 0;      // where marking began; the caret's place while nothing is marked
    bool to_end_ = false;
    bool focused_ = false;
    float scroll_ = 0;  // how far a long line is moved to the left, or many of them up
    double focused_at_ = 0;
    EXPOSE(InputField, text_, hint_, term_hint_, text_style_, kind_, limit_, multi_line_, padding_)
};

bool ParseSetting(std::string_view text, InputField::Kind& setting);
std::string PrintSetting(InputField::Kind setting);

}  // namespace engine
