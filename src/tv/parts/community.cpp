/*
 * Keeps a like toggle and two numbers in step with a shared record, which a press changes at once,
 * before the request goes out.
 */
#include "tv/parts/community.h"

namespace tv {

void Community::OnCreated() { _likeToggle->Changed.Add(this, &Community::OnLike); }

void Community::Show(Counts counts, std::function<void()> like) {
    counts_ = std::move(counts);
    like_ = std::move(like);
    Follow();
}

void Community::Follow() {
    if (!counts_.likes) return;
    // Silent, or following the record would count as a press.
    _likeToggle->SetSilent(*counts_.my_like == 1);
    _likeValue->SetNumber(*counts_.likes);
    if (counts_.replies) _replyValue->SetNumber(*counts_.replies);
}

void Community::OnLike(bool on) {
    if (!counts_.likes) return;
    *counts_.my_like = on;
    *counts_.likes += on ? 1 : -1;
    Follow();
    like_();
}

}  // namespace tv
