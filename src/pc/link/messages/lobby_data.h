#pragma once

#include "net/packets/lobby/shared/clubs.h"
#include "net/packets/shared/enums.h"
#include "pc/link/fields.h"
#include "pc/link/records.h"

// What a phone holds itself, and a window is told by the lobby: when it connects, and at each change.
namespace pc {

struct P_Account_Data_INFO_PC {
    int64 _gcKey{};
    LinkText _uid;
    int64 _userNumber{};
    LinkText _userName;
    int32 _level{};
    LinkText _nationalFlag;
    LinkText _avatarImageName;
    packets::_e_client_label _userlabel{};
    LinkText _sessionKey;
    LinkText _userRank;
    LinkText _userPoint;
    int32 _frameIndex{};
    int32 _frameLevel{};
    int64 _placeID{};
    LinkText _placeName;
    LinkText _placeIconName;
    TO_WINDOW(_gcKey, _uid, _userNumber, _userName, _level, _nationalFlag, _avatarImageName, _userlabel,
              Secret(_sessionKey), _userRank, _userPoint, _frameIndex, _frameLevel, _placeID, _placeName,
              _placeIconName)
    static constexpr Traits kTraits{.hides_cover = true};
};

struct P_Change_Frame_REQ_PC {
    int32 _frameIndex{};
    int32 _frameLevel{};
    TO_WINDOW(_frameIndex, _frameLevel)
};

struct P_Config_INFO_PC {
    uint8 _serverZone{};  // a SERVERZONE
    bool _isShowKrvPlace{};
    bool _isShowAOF{};
    int64 _clockIsBehind{};  // so many ticks this machine's clock is behind the server's
    TO_WINDOW(_serverZone, _isShowKrvPlace, _isShowAOF, _clockIsBehind)
    static constexpr Traits kTraits{.hides_cover = true};
};

struct P_Setting_Change_RES_PC {
    int64 _gcKey{};
    LinkText _settingData;  // JSON
    TO_WINDOW(_gcKey, _settingData)
    static constexpr Traits kTraits{.hides_cover = true};
};

struct P_HotKey_Data_INFO_PC {
    Dictionary<uint32, LinkHotkey> _listHotkey;  // by HotKeyType
    TO_WINDOW(_listHotkey)
    static constexpr Traits kTraits{.hides_cover = true};
};

struct P_Chat_Bubble_String_INFO_PC {
    int64 _gcKey{};
    Dictionary<int32, List<LinkText>> _chatBubbleStrings;  // by category
    TO_WINDOW(_gcKey, _chatBubbleStrings)
    static constexpr Traits kTraits{.hides_cover = true};
};

struct P_Agent_Recommend_INFO_PC {
    packets::_s_agent_recommend _info;
    TO_WINDOW(_info)
};

struct P_Get_Card_List_RES_PC {
    int32 _cardIndex{};  // the chosen design
    TO_WINDOW(_cardIndex)
};

}  // namespace pc
