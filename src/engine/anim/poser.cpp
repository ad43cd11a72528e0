/*
 * Ties the targets of an animation set to properties below one object and writes clip values into
 * them. Bind comes first: it fills bones_, which Pose and Reset then index by target number.
 */
#include "engine/anim/poser.h"

#include "engine/base/log.h"

namespace engine {

void Poser::Bind(Object& object, std::shared_ptr<const AnimationSet> set) {
    object_ = object;
    set_ = std::move(set);
    bones_.clear();
    if (!set_) return;
    for (const AnimationSet::Target& target : set_->targets) {
        const Ref<Object> node = target.node.empty() ? Ref<Object>(object) : object.Find(target.node);
        const Property property = node ? Property(*node, target.property) : Property();
        // A missing node still gets its empty entry, since leaving it out would shift the indices
        // of those after it.
        bones_.push_back({property, property.Get()});
    }
}

void Poser::Pose(const Clip& clip, double time) const {
    const auto at = static_cast<float>(time);
    for (const Clip::Track& track : clip.tracks) {
        const Property& property = bones_[track.target].property;
        property.Set(property.IsSwitch() ? track.keys.LastAt(at) : track.keys.At(at));
    }
}

void Poser::Perform(const Clip::Call& call) {
    // insert tells whether the name is new, so a clip that loops doesn't log at each pass.
    if (object_ && !object_->Perform(call.operation, call.argument) && missing_.insert(call.operation).second)
        LogError("{}: nothing here or above has the operation {} that a clip calls", object_->Name(),
                 call.operation);
}

void Poser::Reset(const Clip* but_for) const {
    for (size_t i = 0; i < bones_.size(); ++i) {
        const bool is_set =
            but_for && std::any_of(but_for->tracks.begin(), but_for->tracks.end(),
                                   [i](const Clip::Track& track) { return track.target == i; });
        if (!is_set) bones_[i].property.Set(bones_[i].start);
    }
}

}  // namespace engine
