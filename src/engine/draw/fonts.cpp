/*
 * Finds a font for a letter, measures it in parts of the text size and turns its signs into
 * pixels. Find answers from its caches or goes to Search, which walks the fonts in InOrder's
 * order, opens them on first use and has Shape lay the signs out with HarfBuzz. Draw later takes
 * the font and sign numbers out of such a Letter and renders them with FreeType, so it counts on
 * that font having been opened by then. One text buffer serves all shaping, and a result in it
 * lasts until the next one. What Find returns lives in the caches until Tidy or UseForms empties
 * them.
 */
#include "engine/draw/fonts.h"

#include <ft2build.h>
#include <hb-ft.h>
#include <unicode/uchar.h>
#include <unicode/unorm2.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include "engine/base/log.h"
#include "engine/data/text.h"

namespace engine {
namespace {

// A coloured letter, times the text size: how wide it is, and how far it reaches below the line.
constexpr float kColoredWidth = 1.2f, kColoredDescent = 0.22f;
// Characters of a letter that are looked at. Real ones have up to ten, but players pile up accents.
constexpr size_t kMostCharacters = 32;

// The place in this list is the font number that a Letter keeps in one byte, so the list has to
// stay below 257 entries. It also decides between weights that are equally near.
std::vector<FontFile> InstalledFonts() {
    const std::filesystem::path lato = "/usr/share/fonts/truetype/lato";
    const std::filesystem::path noto = "/usr/share/fonts/opentype/noto";
    std::vector<FontFile> fonts{{100, lato / "Lato-Hairline.ttf"},
                                {200, lato / "Lato-Thin.ttf"},
                                {300, lato / "Lato-Light.ttf"},
                                {400, lato / "Lato-Regular.ttf"},
                                {500, lato / "Lato-Medium.ttf"},
                                {600, lato / "Lato-Semibold.ttf"},
                                {700, lato / "Lato-Bold.ttf"},
                                {800, lato / "Lato-Heavy.ttf"},
                                {900, lato / "Lato-Black.ttf"},
                                {400, "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", true, true}};
    // The same file is listed once for each of its four faces; InOrder lets through the one that
    // UseForms has chosen.
    for (int forms = 0; forms < 4; ++forms) {
        fonts.push_back({400, noto / "NotoSansCJK-Regular.ttc", true, false, forms});
        fonts.push_back({700, noto / "NotoSansCJK-Bold.ttc", true, false, forms});
    }
    return fonts;
}

// The single character that is the same letter as all of these: é, or a syllable of Korean parts. 0 without
// one.
char32_t Composed(std::u32string_view letter) {
    // ICU does nothing when it is handed an error that is already set, so this has to start at
    // zero.
    UErrorCode error = U_ZERO_ERROR;
    static const UNormalizer2* const forms = unorm2_getNFCInstance(&error);
    char32_t whole = letter[0];
    // Joins from the left: ㅎ and ㅏ as joining parts give 하, and that with a final ㄴ gives 한. One
    // step without a composed form ends it with 0, even when the earlier ones worked.
    for (const char32_t next : letter.substr(1)) {
        const UChar32 pair = forms ? unorm2_composePair(forms, UChar32(whole), UChar32(next)) : -1;
        if (pair < 0) return 0;
        whole = char32_t(pair);
    }
    return whole;
}

// Whether its writer means a picture, also where other fonts have it as a letter.
bool IsPicture(std::u32string_view letter) {
    constexpr char32_t kAsText = 0xFE0E, kAsPicture = 0xFE0F;
    // The picture selector wins over the text selector, wherever it stands in the letter. Without
    // either, the first character's own default decides.
    if (letter.find(kAsPicture) != letter.npos) return true;
    return letter.find(kAsText) == letter.npos &&
           u_hasBinaryProperty(UChar32(letter[0]), UCHAR_EMOJI_PRESENTATION);
}

Picture FromCoverage(const FT_Bitmap& bitmap) {
    Picture picture(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows));
    for (int y = 0; y < picture.Height(); ++y) {
        // Rows lie `pitch` bytes apart, which can be more than the width.
        const uint8_t* from = bitmap.buffer + y * bitmap.pitch;
        uint32_t* to = picture.Row(y);
        // Coverage goes into all four bytes: 0x80 becomes 0x80808080, half transparent white with
        // its colour already multiplied by alpha. A text colour can then be multiplied in.
        for (int x = 0; x < picture.Width(); ++x) to[x] = from[x] * 0x01010101u;
    }
    return picture;
}

// FreeType's colours are multiplied by their alpha like ours, but have blue first.
Picture FromColors(FT_Face face, FT_UInt glyph) {
    // Loads at the size that Open has selected. A sign without a colour bitmap gives an empty
    // picture, which the callers pass on as nothing to draw.
    if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) != 0) return {};
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return {};
    Picture picture(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows));
    for (int y = 0; y < picture.Height(); ++y) {
        const uint8_t* from = bitmap.buffer + y * bitmap.pitch;
        uint32_t* to = picture.Row(y);
        // Moves on by four bytes a pixel: blue goes to bits 16 to 23, red to the lowest eight, and
        // alpha stays on top.
        for (int x = 0; x < picture.Width(); ++x, from += 4)
            to[x] = uint32_t{from[3]} << 24 | from[0] << 16 | from[1] << 8 | from[2];
    }
    return picture;
}

}  // namespace

