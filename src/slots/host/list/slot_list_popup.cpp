#include "slots/host/list/slot_list_popup.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/lives.h"
#include "commands/lobby/balance_hooks.h"
#include "lobby/home/ad_reward_popup.h"
#include "lobby/model/slot_list.h"
#include "login/scene_manager.h"
#include "slots/host/list/panel_slot_info.h"
#include "studio/singleton.h"
#include "ui/openers/games.h"
#include "ui/openers/general.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_sample.h"

namespace slots {
namespace {

const ui::PopupClass<SlotListPopup> slot_list_row(ui::PopupType::SlotListPopup);

const studio::Receiver update_ads(commands::UpdateAdrewardBtn, [] {
    if (const auto list = ui::PopupManager::Instance()->Find<SlotListPopup>()) list->UpdateAdrewardBtn();
});

// Where the player has left the list for a machine. Back from there, he finds it so.
class PlaceInList : public studio::QNMonoSingleton<PlaceInList> {
public:
    struct Place {
        lobby::Tag_Filter::Selection tags;
        int row = 0;
        float offset = 0;
    };
    void OnCreated() override {
        app::PlayerGone.Add(this, [this] { left.reset(); });
    }
    std::optional<Place> left;
};

}  // namespace

void SlotListPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    loopListView_slotList->Init(0, this, &SlotListPopup::OnGetSlotItemByGameType);
    _filter->onFilter.Add(this, &SlotListPopup::OnFilter);
    _status->RetryWanted.Add(this, &SlotListPopup::Ask);
    lobby::SlotListFailed.Add(this, [this] { _status->ShowFailure(rows_.size()); });
}

void SlotListPopup::Ask() {
    _status->ShowLoading(rows_.size());
    lobby::RefreshSlotList();
}

// The list may come, or change, while it is shown.
void SlotListPopup::OnShown() {
    InstantiatePopup::OnShown();
    lobby::SlotListCame.Add(this, &SlotListPopup::OnListCame);
}

void SlotListPopup::OnHidden() {
    InstantiatePopup::OnHidden();
    lobby::SlotListCame.Remove(this, &SlotListPopup::OnListCame);
    const auto scenes = app::SceneManager::Instance();
    const auto rows = loopListView_slotList->ShownRows();
    if (!scenes || !scenes->IsChanging() || rows.empty()) return;
    const int first = rows.front().index;
    PlaceInList::Instance()->left = {_filter->CurTag_Filter(), first,
                                     -loopListView_slotList->CornerInView(first, {0, 1}).y};
}

bool SlotListPopup::ShowPopup() {
    app::SceneManager::Instance()->enteredSlotScene = false;
    const int tag = TagIndex(GetParam().GetString("tag"));
    const auto left = std::exchange(PlaceInList::Instance()->left, std::nullopt);
    _filter->Update_TagList(packets::_e_slot_icon_type(), tag);
    if (left && tag < 0) _filter->Choose(left->tags);
    RefreshList(false);
    if (left && tag < 0) loopListView_slotList->MoveTo(left->row, left->offset);
    if (app::DataManager::Instance()->SlotListInfo.empty()) Ask();
    UpdateAdrewardBtn();
    UpdateEventUI();
    return InstantiatePopup::ShowPopup();
}

void SlotListPopup::RefreshList(bool isUpdate) {
    rows_ = ArrangeMachines(app::DataManager::Instance()->SlotListInfo, _filter->CurTag_Filter());
    _status->ShowResult(rows_.size());
    loopListView_slotList->SetCount(int(rows_.size()), !isUpdate);
    loopListView_slotList->RefreshShown();
}

engine::Ref<engine::Object> SlotListPopup::OnGetSlotItemByGameType(engine::ListView& list, int index) {
    if (index < 0 || size_t(index) >= rows_.size()) return {};
    const SlotListData& data = rows_[size_t(index)];
    const size_t posters = data.slot_Infos.size();  // a single small one gets the room of a large one
    const engine::Ref<engine::Object> row =
        list.NewRow(!data.isSmallType || posters == 1 ? "Item_SlotBanner_big"
                    : posters <= 3                    ? "Item_SlotBanner_line"
                                                      : "Item_SlotBanner_small");
    if (row) row->Get<Item_SlotBanner>()->Update_ItemInfo(data.slot_Infos);
    return row;
}

void SlotListPopup::UpdateAdrewardBtn() { _btnAds->SetActive(app::GameConfig::Current().isUseAdReward); }
void SlotListPopup::OnClick_Ads() { ui::ShowAdRewardPopup(); }
void SlotListPopup::OnClick_SlotHelp() { ui::ShowSlotHelpPopup(); }

// --- A sample

namespace {

packets::_s_slot_info Sample(packets::uint32 id, const char* title, packets::_e_slot_icon_type icon,
                             bool large, packets::uint64 jackpot = 0) {
    return {.slot_id = id,
            .slot_title = title,
            .slot_icon_type = icon,
            .slot_poster_type =
                large ? packets::_e_slot_poster_type::Special : packets::_e_slot_poster_type::Basic,
            .is_maintenance = id == 1043,
            .is_jackpot = jackpot > 0,
            .jackpot = jackpot};
}

void ShowSample() {
    using Icon = packets::_e_slot_icon_type;
    app::DataManager::Instance()->SlotListInfo = {
        Sample(1008, "Triple Bell", Icon::Featured, true, 50'000'000),
        Sample(1057, "Storm Dragon", Icon::New, false),
        Sample(1052, "High Tide", Icon::Hot, false, 7'250'000),
        Sample(1043, "Piggy Vault", Icon::Normal, false), Sample(1069, "Truffle Hunt", Icon::Normal, false)};
    ui::ShowSlotListPopup("");
}

const ui::PopupSample samples[] = {{"SlotListPopup", ShowSample}};

}  // namespace
}  // namespace slots
