/*
 * Works out from which event on to ask for more history, fills in a comment for an alliance's
 * board, and hands replies on to the alliance manager or to the sender.
 */
#include "game/alliance/commands/HomeCommands.h"

#include "game/alliance/AllianceManager.h"
#include "game/chat/KeptWords.h"
#include "game/models/alliance/AllianceEventInfo.h"

using namespace engine;

AllianceEventCommand::AllianceEventCommand() : DialogCommand("al.event") {
    const AllianceEventInfo* oldest = nullptr;
    // Announcements are passed over. With events at times 50 and 30 and an announcement at 10, the
    // event at 30 is chosen and its `ct` is sent; if no event is left, "0" is sent.
    for (auto& [key, event] : alliances().events) {
        if (event->type != AllianceEventType::Announcement && (!oldest || event->time < oldest->time)) oldest = event;
    }
    putParam("lastEventTime", std::to_string(oldest ? oldest->ct : 0));
}

void GetAllianceUrlCommand::handleSuccess(Dictionary* params) { alliances().endGetAllianceUrl(params); }

void GetAllianceCommentsCommand::handleSuccess(Dictionary* params) {
    callSuccess(NetResult::createWithSuccess(params->array("list")));
}

AllianceSendCommentCommand::AllianceSendCommentCommand(const std::string& allianceId, const std::string& comment,
                                                       const std::string& language)
    : WordsCommand("al.comment", {WordsBox::Board, allianceId}) {
    setRefusalNotice(RefusalNotice::Dialog);
    carry(comment);
    putParam("allianceId", allianceId);
    putParam("comment", comment);
    putParam("lang", language);
}
