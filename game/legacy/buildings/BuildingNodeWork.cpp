#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Bonuses.h"
#include "game/common/HighestLevels.h"
#include "game/hud/UIComponent.h"
#include "game/legacy/buildings/BuildingNode.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/Buildings.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/hints/CCFloatingText.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

Sprite* createMoving(std::string_view pattern, int frames, float frameSeconds, Vec2 place) {
    auto* sprite = CCLoadSprite::createSprite(CCCommonUtils::numbered(pattern, 1));
    CCCommonUtils::makeEffectSpr(sprite, pattern, frames, frameSeconds);
    sprite->setPosition(place);
    return sprite;
}

}  // namespace

void BuildingNode::setTime(int secondsLeft, bool refresh) {
    int state = building().state;
    if (!m_isUping && (state == BuildingState::Upgrading || state == BuildingState::Demolishing)) {
        m_isUping = true;
        showUping();
    } else if (m_isUping && secondsLeft < 1) {
        m_isUping = false;
        hideUping();
        removeBuildState();
        tellGuide(fmt::format("BU_{}_cd", type()));
    }
    if (m_lvLabel && (secondsLeft < 1 || refresh)) m_lvLabel->setString(std::to_string(building().level));
}

void BuildingNode::showUping() {
    if (!m_parLayer) return;
    hideUping();
    if (building().isTimeBarPending) {
        onShowParticleByType(Effect::Ready);
        return scheduleOnce(&BuildingNode::onResetDirc, 60);
    }
    m_buildCCB = BuildCCB::create(looks().isCastle ? BuildCCB::Large : BuildCCB::Small);
    if (m_buildCCB) {
        Vec2 place = inBatch(looks().scaffolding);
        m_buildCCB->setNamePos(int(place.x), int(place.y), m_parLayer, m_mainBatch, m_zOrder);
        m_upEffectNode->addChild(m_buildCCB);
    }
    addClouds();
    playSequence("Update");
    addBuildState();
}

void BuildingNode::addClouds() {
    bool isCastle = looks().isCastle;
    auto* dust = createMoving("inner_risk_%d.png", 18, 0.07f, {middle(), isCastle ? 180.f : 68.f});
    dust->setScale(2);
    m_upEffectNode->addChild(dust);

    auto places = isCastle ? std::vector<Vec2>{{-70, -70}, {-110, -70}, {0, -10}, {100, 40}}
                           : std::vector<Vec2>{{30, -40}, {-10, -40}};
    for (auto& place : places) {
        auto* cloud = createMoving("gary_cloud_%d.png", 13, 0.07f, place + Vec2{middle(), 0});
        bool isLeft = &place == &places.front();
        cloud->setAnchorPoint({isLeft ? 1.f : 0.f, 0});
        cloud->setFlipX(!isLeft);
        m_upEffectNode->addChild(cloud);
    }
}

void BuildingNode::hideUping() {
    if (m_buildCCB) m_buildCCB->onBuildDelete();
    m_buildCCB = nullptr;
    if (m_upEffectNode) m_upEffectNode->removeAllChildren();
}

void BuildingNode::onResetDirc(float) {
    if (auto* record = m_ground.find(m_buildKey)) record->isTimeBarPending = false;
}

// The end of the work

void BuildingNode::onPlayUpEnd(bool afterMove) {
    unschedule(&BuildingNode::onResetDirc);
    m_particleNode->removeAllChildren();
    if (looks().hasFireworks)
        for (Vec2 place : {Vec2{-140, 130}, Vec2{0, 300}, Vec2{100, 150}}) addParticles(m_particleNode, "Fireworks", 4, place);
    if (looks().isLow) addParticles(m_particleNode, "CrownDown", 7);
    else addParticles(m_particleNode, "CollectionOut", 8);

    if (!afterMove) {
        bool wasDue = freeFinishedQueue();
        scheduleOnce(&BuildingNode::onStopUpEffect, wasDue ? 0.6f : 2.6f);
        if (!wasDue)
            CCCommonUtils::flyWarning(
                textFor(Text::productIsReady, textFor(building().name), " " + levelText(building().level) + " "));
    }
    tellGuide(fmt::format("MC_{}_2", m_buildKey));
}

/// A rented queue keeps the end of its rent.
bool BuildingNode::freeFinishedQueue() {
    for (auto& [id, queue] : state().allQueuesInfo) {
        bool builds = queue.type == m_ground.workQueueType() || queue.type == QueueType::VillageBuilding;
        if (!builds || queue.key != std::to_string(m_buildKey) || queue.updateTime > gameTime()) continue;
        queue.updateTime = queue.startTime = 0;
        queue.key.clear();
        return true;
    }
    return false;
}

void BuildingNode::onStopUpEffect(float) {
    m_particleNode->removeAllChildren();
    auto& record = building();
    auto power = record.powerByLevel.find(record.level);
    hud().showFlyCBView(int(record.lastExp), power == record.powerByLevel.end() ? 0 : int(power->second));
    scheduleOnce(&BuildingNode::onPlayBall, 2.1f);
}

void BuildingNode::onPlayBall(float) {
    if (auto* scene = BuildingScene::shown()) scene->flyBall(m_buildKey, GainComets::NewLevel);
}

// The arrow

