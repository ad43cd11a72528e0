#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/sprite.h"

namespace engine {

// A loaded file. Freed when the last holder lets go.
struct Asset {
    std::string key;
    std::filesystem::path file;
    std::string bytes;

    // Of a file in art/<atlas>/.
    Sprite AsSprite() const;
};

// Content that players load after installing the program, as they need it. It is grouped under labels; a file
// may belong to several. Within all labels, an asset is known by its key: the file's name in small letters,
// without its ending. Where two share one, the first in the catalogue has it.
//
//   packs.FindSize({"TexShop"}, [](int64_t bytes) { ... });
//   download = packs.Load({"TexShop", "TexHelp"});        and read download->loaded in each frame
//   if (auto asset = packs.Find("shop_gold_1")) ...
//
// All callbacks come in a later frame.
class ContentPacks {
public:
    using Labels = std::vector<std::string>;
    struct Download {
        enum class State { Loading, Succeeded, Failed };
        State state = State::Loading;
        int64_t loaded = 0, total = 0;  // bytes; a finished one has loaded what FindSize said
    };

    // The source has the catalogue, packs.csv, with lines of a label and a file or folder. What is loaded
    // lies in the other folder, under the same paths.
    ContentPacks(std::filesystem::path source, std::filesystem::path loaded);
    // What comes with the program, loaded into the player's data folder.
    static ContentPacks& Shared();

    // Reads the catalogue. Without one everything below finds nothing.
    void SetUp(std::function<void(bool worked)> done);

    // Bytes still to load for all these labels together; 0 when they are there.
    void FindSize(const Labels& labels, std::function<void(int64_t)> done) const;
    std::shared_ptr<const Download> Load(const Labels& labels,
                                         std::function<void(const Download&)> done = {});
    void Clear(const Labels& labels);

    // One that isn't loaded yet is fetched first. Nothing when there is none of that key.
    std::shared_ptr<const Asset> Find(std::string_view key) const;
    // `each` gets every asset found, `all` whether none was missing. Either may be left out.
    void FindLater(const std::vector<std::string>& keys,
                   std::function<void(std::shared_ptr<const Asset>)> each,
                   std::function<void(bool whole)> all = {}) const;

private:
    struct File {
        std::filesystem::path path;
        int64_t size;
        std::vector<std::string> labels;
    };
    void AddFile(const std::filesystem::path& path, const std::string& label);
    std::vector<File> Missing(const Labels& labels) const;

    std::filesystem::path source_, loaded_;
    std::vector<File> files_;  // in the catalogue's order
    std::map<std::string, std::filesystem::path, std::less<>> keys_;
};

}  // namespace engine
