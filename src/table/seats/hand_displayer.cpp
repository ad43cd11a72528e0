/*
 * Finds the banner for a hand in a fixed table and plays its animation with its name and, if
 * wanted, a sound. Both public ways of showing it differ just in the prefix of the animation
 * state. Each call first stops the banner before it, so a call with isShow off simply hides it.
 */
#include "table/seats/hand_displayer.h"

#include "app/sound/sound_manager.h"
#include "table/model/hand_terms.h"
#include "table/seats/seat_tools.h"

namespace table {

using packets::_e_pcard_in_hand;
using packets::_e_pkhand;

namespace {

struct Banner {
    _e_pkhand hand;
    const char* state;
    int sound;
    // Left out, it is the enum's zero value, so the plain three-of-a-kind row matches that detail
    // alone.
    _e_pcard_in_hand detail{};   // counts for three of a kind only
    const char* term = nullptr;  // in place of the hand's own name
};

using enum packets::_e_pkhand;
// The state names complete a prefix: "FX_HandsRanked_rit_" and "05_Flush" give
// "FX_HandsRanked_rit_05_Flush". The animator needs a state for each row under both prefixes.
constexpr Banner kBanners[] = {
    {CX_PKHAND_NONE, "00_Highcard", 77},
    {CX_PKHAND_ONEPAIR, "01_Onepair", 77},
    {CX_PKHAND_TWOPAIR, "02_Twopair", 77},
    {CX_PKHAND_THREECARD, "03_ThreeOfKind", 77},
    {CX_PKHAND_THREECARD, "03_ThreeOfKind_3", 77, _e_pcard_in_hand::PIH_ONE, "seat_trips"},
    {CX_PKHAND_THREECARD, "03_ThreeOfKind_2", 77, _e_pcard_in_hand::PIH_TWO, "seat_set"},
    {CX_PKHAND_STRAIGHT, "04_Straight", 78},
    {CX_PKHAND_FLUSH, "05_Flush", 78},
    {CX_PKHAND_FULLHOUSE, "06_FullHouse", 78},
    {CX_PKHAND_FOURCARD, "07_FourOfKind", 78},
    {CX_PKHAND_STRAIGHTFLUSH, "08_StraightFlush", 79},
    {CX_PKHAND_ROYALFLUSH, "09_RoyalFlush", 79},
};

}  // namespace

void HandDisplayer::SetPosition(packets::tour::_e_tour_type type) {
    PutAt(_trEffect, type == packets::tour::_e_tour_type::png_game ? _trPickAndGo : _trHoldem);
}

void HandDisplayer::DisplayHand(bool isShow, _e_pkhand hand, _e_pcard_in_hand handDetail, bool isPlaySound) {
    Display("FX_HandsRanked_", isShow, hand, handDetail, isPlaySound);
}

void HandDisplayer::DisplayHand_RIT(bool isShow, _e_pkhand hand, _e_pcard_in_hand handDetail,
                                    bool isPlaySound) {
    Display("FX_HandsRanked_rit_", isShow, hand, handDetail, isPlaySound);
}

void HandDisplayer::Display(std::string_view states, bool isShow, _e_pkhand hand, _e_pcard_in_hand handDetail,
                            bool isPlaySound) {
    if (!_animation) return;
    _animation->Stop();
    const auto banner = std::ranges::find_if(kBanners, [&](const Banner& each) {
        // For other hands the detail is ignored, so a flush is found whatever comes with it. Three
        // of a kind with PIH_TWO skips two rows and takes "seat_set"; a detail without a row shows
        // nothing.
        return each.hand == hand && (hand != CX_PKHAND_THREECARD || each.detail == handDetail);
    });
    if (!isShow || banner == std::end(kBanners)) return;
    GetObject().SetActive(true);
    _textHand->SetTerm(banner->term ? banner->term : HandTerm(hand));
    // The callback stops the animation when it has played out, so no caller has to hide the
    // banner.
    _animation->Play(std::string(states) + banner->state, [this] { _animation->Stop(); });
    if (isPlaySound) app::SoundManager::Instance()->PlaySound(banner->sound);
}

}  // namespace table
