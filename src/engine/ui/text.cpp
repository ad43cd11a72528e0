/*
 * Holds a text, given directly or by a term, and lays it out only when a size or a drawing asks
 * for it. Two layouts are kept: the natural one without a width limit, and one fitted to an area
 * for texts that are too wide or have several lines. Whatever changes the letters or their style
 * must drop both, which TextChanged does while also asking for a new layout of the surroundings.
 */
#include "engine/ui/text.h"

#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/data/text_pattern.h"
#include "engine/draw/canvas.h"

namespace engine {

void Text::Change(std::string_view text, bool rich) {
    // Without this, the next change of language would put the term's text back over the one given
    // here.
    term_.clear();
    Write(text, rich);
}

void Text::Write(std::string_view text, bool rich) {
    if (text_ == text && rich_ == rich) return;
    text_ = text;
    rich_ = rich;
    TextChanged();
}

void Text::SetTerm(std::string_view term) {
    term_ = term;
    // An empty term only ends the tie to the old one; the text shown stays.
    if (!term_.empty()) Write(Terms::Text(term_), true);
}

// Also what stays the same has other letters: each language writes Chinese characters in its own way.
void Text::OnLanguageChanged() { OnFilled(); }

void Text::SetNumber(int64_t number) { Set(NumberText(number, "#,0")); }

std::string Text::Literal(std::string_view text) {
    // An invisible character keeps "<" from beginning a tag.
    std::string literal;
    for (const char c : text) literal += c == '<' ? std::string("<\u200b") : std::string(1, c);
    return literal;
}

void Text::OnFilled() {
    if (!term_.empty()) text_ = Terms::Text(term_), rich_ = true;
    TextChanged();
}

void Text::TextChanged() {
    natural_ready_ = false;
    fitted_.reset();
    GetObject().TouchLayout();
}

void Text::SetStyle(std::string_view style) {
    if (style_ == style) return;
    style_ = style;
    TextChanged();
}

void Text::SetLook(std::string_view look) {
    if (look_ == look) return;
    TextStyle before = StyleNow();
    look_ = look;
    const TextStyle now = StyleNow();
    if (now == before) return;
    natural_ready_ = false;
    fitted_.reset();
    // With the colours made equal, any difference left is one that can alter the size. A mere
    // change of colour drops the layouts but spares the surroundings a new one.
    before.color = now.color;
    if (!(now == before)) GetObject().TouchLayout();  // another size
}

void Text::SetColor(Color color) { color_ = PrintSetting(color); }

Color Text::GetColor() const { return color_.empty() ? StyleNow().color : Styles::Color(color_); }

void Text::SetAlign(Vec2 align) {
    align_ = align;
    // The natural layout can stay, since OnDraw applies the alignment to it; only the fitted one
    // has it built in.
    fitted_.reset();
}

void Text::SetOutline(bool outline) {
    if (std::exchange(outline_, outline) != outline) TextChanged();
}

void Text::SetShadow(bool shadow) {
    if (std::exchange(shadow_, shadow) != shadow) TextChanged();
}

TextStyle Text::StyleNow() const {
    TextStyle style = Styles::TextStyle(style_, look_);
    if (!outline_) style.outline_width = 0;
    if (!shadow_) style.shadow.a = 0;
    return style;
}

const TextLayout& Text::Natural() {
    if (!std::exchange(natural_ready_, true)) natural_.LayOut(text_, StyleNow(), {.rich = rich_});
    return natural_;
}

// Most texts have room in one line, and need no second layout.
const TextLayout& Text::Fitted(Vec2 area) {
    if (Natural().Lines() == 1 && Natural().Size().x <= area.x) return natural_;
    // The height counts only where the text may be cut or shrunk. Otherwise it is 0, so an area
    // that changes in height alone keeps its fitted layout.
    const Vec2 fit{area.x, ellipsis_ || smallest_ > 0 ? area.y : 0};
    if (!fitted_ || fitted_to_ != fit) {
        const TextAlign align = align_.x < 0.25f   ? TextAlign::Left
                                : align_.x > 0.75f ? TextAlign::Right
                                                   : TextAlign::Centre;
        fitted_.emplace(text_, StyleNow(), TextFit{fit.x, fit.y, align, wrap_, ellipsis_, smallest_, rich_});
        fitted_to_ = fit;
    }
    return *fitted_;
}

Vec2 Text::PreferredSize(float wrap_width) {
    if (wrap_width <= 0 || Natural().Size().x <= wrap_width) return Natural().Size();
    // A layout for this question only, so that asking about another width doesn't displace the one
    // kept for drawing.
    return TextLayout(text_, StyleNow(), {.width = wrap_width, .rich = rich_}).Size();
}

Vec2 Text::Measure(std::string_view text, float wrap_width) const {
    return MeasureText(text, StyleNow(), wrap_width);
}

std::optional<Wish> Text::WantsWidth() {
    // Rounded up, as a width of 99.2 cut to 99 would make the text wrap. A text that can wrap, be
    // cut or shrink asks for 0 as its first number.
    const float width = std::ceil(Natural().Size().x);
    return Wish{wrap_ || ellipsis_ || smallest_ > 0 ? 0 : width, width};
}

std::optional<Wish> Text::WantsHeight(float width) {
    const float height = std::ceil(wrap_ ? Fitted({width, 0}).Size().y : Natural().Size().y);
    return Wish{height, height};
}

void Text::OnDraw(Canvas& canvas) {
    if (text_.empty()) return;
    const Rect area = DrawArea();
    // Only what is seen is laid out. What is ready, the canvas leaves out by itself.
    const bool ready = natural_ready_ && natural_.Lines() == 1 && natural_.Size().x <= area.w;
    if (!ready && !canvas.Sees(area.Grown(area.h))) return;
    const TextLayout& text = ready ? natural_ : Fitted(area.Size());
    // Fitted may hand back the natural layout, so the address tells which one it is. The other was
    // already aligned within the width and must not be shifted sideways again.
    const bool placed = &text != &natural_;
    const Vec2 room = area.Size() - text.Size();
    // With 40 to spare in height, an alignment of 1 adds 0 and puts the text at the top, while 0
    // adds all 40.
    const Vec2 at{area.x + (placed ? 0 : room.x * align_.x), area.y + room.y * (1 - align_.y)};
    if (color_.empty()) return canvas.DrawText(text, at);
    canvas.DrawText(text, at, Styles::Color(color_));
}

}  // namespace engine
