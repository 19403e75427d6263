#include "game/legacy/buildings/BuildingRing.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/Queues.h"
#include "game/common/texts/Names.h"
#include "game/items/ToolController.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/City.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/ui/dialogs/FinishNow.h"
#include "game/ui/dialogs/GoldCheck.h"

using namespace engine;

BuildingRing::BuildingRing(const BuildingGround& ground) : m_ground(ground) { everySecond(&BuildingRing::onEnterFrame); }

void BuildingRing::onShow(int buildKey) {
    m_buildKey = buildKey;
    m_guidedButton = 0;
    m_nameLabel->setString(textFor(building().name));
    m_IncreasedNode->setVisible(false);
    fill(Details, "build_details_icon.png", textFor(Text::buildingDetails));
    m_features = showFeatures();
    fadeIn();
    onShowInfo();
}

void BuildingRing::onShowInfo() {
    int queueType = CCCommonUtils::getQueueTypeByBuildType(type());
    m_queueId = QueueController::idOf(isBeingChanged() ? queues().findWorkOn(m_buildKey)
                                      : queueType > 0  ? queues().findBusy(queueType)
                                                       : nullptr);
    bool works = isWorking();
    m_goldLabel->setString("");
    m_toolNode->setPositionY(works ? -93.6f : -33.6f);
    m_nameNode->setPositionY((works ? 310.f : 250.f) - (hasLowName() ? 100 : 0));
    m_spdNode->setVisible(works);
    fill(Upgrade, works ? "" : "build_up_icon.png", textFor(works ? Text::speedUp : Text::ringUpgrade));
    onUpdateToolBtn();
    onEnterFrame();
}

std::vector<int> BuildingRing::buttonOrder(bool offersItem) const {
    std::vector<int> order{Details, Upgrade};
    if (offersItem) order.push_back(Item);
    order.insert(order.end(), m_features.begin(), m_features.end());
    return order;
}

void BuildingRing::onUpdateToolBtn() {
    int id = isWorking() ? tools().getSPDItem(getSPDTypeByBuildingState()) : idleItem();
    m_toolItemId = id > 0 && toolOf(id).getCNT() > 0 ? id : 0;
    arrange(buttonOrder(m_toolItemId > 0));
    if (m_toolItemId == 0) return;
    bool speedsUp = toolOf(id).type == ToolType::SpeedUp;
    fill(Item, CCCommonUtils::getIcon(id), speedsUp ? "" : textFor(Text::youHaveAmount, CC_CMDITOA(toolOf(id).getCNT())));
    m_msg5->setString(textFor(speedsUp ? Text::speedUp : Text::ringBoost));
    m_msgV5->setString(speedsUp ? "" : "1d");
}

int BuildingRing::getSPDTypeByBuildingState() const {
    if (building().isBeingBuilt()) return SpeedUp::Building;
    if (isBeingChanged()) return 0;
    switch (type()) {
        case BuildingType::Hospital: return SpeedUp::Healing;
        case BuildingType::Research: return SpeedUp::Research;
        case BuildingType::Forts: return SpeedUp::Forts;
        case BuildingType::Armoury: return SpeedUp::Forging;
        default: return BuildingType::isCamp(type()) ? int(SpeedUp::Training) : 0;
    }
}

void BuildingRing::onEnterFrame() {
    if (!isVisible()) return;
    if (!m_ground.find(m_buildKey)) return onHideShadow(true);
    // The ring may open before a queue has taken up the work.
    bool waitsForQueue = !m_queueId && isBeingChanged();
    if (waitsForQueue && queues().findWorkOn(m_buildKey)) return onShowInfo();
    if (m_queueId) showPrice();
    else if (!isBeingChanged()) refreshFeatures();
    if (m_toolItemId > 0 && toolOf(m_toolItemId).getCNT() < 1) onUpdateToolBtn();
}

int BuildingRing::secondsLeft() const { return QueueProgress(QueueController::findQueue(m_queueId)).secondsLeft; }

WorkPrice BuildingRing::kindOfPrice() const {
    auto* queue = QueueController::findQueue(m_queueId);
    return queue ? workPriceOf(queue->type) : WorkPrice::Full;
}

/// Shows the price. The ring gives way to the bubble, which offers the free end of building work. Other work keeps it until it is
/// done.
void BuildingRing::showPrice() {
    m_goldLabel->setString(CC_CMDITOA(goldToFinishNow()));
    auto* queue = QueueController::findQueue(m_queueId);
    bool builds = queue && queue->type == m_ground.workQueueType();
    if (builds ? goldToFinishNow() > 0 : secondsLeft() > 0) return;
    onHideShadow(true);
    if (builds) return;
    if (auto* scene = BuildingScene::shown()) scene->setUnMoveScence(false);
    tellGuideOf("cd");
}

void BuildingRing::tellGuideOf(std::string_view action) const { tellGuide(fmt::format("BU_{}_{}", type(), action)); }

Node* BuildingRing::getGuideNode(std::string_view key) {
    static const std::map<std::string_view, int> numbers{{"up", Upgrade},      {"cd", Upgrade},      {"detail", Details},
                                                         {"soldier", Feature}, {"science", Feature}, {"forge", Feature}};
    auto found = numbers.find(key);
    if (!m_shown || !isVisible() || found == numbers.end()) return nullptr;
    m_guidedButton = found->second;
    return button(m_guidedButton).control;
}

void BuildingRing::onButton(int number) {
    if (!m_shown && waitsForFadeIn()) return;
    if (m_guidedButton != 0) number = std::exchange(m_guidedButton, 0);
    onHideShadow(true);
    if (!m_ground.find(m_buildKey)) return;
    switch (number) {
        case Upgrade: return isWorking() ? offerSpeedUp() : openUpgrade();
        case Details:
            BuildingScene::goTo(m_buildKey);
            openDetails();
            return tellGuideOf("detail");
        case Item: return useItem();
        default: return useFeature(number);
    }
}

/// Offers to end the work for gold. What is free needs no question, and the tutorial is not interrupted with one.
void BuildingRing::offerSpeedUp() {
    if (!m_queueId) return;
    if (GuideController::share()->isInTutorial() || goldToFinishNow() <= 0) return onCostGoldBack();
    askToFinishNow([this] { return secondsLeft(); }, kindOfPrice(), Callback::create(this, &BuildingRing::onCostGoldBack));
}

/// Ends the work for what that costs by now: the price has fallen while the player thought about it.
void BuildingRing::onCostGoldBack() {
    int gold = goldToFinishNow();
    if (isBeingChanged()) {
        m_ground.costCD(m_buildKey, gold);
    } else if (secondsLeft() > 0 && !tellIfTooLittleGold(gold)) {
        auto step = GuideController::share()->getCurGuideID();
        queues().startCCDQueue(*m_queueId, {.gold = gold, .tellsGuideStep = step == "3073900"});
    }
}

void BuildingRing::useItem() {
    if (m_toolItemId == 0) return;
    if (toolOf(m_toolItemId).type != ToolType::SpeedUp) useIdleItem(m_toolItemId);
    else if (m_queueId) PropSpeedupView::show(getSPDTypeByBuildingState(), m_buildKey, *m_queueId);
}
