/*
 * Reads named colours, lengths, text styles and surface styles from XML into one set and looks
 * them up by name. The first use builds the set from the content folder, base.xml first, because a
 * style can only refer to names that are already there. A StyleReader takes one file element by
 * element: each style starts from the defaults or from the one named in `like`, and its attributes
 * overwrite that. Errors are logged and turn the result false, but reading goes on. Lookups hand
 * out references into the maps, so entries are overwritten in place and not erased.
 */
#include "engine/draw/styles.h"

#include <charconv>
#include <unordered_map>

#include <pugixml.hpp>

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace engine {
namespace {

// Together with equal_to<> this lets find() take a string_view without building a std::string
// first.
struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

// By name; entries are never removed.
template <class Style>
using Named = std::unordered_map<std::string, Style, NameHash, std::equal_to<>>;

struct StyleSet {
    Named<Color> colors;
    Named<float> lengths;
    Named<TextStyle> texts;
    Named<SurfaceStyle> surfaces;
};

std::optional<Color> ReadHex(std::string_view digits) {
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return {};
    // Six digits get full opacity: ff8000 becomes ff8000ff. Eight digits carry their own.
    if (digits.size() == 6) value = value << 8 | 255;
    if (digits.size() != 6 && digits.size() != 8) return {};
    return Color{static_cast<uint8_t>(value >> 24), static_cast<uint8_t>(value >> 16),
                 static_cast<uint8_t>(value >> 8), static_cast<uint8_t>(value)};
}

std::optional<float> ReadNumber(std::string_view text) {
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be a number, so "12px" and an empty text are refused.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

std::optional<Color> ReadColor(const Named<Color>& known, std::string_view text) {
    float opacity = 1;
    if (const size_t space = text.find(' '); space != text.npos && text.back() == '%') {
        // In "ink 60%" the space is at 3 and the size is 7, so 2 characters are read from position
        // 4: "60". The name that is left is "ink".
        const auto percent = ReadNumber(text.substr(space + 1, text.size() - space - 2));
        if (!percent || *percent < 0 || *percent > 100) return {};
        opacity = *percent / 100;
        text = text.substr(0, space);
    }
    std::optional<Color> color;
    if (text.starts_with('#')) {
        color = ReadHex(text.substr(1));
    } else if (const auto entry = known.find(text); entry != known.end()) {
        color = entry->second;
    }
    return color ? color->WithAlpha(opacity) : color;
}

Color Lighter(Color color, float by) {
    const auto part = [by](uint8_t value) {
        // Goes the part `by` of the way to white, or to black when negative: 100 becomes 177 with
        // 0.5 and 50 with -0.5. The alpha stays.
        return static_cast<uint8_t>(std::clamp(value + (by > 0 ? 255 - value : value) * by, 0.0f, 255.0f));
    };
    return {part(color.r), part(color.g), part(color.b), color.a};
}

// The files of the content folder may not define a name twice; a file given to Styles::Load() may
// replace what is there.
enum class Doubles { Refused, Replace };

// Reads one file into a set of styles.
class StyleReader {
public:
    StyleReader(StyleSet& styles, const std::filesystem::path& file, Doubles doubles)
        : styles_(styles), file_(file.string()), doubles_(doubles) {}

    bool Read(const std::string& text) {
        pugi::xml_document document;
        const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
        // Complain() counts lines in this, so it is set before the first complaint. It only views
        // the argument and is valid no longer than this call.
        text_ = text;
        if (!result) Complain(result.offset, result.description());
        for (const pugi::xml_node node : document.child("styles"))
            if (result || node.next_sibling())
                ReadNode(node);  // the last one before an error is half a style
        return good_;
    }

private:
    void Complain(ptrdiff_t offset, std::string_view what) {
        const size_t end = std::min(static_cast<size_t>(std::max<ptrdiff_t>(offset, 0)), text_.size());
        LogError("{}:{}: {}", file_, 1 + std::count(text_.begin(), text_.begin() + end, '\n'), what);
        good_ = false;
    }

    void ReadNode(pugi::xml_node node) {
        if (node.type() != pugi::node_element) return;
        node_ = node;
        // Starts afresh for each node. The getters add every attribute they ask for, present or
        // not, and Add() then refuses the rest. The set holds views, so the names must outlive the
        // node's turn, as literals do.
        asked_ = {"name"};
        const std::string_view kind = node.name();
        if (kind == "color") {
            Add(styles_.colors, [this](Color& color) { Get("value", color); });
        } else if (kind == "length") {
            Add(styles_.lengths, [this](float& length) { Get("value", length); });
        } else if (kind == "text") {
            Add(styles_.texts, [this](TextStyle& style) { GetText(style); });
        } else if (kind == "surface") {
            Add(styles_.surfaces, [this](SurfaceStyle& style) { GetSurface(style); });
        } else {
            Complain(node.offset_debug(), fmt::format("<{}> is no kind of style", kind));
        }
    }

    template <class Style, class Fill>
    void Add(Named<Style>& styles, Fill fill) {
        const std::string name = node_.attribute("name").value();
        if (name.empty()) return Complain(node_.offset_debug(), "a style without a name");
        if (doubles_ == Doubles::Refused && styles.contains(name))
            return Complain(node_.offset_debug(), fmt::format("\"{}\" exists already", name));
        Style style{};
        // The other style is copied as it is now, so it must have been read earlier; later changes
        // to it don't carry over. With Doubles::Replace a style may be like itself and change only
        // a few attributes. An unknown name drops the whole style.
        if (const pugi::xml_attribute like = node_.attribute("like")) {
            asked_.insert("like");
            const auto other = styles.find(std::string_view(like.value()));
            if (other == styles.end()) return Refuse("like");
            style = other->second;
        }
        fill(style);
        // Catches misspelt attributes and those of another kind of style. They make the result
        // false, but the style is still stored.
        for (const pugi::xml_attribute attribute : node_.attributes())
            if (!asked_.contains(attribute.name())) Refuse(attribute.name());
        // Assigning to an existing entry keeps references to it valid; they then show the new
        // values.
        styles[name] = style;
    }

    void Refuse(const char* attribute) {
        Complain(node_.offset_debug(), fmt::format("{}=\"{}\" can't be used for {} \"{}\"", attribute,
                                                   node_.attribute(attribute).value(), node_.name(),
                                                   node_.attribute("name").value()));
    }

    void GetText(TextStyle& style) {
        // Get() reads colours and floats only, so the weight takes a detour. Starting from the
        // present value keeps an inherited weight when the attribute is missing.
        float weight = static_cast<float>(style.weight);
        Get("size", style.size);
        Get("weight", weight);
        Get("color", style.color);
        Get("line-height", style.line_height);
        Get("spacing", style.spacing);
        Get("outline", style.outline);
        Get("outline-width", style.outline_width);
        Get("shadow", style.shadow);
        Get("shadow-x", style.shadow_offset.x);
        Get("shadow-y", style.shadow_offset.y);
        style.weight = static_cast<int>(weight);
    }

    void GetSurface(SurfaceStyle& style) {
        // One colour for both ends. It comes before `from` and `to`, so either of them can still
        // change its end.
        if (node_.attribute("fill")) {
            Get("fill", style.from);
            style.to = style.from;
        }
        Get("from", style.from);
        Get("to", style.to);
        Get("middle-x", style.middle.x);
        Get("middle-y", style.middle.y);
        Get("reach", style.reach);
        Get("radius", style.radius);
        Get("line", style.line);
        Get("line-width", style.line_width);
        Get("dash", style.dash);
        Get("shadow", style.shadow);
        Get("shadow-y", style.shadow_y);
        Get("shadow-blur", style.shadow_blur);
        GetGradient(style.gradient);
        Take("glow", style.glow, [](std::string_view text) -> std::optional<uint32_t> {
            return text == "true" || text == "false" ? std::optional<uint32_t>(text == "true") : std::nullopt;
        });
        float lighter = 0;
        Get("lighter", lighter);
        // Comes after all colours are read and also shifts those inherited through `like`, so a
        // hover style can be its base style plus `lighter`. The shadow is left as it is, and the
        // amount itself is not stored.
        for (Color* color : {&style.from, &style.to, &style.line}) *color = Lighter(*color, lighter);
    }

    void GetGradient(SurfaceStyle::Gradient& gradient) {
        static const std::map<std::string_view, SurfaceStyle::Gradient> names{
            {"down", SurfaceStyle::Gradient::Down},
            {"diagonal", SurfaceStyle::Gradient::Diagonal},
            {"radial", SurfaceStyle::Gradient::Radial}};
        asked_.insert("gradient");
        const pugi::xml_attribute attribute = node_.attribute("gradient");
        if (!attribute) return;
        const auto entry = names.find(attribute.value());
        if (entry == names.end()) return Refuse("gradient");
        gradient = entry->second;
    }

    void Get(const char* name, Color& value) {
        Take(name, value, [this](std::string_view text) { return ReadColor(styles_.colors, text); });
    }
    // A number, or the name of a length.
    void Get(const char* name, float& value) {
        Take(name, value, [this](std::string_view text) -> std::optional<float> {
            // A known name wins over a number. Lengths may refer to earlier lengths in this way
            // too.
            const auto length = styles_.lengths.find(text);
            return length != styles_.lengths.end() ? length->second : ReadNumber(text);
        });
    }

    template <class Value, class Parse>
    void Take(const char* name, Value& value, Parse parse) {
        // Noted even when the attribute is missing. A missing or unreadable value leaves the
        // default or inherited one in place.
        asked_.insert(name);
        const pugi::xml_attribute attribute = node_.attribute(name);
        if (!attribute) return;
        if (const std::optional<Value> read = parse(std::string_view(attribute.value())))
            value = *read;
        else
            Refuse(name);
    }

    StyleSet& styles_;
    std::string file_;
    Doubles doubles_;
    std::string_view text_;
    pugi::xml_node node_;
    std::set<std::string_view> asked_;  // attributes that the node may have
    bool good_ = true;
};

bool LoadInto(StyleSet& styles, const std::filesystem::path& file, Doubles doubles) {
    const std::optional<std::string> text = ReadFile(file);
    if (!text) LogError("{}: the styles can't be read", file.string());
    return text && StyleReader(styles, file, doubles).Read(*text);
}

StyleSet& Loaded() {
    // Runs once, at the first use. The readers look names up in the set they are filling; calling
    // Loaded() from there would enter this initialisation again while it is still running.
    static StyleSet styles = [] {
        const std::filesystem::path folder = ContentFolder() / "styles", base = folder / "base.xml";
        StyleSet all;
        LoadInto(all, base, Doubles::Refused);
        // The folder listing can contain base.xml too, and reading it twice would have each of its
        // names refused as a double.
        for (const auto& file : FilesIn(folder, ".xml"))
            if (file != base) LoadInto(all, file, Doubles::Refused);
        return all;
    }();
    return styles;
}

template <class Style>
const Style& Find(Named<Style>& styles, const char* kind, std::string_view name, std::string_view state) {
    // "button-main" with "hover" tries "button-main-hover", then "button-main". A missing state is
    // not logged, as falling back is normal.
    if (!state.empty())
        if (const auto entry = styles.find(fmt::format("{}-{}", name, state)); entry != styles.end())
            return entry->second;
    const auto entry = styles.find(name);
    if (entry != styles.end()) return entry->second;
    LogWarning("There is no {} style \"{}\"", kind, name);
    // Stores a plain style under the unknown name, so the next question finds it and the warning
    // comes once. Growing an unordered_map doesn't move its entries, so references given out
    // before stay valid.
    return styles[std::string(name)];
}

}  // namespace

// Loaded() runs first, so the content folder is read before this file even if nothing was asked
// yet, and the file lies on top.
bool Styles::Load(const std::filesystem::path& file) { return LoadInto(Loaded(), file, Doubles::Replace); }

Color Styles::Color(std::string_view name) {
    // Handles "#rrggbb" and percentages, which are not keys of the map. Only what can't be read as
    // a colour goes on to Find(), which logs it and stores a plain colour under the whole text.
    if (const auto color = FindColor(name)) return *color;
    return Find(Loaded().colors, "color", name, {});
}

std::optional<Color> Styles::FindColor(std::string_view name) { return ReadColor(Loaded().colors, name); }

float Styles::Length(std::string_view name) { return Find(Loaded().lengths, "length", name, {}); }

const TextStyle& Styles::TextStyle(std::string_view name, std::string_view state) {
    return Find(Loaded().texts, "text", name, state);
}

const SurfaceStyle& Styles::SurfaceStyle(std::string_view name, std::string_view state) {
    return Find(Loaded().surfaces, "surface", name, state);
}

}  // namespace engine
