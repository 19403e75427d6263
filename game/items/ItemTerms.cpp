/*
 * Reads the separated texts that items carry into lists of packs and of needed pieces.
 */
#include "game/items/ItemTerms.h"

#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/models/items/ToolInfo.h"

using namespace engine;

std::vector<ItemPack> packsIn(std::string_view sales) {
    std::vector<ItemPack> packs;
    for (auto& [count, price] : rowsIn<int, int64_t>(sales, "|;")) packs.push_back({count, price});
    return packs;
}

// For item 8, "7|8" with "2|3" gives two of 7 and three of 8, while "7;8" with "2;3" gives just
// three of 8.
std::vector<NeededPiece> piecesNeededWith(const ToolInfo& piece) {
    bool needsAll = piece.para2.find('|') != std::string::npos;
    std::vector<NeededPiece> needed;
    for (auto [id, count] : pairsIn<int, int>(piece.para2, piece.para3, needsAll ? "|" : ";"))
        if (needsAll || id == piece.itemId) needed.push_back({id, count});
    return needed;
}
