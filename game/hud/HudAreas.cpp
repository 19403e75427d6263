/*
 * Switches named HUD nodes on and off to suit the scene, the full view on top of it and the
 * player's progress. onSceneChanged and showPopupView first set a common look and then let a
 * helper change it, so the later call wins wherever two name the same node. CheckGuideUIShow
 * decides on the quest bar and its neighbours and is called again after they may have been hidden.
 * UIMove slides four parts in and out, starting from the places noted in the constructor.
 */
#include "game/hud/HudAreas.h"

#include "engine/scene/Actions.h"
#include "engine/widgets/Label.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/hud/parts/HudQuestBar.h"
#include "game/mail/store/MailSelection.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

// Marks the slide among a node's actions, so that UIMove can stop it without touching others.
constexpr int slideTag = 100;

/// Whether the player has done nothing yet.
bool isAtFirstQuest() { return player().level <= 0 && quests().currentQuests.contains(QuestId::First); }

/// Notes that the player has seen the map: on his first visit there he is greeted.
void rememberVisit() {
    auto& store = deviceStore();
    // The uid in the key keeps the visits of several players on one device apart.
    auto hasVisited = player().uid + "isFirstPop";
    if (!GuideController::share()->isInTutorial()) store.set(hasVisited, true);
    // Has to follow the line above, whose true it overrides. The exchange also resets the request,
    // so it works for one visit.
    if (std::exchange(world().forgetsFirstVisit, false)) store.set(hasVisited, false);
    store.flush();
}

}  // namespace

// Both arguments are kept as references and have to outlive this object. The parts must still
// stand at their home places here, as every later slide is measured from them.
HudAreas::HudAreas(const HudNodes& nodes, HudQuestBar& questBar) : m_nodes(nodes), m_questBar(questBar) {
    nodes.setVisible("huanzhanghao", rowFor("game_change")->integer("on") >= 1 && !state().isPlatForm());
    for (auto& part : m_sliding) part.home = nodes[part.name]->getPosition();
}

void HudAreas::onSceneChanged(int scene) {
    raiseGold(false);
    // These two lists give the look of the city; the world and the battle change it further down.
    m_nodes.show({"m_UserNode", "m_UserResBg", "m_otherPartNode", "m_goldNewNode", "m_powerNode", "m_inUiTitle", "m_status",
                  "m_mainControlNode", "m_world", "m_worldBtnTitle"});
    m_nodes.hide({"m_uiTitle", "m_popupReturnBtn", "m_popupTitleName", "m_homeBack", "m_homeBackBtnTitle", "m_queueNode",
                  "m_worldUINode", "m_rightNode", "allance_wanfa", "m_faveNode", "m_miniNode", "sousuo_node", "m_newuserHelpNode",
                  "m_lotteryNode", "m_testFeedBackNode", "m_csNode"});
    showBadges(false);
    // Comes before showWorld, which hides some of the nodes that this may show, such as
    // m_buildNode and m_UIQuestNode.
    CheckGuideUIShow();
    if (scene == SceneController::World) showWorld();
    if (scene == SceneController::Battle) showBattle();
    m_nodes.setVisible("m_skillNode", scene != SceneController::City);
}

void HudAreas::showWorld() {
    m_nodes.hide({"m_buildNode", "m_powerNode", "m_status", "m_UIQuestNode", "gongneng_jiesuo", "m_world", "m_worldBtnTitle"});
    m_nodes.show({"m_queueNode", "m_miniNode", "sousuo_node", "m_worldUINode", "m_homeBack", "m_homeBackBtnTitle"});
    m_nodes.setVisible("m_csNode", state().isCrossFight);
    // There may be no map yet, and the bookmarks stay hidden then, as they do on the mini map.
    auto* map = WorldMapView::instance();
    if (map && !map->isMiniMapModel()) m_nodes.show({"m_faveNode"});
    rememberVisit();
}

/// Leaves nothing of the HUD in a battle but the way home.
void HudAreas::showBattle() {
    UIHide();
    m_nodes.hide({"gongneng_jiesuo"});
    m_nodes.show({"m_homeBack"});
}

