/*
 * Turns PNG bytes into a Picture with its colours multiplied by alpha, and a Picture back into PNG
 * bytes, both through libpng. An object serves one call: Read or Write sets the jump target and
 * then drives libpng, which calls back into Feed for input or Take for output. Whatever gives up
 * on the way calls Fail, which lands in that setjmp and makes the call return false. ReadPng and
 * WritePng hand out the result only on success.
 */
#include <png.h>

#include <algorithm>
#include <cstring>

#include "engine/draw/picture_files.h"
#include "engine/draw/pixels.h"

namespace engine {
namespace {

using picture_files::Effort;

// The library leaves a function that fails by a long jump back to Read or Write. What is called in between
// has no variable with a destructor; all of them stand in the object.

[[noreturn]] void Fail(png_structp png, png_const_charp = "") { png_longjmp(png, 1); }
// Given no handler, libpng would print its warnings to stderr.
void IgnoreWarning(png_structp, png_const_charp) {}

class PngReader {
public:
    PngReader(std::string_view file, int64_t most_pixels) : rest_(file), effort_(most_pixels) {}
    // libpng accepts null pointers here, so this also cleans up after a create call that failed.
    ~PngReader() { png_destroy_read_struct(&png_, &info_, nullptr); }
    PngReader(const PngReader&) = delete;
    PngReader& operator=(const PngReader&) = delete;

    bool Read(int64_t most_pixels) {
        png_ = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, Fail, IgnoreWarning);
        info_ = png_ ? png_create_info_struct(png_) : nullptr;
        // Fail comes back to this line with 1. The target has to stand before the calls below, as
        // any of them may jump.
        if (!info_ || setjmp(png_jmpbuf(png_))) return false;
        SetLimits();
        png_set_read_fn(png_, this, &PngReader::Feed);
        png_read_info(png_, info_);
        const auto width = png_get_image_width(png_, info_), height = png_get_image_height(png_, info_);
        // Checked before ReadRows allocates the picture. The product needs 64 bits: 65536 by 65536
        // would be 0 in 32.
        if (int64_t{width} * height > most_pixels) return false;
        ReadRows(width, height);
        // Reads on to the end chunk, so a file that is cut off after its last row still fails.
        png_read_end(png_, nullptr);
        return true;
    }

    Picture picture;

private:
    // Texts, colour profiles and the like are skipped unread: packed, they can be a thousand times their
    // size.
    void SetLimits() {
        // A negative count also covers the chunks libpng knows, except header, palette, its
        // transparency, pixels and end. png_set_expand still gets what it needs.
        constexpr int kAllButPixels = -1;
        png_set_keep_unknown_chunks(png_, PNG_HANDLE_CHUNK_NEVER, nullptr, kAllButPixels);
        png_set_user_limits(png_, picture_files::kLongestSide, picture_files::kLongestSide);
        png_set_chunk_malloc_max(png_, 8 << 20);
        png_set_chunk_cache_max(png_, 1);
    }

    static void Feed(png_structp png, png_bytep to, size_t size) {
        PngReader& self = *static_cast<PngReader*>(png_get_io_ptr(png));
        // libpng's read callback can't report a short read, so too few bytes must end in a jump,
        // before the copy.
        if (size > self.rest_.size() || self.effort_.TooMuch()) Fail(png);
        std::memcpy(to, self.rest_.data(), size);
        self.rest_.remove_prefix(size);
    }

