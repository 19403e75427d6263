/*
 * Carries testers' feedback to and from the server: the answer with the list is passed on unread
 * as News::feedbackAnswered, and each comment travels in a request of its own.
 */
#include "game/settings/community/TestFeedBackCommands.h"

#include "game/base/News.h"
#include "game/settings/News.h"

void TestFeedBackCommand::handleSuccess(engine::Dictionary* params) { post(News::feedbackAnswered, params); }

TestFeedBackSaveCommand::TestFeedBackSaveCommand(std::string_view version, int index, std::string_view suggestion,
                                                 std::string_view name, int serverId)
    : CommandBase("suggestion.save") {
    putParam("version", version);
    putParam("index", index);
    putParam("suggestion", suggestion);
    putParam("name", name);
    putParam("serverId", serverId);
}
