#include "game/chat/ChatController.h"

#include "engine/base/Unicode.h"
#include "engine/scene/Director.h"
#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/ChatCommands.h"
#include "game/chat/News.h"
#include "game/chat/OldLines.h"
#include "game/chat/Sequence.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/scripts/LuaController.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

void showInHud(int type) {
    if (!ChatServiceVantor::enableNativeChat) hud().updateChatInfo(type);
    else if (!ChatServiceVantor::isChatShowing) hud().refreshChatInfo(type);
}

/// Whether the player hears a line. Of those whom he has blocked he hears only the horn, whichever way their lines come.
bool isHeard(const ChatInfo& line) { return line.post == ChatPost::Horn || !state().chatShieldInfo.isShield(line.uid); }

/// Whether a line is held already: a page may have brought it before its push comes.
bool isHeld(const ChatInfo& line, const std::vector<ChatInfo>& lines) {
    return line.seqId > 0 && std::ranges::find(lines, line.seqId, &ChatInfo::seqId) != lines.end();
}

}  // namespace

ChatController* ChatController::getInstance() { return PlayerObjects::get<ChatController>(); }

bool ChatController::tellIfWordless(const std::string& text) {
    if (!trimmed(text).empty()) return false;
    if (auto* scene = Director::shared().getRunningScene()) scene->setPositionY(0);  // the keyboard may have lifted it
    CCCommonUtils::flyHint("icon_Chat.png", textFor(Text::chatTitle), textFor(Text::chatNothingWritten));
    return true;
}

bool ChatController::say(int type, const ChatLine& line) {
    logDebug("sendCountryChat: {} bytes", line.text.size());
    if (tellIfWordless(line.text)) return false;
    if (linesOf(type)) (new CountryChatCommand(type, line))->sendAndRelease();
    return true;
}

void ChatController::receiveChat(const Dictionary* params) {
    ChatInfo line(params);
    if (!isHeard(line)) return;
    if (auto* lines = linesOf(line.type)) {
        if (!isHeld(line, *lines)) lines->push_back(line);
        noteIfNewest(line, line.type);
        forgetOldLines(line.type);
    }
    notifyChatMsgToAndroid(listOfOne(ChatMailInfo::create(line, true)));
    post(News::chatChanged);
    if (!isInScene(SceneController::Battle)) showInHud(line.type);
}

void ChatController::fetchMissedLines(int type) {
    if (linesOf(type) && m_channelsUpToDate.insert(type).second) (new GetChatCommand(type, 0))->sendAndRelease();
}

bool ChatController::sendRequestChat(int type) { return hasMore(type) && sendRequestChatFromAndroid(type); }

bool ChatController::sendRequestChatFromAndroid(int type) {
    auto* lines = linesOf(type);
    if (lines) (new GetChatCommand(type, int(lines->size())))->sendAndRelease();
    return lines != nullptr;
}

void ChatController::retRequestChat(const Dictionary* params, int type) {
    auto* fetched = params->as<Array>("msg");
    if (fetched && fetched->size() < pageSize) {
        hasMore(type) = false;
        ChatServiceVantor::postChannelNoMoreData(type, true);
    }
    if (!fetched || fetched->empty()) return receiveNoMessage(type);

    forgetLinesBeforeGap(recordsOf(fetched), type);
    notifyChatMsgToAndroid(addFetchedLines(fetched, type));
    showInHud(type);
    post(News::chatChanged);
}

void ChatController::receiveNoMessage(int type) { ChatServiceVantor::postNoMoreMessage(type); }

void ChatController::receiveNoAnswer(int type) {
    m_channelsUpToDate.erase(type);
    receiveNoMessage(type);
}

/// Forgets the oldest lines of a long list, but none for the Java chat: older lines are asked for by how many are held, and that
/// chat forgets none.
void ChatController::forgetOldLines(int type) {
    if (!ChatServiceVantor::enableNativeChat && OldLines::forgetIn(*linesOf(type))) hasMore(type) = true;
}

