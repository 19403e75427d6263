/*
 * Shows one work queue of the city, or the coming siege, and acts on taps. Each frame update has
 * workNow turn the queue into a Work of state and times, and show redraws when that differs from
 * m_shown. show calls showState just on a change of state, then renews the time, the rings, the
 * tip and the rent bubble. m_shown also steers onTap, which offers rent, finishes work, goes to it
 * or leads to a quest, so a tap matches what the cell shows.
 */
#include "game/buildings/queues/BuildQueueCell.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Actions.h"
#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/CityFocus.h"
#include "game/castle/CrazyParam.h"
#include "game/common/HighestLevels.h"
#include "game/common/Percent.h"
#include "game/common/texts/Names.h"
#include "game/events/ActivityController.h"
#include "game/models/quests/QuestInfo.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Hud.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/villages/VillageExplain.h"

using namespace engine;

namespace {

constexpr float pictureSize = 58;

bool takesTaps(int queueId) { return queueId == BuildQueueCell::firstQueue || queueId == BuildQueueCell::secondQueue; }

/// The key of the building that a queue works on.
int buildingOf(const QueueInfo& queue) { return intOf(queue.key); }

std::string iconOf(int queueId) {
    switch (queueId) {
        case BuildQueueCell::firstQueue: return "hammer1.png";
        case BuildQueueCell::villageQueue: return "icon_myvillage.png";
        case BuildQueueCell::siegeEntry: return "qishi_rukou.png";
        default: return "hammer2.png";
    }
}

std::string pictureOf(int buildingType) {
    if (buildingType == BuildingType::Village) return "icon_myvillage_big.png";
    return CrazyParam::getInstance()->roomPictureOf(buildingType);
}

/// Whether VIP can be recommended: to a player who has found his way about the game, and is no VIP.
bool canRecommendVip() { return city().getMainCityLv() > 4 && player().vipEndTime <= gameTime(); }

/// Whether the best building of a type can still grow, and nobody works on it; or whether there is none yet.
bool awaitsBuilders(int buildingType) {
    auto* best = city().findHighest(buildingType);
    return !best || (best->level < highestBuildingLevel() && !best->isBeingBuilt());
}

void showSprite(Node* place, const std::string& picture) {
    place->removeAllChildren();
    auto* sprite = CCLoadSprite::createSprite(picture);
    CCCommonUtils::setSpriteMaxSize(sprite, pictureSize);
    place->addChild(sprite);
}

/// Shows a bubble for long enough to be read. One that insists comes back.
void showBubble(Node* bubble, bool insists) {
    using namespace actions;
    // An earlier run would go on changing the opacity along with the new one.
    bubble->stopAllActions();
    bubble->setVisible(true);
    bubble->setOpacity(0);
    // One round takes 0.5 + 3 + 0.5 + 15 = 19 seconds; the last 15 are the pause before an
    // insisting bubble fades in again.
    auto* once = sequence({fadeTo(0.5f, 255), delay(3), fadeTo(0.5f, 0), delay(15)});
    bubble->runAction(insists ? repeatForever(once) : static_cast<Action*>(once));
}

// During the pause the bubble still counts as visible but is faded out, so the opacity test keeps
// it from taking taps.
bool isReadable(const Node* bubble) { return bubble->isVisible() && bubble->getOpacity() > 5; }

void hideBubble(Node* bubble) {
    bubble->stopAllActions();
    bubble->setVisible(false);
}

}  // namespace

bool BuildQueueCell::init(int queueId) {
    m_queueId = queueId;
    auto* root = CCBLoadFile("BuildQueueCell", this, this);
    if (!root) return false;
    m_animation = LayoutAnimation::of(root);
    showSprite(m_hammerNode, iconOf(queueId));
    if (takesTaps(queueId)) listenToTaps();
    update(0);
    return true;
}

void BuildQueueCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_iconNode, m_hammerNode, m_touchNode, m_proNode, m_freeRing, m_freeLabel, m_timeLabel, m_infoNode,
                           m_info2Node, m_hand3Label));
}

/// Runs each frame, so that a job shows at once, but draws only when something has changed.
void BuildQueueCell::update(float) {
    // The times are whole seconds, so a running job leads to about one redraw a second.
    if (auto work = workNow(); work != m_shown) show(work);
}

