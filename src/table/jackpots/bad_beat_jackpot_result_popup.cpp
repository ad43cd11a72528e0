// Who has got what of a bad-beat jackpot.
#include "app/game_kind.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/layout.h"
#include "net/packets/game/jackpots.h"
#include "table/jackpots/jackpot_player.h"
#include "table/model/currency.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"
#include "ui/popup/popup_class.h"

namespace table {

using BadBeatResults = std::vector<packets::BAD_BEAT_JACKPOT_RESULT_DATA>;

// The players who have got the same share, and its amount.
class BadBeatShare : public engine::Component {
public:
    // Walks the results in order and fills tiles with those of this share's type until `most` is
    // reached; further matches are passed over. With most = 2 and three matches, tiles 0 and 1 are
    // filled, and those from 2 on, if there are some, are hidden.
    void Show(const BadBeatResults& results, int64 gcKey) {
        size_t count = 0;
        for (const auto& result : results)
            if (result.bbj_reward_type == rewardType && count < size_t(most))
                Fill(Tile(count++), result, gcKey);
        for (size_t i = count; i < _players->ChildCount(); ++i) _players->Child(i).SetActive(false);
        _goAmount->SetActive(count > 0);
        _textNobody->GetObject().SetActive(count == 0);
    }

private:
    JackpotPlayer& Tile(size_t index) {
        // Tiles are built when first needed and kept for later use. This relies on indexes that
        // rise one by one from 0, as Show hands them out: a leap past the child count would build
        // nothing.
        if (index == _players->ChildCount()) engine::Layouts::Build(tile, *_players);
        return *_players->Child(index).Get<JackpotPlayer>();
    }

    void Fill(JackpotPlayer& player, const packets::BAD_BEAT_JACKPOT_RESULT_DATA& result, int64 gcKey) {
        constexpr size_t kHand = 5;
        player.Set(result.nickname, result.user_label, {});
        player.SetAvatar(result.img_name);
        // Five cards or none: a longer list is cut, and a shorter one gives an empty span, so
        // nothing is read past its end.
        player.SetCards({result.card_num.data(), result.card_num.size() < kHand ? 0 : kHand}, gcKey);
        const Currency currency(app::IsTableCurrencyPokerChip(result.si_no) ? MoneyType::Poker_Chip
                                                                            : MoneyType::Gold);
        currency.SetIcon(_imageCurrency);
        // Written anew for each tile, so the last player's prize is what stays. That holds for the
        // group because its players have the same share.
        _textAmount->Set(engine::FillText("{0:#,###}", result.prize / currency.Unit()));
    }

    engine::Ref<engine::Object> _players, _goAmount;
    engine::Ref<engine::Text> _textAmount, _textNobody;
    engine::Ref<engine::Image> _imageCurrency;
    int rewardType = 0;  // 1 lost the hand, 2 won it, 3 sat at the table
    int most = 1;
    std::string tile;  // the layout of one player
    EXPOSE(BadBeatShare, _players, _goAmount, _textAmount, _textNobody, _imageCurrency, rewardType, most,
           tile)
};

class BadBeatJackpotResultPopup : public TablePopupBase {
    bool Fill() override {
        const auto results = Boxed<BadBeatResults>("result_list");
        // Each share gets the whole list and picks out its entries by rewardType.
        for (const auto& share : _shares) share->Show(results, mGCKey);
        return true;
    }
    void OnClickConfirmButton() { ClosePopup(); }

    std::vector<engine::Ref<BadBeatShare>> _shares;
    EXPOSE(BadBeatJackpotResultPopup, _shares, OnClickConfirmButton)
};

static const ui::PopupClass<BadBeatJackpotResultPopup> bad_beat_jackpot_result_popup_row(
    ui::PopupType::BadBeatJackpotResultPopup);

}  // namespace table
