/*
 * Copies labelled files from a source folder to a loaded one when they are wanted, and hands out
 * their bytes by key. SetUp reads the catalogue into `files_` and `keys_`, so it has to run first;
 * afterwards they are only read. Load and FindLater pick the files, give the copying to the
 * background thread as plain paths and take the results back on the main thread, so the jobs touch
 * no member. Find does the same work at once, on the caller's thread.
 */
#include "engine/content/content_packs.h"

#include <algorithm>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "engine/content/background.h"
#include "engine/data/csv.h"
#include "engine/data/text.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

bool Copy(const fs::path& from, const fs::path& to) {
    const std::optional<std::string> bytes = ReadFile(from);
    if (!bytes) LogError("{}: can't be read", from.string());
    return bytes && WriteFile(to, *bytes);
}

// The file, or all below the folder, as paths below the source.
std::vector<fs::path> FilesAt(const fs::path& source, const fs::path& path) {
    std::error_code error;
    if (fs::is_regular_file(source / path, error)) return {path};
    std::vector<fs::path> files;
    // A path that doesn't exist gives no entries instead of throwing, so the answer is empty and
    // SetUp logs the row.
    for (const auto& entry : fs::recursive_directory_iterator(source / path, error))
        if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(source));
    // Folders are listed in no set order; sorting makes it the same on each run which of two files
    // with one key comes first.
    std::sort(files.begin(), files.end());
    return files;
}

std::shared_ptr<const Asset> ReadAsset(const std::string& key, const fs::path& from, const fs::path& to) {
    std::error_code error;
    if (!fs::exists(to, error) && !Copy(from, to)) return nullptr;
    std::optional<std::string> bytes = ReadFile(to);
    return bytes ? std::make_shared<const Asset>(Asset{key, to, std::move(*bytes)}) : nullptr;
}

}  // namespace

// The folder is the atlas and the stem the name: art/shop/gold_1.png asks for "gold_1" in "shop".
Sprite Asset::AsSprite() const {
    return Sprites::Find(file.parent_path().filename().string(), file.stem().string());
}

ContentPacks::ContentPacks(fs::path source, fs::path loaded)
    : source_(std::move(source)), loaded_(std::move(loaded)) {}

ContentPacks& ContentPacks::Shared() {
    static ContentPacks packs(ContentFolder(), DataFolder() / "packs");
    return packs;
}

void ContentPacks::SetUp(std::function<void(bool)> done) {
    files_.clear();
    keys_.clear();
    const std::optional<std::string> catalogue = ReadFile(source_ / "packs.csv");
    if (!catalogue) LogError("{}: no catalogue of content", (source_ / "packs.csv").string());
    CsvRows rows = ReadCsv(catalogue.value_or(""));
    if (!rows.empty()) rows.erase(rows.begin());  // the columns' names
    for (const std::vector<std::string>& row : rows) {
        const std::vector<fs::path> files =
            row.size() == 2 ? FilesAt(source_, row[1]) : std::vector<fs::path>();
        if (files.empty())
            LogError("{}: \"{}\" needs a file or folder", (source_ / "packs.csv").string(), row[0]);
        for (const fs::path& file : files) AddFile(file, row[0]);
    }
    if (catalogue) Sprites::AddFolder(loaded_ / "art");
    PostToMain([worked = catalogue.has_value(), done = std::move(done)] { done(worked); });
}

void ContentPacks::AddFile(const fs::path& path, const std::string& label) {
    const auto known =
        std::find_if(files_.begin(), files_.end(), [&](const File& file) { return file.path == path; });
    // A file listed again only gains a label, so its size is counted once and its key isn't
    // entered anew.
    if (known != files_.end()) return known->labels.push_back(label);
    std::error_code error;
    files_.push_back({path, static_cast<int64_t>(fs::file_size(source_ / path, error)), {label}});
    keys_.emplace(FoldCase(path.stem().string()), path);
}

