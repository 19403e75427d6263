/*
 * Builds the chat's requests to the server and deals with their answers. The constructors fill in
 * the parameters, and the handlers pass fetched lines on to the chat controller, the rooms or the
 * Java chat. Commands that fetch alliance lines remember the alliance from when they were made; if
 * the player has changed it by the time of the answer, they treat the answer as a failure. When a
 * fetch brings nothing, the Java chat is still told, so that it doesn't go on waiting.
 */
#include "game/chat/ChatCommands.h"

#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/texts/Languages.h"
#include "game/items/ToolController.h"
#include "game/mail/MailService.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

constexpr auto toKingdom = "chat.country", toAlliance = "al.msg";
// Error codes of the server. The first is also the key of the text that the player is shown.
constexpr auto bannedFromChat = Text::chatSilencedBy, bannedFromHorn = Text::hornIsForbidden;

}  // namespace

CountryChatCommand::CountryChatCommand(int type, const ChatLine& line)
    : WordsCommand(type == ChatChannel::Country ? toKingdom : toAlliance, WordsBox::ofList(type)), m_post(line.post) {
    // A line with a dialog key or a local send time doesn't come from a box of the game, so its
    // words aren't carried along.
    m_isTyped = line.post == ChatPost::Plain && line.key.empty() && line.sendLocalTime.empty();
    if (m_isTyped) carry(line.text);
    putParam("msg", line.text);
    putParam("lang", CCCommonUtils::getLanguage());
    putParam("post", line.post);
    putParam("sendLocalTime", line.sendLocalTime);
    if (!line.key.empty()) putParam("dialog", line.key);
    if (line.arguments) putParam("msgarr", line.arguments);
}

bool CountryChatCommand::isAnsweredBy(const std::string& name) const {
    // If "al.msg" is answered while only a "chat.country" line is open, the kingdom's command
    // takes the answer. If an alliance line is open too, the answer is left to that one.
    bool isMisnamed = (name == toKingdom || name == toAlliance) && !transport().isOpen(name);
    return isMisnamed || WordsCommand::isAnsweredBy(name);
}

bool CountryChatCommand::sharesReport() const { return m_post == ChatPost::Battle || m_post == ChatPost::Report; }

bool CountryChatCommand::isAskedFor() const { return m_isTyped || m_post == ChatPost::Recruitment || sharesReport(); }

void CountryChatCommand::handleSuccess(Dictionary* params) {
    if (m_post == ChatPost::Recruitment) {
        CCCommonUtils::flyWarning(textFor(Text::recruitingCallHeard));
        player().readGold(params, "gold");
    } else if (sharesReport()) {
        CCCommonUtils::flyWarning(textFor(Text::reportIsShared));
    }
}

void CountryChatCommand::handleRefusal(Dictionary* params) {
    WordsCommand::handleRefusal(params);
    // A ban is always explained in a dialog, even for lines the game sent by itself. Other
    // refusals show a banner only if the player waits for an outcome.
    if (params->text("errorCode") != bannedFromChat)
        return setRefusalNotice(isAskedFor() ? RefusalNotice::Banner : RefusalNotice::None);
    // `banTime` is the end of the ban in milliseconds. With 1700000060000 and a clock at
    // 1700000000, 60 seconds are left; a ban that has just run out gives 0 instead of a negative
    // time.
    auto secondsLeft = std::max<int64_t>(params->integer64("banTime") / 1000 - unixTime(), 0);
    CCCommonUtils::tellInDialog(textFor(bannedFromChat, params->text("banGmName"), CC_SECTOA(secondsLeft)));
}

NoticeChatCommand::NoticeChatCommand(const std::string& message, int itemId, bool usePoint, const std::string& sendLocalTime)
    : WordsCommand("chat.notice", WordsBox::ofList(ChatChannel::Country)), m_usePoint(usePoint), m_itemId(itemId) {
    if (sendLocalTime.empty()) carry(message);
    putParam("msg", message);
    putParam("usePoint", int(usePoint));
    putParam("itemId", std::to_string(itemId));
    putParam("sendLocalTime", sendLocalTime);
}

