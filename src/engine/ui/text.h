#pragma once
#include "engine/draw/text.h"
#include "engine/ui/widget.h"

namespace engine {

// Words on the screen, in a named style.
//
//   <Text name="mTextTitle" style="title" term="shop_title"/>
class Text : public Widget {
public:
    // As it stands: names and messages of players. Setting an equal text costs nothing.
    void Set(std::string_view text) { Change(text, false); }
    // Our own words, with tags for size, colour and bold: see TextFit.
    void SetRich(std::string_view text) { Change(text, true); }
    // A text by its term; it follows the language.
    void SetTerm(std::string_view term);
    // With separators: 1,234,567.
    void SetNumber(int64_t number);
    void Clear() { Set({}); }
    const std::string& Get() const { return text_; }
    // What a player typed, for use inside rich text.
    static std::string Literal(std::string_view text);

    void SetStyle(std::string_view style);
    const std::string& Style() const { return style_; }
    void SetColor(Color color);
    Color GetColor() const;
    void SetAlign(Vec2 align);  // "left top" is 0 1
    // Switch off what the style has of them.
    void SetOutline(bool outline);
    void SetShadow(bool shadow);
    // The control around it is hovered, pressed, selected or disabled.
    void SetLook(std::string_view look);

    // How much room the text or any other wants in this style, wrapped at a width if one is given.
    Vec2 PreferredSize(float wrap_width = 0);
    Vec2 Measure(std::string_view text, float wrap_width = 0) const;
    bool WiderThanArea() { return PreferredSize().x > GetObject().Size().x; }

    std::optional<Wish> WantsWidth() override;
    std::optional<Wish> WantsHeight(float width) override;
    void OnDraw(Canvas& canvas) override;
    void OnFilled() override;
    void OnLanguageChanged();

private:
    void Change(std::string_view text, bool rich);
    void Write(std::string_view text, bool rich);
    void TextChanged();
    TextStyle StyleNow() const;
    const TextLayout& Natural();  // in one line, where it has no line ends
    const TextLayout& Fitted(Vec2 area);

    // What drawing asks for stands first, and close together: a screen can have thousands of texts.
    std::string text_;
    std::string color_;  // in place of the style's
    Vec2 align_{0, 0.5f};
    TextLayout natural_;
    bool natural_ready_ = false;
    std::optional<TextLayout> fitted_;
    Vec2 fitted_to_;

    std::string term_;
    std::string style_ = "text";
    std::string look_;
    bool rich_ = false;
    bool wrap_ = true;
    bool ellipsis_ = false;
    float smallest_ = 0;  // shrinks down to this size before it wraps or is cut
    bool outline_ = true;
    bool shadow_ = true;
    EXPOSE(Text, text_, term_, style_, color_, align_, rich_, wrap_, ellipsis_, smallest_, outline_, shadow_)
};

}  // namespace engine
