/*
 * Turns touches into taps on the HUD. A touch that begins is compared with a table of targets, and
 * the first one that is hit, visible and allowed is held together with its finger. Lifting that
 * finger lets go of the target, undoes its pressed look and calls its entry, or hands the swipe to
 * the chat. Target and finger are set and cleared together, and a cancelled touch lets go without
 * opening a thing.
 */
#include "game/hud/HudTouches.h"

#include "engine/scene/Actions.h"
#include "engine/widgets/PressedLook.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/hud/HudEffects.h"
#include "game/hud/HudEntries.h"
#include "game/hud/parts/HudChat.h"
#include "game/hud/UIComponent.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/News.h"

using namespace engine;

namespace {

// Each rule but Usual is a bit of its own, so that they can be combined: NoTutorial | Glows is 12,
// and masking that with Glows gives 8. A new rule needs the next power of two, 32.
enum TouchRule : int {
    Usual = 0,
    Silent = 1,  // has a sound of its own, or none
    NoView = 2,  // only while no view is open
    NoTutorial = 4,
    Glows = 8,
    Shrinks = 16,  // with the group that it stands in
};

void scaleGroupOf(Node* picture, float scale) {
    auto* group = picture->getParent();
    // Otherwise a quick press and release would leave two actions pulling at the same scale. This
    // ends whatever else runs on the group, too.
    group->stopAllActions();
    group->runAction(actions::scaleTo(pressSeconds, scale));
}

}  // namespace

struct HudTouches::Target {
    std::string_view node;
    int rules;                   // of `TouchRule`
    void (HudEntries::*open)();  // null for the chat, which knows swipes too
};

// Where two targets overlap, the one that stands further up here is touched.
constexpr HudTouches::Target HudTouches::targets[] = {
    {"m_mailBG", Shrinks, &HudEntries::onMailClick},
    {"m_vipNode", NoView, &HudEntries::onVipBtnClick},
    {"m_playerBG", Usual, &HudEntries::onFaceClick},
    {"m_chatBG", Silent, nullptr},
    {"m_questBG2", Usual, &HudEntries::onQuestIconClick},
    {"m_woodBarNode", NoTutorial | Glows, &HudEntries::onWoodClick},
    {"m_stoneBarNode", NoTutorial | Glows, &HudEntries::onMilitiaClick},  // it counts militia
    {"silverBar", NoTutorial | Glows, &HudEntries::onSilverClick},
    {"m_foodBarNode", Glows, &HudEntries::onFoodClick},
    {"m_ironBarNode", NoTutorial | Glows, &HudEntries::onFoodClick},  // it counts food, too
    {"m_homeBG", Silent | Shrinks, &HudEntries::onHomeOrWorldClick},
    {"m_store", Shrinks, &HudEntries::onStoreBtnClick},
    {"m_storeBtnLabel", Shrinks, &HudEntries::onStoreBtnClick},
    {"m_helpNumNode", Usual, &HudEntries::showAllianceHelp},
    {"m_alliance", Shrinks, &HudEntries::onAllianceBtnClick},
    {"m_allianceBtnTitle", Shrinks, &HudEntries::onAllianceBtnClick},
    {"m_configSet", Silent | Shrinks, &HudEntries::onConfigSetBtnClick},
    {"m_configSetBtnTitle", Silent | Shrinks, &HudEntries::onConfigSetBtnClick},
    {"m_questBG", Silent, &HudEntries::onQuestBarClick},
    {"m_faveBG", Usual, &HudEntries::onFaveBtnClick},
    {"m_rechargeNode", NoView, &HudEntries::onRechargeBtnClick},
    {"m_skillNode", Usual, &HudEntries::onVillageClick},
    {"m_fireNode", Silent, &HudEntries::onWallClick},
    {"m_newuserHelpBG", Silent, &HudEntries::onNewUserHelpClick},
    {"m_watchNode", Usual, &HudEntries::onWatchClick},
    {"m_kingsGiftNode", Silent, &HudEntries::onKingsGiftClick},
    {"m_testFeedBackNode", Silent, &HudEntries::onTestFeedBackClick},
    {"m_lotteryNode", Silent, &HudEntries::onLotteryClick},
    {"m_googlePlayNode", Silent, &HudEntries::onGooglePlayClick},
    {"m_csNode", Silent, &HudEntries::onKingdomFightClick},
    {"m_battleinfoSprite", Usual, &HudEntries::onWarClick},
    {"m_findIcon", Silent | NoView, &HudEntries::onWorldFindClick},
    {"allance_wanfa", NoView, &HudEntries::allancewanfa001},
    {"m_MonthNode", NoView, &HudEntries::onMonthCardClick},
    {"xinggong_di", NoView, &HudEntries::onZodiacClick},
    {"m_zhaohuoSprite", NoView, &HudEntries::onFireClick},
    {"m_qibingNode", NoView, &HudEntries::onBannersClick},
    {"gongneng_di", NoView, &HudEntries::onUnlockClick},
};

