/*
 * Keeps a building's bubble, animation and particles in step with its queues, output and wounded.
 * canShowState picks one handler by type, and it is meant to be called again whenever something
 * may have changed. Most handlers pass the present answer to turns and act only when it reports a
 * change, after which m_isShowState holds the new answer. Bubbles come and go through
 * addBuildState and removeBuildState, while showFinished turns an existing one into an offer to
 * collect.
 */
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/status/CityFire.h"
#include "game/common/Bonuses.h"
#include "game/common/Queues.h"
#include "game/common/texts/Names.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/buildings/FunBuildState.h"
#include "game/models/State.h"
#include "game/texts/items/GoldStore.h"
#include "game/troops/ArmyController.h"
#include "game/ui/figures/QoSkeletonAnimation.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/villages/VillagePieces.h"

using namespace engine;

void FunBuild::canShowState() {
    // Producers and camps are asked about first because each group covers several types. Types
    // found neither here nor in the switch show nothing.
    if (BuildingKind::isProducer(type())) return showOutput();
    if (BuildingType::isCamp(type())) return showMaking();
    switch (type()) {
        case BuildingType::Main: return showFire();
        case BuildingType::Hospital: return showHealing();
        case BuildingType::Research: return showResearch();
        case BuildingType::Forts:
        case BuildingType::Armoury: return showMaking();
        case BuildingType::AllianceHall: return showHelpCalls();
        case BuildingType::WishingPool: return showFreeWish();
        case BuildingType::MaterialWorkshop: return showMaterials();
    }
}

// Looks at the queues of the type and not at those of this one building, so two buildings of the
// same type give the same answer.
bool FunBuild::isBusy() const { return queues().getQueueNumByType(CCCommonUtils::getQueueTypeByBuildType(type())) > 0; }

bool FunBuild::hasFinished() const { return BuildingKind::finishedQueueOf(type()); }

void FunBuild::showBubble(bool hasNews) {
    if (hasNews) addBuildState();
    else removeBuildState();
}

void FunBuild::showFire() {
    // The fire keeps no flag of its own: whether m_particles is empty tells if it burns already.
    // Without that test, each call would add another set of flames.
    if (!CityFire::isBurning()) m_particles.clear();
    else if (m_particles.empty()) onShowParticle();
}

void FunBuild::showHealing() {
    // Healing and wounded troops are tracked apart. The bubble follows the queue, while the
    // animation and particles below follow the wounded, who can be waiting with no queue running.
    if (turns(isBusy())) showBubble(m_isShowState);
    bool hasWounded = army().getTotalDead() > 0;
    // Stores the new answer and compares it with the old one in a single step, so the animation
    // does not restart on every call.
    if (std::exchange(m_hasWounded, hasWounded) == hasWounded) return;
    playSequence(hasWounded ? "Help" : "Default");
    if (hasWounded) onShowParticleByType(Effect::Treatment);
    else m_particles.clear();
}

void FunBuild::showResearch() {
    if (!turns(isBusy())) return;
    showBubble(m_isShowState);
    playSequence(m_isShowState ? "FadeIn" : "FadeOut");
}

void FunBuild::showOutput() {
    bool hasOutput = city().canShowOutPut(m_buildKey);
    // A finger on the bubble keeps it alive, because the bubble owns the listener that follows the
    // swipe. Returning before turns leaves the change unrecorded, so a call after the finger lifts
    // still sees it and removes the bubble.
    if (!hasOutput && m_buildState && m_buildState->isTouched()) return;
    if (!turns(hasOutput)) return;
    showBubble(hasOutput);
    if (type() == BuildingType::Food || type() == BuildingType::Wood) playSequence(hasOutput ? "GrowthProcess" : "Havest");
}

// Tells three outcomes apart: work has begun, work has ended with something to collect, or nothing
// is left. The last two both have an idle queue, so hasFinished has to separate them.
void FunBuild::showMaking() {
    if (!turns(isBusy())) return;
    bool isArmoury = type() == BuildingType::Armoury;
    if (m_isShowState) {
        addBuildState();
        playSequence("FadeIn");
        if (isArmoury) onShowParticle();
    } else if (hasFinished()) {
        showFinished();
    } else {
        removeBuildState();
        m_particles.clear();
        // Clearing m_particles does not reach the forge fire, which has its own group and timer.
        stopForgeFire();
        playSequence(isArmoury ? "FadeOut" : "TrainingFadeOut");
    }
}