// What the fonts share. It has to outlive their faces, which belong to this FreeType library.
struct Fonts::Library {
    FT_Library handle = nullptr;
    FT_Stroker stroker = nullptr;
    hb_buffer_t* text = hb_buffer_create();

    Library() {
        if (FT_Init_FreeType(&handle) != 0 || FT_Stroker_New(handle, &stroker) != 0)
            LogError("Letters can't be drawn: FreeType does not start");
    }
    ~Library() {
        hb_buffer_destroy(text);
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(handle);
    }
};

// One face of a file. Until Open has succeeded, `face` and `shaper` are null and nothing here may
// be shaped or measured.
struct Fonts::Font {
    // Signs, each at its place from the one before. Gone with the next one.
    struct Run {
        // Both spans point into the HarfBuzz buffer and are equally long: places[i] belongs to
        // signs[i].
        std::span<const hb_glyph_info_t> signs;
        std::span<const hb_glyph_position_t> places;
    };

    FontFile file;
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    float em = 1;  // its units in the text size
    // Set at the first attempt, so that a missing file is looked for and logged once.
    bool tried = false;

    // In a font of 1000 units, 500 become 0.5, which is 10 pixels at a text size of 20.
    float Part(FT_Pos units) const { return static_cast<float>(units) / em; }
    // Always to the right, so that no sign in a player's name turns a line around.
    Run Shape(hb_buffer_t* buffer, std::u32string_view text) const {
        // A caret may stand between f and i.
        static const hb_feature_t kApart[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                              {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END},
                                              {HB_TAG('c', 'a', 'l', 't'), 0, 0, HB_FEATURE_GLOBAL_END}};
        static const hb_language_t language = hb_language_from_string("en", -1);  // never the device's
        const int length = static_cast<int>(text.size());
        // Resetting also drops the flags, direction and language, so they are set anew for each
        // text.
        hb_buffer_reset(buffer);
        // Joiners and selectors that the font doesn't use leave no blank sign behind, and an
        // accent on its own gets no dotted circle to sit on.
        hb_buffer_set_flags(buffer, hb_buffer_flags_t(HB_BUFFER_FLAG_REMOVE_DEFAULT_IGNORABLES |
                                                      HB_BUFFER_FLAG_DO_NOT_INSERT_DOTTED_CIRCLE));
        hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), length, 0, length);
        hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
        hb_buffer_set_language(buffer, language);
        // Fills in what is still unset, here the script. Direction and language must be set before
        // it, or it would guess them too.
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(shaper, buffer, kApart, std::size(kApart));
        unsigned signs = 0, places = 0;
        const hb_glyph_info_t* first_sign = hb_buffer_get_glyph_infos(buffer, &signs);
        const hb_glyph_position_t* first_place = hb_buffer_get_glyph_positions(buffer, &places);
        return {{first_sign, signs}, {first_place, places}};
    }
};

Fonts& Fonts::Shared() {
    static Fonts fonts(InstalledFonts());
    return fonts;
}

