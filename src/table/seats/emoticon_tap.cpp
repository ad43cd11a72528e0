/*
 * Supplies the picker with emoticons: cells that show and send one, and the list of their indexes
 * by last use.
 */
#include "table/seats/emoticon_tap.h"

#include <numeric>

#include "table/seats/community/emoticon.h"

namespace table {

// Sending and sorting must share this prefix, or the order would ignore what was sent. Emoticon 5
// is stored under "EMOTICON_UNIQUE_KEY5".
static constexpr std::string_view EMOTICON_UNIQUE_KEY = "EMOTICON_UNIQUE_KEY";

void EmoticonObject::Set(int64 gcKey, int32 index) {
    mGCKey = gcKey;
    mIndex = index;
    _imgEmoticon->Set(Emoticon::Picture(index));
}

void EmoticonObject::OnClickCardButton() { Send(packets::_e_emoji::emoji, EMOTICON_UNIQUE_KEY); }

std::vector<int32> EmoticonTap::GetEmoticonIndexList() {
    std::vector<int32> indexes(Emoticon::MAX_EMOTICON_COUNT);
    std::iota(indexes.begin(), indexes.end(), 0);
    return ByLastUse(std::move(indexes), EMOTICON_UNIQUE_KEY);
}

}  // namespace table
