#include "game/items/ItemTerms.h"

#include "game/base/text/Strings.h"
#include "game/models/items/ToolInfo.h"

using namespace engine;
using CCCommonUtils::splitString;

std::vector<ItemPack> packsIn(std::string_view sales) {
    std::vector<ItemPack> packs;
    for (auto& pack : splitString(sales, "|"))
        if (auto numbers = splitString(pack, ";"); numbers.size() == 2)
            packs.push_back({intOf(numbers[0]), integerOf(numbers[1])});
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