Fonts::Fonts(std::vector<FontFile> files) : library_(std::make_unique<Library>()) {
    for (FontFile& file : files) fonts_.push_back({std::move(file)});
}

// The shaper uses the face without owning it, so it goes first. The library is a member and is
// destroyed after this body, when no face is left.
Fonts::~Fonts() {
    for (Font& font : fonts_) {
        hb_font_destroy(font.shaper);
        FT_Done_Face(font.face);
    }
}

// Null when the font can't be used, now and at later calls. The pointer stays good, since fonts_
// doesn't grow after the constructor.
Fonts::Font* Fonts::Open(size_t index) {
    Font& font = fonts_[index];
    if (!font.tried) {
        font.tried = true;
        if (FT_New_Face(library_->handle, font.file.path.c_str(), font.file.forms, &font.face) != 0) {
            font.face = nullptr;
            LogError("Font {} is missing or broken", font.file.path.string());
        } else if (font.file.colored) {
            // Bitmap fonts have fixed sizes in place of a scale. The first is taken, and
            // DrawColored resamples from it.
            FT_Select_Size(font.face, 0);
        } else if (!FT_IS_SCALABLE(font.face)) {
            // Draw asks for outlines and ignores bitmaps, so a font without outlines is of no use
            // here.
            FT_Done_Face(font.face);
            font.face = nullptr;
            LogError("Font {} has no outlines", font.file.path.string());
        }
        if (font.face) {
            // The shaper is given no size, so it measures in the font's own units, whatever size
            // Draw sets on the FreeType face. The font holds its own reference to the HarfBuzz
            // face, and the local one can go.
            hb_face_t* face = hb_ft_face_create(font.face, nullptr);
            font.shaper = hb_font_create(face);
            font.em = static_cast<float>(hb_face_get_upem(face));
            hb_face_destroy(face);
        }
    }
    return font.face ? &font : nullptr;
}

const Letter& Fonts::Find(char32_t character, int weight) {
    // The weight fills the upper 32 bits and the character the lower ones, so no two pairs share a
    // key. References into the map survive later insertions, but not a clear.
    const uint64_t key = static_cast<uint64_t>(weight) << 32 | character;
    const auto known = letters_.find(key);
    if (known != letters_.end()) return known->second;
    return letters_[key] = Search({&character, 1}, weight);
}

const Letter& Fonts::Find(std::string_view letter, int weight) {
    std::string_view rest = letter;
    const char32_t first = TakeCharacter(rest);
    // A single character, by far the usual case, needs no string as its key.
    if (rest.empty()) return Find(first, weight);
    // Cut by bytes first, at four for each UTF-8 character, so that a letter with thousands of
    // accents isn't decoded whole: 128 bytes, then 32 characters.
    const std::u32string characters =
        Characters(letter.substr(0, 4 * kMostCharacters)).substr(0, kMostCharacters);
    // An e with a separate accent ends up at the same entry as é, and with a `character` that
    // Kerning can use.
    if (const char32_t whole = Composed(characters)) return Find(whole, weight);
    std::string key(letter.substr(0, 4 * kMostCharacters));
    // The weight is one byte at the end, 7 for 700, so weights count here by whole hundreds.
    key += static_cast<char>(weight / 100);
    const auto known = joined_.find(key);
    if (known != joined_.end()) return known->second;
    return joined_[key] = Search(characters, weight);
}

