/*
 * Looks for "Lord" at any place in the name, minding upper and lower case, and for at least one
 * renaming item; both are needed.
 */
#include "game/lord/LordName.h"

#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"

bool canChooseName() {
    return player().name.find("Lord") != std::string::npos && tools().getToolInfoById(ItemId::Rename).getCNT() > 0;
}