void HudAreas::showPopupView(HudTitle title) {
    showBadges(false);
    m_nodes["helpRow"]->setPosition({});  // a view that shows the resources has moved it
    m_nodes.hide({"tongyong_tanhao", "m_newuserHelpNode", "m_testFeedBackNode", "m_lotteryNode", "m_csNode"});
    // Shown before the switch, because showTitle and showNothing may hide both again.
    m_nodes.show({"m_popupTitleBg2", "m_otherPartNode"});
    switch (title) {
        case HudTitle::Building: showWayBackOnly(); break;
        case HudTitle::AchievementDone: showBottomBarOnly(); break;
        case HudTitle::Kingdom: showNothing(false); break;
        case HudTitle::BareWorld: showNothing(true); break;
        default: showTitle(title);
    }
    // Comes last, for every title: buttons left over from the view before are cleared even where
    // no title is shown.
    showButtonsOfTitle(title);
}

void HudAreas::showTitle(HudTitle title) {
    hideScene();
    m_nodes.hide({"m_fireNode", "m_mainControlNode"});
    m_nodes.show({"m_uiTitle", "m_popupReturnBtn", "m_inUiTitle"});
    m_nodes.setVisible("m_popupTitleName", title != HudTitle::Merchant);

    // These two views need the counters, which hideScene has just hidden. They take the place of
    // the title's ground and m_otherPartNode, and the gold goes back to its place below them, from
    // 20 to 0.
    bool showsResources = title == HudTitle::WishingPool || title == HudTitle::Merchant;
    raiseGold(!showsResources);
    m_nodes.setVisible("m_UserNode", showsResources);
    m_nodes.setVisible("m_otherPartNode", !showsResources);
    m_nodes.setVisible("m_popupTitleBg2", !showsResources);

    offerWayHome(isInCity());  // the wrong way round, but the bottom bar is hidden
    if (!isInCity()) m_nodes.hide({"m_worldUINode"});
}

void HudAreas::showWayBackOnly() {
    hideScene();
    m_nodes.hide({"m_popupTitleName", "m_inUiTitle", "m_worldUINode", "m_mainControlNode"});
    m_nodes.show({"m_uiTitle", "m_popupReturnBtn"});
}

void HudAreas::showBottomBarOnly() {
    m_nodes.hide({"m_popupReturnBtn", "m_uiTitle", "m_popupTitleName", "m_UserNode", "m_buildNode", "m_powerNode", "m_queueNode",
                  "m_rightNode", "allance_wanfa", "m_faveNode", "m_miniNode", "sousuo_node"});
    // Brings back what the list above hid, if the player has got far enough, and slides the bottom
    // bar in if it was out.
    CheckGuideUIShow();
    m_nodes.show({"m_mainControlNode"});
    offerWayHome(!isInCity());
}

void HudAreas::showNothing(bool isWorldBare) {
    hideScene();
    m_nodes.hide({"m_uiTitle", "m_popupReturnBtn", "m_popupTitleName", "m_inUiTitle", "m_mainControlNode", "m_homeBack",
                  "m_world", "m_worldUINode"});
    // The kingdom view ends here and keeps the title's ground; the bare world loses that, too, and
    // gets the mini map's nodes back.
    if (!isWorldBare) return;
    m_nodes.hide({"m_popupTitleBg2", "m_otherPartNode", "m_fireNode"});
    m_nodes.show({"m_miniNode", "sousuo_node"});
}

void HudAreas::hideScene() {
    m_nodes.hide({"m_UserNode", "m_buildNode", "m_powerNode", "m_queueNode", "m_rightNode", "m_UIQuestNode", "gongneng_jiesuo",
                  "allance_wanfa", "xinggong_node", "m_qibingNode", "m_faveNode", "m_miniNode", "sousuo_node"});
}

/// Shows the first button of the bottom bar, which leads home, or out into the world.
void HudAreas::offerWayHome(bool home) {
    m_nodes.setVisible("m_homeBack", home);
    m_nodes.setVisible("m_world", !home);
}

void HudAreas::showButtonsOfTitle(HudTitle title) {
    // Hides the buttons of all titles first, so that each case names only its own.
    m_nodes.hide({"m_goldNewNode", "m_wrireMailBtn", "m_mailBtnsNode", "m_LongJingNode", "m_googlePlayNode"});
    switch (title) {
        case HudTitle::Goods:
        case HudTitle::WishingPool:
        case HudTitle::Merchant:
        case HudTitle::Lottery: m_nodes.show({"m_goldNewNode"}); break;
        case HudTitle::Crystals: m_nodes.show({"m_LongJingNode"}); break;
        case HudTitle::Achievements: m_nodes.setVisible("m_googlePlayNode", GlobalData::isGoogle()); break;
        case HudTitle::Mail:
            // The mailbox starts out of edit mode, and the buttons below have to match: delete is
            // offered, cancel and delete all are not.
            mailSelection().setIsInEditMode(false);
            m_nodes.show({"m_mailBtnsNode", "m_delMailOpBtn"});
            m_nodes.hide({"m_cancelDelMailBtn", "m_delAllMailBtn"});
            break;
        default: break;
    }
    // Reads what the switch has just set, so it has to stay below it: the title of Goods gets 240,
    // that of Mail 330.
    float room = m_nodes.isVisible("m_goldNewNode") ? 240 : 330;  // a long title keeps clear of the gold
    auto* name = m_nodes.get<Label>("m_popupTitleName");
    name->setDimensions({room, name->getDimensions().height});
}

