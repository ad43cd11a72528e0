// Values on their way between two processes of the same test program.
#pragma once

#include <cstring>
#include <map>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace harness {

// Is either filled or emptied. So one function Carry(Parcel&, T&) says for both what travels of a type.
class Parcel {
public:
    Parcel() = default;
    explicit Parcel(std::string bytes) : bytes_(std::move(bytes)), filling_(false) {}

    // The fold runs from left to right, so values are taken out in the order in which they were
    // put in.
    template <class... T>
    void operator()(T&... values) {
        (Carry(*this, values), ...);
    }
    template <class T>
    T Take() {
        T value{};
        Carry(*this, value);
        return value;
    }

    void Bytes(void* place, size_t count) {
        // The data() of an empty list may be null, which memcpy must not get even for zero bytes.
        if (count == 0) return;
        if (filling_) return void(bytes_.append(static_cast<const char*>(place), count));
        // The exchange yields the old position and moves taken_ past the bytes. The reader has to
        // take the same sizes in the same order as the writer put them in.
        std::memcpy(place, bytes_.data() + std::exchange(taken_, taken_ + count), count);
    }
    // Of a list: answers how many elements travel.
    size_t Count(size_t count) {
        // While filling, this writes the given count. While emptying, it overwrites it with the
        // one that was written, so callers must go on with the returned value.
        Bytes(&count, sizeof count);
        return count;
    }
    bool IsFilling() const { return filling_; }
    const std::string& Content() const { return bytes_; }

private:
    std::string bytes_;
    bool filling_ = true;
    size_t taken_ = 0;
};

template <class T>
requires std::is_trivially_copyable_v<T>
void Carry(Parcel& parcel, T& value) {
    // Other trivially copyable values go as raw bytes, padding included. That works because both
    // sides are the same program and share one layout.
    static_assert(!std::is_pointer_v<T>, "an address means nothing in another process");
    parcel.Bytes(&value, sizeof value);
}

inline void Carry(Parcel& parcel, std::string& text) {
    // While filling, Count returns the present size and the resize changes nothing. While
    // emptying, it makes room before the bytes are copied. "abc" travels as a size_t of 3 and
    // three bytes.
    text.resize(parcel.Count(text.size()));
    parcel.Bytes(text.data(), text.size());
}

template <class A, class B>
void Carry(Parcel& parcel, std::pair<A, B>& pair) {
    parcel(pair.first, pair.second);
}

template <class T>
void Carry(Parcel& parcel, std::vector<T>& list) {
    list.resize(parcel.Count(list.size()));
    if constexpr (std::is_trivially_copyable_v<T>)
        parcel.Bytes(list.data(), list.size() * sizeof(T));
    else
        for (T& element : list) parcel(element);
}

template <class Key, class T>
void Carry(Parcel& parcel, std::map<Key, T>& map) {
    size_t count = parcel.Count(map.size());
    if (parcel.IsFilling()) {
        // Carry wants a reference that it may change, but while filling it only reads, so the key
        // stays as it is.
        for (auto& [key, value] : map) parcel(const_cast<Key&>(key), value);
        return;
    }
    // The key is taken while the argument is worked out, thus before its value, as they were
    // written.
    for (map.clear(); count > 0; --count) parcel(map[parcel.Take<Key>()]);
}

}  // namespace harness
