// What layouts write into settings: lists and records of all that has a text.
#include <gmock/gmock.h>

#include "engine/core/member.h"

namespace engine {
namespace {

using testing::ElementsAre;

enum class Way { Up, Down };
bool ParseSetting(std::string_view text, Way& way) {
    // Has to keep the order of Way, and PrintSetting has to give the same words, or a printed
    // value couldn't be read back.
    constexpr std::string_view kNames[] = {"up", "down"};
    return ParseName(text, kNames, way);
}
std::string PrintSetting(Way way) { return way == Way::Up ? "up" : "down"; }

struct Rule {
    int32_t reel = 0;
    Way way{};
    float seconds = 0.5f;
    friend bool operator==(const Rule&, const Rule&) = default;
    // The order here is the order of the parts in the text: "3 down 2" sets reel, way and seconds.
    auto Settings() { return std::tie(reel, way, seconds); }
};

template <class T>
std::vector<T> Read(std::string_view text) {
    // Starts with one element, so a parser that appended instead of replacing would be caught.
    std::vector<T> list(1);
    const FieldType& type = TypeOf(list);
    EXPECT_TRUE(type.parse(text, &list)) << text;
    std::vector<T> again;
    // Prints the list and reads it back, so each example also checks that the two directions
    // agree.
    EXPECT_TRUE(type.parse(type.print(&list), &again) && again == list) << type.print(&list);
    return list;
}

TEST(Settings, MayBeLists) {
    EXPECT_THAT(Read<int32_t>("1, -2,3"), ElementsAre(1, -2, 3));
    EXPECT_THAT(Read<float>("0.5,2"), ElementsAre(0.5f, 2));
    // Spaces around an item go, those inside stay, and a comma at the end adds no empty item.
    EXPECT_THAT(Read<std::string>(" a b ,c,"), ElementsAre("a b", "c"));
    EXPECT_THAT(Read<Way>("down, up"), ElementsAre(Way::Down, Way::Up));
    EXPECT_THAT(Read<Color>("#ff0000"), ElementsAre(Color{255, 0, 0}));
    EXPECT_THAT(Read<std::vector<int32_t>>("1,2; 3"), ElementsAre(ElementsAre(1, 2), ElementsAre(3)));
    EXPECT_THAT(Read<int32_t>(""), ElementsAre());
}

TEST(Settings, MayBeRecordsWhoseLastPartsAreLeftOut) {
    // Parts left out keep the defaults of Rule: "4 up" has 0.5 seconds, and "5" is also Way::Up.
    EXPECT_THAT(Read<Rule>("3 down 2;  4  up; 5"),
                ElementsAre(Rule{3, Way::Down, 2}, Rule{4, Way::Up}, Rule{5}));
}

TEST(Settings, StayAsTheyWereWhenTheTextIsBroken) {
    std::vector<int32_t> numbers{7};
    std::vector<Rule> rules{{7}};
    // "1,x" starts with a good item, so the list must not be touched before the whole text has
    // been read. "1;2" uses the separator of nested lists.
    for (const char* text : {"1,x", "1;2"}) EXPECT_FALSE(TypeOf(numbers).parse(text, &numbers)) << text;
    // One has an unknown name, the other a part more than Rule has.
    for (const char* text : {"1 sideways", "1 up 2 3"})
        EXPECT_FALSE(TypeOf(rules).parse(text, &rules)) << text;
    EXPECT_THAT(numbers, ElementsAre(7));
    EXPECT_THAT(rules, ElementsAre(Rule{7}));
}

}  // namespace
}  // namespace engine
