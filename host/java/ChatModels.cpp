#include "host/java/ChatModels.h"

namespace chatservice {

namespace {

template <class Record, class T>
void addFields(java::Class& type, std::initializer_list<std::pair<const char*, T Record::*>> fields) {
    for (auto [name, member] : fields) type.field(name, java::Conversion<T>::signature, member);
}

}  // namespace

Models::Models() {
    m_message.constructor("()V", [] { return std::make_shared<MsgItem>(); });
    addFields<MsgItem, bool>(m_message, {{"isNewMsg", &MsgItem::isNewMsg}, {"isSelfMsg", &MsgItem::isSelfMsg}});
    addFields<MsgItem, int>(m_message, {{"channelType", &MsgItem::channelType},
                                        {"sequenceId", &MsgItem::sequenceId},
                                        {"lastUpdateTime", &MsgItem::lastUpdateTime},
                                        {"post", &MsgItem::post},
                                        {"gmod", &MsgItem::gmod},
                                        {"headPicVer", &MsgItem::headPicVer},
                                        {"createTime", &MsgItem::createTime},
                                        {"sendLocalTime", &MsgItem::sendLocalTime}});
    addFields<MsgItem, std::string>(m_message, {{"mailId", &MsgItem::mailId},
                                                {"vip", &MsgItem::vip},
                                                {"uid", &MsgItem::uid},
                                                {"name", &MsgItem::name},
                                                {"asn", &MsgItem::asn},
                                                {"msg", &MsgItem::msg},
                                                {"translateMsg", &MsgItem::translateMsg},
                                                {"headPic", &MsgItem::headPic},
                                                {"attachmentId", &MsgItem::attachmentId},
                                                {"originalLang", &MsgItem::originalLang}});

    m_mail.constructor("()V", [] { return std::make_shared<MailData>(); });
    addFields<MailData, int>(m_mail, {{"type", &MailData::type},
                                      {"createTime", &MailData::createTime},
                                      {"status", &MailData::status},
                                      {"reply", &MailData::reply},
                                      {"rewardStatus", &MailData::rewardStatus},
                                      {"itemIdFlag", &MailData::itemIdFlag},
                                      {"save", &MailData::save}});
    addFields<MailData, std::string>(m_mail, {{"uid", &MailData::uid},
                                              {"title", &MailData::title},
                                              {"contents", &MailData::contents},
                                              {"fromName", &MailData::fromName},
                                              {"fromUid", &MailData::fromUid},
                                              {"rewardId", &MailData::rewardId}});

    m_user.constructor("()V", [] { return std::make_shared<UserInfo>(); });
    addFields<UserInfo, std::string>(m_user, {{"uid", &UserInfo::uid},
                                              {"userName", &UserInfo::userName},
                                              {"headPic", &UserInfo::headPic},
                                              {"allianceId", &UserInfo::allianceId},
                                              {"asn", &UserInfo::asn}});
    addFields<UserInfo, int>(m_user, {{"allianceRank", &UserInfo::allianceRank},
                                      {"headPicVer", &UserInfo::headPicVer},
                                      {"mGmod", &UserInfo::mGmod},
                                      {"lastUpdateTime", &UserInfo::lastUpdateTime},
                                      {"vipLevel", &UserInfo::vipLevel},
                                      {"vipEndTime", &UserInfo::vipEndTime},
                                      {"serverId", &UserInfo::serverId},
                                      {"crossFightSrcServerId", &UserInfo::crossFightSrcServerId}});

    m_text.constructor("()V", [] { return std::make_shared<LanguageItem>(); });
    addFields<LanguageItem, std::string>(m_text, {{"key", &LanguageItem::key}, {"langValue", &LanguageItem::langValue}});
}

}  // namespace chatservice
