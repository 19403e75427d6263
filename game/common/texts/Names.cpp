/*
 * Looks names, icons and other attributes up in the data tables by the id of a row.
 */
#include "game/common/texts/Names.h"

#include "game/base/LocalController.h"
#include "game/models/items/ToolInfo.h"

std::string CCCommonUtils::getPropById(const std::string& id, const std::string& attribute) {
    return rowFor(id)->text(attribute);
}

std::string CCCommonUtils::getNameById(const std::string& id) {
    // Goods get their name from ToolInfo; for other rows, "name" holds a text key that still has
    // to be translated.
    auto* goods = groupFor("goods")->as<engine::Dictionary>(id);
    return goods ? ToolInfo(goods).getName() : textFor(getPropById(id, "name"));
}

std::string CCCommonUtils::getIcon(const std::string& id) { return getPropById(id, "icon") + ".png"; }
std::string CCCommonUtils::getIcon(int id) { return getIcon(std::to_string(id)); }
