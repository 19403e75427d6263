/*
 * Fills the button ring of a city building and carries out what its buttons do. Apart from
 * producers, buildings draw their features from one table, featuresOf. Its order ties a button to
 * its action: showFeatures numbers buttons from Feature upward, and useFeature subtracts Feature
 * to find the entry again. Producers bypass that table, with Feature for boosting and
 * SecondFeature for collecting. A boost bought with gold runs from offerBoost through
 * yesUseIncreated to boost, while an item goes there directly from useIdleItem.
 */
#include "game/legacy/buildings/FunBuildBtnsView.h"

#include "game/alliance/AllianceHelpView.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/alliance/war/YuanJunDetailView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/CityDefenseView.h"
#include "game/buildings/FunBuildView.h"
#include "game/buildings/income/OutputBoost.h"
#include "game/buildings/News.h"
#include "game/buildings/status/ItemStatusView.h"
#include "game/buildings/watchtower/WatchtowerView.h"
#include "game/common/HighestLevels.h"
#include "game/common/Queues.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/equipment/bag/EquipmentBagView.h"
#include "game/equipment/forge/EquipSiteView.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/buildings/popups/BuildUpgradeView.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/ScienceListView.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Dialogs.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/texts/world/MarchMap.h"
#include "game/troops/BuildingHospitalPopUpView.h"
#include "game/troops/HealthingView.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/buildings/income/MainCityView.h"
#include "game/unopened/buildings/pool/SacrificePopUpView.h"

using namespace engine;

namespace {

void openHospital(int key) {
    // A running healing queue decides which of the two views opens, so the same button leads to
    // different places over time.
    if (queues().getQueueNumByType(QueueType::Healing) > 0) openFullView(HealthingView::create(key));
    else openFullView(BuildingHospitalPopUpView::create(key));
}

void openTraining(int key) {
    tellGuide(fmt::format("BU_{}_soldier", FunBuildController::typeOfKey(key)));
    openFullView(ProductionSoldiersView::create(key));
}

void openResearch(int key) {
    openFullView(ScienceListView::create(key));
    tellGuide(fmt::format("BU_{}_science", FunBuildController::typeOfKey(key)));
}

void openForge(int key) {
    openFullView(EquipSiteView::create());
    tellGuide(fmt::format("BU_{}_forge", FunBuildController::typeOfKey(key)));
}

struct BuildingFeature {
    // The caption may be null, in which case showFeatures gives the button an empty text instead
    // of looking one up.
    const char *icon, *caption;
    // A plain function pointer cannot hold captures, so an action gets the building it is for
    // through buildKey alone.
    void (*open)(int buildKey);
};

// Builds the list afresh on each call. Because showFeatures and useFeature call it separately, the
// entries and their order must depend on nothing but the type; otherwise a button could run its
// neighbour's action.
std::vector<BuildingFeature> featuresOf(int type) {
    if (BuildingType::isCamp(type)) return {{"shangBing.png", Text::ringTrain, openTraining}};
    switch (type) {
        case BuildingType::Main:
            return {{"affairs_icon.png", Text::ringOverview, [](int key) { openFullView(MainCityView::create(key)); }},
                    {"build_bonus_icon.png", Text::cityBonuses, [](int) { openFullView(ItemStatusView::create()); }}};
        case BuildingType::Wall:
            // The defence view is given the key of the main building at index 0, not the key of
            // the wall whose ring is open.
            return {{"cityDef_icon.png", Text::defenceTitle,
                     [](int) { openFullView(CityDefenseView::create(FunBuildController::getBuildKey(BuildingType::Main, 0))); }}};
        case BuildingType::Alchemist:
            return {{"allianceWar.png", Text::allianceWar, [](int) { openFullView(AllianceWarView::create()); }}};
        case BuildingType::TradingPost:
            return {{"alliances_trade.png", Text::marchWithSupplies, [](int) { alliances().openMarketView(); }}};
        case BuildingType::Hospital: return {{"icon_treatment.png", Text::healWounded, openHospital}};
        case BuildingType::WarHall: return {{"item501.png", nullptr, [](int) {}}};
        case BuildingType::Research: return {{"science_icon.png", Text::ringStudy, openResearch}};
        case BuildingType::Watchtower:
            return {{"icon_junshixiangqing.png", Text::watchtowerIntelligence,
                     [](int key) { openFullView(WatchtowerView::create(key)); }}};
        case BuildingType::Forts: return {{"icon_trap.png", Text::ringBuildTraps, openTraining}};
        case BuildingType::AllianceHall:
            return {{"alliances_help.png", Text::ringAllianceHelp, [](int) { openFullView(AllianceHelpView::create()); }},
                    {"allianceYuanYun.png", Text::reinforceAlly, [](int) { openFullView(YuanJunDetailView::create()); }}};
        case BuildingType::WishingPool:
            return {{"icon_sacrifice.png", Text::ringWish, [](int) { openFullView(SacrificePopUpView::create()); }}};
        case BuildingType::Armoury:
            return {{"icon_forging01.png", Text::ringForge, openForge},
                    {"glft003.png", Text::ringEquipment, [](int) { openFullView(EquipmentBagView::create()); }}};
        // A type without features gets no feature buttons, and the range check in useFeature then
        // rejects whatever number arrives.
        default: return {};
    }
}

}  // namespace

