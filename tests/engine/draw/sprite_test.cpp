/*
 * Tests how pictures are read, written, limited, cut and resampled, and how sprites are found by
 * atlas and name. The Picture tests build their files in memory and damage or extend them at exact
 * byte offsets, so they depend on the layout of PNG and JPEG. The Art tests go over the real
 * content folder and the fonts. The SpriteFiles tests write small files into a temporary folder
 * that Sprites also searches, and watch the log.
 */
#include "engine/draw/sprite.h"

#include <gmock/gmock.h>
#include <sys/resource.h>

#include <boost/crc.hpp>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/encoding.h"
#include "engine/draw/fonts.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

// The same colour as #c8140a in kDrawing, so drawn sprites can be compared with it.
constexpr Color kBrick{200, 20, 10, 255};

// Pixels with an odd x + y are opaque and the others fully transparent, so (0, 0) is empty and (1,
// 0) is brick.
Picture Chequered(int width, int height) {
    Picture picture(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) picture.SetPixel(x, y, (x + y) % 2 ? kBrick : Color{0, 0, 0, 0});
    return picture;
}

TEST(Picture, SurvivesItsOwnPng) {
    const Picture picture = Chequered(5, 3);
    const std::optional<Picture> read = Picture::Decode(picture.EncodePng());
    ASSERT_TRUE(read);
    ASSERT_EQ(read->Width(), 5);
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 5; ++x) EXPECT_EQ(read->Pixel(x, y), picture.Pixel(x, y));
}

TEST(Picture, ReadsAndWritesJpeg) {
    Picture picture(16, 16);
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 16; ++x) picture.SetPixel(x, y, kBrick);
    const std::optional<Picture> read = Picture::Decode(picture.EncodeJpeg());
    ASSERT_TRUE(read);
    // JPEG loses detail, so the colours may be off by 4, where the PNG test asks for equal ones.
    EXPECT_NEAR(read->Pixel(8, 8).r, kBrick.r, 4);
    EXPECT_NEAR(read->Pixel(8, 8).g, kBrick.g, 4);
}

TEST(Picture, BrokenBytesAreNoPicture) {
    const std::string png = Chequered(40, 40).EncodePng();
    EXPECT_FALSE(Picture::Decode(""));
    EXPECT_FALSE(Picture::Decode("GIF? No."));
    // Cuts the file inside its head: 8 bytes of signature, 4 of length, 4 of name and only the
    // width. The next case lacks just the last byte of the file.
    EXPECT_FALSE(Picture::Decode(png.substr(0, 20)));
    EXPECT_FALSE(Picture::Decode(png.substr(0, png.size() - 1)));
    // A text part of 3 bytes, after which the file ends without pixels. The length 15 has to be
    // given, as the literal contains zeros. Byte 33 is where the head ends: 8 for the signature
    // and 25 for the first part.
    const std::string text("\0\0\0\3tEXta\0b\0\0\0\0", 15);
    EXPECT_FALSE(Picture::Decode(png.substr(0, 33) + text));  // doesn't read its last part for ever
    // Announces 2147483647 bytes, far more than follow. Adding the 12 bytes around a part to that
    // number would overflow a signed 32-bit integer.
    const std::string endless("\x7F\xFF\xFF\xFFtEXt", 8);
    EXPECT_FALSE(Picture::Decode(png.substr(0, 33) + endless + png.substr(33)));
    EXPECT_FALSE(Picture::Load("/no/such/file.png"));
}

