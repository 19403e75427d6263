/*
 * Gives the chat service's Java records a C++ form, each naming the Java class it stands for, and
 * registers those classes through `Models`. The game fills such records and hands them over in
 * arrays, which `recordsIn` turns into shared pointers for the service to copy from. A `Models`
 * has to exist before the game looks these classes up.
 */
#pragma once

#include "host/java/Class.h"

/// The chat service's records, which the game makes and fills field by field.
namespace chatservice {

// The name given to the base is what a JNI call on the record looks its methods up by, so it must
// be the one registered in `Models`.
struct MsgItem : java::Object {
    static constexpr auto javaClass = "com/ovrin/chatservice/model/MsgItem";
    MsgItem() : Object(javaClass) {}

    bool isNewMsg = false, isSelfMsg = false;
    int channelType = 0, sequenceId = 0, lastUpdateTime = 0, post = 0, gmod = 0, headPicVer = 0, createTime = 0,
        sendLocalTime = 0;
    std::string mailId, vip, uid, name, asn, msg, translateMsg, headPic, attachmentId, originalLang;
};

struct MailData : java::Object {
    static constexpr auto javaClass = "com/ovrin/chatservice/model/mail/MailData";
    MailData() : Object(javaClass) {}

    int type = 0, createTime = 0, status = 0, reply = 0, rewardStatus = 0, itemIdFlag = 0, save = 0;
    std::string uid, title, contents, fromName, fromUid, rewardId;
};

struct UserInfo : java::Object {
    static constexpr auto javaClass = "com/ovrin/chatservice/model/UserInfo";
    UserInfo() : Object(javaClass) {}

    std::string uid, userName, headPic, allianceId, asn;
    int allianceRank = 0, headPicVer = 0, mGmod = 0, lastUpdateTime = 0, vipLevel = 0, vipEndTime = 0, serverId = 0,
        crossFightSrcServerId = 0;
};

struct LanguageItem : java::Object {
    static constexpr auto javaClass = "com/ovrin/chatservice/model/LanguageItem";
    LanguageItem() : Object(javaClass) {}

    std::string key, langValue;
};

/// The records in an array that an export has given.
template <class Record>
std::vector<std::shared_ptr<Record>> recordsIn(const std::shared_ptr<java::Object>& array) {
    // Entries may be null, and the callers skip them, so a gap in the array costs only that
    // record.
    return java::Conversion<std::vector<std::shared_ptr<Record>>>::toCpp(array);
}

/// While it lives, Java has their classes.
class Models {
public:
    Models();

private:
    java::Class m_message{MsgItem::javaClass};
    java::Class m_mail{MailData::javaClass};
    java::Class m_user{UserInfo::javaClass};
    java::Class m_text{LanguageItem::javaClass};
};

}  // namespace chatservice
