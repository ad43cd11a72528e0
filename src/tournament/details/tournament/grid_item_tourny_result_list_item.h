#pragma once

#include "engine/ui/image.h"
#include "tournament/info/rows/info_rows.h"

namespace tournament {

// A place in a finished tournament. The first three have a medal instead of their number.
class gridItem_Tourny_ResultListItem : public engine::Component {
public:
    void Set(int32 rank_, std::string_view nickName_, int64 prize_);

private:
    engine::Ref<engine::Image> _imageRank;
    engine::Ref<engine::Text> _textRank, _textNickName, _textPrize;
    EXPOSE(gridItem_Tourny_ResultListItem, _imageRank, _textRank, _textNickName, _textPrize)
};

}  // namespace tournament