void Fonts::Tidy() {
    // People write some thousands and some hundreds, and pranksters any number.
    if (letters_.size() > 100'000) letters_.clear();
    // The orders and kerning pairs may stay: they hold font numbers and measures, and no
    // references to letters.
    if (joined_.size() > 10'000) joined_.clear();
}

void Fonts::UseForms(int forms) {
    // Asking for the same forms again keeps the caches, and with them the references that Find has
    // given out.
    if (forms == forms_) return;
    forms_ = forms;
    letters_.clear();
    joined_.clear();
    // The orders list the fonts of the old forms. Kerning pairs stay valid, because fallback fonts
    // get none.
    orders_.clear();
}

// The fonts to look in, one after the other: the nearest weight first, and the fallback fonts only when no
// other has the letter.
const std::vector<size_t>& Fonts::InOrder(int weight, bool picture) {
    // An empty order is one that hasn't been made yet.
    std::vector<size_t>& order = orders_[{weight, picture}];
    if (!order.empty()) return order;
    for (size_t i = 0; i < fonts_.size(); ++i) {
        const FontFile& file = fonts_[i].file;
        // Coloured fonts pass whatever forms are chosen.
        if (!file.fallback || file.colored || file.forms == forms_) order.push_back(i);
    }
    // For text: plain fonts, then outlined fallbacks, then coloured ones. For a picture the
    // coloured ones move to the front. Within a group the nearest weight wins, and the stable sort
    // leaves ties as listed: for 450, Lato 400 comes before 500.
    std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
        const FontFile &left = fonts_[a].file, &right = fonts_[b].file;
        if (picture && left.colored != right.colored) return left.colored;
        if (left.fallback != right.fallback) return right.fallback;
        if (left.colored != right.colored) return right.colored;
        return std::abs(left.weight - weight) < std::abs(right.weight - weight);
    });
    return order;
}

// In the first font that has all of it, or else most of it.
Letter Fonts::Search(std::u32string_view letter, int weight) {
    // Control characters such as a line break take no room and show nothing, in place of a box.
    if (letter.size() == 1 && u_iscntrl(UChar32(letter[0]))) return {};
    std::optional<Shaped> best;
    // The first outlined font that opens. It draws the box when no font has the letter.
    std::optional<size_t> first;
    for (const size_t index : InOrder(weight, IsPicture(letter))) {
        const Font* font = Open(index);
        if (!font) continue;
        if (!first && !font->file.colored) first = index;
        // A font without the first character is passed over before the costlier shaping.
        if (FT_Get_Char_Index(font->face, letter[0]) == 0) continue;
        Shaped shaped = Shape(index, letter);
        // Only fewer missing signs replace the best so far, so the earlier font wins a tie.
        if (!best || shaped.missing < best->missing) best = std::move(shaped);
        if (best->missing == 0) break;
    }
    if (!best && first) best = Shape(*first, letter);
    // When no font could be opened at all, half the text size is left free.
    return best ? best->letter : Letter{.advance = 0.5f};
}

// Turns Font::Shape's signs into a Letter, adding up the advances. The font must be open.
Fonts::Shaped Fonts::Shape(size_t index, std::u32string_view text) {
    const Font& font = fonts_[index];
    Shaped result{.letter = {.font = static_cast<uint8_t>(index)}};
    Letter& letter = result.letter;
    if (text.size() == 1) letter.character = text[0];
    Font::Run run = font.Shape(library_->text, text);
    const auto is_missing = [](const hb_glyph_info_t& sign) { return sign.codepoint == 0; };
    result.missing = static_cast<int>(std::ranges::count_if(run.signs, is_missing));
    // Sign 0 is the font's box for what it lacks. With `character` at 0, the box takes no part in
    // kerning.
    if (result.missing > 0 && is_missing(run.signs[0])) {  // one box for all
        run.signs = run.signs.first(1);
        letter.character = 0;
    }
    for (size_t i = 0; i < run.signs.size(); ++i) {
        // A missing accent is left out without taking room, and the base letter still shows.
        if (i > 0 && is_missing(run.signs[i])) continue;
        const hb_glyph_position_t& place = run.places[i];
        // HarfBuzz counts upwards and the frame downwards, hence the minus. In a font of 1000
        // units, after an advance of 600, offsets of -300 and 50 put a sign at 0.3, -0.05.
        const Vec2 at{letter.advance + font.Part(place.x_offset), -font.Part(place.y_offset)};
        const Letter::Sign sign{run.signs[i].codepoint, at, Ink(index, run.signs[i].codepoint)};
        // A space has no ink and so no sign, but its advance below still counts.
        if (sign.ink.w > 0) letter.signs.push_back(sign);
        letter.advance += font.file.colored ? kColoredWidth : font.Part(place.x_advance);
    }
    return result;
}

