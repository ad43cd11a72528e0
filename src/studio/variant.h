#pragma once

#include <any>
#include <cstdint>
#include <limits>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <typeinfo>
#include <variant>

namespace studio {

// The bag in which popups and signals get their parameters. Keys ignore case. Numbers are kept as text, so
// any number can be read back as any other that its text fits.
//
// Reading a missing key gives the type's "absent" value: kNoInt and so on, or an empty text. Where the keys
// are declared, as those of popups are, asking for any other one is a slip, and the log says so.
class QNVariant {
public:
    // A text, or a number that stands for its text.
    class Key {
    public:
        Key(std::string_view text);
        Key(const char* text) : Key(std::string_view(text)) {}
        Key(const std::string& text) : Key(std::string_view(text)) {}
        Key(int number) : lower_case_(std::to_string(number)) {}
        const std::string& Text() const { return lower_case_; }

    private:
        std::string lower_case_;
    };

    static constexpr int32_t kNoInt = std::numeric_limits<int32_t>::min();
    static constexpr int64_t kNoLong = std::numeric_limits<int64_t>::min();
    static constexpr double kNoDouble = std::numeric_limits<double>::lowest();

    static constexpr const char* kDefaultKey = "__DEFAULTKEY__";

    using Keys = std::set<std::string>;  // in lower case

    QNVariant() = default;
    // With this one value, under kDefaultKey.
    explicit QNVariant(std::string value) { AppendString(kDefaultKey, std::move(value)); }
    explicit QNVariant(int32_t value) { AppendInt(kDefaultKey, value); }
    explicit QNVariant(int64_t value) { AppendLong(kDefaultKey, value); }
    explicit QNVariant(double value) { AppendDouble(kDefaultKey, value); }

    QNVariant& AppendString(const Key& key, std::string value);
    QNVariant& AppendInt(const Key& key, int32_t value) { return AppendLong(key, value); }
    QNVariant& AppendLong(const Key& key, int64_t value);
    QNVariant& AppendDouble(const Key& key, double value);
    // Kept as it is, and read back by its exact type only.
    template <class T>
    QNVariant& AppendObject(const Key& key, T value) {
        entries_[key.Text()] = std::any(std::move(value));
        return *this;
    }

    std::string GetString(const Key& key = kDefaultKey) const;
    int32_t GetInt(const Key& key = kDefaultKey) const;
    int64_t GetLong(const Key& key = kDefaultKey) const;
    double GetDouble(const Key& key = kDefaultKey) const;
    // Nothing when the key is absent or holds something else. The latter is an error where keys are declared.
    template <class T>
    const T* GetObject(const Key& key) const {
        return std::any_cast<T>(FindObject(key, typeid(T)));
    }
    // For flags, which travel as objects.
    bool GetFlag(const Key& key, bool absent = false) const {
        const bool* flag = GetObject<bool>(key);
        return flag ? *flag : absent;
    }

    bool IsExistKey(const Key& key) const { return Find(key) != nullptr; }
    // All that may be asked for. They outlive the bag.
    void Declare(const Keys& keys) { declared_ = &keys; }
    void RemoveAt(const Key& key) { entries_.erase(key.Text()); }
    void ClearAll() { entries_.clear(); }
    size_t Count() const { return entries_.size(); }

    // What is in it, line by line. Objects show their type only.
    std::string MakeLog(const std::string& gap = {}) const;
    void Dump() const;  // into the test log

    std::string LogName = "unkonwn";

private:
    using Entry = std::variant<std::string, std::any>;

    const Entry* Find(const Key& key) const;  // each read goes through here
    const std::any* FindObject(const Key& key, const std::type_info& type) const;
    template <class Number>
    Number Read(const Key& key, Number absent) const;
    void AppendEntries(std::string& log, const std::string& gap) const;

    std::map<std::string, Entry> entries_;
    const Keys* declared_ = nullptr;
};

}  // namespace studio