std::vector<ContentPacks::File> ContentPacks::Missing(const Labels& labels) const {
    std::vector<File> missing;
    // On an error file_size answers the largest unsigned value, which the cast below turns into
    // -1. A file that isn't there thus differs from its catalogued size and counts as missing.
    std::error_code error;
    for (const File& file : files_) {
        const bool wanted = std::find_first_of(file.labels.begin(), file.labels.end(), labels.begin(),
                                               labels.end()) != file.labels.end();
        // A newer version of the program may bring another one.
        const bool there = static_cast<int64_t>(fs::file_size(loaded_ / file.path, error)) == file.size;
        if (wanted && !there) missing.push_back(file);
    }
    return missing;
}

void ContentPacks::FindSize(const Labels& labels, std::function<void(int64_t)> done) const {
    int64_t size = 0;
    for (const File& file : Missing(labels)) size += file.size;
    PostToMain([size, done = std::move(done)] { done(size); });
}

std::shared_ptr<const ContentPacks::Download> ContentPacks::Load(const Labels& labels,
                                                                 std::function<void(const Download&)> done) {
    const auto download = std::make_shared<Download>();
    const std::vector<File> missing = Missing(labels);
    // Summed up before a job is queued, so `total` is final when the caller gets the download.
    for (const File& file : missing) download->total += file.size;
    for (const File& file : missing) {
        InBackground([download, size = file.size, from = source_ / file.path, to = loaded_ / file.path] {
            const bool copied = Copy(from, to);
            // `loaded` is changed on the main thread only, where callers read it; the job just
            // passes the outcome on.
            PostToMain([download, size, copied] {
                if (copied) download->loaded += size;
            });
        });
    }
    // An empty job queued last: its follow-up comes when the copies before it have ended. With
    // files of 100 and 50 bytes of which the second fails, 100 of 150 are loaded and the state is
    // Failed. With nothing missing, 0 equals 0 and it succeeds, still in a later frame.
    InBackground([] {},
                 [download, done = std::move(done)] {
                     const bool whole = download->loaded == download->total;
                     download->state = whole ? Download::State::Succeeded : Download::State::Failed;
                     if (done) done(*download);
                 });
    return download;
}

// A file goes as soon as one of its labels is named, even if it has others too. The catalogue
// stays, so Find or Load can fetch it again.
void ContentPacks::Clear(const Labels& labels) {
    std::error_code error;
    for (const File& file : files_)
        for (const std::string& label : file.labels)
            if (std::find(labels.begin(), labels.end(), label) != labels.end())
                fs::remove(loaded_ / file.path, error);
}

std::shared_ptr<const Asset> ContentPacks::Find(std::string_view key) const {
    const std::string folded = FoldCase(key);
    const auto found = keys_.find(folded);
    return found == keys_.end() ? nullptr
                                : ReadAsset(folded, source_ / found->second, loaded_ / found->second);
}

void ContentPacks::FindLater(const std::vector<std::string>& keys,
                             std::function<void(std::shared_ptr<const Asset>)> each,
                             std::function<void(bool)> all) const {
    const auto whole = std::make_shared<bool>(true);  // main thread only
    for (const std::string& key : keys) {
        const std::string folded = FoldCase(key);
        const auto found = keys_.find(folded);
        if (found == keys_.end()) {
            *whole = false;
            continue;
        }
        const auto asset = std::make_shared<std::shared_ptr<const Asset>>();
        // The job names neither `each` nor `whole`, so [=] doesn't copy them into it and they stay
        // off the other thread. The paths are copied now, as `found` wouldn't outlast another
        // SetUp.
        InBackground([=, from = source_ / found->second,
                      to = loaded_ / found->second] { *asset = ReadAsset(folded, from, to); },
                     [=] {
                         *whole = *whole && *asset;
                         if (*asset && each) each(*asset);
                     });
    }
    if (all) InBackground([] {}, [=] { all(*whole); });
}

}  // namespace engine
