/*
 * Draws boards of cards being dealt onto a coloured felt, and packs 20 seconds of them with a
 * picked tune into an AVI file in memory. FilmPicture composes one picture from a cached felt and
 * cached cards. MakeFilm walks through the pictures, encodes each as JPEG, puts its share of the
 * sound behind it, and notes both in an index. Chunk and ListOf wrap the pieces, and Head
 * describes them, so the sizes and rates that Head writes must agree with what MakeFilm adds.
 */
#include "sandbox/tv/film.h"

#include <cmath>
#include <map>
#include <numbers>

#include "engine/base/files.h"
#include "engine/draw/pixels.h"

namespace sandbox {
namespace {

using engine::Picture;

constexpr double kBoardSeconds = 4, kDealSeconds = 0.35, kSecondsBetweenCards = 0.25;
constexpr int kCardWidth = 96, kCardHeight = 134, kCards = 5;

// Any number will do: it is first cut to 0 to 51, which is also the key of the cache. 67 becomes
// 15, and so suit 1 and rank 2, the four of hearts. The reference stays valid, because a map
// doesn't move its elements.
const Picture& Card(uint32_t number) {
    static const char* const kSuits[] = {"spade", "heart", "clover", "diamond"};
    static const char* const kRanks[] = {"two",  "three", "four", "five",  "six",  "seven", "eight",
                                         "nine", "ten",   "jack", "queen", "king", "ace"};
    static std::map<uint32_t, Picture> cards;
    Picture& card = cards[number %= 52];
    if (card.Empty()) {
        const auto file = engine::ContentFolder() / "art/cards" /
                          (std::string(kSuits[number / 13]) + "_" + kRanks[number % 13] + ".svg");
        // A file that can't be read or decoded gives a blank card of the same size, so that the
        // caller still has something to paste.
        card = Picture::DecodeSvg(engine::ReadFile(file).value_or(""), kCardWidth, kCardHeight)
                   .value_or(Picture(kCardWidth, kCardHeight));
    }
    return card;
}

// A lit felt, darker towards its corners.
Picture Felt(uint32_t look) {
    constexpr engine::Color kFelts[] = {
        {42, 138, 112}, {64, 98, 158}, {141, 66, 60}, {104, 84, 165}, {150, 118, 52}};
    const engine::Color lit = kFelts[look % std::size(kFelts)];
    Picture felt(kFilmWidth, kFilmHeight);
    for (int y = 0; y < kFilmHeight; ++y)
        for (int x = 0; x < kFilmWidth; ++x) {
            // 0 in the middle, and 1 at 380 pixels to the side or 260 up or down. A corner is at
            // about 1.09, where 1 - far would be negative, so the light stops at 0.12.
            const double far = std::hypot((x - kFilmWidth / 2) / 380.0, (y - kFilmHeight / 2) / 260.0);
            const double light = std::max(0.12, 1 - far);
            felt.SetPixel(x, y,
                          {uint8_t(lit.r * light), uint8_t(lit.g * light), uint8_t(lit.b * light), 255});
        }
    return felt;
}

// --- The file: pictures as JPEG and sound as plain samples, in turn, with an index for those who seek.

constexpr int kPicturesPerSecond = 12, kSamplesPerSecond = 22'050;
// 22,050 / 12 is 1837.5, cut to 1837. Head and Tune both count with this number, which keeps the
// announced length equal to the samples written.
constexpr int kSamplesPerPicture = kSamplesPerSecond / kPicturesPerSecond;

struct Bytes {
    std::string text;
    // Lowest byte first, as RIFF files want it: 0x0102 with a width of 2 becomes 02 01. The width
    // may be 4 at most, since a shift by 32 bits is undefined.
    Bytes& Number(uint32_t number, int width = 4) {
        for (int i = 0; i < width; ++i) text += char(number >> 8 * i);
        return *this;
    }
    Bytes& Numbers(std::initializer_list<uint32_t> numbers) {
        for (const uint32_t number : numbers) Number(number);
        return *this;
    }
    Bytes& Name(std::string_view name) {
        text += name;
        return *this;
    }
};

// The size leaves out the padding byte that keeps the next chunk at an even place. Content of 5
// bytes is announced as 5 and takes 14 with name, size and padding.
std::string Chunk(std::string_view name, std::string content) {
    Bytes chunk;
    chunk.Name(name).Number(uint32_t(content.size())).Name(content);
    if (content.size() % 2 != 0) chunk.text += '\0';
    return chunk.text;
}
std::string ListOf(std::string_view name, const std::string& content) {
    return Chunk("LIST", std::string(name) + content);
}

// The fields have no names in the file, only places, so each zero must stay where it is. Where the
// format has two fields of 16 bits, they share one number with the first in the low half, as in
// the width and height.
std::string Head(uint32_t pictures) {
    Bytes film, picture_stream, picture_form, sound_stream, sound_form;
    film.Numbers(
        {1'000'000 / kPicturesPerSecond, 0, 0, 0x10, pictures, 0, 2, 0, kFilmWidth, kFilmHeight, 0, 0, 0, 0});
    picture_stream.Name("vidsMJPG").Numbers({0, 0, 0, 1, kPicturesPerSecond, 0, pictures, 0, ~0u, 0, 0});
    picture_stream.Number(kFilmWidth | kFilmHeight << 16);
    picture_form.Numbers({40, kFilmWidth, kFilmHeight, 1 | 24 << 16}).Name("MJPG");
    picture_form.Numbers({kFilmWidth * kFilmHeight * 3, 0, 0, 0, 0});
    sound_stream.Name("auds").Numbers(
        {1, 0, 0, 0, 1, kSamplesPerSecond, 0, pictures * kSamplesPerPicture, 0, ~0u, 2, 0, 0});
    sound_form.Numbers({1 | 1 << 16, kSamplesPerSecond, 2 * kSamplesPerSecond, 2 | 16 << 16});
    return ListOf("hdrl",
                  Chunk("avih", film.text) +
                      ListOf("strl", Chunk("strh", picture_stream.text) + Chunk("strf", picture_form.text)) +
                      ListOf("strl", Chunk("strh", sound_stream.text) + Chunk("strf", sound_form.text)));
}

// A chord, picked note by note.
std::string Tune(int picture) {
    constexpr double kNotes[] = {220, 277.2, 329.6, 440, 329.6, 277.2};  // Hz
    Bytes samples;
    for (int i = 0; i < kSamplesPerPicture; ++i) {
        // Counted from the start of the film, not of the picture, so that a note goes on from one
        // picture's sound to the next.
        const double time = double(picture * kSamplesPerPicture + i) / kSamplesPerSecond;
        const double in_note = std::fmod(time, 0.5);
        // A note lasts half a second, and the six repeat every 3 seconds. At 1.7 seconds it is
        // note 3, 440 Hz, 0.2 seconds old and faded to 37%.
        const double note = kNotes[int(time / 0.5) % std::size(kNotes)];
        const double wave = std::sin(2 * std::numbers::pi * note * in_note) * std::exp(-5 * in_note);
        // Through int32_t, because turning a negative double straight into an unsigned number is
        // undefined.
        samples.Number(uint32_t(int32_t(wave * 9'000)), 2);
    }
    return samples.text;
}

std::string MakeFilm() {
    constexpr int kPictures = kFilmSeconds * kPicturesPerSecond;
    constexpr uint32_t kKey = 0x10;
    std::string movie;
    Bytes index;
    const auto add = [&](const char* name, std::string content) {
        // Noted before the chunk is added, while movie.size() is still the place where it will
        // begin. Places count from the letters "movi", hence the 4. Every picture is a whole JPEG,
        // so each entry may carry the key mark.
        index.Name(name).Numbers({kKey, uint32_t(movie.size() + 4), uint32_t(content.size())});
        movie += Chunk(name, std::move(content));
    };
    std::string shown;
    for (int picture = 0; picture < kPictures; ++picture) {
        const double time = double(picture) / kPicturesPerSecond;
        // The last card lies still after 1.35 seconds. One picture more, 1.43, makes sure that the
        // JPEG kept for the rest of the board shows it at rest. So 18 of a board's 48 pictures are
        // encoded, and the others repeat the last.
        const double whole_at = kSecondsBetweenCards * (kCards - 1) + kDealSeconds + 1.0 / kPicturesPerSecond;
        if (std::fmod(time, kBoardSeconds) <= whole_at) shown = FilmPicture(0, time).EncodeJpeg(80);
        add("00dc", shown);
        add("01wb", Tune(picture));
    }
    return Chunk("RIFF", "AVI " + Head(kPictures) + ListOf("movi", movie) + Chunk("idx1", index.text));
}

}  // namespace

Picture FilmPicture(uint32_t look, double seconds) {
    static std::map<uint32_t, Picture> felts;
    // The 5 must equal the number of colours in Felt, or two looks with different felts would
    // share one entry.
    Picture& felt = felts[look % 5];
    if (felt.Empty()) felt = Felt(look);
    Picture picture = felt;
    const auto board = uint32_t(seconds / kBoardSeconds);
    const double now = seconds - board * kBoardSeconds;
    for (int place = 0; place < kCards; ++place) {
        // 0 before the card leaves and 1 once it lies. Half a second into a board, card 1 is at
        // 0.71 and card 2 is just about to leave.
        const double way =
            std::clamp((now - kSecondsBetweenCards * place) / kDealSeconds, 0.0, 1.0);  // from the dealer
        if (way <= 0) continue;
        const double x = kFilmWidth / 2.0 + (place - kCards / 2) * (kCardWidth + 12) - kCardWidth / 2.0;
        const double y = (kFilmHeight - kCardHeight) / 2.0;
        // Fast at first and slow at the end: 0.71 of the time is 0.92 of the way, which puts the
        // top of the card at 92 on its way from -134 to 113.
        const double eased = 1 - (1 - way) * (1 - way);
        // Steps of 11 reach 44 at most, less than the 52 cards, so the five cards of a board
        // differ.
        picture.Paste(Card(look * 17 + board * 23 + uint32_t(place) * 11), int(x),
                      int(-kCardHeight + (y + kCardHeight) * eased));
    }
    return picture;
}

bool IsFilm(std::string_view address) { return address.ends_with("/film/boards.avi"); }

// The first call draws and encodes the whole film before it returns. Later ones get the same
// string.
const std::string& FilmFile() {
    static const std::string file = MakeFilm();
    return file;
}

}  // namespace sandbox