// Returns the numbers of the buttons it has filled. For a producer these are fixed, and
// refreshFeatures supplies the collecting button.
std::vector<int> FunBuildBtnsView::showFeatures() {
    if (isProducer()) {
        showBoost();
        refreshFeatures();
        return {Feature, SecondFeature};
    }
    std::vector<int> numbers;
    for (auto& feature : featuresOf(type())) {
        // The size is read before the new number is added, so the first entry becomes Feature + 0
        // and the second Feature + 1. useFeature relies on this numbering.
        numbers.push_back(Feature + int(numbers.size()));
        fill(numbers.back(), feature.icon, feature.caption ? textFor(feature.caption) : "");
    }
    return numbers;
}

// An unchanged producer has its own order, with the item in front when one is offered. Other cases
// start from the order of BuildingRing and may lose their features.
std::vector<int> FunBuildBtnsView::buttonOrder(bool offersItem) const {
    if (isProducer() && !isBeingChanged()) {
        if (offersItem) return {Item, Feature, Details, Upgrade, SecondFeature};
        return {Feature, Details, Upgrade, SecondFeature};
    }
    bool hasQueue = CCCommonUtils::getQueueTypeByBuildType(type()) > 0;
    // The conditional splits two cases. During building work, features rest for producers and for
    // types with a queue; otherwise they rest only for a hospital that is working.
    bool featuresRest = isBeingChanged() ? isProducer() || hasQueue : isWorking() && type() == BuildingType::Hospital;
    auto order = BuildingRing::buttonOrder(offersItem);
    // Cuts as many entries off the end as m_features holds, so the inherited order has to finish
    // with the features. With two features, an order of six keeps its first four.
    if (featuresRest) order.resize(order.size() - m_features.size());
    return order;
}

void FunBuildBtnsView::refreshFeatures() {
    if (!isProducer()) return;
    // One flag drives both the grey look and the enabled state, so the button does not look ready
    // while there is nothing to collect.
    bool hasOutput = m_ground.getOutPut(m_buildKey) > 0;
    fill(SecondFeature, CCCommonUtils::getResourceIconByType(BuildingKind::resourceOf(type())), textFor(Text::ringCollect))
        ->setGrey(!hasOutput);
    button(SecondFeature).control->setEnabled(hasOutput);
}

void FunBuildBtnsView::openUpgrade() {
    // The comparison includes equality, so a building at the highest level gets the warning and
    // neither the scene nor the guide is touched.
    if (building().level >= highestBuildingLevel()) return CCCommonUtils::flyWarning(textFor(Text::buildingHasHighestLevel));
    BuildingScene::goTo(m_buildKey);
    openFullView(BuildUpgradeView::create(m_buildKey, 0));
    tellGuideOf("up");
}

