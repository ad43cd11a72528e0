#pragma once

#include <map>

namespace studio {

// Two keys to a value. The first level makes its dictionaries when asked for them.
template <class Key1, class Key2, class Value>
class MultiKeyDictionary : public std::map<Key1, std::map<Key2, Value>> {
public:
    bool ContainsKey(const Key1& key1, const Key2& key2) const {
        const auto inner = this->find(key1);
        return inner != this->end() && inner->second.contains(key2);
    }
};

}  // namespace studio
