#pragma once

#include "engine/base/Values.h"
#include "game/texts/mail/Chat.h"

#include <cstdint>
#include <string>
#include <tuple>

class MailDialogInfo;
class MailInfo;

/// Who writes what comes from the game itself. It is also the text key of that sender's name.
inline constexpr auto systemSender = Text::heraldName;

/// Where a chat message was written.
namespace ChatChannel {
enum : int { Country = 0, Alliance = 2 };
}

/// What a chat message brings besides words.
namespace ChatPost {
enum : int {
    Plain = 0,
    Proclamation = 1,  // an alliance is founded, or its announcement has changed
    AllianceNotice = 2,
    Recruitment = 3,
    Battle = 4,
    Report = 5,
    Horn = 6,
    Equipment = 7,
    Place = 8,
    Equipment2 = 9,
    Notice = 100,     // of a conversation
    Moderator = 200,  // of a conversation
};
}

/// A chat message as the server sends it.
struct ChatInfo {
    ChatInfo() = default;
    explicit ChatInfo(const engine::Dictionary* data);
    /// What tells one line from another.
    auto identity() const { return std::tuple(uid, time, seqId, msg); }

    std::string uid;  // "senderUid"
    int type = ChatChannel::Country;
    std::string name;     // "senderName", "name"
    std::string msg;      // "msg", "message"
    int64_t time = 0;     // server time
    std::string headPic;  // "senderPic", "icon"
    bool isNew = true;
    std::string asn;  // "asn", "abbr"
    int vip = 0;
    std::string translationMsg;  // "translationMsg", "translate"
    std::string originalLang;    // "originalLang", "lang"
    int post = ChatPost::Plain;
    int gmFlag = 0;
    int64_t banTime = 0;  // game clock
    std::string banGmName;
    int timeTextReady = 0;  // 1: `timeText` is worked out
    std::string timeText;
    int showTranslation = 0;  // 1: the player reads the line as it was written
    std::string officer;
    std::string guardian;
    std::string allianceId;
    bool isAnswered = false;  // the player has followed the call of this alliance
    std::string senderAllianceId;
    int msgType = 0;  // "type"; see `CommentBoard`
    int itemId = 0;
    int headPicVer = 0;  // "senderPicVer"
    std::string sendLocalTime;
    int seqId = 0;
    int64_t lastUpdateTime = 0;
    std::string reportAtt;
    std::string reportDef;
    std::string reportLang;  // text key
    std::string reportUid;
    std::string reportAttAbbr;
    std::string reportDefAbbr;
    std::string postUid;  // "reportUid" of a shared report
    int equipId = 0;
    std::string place;  // "563:631": a tile of the world map, which a `ChatPost::Place` shares
};

/// A chat message or a line of a conversation, in the form in which the app's own chat screen takes both.
class ChatMailInfo : public engine::Object {
public:
    static ChatMailInfo* create(const ChatInfo& info, bool isNew);
    static ChatMailInfo* create(const MailInfo* mail, const MailDialogInfo* dialog, bool isNew, int channel);

    std::string dialogUid;
    bool isNew = true;
    int channel = -1;  // a `ServiceChannel`
    std::string msg;
    std::string translationMsg;
    std::string timeText;
    int64_t time = 0;
    std::string oldName;
    std::string fromUid;
    std::string name;
    std::string vipText;
    std::string headPic;
    int headPicVer = 0;
    std::string customHeadPicUrl;
    std::string customHeadPicPath;
    bool hasCustomHeadPic = false;
    bool isSelf = false;
    std::string uid;
    std::string asn;
    int post = -1;
    int gmFlag = 0;
    std::string allianceId;
    std::string reportUid;
    std::string postUid;
    int equipId = 0;
    std::string originalLang;
    int itemId = -1;
    std::string sendLocalTime;
    int seqId = 0;
    int64_t lastUpdateTime = 0;

private:
    void takeOwnLine(const MailInfo& mail);
    void takePartnersLine(const MailInfo& mail, const MailDialogInfo& line);
    void findCustomPicture();
};
