/*
 * Shows one hand with its summary and streets, and saves it as a picture. Both forms of Draw end
 * in the one that stores the subject, starts the win rates in the background and draws what is
 * known so far. Win rates and portraits come later and draw the streets again. Drawing reads
 * subject_, portraits_, win_rates_ and the big-blind toggle through Shown, which dereferences the
 * hand, so a hand must be set before it is called. The picture is filled from the same state.
 */
#include "handhistory/detail/hand_sheet.h"

#include <algorithm>

#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "engine/anim/tween.h"
#include "engine/base/main_queue.h"
#include "engine/content/background.h"
#include "engine/store/preferences.h"
#include "engine/ui/container.h"
#include "engine/ui/layout.h"
#include "handhistory/detail/hand_of_game.h"
#include "net/session/send.h"

namespace handhistory {
namespace {

using engine::Tween;
using orvane::ScreenShotManager;

constexpr int kShutterSound = 43;
constexpr float kPictureWidth = 720;
constexpr float kFlashOpacity = 0.15f;
constexpr double kFlashSeconds = 1, kNoticeSeconds = 1.5;

// Runs by the real clock and hides the group at the end, whatever opacity it has reached. The
// notice goes from 0 to 1 in 1.5 seconds and then vanishes; the flash goes from 0.15 to 0 in one
// second. The final call keeps a reference to the group, which must therefore outlive the fade.
void FadeAction(engine::AlphaGroup& group, float from, float to, double seconds, engine::Ease ease) {
    group.Show();
    group.SetOpacity(from);
    Animate(group, Tween::Fade(to),
            {.seconds = seconds, .ease = ease, .clock = engine::CallClock::Real, .done = [&group] {
                 group.Hide();
             }});
}

}  // namespace

void HandSheet::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::GetUserImg, this, &HandSheet::OnUserImages);
}

void HandSheet::OnShown() { ShowFolder(); }

void HandSheet::ShowFolder() {
    const std::string folder = engine::StoredPreferences().GetText("HandHistoryPath");
    folder.empty() ? _textDownPath->SetTerm("handhistory_album") : _textDownPath->Set(folder);
}

void HandSheet::OnHidden() {
    for (const auto& group : {_imgFlash, _canvasGroupSaveInfo})
        if (group) Tween::FinishAll(*group);
    portraits_.clear();  // a player may have another by the next opening
}

// Leaves gcKey at 0, so AtTable is false and the lobby's summary and file name are used. The hand
// must not be null.
void HandSheet::Draw(const HandOfGame& shown) {
    Draw({.hand = shown.hand,
          .title = shown.title,
          .bounty = shown.isBounty,
          .game = {.game = shown.si_no,
                   .tournament = packets::tour::_e_tour_type(shown.hand->game_type),
                   .money = shown.currency,
                   .buy_in = shown.hand->buy_in,
                   .multiple = shown.png_multiple}});
}

// The win rates come first because starting them drops those of the previous hand, which Redraw
// would otherwise show beside the new cards.
void HandSheet::Draw(Subject subject) {
    subject_ = std::move(subject);
    WorkOutWinRates();
    Show();
    Redraw();
    _scroll->Stop();
    _scroll->SetPosition({0, 1});
    asks_for_images_ = true;
}

// Dropping the receiver makes a result that is still being computed go nowhere.
void HandSheet::Clear() {
    subject_ = {};
    on_win_rates_.reset();
    Hide();
}

void HandSheet::ToggleBB() { Redraw(); }

void HandSheet::Redraw() {
    if (!subject_.hand) return;
    const bool broken = subject_.hand->broken;
    if (_itemSummary) DrawSummary(*_itemSummary);
    _textBroken->Show(broken);
    _btnDownload->SetInteractable(!broken);
    _streets->Draw(Shown());
}

// In the lobby, -1 stands where the list of hands passes the index of a row.
void HandSheet::DrawSummary(Item_HandHistory_summary& summary) const {
    const Hand& hand = *subject_.hand;
    if (AtTable())
        summary.UpdateInfoIngame(hand, TableSummaryType(hand, subject_.bounty), _toggleBB->On());
    else
        summary.UpdateInfoLobby(hand, LobbySummaryType(hand, subject_.bounty), -1, _toggleBB->On());
}

