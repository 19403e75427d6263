#include "game/items/ItemTerms.h"

#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/models/items/ToolInfo.h"

using namespace engine;
using CCCommonUtils::splitString;

std::vector<ItemPack> packsIn(std::string_view sales) {
    std::vector<ItemPack> packs;
    for (auto& [count, price] : rowsIn<int, int64_t>(sales, "|;")) packs.push_back({count, price});
    return packs;
}

std::vector<NeededPiece> piecesNeededWith(const ToolInfo& piece) {
    bool needsAll = piece.para2.find('|') != std::string::npos;
    auto ids = splitString(piece.para2, needsAll ? "|" : ";"), counts = splitString(piece.para3, needsAll ? "|" : ";");
    std::vector<NeededPiece> needed;
    for (size_t i = 0; i < std::min(ids.size(), counts.size()); ++i)
        if (int id = intOf(ids[i]); needsAll || id == piece.itemId) needed.push_back({id, intOf(counts[i])});
    return needed;
}
