#include "engine/draw/fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include "engine/base/log.h"

namespace engine {
namespace {

constexpr uint8_t kNoFont = 255;
// A coloured letter, times the text size: how wide it is, and how far it reaches below the line.
constexpr float kColoredWidth = 1.2f, kColoredDescent = 0.22f;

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
    for (int forms = 0; forms < 4; ++forms) {
        fonts.push_back({400, noto / "NotoSansCJK-Regular.ttc", true, false, forms});
        fonts.push_back({700, noto / "NotoSansCJK-Bold.ttc", true, false, forms});
    }
    return fonts;
}

// Characters that steer their neighbours and have no look of their own.
bool IsInvisible(char32_t c) {
    return c < 0x20 || c == 0x7F || (c >= 0x200B && c <= 0x200F) || (c >= 0xFE00 && c <= 0xFE0F) ||
           c == 0xFEFF;
}

Picture FromCoverage(const FT_Bitmap& bitmap) {
    Picture picture(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows));
    for (int y = 0; y < picture.Height(); ++y) {
        const uint8_t* from = bitmap.buffer + y * bitmap.pitch;
        uint32_t* to = picture.Row(y);
        for (int x = 0; x < picture.Width(); ++x) to[x] = from[x] * 0x01010101u;
    }
    return picture;
}

// FreeType's colours are multiplied by their alpha like ours, but have blue first.
Picture FromColors(FT_Face face, FT_UInt glyph) {
    if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) != 0) return {};
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return {};
    Picture picture(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows));
    for (int y = 0; y < picture.Height(); ++y) {
        const uint8_t* from = bitmap.buffer + y * bitmap.pitch;
        uint32_t* to = picture.Row(y);
        for (int x = 0; x < picture.Width(); ++x, from += 4)
            to[x] = uint32_t{from[3]} << 24 | from[0] << 16 | from[1] << 8 | from[2];
    }
    return picture;
}

}  // namespace

struct Fonts::Library {
    FT_Library handle = nullptr;
    FT_Stroker stroker = nullptr;

    Library() {
        if (FT_Init_FreeType(&handle) != 0 || FT_Stroker_New(handle, &stroker) != 0)
            LogError("Letters can't be drawn: FreeType does not start");
    }
    ~Library() {
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(handle);
    }
};

struct Fonts::Font {
    FontFile file;
    FT_Face face = nullptr;
    bool tried = false;
};

Fonts& Fonts::Shared() {
    static Fonts fonts(InstalledFonts());
    return fonts;
}

Fonts::Fonts(std::vector<FontFile> files) : library_(std::make_unique<Library>()) {
    for (FontFile& file : files) fonts_.push_back({std::move(file)});
}

Fonts::~Fonts() {
    for (Font& font : fonts_) FT_Done_Face(font.face);
}

Fonts::Font* Fonts::Open(size_t index) {
    Font& font = fonts_[index];
    if (!font.tried) {
        font.tried = true;
        if (FT_New_Face(library_->handle, font.file.path.c_str(), font.file.forms, &font.face) != 0) {
            font.face = nullptr;
            LogError("Font {} is missing or broken", font.file.path.string());
        } else if (font.file.colored) {
            FT_Select_Size(font.face, 0);
        } else if (!FT_IS_SCALABLE(font.face)) {
            FT_Done_Face(font.face);
            font.face = nullptr;
            LogError("Font {} has no outlines", font.file.path.string());
        }
    }
    return font.face ? &font : nullptr;
}

const Letter& Fonts::Find(char32_t character, int weight) {
    const uint64_t key = static_cast<uint64_t>(weight) << 32 | character;
    const auto known = letters_.find(key);
    if (known != letters_.end()) return known->second;
    return letters_[key] = Search(character, weight);
}

void Fonts::UseForms(int forms) {
    if (forms == forms_) return;
    forms_ = forms;
    letters_.clear();
}

