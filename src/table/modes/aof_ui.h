#pragma once

#include <bitset>

#include "engine/anim/animation_controller.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "net/packets/game/records.h"
#include "studio/signal.h"
#include "table/cards/bingo_card.h"
#include "ui/widgets/texts/text_counter.h"

namespace table {

// The jackpot and the bingo board of an all-in-or-fold table. Heads-up tables have neither. Cells count row
// by row; one that the board doesn't have is ignored.
class AofUI : public engine::Component {
public:
    void Show(bool isShow, packets::_e_si_no siNumber, int optionNumber, int64 gcKey, bool isDisableBingo);
    void InitBingoBoard();
    void SetJackPot(int64 jackpot);
    void SetBingoPrize(int64 prize, packets::_e_si_no siNumber);

    // count: the tries that are left. resetCount: the hands until a new board may be asked for.
    void SetBingoCard(const std::vector<packets::_s_bingo_board_config>& list, int count, int resetCount,
                      bool isBackEffect);
    void SetBingo();     // stamps the hits
    void SetBingoEff();  // a wave runs along each full line
    bool IsBingo() const;
    bool CheckLine(int a, int b, int c, int d) const;
    // On from when the server has agreed to a new board until that arrives.
    void SetResetFlag(bool isOn) { mIsReset = isOn; }

    void PlayAnimationHit(int index);
    void PlayAnimationNoHit(int index);
    void PlayAnimationBingo(int index);
    void SetHighlight(int index, bool isOn);
    void DisableAllHighlight();
    void DisableAllBingo();
    void PlayAnimationBingoPanOpen();
    void PlayAnimationBingoPanshuffle();
    void PlayAnimationBingoPanClose();
    void PlayAnimationBingoEffect(int64 prize);

    void Click_ResetBtn();
    void OnResetRefused();  // or unanswered
    void OnCreated() override;

private:
    static constexpr size_t kCells = 16;

    bool IsCell(int index) const { return !mIsDisableBingo && size_t(index) < kCells; }
    bool IsLive(int index) const { return IsCell(index) && mIsOpenBingo && !mIsReset; }
    MoneyType Money() const;
    void Open(const char* clip);
    void UpdateResetButton();
    void OnConfirmSend(int button);
    void OnUpdateQuillpotPrize(const studio::QNVariant& vParam);
    engine::Routine CorLineEffect(int first, int step);
    engine::Routine CorCelebrate(int64 prize);

    engine::Ref<engine::Text> _textBingoPrize, _textCount;
    std::vector<engine::Ref<BingoCard>> _bingoCardList;
    engine::Ref<engine::AnimationController> _bingopan, _anieffect;
    std::vector<engine::Ref<engine::Image>> _img_icon;  // of the currency
    engine::Ref<ui::TextCounter> textCounter_jackpotPrize, textCounter_bingoPrize;
    engine::Ref<engine::Object> _objNone_jackpotPrize, _objDisable;
    engine::Ref<engine::Button> _btnreset;

    int64 mGCKey = 0;
    int32 mGameOptionNumber = 0;
    packets::_e_si_no mSiNumber = packets::_e_si_no::HO_AOF;
    int32 mResetCount = -1;
    int32 mRemainCount = -1;
    bool mIsOpenBingo = false;
    bool mIsReset = false;
    bool mIsDisableBingo = false;
    std::bitset<kCells> hits_;
    engine::RoutineSlot celebration_;
    EXPOSE(AofUI, _textBingoPrize, _textCount, _bingoCardList, _bingopan, _anieffect, _img_icon,
           textCounter_jackpotPrize, textCounter_bingoPrize, _objNone_jackpotPrize, _objDisable, _btnreset,
           Click_ResetBtn)
};

}  // namespace table
