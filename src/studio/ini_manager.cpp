/*
 * Reads and writes single INI values without keeping anything between calls: each read loads and
 * parses the file again, and each write loads it, changes one key and writes the whole text back.
 * The number versions go through the text versions.
 */
#include "studio/ini_manager.h"

#include "engine/base/files.h"
#include "engine/data/ini.h"
#include "engine/data/numbers.h"

namespace studio {

// A file that can't be read counts as an empty one, which is how WriteValue comes to make a new
// file.
static engine::IniText Read(const std::filesystem::path& file) {
    return engine::IniText(engine::ReadFile(file).value_or(""));
}

std::string IniManager::ReadValue(std::string_view section, std::string_view key, const Path& file) {
    return Read(file).Get(section, key).value_or("");
}

int IniManager::ReadValueToInteger(std::string_view section, std::string_view key, const Path& file) {
    return engine::NumberOr0<int>(ReadValue(section, key, file));
}

float IniManager::ReadValueToFloat(std::string_view section, std::string_view key, const Path& file) {
    return engine::NumberOr0<float>(ReadValue(section, key, file));
}

bool IniManager::WriteValue(std::string_view section, std::string_view key, std::string_view value,
                            const Path& file) {
    engine::IniText text = Read(file);
    text.Set(section, key, value);
    return engine::WriteFile(file, text.Text());
}

bool IniManager::WriteValue(std::string_view section, std::string_view key, int value, const Path& file) {
    // The std::string turns into a string_view, so this calls the text version and not itself.
    return WriteValue(section, key, std::to_string(value), file);
}

bool IniManager::WriteValue(std::string_view section, std::string_view key, float value, const Path& file) {
    return WriteValue(section, key, engine::ShortestText(value), file);
}

}  // namespace studio
