#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

class ToolInfo;

/// So many of an item for so much gold.
struct ItemPack {
    int count = 0;
    int64_t price = 0;
};

/// The packs of an item's "sales", such as "1;100|10;900".
std::vector<ItemPack> packsIn(std::string_view sales);

/// What putting pieces together takes of one kind.
struct NeededPiece {
    int itemId = 0, count = 0;
};

/// Pieces listed with "|" are all needed. Those listed with ";" are alternatives: only the given one is needed then.
std::vector<NeededPiece> piecesNeededWith(const ToolInfo& piece);
