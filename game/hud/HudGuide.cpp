/*
 * Turns the names and numbers that the tutorial and the quests use into nodes of the HUD, and puts
 * up or clears the hints that stand on it. A lookup by name returns the node to its caller, while
 * one by number hands it straight to the task guide. Both read tables of layout names, so a member
 * renamed in the layout has to be renamed here, too.
 */
#include "game/hud/HudGuide.h"

#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/buildings/queues/BuildQueueView.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/world/popups/monsters/QoShakeGuideLayer.h"
#include "game/world/WorldMapView.h"

using namespace engine;

Node* HudGuide::getNodeByIndex(std::string_view name) const {
    static const std::map<std::string_view, std::string_view> members{
        {"UI_world_go", "m_world"},      {"UI_world_back", "m_homeBack"}, {"UI_achievement", "m_questBG2"},
        {"UI_goods", "m_store"},         {"UI_mail", "m_mailBG"},         {"UI_target", "m_questBG"},
        {"UI_target2", "m_questBG2"},    {"SC2_out", "m_closeBtn"},       {"UI_head", "m_playerBG"},
        {"UI_village", "m_skillNode"},   {"UI_res1", "m_woodBarNode"},    {"UI_res3", "m_stoneBarNode"},
        {"SO_back", "m_popupReturnBtn"},
    };
    logDebug("UIComponent::getNodeByIndex:::{}", name);
    if (name == "UI_troop_cd") return firstMarchButton();
    // The arrow belongs to the world map, so without a map there is nothing to point at.
    if (name == "UI_world_arrow") return WorldMapView::instance() ? WorldMapView::instance()->getHomePointer() : nullptr;
    auto* found = findIn(members, name);
    // An unknown name gives null, but a known one that the layout lacks gives an empty node.
    return found ? m_nodes[*found] : nullptr;
}

Node* HudGuide::firstMarchButton() const {
    auto& rows = m_nodes["m_queueCell"]->getChildren();
    auto* row = rows.empty() ? nullptr : dynamic_cast<BuildQueueView*>(rows.front().get());
    return row ? row->getGuideNode("cd") : nullptr;
}

void HudGuide::onMoveAndPlay(int button) {
    static const std::map<int, std::string_view> members{
        {Store, "m_store"}, {Alliance, "m_alliance"}, {Village, "m_skillNode"}, {Search, "sousuo_node"}, {Home, "m_homeBack"}};
    // Numbers that aren't in the table, such as 2, do nothing.
    if (auto* found = findIn(members, button)) TaskGuideController::share()->addForTaskGuide(m_nodes[*found]);
}

void HudGuide::hideFlyArrow() {
    m_nodes["m_searchHand"]->stopAllActions();
    m_nodes.hide({"m_searchHand"});
}

void HudGuide::showShakeGuideLayer() {
    // Clearing first keeps a second call from stacking two guides.
    removeShakeGuide();
    if (auto* guide = QoShakeGuideLayer::create()) m_nodes["m_shakeGuideNode"]->addChild(guide);
}

void HudGuide::removeShakeGuide() { m_nodes["m_shakeGuideNode"]->removeAllChildren(); }
