/*
 * Finds pictures by atlas and name, keeps them in one store and turns them into pixels of a wanted
 * size. A lookup tries the cache, then the folders from the newest to the oldest, and last the
 * name patterns of the atlas, which can lead on to another atlas. A sprite is a handle on shared,
 * constant data, so the cache and the users of a picture hold the same one. Drawings stay SVG text
 * and are drawn anew for each Render(), while other pictures are kept as pixels and resampled.
 * Adding a folder empties the caches, but sprites handed out earlier keep their data.
 */
#include "engine/draw/sprite.h"

#include <charconv>
#include <sstream>

#include <pugixml.hpp>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/draw/fonts.h"

namespace engine {

namespace fs = std::filesystem;

// Both places that build this fill it by position, so the order of the members matters. They stop
// before `id`, which then takes its default, a fresh number.
struct Sprite::Data {
    std::string name;
    Vec2 size;
    Vec2 border;
    std::string svg;  // a drawing, or else
    Picture picture;
    bool soft = false;  // a drawing without sharp edges, such as a shadow
    uint64_t id = NextId();

    // Counts from 1, which leaves 0 for empty sprites. The counter is atomic, so sprites made on
    // different threads still get different numbers.
    static uint64_t NextId() {
        static std::atomic<uint64_t> last = 0;
        return ++last;
    }
};

Sprite::Sprite(std::string name, Picture picture) {
    // Without data the sprite counts as Empty(), so a picture without pixels is treated like one
    // that was not found.
    if (picture.Empty()) return;
    const Vec2 size{static_cast<float>(picture.Width()), static_cast<float>(picture.Height())};
    data_ = std::make_shared<Data>(Data{std::move(name), size, {}, {}, std::move(picture)});
}

const std::string& Sprite::Name() const {
    static const std::string none;
    return data_ ? data_->name : none;
}

Vec2 Sprite::NativeSize() const { return data_ ? data_->size : Vec2{}; }
Vec2 Sprite::Border() const { return data_ ? data_->border : Vec2{}; }
uint64_t Sprite::Id() const { return data_ ? data_->id : 0; }

Picture Sprite::Render(int width, int height) const {
    if (!data_ || width < 1 || height < 1) return {};
    if (data_->svg.empty()) return data_->picture.Resampled(width, height);
    // Both sides at least as large as wanted: a drawing keeps its proportions until it is resampled.
    float scale = std::max(width / data_->size.x, height / data_->size.y);
    // At twice the size, slanted edges come out smoother. For large drawings that takes too long.
    constexpr float kLarge = 400 * 400;
    if (!data_->soft && data_->size.x * data_->size.y * scale * scale < kLarge) scale *= 2;
    // A 100 x 50 drawing wanted at 200 x 200 gets the scale max(2, 4) = 4. That makes 80000
    // pixels, fewer than kLarge, so the scale doubles to 8: it is drawn at 800 x 400 and then
    // squeezed into 200 x 200.
    const std::optional<Picture> drawn =
        Picture::DecodeSvg(data_->svg, static_cast<int>(std::ceil(data_->size.x * scale)),
                           static_cast<int>(std::ceil(data_->size.y * scale)));
    // A drawing that fails to decode still gives a picture of the size asked for.
    return drawn ? drawn->Resampled(width, height) : Picture(width, height);
}

namespace {

// Names come from servers too: they name files of an atlas and nothing else.
bool IsPlainName(std::string_view name) {
    return !name.empty() && name != ".." && name.find_first_of("/\\") == name.npos;
}

Vec2 TwoNumbers(const char* text) {
    Vec2 value;
    std::istringstream(text) >> value.x >> value.y;
    return value;
}

// The part of a name that a pattern's star stands for; nothing when the name is another one.
std::optional<std::string> Match(std::string_view name, std::string_view pattern) {
    // Only the first star is special. "*_variation_0" turns "king_variation_0" into "king"; a
    // pattern without a star gives an empty string, which is still a match, unlike nullopt.
    const size_t star = pattern.find('*');
    if (star == pattern.npos) return name == pattern ? std::optional<std::string>("") : std::nullopt;
    const std::string_view before = pattern.substr(0, star), after = pattern.substr(star + 1);
    // The length check keeps the two ends from sharing characters: "aba" starts with "ab" and ends
    // with "ba", but does not fit "ab*ba".
    if (name.size() < before.size() + after.size() || !name.starts_with(before) || !name.ends_with(after))
        return {};
    return std::string(name.substr(before.size(), name.size() - before.size() - after.size()));
}

std::string Trimmed(std::string_view text) {
    // The \r matters for files with Windows line ends, as getline() removes only the \n.
    const size_t begin = text.find_first_not_of(" \t\r");
    if (begin == text.npos) return {};
    return std::string(text.substr(begin, text.find_last_not_of(" \t\r") + 1 - begin));
}

}  // namespace

// The maps are changed without a lock, even by Find(), so calls must not overlap on different
// threads.
class SpriteStore {
public:
    static SpriteStore& Get() {
        static SpriteStore store;
        return store;
    }

    Sprite Find(std::string_view atlas, std::string_view name) {
        std::string key = fmt::format("{}/{}", atlas, name);
        const auto known = sprites_.find(key);
        if (known != sprites_.end()) return known->second;
        const Sprite sprite = Load(std::string(atlas), std::string(name), 0);
        if (sprite.Empty()) LogWarning("There is no picture {}", key);
        // Empty results are stored too: a missing picture is neither searched for nor logged again
        // until AddFolder() clears the cache.
        return sprites_[std::move(key)] = sprite;
    }

