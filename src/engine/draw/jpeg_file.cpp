/*
 * Turns JPEG files in memory into pictures and back, with libjpeg. Each call makes one reader or
 * writer, which holds the library's state and the result, and whose destructor frees that state on
 * whichever way Read or Write ends. The library's callbacks find their way back to these objects
 * because its error, progress and destination structs are their base classes. A failure jumps back
 * to the setjmp at the start of Read or Write, and the caller gets nothing or an empty string.
 */
#include <algorithm>
#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>

#include "engine/draw/picture_files.h"
#include "engine/draw/pixels.h"

namespace engine {
namespace {

using picture_files::Effort;

// As with PNG, the library leaves what fails by a long jump: nothing that is called on the way has a variable
// with a destructor.
struct JpegErrors : jpeg_error_mgr {
    // The standard handlers are filled in first, then two are replaced: the library's own
    // error_exit would end the process, and its messages would go to stderr.
    JpegErrors() {
        jpeg_std_error(this);
        error_exit = [](j_common_ptr info) { std::longjmp(static_cast<JpegErrors*>(info->err)->failed, 1); };
        emit_message = [](j_common_ptr, int) {};
    }
    // Must be set by setjmp in a function that is still running before the library can report an
    // error.
    std::jmp_buf failed;
};

class JpegReader : jpeg_progress_mgr {
public:
    explicit JpegReader(int64_t most_pixels) : jpeg_progress_mgr(), effort_(most_pixels) {}
    // Also fine when Read got nowhere: info_ starts zeroed, and the library skips what was never
    // created.
    ~JpegReader() { jpeg_destroy_decompress(&info_); }
    // info_ points back into this object, so a copy would use the handlers of the first.
    JpegReader(const JpegReader&) = delete;
    JpegReader& operator=(const JpegReader&) = delete;

    bool Read(std::string_view file, int64_t most_pixels) {
        // Comes before creating, since that can already fail and report through it.
        info_.err = &errors_;
        if (setjmp(errors_.failed)) return false;
        jpeg_create_decompress(&info_);
        jpeg_mem_src(&info_, reinterpret_cast<const unsigned char*>(file.data()), file.size());
        jpeg_read_header(&info_, TRUE);
        const int64_t pixels = int64_t{info_.image_width} * info_.image_height;
        // Judged by the header alone, before memory is taken for the pixels. 65535 by 65535 would
        // overflow a 32-bit int, hence the wider product.
        if (pixels > most_pixels) return false;
        SetLimits(pixels);
        // The library doesn't turn four inks into RGBA, so they are read as they are and converted
        // row by row. Both formats take four bytes a pixel, so each row is decoded in its place in
        // the picture.
        const bool for_print = info_.num_components == 4;
        info_.out_color_space = for_print ? JCS_CMYK : JCS_EXT_RGBA;
        jpeg_start_decompress(&info_);
        // A member and not a local variable, as a later error jumps out of this function.
        picture = Picture(static_cast<int>(info_.output_width), static_cast<int>(info_.output_height));
        while (info_.output_scanline < info_.output_height) {
            uint32_t* const row = picture.Row(static_cast<int>(info_.output_scanline));
            auto* bytes = reinterpret_cast<JSAMPROW>(row);
            jpeg_read_scanlines(&info_, &bytes, 1);
            if (for_print) std::transform(row, row + picture.Width(), row, FromInks);
        }
        return true;
    }

    Picture picture;

private:
    // Needs the header's size, and must come before decompression starts, which may already read
    // many scans. A million pixels allow 8,000,000 + 20,971,520 bytes.
    void SetLimits(int64_t pixels) {
        // With several scans, four colours of two bytes are kept until the last.
        info_.mem->max_memory_to_use = static_cast<long>(8 * pixels + (20 << 20));
        // Comes for each row of blocks in each scan. A small file can have thousands of scans.
        progress_monitor = [](j_common_ptr info) {
            // Ends like any broken file: by the jump back into Read, which returns false.
            if (static_cast<JpegReader*>(info->progress)->effort_.TooMuch()) info->err->error_exit(info);
        };
        info_.progress = this;
    }

