#pragma once

#include <vector>

#include "ui/widgets/buttons/hash_tag.h"

namespace social {

// A row of tags, of which one is chosen: the first stands for all, and comes back when the player takes
// another one off.
//
//     <TagChoice name="_tags" class="Row"> <InboxTag name="_tags"/> <InboxTag name="_tags"/> </TagChoice>
class TagChoice : public engine::Component {
public:
    void SetTags(std::vector<std::string> terms);  // chooses the first
    int Chosen() const { return chosen_; }
    engine::Event<int> Changed;

private:
    void Choose(int tag);

    std::vector<engine::Ref<ui::TagToggle>> _tags;
    int chosen_ = 0;
    EXPOSE(TagChoice, _tags)
};

}  // namespace social