// 192 bytes can ask for gigabytes.
TEST(Picture, IsRefusedByTheSizeThatItsHeadAnnounces) {
    std::string png = Chequered(40, 40).EncodePng();
    // The limit counts pixels and is inclusive: 40 x 40 = 1600 passes with 1600 and fails with
    // 1599.
    EXPECT_TRUE(Picture::Decode(png, 1600));
    EXPECT_FALSE(Picture::Decode(png, 1599));
    EXPECT_FALSE(Picture::Decode(Chequered(40, 40).EncodeJpeg(), 1599));

    // Bytes 16 to 23 of a PNG hold its width and height, 4 bytes each, so both become the largest
    // 32-bit number.
    png.replace(16, 8, 8, '\xFF');
    EXPECT_FALSE(Picture::Decode(png));
    EXPECT_FALSE(
        Picture::Decode(R"(<svg xmlns="http://www.w3.org/2000/svg" width="30000" height="30000"/>)"));
}

// Builds one part of a PNG: length, name, data and checksum. The length counts the data alone,
// while the checksum covers name and data. Numbers go highest byte first, so 1600 becomes 00 00 06
// 40.
std::string Part(const std::string& name, const std::string& data) {
    const auto number = [](uint32_t value) {
        std::string bytes;
        for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
        return bytes;
    };
    boost::crc_32_type sum;
    sum.process_bytes((name + data).data(), name.size() + data.size());
    return number(static_cast<uint32_t>(data.size())) + name + data + number(sum.checksum());
}

// The packed pixels of a PNG.
std::string Packed(std::string_view png) {
    std::string packed;
    // Walks from part to part after the 8 bytes of the signature. A head of 13 bytes takes 13 + 12
    // = 25, which leads from 8 to 33. The pixels may be split over several IDAT parts, whose data
    // make one stream when joined.
    for (size_t at = 8; at + 12 <= png.size();) {
        size_t size = 0;
        // Without the cast, a byte from 0x80 up could be negative where char is signed, and would
        // set all higher bits of the size.
        for (int i = 0; i < 4; ++i) size = size << 8 | static_cast<uint8_t>(png[at + i]);
        if (png.substr(at + 4, 4) == "IDAT") packed += png.substr(at + 8, size);
        at += size + 12;
    }
    return packed;
}

// Whoever sits down with such a photo would else hit the whole table.
TEST(Picture, TakesNeitherGigabytesNorMinutesWhateverItsFileSays) {
    // Gives the processor time in whole seconds and the growth in memory. ru_maxrss is the peak of
    // the process so far, in kilobytes on Linux, so the second number tells by how many megabytes
    // this file raised that peak.
    const auto cost = [](const std::string& file) {
        rusage before{}, after{};
        getrusage(RUSAGE_SELF, &before);
        Picture::Decode(file);
        getrusage(RUSAGE_SELF, &after);
        return std::pair(after.ru_utime.tv_sec - before.ru_utime.tv_sec,
                         (after.ru_maxrss - before.ru_maxrss) >> 10);
    };
    // A drawing behind the head of a JPEG: what finds out the kind for itself would draw it.
    const std::string drawing =
        "\xFF\xD8\xFF\xC0\x11\x11\x08\x01\x01\x01\x01<svg xmlns='http://www.w3.org/2000/svg' "
        "width='12000' height='12000'><rect width='9' height='9'/></svg>";
    // Texts that are a thousand times as long as their parts.
    std::string texts = Chequered(40, 40).EncodePng();
    // After a keyword, a zero and the method 0, a zTXt part holds a zlib stream, as IDAT does. So
    // the packed pixels of a blank picture can serve as a very long text.
    const std::string text = Part("zTXt", std::string("a\0\0", 3) + Packed(Picture(1000, 1900).EncodePng()));
    for (int i = 0; i < 100; ++i) texts.insert(33, text);
    // Each scan goes over all pixels.
    std::string scans = "FFD8FFDB004300" + std::string(128, '1') + "FFC2000B080800080001011100";
    scans += "FFC400140001" + std::string(32, '0');
    // Each scan is 22 hex digits or 11 bytes, so 20,000 of them make a file of only about 220 kB.
    for (int i = 0; i < 20'000; ++i) scans += "FFDA00080101000000007F";

    for (const std::string& file : {drawing, texts, *FromHex(scans + "FFD9")}) {
        // Names the failing file by its size, as its bytes would be unreadable in a message.
        SCOPED_TRACE(file.size());
        const auto [seconds, megabytes] = cost(file);
        EXPECT_LE(seconds, 2);
        EXPECT_LT(megabytes, 100);
    }
    // The long texts are valid parts of a valid picture, so it must still be read and not be
    // refused for them.
    EXPECT_TRUE(Picture::Decode(texts));
}

// A place where only a careless look finds a size, and a small one.
TEST(Picture, HidesNoLargeSizeBehindASmallOne) {
    std::string png = Chequered(40, 40).EncodePng();
    // Puts a part of 8 data bytes before the head. Bytes 16 to 23, where a PNG normally has its
    // size, now say 1 x 1, while the real head still says 40 x 40, one pixel over the limit.
    png.insert(8, std::string("\0\0\0\10abCd\0\0\0\1\0\0\0\1\0\0\0\0", 20));
    EXPECT_FALSE(Picture::Decode(png, 1599));

    std::string jpeg = Chequered(40, 40).EncodeJpeg();
    jpeg.insert(2, 1, '\xFF');  // padding, which is allowed
    EXPECT_TRUE(Picture::Decode(jpeg, 1600));
    // Who takes the padding for the name of a part reads the next two bytes, E0 00, as its length
    // and goes on at 4 + 0xE000. The head put there says 1 x 1, but the real one before it says 40
    // x 40.
    jpeg.resize(4 + 0xE000);  // where the next part would begin if the padding were one
    jpeg += std::string("\xFF\xC0\0\x11\x08\0\x01\0\x01", 9);
    EXPECT_FALSE(Picture::Decode(jpeg, 1599));
}

TEST(Picture, CutsAndResamples) {
    const Picture picture = Chequered(8, 8);
    // Starts in the last column of the picture, so its pixel 0 is x = 7, which is brick, and its
    // pixel 1 would be x = 8.
    const Picture part = picture.Cropped(7, 0, 3, 2);
    EXPECT_EQ(part.Pixel(0, 0), kBrick);
    EXPECT_EQ(part.Pixel(1, 0).a, 0);  // outside
    const Color average = picture.Resampled(4, 4).Pixel(2, 2);
    // Each new pixel covers two brick and two empty ones, so alpha is half of 255. Red stays near
    // 200, since empty pixels must not add their black; a plain average would give 100.
    EXPECT_NEAR(average.a, 128, 1);
    EXPECT_NEAR(average.r, kBrick.r, 2);
    EXPECT_EQ(picture.Resampled(16, 16).Width(), 16);
    EXPECT_TRUE(picture.Resampled(0, 5).Empty());
}

TEST(Art, EveryDrawingShowsSomething) {
    int drawings = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(ContentFolder() / "art")) {
        if (entry.path().extension() != ".svg") continue;
        // The folder is the atlas and the file name without its ending is the sprite, the two
        // names that Sprites::Find() takes.
        const std::string atlas = entry.path().parent_path().filename(), name = entry.path().stem();
        const Sprite sprite = Sprites::Find(atlas, name);
        const Picture picture = sprite.Render(24, 24);
        int seen = 0;
        for (int y = 0; y < picture.Height(); ++y)
            for (int x = 0; x < picture.Width(); ++x)
                seen += picture.Pixel(x, y).a > 30;  // shadows and glows are faint
        EXPECT_GT(seen, 15) << entry.path();
        // A gradient up to 1 ends after one unit. Beyond it there is only the last colour.
        EXPECT_THAT(*ReadFile(entry.path()), testing::Not(testing::ContainsRegex("[xy]2=\"1\"")))
            << entry.path();
        ++drawings;
    }
    // Without this a missing or nearly empty set of drawings would pass, as the loop would check
    // little or nothing.
    EXPECT_GT(drawings, 200);
}

TEST(Art, ColorPicturesComeFromTheFontAsSpritesAndAsLetters) {
    const auto is_green = [](Color color) {
        // Green must lead red and blue by more than 30, which leaves room for shading in the
        // font's picture.
        return color.a > 200 && color.g > color.r + 30 && color.g > color.b + 30;
    };
    const Sprite circle = Sprites::Find("emoji", "1F7E2");
    EXPECT_EQ(circle.NativeSize(), (Vec2{136, 128}));
    EXPECT_TRUE(is_green(circle.Render(68, 64).Pixel(34, 32)));
    // The name has to be a code point as a whole; hex digits with something after them find
    // nothing.
    EXPECT_TRUE(Sprites::Find("emoji", "1F7E2x").Empty());

    Fonts& fonts = Fonts::Shared();
    const Letter& letter = fonts.Find(U'\U0001F7E2', 400);
    EXPECT_TRUE(is_green(fonts.Draw(letter.font, letter.signs.at(0).index, 40, 0, 0).picture.Pixel(24, 22)));
    EXPECT_FALSE(fonts.IsColored(fonts.Find(U'7', 900).font)) << "that font has digits, too";
}

TEST(Art, EveryCardHasItsFaceInEveryDesign) {
    for (const std::string design : {"0", "1", "2", "3"})
        for (const char* suit : {"clover", "diamond", "heart", "spade"})
            for (const char* number : {"ace", "two", "three", "four", "five", "six", "seven", "eight", "nine",
                                       "ten", "jack", "queen", "king"}) {
                const std::string name = fmt::format("{}_{}_variation_{}", suit, number, design);
                EXPECT_FALSE(Sprites::Find("card_variation_" + design, name).Empty()) << name;
            }
    EXPECT_FALSE(Sprites::Find("15.carddeck", "card_deck_500").Empty());
}

// The folder is made known to Sprites before a test writes into it, so files that come later must
// be found as well.
class SpriteFiles : public testing::Test {
protected:
    SpriteFiles() { Sprites::AddFolder(folder_.Path()); }
    void Write(const std::string& name, std::string_view text) { WriteFile(folder_.Path() / name, text); }

    TempFolder folder_;
    std::vector<std::string> log_;
    // Declared after log_, so it is destroyed first, while the list that its function writes to
    // still exists.
    std::shared_ptr<void> listening_ =
        ListenToLog([this](const LogEvent& event) { log_.push_back(event.text); });
};

constexpr std::string_view kDrawing =
    R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10" data-border="4 2"><rect width="20" height="10" fill="#c8140a"/></svg>)";

TEST_F(SpriteFiles, AreFoundByAtlasAndName) {
    Write("t/box.svg", kDrawing);
    Write("t/dots.png", Chequered(6, 4).EncodePng());
    const Sprite box = Sprites::Find("t", "box");
    EXPECT_EQ(box.Name(), "box");
    EXPECT_EQ(box.NativeSize(), (Vec2{20, 10}));
    EXPECT_EQ(box.Border(), (Vec2{4, 2}));
    EXPECT_EQ(box, Sprites::Find("t", "box"));
    const Picture drawn = box.Render(30, 40);  // in other proportions
    // Stretched from 20 x 10 to 30 x 40, the colour must reach both corners, so no empty bands are
    // left to keep the proportions.
    EXPECT_EQ(drawn.Pixel(1, 1), kBrick);
    EXPECT_EQ(drawn.Pixel(28, 38), kBrick);
    EXPECT_EQ(Sprites::Find("t", "dots").NativeSize(), (Vec2{6, 4}));

    // Only the number is kept, and the sprite itself is gone after this line. So ReleaseUnused()
    // may drop it, and the next Find() gives a new Id(), while box is still held and stays the
    // same.
    const uint64_t dots = Sprites::Find("t", "dots").Id();
    Sprites::ReleaseUnused();
    EXPECT_EQ(box, Sprites::Find("t", "box")) << "somebody shows it";
    EXPECT_NE(Sprites::Find("t", "dots").Id(), dots);
}

TEST_F(SpriteFiles, OfOtherAtlasesGoByNamesOfTheirOwn) {
    Write("t/box.svg", kDrawing);
    // The star stands for the same text on both sides: small_box_1 gives t/box, while small_box_2
    // doesn't fit the pattern. The name loop leads to itself, and looking it up must end with an
    // empty sprite.
    Write("u/names.txt", "# comment\nicon_box = t/box\nsmall_*_1 = t/*\nloop = u/loop\n");
    EXPECT_EQ(Sprites::Find("u", "icon_box").Name(), "box");
    EXPECT_EQ(Sprites::Find("u", "small_box_1").Name(), "box");
    EXPECT_TRUE(Sprites::Find("u", "small_box_2").Empty());
    EXPECT_TRUE(Sprites::Find("u", "loop").Empty());
}

TEST_F(SpriteFiles, UnknownAndBrokenOnesAreEmptyAndLoggedOnce) {
    harness::ExpectError("broken.svg:2");
    harness::ExpectError("sizeless.svg:1");
    // A valid drawing outside of any atlas, so "../secret" and the atlas ".." can only be empty
    // because such paths aren't followed.
    Write("secret.svg", kDrawing);
    Write("t/broken.svg", "<svg width=\"10\" height=\"10\">\n<rect");
    Write("t/sizeless.svg", "<svg/>");
    Write("t/broken.png", "no picture");
    for (const char* name : {"none", "broken", "sizeless", "../secret", ""}) {
        EXPECT_TRUE(Sprites::Find("t", name).Empty()) << name;
        const size_t lines = log_.size();
        EXPECT_GT(lines, 0u);
        Sprites::Find("t", name);
        // A second search for the same name must add no line, so a sprite that is asked for in
        // every frame doesn't fill the log.
        EXPECT_EQ(log_.size(), lines) << name;
    }
    EXPECT_TRUE(Sprites::Find("..", "secret").Empty());
    EXPECT_THAT(log_, testing::Contains(testing::HasSubstr("broken.svg:2: ")));
    EXPECT_EQ(Sprite().NativeSize(), Vec2());
    EXPECT_TRUE(Sprite().Render(10, 10).Empty());
}

}  // namespace
}  // namespace engine
