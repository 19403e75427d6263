/*
 * Runs the upgrade panel for one building of one village. The tile and the building type are fixed
 * in init, and update looks the village up again in every frame to show either the offer or the
 * running work, closing the panel when the village is gone or the building is at its highest
 * level. Prices and conditions live in m_step, which is renewed each second and whenever the list
 * of needs is filled. The buttons check the village again at the tap, and an order carries a
 * callback that starts the upgrade.
 */
#include "game/world/villages/VillageUp.h"

#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/VillageYield.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/upgrade/UpgradeCellNew.h"
#include "game/common/Percent.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/villages/VillageActions.h"
#include "game/world/villages/VillagePieces.h"

using namespace engine;

namespace {

/// A callback that begins an upgrade. It needs no view: the view that asks the player may be gone when he has answered.
Callback* upgradeOf(int key, bool isInstant) {
    return Callback::create(nullptr, [=](Object*) {
        // The costs are worked out when the callback runs, not when it is made, so they fit the
        // moment of the player's answer. For the same reason it keeps the building's key and no
        // reference to the building.
        BuildingStep step(city().getFunbuildById(key));
        city().startUpFunBuild(key, isInstant ? step.instantGold : step.missingGold, isInstant, 0);
        if (!isInstant) tellGuide("VU_build");
    });
}

}  // namespace

bool VillageUp::init(int position, int tile) {
    m_tile = tile;
    m_type = Village::typeAt(position);
    auto village = Village::at(tile);
    // Tested before the layout is loaded. An itemId of 0 stands for a building that is not there,
    // and at the highest level there is no next step to offer.
    if (!village || village->building(m_type).itemId == 0 || village->isAtHighestLevel(m_type)) return false;
    if (!setLayout("village_newcell.csb")) return false;
    m_name->setString(nameOfVillageBuilding(m_type));
    m_purpose->setString(purposeOfVillageBuilding(m_type));
    showIcon(m_icon, village->building(m_type).pic + "_big.png", 136);
    m_needs = ListView::create(m_needsPlace);
    wireButtons();

    fillBy(&VillageUp::addUpNeedCell);
    // Changes that come with news refill the needs; those that come with mere passing of time are
    // caught by the look each second.
    refillAfter(this, StateKind::Buildings | StateKind::Queues | StateKind::Resources);
    everySecond(&VillageUp::lookUpStep);
    scheduleUpdate();
    return true;
}

void VillageUp::bindLayout(LayoutBinder& layout) {
    layout.member("Text_1", m_name);
    layout.member("village_icon3", m_icon);
    layout.member("Text_3", m_purpose);
    layout.member("Text_7", m_value);
    layout.member("Text_8", m_nextValue);
    layout.member("LoadingBar_1", m_bar);
    layout.member("jindu_time", m_time);
    layout.members(BY_NAME(m_offer, m_running));
    layout.member("Panel_1", m_needsPlace);
    layout.member("Button_yanjiu", m_upgrade);
    layout.member("Button_shengjiF", m_instant);
    layout.member("moneyF", m_instantPrice);
    layout.member("Button_mianfei", m_free);
    layout.member("Button_zsjs", m_paid);
    layout.member("money", m_price);
    layout.member("Button_daojujiasu", m_withItems);
    layout.handler("closeView", this, &VillageUp::closeView);
}

Node* VillageUp::getGuideNode(std::string_view name) const { return name == "build" ? m_upgrade.get() : nullptr; }

void VillageUp::update(float) {
    auto village = Village::at(m_tile);
    // Must stay ahead of the rest, which dereferences the village. It also ends the panel after
    // the last possible upgrade.
    if (!village || village->isAtHighestLevel(m_type)) return closeSelf();
    auto work = village->workOn(m_type);
    m_running->setVisible(work.has_value());
    m_offer->setVisible(!work);
    showValues(village->building(m_type));
    if (work) showWork(*work, village->building(m_type));
    else showOffer(*village);
}