Rect Fonts::Ink(size_t index, uint32_t sign) const {
    const Font& font = fonts_[index];
    // One square for any picture: from 0.98 above the line to 0.22 below it.
    if (font.file.colored) return {0, kColoredDescent - kColoredWidth, kColoredWidth, kColoredWidth};
    hb_glyph_extents_t ink{};
    if (!hb_font_get_glyph_extents(font.shaper, sign, &ink)) return {};
    // The bearing is the top edge, and HarfBuzz gives heights as negative. With 1000 units, a
    // bearing of 700 and a height of -710 give a top of -0.7 and a height of 0.71.
    return {font.Part(ink.x_bearing), -font.Part(ink.y_bearing), font.Part(ink.width),
            -font.Part(ink.height)};
}

// Letters that stand in squares, as Chinese ones do, keep to them.
float Fonts::Kerning(const Letter& left, const Letter& right) {
    if (left.font != right.font || !left.character || !right.character) return 0;
    const Font& font = fonts_[left.font];
    if (font.file.fallback || !font.shaper) return 0;
    // Each pair has one slot, and another pair that falls on it takes its place. So the whole pair
    // is compared before the slot is believed; a fresh slot holds character 0, which can't match
    // here.
    Pair& pair = pairs_[(left.character * 37 + right.character + left.font * 769u) % pairs_.size()];
    if (pair.font != left.font || pair.left != left.character || pair.right != right.character) {
        const char32_t both[] = {left.character, right.character};
        float width = 0;
        for (const hb_glyph_position_t& place : font.Shape(library_->text, {both, 2}).places)
            width += font.Part(place.x_advance);
        // What shaping both together changes: advances of 0.65 each and a joint width of 1.24 give
        // -0.06.
        pair = {left.font, left.character, right.character, width - left.advance - right.advance};
    }
    return pair.kerning;
}

Raster Fonts::Draw(uint8_t font, uint32_t sign, float size, float shift, float outline) {
    // Pictures take neither shift nor outline.
    if (IsColored(font)) return DrawColored(font, sign, size);
    const FT_Face face = fonts_[font].face;
    // Only heights are fitted to the pixels: widths stay as measured.
    if (FT_Set_Char_Size(face, 0, std::lround(size * 64), 0, 0) != 0 ||
        FT_Load_Glyph(face, sign, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0)
        return {};
    // A copy that is apart from the face, so the stroker can replace it. From here on it must be
    // released on each way out.
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (outline > 0) {
        // FreeType measures in 64ths of a pixel: an outline of 1.5 is 96.
        FT_Stroker_Set(library_->stroker, std::lround(outline * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border and frees the old outline. The result is the filled letter, grown
        // by the outline.
        FT_Glyph_StrokeBorder(&glyph, library_->stroker, false, true);
    }
    FT_Vector origin{std::lround(shift * 64), 0};
    Raster result;
    // On success the bitmap replaces the outline in `glyph`, and on failure the outline stays.
    // Either way FT_Done_Glyph below has one thing to free.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &origin, true) == 0) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        // FreeType gives the top row as a height above the base line; a top of 12 becomes -12.
        result = {FromCoverage(drawn->bitmap), drawn->left, -drawn->top};
    }
    FT_Done_Glyph(glyph);
    return result;
}

bool Fonts::IsColored(uint8_t font) const { return fonts_[font].file.colored; }

Raster Fonts::DrawColored(uint8_t font, uint32_t sign, float size) {
    const Picture whole = FromColors(fonts_[font].face, sign);
    if (whole.Empty()) return {};
    // At size 20 the width is 24. A picture of 136 by 128 then gets a height of 22, and its top
    // lies at 4 - 22 = -18. At least one pixel stays at tiny sizes.
    const int width = std::max(1, static_cast<int>(std::lround(size * kColoredWidth)));
    const int height = std::max(1, width * whole.Height() / whole.Width());
    return {whole.Resampled(width, height), 0,
            static_cast<int>(std::lround(size * kColoredDescent)) - height};
}

// Looks the character up directly, without shaping, so sequences of several characters can't be
// asked for. Glyph 0 means that the font lacks it.
Picture Fonts::ColorPicture(char32_t character) {
    for (size_t index = 0; index < fonts_.size(); ++index) {
        const Font* font = fonts_[index].file.colored ? Open(index) : nullptr;
        if (const FT_UInt glyph = font ? FT_Get_Char_Index(font->face, character) : 0)
            return FromColors(font->face, glyph);
    }
    return {};
}

}  // namespace engine
