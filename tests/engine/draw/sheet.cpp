/*
 * Paints one fixed page of 720 x 1280 units that shows surfaces, texts, sprites, arcs, lines,
 * masks and turned drawings side by side. DrawSheet() makes a Sheet for a single call, and its
 * Draw() paints the sections from top to bottom over a ground that must come first. Most looks are
 * fetched by name from Styles, while places are plain numbers, so a section that grows needs the
 * ones below it moved by hand. The caller opens and closes the frame.
 */
#include "tests/engine/draw/sheet.h"

namespace engine {
namespace {

class Sheet {
public:
    explicit Sheet(Canvas& canvas) : canvas_(canvas) {}

    void Draw() {
        canvas_.FillRect({0, 0, 720, 1280}, Styles::Color("ground"));
        Text("Message box", "label", {24, 24, 672, 24});
        // The mask must end with this section. Without the Restore() it would still hold for the
        // buttons and all that follows, which lie below its lower edge at 58 + 328 = 386.
        canvas_.Save();
        canvas_.Mask({24, 58, 672, 328}, 24);
        canvas_.FillRect({24, 58, 672, 328}, Styles::Color("#050807"));
        Box();
        canvas_.Restore();
        Buttons();
        Controls();
        Rows();
        Samples();
    }

private:
    void Surface(const Rect& area, std::string_view style) {
        canvas_.DrawSurface(area, Styles::SurfaceStyle(style));
    }

    // The layout gets the width of the area, which alignment needs, and is then centred by its
    // height: a text 20 high in an area at y = 24 with height 24 starts at 26. A text higher than
    // its area sticks out equally above and below.
    void Text(std::string_view text, std::string_view style, const Rect& area,
              TextAlign align = TextAlign::Left) {
        const TextLayout layout(text, Styles::TextStyle(style), {.width = area.w, .align = align});
        canvas_.DrawText(layout, {area.x, area.y + (area.h - layout.Size().y) / 2});
    }

    // The surface has to come first, or it would cover its own text.
    void Button(const Rect& area, std::string_view surface, std::string_view style, std::string_view text) {
        Surface(area, surface);
        Text(text, style, area, TextAlign::Centre);
    }

    void Box() {
        Surface({64, 84, 592, 274}, "box");
        Text("Leave the table?", "heading", {64, 110, 592, 42}, TextAlign::Centre);
        Text("You are still in this hand. Leaving now folds your cards.", "text-soft", {104, 164, 512, 68},
             TextAlign::Centre);
        // The box spans 64 to 656. The buttons span 95 to 353 and 367 to 625, which leaves 31 on
        // either side and 14 between them.
        Button({95, 257, 258, 72}, "button", "button", "Stay");
        Button({367, 257, 258, 72}, "button-warning", "button", "Leave");
    }

    void Buttons() {
        Text("Buttons: main, other, warning, not available", "label", {24, 408, 672, 24});
        Button({24, 442, 140, 72}, "button-main", "button-main", "Buy in");
        Button({176, 442, 129, 72}, "button", "button", "Later");
        Button({317, 442, 145, 72}, "button-warning", "button", "Delete");
        Button({474, 442, 163, 72}, "button-disabled", "button-disabled", "Sold out");
    }

    void Controls() {
        Text("Tabs, input, switches", "label", {24, 535, 672, 24});
        Surface({24, 568, 672, 72}, "tabs");
        // The three tabs join without gaps at 248 and 472 and end at 689, so the bar from 24 to
        // 696 shows 7 units at both ends.
        Button({31, 575, 217, 58}, "tab-selected", "tab-selected", "Hold'em");
        Text("Omaha", "tab", {248, 575, 224, 58}, TextAlign::Centre);
        Text("All-in or Fold", "tab", {472, 575, 217, 58}, TextAlign::Centre);
        Surface({24, 654, 472, 72}, "input");
        Text("river", "text", {47, 654, 400, 72});
        // The bar after "river" has a fixed place and isn't measured from the text, so another
        // text needs another x.
        canvas_.FillRect({98, 678, 2, 22}, Styles::Color("brass"));
        Surface({512, 666, 84, 48}, "switch-selected");
        // The selected knob ends at 590, 6 units before its switch does; the other starts 6 units
        // after its own.
        Surface({552, 671, 38, 38}, "knob-selected");
        Surface({612, 666, 84, 48}, "switch");
        Surface({618, 671, 38, 38}, "knob");
    }

