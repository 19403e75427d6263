/*
 * Holds the comments of one alliance's board in the chat controller's state and trades them with
 * the server. `fetch` first notes whose board is being read, and the answers to both `fetch` and
 * `write` are checked against that note, so a late answer for another board changes nothing. An
 * accepted answer alters the list and then posts `News::chatChanged`. Screens read the lines
 * through `chatLinesOf`, which treats the board like one more channel.
 */
#include "game/chat/window/CommentBoard.h"

#include "game/alliance/commands/HomeCommands.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/ChatController.h"
#include "game/chat/News.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"

using namespace engine;

namespace {

std::vector<ChatInfo>& comments() { return chat().m_commentMsgs; }

/// Whether the player still reads this board: by the time that an answer comes it may be another.
bool isShown(const std::string& allianceId) { return chat().m_commentedAllianceId == allianceId; }

/// Reads the comments, of which the server lists the newest first.
void getServerData(Object* result) {
    // The answer replaces the whole list. If it carries no array, the board is left empty, and the
    // news goes out all the same.
    comments().clear();
    // Runs backwards to put the oldest first: of three comments it reads 2, 1, 0. The test comes
    // before the decrement, so the unsigned index ends at 0 and an empty page adds nothing.
    if (auto* page = dynamic_cast<Array*>(static_cast<NetResult*>(result)->getData()))
        for (size_t i = page->size(); i-- > 0;) comments().emplace_back(page->dictionary(i)).type = CommentBoard::list;
    post(News::chatChanged);
}

/// Adds the comment that the player has just written.
void callBackSuccess(const Dictionary* params) {
    bool isAllied = player().isInAlliance();
    // The reference holds only until the list grows again, so the comment is filled in completely
    // before the news goes out.
    auto& comment = comments().emplace_back();
    comment.type = CommentBoard::list;
    comment.uid = player().uid;
    comment.name = player().name;
    comment.msg = params->text("comment");
    comment.time = unixTime();
    comment.allianceId = comment.senderAllianceId = player().getAllianceId();
    comment.asn = isAllied ? ownAlliance().abbr : "";
    // `msgType` and `headPic` must follow the same condition, since the type tells whether the
    // picture is a flag or a portrait.
    comment.msgType = isAllied ? CommentBoard::withFlag : CommentBoard::withPortrait;
    comment.headPic = isAllied ? ownAlliance().icon : player().pic;
    comment.headPicVer = player().picVer;
    post(News::chatChanged);
}

}  // namespace

void CommentBoard::fetch(const std::string& allianceId) {
    // `exchange` stores the new id and gives back the old one. Another board's comments go at
    // once; on a repeated fetch the old ones stay until the answer comes.
    bool isAnother = std::exchange(chat().m_commentedAllianceId, allianceId) != allianceId;
    if (isAnother) comments().clear();
    auto* command = new GetAllianceCommentsCommand(allianceId, 1, localization().getLanguageFileName());
    // The id is captured by value, because the answer comes after this function has returned.
    command->setSuccessCallback(Callback::create(nullptr, [allianceId](Object* result) {
        if (isShown(allianceId)) getServerData(result);
    }));
    command->sendAndRelease();
}

void CommentBoard::write(const std::string& allianceId, const std::string& text) {
    if (ChatController::tellIfWordless(text)) return;
    sendAndThen(new AllianceSendCommentCommand(allianceId, text, localization().getLanguageFileName()),
                [allianceId](Dictionary* params) {
                    if (isShown(allianceId)) callBackSuccess(params);
                });
}

std::vector<ChatInfo>* chatLinesOf(int list) { return list == CommentBoard::list ? &comments() : chat().linesOf(list); }
