#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine {

class ListView;

// The rows of one list: made from templates, asked for by index, parked when they leave.
class RowSource {
public:
    using Provider = std::function<Ref<Object>(ListView& list, int index)>;

    explicit RowSource(ListView& list) : list_(list) {}

    void Start(Provider provider, Object& content);
    bool Started() const { return provider_ != nullptr; }

    // The row of that index. `before` is the one that it had: taken again for the same template, without
    // being hidden, or else parked.
    Ref<Object> Ask(int index, Ref<Object> before);
    int Calls() const { return calls_; }
    // For the provider.
    Ref<Object> NewRow(std::string_view name, std::optional<int64_t> item);
    void Park(const Ref<Object>& row);

private:
    Ref<Object> TakeRow(const std::string& name);
    Ref<Object> MakeRow(const std::string& name);

    ListView& list_;
    std::shared_ptr<const Provider> provider_;
    int calls_ = 0;
    Ref<Object> content_;
    std::map<std::string, std::vector<Ref<Object>>> parked_;  // by template

    bool asking_ = false;
    int index_ = 0;
    Ref<Object> before_;
    std::vector<Ref<Object>> taken_;
};

}  // namespace engine