void BuildingNode::onUpdateUpIcon() {
    if (!m_lvLabel) return;
    bool isHighest = building().level >= highestBuildingLevel();
    if (isHighest) m_lvLabel->setString(highestLevelText());
    m_arrSpr->setVisible(!isHighest && !m_lockSprite && canUpgrade());
}

bool BuildingNode::canUpgrade() const {
    auto& record = building();
    return record.state == BuildingState::Idle && queues().findFree(m_ground.workQueueType(), record.secondsOfWork()) &&
           std::ranges::all_of(BuildingStep(record).requirements, &Requirement::isMet);
}

void BuildingNode::onPlayUpIcon() {
    if (!m_arrSpr || !m_arrSpr->isVisible()) return;
    stopUpIcon();
    auto bob = [](float height) { return actions::moveBy(0.1f, {0, height}); };
    m_arrSpr->runAction(actions::repeatForever(actions::sequence({actions::delay(1), bob(10), bob(-10), bob(5), bob(-5)})));
}

void BuildingNode::stopUpIcon() {
    if (!m_arrSpr) return;
    m_arrSpr->stopAllActions();
    m_arrSpr->setPositionY(m_arrowY);
}

// The bubble

void BuildingNode::addBuildState() {
    if (!m_stateLayer || m_buildState) return;
    m_buildState = createBubble();
    if (!m_buildState) return;
    m_buildState->setPosition(onMap({middle(), looks().bubbleRise}));
    m_stateLayer->addChild(m_buildState, m_zOrder);
}

void BuildingNode::removeBuildState() {
    if (m_buildState) m_buildState->removeFromParent();
    m_buildState = nullptr;
}

bool BuildingNode::isCanRecState() const { return BuildingKind::finishedQueueOf(type()); }

void BuildingNode::showCollectable() {
    addBuildState();
    if (m_buildState) m_buildState->onShowRecState();
    onShowParticleByType(Effect::Ready);
}

void BuildingNode::quickProduceTroop(const std::string& keyAndAuto) {
    if (numberAt<int>(keyAndAuto, ";", 0) != m_buildKey || !isCanRecState()) return;
    showCollectable();
    if (auto bubble = m_buildState; bubble && numberAt<int>(keyAndAuto, ";", 1) == 1) bubble->autoClickRecBtn();
}

void BuildingNode::onCollected() {
    removeBuildState();
    m_particles.clear();
    onShowParticleByType(Effect::TroopsLeave);
}

// Effects

void BuildingNode::onShowParticleByType(Effect effect) {
    switch (effect) {
        case Effect::Ready: return m_particles.addSeries("Collection_Loop", 4, onMap({middle(), 100}));
        case Effect::Treatment: return m_particles.addSeries("Treatment", 2, onMap({middle(), 100}));
        case Effect::Barbecue: return m_particles.addSeries("UiFireBarbecue", 3, onMap({middle(), 60}));
        case Effect::TroopsLeave:
            if (auto* scene = BuildingScene::shown())
                scene->onFlyTroopParticle(scene->onGetSceenPt(onMap({middle(), getContentSize().height})), GainComets::Power);
            return;
        case Effect::Fountain:
            m_speParticles.add("Wish_Fountain_1", onMap({135, 70}));
            m_speParticles.add("Wish_Fountain_2", onMap({135, 75}));
            for (Vec2 place : {Vec2{135, 95}, Vec2{80, 65}, Vec2{190, 65}}) m_speParticles.add("Wish_Fountain_S", onMap(place));
            return;
        case Effect::Workshop:
            for (int number = 1; number <= 6; ++number)
                m_speParticles.add(fmt::format("ManualWorkshop_{}", number), onMap({93, number < 5 ? 48.f : 68.f}));
            return m_speParticles.addSeries("Smoke", 2, onMap({22, 160}));
    }
}

void BuildingNode::checkIncreasedStatus() {
    bool isBoosted = building().effectTime - gameTime() >= 1;
    if (!m_mainBatch || isBoosted == bool(m_gainSprite)) return;
    if (!isBoosted) {
        m_gainSprite->removeFromParent();
        m_gainSprite = nullptr;
        return m_speParticles.clear();
    }
    m_gainSprite = createMoving("Gain_%d.png", 16, 0.1f, looks().boostPlace);
    m_gainSprite->setAnchorPoint({0, 0});
    m_gainSprite->setScale(looks().boostScale);
    m_gainSprite->setOpacity(175);
    addToBatch(m_gainSprite, 0);
    m_speParticles.addSeries("IncreasedGlow", 2, onMap(looks().boostPlace + Vec2{100, 60}));
}

void BuildingNode::flyAmount(int amount, Vec2 place, int size) {
    CCCommonUtils::flyUiResText(fmt::format("+{}", amount), m_upEffectNode, place, {0, 255, 0}, FloatingTypeEnum::RiseNumber,
                                size);
}

void BuildingNode::onStartFlyOutPut() {
    schedule(&BuildingNode::onFlyOutPut, type() == BuildingType::Stone ? 720 : type() == BuildingType::Iron ? 180 : 30);
}

void BuildingNode::showFlyOut(float) {
    int amount = int(m_ground.getOutPutPerSecond(m_buildKey) * float(m_harvestSeconds));
    if (amount > 0) flyAmount(amount, {70, 60}, 28);
}
