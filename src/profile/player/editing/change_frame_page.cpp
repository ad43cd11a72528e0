/*
 * Lets the player try earned frames on their portrait and put one on. OnShown starts from the
 * frame in the account, then Ask fetches the list; OnFrames fills frames_, from which the cells
 * are drawn. A click goes through ChangeFrame and changes only the choice and its preview.
 * OnClick_Change sends the choice, and in_force_ and the account follow once OnMounted has the
 * server's reply.
 */
#include "profile/player/editing/change_frame_page.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/text/errors.h"
#include "engine/content/terms.h"
#include "net/packets/lobby/system/profile.h"
#include "net/session/send.h"
#include "profile/model/achievements.h"
#include "profile/model/own_profile.h"

namespace profile {
namespace {

bool IsSame(const Frame& a, const Frame& b) {
    // Name and achievement_no are left out on purpose: the frame that OnShown builds from the
    // account has only code and level, and must still match its entry in the list.
    return a.frame_code == b.frame_code && a.frame_lelve == b.frame_lelve;
}

}  // namespace

void item_Frame::SetFrameInfo(const Frame& frame, bool selected) {
    const RewardPicture picture{RewardPicture::Kind::Frame, frame.frame_code, frame.frame_lelve};
    _img_frame->Set(picture.Atlas(), picture.Sprite());
    _img_frame->Show(frame.frame_code != 0);
    _obj_release->Show(frame.frame_code == 0);
    _img_selected->Show(selected);
}

void ChangeFramePage::OnCreated() {
    _list->View().Init(0, this, &ChangeFramePage::OnGetItemByIndex);
    _list->PageWanted.Add(this, &ChangeFramePage::Ask);
}

void ChangeFramePage::OnShown() {
    const auto account = app::AccountManager::Instance();
    frames_.clear();
    _list->Restart();
    in_force_ = {};
    in_force_.frame_code = account->frame_idx;
    in_force_.frame_lelve = account->frame_lv;
    if (playerPortrait) playerPortrait->SetAvatar(account->avatarImageName);
    ChangeFrame(in_force_);
    Ask();
}

void ChangeFramePage::Ask() {
    session::Send(packets::P_Frame_Select_Mounting_REQ(), this, &ChangeFramePage::OnFrames);
}

void ChangeFramePage::OnFrames(const packets::P_Frame_Select_Mounting_RES* reply) {
    if (!reply || !Succeeded(reply->errCd)) return _list->ShowFailure();
    frames_.assign(reply->data_list.begin(), reply->data_list.end());
    // The empty frame in front is the way to take a frame off. With no frames earned, the list
    // stays empty.
    if (!frames_.empty()) frames_.insert(frames_.begin(), Frame());
    // Swaps the bare frame from the account for the full entry, which brings its name and
    // achievement_no.
    for (const Frame& frame : frames_)
        if (IsSame(frame, in_force_)) in_force_ = frame;
    ChangeFrame(in_force_);
    _list->ShowRows(frames_.size(), false);
}

engine::Ref<engine::Object> ChangeFramePage::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(frames_)) return {};
    const Frame& frame = frames_[size_t(index)];
    const auto cell = list.NewRow("item_Frame");
    const auto button = cell->Get<item_Frame>();
    button->SetFrameInfo(frame, IsSame(frame, chosen_));
    button->Clicked.RemoveAll();
    // The frame is copied into the handler, because OnFrames may replace frames_ while the cell is
    // shown.
    button->Clicked.Add(this, [this, frame] {
        ChangeFrame(frame);
        _list->View().RefreshShown();
    });
    return cell;
}

void ChangeFramePage::ChangeFrame(const Frame& frame) {
    chosen_ = frame;
    // Until the list arrives, the frame in force may have a code but no name; the text is then
    // empty.
    _text_info->Set(frame.frame_code == 0 ? engine::Terms::Text("profile_no_frame")
                    : frame.name.empty()  ? ""
                                          : engine::Terms::Text(frame.name));
    if (playerPortrait) playerPortrait->SetFrame(frame.frame_code, int(frame.frame_lelve));
    btn_Change->SetInteractable(!IsSame(chosen_, in_force_));
}

void ChangeFramePage::OnClick_Change() {
    packets::P_Frame_Mounting_REQ request;
    request.achievement_no = chosen_.achievement_no;
    session::Send(request, this, &ChangeFramePage::OnMounted);
}

// What was chosen meanwhile isn't what the server has taken.
void ChangeFramePage::OnMounted(const packets::P_Frame_Mounting_RES* reply) {
    if (!reply || app::ShowError(reply->errCd, "ChangeFramePage") || !Succeeded(reply->errCd)) return;
    const auto mounted = std::ranges::find(frames_, reply->achievement_no, &Frame::achievement_no);
    // An achievement_no that no entry has counts as no frame.
    in_force_ = mounted == frames_.end() ? Frame() : *mounted;
    const auto account = app::AccountManager::Instance();
    // The account is written before the signal and TellOwnProfileChanged, so that whoever reads it
    // on being told finds the new frame. Code 12 at level 3 is signalled as "12_3".
    account->frame_idx = in_force_.frame_code;
    account->frame_lv = int32_t(in_force_.frame_lelve);
    btn_Change->SetInteractable(!IsSame(chosen_, in_force_));
    app::SignalManager::Instance()->EmitUpdateUserFrame(
        fmt::format("{}_{}", in_force_.frame_code, in_force_.frame_lelve));
    TellOwnProfileChanged();
}

}  // namespace profile
