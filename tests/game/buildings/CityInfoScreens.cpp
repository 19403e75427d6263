/*
 * Lists the screens that tell of the city and its buildings, with the data that each needs to have
 * something to show. Records of the server, such as the fire, the cargo and the workshop, are set
 * before the player logs in. Changes to the game itself, such as a fall of the city or orders of
 * materials, are left to prepare.
 */
#include "game/base/News.h"
#include "game/buildings/FunBuildView.h"
#include "game/buildings/places/MoveBuildView.h"
#include "game/buildings/status/FallInfoView.h"
#include "game/buildings/status/ItemStatusView.h"
#include "game/buildings/status/NewCityDefense.h"
#include "game/events/PortActController.h"
#include "game/events/TimeRwdShowView.h"
#include "game/events/views/TimeExchangeView.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/models/State.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/screens/Screens.h"

using namespace BuildingKey;

namespace {

void letCityFall() {
    // Held by reference, so the setters change the player himself. The time lies an hour ahead of
    // mapTime, so the fall is still going on.
    auto& fall = player().fallInfo;
    fall.setFallUid("enemy");
    fall.setFallUpdateTime(mapTime() + ServerTime::hour);
    fall.setFallLastTime(7200);
}

// The pause after each order gives the server time to answer before the next one is sent.
void orderMaterials() {
    for (int itemId : {201010, 201020}) {
        tools().startMakeTool(itemId);
        PlayedGame::pass(0.3f);
    }
}

void openWorkshopForMaterial() {
    openPopup(ToolCreateView::create());
    // The news comes after the opening, because only a view that exists can react to it.
    post(News::materialSought, engine::boxed(201030));
}

// ToolCreateView needs both steps: without the workshop there would be no place for the two
// orders.
const Screens screens{
    {"NewCityDefense", [] { openFullView(NewCityDefense::create("The city is burning")); }, {.beforeLogIn = setCityOnFire}},
    {"FallInfoView", [] { openFullView(FallInfoView::create("Fall")); }, {.prepare = letCityFall}},
    {"ItemStatusView", [] { openFullView(ItemStatusView::create()); }},
    {"MoveBuildView", [] { openPopup(MoveBuildView::create()); }},
    {"FunBuildView", [] { openFullView(FunBuildView::create(castle)); }},
    {"FunBuildView_storehouse", [] { openFullView(FunBuildView::create(storehouse)); }},
    {"FunBuildView_sawmill", [] { openFullView(FunBuildView::create(sawmill)); }},
    {"FunBuildView_academy", [] { openFullView(FunBuildView::create(academy)); }},
    {"FunBuildView_watchtower", [] { openFullView(FunBuildView::create(watchtower)); }},
    {"TimeRwdShowView", [] { openPopup(TimeRwdShowView::create()); }, {.beforeLogIn = landCargo}},
    {"TimeExchangeView",
     [] { openPart(TimeExchangeView::create()); },
     {.prepare = [] { port().startGetExchangeData(PortActController::ExchangeList); }}},
    {"ToolCreateView", [] { openPopup(ToolCreateView::create()); }, {.beforeLogIn = addWorkshop, .prepare = orderMaterials}},
    {"ToolCreateView_offer", openWorkshopForMaterial, {.beforeLogIn = addWorkshop}},
};

}  // namespace
