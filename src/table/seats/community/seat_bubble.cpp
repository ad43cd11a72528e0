/*
 * Moves a bubble between its seat and the table's bubble layer. PopUp hangs it into the layer,
 * shifts its body inside the edges and lets it grow; Shrink reverses that and puts it back under
 * home_ once the body has vanished.
 */
#include "table/seats/community/seat_bubble.h"

#include "engine/anim/tween.h"
#include "engine/ui/container.h"
#include "table/screen/table_lookups.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;

// A bubble is centred on its seat, at `x`, unless that would cut it off at a side.
static void KeepInside(Object& body, float x, const Rect& area) {
    constexpr float kMargin = 8;
    const float half = WantedSize(body).x / 2 + kMargin;
    // In an area from 0 to 400, a body 184 wide has a half of 100 with its margin. A seat at 30
    // then gets its middle at 100, so the body moves 70 to the right.
    const float middle = std::max(area.x + half, std::min(x, area.x + area.w - half));
    body.SetAnchoredPosition({middle - x, 0});
}

void SeatBubble::SetHome(Ref<Object> anchor) {
    if (!anchor) return;
    home_ = anchor;
    // While the bubble is up, the new home is only noted, and the end of Shrink takes it there.
    if (!IsUp()) PutAt(GetObject(), home_);
}

void SeatBubble::PopUp(double seconds) {
    if (!_body) return;
    // This has to come before SetParent, after which the parent would be the layer and no longer
    // the seat.
    if (!home_) home_ = GetObject().Parent();
    if (const Ref<Object> layer = TableCommonFuction::GetTransformCommunityGroup(mGCKey)) {
        GetObject().SetParent(*layer);
        GetObject().SetAsLast();
        KeepInside(*_body, GetObject().LocalPosition().x, layer->Area());
    }
    _body->SetScale(0);
    _body->SetActive(true);
    Animate(*_body, Tween::Scale(1), {.seconds = seconds, .ease = Ease::OutBack});
}

void SeatBubble::Shrink(double seconds) {
    if (!IsUp()) return;
    const auto goHome = [this] {
        _body->SetActive(false);
        PutAt(GetObject(), home_);
    };
    Animate(*_body, Tween::Scale(0), {.seconds = seconds, .ease = Ease::InBack, .done = goHome});
}

}  // namespace table
