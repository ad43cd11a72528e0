/*
 * A bag of named values, each held either as text or as an object in a std::any. Numbers are
 * stored as text and parsed when read, so one appended as a long can be read as an int if it fits.
 * Reads don't throw on a missing key or a wrong type: they log where that is a mistake and answer
 * with an empty or absent value.
 */
#include "studio/variant.h"

#include <fmt/format.h>

#include "engine/base/log.h"
#include "engine/core/expose.h"
#include "engine/data/numbers.h"
#include "studio/debug.h"

namespace studio {

// Only A to Z are changed, whatever the locale: "signalName" and "SIGNALNAME" are one key, while
// letters outside ASCII stay as they are.
QNVariant::Key::Key(std::string_view text) : lower_case_(text) {
    for (char& c : lower_case_)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
}

QNVariant& QNVariant::AppendString(const Key& key, std::string value) {
    // A key used again loses its former value, also when that was an object.
    entries_[key.Text()] = std::move(value);
    return *this;
}

QNVariant& QNVariant::AppendLong(const Key& key, int64_t value) {
    return AppendString(key, std::to_string(value));
}

// The shortest text that reads back as the same number.
QNVariant& QNVariant::AppendDouble(const Key& key, double value) {
    return AppendString(key, fmt::format("{}", value));
}

const QNVariant::Entry* QNVariant::Find(const Key& key) const {
    const auto entry = entries_.find(key.Text());
    if (entry != entries_.end()) return &entry->second;
    // A declared key that is merely missing stays silent, and so does every key when no
    // declaration is set.
    if (declared_ && !declared_->contains(key.Text()))
        engine::LogError("{} of {} is read, but nobody declares it", key.Text(), LogName);
    return nullptr;
}

const std::any* QNVariant::FindObject(const Key& key, const std::type_info& type) const {
    const Entry* entry = Find(key);
    if (!entry) return nullptr;
    const std::any* object = std::get_if<std::any>(entry);
    // The type must be exactly the stored one; an object kept as a derived class isn't found under
    // its base.
    if (object && object->type() == type) return object;
    // One signal may tell several kinds of news under one key.
    if (declared_) engine::LogError("{} of {} is no {}", key.Text(), LogName, engine::ShortName(type));
    return nullptr;
}

std::string QNVariant::GetString(const Key& key) const {
    const Entry* entry = Find(key);
    if (!entry) return {};
    const std::string* text = std::get_if<std::string>(entry);
    if (!text) engine::LogError("{} of {} is no text", key.Text(), LogName);
    return text ? *text : "";
}

template <class Number>
Number QNVariant::Read(const Key& key, Number absent) const {
    // A missing key gives the absent value without a complaint; text that is there but doesn't
    // parse gives the same value and an error.
    if (!IsExistKey(key)) return absent;
    const std::string text = GetString(key);
    const std::optional<Number> number = engine::ReadNumber<Number>(text);
    if (!number) engine::LogError("{} of {} is no such number: \"{}\"", key.Text(), LogName, text);
    return number.value_or(absent);
}

int32_t QNVariant::GetInt(const Key& key) const { return Read(key, kNoInt); }
int64_t QNVariant::GetLong(const Key& key) const { return Read(key, kNoLong); }
double QNVariant::GetDouble(const Key& key) const { return Read(key, kNoDouble); }

std::string QNVariant::MakeLog(const std::string& gap) const {
    std::string log = fmt::format("{}Show memory dump QNVariant({})\n", gap, LogName);
    AppendEntries(log, gap);
    return log;
}

void QNVariant::Dump() const { QNDebug::Log("QNVariant", "Dump - {}", MakeLog()); }

void QNVariant::AppendEntries(std::string& log, const std::string& gap) const {
    log += gap + "{\n";
    for (const auto& [key, value] : entries_) {
        if (const std::string* text = std::get_if<std::string>(&value)) {
            log += fmt::format("{}    [{}] : {}\n", gap, key, *text);
            continue;
        }
        const std::any& object = std::get<std::any>(value);
        // Only a bag stored by value is opened up; a pointer to one is listed by its type name
        // like other objects.
        const QNVariant* nested = std::any_cast<QNVariant>(&object);
        if (!nested) {
            log += fmt::format("{}    [{}] : {}\n", gap, key, engine::ShortName(object.type()));
            continue;
        }
        log += fmt::format("{}    [{}] : QNVariant({})\n", gap, key, nested->LogName);
        // Each level goes four spaces deeper: with no gap outside, the inner braces stand at 4 and
        // the inner entries at 8.
        nested->AppendEntries(log, gap + "    ");
    }
    log += gap + "}\n";
}

}  // namespace studio