void VillageUp::wireButtons() {
    onVillageTap(this, m_upgrade, m_tile, functionOf(this, &VillageUp::onLastUp));
    onVillageTap(this, m_instant, m_tile, functionOf(this, &VillageUp::onInstantClick));
    onVillageTap(this, m_free, m_tile, [this](auto& village) {
        if (VillageActions::finishForFree(village)) closeSelf();
    });
    onVillageTap(this, m_paid, m_tile, [this](auto& village) {
        if (VillageActions::finishWork(village)) closeSelf();
    });
    // Unlike the two handlers above, this one leaves the panel open.
    onVillageTap(this, m_withItems, m_tile, VillageActions::speedUpWithItems);
}

void VillageUp::showValues(const FunBuildInfo& building) {
    // The same parameter means something else for each building: a duration for the houses, an
    // hourly yield for the fields, a capacity for the barn. Both the present and the next value go
    // through this, so they stay comparable.
    auto textOf = [this](double value) {
        switch (m_type) {
            case BuildingType::Village: return CC_CMDITOA(value);
            case BuildingType::VillageHouses: return CC_SECTOA(Village::furthered(value));  // longer work of an artifact
            case BuildingType::VillageFields: return perHour(Village::furthered(value));
            case BuildingType::VillageBarn: return CC_CMDITOA(villageStore(value));
            default: return CC_CMDITOA(Village::furthered(value));
        }
    };
    m_value->setString(textOf(building.para1));
    // The next level's parameters are a list with commas, and the first is the counterpart of
    // para1: from "120,5" it takes 120.
    m_nextValue->setString(textOf(numberAt<double>(building.nextLevelParas, ",", 0)));
}

void VillageUp::showWork(const Village::Work& work, const FunBuildInfo& building) {
    m_time->setString(CC_SECTOA(work.seconds));
    m_bar->setPercent(percentDone(work.seconds, building.time));
    // Both buttons depend on the same price, so they are never shown together: 0 brings the free
    // one, 1 or more the paid one.
    m_free->setVisible(work.gold() == 0);
    m_paid->setVisible(work.gold() > 0);
    showGoldPrice(m_price, work.gold());
    // Closes in the last second of the work instead of waiting for its end. A panel that is not on
    // stage is not closed here.
    if (work.seconds <= 1 && isRunning()) closeSelf();
}

void VillageUp::showOffer(const Village& village) {
    m_time->setString(CC_SECTOA(m_step.seconds));
    m_bar->setPercent(0);
    showGoldPrice(m_instantPrice, m_step.instantGold);
    // One condition serves both buttons. The building has to be idle as well, even if the step
    // itself could begin.
    bool mayBegin = m_step.canStart && m_step.canFinishAtOnce && village.building(m_type).state == BuildingState::Idle;
    for (auto& button : {m_upgrade, m_instant}) button->setEnabled(mayBegin);
}

/// Looks up the price of an upgrade, which also changes without news: VIP time runs out.
void VillageUp::lookUpStep() {
    // When the village is gone the old step stays; update closes the panel in its next frame.
    if (auto village = Village::at(m_tile)) m_step = BuildingStep(village->building(m_type));
}

void VillageUp::addUpNeedCell() {
    auto village = Village::at(m_tile);
    if (!village) return;
    // Renews the step first, so that the rows match the needs of this moment and not those of the
    // last look.
    lookUpStep();
    m_needs->show(UpgradeCellNew::rowsOf(m_step.requirements, village->building(m_type).itemId, true));
}

void VillageUp::onLastUp(const Village& village) {
    auto& building = village.building(m_type);
    // Two callbacks are nested. The outer one belongs to the view and closes it; the inner one
    // needs no view and is held by a Ref, so it is still alive when the outer one gets to run it.
    auto* begin = Callback::create(this, [this, upgrade = Ref(upgradeOf(building.itemId, false))](Object*) {
        closeSelf();
        upgrade->run();
    });
    BuildingOrder{.building = building}.place(begin);
}

void VillageUp::onInstantClick(const Village& village) {
    auto& building = village.building(m_type);
    // Works the price out anew, as m_step may be a second old. With too little gold no order is
    // placed.
    if (!tellIfTooLittleGold(BuildingStep(building).instantGold))
        BuildingOrder{.building = building}.placeAtOnce(upgradeOf(building.itemId, true));
}

void VillageUp::closeView() {
    playSoundEffect("currency");
    closeSelf();
}
