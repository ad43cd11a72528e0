#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace table {

// The player's place in the tournament; for one who watches, how many still play.
class TounamentRankingButton : public engine::Button {
public:
    void Show(bool isShow, bool isBounty);
    void SetBg(bool isObserve);
    void UpdateRanking(int myRank, int remainCount, int entryCount, bool isMoneyIn, bool isObserve);
    void OnLocalize();

private:
    engine::Ref<engine::Image> _imgIconPlay, _imgIconObserve, _goMoneyIn;
    engine::Ref<engine::Text> _txtRank, _txtRankCount;
    bool mIsBounty = false;
    bool mIsObserve = false;
    EXPOSE(TounamentRankingButton, _imgIconPlay, _imgIconObserve, _goMoneyIn, _txtRank, _txtRankCount)
};

}  // namespace table
