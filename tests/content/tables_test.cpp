// Terms, sounds and names: complete, and each only once. Styles, scenes, receive rows, command rows and the
// sandbox's answers refuse a double themselves, when they are loaded.
#include <gmock/gmock.h>

#include "app/sound_infos.h"
#include "engine/content/terms.h"
#include "engine/data/csv.h"
#include "tests/content/content_files.h"
#include "ui/popup/popup_kind.h"

namespace content {
namespace {

using engine::Terms;

// The digits of the {0} and {1:N0} in a text.
std::set<char> PlacesIn(const std::string& text) {
    // A set keeps a place that is used twice just once and forgets the order, so languages may
    // turn a sentence around: "{1} of {0}" and "{0}, {0} of {1:N0}" both give 0 and 1. One digit
    // is read, so {12} would count as 1.
    std::set<char> places;
    for (size_t at = 0; at + 1 < text.size(); ++at)
        if (text[at] == '{' && std::isdigit(static_cast<unsigned char>(text[at + 1])))
            places.insert(text[at + 1]);
    return places;
}

// What stands in the sources right behind each `call`, up to the `end`; with the file.
std::map<std::string, std::string> ArgumentsOf(std::string_view call, char end) {
    // The argument is the key, so one that stands in several files is reported once, with the last
    // of them in the order of the paths.
    std::map<std::string, std::string> arguments;
    for (const auto& file : FilesBelow("src", ".cpp")) {
        const std::string text = engine::ReadFile(file).value();
        for (size_t at = 0; (at = text.find(call, at)) != text.npos;) {
            at += call.size();
            const size_t stop = text.find(end, at);
            // The end may be followed by " +", as in Term("slot_" + name). Then the literal is
            // just the front of a term that is known at run time, and looking it up would fail
            // wrongly.
            const bool is_put_together = text.compare(stop + 1, 2, " +") == 0;
            if (!is_put_together) arguments[text.substr(at, stop - at)] = file.filename();
        }
    }
    return arguments;
}

TEST(Terms, StandOnceAndInAllLanguages) {
    std::map<std::string, std::string> files;  // by term
    for (const auto& file : FilesBelow("content/terms", ".csv")) {
        const std::string name = file.filename(), text = engine::ReadFile(file).value();
        engine::CsvReader reader(text);
        const std::vector<std::string> header = reader.Next().value().cells;
        // An ASSERT, since the columns below are taken by their place: cells[0] has to be the key
        // and cells[1] the English text.
        ASSERT_THAT(header, testing::ElementsAre("key", "EN", "TC", "SC", "KO", "JP")) << name;
        while (auto row = reader.Next()) {
            std::vector<std::string>& cells = row->cells;
            EXPECT_LE(cells.size(), header.size()) << name << ": " << cells[0];
            // A row with too few cells is filled up with empty ones. So cells[column] stays in
            // range below, and the missing languages are reported there.
            cells.resize(header.size());
            // emplace leaves an entry that is already there as it is, so on a double `first` still
            // names the file that had the term before.
            const auto [first, is_new] = files.emplace(cells[0], name);
            if (!is_new) ADD_FAILURE() << cells[0] << " stands in " << first->second << " and " << name;
            for (size_t column = 1; column < header.size(); ++column) {
                // The English places have to be among those of the translation, not the other way
                // round: "{0} of {1}" against "{1}" fails, a further {2} doesn't. std::includes
                // needs sorted ranges, which sets are. In the English column itself just the check
                // for empty can fail.
                if (cells[column].empty() ||
                    !std::ranges::includes(PlacesIn(cells[column]), PlacesIn(cells[1])))
                    ADD_FAILURE() << name << ": " << cells[0] << " lacks " << header[column]
                                  << ", or one of its {0}";
            }
        }
    }
}

TEST(Terms, ThatTheCodeNamesExist) {
    for (const char* call : {"Terms::Text(\"", "Term(\""}) {
        const auto terms = ArgumentsOf(call, '"');
        // If the call were renamed, nothing would be found and the loop below would pass without
        // checking a term.
        EXPECT_FALSE(terms.empty());
        for (const auto& [term, file] : terms)
            if (!term.empty() && term != "^blank" && !Terms::Find(term))
                ADD_FAILURE() << file << " lacks the term " << term;
    }
}

TEST(Sounds, HaveTheirClipsAndTheCodeNamesNoOthers) {
    const app::SoundInfos sounds = app::SoundInfos::Load();
    for (const auto* table : {&sounds.mBgmDic, &sounds.mEffectDic}) {
        for (const auto& [number, sound] : *table) {
            // ClipName has no ending. Either of the two formats will do.
            const std::string clip = engine::ContentFolder() / "sound" / sound.ClipName;
            if (!std::filesystem::exists(clip + ".ogg") && !std::filesystem::exists(clip + ".wav"))
                ADD_FAILURE() << "The sound " << number << " lacks the clip " << sound.ClipName;
        }
    }
    // atoi reads up to the first character that is no digit, so "12, true" gives 12. A variable or
    // an expression gives 0 and is passed over.
    for (const auto& [argument, file] : ArgumentsOf("PlaySound(", ')')) {
        const int number = std::atoi(argument.c_str());
        if (number > 0 && !sounds.GetEffect(number)) ADD_FAILURE() << file << " lacks the sound " << number;
    }
}

TEST(Layouts, HaveNamesOfTheirOwn) {
    // The flag is part of the key: a phone layout and a PC layout may share a name, two of the
    // same kind may not, in whatever folders they lie.
    std::map<std::pair<bool, std::string>, std::string> files;
    for (const auto& file : FilesBelow("content/layouts", ".xml")) {
        const auto [first, is_new] = files.emplace(std::pair(IsPcLayout(file), file.stem().string()), file);
        EXPECT_TRUE(is_new) << first->second << " and " << file;
    }
}

// Whoever changes how a phone looks shall see where the PC doesn't follow.
TEST(Layouts, OfPhonesNameThoseThatReplaceThem) {
    const auto files = FilesBelow("content/layouts", ".xml");
    std::map<std::string, std::string> of_pc;
    // Keeps the path from "pc/" on, as the note in the phone's layout has to quote it.
    for (const auto& file : files)
        if (IsPcLayout(file)) of_pc[file.filename()] = file.string().substr(file.string().rfind("/pc/") + 1);
    for (const auto& file : files) {
        if (IsPcLayout(file)) continue;
        constexpr std::string_view kNote = "<!-- The PC's pages have ";
        const std::string text = engine::ReadFile(file).value();
        const auto other = of_pc.find(file.filename());
        const std::string note =
            other == of_pc.end() ? "" : fmt::format("{}{} in its place. -->\n", kNote, other->second);
        // This works both ways: a phone layout with a counterpart must begin with exactly this
        // note, and one without must not keep a note from earlier times.
        EXPECT_TRUE(note.empty() ? !text.starts_with(kNote) : text.starts_with(note))
            << file << " should begin with: " << note;
    }
}

TEST(PopupKinds, HaveNumbersOfTheirOwn) {
    std::map<int, std::string> names;
    for (const ui::PopupKind* kind : ui::PopupKind::All()) {
        const auto [first, is_new] = names.emplace(kind->number, kind->name);
        EXPECT_TRUE(is_new) << first->second << " and " << kind->name;
    }
}

}  // namespace
}  // namespace content
