#pragma once

#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "handhistory/rows/shown_hand.h"
#include "handhistory/rows/street_entries.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace handhistory {

// Who a row is about. The viewer stands on the right, all others on the left.
class PlayerLine : public engine::Widget {
public:
    void Draw(const ShownHand& shown, int64 user_no);

private:
    void SetMeAndOtherUI(bool me, packets::_e_client_label label);

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Object> _goPortrait;
    engine::Ref<engine::Image> _userBadge;
    engine::Ref<engine::Text> _textNickname, _textPosition;
    bool showsFlag = false;
    EXPOSE(PlayerLine, _playerPortrait, _goPortrait, _userBadge, _textNickname, _textPosition, showsFlag)
};

// A row of a street's column. Rows are used again, so each drawing sets all that another one may have
// changed.
class StreetRow : public engine::Component {
public:
    virtual void UpdateInfo(const ShownHand& shown, const StreetEntry& entry) = 0;

private:
    EXPOSE(StreetRow)
};

// One that is about a single player, and stands out if that is the viewer.
class PlayerRow : public StreetRow {
public:
    void UpdateInfo(const ShownHand& shown, const StreetEntry& entry) final;

protected:
    virtual void Draw(const ShownHand& shown, const StreetEntry& entry, const ActionUserInfo& player) = 0;

private:
    engine::Ref<PlayerLine> _player;
    EXPOSE(PlayerRow, _player)
};

const char* GroundStyle(bool own);
// Writes a text and shows it, or hides it when there is none.
void ShowText(const engine::Ref<engine::Text>& text, std::string_view words);
// The same for an amount with a caption: the two have one parent, which is shown or hidden.
void ShowBox(const engine::Ref<engine::Text>& amount, bool shown, std::string_view words);

}  // namespace handhistory
