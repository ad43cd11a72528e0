#pragma once

#include "net/packets/core/declarations.h"

// What the messenger service tells about players and conversations. app::FormReply reads them:
//
//     for (const UserListInfo& user : reply.List<UserListInfo>()) ...
namespace social {

using packets::int32;
using packets::int64;

// What the player is to another one, as all services number it.
enum Relation : int32 { kStranger = 0, kFollowed = 1, kBlocked = 2 };

// A player in a list.
struct UserListInfo : packets::WebRecord {
    int64 _userNo = 0;
    int32 _level = 0;
    std::string _userNick;
    std::string _countrycode;
    std::string _imagePic;
    int32 _relation = kStranger;
    int32 _isOnline = 0;
    int32 _playCount = 0;
    std::string _uid;
    int32 _st = 1;  // _e_client_label
    int32 _newCount = 0;
    std::string _lastLoginTime;
    int32 _frame_id = 0;
    int32 _frame_lv = 0;
    int32 _site = 0;
    bool _isDelete = false;  // ticked in a list; no reply fills it

    bool Fields(packets::Archive& archive) {
        return archive("uno", _userNo) && archive("tier", _level) && archive("nick", _userNick) &&
               archive("c", _countrycode) && archive("i", _imagePic) && archive("r", _relation) &&
               archive("on", _isOnline) && archive("p", _playCount) && archive("uid", _uid) &&
               archive("st", _st) && archive("new", _newCount) && archive("login_dt", _lastLoginTime) &&
               archive("frame_idx", _frame_id) && archive("frame_lv", _frame_lv) && archive("site", _site);
    }
};

// The same player, as the list of those to whom something was sent lately names the members.
struct RecipientInfo : UserListInfo {
    bool Fields(packets::Archive& archive) {
        return archive("target_uno", _userNo) && archive("nick", _userNick) &&
               archive("country", _countrycode) && archive("img", _imagePic) && archive("status2", _st) &&
               archive("frame_idx", _frame_id) && archive("frame_lv", _frame_lv) && archive("site", _site) &&
               archive("on", _isOnline) && archive("login_dt", _lastLoginTime);
    }
};

// A conversation, with its partner and its last message.
struct UserMessageInfo : packets::WebRecord {
    int32 _chatNo = 0;
    int64 _userNo = 0;
    int32 _newCount = 0;
    std::string _lastChat;
    std::string _lastRecvTime;  // UTC
    std::string _imagePic;
    std::string _userNick;
    int32 _relation = kStranger;
    int32 _st = 1;
    int32 _level = 0;
    std::string _lastLoginTime;
    int32 _isOnline = 0;
    int32 _frame_id = 0;
    int32 _frame_lv = 0;
    std::string _country;
    bool _isDelete = false;

    bool Fields(packets::Archive& archive) {
        return archive("num", _chatNo) && archive("uno", _userNo) && archive("new", _newCount) &&
               archive("chat", _lastChat) && archive("dt", _lastRecvTime) && archive("i", _imagePic) &&
               archive("n", _userNick) && archive("r", _relation) && archive("st", _st) &&
               archive("tier", _level) && archive("login_dt", _lastLoginTime) && archive("on", _isOnline) &&
               archive("frame_idx", _frame_id) && archive("frame_lv", _frame_lv) &&
               archive("country", _country);
    }
};

// One message of a conversation.
struct UserMessageDetailInfo : packets::WebRecord {
    enum Type : int32 { kText = 0, kTransfer = 1 };

    int32 _seq = 0;  // rises with time; kLocal for what only this client knows
    int32 _my = 0;   // 1: the player wrote it
    int32 _type = kText;
    std::string _chat;
    std::string _lastRecvTime;  // UTC
    int64 _gold = 0;            // of a transfer

    static constexpr int32 kLocal = -1;

    bool Fields(packets::Archive& archive) {
        return archive("seq", _seq) && archive("my", _my) && archive("chat", _chat) &&
               archive("dt", _lastRecvTime) && archive("t", _type) && archive("i", _gold);
    }
};

// A player's hands of one kind of game, in the service's own words.
struct UserInfo_GameHistory : packets::WebRecord {
    int32 _svNum = 0;  // _e_si_no
    std::string _strHandWinPlayed;
    std::string _strBiggestPot;

    bool Fields(packets::Archive& archive) {
        return archive("sv", _svNum) && archive("h", _strHandWinPlayed) && archive("b", _strBiggestPot);
    }
};

struct UserInfo_UserData : packets::WebRecord {
    int32 _level = 0;
    std::string _nickName;
    std::string _uid;
    int32 _relation = kStranger;
    packets::List<UserInfo_GameHistory> _historyList;

    bool Fields(packets::Archive& archive) {
        return archive("tier", _level) && archive("nick", _nickName) && archive("uid", _uid) &&
               archive("relation", _relation) && archive("list", _historyList);
    }
};

}  // namespace social
