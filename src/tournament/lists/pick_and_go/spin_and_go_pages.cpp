/*
 * Runs the phone's page where a buy-in is picked and registered for, and the page of the player's
 * games beside it. Each new list refills a fixed set of buttons, and then restores the player's
 * pick or takes the recommended one. Every pick ends in OnSelect, which keeps buy-in, option
 * number and register button in step. A tap goes through OnChosen first, which refuses a change
 * while the picked buy-in is being bought.
 */
#include "tournament/lists/pick_and_go/spin_and_go_pages.h"

#include "app/sound/sound_manager.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace tournament {
namespace {

const lobby::MultiTablePageClass<SpinAndGo_ListContainer> spin_and_go_page_row(lobby::ListPage::SpinAndGo);

}  // namespace

void SpinAndGoListPage::OnCreated() {
    ChannelPage::OnCreated();
    // The condition reads _pngNumber each time it is asked, so the cover follows the pick.
    ui::BusyCover::Attach(_btnRegist->GetObject(), [this] { return IsBeingBought(_pngNumber); });
    OnSelect(0, 0);  // nothing can be bought before the options are there
}

void SpinAndGoListPage::RefreshList() {
    // A new schedule may have dropped what was picked.
    if (const Channel* picked = Find(_pngNumber); !picked || picked->buyin != _selectBuyin) OnSelect(0, 0);
    // With 5 buttons and 3 channels, buttons 0 to 2 are filled and the last two hidden. Channels
    // beyond the last button are not shown.
    for (size_t i = 0; i < _spinAndGoListItem.size(); ++i) {
        lobby::gridItem_SpinAndGoListItem& button = *_spinAndGoListItem[i];
        button.GetObject().SetActive(i < _dataList.size());
        if (i >= _dataList.size()) continue;
        const Channel& channel = _dataList[i];
        button.Set(channel.buyin, channel.png_maximum_prize, channel.png_option_no, _toggleGroup,
                   [this](int64 buyin, int32 pngNumber) { OnChosen(buyin, pngNumber); });
    }
    // Last, because it selects a button that must already hold its channel.
    SetRecommendChannel();
}

// The player's own pick goes before it.
void SpinAndGoListPage::SetRecommendChannel() {
    const Channel* channel =
        Find(_pngNumber ? _pngNumber : SpinAndGoManager::Instance()->_recommendChannelNo);
    if (!channel || channel->buyin == 0) return;
    // List and buttons share one order, so the channel's index is also its button's. A channel
    // without a button is not picked, as the player couldn't see it.
    const size_t place = size_t(channel - _dataList.data());
    if (place >= _spinAndGoListItem.size()) return;
    _spinAndGoListItem[place]->SetSelect();
    OnSelect(channel->buyin, channel->png_option_no);
}

void SpinAndGoListPage::OnChosen(int64 buyin, int32 pngNumber) {
    // If 7 is being bought and 9 is tapped, SetRecommendChannel finds 7 and selects its button
    // again, as the tap has already moved the toggle.
    const bool pick_stays = pngNumber != _pngNumber && IsBeingBought(_pngNumber);
    pick_stays ? SetRecommendChannel() : OnSelect(buyin, pngNumber);
}

void SpinAndGoListPage::OnSelect(int64 buyin, int32 pngNumber) {
    // Must come before the fields are overwritten. Picking the same channel again after a reload
    // leaves the animation alone, and so does clearing the pick with 0.
    if (_pickBox && buyin != 0 && buyin != _selectBuyin && pngNumber != _pngNumber) {
        _pickBox->SetIdleCardImage(buyin);
        _pickBox->PlayWaitingAnimation();
    }
    _selectBuyin = buyin;
    _pngNumber = pngNumber;
    _btnRegist->SetInteractable(buyin != 0);
}

void SpinAndGoListPage::OnClickRegistButton() {
    if (_selectBuyin == 0) return;
    app::SoundManager::Instance()->PlaySound(87);
    ui::ShowSpinAndGoBuyinPopup(_selectBuyin, _pngNumber, false);
}

engine::Ref<engine::Object> SpinAndGoPlayListPage::MakeRow(engine::ListView& list, const Game& game,
                                                           int index) {
    const engine::Ref<engine::Object> row = list.NewRow("gridItem_SpinAndGoPlayListItem", game.tournament_id);
    if (!row) return {};
    row->SetName("SpinAndGoPlay_" + std::to_string(index));
    // A game can't be selected here, so the row gets neither index nor callback.
    row->Get<lobby::gridItem_SpinAndGoPlayListItem>()->SetItemInfo(game, true);
    return row;
}

void SpinAndGo_ListContainer::OnPage() {
    ShowOffers();
    app::SoundManager::Instance()->PlaySound(74);
}

void SpinAndGo_ListContainer::RefreshPage(lobby::ListPage) {
    // Asks directly, so the page stays on screen while its list is renewed.
    IsMyList() ? myList->SendRegistListReq() : normalList->NetworkProcessTableListInfo();
}

}  // namespace tournament
