#include "game/legacy/buildings/FunBuild.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/HighestLevels.h"
#include "game/equipment/News.h"
#include "game/items/News.h"
#include "game/legacy/buildings/FunBuildState.h"
#include "game/legacy/buildings/popups/BuildListView.h"
#include "game/legacy/HarvestSkillAni.h"
#include "game/legacy/News.h"
#include "game/legacy/streets/WallBuild.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/buildings/pool/SacrificePopUpView.h"

using namespace engine;

FunBuild::FunBuild(int keyOrPlace, CCLabelBatchNode* levelLabels) : BuildingNode(BuildingGround::ofCity()) {
    initFunBuild(keyOrPlace, levelLabels);
    observe(News::fortSkillUsed, [this] { playFortSkillEffect(0); });
    observe(News::workshopBegan, &FunBuild::addWorkShopBuildState);
}

void FunBuild::onEnter() {
    if (type() == BuildingType::Forts) scheduleOnce(&FunBuild::playFortSkillEffect, 0.45f);
}

BuildingNode::Looks FunBuild::looks() const {
    bool isCastle = type() == BuildingType::Main, isLow = BuildingKind::isLow(type());
    float rise = isCastle ? 100 : 0;
    Looks looks{isCastle, isCastle ? Vec2{middle(), 90} : Vec2{middle() - 20, isLow ? 50.f : 70.f}, isCastle, isLow, rise, rise};
    switch (type()) {
        case BuildingType::Forts:
        case BuildingType::ArcheryCamp: looks.boostPlace = {20, 10}; break;
        case BuildingType::InfantryCamp: looks.boostPlace = {20, 5}; break;
        case BuildingType::CavalryCamp: looks.boostPlace = {20, 15}; break;
        case BuildingType::SiegeCamp: looks.boostPlace = {10, 5}; break;
        default: looks.boostPlace = {}, looks.boostScale = 2;
    }
    return looks;
}

BuildingBubble* FunBuild::createBubble() const { return FunBuildState::create(m_buildKey); }
void FunBuild::openBuildList() { openFullView(BuildListView::create(m_buildKey)); }
std::string FunBuild::highestLevelText() const { return std::to_string(highestBuildingLevel()); }

void FunBuild::placePicture(Sprite* picture, int z) {
    constexpr int cityPicture = 100;
    bool isCity = type() == BuildingType::Main && !m_secondBatch && picture->getTag() == cityPicture;
    if (!isCity || !putOnSkin(z)) BuildingNode::placePicture(picture, z);
}

void FunBuild::onPlaced(int z) {
    m_forgeParticles.setParent(m_particleNode);
    if (type() == BuildingType::Armoury) lightForge();
    else drowEffectSpr(z);
    drowPersonSpr(z);
}

void FunBuild::onDeleted() {
    stopForgeFire();
    removeTips();
    for (auto& person : std::exchange(m_persons, {})) person->onPersonDelete();
    m_skinSprite = nullptr;
    m_forgeNode = nullptr;
    m_isShowState = m_hasWounded = false;
}

// Touches

bool FunBuild::onTouchBegan(Touch* touch) {
    m_touchedTip = false;
    if (BuildingNode::onTouchBegan(touch)) return true;
    m_touchedTip = m_tip && m_tip->getTouchArea()->getOpacity() > 0 && isTouchInside(m_tip->getTouchArea(), touch);
    return m_touchedTip;
}

void FunBuild::clickBuilding() {
    if (type() == BuildingType::Forge) return CCCommonUtils::flyText(textFor(Text::cannotBeDoneHere));
    if (clickLock()) return;
    if (type() == BuildingType::MaterialWorkshop) {
        if (auto bubble = m_buildState; bubble && bubble->isCanClick()) bubble->ClickState();
        else FunBuildState::openWorkshop(m_buildKey);
    } else if (std::exchange(m_touchedTip, false)) {
        openFullView(SacrificePopUpView::create());
    } else {
        BuildingNode::clickBuilding();
    }
}

/// Shows the ring, and collects what is finished on the way.
void FunBuild::showRing() {
    if (auto* finished = BuildingKind::finishedQueueOf(type())) {
        if (type() == BuildingType::Armoury) queues().autoHavestEquip(finished->qid);
        else if (type() == BuildingType::Forts || BuildingType::isCamp(type())) queues().collectSolider(finished->qid);
    }
    BuildingNode::showRing();
}

std::vector<Sprite*> FunBuild::tinted() const {
    auto pictures = BuildingNode::tinted();
    if (m_skinSprite) pictures.push_back(m_skinSprite);
    return pictures;
}

/// The wall is tinted with the building in its gate.
void FunBuild::onTinted(NewsName news) {
    if (m_buildKey == WallBuild::buildingKey) post(news);
}

// Work

void FunBuild::showUping() {
    if (m_forgeNode) m_forgeNode->removeAllChildren();
    BuildingNode::showUping();
}

void FunBuild::onStopUpEffect(float) {
    BuildingNode::onStopUpEffect(0);
    if (type() == BuildingType::Armoury) lightForge();
}

void FunBuild::onUpdateUpIcon() {
    if (type() == BuildingType::MaterialWorkshop) showLevel(false);
    else BuildingNode::onUpdateUpIcon();
}

void FunBuild::addBuildState() {
    removeTips();
    BuildingNode::addBuildState();
}

void FunBuild::showCollectable() {
    BuildingNode::showCollectable();
    m_isShowState = true;
    if (type() != BuildingType::Forts) playSequence("TrainingLoop");
}

void FunBuild::onCollected() {
    if (type() != BuildingType::Forts) playSequence("TrainingFadeOut");
    if (type() == BuildingType::Armoury) stopForgeFire();
    m_isShowState = false;
    BuildingNode::onCollected();
    if (m_buildKey == city().getMaxLvBuildByType(BuildingType::Armoury)) post(News::newMaterialCame);
}

void FunBuild::showHarvestAni(int seconds) {
    if (isTile() || !BuildingKind::isProducer(type()) || seconds == 0) return;
    BuildingNode::showHarvestAni(seconds);
    auto* harvest = HarvestSkillAni::create(BuildingKind::resourceOf(type()));
    harvest->setScale(0.5f);
    m_particleNode->addChild(harvest);
    scheduleOnce(&FunBuild::showFlyOut, 2.4f);
}
