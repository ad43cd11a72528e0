#include "engine/draw/texture_cache.h"

namespace engine {
namespace {

constexpr int kSheetSize = 256;  // making a larger one would hold up its frame
constexpr int kSmall = 128;      // pictures up to this size share sheets
constexpr int kLeastWidth = 4;   // the processor takes four pixels at a time
constexpr int kEdge = 1;         // transparent pixels around each, which smooth its edges when it is turned

size_t BytesOf(int width, int height) { return static_cast<size_t>(width) * height * 4; }

}  // namespace

const TextureCache::Piece& TextureCache::Add(const Key& key, const Raster& raster) {
    Piece piece;
    if (!raster.picture.Empty()) {
        piece = FindRoom(raster.picture.Width(), raster.picture.Height());
        device_.Write(piece.texture, piece.x, piece.y, raster.picture);
    }
    piece.left = raster.left;
    piece.top = raster.top;
    return pieces_[key] = piece;
}

TextureCache::Piece TextureCache::FindRoom(int width, int height) {
    const int full_width = width + 2 * kEdge, full_height = height + 2 * kEdge;
    const bool small = full_width <= kSmall && full_height <= kSmall;
    Piece piece{0, 0, 0, width, height, 0, 0, 0};
    for (size_t i = 0; small && i < sheets_.size(); ++i)
        if (Place(i, full_width, full_height, piece)) return piece;
    const size_t sheet =
        small ? AddSheet(kSheetSize, kSheetSize) : AddSheet(std::max(full_width, kLeastWidth), full_height);
    Place(sheet, full_width, full_height, piece);
    return piece;
}

// Sheets are filled in rows; a row takes what is not much lower than itself.
bool TextureCache::Place(size_t index, int width, int height, Piece& piece) {
    Sheet& sheet = sheets_[index];
    if (!sheet.texture) return false;
    const auto fits = [&](const Shelf& shelf) {
        return shelf.filled + width <= sheet.width && height <= shelf.height &&
               shelf.height <= height + height / 4 + 4;
    };
    auto shelf = std::find_if(sheet.shelves.begin(), sheet.shelves.end(), fits);
    if (shelf == sheet.shelves.end()) {
        const int y = sheet.shelves.empty() ? 0 : sheet.shelves.back().y + sheet.shelves.back().height;
        if (y + height > sheet.height || width > sheet.width) return false;
        shelf = sheet.shelves.insert(shelf, {y, height, 0});
    }
    piece.texture = sheet.texture;
    piece.sheet = index;
    piece.x = shelf->filled + kEdge;
    piece.y = shelf->y + kEdge;
    shelf->filled += width;
    sheet.used = frame_;
    return true;
}

size_t TextureCache::AddSheet(int width, int height) {
    while (bytes_ + BytesOf(width, height) > most_bytes_ && DropOldest()) continue;
    auto place =
        std::find_if(sheets_.begin(), sheets_.end(), [](const Sheet& sheet) { return !sheet.texture; });
    if (place == sheets_.end()) place = sheets_.insert(place, Sheet{});
    *place = {device_.Create(width, height), width, height, frame_, {}};
    if (place->texture) bytes_ += BytesOf(width, height);
    return static_cast<size_t>(place - sheets_.begin());
}

// What this frame has drawn stays, even if that is more than allowed.
bool TextureCache::DropOldest() {
    size_t oldest = sheets_.size();
    for (size_t i = 0; i < sheets_.size(); ++i) {
        const Sheet& sheet = sheets_[i];
        if (!sheet.texture || sheet.used == frame_) continue;
        if (oldest == sheets_.size() || sheet.used < sheets_[oldest].used) oldest = i;
    }
    if (oldest == sheets_.size()) return false;
    std::erase_if(pieces_,
                  [&](const auto& entry) { return entry.second.texture && entry.second.sheet == oldest; });
    device_.Delete(sheets_[oldest].texture);
    bytes_ -= BytesOf(sheets_[oldest].width, sheets_[oldest].height);
    sheets_[oldest] = {};
    return true;
}

}  // namespace engine
