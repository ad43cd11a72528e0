/*
 * Loads and saves the colour given to one player, together with the player's own names for the
 * colours. ShowPopup takes the number and asks for the stored tags; until OnTagInfo has filled the
 * fields, loaded_ holds back every save. After that, a toggle going on or a field being left sends
 * the colour and all names in one form. Typed names are also kept as drafts, which go before the
 * stored names at the next loading.
 */
#include "social/people/players/profile_tag_popup.h"

#include "app/text/term.h"
#include "commands/boxes.h"
#include "social/model/drafts.h"
#include "social/model/seat_tags.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {
namespace {

const ui::PopupClass<ProfileTagPopup> profile_tag_popup_row(ui::PopupType::InGameProfile_Tag);

constexpr int kLoadTags = 1002, kSaveTags = 1003;  // of the profile service

std::string NameKey(size_t colour) { return fmt::format("c{}t", colour); }

// Colours with a name count from 1 but the fields from 0, hence the i + 1 in the loops: field 0 is
// colour 1, with the key "c1t".
Draft NameDraft(size_t colour) { return {Draft::Kind::TagName, packets::int64(colour)}; }

}  // namespace

void ProfileTagPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    for (size_t i = 0; i < _InputTagText.size(); ++i) {
        _InputTagText[i]->Changed.Add(this, [draft = NameDraft(i + 1)](const std::string& text) {
            Drafts::Instance()->Keep(draft, text);
        });
        _InputTagText[i]->Ended.Add(this, [this](const std::string&) { DoSaveTagInfo(); });
    }
}

bool ProfileTagPopup::ShowPopup() {
    _userNo = GetParam().GetLong("userNo");
    for (size_t i = 0; i < _InputTagText.size(); ++i)
        _InputTagText[i]->SetHint(app::FillTerm("tag_main_custom", i + 1));
    PlayOpenSound();
    DoGetTagInfo();
    return InstantiatePopup::ShowPopup();
}

void ProfileTagPopup::DoGetTagInfo() {
    loaded_ = false;
    _goFailed->Hide();
    shown_.clear();
    // OnTagInfo compares the fields with these texts to find out which ones were edited while the
    // request was under way.
    for (const auto& field : _InputTagText) shown_.push_back(field->Get());
    app::PostFormAsPlayer(app::WebService::profile, kLoadTags, {{"uno", std::to_string(_userNo)}}, this,
                          [this, request = ++request_](const app::FormReply& reply) {
                              if (request == request_) OnTagInfo(reply);
                          });
}

void ProfileTagPopup::OnTagInfo(const app::FormReply& reply) {
    loaded_ = bool(reply);
    _goFailed->Show(!loaded_);
    if (!loaded_) return;
    // What the player has written meanwhile stays, and is saved when he leaves the field.
    for (size_t i = 0; i < _InputTagText.size(); ++i)
        if (_InputTagText[i]->Get() == shown_[i])
            _InputTagText[i]->SetSilent(
                Drafts::Instance()->GetOr(NameDraft(i + 1), reply.Text(NameKey(i + 1).c_str())));
    const auto tag = size_t(reply.Number("c"));
    for (size_t i = 0; i < _toggleTag.size(); ++i) _toggleTag[i]->SetSilent(i == tag);
}

// The first toggle that is on decides. With none on the result is 0, the same as no colour.
int ProfileTagPopup::GetToggleIndex() const {
    for (size_t i = 0; i < _toggleTag.size(); ++i)
        if (_toggleTag[i]->On()) return int(i);
    return 0;
}

void ProfileTagPopup::OnChangeToggle(bool on) {
    if (on) DoSaveTagInfo();
}

// It outlives the popup, so that closing early loses nothing.
void ProfileTagPopup::DoSaveTagInfo() {
    if (!loaded_) return;
    const int tag = GetToggleIndex();
    app::FormFields fields{{"uno", std::to_string(_userNo)}, {"color", std::to_string(tag)}};
    for (size_t i = 0; i < _InputTagText.size(); ++i)
        fields.emplace_back(NameKey(i + 1), _InputTagText[i]->Get());
    const engine::Ref<engine::Tracked> program(ui::PopupManager::Instance().Get());
    app::PostFormAsPlayer(
        app::WebService::profile, kSaveTags, fields, program,
        [self = engine::Ref(this), save = ++save_, user = _userNo, tag, fields](const app::FormReply& reply) {
            // The names start at fields[2], behind "uno" and "color", so fields[2] belongs to
            // colour 1. Another field put in front of them would shift this.
            for (size_t i = 2; reply && i < fields.size(); ++i)  // after the player and the colour
                Drafts::Instance()->Saved(NameDraft(i - 1), fields[i].second);
            // While the popup still shows this player, only the latest save may report. If it has
            // closed or moved on to somebody else, the answer still refreshes the tag of the
            // player it was sent for.
            if (self && self->_userNo == user && save != self->save_) return;
            if (reply)
                RefreshTag(user, tag, false, false);
            else if (self)
                commands::TellTerm("ingame_profile_tag_failed");
        });
}

}  // namespace social