void FunBuild::showFinished() {
    if (m_buildState) m_buildState->onShowRecState();
    playSequence("FadeOut");
    // Old particles go before the ready effect is shown, because the armoury puts that effect into
    // the same group and would lose it again.
    m_particles.clear();
    onShowParticleByType(Effect::Ready);
}

void FunBuild::showHelpCalls() {
    if (!turns(FunBuildState::hasHelpCalls())) return;
    if (m_isShowState) addBuildState();
    if (!m_buildState) return;
    if (m_isShowState) return m_buildState->onCheckAllianceHelp();
    m_buildState->hideHelp();
    // During building work the same bubble also shows that work, so only the help sign is hidden
    // and the bubble itself stays.
    if (building().state == BuildingState::Idle) removeBuildState();
}

void FunBuild::showFreeWish() {
    if (!turns(state().sacrificeInfo.canFreePray())) return;
    if (m_isShowState) {
        addTips();
        onShowParticleByType(Effect::Fountain);
    } else {
        removeTips();
        m_speParticles.clear();
    }
}

void FunBuild::addTips() {
    // Allows one tip at a time, and none where a bubble already stands.
    if (m_tip || m_buildState || !m_stateLayer) return;
    m_tip = AllianceIntroTip::createAutoAdjust(AllianceIntroTip::Side::Above, textFor(Text::freeOfCharge));
    m_tip->setPosition(onMap({middle(), getContentSize().height}));
    m_stateLayer->addChild(m_tip, m_zOrder);
    m_tip->setAnimationAndPlay(3, 5);
}

void FunBuild::removeTips() {
    if (m_tip) m_tip->removeFromParent();
    // Forgetting the pointer lets addTips make a new tip, as it refuses while one is set.
    m_tip = nullptr;
}

void FunBuild::showMaterials() {
    // Asked before any branch, so the change is recorded whichever way the method leaves.
    bool changed = turns(isBusy());
    if (m_isShowState) {
        if (changed) showCraftsman();
        return;
    }
    if (changed) m_upEffectNode->removeAllChildren();
    if (!hasFinished()) {
        if (building().state == BuildingState::Idle) removeBuildState();
        m_speParticles.clear();
        if (changed) playSequence("FadeOut");
    } else if (changed) {
        showFinished();
        // Runs only on the change from busy to finished, so repeated calls do not refresh the
        // queue again.
        queues().refreshMateQueue(m_buildKey);
    } else if (auto* queue = queues().findBusy(QueueType::Material); !m_buildState && queue && !queue->allId.empty()) {
        // Reached when nothing has changed but finished goods are waiting without a bubble, so the
        // offer to collect is put back.
        BuildingNode::showCollectable();
    }
}

void FunBuild::showCraftsman() {
    addBuildState();
    playSequence("FadeIn");
    onShowParticleByType(Effect::Workshop);
    m_upEffectNode->setLocalZ(999999);
    if (auto* craftsman = QoSkeletonAnimation::create("Spine/Imperial/lianjingongfang.json", "Imperial/Imperial_30.atlas")) {
        craftsman->setPosition(100, -20);
        craftsman->play("gongzuo", Plays::Forever);
        m_upEffectNode->addChild(craftsman);
    }
    auto* queue = queues().findBusy(QueueType::Material);
    // Without a running queue the craftsman still works, but no product floats above him.
    if (!queue) return;
    auto* product = CCLoadSprite::createSprite(CCCommonUtils::getIcon(QueueController::getItemId(queue->key)), true,
                                               CCLoadSpriteType::Goods);
    product->setPosition(100, 70);
    // Rises 20 units in half a second and sinks by the same amount, so the picture does not drift
    // however long it repeats.
    product->runAction(
        actions::repeatForever(actions::sequence({actions::moveBy(0.5f, {0, 20}), actions::moveBy(0.5f, {0, -20})})));
    m_upEffectNode->addChild(product);
}

void FunBuild::addWorkShopBuildState() {
    if (type() != BuildingType::MaterialWorkshop || !m_stateLayer || m_buildState) return;
    addBuildState();
    // Marks the workshop as not busy, so that the next showMaterials takes a running queue for a
    // change and brings the craftsman back.
    m_isShowState = false;
    m_upEffectNode->removeAllChildren();
}