bool HudTouches::onTouchBegan(Touch* touch) {
    // During a battle even touches on the bars go through to the scene.
    if (isInScene(SceneController::Battle)) return false;
    auto* found = std::ranges::find_if(targets, [&](auto& target) {
        auto* node = m_nodes[target.node];
        return isTouchInside(node, touch) && isNodeVisible(node) && canBeTapped(target);
    });
    // A touch on a bare part of a bar is claimed but not held, so nothing happens when it is
    // lifted.
    if (found == std::end(targets)) return isOnBar(touch);
    // A second finger on a target is claimed as well, but the first one keeps its hold.
    if (m_target) return true;
    m_target = found;
    m_finger = touch;
    if (found->rules & Glows) HudEffects::createLightSprite(m_nodes[found->node]);
    if (found->rules & Shrinks) scaleGroupOf(m_nodes[found->node], pressedScale);
    return true;
}

/// Whether a touch is on a bar: nobody reaches through these into the city behind them.
bool HudTouches::isOnBar(const Touch* touch) const {
    return std::ranges::any_of(std::array{"topBar", "bottomBar"}, [&](auto* name) {
        auto* bar = m_nodes[name];
        return isNodeVisible(bar) && isTouchInside(bar, touch);
    });
}

// A target that is refused here is passed over, not blocked: one further down the table can still
// take the same touch.
bool HudTouches::canBeTapped(const Target& target) const {
    if (target.rules & NoView && isAnyViewOpen()) return false;
    return !(target.rules & NoTutorial && GuideController::share()->isInTutorial());
}

const HudTouches::Target* HudTouches::letGo(const Touch* finger) {
    // Fingers that hold nothing stop here. Past this line m_target is set, because onTouchBegan()
    // sets it along with m_finger.
    if (finger != m_finger.get()) return nullptr;
    m_finger = nullptr;
    auto* target = std::exchange(m_target, nullptr);
    if (target->rules & Glows) HudEffects::removeLightSprite(m_nodes[target->node]);
    if (target->rules & Shrinks) scaleGroupOf(m_nodes[target->node], 1);
    return target;
}

void HudTouches::onTouchEnded(Touch* touch) {
    auto* target = letGo(touch);
    if (!target) return;
    // Comes before the check for a tap, so a touch that slid away and opens nothing still calls
    // off the move of a building.
    hud().onCancelMoveBuild();

    // An entry needs a tap. The chat gets the sideways distance instead, end minus start: from x
    // 300 to x 180 that is -120. If it returns false, the news below isn't posted. A finger lifted
    // beside the chat skips the swipe, but the news still goes out.
    if (target->open) {
        if (!touch->isTap()) return;
        if (!(target->rules & Silent)) playSoundEffect("currency");
        (m_entries.*target->open)();
    } else if (isTouchInside(m_nodes[target->node], touch) &&
               !m_chat.onSwipe(touch->getLocation().x - touch->getStartLocation().x)) {
        return;
    }
    post(News::tileMenuUnwanted);
}
