/*
 * Decides which event entries are seen at the HUD's sides and where they stand. updateTime is the
 * regular path: it first settles what is visible, then sortButtonNode stacks what is left, and
 * placeOffers moves the offers to their spot for the city or the map. The other methods serve
 * single nodes: the feedback button, the siege entry, the gold offer and the note on moving
 * buildings. All of them work on the nodes of the HUD that was given to the constructor.
 */
#include "game/hud/parts/HudEvents.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Scheduler.h"
#include "engine/widgets/Label.h"
#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/Unasked.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/MainLayer.h"
#include "game/events/ActivityController.h"
#include "game/hud/HudEffects.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/settings/community/TestFeedBackController.h"
#include "game/texts/Hud.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr int64_t announcedBefore = 1800;  // seconds
constexpr float entryDistance = 100;

/// The lower edge of the map's own buttons, which hang from the top of the window.
float ceilingOnTheRight(const HudNodes& nodes) {
    // The box's lower edge counts here, while the bookmark button is measured from its position,
    // half an entry further down. With neither button visible the ceiling is infinite, and the
    // column never breaks.
    if (nodes.isVisible("m_csNode")) return nodes["m_csNode"]->getBoundingBox().minY();
    return nodes.isVisible("m_faveNode") ? nodes["m_faveNode"]->getPositionY() - entryDistance / 2 : INFINITY;
}

/// Whether the city shows the buttons of a room, which need the place of the entries.
bool isCityShowingButtons() {
    auto* city = shownCity();
    return city && city->isShowingButtons();
}

}  // namespace

void HudEvents::updateTime() {
    bool isCityBusy = isCityShowingButtons();
    // m_qibingNode and the two entries on the left are missing from this list because showEvents
    // hides them itself when there is no room.
    if (isCityBusy && !isAnyViewOpen())
        m_nodes.hide({"m_UIQuestNode", "gongneng_jiesuo", "m_zhaohuoNode", "m_battleinfoNode", "m_watchNode", "m_kingsGiftNode"});
    showEvents(!isCityBusy && !isAnyViewOpen());
    // Must follow the changes of visibility above, since pile leaves no gap for hidden entries.
    sortButtonNode();
    placeOffers();
}

void HudEvents::placeOffers() {
    auto* offers = m_nodes["m_mainButtons"];
    offers->setPosition(m_nodes[isInWorld() ? "offersOnMap" : "offersInCity"]->getPosition());
    // In the city the offers stay even while a view is open; on the map they give way to it.
    offers->setVisible(!isInWorld() || !isAnyViewOpen());
}

void HudEvents::showEvents(bool haveRoom) {
    int64_t now = gameTime();
    bool isWar = false, isHorde = false, hasHordeBegun = false;
    for (auto& event : events().activityList) {
        // An event counts from 1800 seconds before its start until just before its end: one that
        // begins in 1700 seconds is announced, one in 1900 is not yet.
        if (now >= event->endTime || event->startTime - now > announcedBefore) continue;
        isWar |= event->activityEnum == EventKind::PalaceWar;
        isHorde |= event->activityEnum == EventKind::Horde;
        // Unlike isHorde this leaves out the time of announcement, so m_qibingNode appears later
        // than allance_wanfa, and just for members of an alliance.
        hasHordeBegun |= event->activityEnum == EventKind::Horde && now >= event->startTime;
    }
    m_nodes.setVisible("xinggong_node", haveRoom && isWar);
    m_nodes.setVisible("allance_wanfa", haveRoom && isHorde);
    m_nodes.setVisible("m_qibingNode", haveRoom && hasHordeBegun && player().isInAlliance());
}

