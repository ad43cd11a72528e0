#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace studio {

// Single values of INI files. A value that is empty counts as absent; absent numbers read as 0.
class IniManager {
public:
    using Path = std::filesystem::path;

    static bool IsVaildKey(std::string_view section, std::string_view key, const Path& file) {
        return !ReadValue(section, key, file).empty();
    }
    static std::string ReadValue(std::string_view section, std::string_view key, const Path& file);
    static int ReadValueToInteger(std::string_view section, std::string_view key, const Path& file);
    static float ReadValueToFloat(std::string_view section, std::string_view key, const Path& file);

    // Makes the file, the section and the key where they are missing. False if the file can't be written.
    static bool WriteValue(std::string_view section, std::string_view key, std::string_view value,
                           const Path& file);
    static bool WriteValue(std::string_view section, std::string_view key, int value, const Path& file);
    static bool WriteValue(std::string_view section, std::string_view key, float value, const Path& file);
};

}  // namespace studio