    void Rows() {
        Text("List rows, toast", "label", {24, 748, 672, 24});
        Surface({24, 780, 672, 172}, "panel");
        // Places all parts of a row relative to the top of its badge. The buttons aren't among
        // them and repeat the y of their row below.
        const auto row = [&](float y, std::string_view title, std::string_view text) {
            Surface({45, y, 52, 52}, "badge");
            Text(title, "strong", {113, y - 4, 400, 32});
            Text(text, "small", {113, y + 24, 400, 28});
        };
        row(799, "100 / 200", "5 of 6 seats · average pot 2,140");
        row(881, "200 / 400", "6 of 6 seats · average pot 5,020");
        // The first badge ends at 851 and the second starts at 881, so the line at 866 lies
        // halfway. It ends at 675, like both buttons.
        canvas_.FillRect({45, 866, 630, 1}, Styles::Color("line"));
        Button({582, 799, 93, 52}, "button-main", "button-small-main", "Join");
        Button({575, 881, 100, 52}, "button", "button-small", "Wait");
        Surface({145, 970, 430, 64}, "toast");
        canvas_.DrawSprite(Sprites::Find("common", "check-round"), {170, 986, 32, 32});
        Text("Nickname changed", "toast", {215, 970, 300, 64});
    }

    void Samples() {
        Text("Type: Lato, and Noto Sans CJK for 한국어 中文 日本語", "label", {24, 1060, 672, 24});
        canvas_.DrawArc({70, 1140}, 40, 0, 360, 5, Styles::Color("line"));
        // Uses the centre, radius and width of the full ring before it, so it covers a part of
        // that ring and has to come second.
        canvas_.DrawArc({70, 1140}, 40, 0, -130, 5, Styles::Color("brass"));
        Text("11", "heading", {30, 1120, 80, 40}, TextAlign::Centre);
        Surface({130, 1095, 70, 96}, "slot");
        float angle = -8;
        for (const char* card :
             {"spade_ace_variation_0", "heart_queen_variation_0", "clover_ten_variation_0"}) {
            canvas_.Save();
            // The angles are -8, 2 and 12, which put the cards at x = 202, 262 and 322. Each is
            // drawn around the origin, so it turns about its middle. Without Save() and Restore()
            // the turns would add up.
            canvas_.Transform(Affine::Translation({250 + angle * 6, 1150}) * Affine::Rotation(angle));
            Surface({-35, -48, 70, 98}, "card");
            canvas_.DrawSprite(Sprites::Find("card_variation_0", card), {-35, -48, 70, 98});
            canvas_.Restore();
            angle += 10;
        }
        const Vec2 zigzag[] = {{400, 1180}, {440, 1110}, {480, 1180}, {520, 1110}, {560, 1180}};
        canvas_.DrawLine(zigzag, 6, Styles::Color("blue"), 0.85f);
        canvas_.DrawSprite(Sprites::Find("chips", "red"), {580, 1110, 64, 64},
                           {.fill = SpriteLook::Fill::Clockwise, .shown = 0.7f});
        // A copy, so the outline set here doesn't reach other texts in the "title" style.
        TextStyle outlined = Styles::TextStyle("title");
        outlined.outline = Styles::Color("brass-low");
        outlined.outline_width = 3;
        canvas_.Save();
        // Moves the origin to the start of the text, which is then drawn at {0, 0} and so tilts
        // about that point and not about the corner of the page.
        canvas_.Transform(Affine::Translation({24, 1230}) * Affine::Rotation(-4));
        canvas_.DrawText(TextLayout("Jackpot 1,000", outlined), {0, 0});
        canvas_.Restore();
    }

    Canvas& canvas_;
};

}  // namespace

void DrawSheet(Canvas& canvas) { Sheet(canvas).Draw(); }

}  // namespace engine