    // Each ink is written as the light that it lets through, and black dims the others.
    static uint32_t FromInks(uint32_t pixel) { return Scale(pixel | 0xFF000000, pixel >> 24) | 0xFF000000; }

    jpeg_decompress_struct info_{};
    JpegErrors errors_;
    Effort effort_;
};

class JpegWriter : jpeg_destination_mgr {
public:
    JpegWriter() : jpeg_destination_mgr() {}
    ~JpegWriter() { jpeg_destroy_compress(&info_); }
    JpegWriter(const JpegWriter&) = delete;
    JpegWriter& operator=(const JpegWriter&) = delete;

    // What is transparent becomes black.
    bool Write(const Picture& picture, int quality) {
        info_.err = &errors_;
        if (setjmp(errors_.failed)) return false;
        jpeg_create_compress(&info_);
        // Creating clears the struct except for its error handler, so the destination can't be set
        // earlier.
        WriteToFile();
        info_.image_width = static_cast<JDIMENSION>(picture.Width());
        info_.image_height = static_cast<JDIMENSION>(picture.Height());
        info_.input_components = 4;
        // The fourth byte is skipped. The defaults below depend on this colour space, and they
        // would overwrite a quality that was set before them.
        info_.in_color_space = JCS_EXT_RGBX;
        jpeg_set_defaults(&info_);
        jpeg_set_quality(&info_, quality, TRUE);
        jpeg_start_compress(&info_, TRUE);
        while (info_.next_scanline < info_.image_height) {
            // The unfinished file is dropped, and the destructor releases the library's state.
            if (picture_files::Stopped()) return false;
            const uint32_t* const row = picture.Row(static_cast<int>(info_.next_scanline));
            // The library's interface isn't const, but it only reads these rows.
            auto* bytes = reinterpret_cast<JSAMPROW>(const_cast<uint32_t*>(row));
            jpeg_write_scanlines(&info_, &bytes, 1);
        }
        // Flushes the last part of the buffer through term_destination; until then `file` is
        // incomplete.
        jpeg_finish_compress(&info_);
        return true;
    }

    std::string file;

private:
    void WriteToFile() {
        // Appends nothing, but points the library at the empty buffer.
        init_destination = [](j_compress_ptr info) { Of(info).Take(0); };
        empty_output_buffer = [](j_compress_ptr info) -> boolean {
            // When this is called the whole buffer counts as full, whatever free_in_buffer says.
            // TRUE tells the library to go on.
            Of(info).Take(sizeof buffer_);
            return TRUE;
        };
        term_destination = [](j_compress_ptr info) {
            // With 16000 of the 16384 bytes still free, the last 384 are taken.
            Of(info).Take(sizeof buffer_ - info->dest->free_in_buffer);
        };
        info_.dest = this;
    }
    static JpegWriter& Of(j_compress_ptr info) { return *static_cast<JpegWriter*>(info->dest); }
    void Take(size_t count) {
        file.append(reinterpret_cast<char*>(buffer_), count);
        next_output_byte = buffer_;
        free_in_buffer = sizeof buffer_;
    }

    jpeg_compress_struct info_{};
    JpegErrors errors_;
    JOCTET buffer_[1 << 14];
};

}  // namespace

// Nothing for a broken file, and also for one that is too large or takes too much work.
std::optional<Picture> ReadJpeg(std::string_view file, int64_t most_pixels) {
    JpegReader reader(most_pixels);
    return reader.Read(file, most_pixels) ? std::optional(std::move(reader.picture)) : std::nullopt;
}

std::string WriteJpeg(const Picture& picture, int quality) {
    JpegWriter writer;
    return writer.Write(picture, quality) ? std::move(writer.file) : "";
}

}  // namespace engine
