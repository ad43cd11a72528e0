/*
 * Keeps a note and a colour tag about one user. Wait locks the input, Set fills and unlocks it
 * when the card comes, and typing goes to a draft until Save has sent the note. The optional
 * saved_ ties these together: while it is empty there is nothing to compare with, so Save does
 * nothing.
 */
#include "profile/player/popups/player_memo.h"

#include "app/text/players.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "engine/draw/styles.h"
#include "engine/ui/surface.h"
#include "social/model/drafts.h"
#include "social/model/seat_tags.h"
#include "ui/openers/people.h"

namespace profile {
namespace {

using social::Drafts;

social::Draft NoteOn(int64 user) { return {social::Draft::Kind::Note, user}; }

}  // namespace

void PlayerMemo::OnCreated() {
    if (!_memoInput) return;
    _memoInput->Changed.Add(
        this, [this](const std::string& text) { Drafts::Instance()->Keep(NoteOn(_userNo), text); });
}

void PlayerMemo::Wait(int64 user) {
    // Must come before _userNo changes, or the former user's note would be saved under the new
    // one.
    Save();
    _userNo = user;
    saved_.reset();
    _memoInput->SetSilent("");
    _memoInput->SetInteractable(false);
    DisplayTag(0, "");
}

void PlayerMemo::Set(const ProfileCard& card) {
    DisplayTag(card.c, card.ct);
    if (saved_) return;  // the player may be writing
    saved_ = UnescapeMemo(card.t);
    // A draft that was never saved wins over the server's text. It then differs from saved_, so
    // the next Save sends it.
    _memoInput->SetSilent(Drafts::Instance()->GetOr(NoteOn(_userNo), *saved_));
    _memoInput->SetInteractable(true);
}

void PlayerMemo::DisplayTag(int32 tag, const std::string& name) {
    _tagColor = tag;
    // Three cases: no tag and no name invites the player to enter one, a nameless tag gets a text
    // made from its number, and a given name is shown as it is.
    if (name.empty() && tag == 0)
        _textTag->SetTerm("common_entertage");
    else
        _textTag->Set(name.empty() ? app::FillTerm("tag_main_custom", tag) : name);
    _textTag->SetColor(engine::Styles::Color(tag == 0 && name.empty() ? "dim" : "ivory"));
    _imgTag->Show(tag != 0);
    if (const auto mark = _imgTag ? _imgTag->GetObject().Get<engine::Image>() : nullptr)
        mark->SetTint(app::TagColor(tag));
}

void PlayerMemo::OnClickTagSet() { ui::ShowTagPopup(_userNo); }

void PlayerMemo::Save() {
    if (!saved_ || !_memoInput || _memoInput->Get() == *saved_) return;
    const std::string memo = _memoInput->Get();
    // Set before the answer, so that closing right after a change of user doesn't send the same
    // text twice.
    saved_ = memo;
    // The popup manager owns the request instead of this component, and the callback captures
    // copies, because the memo may be gone when the answer comes.
    const Owner program(ui::PopupManager::Instance().Get());
    SaveMemo(_userNo, memo, program, [user = _userNo, tag = _tagColor, memo](bool saved) {
        if (!saved) return commands::TellTerm("profile_memo_failed");
        Drafts::Instance()->Saved(NoteOn(user), memo);
        social::RefreshTag(user, tag, true, !memo.empty());
    });
}

}  // namespace profile
