/*
 * Arranges the row of coordinates on the world map and the buttons near it. setSerchCoordState
 * shifts the x and y parts to make room for the kingdom, or closes the gap at home, and abroad
 * passes the current server on to setServerText. changeMiniMapIcon works apart from that and goes
 * by the kingdom that is shown.
 */
#include "game/hud/parts/HudCoordinates.h"

#include "engine/draw/Sprite.h"
#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/events/ActivityController.h"
#include "game/models/State.h"
#include "game/texts/Hud.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/Kingdoms.h"

using namespace engine;

namespace {

constexpr float searchDistance = 50;  // of the button in front of the coordinates

}  // namespace

void HudCoordinates::setSerchCoordState() {
    bool isHome = player().isInSelfServer();
    struct Place {
        std::string_view node;
        float home, abroad;
    };
    static constexpr Place places[] = {{"m_xCoordLabel", -78, -22}, {"m_xCoordText", -38, 14}, {"m_xBG", -38, 14},
                                       {"m_yCoordLabel", 20, 76},   {"m_yCoordText", 58, 114}, {"m_yBG", 58, 114}};
    for (auto& place : places) m_nodes[place.node]->setPositionX(isHome ? place.home : place.abroad);
    for (auto* node : {"m_zCoordLabel", "m_zCoordText", "m_serverNode"}) m_nodes.setVisible(node, !isHome);
    // This comes after the loop because it reads a position the loop has just set: at home -78 -
    // 50 puts the icon at -128.
    m_nodes["m_findIcon"]->setPositionX(m_nodes[isHome ? "m_xCoordLabel" : "m_zCoordLabel"]->getPositionX() - searchDistance);
    if (!isHome) setServerText(player().currentServerId);
}

/// Says where the castle beside the coordinates leads.
void HudCoordinates::setServerText(int serverId) {
    bool hasLeftFight = state().isCrossFight && isOrdinaryKingdom(serverId);
    m_nodes.get<Label>("m_serverIdText")->setString("");
    m_nodes.get<Label>("m_homeText")->setString(textFor(hasLeftFight ? Text::wayToBattlefield : Text::myCity));
}

void HudCoordinates::changeMiniMapIcon() {
    // Both the fight and the shown kingdom must match. The sanctuary is asked about only then, so
    // its picture never appears without the one for the way back.
    bool isOnBattlefield = state().isCrossFight && isFightKingdom(shownKingdom());
    bool hasSanctuary = isOnBattlefield && events().checkShengDianOpen();
    m_nodes.get<Sprite>("m_miniIcon")
        ->setFrame(CCLoadSprite::getSF(isOnBattlefield ? "icon_cs_return.png" : "icon_resource_belt.png"));
    m_nodes.get<Sprite>("m_faveIcon")
        ->setFrame(CCLoadSprite::getSF(hasSanctuary ? "icon_liansheng.png" : "world_favorite_icon.png"));
}
