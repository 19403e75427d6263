#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <string>

/// Whether a piece of the city's ground can be built on.
namespace TileState {
enum : int { None = 0, Locked = 1, Open = 2, Unlocking = 16 };
}

/// A place for one building.
class TileInfo : public engine::Object {
public:
    TileInfo() = default;
    explicit TileInfo(const engine::Dictionary* item) { SetInfoFromXml(item); }
    void SetInfoFromXml(const engine::Dictionary* item);

    int position = 0;
    int unlock = 0;
    int state = TileState::None;
    int hide = 0;
};

/// A large piece of ground that is cleared for a price.
class BigTileInfo : public engine::Object {
public:
    BigTileInfo() = default;
    explicit BigTileInfo(const engine::Dictionary* item) { SetInfoFromXml(item); }
    void SetInfoFromXml(const engine::Dictionary* item);

    int id = 0;
    int unlock = 0;
    int64_t silver = 0, wood = 0, stone = 0, food = 0, iron = 0;
    int lv = 0;
    std::string position;
    int state = TileState::None;
    int pos = 0;
};
