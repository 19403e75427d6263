#pragma once

#include "game/net/SelectiveCommand.h"

/// A command about a tile, whose reply names that "point" again.
class TileCommand : public SelectiveCommand {
protected:
    TileCommand(std::string_view name, int point) : SelectiveCommand(name) { putParam("point", point); }

    bool isAnswer(const engine::Dictionary* params) const override { return echoes(params, "point"); }
    /// Whether a reply is about this tile. For replies that may leave the tile out, and for commands that leave its choice to the
    /// server.
    bool fitsPoint(const engine::Dictionary* params, const char* key) const {
        return isRefusal(params) || getPoint() == 0 || pointIn(params, key) == getPoint();
    }

    int getPoint() const { return getData()->integer("point"); }
    /// The tile that a reply names, or else the command's own.
    int pointIn(const engine::Dictionary* params, const char* key) const {
        return params->has(key) ? params->integer(key) : getPoint();
    }
};
