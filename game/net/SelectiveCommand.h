#pragma once

#include "game/net/CommandBase.h"
#include "game/net/ServerText.h"

/// A command whose reply says which request it answers: of several under way each takes its own.
class SelectiveCommand : public CommandBase {
public:
    bool handleRecieve(engine::Dictionary* reply) override {
        return isAnswer(reply->dictionary("params")) && CommandBase::handleRecieve(reply);
    }

protected:
    using CommandBase::CommandBase;

    virtual bool isAnswer(const engine::Dictionary* params) const = 0;

    /// Whether a reply repeats a parameter. A refusal need not: the oldest command takes it then.
    bool echoes(const engine::Dictionary* params, const char* key) const {
        if (!params->has(key)) return isRefusal(params);
        if (isText(getData()->object(key))) return params->text(key) == getData()->text(key);
        return params->integer64(key) == getData()->integer64(key);
    }
    bool isRefusal(const engine::Dictionary* params) const { return !refusalIn(params).empty(); }
};
