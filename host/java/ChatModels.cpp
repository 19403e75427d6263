/*
 * Makes four C++ structs available as Java classes, so that code which works through Java names
 * can create them and reach their fields. Each block gives a class its constructor and then pairs
 * field names with member pointers. A member added to one of the structs needs a line of its own
 * here before it can be reached by name.
 */
#include "host/java/ChatModels.h"

namespace chatservice {

Models::Models() {
    // "()V" is the JNI signature of a constructor without arguments. A new object therefore starts
    // with the struct's own initial values, and its contents have to be set field by field.
    m_message.constructor("()V", [] { return std::make_shared<MsgItem>(); })
        .field("isNewMsg", &MsgItem::isNewMsg)
        .field("isSelfMsg", &MsgItem::isSelfMsg)
        .field("channelType", &MsgItem::channelType)
        .field("sequenceId", &MsgItem::sequenceId)
        .field("lastUpdateTime", &MsgItem::lastUpdateTime)
        .field("post", &MsgItem::post)
        .field("gmod", &MsgItem::gmod)
        .field("headPicVer", &MsgItem::headPicVer)
        .field("createTime", &MsgItem::createTime)
        .field("sendLocalTime", &MsgItem::sendLocalTime)
        .field("mailId", &MsgItem::mailId)
        .field("vip", &MsgItem::vip)
        .field("uid", &MsgItem::uid)
        .field("name", &MsgItem::name)
        .field("asn", &MsgItem::asn)
        .field("msg", &MsgItem::msg)
        .field("translateMsg", &MsgItem::translateMsg)
        .field("headPic", &MsgItem::headPic)
        .field("attachmentId", &MsgItem::attachmentId)
        .field("originalLang", &MsgItem::originalLang);
    // The compiler checks the member pointer but not the text beside it: when a member is renamed,
    // its Java name has to stay, or lookups by that name fail.
    m_mail.constructor("()V", [] { return std::make_shared<MailData>(); })
        .field("type", &MailData::type)
        .field("createTime", &MailData::createTime)
        .field("status", &MailData::status)
        .field("reply", &MailData::reply)
        .field("rewardStatus", &MailData::rewardStatus)
        .field("itemIdFlag", &MailData::itemIdFlag)
        .field("save", &MailData::save)
        .field("uid", &MailData::uid)
        .field("title", &MailData::title)
        .field("contents", &MailData::contents)
        .field("fromName", &MailData::fromName)
        .field("fromUid", &MailData::fromUid)
        .field("rewardId", &MailData::rewardId);
    // The field is "mGmod" here but "gmod" in the message: names belong to their class and can't
    // be evened out on this side alone.
    m_user.constructor("()V", [] { return std::make_shared<UserInfo>(); })
        .field("uid", &UserInfo::uid)
        .field("userName", &UserInfo::userName)
        .field("headPic", &UserInfo::headPic)
        .field("allianceId", &UserInfo::allianceId)
        .field("asn", &UserInfo::asn)
        .field("allianceRank", &UserInfo::allianceRank)
        .field("headPicVer", &UserInfo::headPicVer)
        .field("mGmod", &UserInfo::mGmod)
        .field("lastUpdateTime", &UserInfo::lastUpdateTime)
        .field("vipLevel", &UserInfo::vipLevel)
        .field("vipEndTime", &UserInfo::vipEndTime)
        .field("serverId", &UserInfo::serverId)
        .field("crossFightSrcServerId", &UserInfo::crossFightSrcServerId);
    m_text.constructor("()V", [] { return std::make_shared<LanguageItem>(); })
        .field("key", &LanguageItem::key)
        .field("langValue", &LanguageItem::langValue);
}

}  // namespace chatservice