/// Places the entries on the right above the offers, and on the map below the map's own buttons.
void HudEvents::sortButtonNode() {
    // The names run from the bottom up, so the first visible one gets the lowest place.
    pile({"m_zhaohuoNode", "m_battleinfoNode", "m_watchNode", "m_qibingNode", "m_kingsGiftNode"},
         {-44, isInWorld() ? 280.f : 195.f}, ceilingOnTheRight(m_nodes));

    bool isAboveOthers = m_nodes.isVisible("sousuo_node") || m_nodes.isVisible("m_skillNode");
    // The left column starts above whatever is visible beneath it: at 430, 360 or 290. It has no
    // ceiling and therefore stays one column.
    float floor = isAboveOthers ? 430 : m_nodes.isVisible("gongneng_jiesuo") ? 360 : 290;
    pile({"allance_wanfa", "xinggong_node"}, {58, floor}, INFINITY);
}

void HudEvents::pile(HudNodes::Names entries, Vec2 lowest, float ceiling) {
    Vec2 place = lowest;
    for (auto name : entries) {
        if (!m_nodes.isVisible(name)) continue;
        // With a lowest place of 280 and a ceiling of 500, entries stand at 280 and 380. The third
        // would reach 480 + 50 = 530, so it starts the next column, 100 to the left at 280. The
        // first test keeps the lowest entry where it is under a very low ceiling; without it a
        // column would be left empty.
        bool isColumnFull = place.y > lowest.y && place.y + entryDistance / 2 > ceiling;
        if (isColumnFull) place = {place.x - entryDistance, lowest.y};
        m_nodes[name]->setPosition(place);
        place.y += entryDistance;
    }
}

void HudEvents::offerFeedback() {
    if (rowFor("game_feedback")->integer("on") < 1) return;
    if (feedback().getHasInit()) setTestFBFlame();
    Unasked unasked;
    feedback().initFeedBack();
    m_nodes.show({"m_testFeedBackNode"});
}

void HudEvents::setTestFBFlame() {
    auto* picture = feedback().getHasAtLeastOne() ? "testFBIcon_h.png" : "testFBIcon_g.png";
    m_nodes.get<Sprite>("m_testFeedBackIcon")->setFrame(CCLoadSprite::getSF(picture));
}

void HudEvents::showFeedbackTime() {
    if (!m_nodes.isVisible("m_testFeedBackNode")) return;
    // Once the end has passed this is zero or negative, and the label is emptied instead of
    // counting below zero.
    auto remaining = int64_t(feedback().getEndTime()) - unixTime();
    m_nodes.get<Label>("m_lblTestFeedBack")->setString(remaining > 0 ? CC_SECTOA(remaining) : "");
}

void HudEvents::callToSiege() {
    auto& siege = events().monsterAreaEvent;
    int64_t now = gameTime();
    // The flag keeps repeated calls from starting the shaking again. The first and the last second
    // of the siege both count as part of it.
    if (m_isCalling || now < siege.beginTime || now > siege.endTime) return;
    m_isCalling = true;
    HudEffects::shakeNowAndThen(m_nodes["wanfa_icon"]);
}

void HudEvents::resetGoldActivityBox() {
    m_nodes["m_rechargeNode"]->removeAllChildren();
    m_nodes.hide({"m_rechargeNode"});
}

void HudEvents::onShowMoveBuild() {
    // As long as no position is noted the player is told to pick a building, afterwards to pick
    // its new place.
    bool hasChosenOne = !city().getMovePositions().empty();
    m_nodes.get<Label>("m_moveBuildLabel")->setString(textFor(hasChosenOne ? Text::tapNewPlace : Text::tapBuildingToMove));
    m_nodes.show({"m_MoveBuildMsgNode"});
}

// The message and the call to the server follow from the scheduler a tenth of a second later, not
// within the caller's own call.
void HudEvents::pushFeedSuccess() { Scheduler::shared().scheduleOnce(this, &HudEvents::delayShowTip, 0.1f); }

void HudEvents::delayShowTip(float) {
    CCCommonUtils::flyWarning(textFor(Text::mailSent));
    theGame().callZtApi("action=fbShare");
}
