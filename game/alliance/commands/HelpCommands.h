#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks the allies to shorten the work of a queue.
class AllianceCallHelpCommand : public DialogCommand {
public:
    AllianceCallHelpCommand(const std::string& queueUuid, int queueType, const std::string& itemId)
        : DialogCommand("al.callhelp") {
        putParam("queueId", queueUuid);
        putParam("qType", queueType);
        putParam("itemId", itemId);
    }
};

/// Answers one call for help.
class AllianceRenderHelpCommand : public DialogCommand {
public:
    explicit AllianceRenderHelpCommand(const std::string& helpId) : DialogCommand("al.renderhelp") { putParam("helpId", helpId); }
};

/// Helps all allies who have asked for it.
class AllianceHelpAllCommand : public DialogCommand {
public:
    AllianceHelpAllCommand() : DialogCommand("al.helpall") {}
};

/// The result's data is the list of open calls.
class AllianceShowHelpCommand : public DialogCommand, public Query {
public:
    AllianceShowHelpCommand() : DialogCommand("al.showhelp") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
