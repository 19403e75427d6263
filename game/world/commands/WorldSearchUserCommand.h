#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Looks for players by name. The Java chat gets them, too, when it has asked.
class WorldSearchUserCommand : public DialogCommand, public Query {
public:
    WorldSearchUserCommand(const std::string& name, int page);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    bool m_isForService;  // the Java chat has asked
};