/// Forgets what is held from before a full page that doesn't reach back to it: lines may be missing in between. Only in the
/// alliance's chat can the player go back, and so gets them all.
void ChatController::forgetLinesBeforeGap(const std::vector<const Dictionary*>& page, int type) {
    if (type != ChatChannel::Alliance || page.size() < pageSize) return;
    int oldest = std::ranges::min(page | std::views::transform([](auto* line) { return line->integer("seqId"); }));
    if (std::ranges::find(m_allianceMsgs, oldest, &ChatInfo::seqId) != m_allianceMsgs.end()) return;
    if (std::erase_if(m_allianceMsgs, [&](auto& line) { return line.seqId < oldest; }) > 0) m_allianceHasMore = true;
}

Array* ChatController::addFetchedLines(const Array* fetched, int type, int heldSeqId) {
    auto* entries = Array::create();
    std::vector<ChatInfo> heard;
    for (auto* element : recordsOf(fetched)) {
        ChatInfo line(element);
        if (line.seqId > heldSeqId) entries->add(ChatMailInfo::create(line, false));
        if (isHeard(line)) heard.push_back(line);
    }
    if (auto* lines = linesOf(type)) {
        for (auto& line : heard) noteIfNewest(line, type);
        mergeInSequence(*lines, std::move(heard), [](auto& line) { return line.seqId; });
    }
    return entries;
}

void ChatController::noteIfNewest(const ChatInfo& line, int type) {
    if (line.seqId > newestOf(type).seqId) newestOf(type) = line;
}

std::vector<ChatInfo>* ChatController::linesOf(int type) {
    return type == ChatChannel::Country ? &m_countryMsgs : type == ChatChannel::Alliance ? &m_allianceMsgs : nullptr;
}

void ChatController::markBan(const std::string& uid, int64_t until, const std::string& moderator) {
    for (auto* lines : {&m_countryMsgs, &m_allianceMsgs}) {
        for (auto& line : *lines) {
            if (line.uid != uid) continue;
            line.banTime = until;
            line.banGmName = moderator;
        }
    }
    post(News::silencedChanged);
}

void ChatController::forgetBlockedLines() {
    for (int type : {ChatChannel::Country, ChatChannel::Alliance}) {
        auto& lines = *linesOf(type);
        std::erase_if(lines, std::not_fn(isHeard));
        if (isHeard(newestOf(type))) continue;
        newestOf(type) = lines.empty() ? ChatInfo() : lines.back();
        showInHud(type);
    }
    post(News::chatChanged);
}

void ChatController::fetchLinesOfUnblocked() {
    m_isAllianceThinned = true;
    expectMissedLines();
    fetchMissedLines(ChatChannel::Country);
    if (player().isInAlliance()) fetchMissedLines(ChatChannel::Alliance);
}

/// Forgets the alliance's lines if those of a player are missing among them: older ones are asked for by how many are held, and
/// the server counts his, too.
void ChatController::forgetThinnedLines(int type) {
    if (type != ChatChannel::Alliance || !std::exchange(m_isAllianceThinned, false)) return;
    m_allianceMsgs.clear();
    m_allianceHasMore = true;
}

void ChatController::forgetAllianceMessages() {
    m_isAllianceThinned = false;
    m_allianceMsgs.clear();
    m_lastAllianceMsg = {};
    m_allianceHasMore = true;
    m_channelsUpToDate.erase(ChatChannel::Alliance);
}

void ChatController::showLatestMessage(int type) {
    if (!linesOf(type)) return;
    if (ChatServiceVantor::enableNativeChat) showInHud(type);
    scripts().changeChatNotice();
}

// Nothing in the game calls these.

void ChatController::retFindUser(const Dictionary* params) {
    if (auto uid = params->text("uid"); !uid.empty()) m_foundUid = uid;
    else if (auto error = params->text("errorCode"); !error.empty()) logInfo("no player found: '{}'", error);
}
