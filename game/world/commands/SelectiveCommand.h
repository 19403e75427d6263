#pragma once

#include "game/net/CommandBase.h"

/// A command of which several may be under way: each takes only the reply that answers it.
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
        return params->has(key) ? params->text(key) == getData()->text(key) : isRefusal(params);
    }
    bool isRefusal(const engine::Dictionary* params) const { return !refusalIn(params).empty(); }
};

/// A command about a tile, whose reply names that "point" again.
class TileCommand : public SelectiveCommand {
protected:
    TileCommand(std::string_view name, int point) : SelectiveCommand(name) { putParam("point", point); }

    bool isAnswer(const engine::Dictionary* params) const override { return echoes(params, "point"); }
    /// For replies that may leave the tile out, and for commands that leave its choice to the server.
    bool fitsPoint(const engine::Dictionary* params, const char* key) const {
        return isRefusal(params) || getPoint() == 0 || pointIn(params, key) == getPoint();
    }

    int getPoint() const { return getData()->integer("point"); }
    /// The tile that a reply names, or else the command's own.
    int pointIn(const engine::Dictionary* params, const char* key) const {
        return params->has(key) ? params->integer(key) : getPoint();
    }
};
