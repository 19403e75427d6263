#pragma once

#include "game/net/CommandBase.h"

/// Asks the allies to shorten the work of a queue.
class AllianceCallHelpCommand : public CommandBase {
public:
    AllianceCallHelpCommand(const std::string& queueUuid, int queueType, const std::string& itemId) : CommandBase("al.callhelp") {
        putParam("queueId", queueUuid);
        putParam("qType", queueType);
        putParam("itemId", itemId);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

/// Answers one call for help.
class AllianceRenderHelpCommand : public CommandBase {
public:
    explicit AllianceRenderHelpCommand(const std::string& helpId) : CommandBase("al.renderhelp") {
        putParam("helpId", helpId);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

/// Helps all allies who have asked for it.
class AllianceHelpAllCommand : public CommandBase {
public:
    AllianceHelpAllCommand() : CommandBase("al.helpall") { setRefusalNotice(RefusalNotice::Dialog); }
};

/// The sender's data is the list of open calls.
class AllianceShowHelpCommand : public CommandBase {
public:
    AllianceShowHelpCommand() : CommandBase("al.showhelp") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
