#pragma once

#include <optional>

#include "tournament/info/pages/info_page.h"

namespace tournament {

// What the player still has at a table that plays without them. It follows the table while it is active.
class AbsentStack : public StreamView {
public:
    void SetTable(packets::int32 tournament, packets::int32 table);
    std::optional<packets::int64> Chips() const { return chips_; }

    void OnCreated() override;
    void OnHidden() override;

private:
    bool Begin() override;
    void Req_End() override;
    void OnPlayers(const studio::QNVariant& bag);

    packets::int32 tournament_ = 0, table_ = 0;
    std::optional<packets::int64> chips_;
    EXPOSE(AbsentStack)
};

}  // namespace tournament
