/*
 * Hands parked pages of chat lines, mails and users to the chat service as arrays of its own Java
 * model objects. An export reads its Java arguments, lets askGame look the page up and turn its
 * records into JavaItems, and builds the Java objects from these afterwards. Pages of mails, and
 * of messages of kind "0" or "1", leave their dictionary once they have given items, so such an
 * index can be fetched once. Pages of users stay where they are.
 */
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/service/Exporting.h"
#include "game/chat/service/GameHost.h"
#include "game/chat/service/JavaItems.h"
#include "game/mail/MailService.h"
#include "game/models/mail/ChatInfo.h"

using namespace engine;

namespace {

// Picks the id that a post refers to; which field holds it depends on the kind of post. Other
// kinds give nullopt, which is not the same as an empty id: messageItem then leaves the key out.
std::optional<std::string> attachmentOf(const ChatMailInfo& message) {
    switch (message.post) {
        case ChatPost::Recruitment: return message.allianceId;
        case ChatPost::Battle:
        case ChatPost::Report: return message.reportUid;
        case ChatPost::Equipment:
        case ChatPost::Equipment2: return std::to_string(message.equipId);
        default: return std::nullopt;
    }
}

JavaItem messageItem(const ChatMailInfo& message) {
    JavaItem item{{"isNewMsg", message.isNew},
                  {"isSelfMsg", message.isSelf},
                  {"channelType", message.channel},
                  {"sequenceId", message.seqId},
                  {"lastUpdateTime", int(message.lastUpdateTime)},
                  {"post", message.post},
                  {"gmod", message.gmFlag},
                  {"headPicVer", message.headPicVer},
                  {"mailId", message.dialogUid},
                  {"vip", message.vipText},
                  {"createTime", int(message.time)},
                  {"uid", message.uid},
                  {"name", message.name},
                  {"asn", message.asn},
                  {"msg", std::string(ChatServiceVantor::checkedMessage(message.msg))},
                  {"translateMsg", message.translationMsg},
                  {"headPic", message.headPic},
                  {"originalLang", message.originalLang},
                  {"sendLocalTime", intOf(message.sendLocalTime)}};
    if (auto attachment = attachmentOf(message)) item.emplace_back("attachmentId", *attachment);
    return item;
}

// The time is divided before it is narrowed: 1,500,000,000,000 would not fit into an int,
// 1,500,000,000 does.
JavaItem mailItem(const Dictionary& mail) {
    JavaItem item{{"createTime", int(mail.integer64("createTime") / 1000)}, {"fromUid", mail.text("fromUser")}};
    for (auto* key : {"type", "status", "reply", "rewardStatus", "itemIdFlag", "save"}) item.emplace_back(key, mail.integer(key));
    for (auto* key : {"uid", "title", "contents", "fromName", "rewardId"}) item.emplace_back(key, mail.text(key));
    return item;
}

// The first three keys are written in any case. The others appear just when the record has them,
// so that a missing rank is not passed on as a rank of 0.
JavaItem userItem(const Dictionary& user) {
    JavaItem item;
    for (auto* key : {"uid", "userName", "headPic"}) item.emplace_back(key, user.text(key));
    for (auto* key : {"allianceId", "asn"})
        if (user.has(key)) item.emplace_back(key, user.text(key));
    for (auto* key :
         {"allianceRank", "headPicVer", "mGmod", "lastUpdateTime", "vipLevel", "vipEndTime", "serverId", "crossFightSrcServerId"})
        if (user.has(key)) item.emplace_back(key, user.integer(key));
    return item;
}

// The result is as long as the page: a record of another type leaves an empty item in its place.
// So an empty result means an empty page, not one whose records could not be read.
template <class Record>
JavaItems itemsOf(const Array& page, JavaItem (*itemOf)(const Record&)) {
    JavaItems items(page.size());
    for (size_t i = 0; i < page.size(); ++i)
        if (auto* record = page.as<Record>(i)) items[i] = itemOf(*record);
    return items;
}

// Kind "0" reads the chat's pages, every other kind those of the mail service. A page of a kind
// other than "0" and "1" stays parked after it was read.
JavaItems takeMessages(int index, const std::string& kind) {
    bool isChat = kind == "0", isConversation = kind == "1";
    Dictionary* pages = isChat ? chat().m_chatBatches : mailService().mailMsgBatches;
    // The items are built before the page is removed, since the removal may free the records they
    // are read from.
    auto items = itemsOf(*pages->array(index), messageItem);
    if (!items.empty() && (isChat || isConversation)) pages->remove(index);
    return items;
}

JavaItems takeMails(int index) {
    Dictionary* pages = mailService().mailDataBatches;
    auto items = itemsOf(*pages->array(index), mailItem);
    if (!items.empty()) pages->remove(index);
    return items;
}

/// An empty page is an answer too: a search has found nobody.
std::optional<JavaItems> findUsers(int index) {
    // A missing page becomes nullopt and reaches Java as null, while a page without users reaches
    // it as an array of length 0.
    auto* page = chat().m_userInfoBatches->as<Array>(index);
    return page ? std::optional(itemsOf(*page, userItem)) : std::nullopt;
}

}  // namespace

jobjectArray GAME_HOST(getChatInfoArray)(JNIEnv* java, jclass, jint index, jstring kindText) {
    auto kind = readText(java, kindText);
    if (index < 0 || kind.empty()) {
        logInfo("(int)chatInfoNo<0");
        return nullptr;
    }
    // The references to index and kind hold, because askGame gives back the items before this
    // function goes on.
    auto items = askGame([&] { return takeMessages(index, kind); });
    return items.empty() ? nullptr : itemsToJava(java, "com/ovrin/chatservice/model/MsgItem", items);
}

jobjectArray GAME_HOST(getMailDataArray)(JNIEnv* java, jclass, jint index) {
    if (index < 0) {
        logInfo("getMailDataArray mailDataIndex<0");
        return nullptr;
    }
    auto items = askGame([&] { return takeMails(index); });
    return items.empty() ? nullptr : itemsToJava(java, "com/ovrin/chatservice/model/mail/MailData", items);
}

jobjectArray GAME_HOST(getUserInfoArray)(JNIEnv* java, jclass, jint index) {
    auto items = askGame([&] { return findUsers(index); });
    return items ? itemsToJava(java, "com/ovrin/chatservice/model/UserInfo", *items) : nullptr;
}