void FunBuildBtnsView::openDetails() { openFullView(FunBuildView::create(m_buildKey)); }

void FunBuildBtnsView::useFeature(int number) {
    // For a producer, any number other than Feature collects, so a third producer button would
    // need a case of its own here.
    if (isProducer()) return number == Feature ? offerBoost() : m_ground.collect(m_buildKey);
    auto features = featuresOf(type());
    // The cast lets one comparison cover both ends: Feature - 1 gives -1, which wraps to the
    // largest size_t and fails the test just as a number past the end does.
    if (size_t index = size_t(number - Feature); index < features.size()) features[index].open(m_buildKey);
}

// Boosting a producer

int FunBuildBtnsView::boostSecondsLeft() const { return int(std::max<double>(building().effectTime - gameTime(), 0)); }

// The gold price of a boost travels in the building's para3. The ring, the question and the gold
// check all read it here, so they agree.
int FunBuildBtnsView::boostPrice() const { return building().para3; }

// Zero means that no item is offered, as for a building that is no producer or one whose boost
// still runs. A new producer type needs an entry in the map, because at() throws for a missing
// key.
int FunBuildBtnsView::idleItem() const {
    static const std::map<int, int> boosts{{BuildingType::Wood, ItemId::WoodBoost},
                                           {BuildingType::Food, ItemId::FoodBoost},
                                           {BuildingType::Iron, ItemId::IronBoost},
                                           {BuildingType::Stone, ItemId::StoneBoost}};
    return isProducer() && boostSecondsLeft() == 0 ? boosts.at(type()) : 0;
}

// Shows one of two states on the same button. While a boost runs, the button is grey and counts
// down; otherwise it shows the price and the full length of a boost. With effectTime 600 ahead of
// gameTime, 600 seconds are shown and the price is hidden.
void FunBuildBtnsView::showBoost() {
    bool runs = boostSecondsLeft() > 0;
    fill(Feature, "icon_jiasu.png", textFor(runs ? Text::ringBoosted : Text::ringBoost))->setGrey(runs);
    button(Feature).control->setOpacity(runs ? 200 : 255);
    m_IncreasedNode->setVisible(true);
    m_IncreasedGold->setVisible(!runs);
    m_IncreasedGlodTxt->setString(runs ? "" : CC_CMDITOA(boostPrice()));
    m_IncreasedTime->setString(CCCommonUtils::changeTimeAddUnit(runs ? boostSecondsLeft() : OutputBoost::shared()->seconds));
    m_IncreasedTime->setColor(runs ? Color3{255, 255, 255} : Color3{129, 212, 150});
}

void FunBuildBtnsView::offerBoost() {
    // The button can still be pressed while a boost runs, so this check is what keeps a second one
    // from being offered.
    if (boostSecondsLeft() > 0) return;
    YesNoDialog::showButtonAndGold(
        textFor(Text::askToBoostOutput, CCCommonUtils::getResourceNameByType(BuildingKind::resourceOf(type()))),
        Callback::create(this, &FunBuildBtnsView::yesUseIncreated), textFor(Text::confirm), boostPrice());
}

void FunBuildBtnsView::yesUseIncreated() {
    // Gold is compared when the player confirms, since offerBoost asks without looking at it. Gold
    // equal to the price is enough. The building is looked up again too, as it may have gone while
    // the question was open.
    if (player().gold < boostPrice()) YesNoDialog::gotoPayTips();
    else if (m_ground.find(m_buildKey)) boost();
}

void FunBuildBtnsView::useIdleItem(int itemId) {
    // The count is read at the moment of use, so an item that has run out in the meantime starts
    // nothing.
    if (toolOf(itemId).getCNT() > 0) boost(itemId);
}

// The default itemId of 0 stands for a boost without an item, which is how yesUseIncreated calls
// it. The news goes out right after the command is sent and does not wait here for a reply.
void FunBuildBtnsView::boost(int itemId) {
    startBoost(m_buildKey, itemId)->sendAndRelease();
    post(News::buildingBoosted, boxed(m_buildKey));
}
