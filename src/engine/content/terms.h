// The texts that players read, by term and language: content/terms/*.csv says them.
//
//   mTextTitle->SetText(Terms::Text("common_confirm"));
//   Terms::Changed().Add(this, &Screen::OnLocalize);
//
// A file's first line names its columns: "key", then languages by name, in any order. Other columns are
// skipped.
#pragma once
#include <array>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/event.h"

namespace engine {

struct Language {
    std::string_view name;  // as settings and text patterns branch on it
    std::string_view code;
    int forms;  // Chinese characters as its readers write them: the face of the font's file
};

class Terms {
public:
    // Their places are stored and sent: EN, TC, SC, KO, JP.
    static constexpr std::array<Language, 5> kLanguages{
        {{"EN", "en", 0}, {"TC", "zh-TW", 3}, {"SC", "zh-CN", 2}, {"KO", "ko", 1}, {"JP", "ja", 0}}};
    static const Language& Current();
    static size_t CurrentIndex();
    // By name or code. An unknown one changes nothing and answers false.
    static bool SetLanguage(std::string_view name_or_code);

    // What a label shows: the term's text, else its English one, else the term itself. "^blank" shows
    // nothing.
    static std::string Text(std::string_view term);
    // The current language's text alone: nothing when there is no such term, and an empty one when the term
    // has no text.
    static std::optional<std::string> Find(std::string_view term);

    // Adds and replaces terms; the others stay. Broken lines are left out and logged with `source` and their
    // number; then the answer is false.
    static bool Merge(std::string_view csv, std::string_view source);
    static bool MergeFile(const std::filesystem::path& file);

    // After another language was chosen or terms were merged. Labels that show terms follow by themselves.
    static Event<>& Changed();
};

}  // namespace engine
