/*
 * Shows the terms of a single table and the prizes for its places. Req_info blanks the page and
 * makes one request for both parts, whose answers come as two separate signals. The detail fills
 * the texts and the speed icons, while the prizes fill the list. The two update methods don't
 * depend on each other, so the answers may come in either order.
 */
#include "tournament/details/single_table/sng_info_panel.h"

#include "app/signal_manager.h"
#include "app/text/term.h"
#include "app/ui_util.h"
#include "engine/data/numbers.h"
#include "tournament/info/rows/item_mtt_info_popup_prize.h"
#include "tournament/model/currencies.h"

namespace tournament {

void SNG_InfoPanel::OnCreated() {
    SingleTablePage::OnCreated();
    _looplist_Prizes->Init(0, this, &SNG_InfoPanel::OnGetItemByIndex);
    const auto signals = app::SignalManager::Instance();
    signals->AddListener(app::ESignal::GetTournamentDetailUpdate, this, &SNG_InfoPanel::slot_OnUpdateInfo);
    signals->AddListener(app::ESignal::GetTournamentPrizeUpdate, this, &SNG_InfoPanel::slot_OnUpdatePrize);
}

void SNG_InfoPanel::Req_info() {
    // Clears what an earlier game left, so that its terms can't be read as those of the new one
    // while the answer is awaited.
    for (const auto& text : {_textTitle, _textAllUserCount, _textMaxUserMessage}) text->Clear();
    for (const auto& text : {_textPrizePool, _textStartChip, _textGameType, _textBuyIn, _textBlindUp})
        text->Set("-");
    SetGameSpeed({});
    group_prizeInfo->Hide();
    text_NoList->Hide();
    Game().StartDetailAndPrizes();
}

void SNG_InfoPanel::slot_OnUpdateInfo(const studio::QNVariant& bag) {
    // The detail is dropped if the bag holds none for this game or the page isn't streaming.
    if (const auto detail = Game().DetailIn(bag); detail && Streaming()) UpdateInfo(*detail);
}

void SNG_InfoPanel::slot_OnUpdatePrize(const studio::QNVariant& bag) {
    if (auto prizes = Game().PrizesIn(bag); prizes && Streaming()) UpdatePrizeInfo(std::move(*prizes));
}

void SNG_InfoPanel::UpdateInfo(const packets::P_SNG_Detail_Info& detail) {
    using app::FillTerm;
    const Currency& gold = CurrencyOf(false);
    _textTitle->Set(detail.name);
    _textAllUserCount->Set(FillTerm("sitgo_amount", detail.sng_player_cnt));
    _textMaxUserMessage->Set(FillTerm("sitgo_needplayer", detail.reg_players));
    _textPrizePool->Set(gold.Text(detail.prize_pool));
    _textStartChip->Set(StackText(detail.start_chips, detail.level_1_bb));
    _textGameType->Set(GameName(int32(detail.si_no)));
    // A buy-in of 0 reads as a freeroll, and the fee is then not shown. Otherwise the two are
    // added: 10'000'00 and 1'000'00 give 11'000'00.
    _textBuyIn->Set(detail.buyin != 0 ? gold.Text(engine::CappedSum(detail.buyin, detail.fee))
                                      : FillTerm("Freeroll"));
    SetGameSpeed(detail.speed);

    // Blinds_up is in seconds. 180 gives 3 minutes and 0 seconds and takes the term for minutes
    // alone, while 200 gives 3 and 20 and takes the one with both.
    const int32 minutes = detail.Blinds_up / 60, seconds = detail.Blinds_up % 60;
    _textBlindUp->SetRich(
        fmt::format("<color=#e11000>{}</color>",
                    FillTerm(seconds != 0 ? "krv_sys_ms" : "common_time_minute", minutes, seconds)));
}

void SNG_InfoPanel::SetGameSpeed(packets::_e_bliend_up_speed speed) {
    using enum packets::_e_bliend_up_speed;
    const bool fast = speed == turbo || speed == hyper_turbo;
    _textGameSpeed->Set(speed == hyper_turbo ? app::FillTerm("common_hyper_turbo")
                        : speed == turbo     ? app::FillTerm("common_turbo")
                        : speed == normal    ? app::FillTerm("common_normal")
                                             : "-");
    _img_GameSpeedIcon_base->SetStyle(fast ? "tdetail-speed-fast" : "tdetail-speed");
    _img_GameSpeedHyperIcons->Show(speed == hyper_turbo);
    // One of the two icons is shown at a time. Speeds other than hyper turbo share the turbo icon,
    // which the tint below greys unless the speed is turbo.
    _img_GameSpeedTourboIcons->Show(speed != hyper_turbo);
    for (const auto& icon : {_img_GameSpeedTourboIcons, _img_GameSpeedHyperIcons})
        icon->SetTint(app::UIUtil::ColorByHex(fast ? "#F3D153" : "#909090"));
}

void SNG_InfoPanel::UpdatePrizeInfo(packets::List<packets::_s_prize_info> prizes) {
    // Came() is called for the prizes and not for the detail, so the detail alone doesn't mark the
    // page's answer as come.
    Came();
    datas = std::move(prizes);
    // Rows are read from datas, so it has to be replaced before the list is counted.
    _looplist_Prizes->SetCount(int(datas.size()), false, true);
    text_NoList->Show(datas.empty());
    group_prizeInfo->Show(!datas.empty());
}

engine::Ref<engine::Object> SNG_InfoPanel::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index >= std::ssize(datas)) return {};
    const auto row = NewInfoRow<Item_mtt_InfoPopup_Prize>(list, index);
    row->Set(datas[size_t(index)], false, false);
    return row->GetObject();
}

}  // namespace tournament