    void ReadRows(png_uint_32 width, png_uint_32 height) {
        // Together these four steps bring palette, grey, 16-bit and opaque images to the same four
        // bytes: red, green, blue, alpha.
        png_set_expand(png_);
        png_set_scale_16(png_);
        png_set_gray_to_rgb(png_);
        png_set_add_alpha(png_, 0xFF, PNG_FILLER_AFTER);
        // 7 for an interlaced image, otherwise 1. It has to be asked for before the update below,
        // which fixes the row layout.
        const int passes = png_set_interlace_handling(png_);
        png_read_update_info(png_, info_);
        picture = Picture(static_cast<int>(width), static_cast<int>(height));
        // Rows are written straight into the picture, so their length must match: 400 bytes for
        // 100 pixels.
        if (png_get_rowbytes(png_, info_) != size_t{width} * sizeof(uint32_t)) Fail(png_);
        for (int pass = 0; pass < passes; ++pass) {
            for (int y = 0; y < picture.Height(); ++y) {
                if (effort_.TooMuch()) Fail(png_);
                png_read_row(png_, reinterpret_cast<png_bytep>(picture.Row(y)), nullptr);
            }
        }
        // Waits for the last pass: interlaced passes add pixels to rows already begun, and earlier
        // ones would be multiplied twice.
        for (int y = 0; y < picture.Height(); ++y) {
            uint32_t* const row = picture.Row(y);
            // Alpha is the top byte. Setting it to 255 first makes scaling leave alpha itself
            // there: 0x80FFFFFF becomes 0x80808080.
            std::transform(row, row + width, row,
                           [](uint32_t pixel) { return Scale(pixel | 0xFF000000, pixel >> 24); });
        }
    }

    png_structp png_ = nullptr;
    png_infop info_ = nullptr;
    std::string_view rest_;
    Effort effort_;
};

class PngWriter {
public:
    PngWriter() = default;
    ~PngWriter() { png_destroy_write_struct(&png_, &info_); }
    PngWriter(const PngWriter&) = delete;
    PngWriter& operator=(const PngWriter&) = delete;

    bool Write(const Picture& picture) {
        png_ = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, Fail, IgnoreWarning);
        info_ = png_ ? png_create_info_struct(png_) : nullptr;
        if (!info_ || setjmp(png_jmpbuf(png_))) return false;
        png_set_write_fn(png_, this, &PngWriter::Take, nullptr);
        // libpng refuses a width or height of zero, so an empty picture makes Write return false.
        png_set_IHDR(png_, info_, static_cast<png_uint_32>(picture.Width()),
                     static_cast<png_uint_32>(picture.Height()), 8, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
                     PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
        // Flat colours and letters pack better unfiltered, and in a third of the time.
        png_set_filter(png_, PNG_FILTER_TYPE_BASE, PNG_FILTER_NONE);
        png_set_compression_level(png_, kFast);
        png_write_info(png_, info_);
        row_.resize(static_cast<size_t>(picture.Width()));
        for (int y = 0; y < picture.Height(); ++y) {
            if (picture_files::Stopped()) Fail(png_);
            std::transform(picture.Row(y), picture.Row(y) + picture.Width(), row_.begin(), Unpack);
            png_write_row(png_, reinterpret_cast<png_const_bytep>(row_.data()));
        }
        png_write_end(png_, info_);
        return true;
    }

    std::string file;

private:
    static constexpr int kFast = 3;  // a third of the usual time, for files a tenth larger

    static void Take(png_structp png, png_bytep bytes, size_t size) {
        static_cast<PngWriter*>(png_get_io_ptr(png))->file.append(reinterpret_cast<char*>(bytes), size);
    }

    png_structp png_ = nullptr;
    png_infop info_ = nullptr;
    std::vector<Color> row_;
};
// Write passes row_ to libpng as plain bytes, four to a pixel, so Color can have no padding.
static_assert(sizeof(Color) == 4);

}  // namespace

std::optional<Picture> ReadPng(std::string_view file, int64_t most_pixels) {
    PngReader reader(file, most_pixels);
    return reader.Read(most_pixels) ? std::optional(std::move(reader.picture)) : std::nullopt;
}

std::string WritePng(const Picture& picture) {
    PngWriter writer;
    // When Write fails, the bytes that Take has gathered so far are dropped.
    return writer.Write(picture) ? std::move(writer.file) : "";
}

}  // namespace engine
