/*
 * Fills a reward's tile with its picture and its count; the version that takes the server's
 * dictionary unpacks it and calls the other.
 */
#include "game/items/RewardTile.h"

#include "game/base/NumberTexts.h"
#include "game/items/RewardController.h"
#include "game/models/ResourceInfo.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

void RewardTile::setData(int type, int id, int64_t count) {
    showIcon(m_picNode, RewardController::getInstance()->getPicByType(type, id), 92);
    m_numText->setString(CC_CMDITOA(count));
}

void RewardTile::bindLayout(LayoutBinder& layout) {
    layout.member("m_picNode", m_picNode);
    layout.member("m_numText", m_numText);
}

void RewardTile::setData(const Dictionary* reward) {
    int type = reward->integer("type");
    // Here "value" is the amount itself, say 500 wood, and there is no id to pass. Only for an
    // item is it a dictionary.
    if (type != Resource::Item) return setData(type, 0, reward->integer64("value"));
    auto* item = reward->dictionary("value");
    setData(type, item->integer("id"), item->integer64("num"));
}
