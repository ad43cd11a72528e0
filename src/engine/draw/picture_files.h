// PNG and JPEG files, each by its own library, for Picture. Players choose what the others at their table
// load: a file gets the memory that its pixels need and the time that they are worth, whatever it says.
#pragma once
#include "engine/draw/picture.h"

namespace engine {

std::optional<Picture> ReadPng(std::string_view file, int64_t most_pixels);
std::optional<Picture> ReadJpeg(std::string_view file, int64_t most_pixels);
std::string WritePng(const Picture& picture);
std::string WriteJpeg(const Picture& picture, int quality);

// The program ends: what other threads are reading or writing fails at once, as nobody wants it any more.
void StopPictureFiles();

namespace picture_files {

constexpr unsigned kLongestSide = 65'500;  // as JPEG has it

// What reading one picture has taken of the processor's time; a busy machine makes none fail.
class Effort {
public:
    explicit Effort(int64_t most_pixels);
    bool TooMuch() const;

private:
    double end_;
};

bool Stopped();

}  // namespace picture_files
}  // namespace engine
