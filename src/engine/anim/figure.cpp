/*
 * Plays clips on numbered tracks, each with its own playhead and a queue of what comes next, and
 * tells listeners of starts, ends and calls. SetUp binds the set, which the clips and skins need.
 * In a frame OnPose first advances the tracks and collects their news, then poses, and only then
 * tells it, so that listeners may change the tracks. Skins and attachments go another way: they
 * write settings of nodes as the set's looks describe.
 */
#include "engine/anim/figure.h"

#include "engine/core/world.h"

namespace engine {

void Figure::OnCreated() {
    if (!IsSetUp()) SetUp();
}

void Figure::SetUp(std::string animations) {
    animations_ = std::move(animations);
    SetUp();
}

void Figure::SetUp() {
    // The playheads point into clips of the old set, so they go before another is bound.
    if (IsSetUp()) ClearTracks();
    poser_.Bind(GetObject(), AnimationSet::Find(animations_));
    if (!clip_.empty()) SetClip(0, clip_, loop_);
}

// --- Clips

void Figure::Play(const std::string& clip, bool loop) {
    if (IsSetUp()) {
        if (!HasClip(clip)) return;
        ClearTracks();
        SetClip(0, clip, loop);
    } else if (!clip.empty()) {
        // Before the set-up the wish is only kept; SetUp starts it on track 0.
        clip_ = clip;
        loop_ = loop;
    }
}

void Figure::ShowLastFrame(const std::string& name, bool force) {
    const std::string clip = name.empty() ? clip_ : name;
    // Showing the clip that is already current does nothing unless forced, even if it is still
    // running.
    if (!HasClip(clip) || (CurrentClip() == clip && !force)) return;
    ClearTracks();
    Begin(0, clip, false, true);
}

void Figure::SetClip(int track, const std::string& clip, bool loop) {
    if (!HasClip(clip)) return;
    // Leaving also drops whatever was queued on this track.
    Leave(track);
    Begin(track, clip, loop);
}

void Figure::AddClip(int track, const std::string& clip, bool loop, double delay) {
    if (!HasClip(clip)) return;
    // The delay counts only behind another clip; on a free track the clip starts at once.
    if (tracks_.contains(track))
        tracks_[track].queue.push_back({clip, loop, delay});
    else
        Begin(track, clip, loop);
}

void Figure::Begin(int index, const std::string& clip, bool loop, bool at_end) {
    Track& track = tracks_[index];
    // There is no test for null here: callers have checked the name with HasClip, for queued clips
    // when they were added.
    const Clip& found = *poser_.Set().FindClip(clip);
    track.head.Start(found, at_end ? found.length : 0, loop);
    track.frozen = at_end;
    // The reset takes back what the former clip did, and posing all tracks then restores what the
    // others show.
    poser_.Reset();
    Pose();
    Started.Raise(index, found.name);
}

void Figure::BeginQueued(int index) {
    const auto track = tracks_.find(index);
    // Asked again because this runs as news, and a listener told earlier may have cleared the
    // track.
    if (track == tracks_.end() || track->second.queue.empty()) return;
    // Taken out first, since Leave erases the track together with its queue. The new track thus
    // also starts its wait from nothing.
    std::deque<Queued> queue = std::move(track->second.queue);
    const Queued next = std::move(queue.front());
    queue.pop_front();
    Leave(index);
    tracks_[index].queue = std::move(queue);
    Begin(index, next.clip, next.loop);
}

void Figure::Leave(int index) {
    const auto track = tracks_.find(index);
    if (track == tracks_.end()) return;
    // Name and completeness are read before the track is erased, and the events come after it, so
    // listeners find the track free. A loop that ran through once does not count as interrupted.
    const std::string clip = CurrentClip(index);
    const bool interrupted = !Complete(index);
    tracks_.erase(track);
    if (interrupted) Interrupted.Raise(index, clip);
    Ended.Raise(index, clip);
}

void Figure::ClearTrack(int track) {
    Leave(track);
    if (!IsSetUp()) return;
    poser_.Reset();
    Pose();
}

void Figure::ClearTracks() {
    while (!tracks_.empty()) Leave(tracks_.begin()->first);
    if (IsSetUp()) poser_.Reset();
}

void Figure::Pose() const {
    for (const auto& [index, track] : tracks_) poser_.Pose(track.head);
}

void Figure::OnPose() {
    const double seconds = World::Get().clock.GameStep() * speed_;
    if (seconds <= 0) return;
    News news;
    bool moves = false;
    for (auto& [index, track] : tracks_) {
        if (track.frozen) continue;
        // Asked before advancing, so the frame in which a clip reaches its end is still posed.
        moves |= !track.head.Over();
        Advance(index, track, seconds, news);
    }
    if (moves) Pose();
    for (const auto& tell : news) tell();
}

void Figure::Advance(int index, Track& track, double seconds, News& news) {
    Playhead& head = track.head;
    const int passes = static_cast<int>(head.Progress());
    // Counts only frames that begin after the first full pass. With a clip of 1 second, steps of
    // 0.25 and a delay of 0.5, the fourth frame ends the clip and the sixth starts the next one.
    if (passes > 0) track.since_end += seconds;
    head.Advance(seconds, [&](const Clip::Call& call) {
        // The call is copied, as it is told only after all tracks have moved.
        news.push_back([this, call] {
            Called.Raise(call.operation, call.argument);
            GetObject().Perform(call.operation, call.argument);
        });
        return true;
    });
    // A long frame may hold several passes of a loop, and each is told on its own.
    for (int pass = passes; pass < static_cast<int>(head.Progress()); ++pass)
        news.push_back([this, index, clip = head.Current().name] { Completed.Raise(index, clip); });
    if (!track.queue.empty() && head.Progress() >= 1 && track.since_end >= track.queue.front().delay)
        news.push_back([this, index] { BeginQueued(index); });
}

const Playhead* Figure::Head(int track) const {
    const auto found = tracks_.find(track);
    return found == tracks_.end() ? nullptr : &found->second.head;
}

bool Figure::HasClip(std::string_view clip) const { return IsSetUp() && poser_.Set().FindClip(clip); }

const std::string& Figure::CurrentClip(int track) const {
    static const std::string none;
    const Playhead* head = Head(track);
    return head ? head->Current().name : none;
}

double Figure::ClipTime(int track) const {
    const Playhead* head = Head(track);
    return head ? head->Time() : 0;
}

double Figure::ClipLength(int track) const {
    const Playhead* head = Head(track);
    return head ? head->Current().length : 0;
}

bool Figure::Complete(int track) const {
    const Playhead* head = Head(track);
    // A missing track is not complete.
    return head && (head->Over() || head->Progress() >= 1);
}

// --- Skins

void Figure::SetSkin(const std::string& skin) {
    if (!IsSetUp() || skin.empty()) return;
    skin_ = skin;
    // Looks without slots belong to the skin; those with slots change through SetAttachment.
    for (const AnimationSet::Look& look : poser_.Set().looks)
        if (look.slots.empty()) Show(look, skin);
}

bool Figure::HasSlot(std::string_view slot) const {
    if (!IsSetUp()) return false;
    const auto& looks = poser_.Set().looks;
    return std::any_of(looks.begin(), looks.end(), [&](const AnimationSet::Look& look) {
        return std::find(look.slots.begin(), look.slots.end(), slot) != look.slots.end();
    });
}

void Figure::SetAttachment(std::string_view slot, std::string_view attachment) {
    if (!IsSetUp()) return;
    for (const AnimationSet::Look& look : poser_.Set().looks)
        if (std::find(look.slots.begin(), look.slots.end(), slot) != look.slots.end()) Show(look, attachment);
}

void Figure::Show(const AnimationSet::Look& look, std::string_view name) {
    const size_t star = std::min(look.like.find('*'), look.like.size());
    const std::string_view before = std::string_view(look.like).substr(0, star);
    if (!name.starts_with(before)) return;
    std::string text = look.to;
    if (const size_t place = text.find('*'); place != text.npos)
        text.replace(place, 1, name.substr(before.size()));
    // A look that names no node means the figure's own object; a node that is not found is passed
    // over.
    const Ref<Object> node = look.node.empty() ? Ref<Object>(GetObject()) : GetObject().Find(look.node);
    if (node) SetTextSetting(*node, look.setting, text);
}

}  // namespace engine
