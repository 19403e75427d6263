/*
 * Names a dictionary record by the first of four keys that it has.
 */
#include "game/ui/lists/RowId.h"

using namespace engine;

std::string RowId::idIn(const Dictionary& record) {
    for (auto* key : {"uuid", "id", "uid", "itemId"})
        if (record.has(key)) return record.text(key);
    return {};
}