BuildQueueCell::Work BuildQueueCell::workNow() const {
    auto* queue = QueueController::findQueue(m_queueId);
    auto now = gameTime();
    auto left = [now](double end) { return std::max<int64_t>(int64_t(end) - now, 0); };
    if (!queue) {
        // An entry without a queue can still count down: the siege entry does so to the start of
        // the monsters' event.
        int64_t siege = m_queueId == siegeEntry ? left(double(events().monsterAreaEvent.beginTime)) : 0;
        return {.state = siege > 0 ? State::Working : State::Idle, .remaining = siege};
    }
    // Work that runs from 1000 to 1600 gives, at 1450, a total of 600 with 150 remaining.
    Work work{.remaining = left(queue->updateTime),
              .total = int64_t(queue->updateTime - queue->startTime),
              .rent = left(queue->endTime)};
    // An endTime of 0 means that the queue has no rent to run out. A rent that has run out locks
    // the queue even if work remains, which is why it is checked first. Otherwise, with freeSpdT
    // at 300, 400 seconds remaining are Working, 300 are Free, and 0 leaves the default state.
    if (queue->endTime != 0 && work.rent == 0) work.state = State::Locked;
    else if (work.remaining > 0) work.state = work.remaining <= state().freeSpdT ? State::Free : State::Working;
    return work;
}

void BuildQueueCell::show(const Work& work) {
    bool wasLocked = m_shown.state == State::Locked;
    bool isOther = work.state != m_shown.state;
    // Set before the drawing below, as showRentLeft takes the rent from m_shown.
    m_shown = work;
    if (isOther) showState(work);
    m_timeLabel->setString(work.remaining > 0 ? CC_SECTOA(work.remaining) : "");
    for (auto& ring : {m_proNode, m_freeRing}) ring->setPercent(work.total > 0 ? percentDone(work.remaining, work.total) : 0);

    // The tip belongs to the last ten minutes: 599 seconds show it, 600 do not. The check for a
    // queue keeps it off a countdown that has none, such as the siege.
    constexpr int64_t nearEnd = 600;
    showIntroTip(work.state == State::Working && work.remaining < nearEnd && QueueController::findQueue(m_queueId) &&
                 canRecommendVip());

    // Idle builders show their rent at exactly 600, 3600 and 86400 seconds left, and also when a
    // renewed rent unlocks them.
    bool isReminderDue = work.state == State::Idle && isAmong(work.rent, {10 * Seconds::minute, Seconds::hour, Seconds::day});
    if (isReminderDue || (wasLocked && work.rent > 0)) showRentLeft();
}

void BuildQueueCell::showState(const Work& work) {
    // Both bubbles go with the old state; show brings the rent bubble back after this call if it
    // is due.
    hideBubble(m_infoNode);
    hideBubble(m_info2Node);
    m_freeLabel->setString("");
    m_iconNode->removeAllChildren();
    switch (work.state) {
        case State::Locked: m_animation->play("Lock"); break;
        case State::Working:
            m_animation->play("Uping");
            showPicture();
            break;
        case State::Free:
            m_animation->play("Free");
            showPicture();
            m_freeLabel->setString(textFor(Text::freeNow));
            if (takesTaps(m_queueId)) showBubble(m_infoNode, true);
            break;
        default: m_animation->play("Untitled");
    }
}

void BuildQueueCell::showPicture() {
    auto* queue = QueueController::findQueue(m_queueId);
    if (!queue) {
        int wave = events().monsterAreaEvent.nextRound;
        m_freeLabel->setString(wave > 0 ? textFor(Text::waveNumber, CC_ITOA(wave)) : "");
        return showSprite(m_iconNode, iconOf(m_queueId));
    }
    int type = FunBuildController::typeOfKey(buildingOf(*queue));
    auto picture = pictureOf(type);
    // A building type without a picture of its own falls back on the queue's icon.
    showSprite(m_iconNode, picture.empty() ? iconOf(m_queueId) : picture);
    m_freeLabel->setString(CCCommonUtils::getNameById(std::to_string(type)));
}

