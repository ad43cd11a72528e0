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
    // Unmasked is a password that he looks at.
    enum class Kind { Any, Number, Decimal, Email, Masked, Unmasked };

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
    static InputField* InUse();  // the one in sight that has the focus, or null
    // What he composes is a part of the text, but not yet decided.
    bool Composing() const { return composed_.begin < composed_.end; }
    void EndComposing();  // with what is shown
    // Whether Korean and the like can be written here at all.
    bool MayCompose() const { return kind_ == Kind::Any && (!filter_ || filter_(U'가')); }
    Rect CaretArea() const;  // in the world, as last drawn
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
    // The player has typed, pasted or deleted something.
    virtual void OnEdited() { Changed.Raise(text_); }
    virtual void Change(std::string_view text, bool report);                // by code
    virtual bool Allows(char32_t character, std::string_view typed) const;  // behind what was typed with it

    bool BindEvent(std::string_view event, const Handler& handler) override;
    std::string_view Look() const override;

private:
    std::string_view Fitting(std::string_view text, std::string_view left, std::string_view right) const;
    struct Bytes {
        size_t begin = 0, end = 0;
    };
    void Type(std::string_view text);     // in place of what is marked
    Bytes Insert(std::string_view text);  // the same, without telling; answers where it stands
    void Erase(size_t from, size_t to);   // letters
    void PutCaret(size_t place);          // in bytes
    void MoveCaret(size_t to);            // Shift marks what lies between
    void MoveCaretTo(Vec2 position);
    bool OnCommand(Key key);  // with Ctrl
    std::pair<size_t, size_t> Marked() const { return std::minmax(caret_, anchor_); }
    void DrawBehind(Canvas& canvas, const TextLayout& text, Vec2 at, std::pair<size_t, size_t> letters,
                    float height, Color color) const;
    void DrawComposed(Canvas& canvas, const TextLayout& text, Vec2 at) const;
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
    Bytes composed_, clause_;  // in the text; the clause of it that is being converted
    size_t caret_ = 0;         // letters before it
    size_t anchor_ = 0;        // where marking began; the caret's place while nothing is marked
    bool to_end_ = false;
    bool focused_ = false;
    float scroll_ = 0;  // how far a long line is moved to the left, or many of them up
    double focused_at_ = 0;
    Rect drawn_caret_;
    EXPOSE(InputField, text_, hint_, term_hint_, text_style_, kind_, limit_, multi_line_, padding_)
};

bool ParseSetting(std::string_view text, InputField::Kind& setting);
std::string PrintSetting(InputField::Kind setting);

}  // namespace engine
