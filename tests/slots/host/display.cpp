/*
 * Gathers what is visible of a tree of objects over many frames, and compares two such
 * collections. Look walks the tree once and notes under each object's path the range of its
 * numbers and the set of its texts. Differences then names the objects that came or went, and the
 * values for which the two have nothing in common. Both rely on `looks`: an object counts as
 * steady if it was seen in each of them, and just steady ones are compared.
 */
#include "tests/slots/host/display.h"

#include "engine/core/expose.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/mask.h"
#include "engine/ui/text.h"

namespace slots {

using engine::FieldType;
using engine::Object;

namespace {

// "1,234" and "300M" are numbers, "3 of 7" is none.
std::optional<double> AmountIn(const std::string& text) {
    // `place` is 0 before the decimal point, and after it the worth of the next digit. "1.5K" goes
    // from 1 to 1.5, and the K makes it 1500.
    double amount = 0, place = 0;
    for (const char& letter : text) {
        const size_t unit = std::string_view("KMBT").find(letter);
        if (letter >= '0' && letter <= '9') {
            amount = place == 0 ? amount * 10 + (letter - '0') : amount + (letter - '0') * place;
            place /= 10;
        } else if (letter == '.' && place == 0) {
            // A second point finds `place` already set, falls through to the last branch, and the
            // text is no number.
            place = 0.1;
        } else if (unit != std::string_view::npos && &letter == &text.back()) {
            // A unit counts only as the last letter, which is told by its address, so the loop
            // must run over references. K stands at 0 and gives 1000, T at 3 gives 1000 to the
            // fourth.
            amount *= std::pow(1000, double(unit) + 1);
        } else if (letter != ',') {
            return {};
        }
    }
    return text.empty() ? std::nullopt : std::optional(amount);
}

// Jackpots creep upwards as time goes by. Where nothing has been won yet, a place may be empty.
bool SameText(const std::string& one, const std::string& other) {
    // True for an empty text beside "0", in either order.
    if (one + other == "0") return true;
    constexpr double kLeastThatCreeps = 1000, kCreeps = 0.03;
    const std::optional<double> a = AmountIn(one), b = AmountIn(other);
    // Small amounts must match letter by letter. Larger ones may differ by 3 percent of the
    // greater: "100K" and "102K" are the same (2000 of 3060 allowed), "100K" and "104K" are not
    // (4000 of 3120).
    if (!a || !b || std::min(*a, *b) < kLeastThatCreeps) return one == other;
    return std::abs(*a - *b) <= kCreeps * std::max(*a, *b);
}

// How a text has been set isn't seen.
bool IsSeen(std::string_view setting) { return setting != "rich_" && setting != "term_"; }

}  // namespace

// Takes down what a widget exposes.
class Display::Settings : public engine::MemberVisitor {
public:
    explicit Settings(Seen& seen) : seen_(seen) {}