void BuildQueueCell::showRentLeft() {
    m_hand3Label->setString(CC_SECTOA(m_shown.rent));
    showBubble(m_info2Node, false);
}

void BuildQueueCell::showIntroTip(bool wanted) {
    // Stops here while the tip already is as wanted; otherwise each redraw would build it anew and
    // start its animation over.
    if (wanted == (m_introTip != nullptr)) return;
    if (m_introTip) m_introTip->removeFromParent();
    m_introTip = wanted ? AllianceIntroTip::createAutoAdjust(AllianceIntroTip::Side::Right,
                                                             textFor(Text::vipBuildersFinishSooner), 360)
                        : nullptr;
    if (!m_introTip) return;
    m_introTip->setPosition(60, -45);  // below the offers
    m_introTip->setAnimationAndPlay(3, 5);
    addChild(m_introTip);
}

void BuildQueueCell::listenToTaps() {
    auto* taps = TouchListener::createSwallowing();
    auto isOnCell = [this](Touch* touch) {
        // The bubble widens the area for taps while it can be read.
        bool isOnBubble = isReadable(m_infoNode) && isTouchInside(m_infoNode, touch);
        return isNodeVisible(this) && (isOnBubble || isTouchInside(m_touchNode, touch));
    };
    taps->onBegan = isOnCell;
    // A tap counts if it both begins and ends on the cell, so sliding off calls it off.
    taps->onEnded = [this, isOnCell](Touch* touch) {
        if (isOnCell(touch)) onTap();
    };
    EventDispatcher::shared().addListener(taps, this);
}

void BuildQueueCell::onTap() {
    playSoundEffect("currency");
    auto* queue = QueueController::findQueue(m_queueId);
    if (m_shown.state == State::Locked) return offerRent();
    // Goes on after the bubble: an idle queue has nothing remaining, so the next step leads to the
    // quest.
    if (m_shown.state == State::Idle && m_shown.rent > 0) showRentLeft();
    if (!queue || m_shown.remaining < 1) goToQuest();
    else if (m_shown.state == State::Free) city().finishForGold(buildingOf(*queue), 0);
    else goToWork(*queue);
}

void BuildQueueCell::offerRent() {
    auto& terms = city().settings;
    // The length of the rent is copied as the question opens, so the answer uses the length in
    // force at that moment.
    auto* rent = Callback::create(this,
                                  [this, seconds = terms.rentSeconds](Object*) { queues().rentQueue(m_queueId, seconds, true); });
    YesNoDialog::showButtonAndGold(textFor(Text::askToRehireBuilders), rent, textFor(Text::hireBuilders), terms.rentGold);
}

void BuildQueueCell::goToWork(const QueueInfo& queue) {
    if (isInCity()) {
        // While a tutorial step is set, the building is brought into focus but not opened.
        bool opens = GuideController::share()->getCurGuideID().empty();
        return focusBuilding(buildingOf(queue), opens);
    }
    // Outside the city there is no building to focus on, so the view of the first village opens,
    // if there is such a village.
    auto* village = city().find(FunBuildController::getBuildKey(BuildingType::Village, FunBuildInfo::firstVillagePos));
    if (village) openFullView(VillageExplain::create(village->worldPointId));
}

/// Leads a player whose builders are idle to what is worth building: to what the quest asks for, or else to his castle.
void BuildQueueCell::goToQuest() {
    auto* quest = quests().getRecommendQuest();
    if (!quest) return flyHint();
    // go is taken as a building type, so the quest must first be known to ask for a building.
    if (quest->asksForBuilding() && !quest->isFinished() && awaitsBuilders(quest->go)) quests().goToQuestTarget(quest);
    else if (awaitsBuilders(BuildingType::Main)) TaskGuideController::share()->goToUpgrade(BuildingType::Main);
    else flyHint();
}

void BuildQueueCell::flyHint() {
    constexpr double betweenHints = 1600;  // milliseconds
    double now = mapTime();
    // A hint at 10000 silences those before 11600. Silenced ones do not move m_lastHint, so steady
    // tapping still brings a hint.
    if (now - m_lastHint < betweenHints) return;
    m_lastHint = now;
    CCCommonUtils::flyWarning(textFor(Text::buildersAreIdle));
}
