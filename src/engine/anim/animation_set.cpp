#include "engine/anim/animation_set.h"

#include "engine/anim/animation_reader.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace engine {
namespace {

using Sets = std::map<std::string, std::shared_ptr<const AnimationSet>>;
Sets& Known() {
    static Sets known;
    return known;
}

}  // namespace

std::shared_ptr<const AnimationSet> AnimationSet::Find(const std::string& name) {
    if (name.empty()) return nullptr;
    if (const auto known = Known().find(name); known != Known().end()) return known->second;
    const std::string file = "animations/" + name + ".xml";
    const std::optional<std::string> xml = ReadFile(ContentFolder() / file);
    if (!xml) LogError("There are no {}", file);
    return Known()[name] = xml ? Parse(*xml, file) : nullptr;
}

std::shared_ptr<const AnimationSet> AnimationSet::Parse(const std::string& xml, const std::string& file) {
    return AnimationReader(xml, file).Read();
}

void AnimationSet::Add(const std::string& name, std::shared_ptr<const AnimationSet> set) {
    Known()[name] = std::move(set);
}

std::vector<std::string> AnimationSet::OperationsOf(const std::string& name) {
    std::vector<std::string> operations;
    if (const auto set = Find(name))
        for (const auto& clip : set->clips)
            for (const Clip::Call& call : clip->calls) operations.push_back(call.operation);
    return operations;
}

const Clip* AnimationSet::FindClip(std::string_view name) const {
    const auto clip = std::find_if(clips.begin(), clips.end(), [&](auto& c) { return c->name == name; });
    return clip == clips.end() ? nullptr : clip->get();
}

const AnimationSet::State* AnimationSet::FindState(std::string_view name) const {
    const auto state = std::find_if(states.begin(), states.end(), [&](auto& s) { return s.name == name; });
    return state == states.end() ? nullptr : &*state;
}

}  // namespace engine
