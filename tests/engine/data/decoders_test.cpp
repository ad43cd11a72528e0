/*
 * Feeds small hand-written inputs to the decoders for Base64, hex, QuickLZ, MessagePack, CSV, INI
 * and XML, and to the maker of QR pictures. Besides good input, most tests give text or bytes that
 * are cut short, damaged or make false claims, and expect an empty result or false instead of a
 * partial one. Where a decoder reports through the log, the expected error is announced to the
 * harness first.
 */
#include <gmock/gmock.h>

#include <msgpack.hpp>

#include "engine/base/log.h"
#include "engine/data/csv.h"
#include "engine/data/encoding.h"
#include "engine/data/ini.h"
#include "engine/data/msgpack_reader.h"
#include "engine/data/qr_code.h"
#include "engine/data/quicklz.h"
#include "engine/data/xml.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using testing::ElementsAre;

TEST(Encoding, Base64AndHex) {
    struct Case {
        const char *plain, *base64;
    };
    for (auto [plain, base64] : {Case{"", ""}, Case{"f", "Zg=="}, Case{"fo", "Zm8="}, Case{"foo", "Zm9v"},
                                 Case{"foob", "Zm9vYg=="}, Case{"\xff\xfe\xfd", "//79"}}) {
        EXPECT_EQ(ToBase64(plain), base64);
        EXPECT_EQ(FromBase64(base64), plain);
        // The URL form comes without padding, and the same reader takes it.
        EXPECT_EQ(FromBase64(ToBase64Url(plain)), plain);
    }
    // The standard form would be //79/A==; here / becomes _ and the padding is dropped.
    EXPECT_EQ(ToBase64Url("\xff\xfe\xfd\xfc"), "__79_A");
    EXPECT_EQ(FromBase64("Zm9v\r\n Yg=="), "foob");
    // A lone character holds six bits, too few for a byte. Padding may be missing as a whole but
    // not in part, and nothing may follow it.
    for (const char* bad : {"Z", "Zg=", "Zg==Zg==", "Zg===", "Zm9v!", "가"})
        EXPECT_FALSE(FromBase64(bad)) << bad;
    EXPECT_EQ(ToHex("\x01\xab"), "01ab");
    EXPECT_EQ(FromHex("01aB"), "\x01\xab");
    for (const char* bad : {"0", "0g", "0x12"}) EXPECT_FALSE(FromHex(bad)) << bad;
}

TEST(QuickLz, UnpacksStoredBlocksAndBothLevels) {
    // Doubles the text until it is long enough, then cuts it. The text must not be empty, or the
    // loop would never end.
    auto repeat = [](std::string text, size_t length) {
        while (text.size() < length) text += text;
        return text.substr(0, length);
    };
    struct Case {
        const char* block;
        std::string text;
    };
    // Put together by hand from the format's description: "abc", then a match of each of the five lengths of
    // code.
    const Case cases[] = {
        {"440603616263", "abc"},
        {"4f28000000ad000000f80000806162630c187e02ff0d0083301e0074686520656e64206f66206974",
         repeat("abc", 160) + "the end of it"},
        {"451e2f500000806162636477457840521474686520656e64206f66206974",
         "abcdabcdabcdaxbcdabcdabcdaxbcdabcdthe end of it"},
    };
    for (auto& [hex, text] : cases) {
        std::string block = *FromHex(hex);
        EXPECT_EQ(UnpackQuickLz(block), text);
        // No beginning of a block, not even the empty one, may pass for a whole block.
        for (size_t size = 0; size < block.size(); ++size) EXPECT_FALSE(UnpackQuickLz(block.substr(0, size)));
        // Whatever one changed byte does, it must stay within its bounds.
        for (size_t at = 0; at < block.size(); ++at) {
            for (int value = 0; value < 256; ++value) {
                std::string damaged = block;
                damaged[at] = static_cast<char>(value);
                // A changed byte may turn the stated size into a huge one, so the caller's limit
                // of 65,536 bytes has to hold. A refused block counts as 0 bytes.
                auto unpacked = UnpackQuickLz(damaged, 1 << 16);
                EXPECT_LE(unpacked ? unpacked->size() : 0, 1u << 16);
            }
        }
    }
}

TEST(Msgpack, ReadsValuesInSequence) {
    msgpack::sbuffer buffer;
    msgpack::packer packer(buffer);
    packer.pack(7)
        .pack(uint64_t{1} << 40)
        .pack("이름")
        .pack(std::vector<char>{1, 2})
        .pack(std::vector<int>{5, 300});
    packer.pack(-1);
    // Only a view: the buffer has to outlive the reader and must not be packed into any more.
    std::string_view bytes(buffer.data(), buffer.size());

    MsgpackReader in(bytes);
    uint8_t seat = 0;
    uint32_t narrow = 9;
    uint64_t chips = 0;
    std::string name;
    // msgpack-c packs a vector of char as binary data and a vector of int as an array, so cards
    // and pots take different paths. In pots, 5 and 300 are also packed in different widths.
    std::vector<uint8_t> cards;
    std::vector<uint64_t> pots;
    // The second value, 2 to the power of 40, doesn't fit 32 bits. The read fails as a whole and
    // narrow keeps its 9.
    EXPECT_FALSE(in.Read(seat, narrow));
    EXPECT_EQ(narrow, 9u);
    in = MsgpackReader(bytes);
    EXPECT_TRUE(in.Read(seat, chips, name, cards, pots));
    EXPECT_EQ(seat, 7);
    EXPECT_EQ(chips, uint64_t{1} << 40);
    EXPECT_EQ(name, "이름");
    EXPECT_THAT(cards, ElementsAre(1, 2));
    EXPECT_THAT(pots, ElementsAre(5, 300));
    EXPECT_FALSE(in.Read(name));   // the next value is a number
    EXPECT_FALSE(in.Read(chips));  // a negative one
    // An array that claims four thousand million elements, and values cut short.
    EXPECT_FALSE(MsgpackReader("\xdd\xff\xff\xff\xff").Read(pots));
    // A text that claims 65,535 bytes and has one. The literal is split because an "a" right after
    // \xff would be read as a further hex digit.
    EXPECT_FALSE(MsgpackReader("\xda\xff\xff"
                               "a")
                     .Read(name));
    EXPECT_FALSE(MsgpackReader("").Read(seat));
}