// Before the flop that is over a million boards, too many for a frame. The hand keeps the result, and only
// the background thread asks it for them.
void HandSheet::WorkOutWinRates() {
    win_rates_.reset();
    on_win_rates_.reset();
    if (!subject_.hand->CardsOpenedOn()) return;
    // The sheet holds the lasting reference to this function, so it goes with the sheet or with
    // the next hand. Others hold it weakly, and whoever can still lock it finds a valid sheet.
    on_win_rates_ = std::make_shared<std::function<void(const WinRates&)>>([this](const WinRates& rates) {
        win_rates_ = rates;
        if (_streets) _streets->Draw(Shown());
    });
    engine::InBackground([hand = subject_.hand, receiver = std::weak_ptr(on_win_rates_)] {
        // Spares the computation if another hand was drawn before this job had its turn.
        if (receiver.expired()) return;
        // The capture computes the rates here, on the background thread; the posted call only
        // delivers them. It has to lock the receiver anew, as the hand may have changed during the
        // computation.
        engine::PostToMain([receiver, rates = hand->WinRates()] {
            if (const auto receive = receiver.lock()) (*receive)(rates);
        });
    });
}

// --- Portraits. The same players come up hand after hand, so each is asked for once in an opening.

void HandSheet::OnFrame() {
    // Reading the flag also clears it, so several calls of Draw before one frame lead to a single
    // request.
    if (std::exchange(asks_for_images_, false) && subject_.hand) RequestImages();
}

void HandSheet::RequestImages() {
    const auto is_known = [&](const ActionUserInfo& player) { return portraits_.contains(player.user_no); };
    // One unknown player is enough for a request, which then takes the hand's whole user list.
    if (std::ranges::all_of(subject_.hand->players, is_known)) return;
    packets::P_User_Img_REQ request;
    request.user_list = subject_.hand->GetAllUserNum();
    request.gc_key = subject_.gcKey;
    session::Send(request);
}

void HandSheet::OnUserImages(const studio::QNVariant& bag) {
    using Images = packets::List<packets::_s_user_img_data>;
    for (const auto& image : *bag.GetObject<Images>("datas")) portraits_[image.user_no] = image.img_name;
    // The reply may come after the sheet was cleared or hidden. The names are kept even then, but
    // nothing is drawn.
    if (subject_.hand && IsActive()) _streets->Draw(Shown());
}

// --- The picture

// It has a layout of its own, which is as long as the hand and has no controls.
void HandSheet::OnClickDownload() {
    if (!subject_.hand) return;
    const engine::Ref<engine::Object> picture = engine::Layouts::Build("HandPicture", GetObject());
    picture->Find("title")->Get<engine::Text>()->Set(subject_.title);
    const auto summary = picture->GetBelow<Item_HandHistory_summary>();
    DrawSummary(*summary);
    summary->OnOffScreenShotObj(true);
    picture->GetBelow<StreetColumns>()->Draw(Shown());
    // Measured only after title, summary and streets are filled in, since the height depends on
    // them while the width is fixed at 720.
    const float height = engine::WantedSize(*picture, kPictureWidth).y;
    picture->SetPlace({.size = {kPictureWidth, height}});
    ScreenShotManager::TakePrefabSnapshot({{picture.Get(), height}}, FileName(),
                                          [self = engine::Ref(this)](bool saved) {
                                              if (self && self->IsActive()) self->OnSaved(saved);
                                          });
    picture->Destroy();
}

std::string HandSheet::FileName() const {
    const Hand& hand = *subject_.hand;
    ScreenShotManager::Hand named = subject_.game;
    named.small_blind = hand.small_blind;
    named.big_blind = hand.big_blind;
    named.number = hand.number;
    named.in_big_blinds = _toggleBB->On();
    if (hand.time) named.date = engine::DateText(*hand.time, "yyyy-MM-dd'T'HH:mm:ss'Z'");
    return AtTable() ? ScreenShotManager::SetFileNameInGame(named)
                     : ScreenShotManager::SetFileNameLobby(named);
}

void HandSheet::OnClickDownPath() {
    ScreenShotManager::SetDownloadPath([self = engine::Ref(this)](int result) {
        if (!self || !self->IsActive()) return;
        // The folder is read again from the preferences whatever the result was; the notice is for
        // 0 alone.
        self->ShowFolder();
        if (result == 0) self->Tell("screenshot_pathinfo_pc_access");
    });
}

void HandSheet::OnSaved(bool saved) {
    if (saved) {
        FadeAction(*_imgFlash, kFlashOpacity, 0, kFlashSeconds, engine::Ease::OutCubic);
        app::SoundManager::Instance()->PlaySound(kShutterSound);
    }
    const char* failure = AtTable() ? "screenshot_pathinfo_pc_fail_ingame" : "screenshot_pathinfo_pc_fail";
    Tell(saved ? "screenshot_pathinfo_pc_re" : failure);
}

void HandSheet::Tell(const char* term) {
    _textSaveInfo->SetTerm(term);
    FadeAction(*_canvasGroupSaveInfo, 0, 1, kNoticeSeconds, engine::Ease::OutExpo);
}

}  // namespace handhistory