void HudAreas::hidePopupBG() {
    // One node stands for the state of all four. Each call turns them over together, so two calls
    // restore the view.
    bool wasHidden = !m_nodes.isVisible("m_popupTitleBg1");
    for (auto* part : {"m_popupTitleBg1", "m_popupTitleBg2", "m_popupTitleName", "m_mainControlNode"})
        m_nodes.setVisible(part, wasHidden);
}

void HudAreas::UIHide() {
    m_nodes.hide({"m_UserNode", "m_goldNewNode", "m_mainControlNode", "allance_wanfa", "xinggong_node", "m_qibingNode",
                  "m_uiTitle", "m_UIQuestNode", "m_queueNode", "m_testFeedBackNode", "m_lotteryNode", "m_csNode"});
}

void HudAreas::UIMove(bool in) {
    // Stands before the early return on purpose: the quest bar is also told when the parts are
    // already in but the quest node is hidden.
    if (in && (!m_isIn || !m_nodes.isVisible("m_UIQuestNode"))) m_questBar.questIconAction();
    if (in == m_isIn) return;
    m_isIn = in;
    for (auto& part : m_sliding) {
        auto* node = m_nodes[part.name];
        // A slide still running would pull the part home again after it has been put outside.
        node->stopActionByTag(slideTag);
        // Going out is a jump; coming in starts from outside and takes 0.3 seconds. With a home of
        // 50 and a way of -150 the part starts at -100.
        node->setPosition(part.home + Vec2{0, part.way});
        if (in) node->runAction(actions::moveTo(0.3f, part.home))->setTag(slideTag);
    }
}

/// Places the gold below the counters; where there are none, in the middle of the title bar.
void HudAreas::raiseGold(bool isOnTitle) { m_nodes["goldRow"]->setPositionY(isOnTitle ? 20.f : 0.f); }

void HudAreas::showResourceBar(bool visible) {
    constexpr Vec2 besideGold{-170, -20};
    raiseGold(!visible);
    m_nodes["helpRow"]->setPosition(visible ? besideGold : Vec2{});
    m_nodes.setVisible("m_UserNode", visible);
    m_nodes.setVisible("m_otherPartNode", !visible);
    m_nodes.setVisible("m_goldNewNode", visible);
    // The build and power nodes make room for the counters. Without the counters, CheckGuideUIShow
    // decides on the build node again, while the power node is shown in any case.
    if (visible) return m_nodes.hide({"m_buildNode", "m_powerNode"});
    CheckGuideUIShow();
    m_nodes.show({"m_powerNode"});
}

void HudAreas::showBadges(bool visible) {
    m_nodes.setVisible("m_dragonvillageBarNode", visible);
    m_nodes.setVisible("m_militiaPlace", !visible);
}

void HudAreas::showUIQuestNode(bool allowed) {
    // Outlasts this call: while it is false, CheckGuideUIShow does nothing at all, so the build
    // and power nodes are left alone as well. Allowing it again shows nothing until the next
    // check.
    m_mayShowQuests = allowed;
    if (!allowed) m_nodes.hide({"m_UIQuestNode"});
}

void HudAreas::CheckGuideUIShow() {
    if (!m_mayShowQuests) return;
    if (isAtFirstQuest()) {
        m_nodes.hide({"gongneng_jiesuo", "m_buildNode", "m_powerNode"});
    } else {
        // Has to run before the quest node's visibility is set below, since UIMove looks at the
        // old one.
        UIMove(true);
        m_nodes.show({"m_buildNode", "m_powerNode"});
        // The node is worth showing only once its label has been given a text.
        if (!m_nodes.get<Label>("gongneng_txt")->getString().empty()) m_nodes.show({"gongneng_jiesuo"});
    }
    // The setting counts as on until it is stored otherwise, and a running tutorial shows the
    // quests even when it is off.
    m_nodes.setVisible("m_UIQuestNode", deviceStore().flag("TASK_TIPS_ON", true) || GuideController::share()->isInTutorial());
}