// The font of the nearest weight that has the character; the fallback fonts only when no other has it.
Letter Fonts::Search(char32_t character, int weight) {
    if (IsInvisible(character)) return {kNoFont, 0, 0};
    std::vector<size_t> order(fonts_.size());
    for (size_t i = 0; i < order.size(); ++i) order[i] = i;
    std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
        const FontFile &left = fonts_[a].file, &right = fonts_[b].file;
        if (left.fallback != right.fallback) return right.fallback;
        if (left.colored != right.colored) return right.colored;
        return std::abs(left.weight - weight) < std::abs(right.weight - weight);
    });

    std::optional<Letter> unknown;  // the first font's own sign for "no such letter"
    for (const size_t index : order) {
        const FontFile& file = fonts_[index].file;
        const bool other_forms = file.fallback && !file.colored && file.forms != forms_;
        const Font* font = other_forms ? nullptr : Open(index);
        if (!font) continue;
        const FT_UInt glyph = FT_Get_Char_Index(font->face, character);
        if (glyph == 0 && (unknown || font->file.colored)) continue;
        const Letter letter = Measured(static_cast<uint8_t>(index), glyph);
        if (glyph != 0) return letter;
        unknown = letter;
    }
    return unknown.value_or(Letter{kNoFont, 0, 0.5f});
}

Letter Fonts::Measured(uint8_t font, uint32_t glyph) const {
    if (IsColored(font)) {
        const Rect ink{0, kColoredDescent - kColoredWidth, kColoredWidth, kColoredWidth};
        return {font, glyph, kColoredWidth, ink};
    }
    const FT_Face face = fonts_[font].face;
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) != 0) return {font, glyph, 0.5f};
    const FT_Glyph_Metrics& m = face->glyph->metrics;
    const auto part = [&](FT_Pos units) { return static_cast<float>(units) / face->units_per_EM; };
    const Rect ink{part(m.horiBearingX), -part(m.horiBearingY), part(m.width), part(m.height)};
    return {font, glyph, part(m.horiAdvance), ink};
}

float Fonts::Kerning(const Letter& left, const Letter& right) {
    if (left.font != right.font || left.font == kNoFont) return 0;
    const FT_Face face = fonts_[left.font].face;
    if (!FT_HAS_KERNING(face)) return 0;
    Pair& pair = pairs_[(left.glyph * 37 + right.glyph) % pairs_.size()];
    if (pair.font != left.font || pair.left != left.glyph || pair.right != right.glyph) {
        FT_Vector move{};
        FT_Get_Kerning(face, left.glyph, right.glyph, FT_KERNING_UNSCALED, &move);
        pair = {left.font, left.glyph, right.glyph, static_cast<float>(move.x) / face->units_per_EM};
    }
    return pair.kerning;
}

Raster Fonts::Draw(const Letter& letter, float size, float shift, float outline) {
    if (letter.font == kNoFont) return {};
    if (IsColored(letter.font)) return DrawColored(letter, size);
    const FT_Face face = fonts_[letter.font].face;
    // Only heights are fitted to the pixels: widths stay as measured.
    if (FT_Set_Char_Size(face, 0, std::lround(size * 64), 0, 0) != 0 ||
        FT_Load_Glyph(face, letter.glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0)
        return {};
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (outline > 0) {
        FT_Stroker_Set(library_->stroker, std::lround(outline * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, library_->stroker, false, true);
    }
    FT_Vector origin{std::lround(shift * 64), 0};
    Raster result;
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &origin, true) == 0) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        result = {FromCoverage(drawn->bitmap), drawn->left, -drawn->top};
    }
    FT_Done_Glyph(glyph);
    return result;
}

bool Fonts::IsColored(uint8_t font) const { return font != kNoFont && fonts_[font].file.colored; }

Raster Fonts::DrawColored(const Letter& letter, float size) {
    const Picture whole = FromColors(fonts_[letter.font].face, letter.glyph);
    if (whole.Empty()) return {};
    const int width = std::max(1, static_cast<int>(std::lround(size * kColoredWidth)));
    const int height = std::max(1, width * whole.Height() / whole.Width());
    return {whole.Resampled(width, height), 0,
            static_cast<int>(std::lround(size * kColoredDescent)) - height};
}

Picture Fonts::ColorPicture(char32_t character) {
    for (size_t index = 0; index < fonts_.size(); ++index) {
        const Font* font = fonts_[index].file.colored ? Open(index) : nullptr;
        if (const FT_UInt glyph = font ? FT_Get_Char_Index(font->face, character) : 0)
            return FromColors(font->face, glyph);
    }
    return {};
}

}  // namespace engine
