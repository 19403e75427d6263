/*
 * Tells what a change of name or portrait takes at the moment of asking, from the items in hand,
 * their price in gold and the player's own record.
 */
#include "game/lord/identity/IdentityItems.h"

#include "game/common/Items.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"

bool hasRenameItem() { return toolOf(ItemId::Rename).getCNT() > 0; }

int renamePrice() { return CCCommonUtils::getGoldBuyItem(std::to_string(ItemId::Rename)); }

bool hasPortraitItem() { return toolOf(ItemId::Portrait).getCNT() > 0; }

int portraitPrice() { return CCCommonUtils::getGoldBuyItem(std::to_string(ItemId::Portrait)); }

bool isPortraitFree(const std::string& picture) { return player().isUseCustomPic() && picture == player().pic; }

// The search heeds capitals and takes "Lord" at any place in the name. Without the item the answer
// is no, even for such a name.
bool canChooseName() { return player().name.find("Lord") != std::string::npos && hasRenameItem(); }
