/*
 * Derives the HUD's warnings anew from the game's state on each check and keeps no state of its
 * own but the nodes. Effects are added only to an empty node and removed when their reason ends,
 * so check can run again and again without piling them up. The four parts don't depend on each
 * other's results.
 */
#include "game/hud/parts/HudAlerts.h"

#include "engine/draw/Sprite.h"
#include "game/app/SceneController.h"
#include "game/buildings/status/CityFire.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/events/ActivityController.h"
#include "game/hud/HudEffects.h"
#include "game/models/city/GridType.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

void HudAlerts::check() {
    checkPlayerRally();
    checkCityFire();
    checkWatchInfo();
    checkKingsGift();
}

void HudAlerts::checkPlayerRally() {
    m_nodes.setVisible("m_battleinfoNode", player().isInAlliance() && ownAlliance().militaryNum > 0);
}

void HudAlerts::checkCityFire() {
    bool burns = CityFire::isBurning();
    // The icon needs a fire and no open view, in any scene; the flames below need the city, but
    // don't mind views.
    m_nodes.setVisible("m_zhaohuoNode", burns && !isAnyViewOpen());

    auto* flames = m_nodes["m_fireEffects"];
    if (!burns || !isInCity()) return flames->removeAllChildren();
    // Flames that burn already stay as they are. Icon picture and particles are therefore chosen
    // once, when a fire first shows, and a change of gridType has no effect until the flames have
    // been removed.
    if (!flames->getChildren().empty()) return;
    bool isNearThrone = state().gridType == GridType::NearThrone;
    m_nodes.get<Sprite>("m_fireIcon")->setFrame(CCLoadSprite::getSF(isNearThrone ? "icon_burning2.png" : "icon_burning.png"));
    HudEffects::addParticles(flames, isNearThrone ? "BrokenCityFire_" : "BrokenCity_", 4, {isNearThrone ? 5.f : 0.f, 0});
    HudEffects::addParticles(flames, "CombustionUI_", 2, {-320, 0});
}

void HudAlerts::checkWatchInfo() {
    if (!isInCity() && !isInWorld()) return m_nodes.hide({"m_watchNode"});
    // Comes before the lists are read below, and is skipped when no march is known.
    if (!watchtower().enemies.empty() || !watchtower().friends.empty()) watchtower().checkEnemyData();

    auto& siege = events().allianceActivity;
    // A siege counts only for members of an alliance, and only until siegeET has passed on the
    // game clock.
    bool isSiege = player().isInAlliance() && siege.siegeET > gameTime();
    bool isThreatened = !watchtower().enemies.empty() || (isSiege && siege.count > 0);
    // Friends alone bring up the node, but are no threat.
    bool isSeen = isThreatened || !watchtower().friends.empty();
    m_nodes.setVisible("m_watchNode", isSeen);
    if (isSeen) {
        auto* picture = isThreatened && isSiege ? "icon_heiqishi.png" : "icon_yuanzhu.png";
        m_nodes.get<Sprite>("m_watchIcon")->setFrame(CCLoadSprite::getSF(picture));
    }

    auto* glow = m_nodes["m_watchEffects"];
    // One enemy that isn't ignored is enough to warn. With an empty list all_of is true, so
    // nothing warns.
    bool warns = !std::ranges::all_of(watchtower().enemies, EnemyInfoController::isIgnored, &EnemyInfo::uuid);
    // During a siege the glow stays off, even if an enemy would warn.
    if (!warns || isSiege) glow->removeAllChildren();
    else if (glow->getChildren().empty()) HudEffects::addParticle(glow, "Watchtower", {10, 0});
}

void HudAlerts::checkKingsGift() {
    auto* gifts = m_nodes["m_kingsGiftNode"];
    gifts->setVisible(integerOf(player().officer) == OfficeInfo::king && !state().isCrossFight);
    auto* glow = m_nodes["m_giftNode2"];
    // Reads back the visibility set above, so the glow follows the same condition as the gifts.
    if (!gifts->isVisible()) glow->removeAllChildren();
    else if (glow->getChildren().empty()) HudEffects::addParticles(glow, "QueueGlow_", 2);
}
