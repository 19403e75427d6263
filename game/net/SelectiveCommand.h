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
        bool isNumber = !isText(getData()->object(key)) && getData()->number(key) != 0;
        return isNumber ? params->number(key) == getData()->number(key) : params->text(key) == getData()->text(key);
    }
    bool isRefusal(const engine::Dictionary* params) const { return !refusalIn(params).empty(); }
};
