/*
 * Presents one found monster with its level, distance, coordinates and picture, and leads on to a
 * march or to its place on the map. Both init and refreshInfo fill the popup through
 * initLayerInfo, so an open popup can be reused for the next find. The target stored there is what
 * both tap handlers act on.
 */
#include "game/world/popups/monsters/QoShakeLayer.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/texts/army/Deploy.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/model/MonsterType.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

// Rounds to no decimals, so 12.6 becomes "13".
std::string whole(float number) { return fmt::format("{:.0f}", number); }

}  // namespace

bool QoShakeLayer::init(int tileIndex, int monsterId) {
    if (!setLayout("shakeLayer")) return false;
    closeOnTapOutside(m_touchNode);
    onTap(m_toushSp, &QoShakeLayer::showOnMap);
    initLayerInfo(tileIndex, monsterId);
    return true;
}

void QoShakeLayer::refreshInfo(int tileIndex, int monsterId) {
    initLayerInfo(tileIndex, monsterId);
    getAnimationManager()->play("Next");
}

void QoShakeLayer::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_subTitleLb, m_infoLb, m_disLb, m_pointLb, m_shakeSp, m_toushSp, m_picNode, m_touchNode));
    layout.handler("onGotoBtnClick", this, &QoShakeLayer::onGotoPoint);
    layout.handler("onCloseBtnClick", this, &QoShakeLayer::closeSelf);
}

void QoShakeLayer::initLayerInfo(int tileIndex, int monsterId) {
    MonsterType monster(std::to_string(monsterId));
    m_find = MarchTarget::monster(tileIndex, monster.id());
    m_subTitleLb->setString(levelText(monster.level()) + " " + monster.name());
    m_infoLb->setString(monster.anyDescription());

    Vec2 point = world().getPointByIndex(tileIndex);
    m_disLb->setString(textFor(Text::shakeDistance, whole(kilometresTo(tileIndex))));
    m_pointLb->setString(textFor(Text::shakeCoordinates, whole(point.x), whole(point.y)));

    auto* picture = CCLoadSprite::createSprite(monster.picture(), true, CCLoadSpriteType::MonsterCards);
    picture->setAnchorPoint({0.5f, 0});
    // A refresh fills the same node again, and without this the pictures would pile up.
    m_picNode->removeAllChildren();
    m_picNode->addChild(picture);
    shakePhone();
}

void QoShakeLayer::shakePhone() {
    using namespace actions;
    // A refresh may come in the middle of a turn. The turns are relative, so the old action is
    // stopped and the angle set back to 0, or the phone would stay tilted. Each cycle has four
    // swings of 0.2 seconds, 0.8 in all, and then 5 seconds of rest.
    m_shakeSp->stopAllActions();
    m_shakeSp->setRotation(0);
    m_shakeSp->runAction(repeatForever(sequence({repeat(sequence({rotateBy(0.1f, 60), rotateBy(0.1f, -60)}), 4), delay(5)})));
}

/// Opens the march screen, which learns from the map that this is a hunt, and what it costs. A monster that the map lacks is
/// looked at first.
void QoShakeLayer::onGotoPoint() {
    // This way out leaves the popup open, so the player can tap again once the map knows the tile.
    if (!world().findTile(m_find.index)) return openWorldTile(m_find.index);
    world().openMarchDeploy({.point = m_find, .ownerFlag = 0});
    closeSelf();
}

void QoShakeLayer::showOnMap() {
    // Without a map view there is nothing to move, but the popup closes all the same.
    if (auto* map = WorldMapView::instance()) map->gotoTilePoint(world().getPointByIndex(m_find.index));
    closeSelf();
}