TEST(Csv, ReadsQuotedFields) {
    // The byte order mark and the blank line vanish, while a line with only a comma gives two
    // empty fields. Doubled quotes within a quoted field stand for one, and a quote in the middle
    // of an unquoted field is an ordinary character.
    EXPECT_THAT(ReadCsv("\xEF\xBB\xBFkey,EN\r\n\r\na,\"b, \"\"c\"\"\nd\"\n,\nlast,5\" card"),
                ElementsAre(ElementsAre("key", "EN"), ElementsAre("a", "b, \"c\"\nd"), ElementsAre("", ""),
                            ElementsAre("last", "5\" card")));
    // A quote that is never closed takes in everything up to the end, commas and line ends too.
    EXPECT_THAT(ReadCsv("\"never closed,\n"), ElementsAre(ElementsAre("never closed,\n")));
}

TEST(Ini, ChangesOneLineOnly) {
    IniText ini("; times\r\n[TableFX]\r\nFoldAniSpeed = 1.5 \r\n\r\n[Log]\r\nShowLog=1\r\n");
    EXPECT_EQ(ini.Get("tablefx", "foldanispeed"), "1.5");
    EXPECT_FALSE(ini.Get("Log", "FoldAniSpeed"));
    // Found regardless of case, the line is written anew with the caller's spelling of the key.
    ini.Set("Log", "showlog", "0");
    // The line break is dropped from the value; otherwise "[Other]" would start a section of its
    // own.
    ini.Set("Log", "WriteLog", "1\n[Other]");
    // A section that doesn't exist yet is added at the end.
    ini.Set("New", "key", "");
    EXPECT_EQ(
        ini.Text(),
        "; times\n[TableFX]\nFoldAniSpeed = 1.5 \n\n[Log]\nshowlog=0\nWriteLog=1[Other]\n[New]\nkey=\n");
    EXPECT_EQ(ini.Get("New", "key"), "");
}

TEST(Xml, FindsTheFirstElementDepthFirst) {
    harness::ExpectError("config.xml:2");
    pugi::xml_document document;
    ASSERT_TRUE(ParseXml(document, "<r><a><Key>deep<b>er</b></Key></a><key>flat</key></r>", "test"));
    // The nested Key comes before the flat one, though it lies deeper. Its text is joined from all
    // levels: "deep" and "er".
    EXPECT_EQ(InnerText(FindElement(document, "KEY")), "deeper");
    EXPECT_FALSE(FindElement(document, "none"));

    // What a document refers to is never read.
    ASSERT_TRUE(
        ParseXml(document, "<!DOCTYPE r [<!ENTITY f SYSTEM \"file:///etc/hosts\">]><r>&f;</r>", "test"));
    EXPECT_EQ(InnerText(document), "&f;");

    std::string logged;
    auto listening = ListenToLog([&](const LogEvent& event) { logged = event.text; });
    EXPECT_FALSE(ParseXml(document, "<r>\n<a></b></r>", "config.xml"));
    EXPECT_THAT(logged, testing::StartsWith("config.xml:2: "));
    // After a failure nothing is left of the earlier document or of the part that could be read.
    EXPECT_FALSE(document.first_child());
}

TEST(QrCode, FillsItsPicture) {
    auto pixels = QrCodePixels("https://cards.test/p/1", 256);
    ASSERT_EQ(pixels.size(), 256u * 256u);
    // The finder pattern of the upper left corner: a dark frame of 7 modules. With 25 modules and a border,
    // one is 7 pixels.
    size_t first = static_cast<size_t>(std::find(pixels.begin(), pixels.end(), 0xFF000000) - pixels.begin());
    // 25 modules of 7 pixels take 175 of the 256, which leaves 40 pixels before them: the first
    // dark one is in row 40, column 40.
    EXPECT_EQ(first, 256u * 40 + 40);
    // Row 40 from its start to the end of the finder pattern: 7 modules of 7 pixels are 49 dark
    // ones.
    EXPECT_EQ(std::count(pixels.begin() + 256 * 40, pixels.begin() + 256 * 40 + 40 + 49, 0xFF000000), 49);
    EXPECT_TRUE(QrCodePixels("", 256).empty());
    // More bytes than the largest QR code holds. The next case fails for the opposite reason: the
    // smallest code has 21 modules and 20 pixels can't show them.
    EXPECT_TRUE(QrCodePixels(std::string(5000, 'x'), 256).empty());
    EXPECT_TRUE(QrCodePixels("x", 20).empty());
}

}  // namespace
}  // namespace engine
