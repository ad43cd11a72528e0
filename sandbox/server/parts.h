#pragma once

#include <map>
#include <memory>
#include <typeindex>

namespace sandbox {

// What features keep at a user or at the server, by its type. Made when it is first asked for, so that a new
// feature needs no line in anybody else's class:
//
//     struct Inbox { std::vector<Letter> letters; };
//     user.parts.Get<Inbox>().letters.push_back(...);
class Parts {
public:
    template <class Part>
    Part& Get() {
        std::shared_ptr<void>& part = parts_[typeid(Part)];
        if (!part) part = std::make_shared<Part>();
        return *static_cast<Part*>(part.get());
    }

private:
    std::map<std::type_index, std::shared_ptr<void>> parts_;
};

}  // namespace sandbox
