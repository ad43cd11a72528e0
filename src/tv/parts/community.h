#pragma once

#include <functional>

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "tv/model/video_kind.h"

namespace tv {

// The likes of a video or reply, with the player's own, and the number of its replies. It always shows what
// the record says, whoever changed it.
class Community : public engine::Component {
public:
    // `like` sends the request, once for each press: liking and taking it back is the same one.
    void Show(Counts counts, std::function<void()> like);
    void OnCreated() override;
    void OnFrame() override { Follow(); }

private:
    void Follow();
    void OnLike(bool on);

    engine::Ref<engine::Toggle> _likeToggle;
    engine::Ref<engine::Text> _likeValue, _replyValue;
    Counts counts_;
    std::function<void()> like_;
    EXPOSE(Community, _likeToggle, _likeValue, _replyValue)
};

}  // namespace tv