    void AddFolder(const fs::path& folder) {
        // In front, because Load() takes the first hit. Both caches must go: the new folder may
        // replace a known picture, supply a missing one or bring its own names.txt.
        folders_.insert(folders_.begin(), folder);
        sprites_.clear();
        names_.clear();
    }

    // What is empty stays, so that it is logged once.
    void ReleaseUnused() {
        // A count of 1 means that only this map holds the data. An empty sprite has none and
        // counts 0.
        std::erase_if(sprites_, [](const auto& entry) { return entry.second.data_.use_count() == 1; });
    }

private:
    using Names = std::vector<std::pair<std::string, std::string>>;  // pattern and picture

    Sprite Load(const std::string& atlas, const std::string& name, int depth) {
        // Runs again for each redirection, so names put together from a pattern are checked as
        // well. The depth ends patterns that lead in a circle: four redirections are followed, a
        // fifth gives nothing.
        if (!IsPlainName(atlas) || !IsPlainName(name) || depth > 4) return {};
        if (atlas == "emoji") return Emoji(name);
        for (const fs::path& folder : folders_) {
            const fs::path file = folder / atlas / name;
            // In one folder the .svg wins over the .png. A file that was read but can't be used
            // ends the search with an empty sprite; older folders are not tried.
            if (const auto svg = ReadFile(file.string() + ".svg")) return Drawing(name, file, *svg);
            if (const auto bytes = ReadFile(file.string() + ".png")) return Photo(name, file, *bytes);
        }
        for (const auto& [pattern, other] : NamesOf(atlas)) {
            const std::optional<std::string> part = Match(name, pattern);
            const size_t slash = other.find('/');
            if (!part || slash == other.npos) continue;
            std::string other_name = other.substr(slash + 1);
            if (const size_t star = other_name.find('*'); star != other_name.npos)
                other_name.replace(star, 1, *part);
            // The first fitting pattern decides, even if its picture turns out to be missing. The
            // recursion may add to names_ during this loop, which is fine because a std::map
            // leaves its other entries in place.
            return Load(other.substr(0, slash), other_name, depth + 1);
        }
        return {};
    }

    const Names& NamesOf(const std::string& atlas) {
        // The entry is made before reading, so an atlas without a names.txt is remembered as an
        // empty list and not read again.
        const auto [entry, added] = names_.try_emplace(atlas);
        if (!added) return entry->second;
        for (const fs::path& folder : folders_) {
            std::istringstream lines(ReadFile(folder / atlas / "names.txt").value_or(""));
            for (std::string line; std::getline(lines, line);) {
                const size_t equals = line.find('=');
                if (equals == line.npos || line[0] == '#') continue;
                entry->second.emplace_back(Trimmed(line.substr(0, equals)), Trimmed(line.substr(equals + 1)));
            }
        }
        return entry->second;
    }

    static Sprite Drawing(const std::string& name, const fs::path& file, const std::string& svg) {
        pugi::xml_document document;
        const pugi::xml_parse_result result = document.load_buffer(svg.data(), svg.size());
        const pugi::xml_node root = document.document_element();
        const Vec2 size{root.attribute("width").as_float(), root.attribute("height").as_float()};
        // Written as a negation so that NaN is refused too.
        if (!result || !(size.x > 0 && size.y > 0 && size.x < 10000 && size.y < 10000)) {
            LogError(
                "{}.svg:{}: {}", file.string(),
                1 + std::count(svg.begin(), svg.begin() + std::min<size_t>(result.offset, svg.size()), '\n'),
                result ? "the drawing has no width or height" : result.description());
            return {};
        }
        return Sprite(std::make_shared<const Sprite::Data>(
            Sprite::Data{name,
                         size,
                         TwoNumbers(root.attribute("data-border").value()),
                         svg,
                         {},
                         root.attribute("data-soft").as_bool()}));
    }

    static Sprite Emoji(const std::string& name) {
        uint32_t character = 0;
        const char* const end = name.data() + name.size();
        // The whole name must be hexadecimal: "1F600" passes, "1F600x" stops early and gives an
        // empty sprite.
        if (std::from_chars(name.data(), end, character, 16).ptr != end) return {};
        return Sprite(name, Fonts::Shared().ColorPicture(character));
    }

    static Sprite Photo(const std::string& name, const fs::path& file, const std::string& bytes) {
        std::optional<Picture> picture = Picture::Decode(bytes);
        if (!picture) LogError("{}.png is no picture", file.string());
        return picture ? Sprite(name, std::move(*picture)) : Sprite();
    }

    std::vector<fs::path> folders_{ContentFolder() / "art"};
    std::unordered_map<std::string, Sprite> sprites_;
    std::map<std::string, Names> names_;
};

Sprite Sprites::Find(std::string_view atlas, std::string_view name) {
    return SpriteStore::Get().Find(atlas, name);
}
void Sprites::AddFolder(const fs::path& folder) { SpriteStore::Get().AddFolder(folder); }
void Sprites::ReleaseUnused() { SpriteStore::Get().ReleaseUnused(); }

}  // namespace engine
