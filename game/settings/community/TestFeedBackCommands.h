#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

/// Asks for the changes that testers are to comment on.
class TestFeedBackCommand : public BannerCommand, public Query {
public:
    TestFeedBackCommand() : BannerCommand("suggestion.get") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Sends a tester's comment on one change.
class TestFeedBackSaveCommand : public CommandBase {
public:
    TestFeedBackSaveCommand(std::string_view version, int index, std::string_view suggestion, std::string_view name,
                            int serverId);
};