    void Field(const char* name, const FieldType& type, void* field) override {
        if (type.IsReference() || !IsSeen(name)) return;
        // Numbers are kept as a range, all else as printed text. A number that can't be read is
        // noted as 0, and so shows no difference.
        if (type.kind == FieldType::Kind::Integer || type.kind == FieldType::Kind::Fraction)
            seen_.Note(name, type.number ? type.number(field) : 0);
        else
            seen_.Note(name, type.print(field));
    }
    void Operation(const char*, const engine::Operation&) override {}

private:
    Seen& seen_;
};

void Display::Look(Object& root, const std::function<bool(const Object&)>& skips) {
    ++looks;
    LookAt(root, root.Name(), 1, skips);
}

void Display::LookAt(Object& object, const std::string& path, float opacity,
                     const std::function<bool(const Object&)>& skips) {
    constexpr float kInvisible = 0.05f;
    // Returns before the children are reached, so a hidden or skipped object takes all below it
    // along.
    if (!object.Active() || skips(object)) return;
    // Opacity multiplies on the way down: a group at 0.2 inside another at 0.2 leaves 0.04, which
    // is taken for invisible.
    if (const auto group = object.Get<engine::AlphaGroup>()) opacity *= group->Opacity();
    if (opacity < kInvisible) return;
    Seen& seen = objects[path];
    ++seen.times;
    // What scrolls in a window of its own stops anywhere.
    if (!object.GetAbove<engine::Mask>()) {
        seen.Note("x", object.WorldPosition().x);
        seen.Note("y", object.WorldPosition().y);
    }
    seen.Note("opacity in hundredths", 100 * opacity);
    for (const auto& component : object.Components()) {
        if (!dynamic_cast<engine::Widget*>(component.get())) continue;
        Settings settings(seen);
        engine::ClassInfo::VisitMembers(*component, settings);
        if (const auto image = dynamic_cast<engine::Image*>(component.get()))
            seen.Note("picture", image->SpriteName());
    }
    std::map<std::string, int> namesakes;
    for (const auto& child : object.Children()) {
        // The second child called "item" becomes "item#2". Under one path the two would mix their
        // values and be counted twice in a look. Hidden children are numbered too, so that the
        // names of their siblings don't shift when they appear.
        const int number = ++namesakes[child->Name()];
        LookAt(*child, path + "/" + child->Name() + (number > 1 ? "#" + std::to_string(number) : ""), opacity,
               skips);
    }
}

void Display::Seen::Note(const std::string& name, double number) {
    // The first value is both ends of the range. Later ones find the entry there and widen it.
    const auto [known, is_new] = numbers.try_emplace(name, Range{number, number});
    if (is_new) return;
    known->second.least = std::min(known->second.least, number);
    known->second.most = std::max(known->second.most, number);
}

bool Display::Range::Meets(const Range& other) const {
    constexpr double kSway = 8;  // of what moves slowly, in units or percent
    // Two ranges meet if they overlap or lie at most 8 apart: 100 to 110 meets 118 to 130, but not
    // 119 to 130.
    return least <= other.most + kSway && other.least <= most + kSway;
}

std::string Display::Seen::Differences(const Seen& later, const std::string& path) const {
    std::string lines;
    for (const auto& [name, range] : numbers) {
        const auto other = later.numbers.find(name);
        // A value that the later collection lacks is passed over, not reported.
        if (other == later.numbers.end() || range.Meets(other->second)) continue;
        lines += fmt::format("{}: {} was {:.0f} to {:.0f}, and is {:.0f} to {:.0f}\n", path, name,
                             range.least, range.most, other->second.least, other->second.most);
    }
    for (const auto& [name, values] : texts) {
        const auto other = later.texts.find(name);
        if (other == later.texts.end()) continue;
        const auto in_both = [&](const std::string& text) {
            return std::ranges::any_of(other->second,
                                       [&](const std::string& now) { return SameText(text, now); });
        };
        // A single text in common is enough, so whatever changes in turns may be caught at
        // different moments. The report quotes the first of each set in alphabetical order.
        if (std::ranges::any_of(values, in_both)) continue;
        lines += fmt::format("{}: {} was \"{}\", and is \"{}\"\n", path, name, *values.begin(),
                             *other->second.begin());
    }
    return lines;
}

// What came or went while somebody looked may be anywhere.
std::string Display::Differences(const Display& later) const {
    std::string lines;
    const auto compare = [&](const Display& here, const Display& there, const char* what) {
        // Reports an object if it was there in each look here, is absent there, and its parent is
        // known there. So a branch that has gone yields one line for its top, not one for each
        // object in it.
        for (const auto& [path, seen] : here.objects)
            if (seen.times == here.looks && !there.objects.contains(path) &&
                there.objects.contains(path.substr(0, path.rfind('/'))))
                lines += path + what;
    };
    compare(*this, later, " has gone\n");
    compare(later, *this, " is new\n");
    for (const auto& [path, seen] : objects) {
        const auto other = later.objects.find(path);
        if (other != later.objects.end() && seen.times == looks && other->second.times == later.looks)
            lines += seen.Differences(other->second, path);
    }
    return lines;
}

}  // namespace slots
