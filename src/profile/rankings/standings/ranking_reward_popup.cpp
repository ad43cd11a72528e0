/*
 * Shows the result of a ranking that has ended, with up to four rewards read from text fields of a
 * general popup record. ShowPopup takes the record from the popup's parameters and fills the view
 * before the base class shows it. A button leads on to the inbox.
 */
#include "profile/rankings/standings/ranking_reward_popup.h"

#include <array>
#include <sstream>

#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace rankings {
namespace {

const ui::PopupClass<RankingRewardPopup> reward_popup_row(ui::PopupType::RankingRewardPopup);

// "11||50000000": currency, name and amount. What doesn't read so is no reward.
ui::Reward ReadReward(const std::string& text) {
    // "11||100000000" gives "11", an empty name and "100000000". An empty piece between two bars
    // is accepted, but "11|" ends too early and gives an empty reward.
    std::istringstream pieces(text);
    std::array<std::string, 3> parts;
    for (std::string& part : parts)
        if (!std::getline(pieces, part, '|')) return {};
    return {packets::_e_currency(engine::NumberOr0<int>(parts[0])),
            engine::NumberOr0<packets::int64>(parts[2]), parts[1]};
}

const char* PictureOf(packets::_e_currency currency) {
    switch (currency) {
        case packets::_e_currency::ticket:
            return "1F39F";
        case packets::_e_currency::jewel:
            return "1F48E";
        case packets::_e_currency::merchandise:
            return "1F381";
        // Any other currency gets this picture, and so does a text that couldn't be read if its
        // currency falls here.
        default:
            return "1F4B0";
    }
}

}  // namespace

bool RankingRewardPopup::ShowPopup() {
    if (const auto* info = GetParam().GetObject<std::shared_ptr<const packets::_s_popuplist_info>>("info"))
        Set(**info);
    return InstantiatePopup::ShowPopup();
}

// The record's fields serve other ends here than their names say: nickname holds the ranking's
// name, and the rewards are spread over tick_name, allin_cnt, tmp_1 and tmp_2.
void RankingRewardPopup::Set(const packets::_s_popuplist_info& info) {
    // The ranking's name comes from the server, and must not be read as tags.
    const auto marked = [](const std::string& text) {
        return "<color=#FFF200>" + engine::Text::Literal(text) + "</color>";
    };
    _mainText->SetRich(app::FillTerm("rankingboard_result_main", marked(info.nickname),
                                     marked(std::to_string(info.balance))));
    // The large picture follows the first reward alone.
    _mainImage->Set("emoji", PictureOf(ReadReward(info.tick_name).currency));
    const std::string* texts[] = {&info.tick_name, &info.allin_cnt, &info.tmp_1, &info.tmp_2};
    // Stops at the shorter of the two, so a layout may have fewer places than there are texts.
    for (size_t i = 0; i < _rewards.size() && i < std::size(texts); ++i)
        _rewards[i]->Set(ReadReward(*texts[i]));
}

void RankingRewardPopup::GoToGiftbox() { ui::ShowInboxPopup(); }

}  // namespace rankings