void NoticeChatCommand::handleSuccess(Dictionary* params) {
    // The balance is only read if the answer has one; an answer without "gold" leaves the player's
    // gold alone.
    if (!params->text("gold").empty()) player().readGold(params, "gold");
    // The item is taken off here, after success, so a refused horn costs none.
    if (!m_usePoint) tools().takeOne(m_itemId);
}

void NoticeChatCommand::handleRefusal(Dictionary* params) {
    WordsCommand::handleRefusal(params);
    if (params->text("errorCode") != bannedFromHorn) return setRefusalNotice(RefusalNotice::Dialog);
    // Brought from milliseconds to seconds, and stored before the ban is shown.
    chat().setNoticeBanTime(params->number("noticeBanTime") / 1000);
    chat().showNoticeBan();
}

GetChatCommand::GetChatCommand(int type, int held) : CommandBase("chat.get"), m_type(type) {
    putParam("type", type);
    putParam("start", held);
    // Both ends are included. If a page had 20 lines and 40 were held, this would ask for 40 to
    // 59.
    putParam("end", held + ChatController::pageSize - 1);
    putParam("lang", CCDevice::getLanguage());
}

void GetChatCommand::handleSuccess(Dictionary* params) {
    // Going through `handleFailure` also takes back the channel's up-to-date mark, so that its
    // lines can be fetched again.
    if (!m_audience.mayRead(m_type)) return handleFailure();
    bool isNewestPage = getData()->integer("start") == 0;
    // Has to happen before `retRequestChat` merges the page in, or the new lines would be thrown
    // away with the thinned ones.
    if (isNewestPage) chat().forgetThinnedLines(m_type);
    chat().retRequestChat(params, m_type);
}

void GetChatCommand::handleFailure() { chat().receiveNoAnswer(m_type); }

GetMsgBySeqIdCommand::GetMsgBySeqIdCommand(int start, int end, int channel, const std::string& id)
    : DialogCommand("chat.get.by.seq"), m_isRangeEmpty(end <= start), m_channel(channel), m_id(id) {
    putParam("start", std::to_string(start));
    putParam("end", std::to_string(end));
    putParam("type", channel);
    putParam("id", id);
}

void GetMsgBySeqIdCommand::handleSuccess(Dictionary* params) {
    if (m_channel == ServiceChannel::Alliance && !m_audience.mayRead(ChatChannel::Alliance)) return handleFailure();
    auto* lines = params->as<Array>("msg");
    if (!lines) ChatServiceVantor::postChannelNoMoreData(m_channel, true);
    else if (m_channel == ServiceChannel::Country) chat().m_countryHasMore = false;
    if (!lines || (lines->empty() && !m_isRangeEmpty)) return ChatServiceVantor::postNoMoreMessage(m_channel);

    bool isRoom = m_channel == ServiceChannel::ChatRoom && chatRooms().getChatRoomEnable();
    // Older lines are added to the room's mail, so without that mail there is nowhere to put them.
    if (isRoom && !MailStore::findMail(m_id)) return ChatServiceVantor::postNoMoreMessage(m_channel);
    // Stays empty for channels that neither branch below handles; the Java chat is notified even
    // then.
    auto* entries = Array::create();
    if (isRoom) entries = chatRooms().addOlderRoomMessages(m_id, lines);
    else if (ServiceChannel::isChat(m_channel)) entries = chat().addFetchedLines(lines, ServiceChannel::chatTypeOf(m_channel));
    chat().notifyMsgToAndroid(entries, m_channel, m_id, params->text("name"));
}

void GetMsgBySeqIdCommand::handleFailure() { ChatServiceVantor::postNoMoreMessage(m_channel); }

GetMultiUserInfoCommand::GetMultiUserInfoCommand(const std::vector<std::string>& uids) : DialogCommand("get.user.info.multi") {
    auto* list = Array::create();
    for (auto& uid : uids) list->add(uid);
    putParam("uids", list);
    putParam("allservers", "1");
}

void GetMultiUserInfoCommand::handleSuccess(Dictionary* params) { chat().getMultiUserInfoCallback(params); }

TranslateCommand::TranslateCommand(const std::string& message) : DialogCommand("translate") {
    putParam("msg", message);
    putParam("toLang", CCCommonUtils::getLanguage());
}
