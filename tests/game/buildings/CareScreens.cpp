/*
 * Lists the screens of hospital, wall, taxes and workshop rooms in one table of names, openers and
 * optional steps. A step named beforeLogIn fills the server's records, while prepare changes the
 * game's own state and then acts on the screen that was asked for. Several entries share one
 * opener and differ just in these steps.
 */
#include "game/base/News.h"
#include "game/buildings/CityDefenseView.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/buildings/upgrade/BuildMoreInfoView.h"
#include "game/castle/popups/RoomMake.h"
#include "game/castle/popups/RoomMakeItem.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"
#include "game/troops/BuildingHospitalPopUpView.h"
#include "game/troops/HealthingView.h"
#include "game/troops/News.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/screens/Screens.h"

using namespace BuildingKey;

namespace {

void openHospital() { openFullView(BuildingHospitalPopUpView::create(hospital)); }
// The choice goes straight into the army's shared map, so the news has to follow it for an open
// view to count again.
void chooseWounded() {
    army().chosenWounded["107101"] = 13;
    post(News::armyCounted);
}
void openWall() { openFullView(CityDefenseView::create(castle)); }

// The relic ground differs from the burning city by the gridType alone.
const Screens screens{
    {"BuildMoreInfoView", [] { openPopup(BuildMoreInfoView::create(embassy)); }},
    {"BuildingHospitalPopUpView", openHospital, {.then = chooseWounded}},
    {"BuildingHospitalPopUpView_empty", openHospital, {.prepare = [] { state().treatList.clear(); }}},
    {"HealthingView", [] { openFullView(HealthingView::create(hospital)); }},
    {"CityDefenseView", openWall},
    {"CityDefenseView_burning", openWall, {.beforeLogIn = setCityOnFire}},
    {"CityDefenseView_relicGround", openWall, {.beforeLogIn = setCityOnFire, .prepare = [] { state().gridType = 0; }}},
    {"CollectionInfoView", [] { CollectionInfoView::open(); }, {.scene = SceneController::World}},
    {"RoomMake", [] { openFullView(RoomMake::create(tradingPost)); }},
    {"RoomMake_atWork", [] { openFullView(RoomMake::create(alchemist)); }},
    {"RoomMake_workshop", [] { openFullView(RoomMake::create(forge)); }, {.scene = SceneController::World}},
    {"toolInfoPopUp", [] { openPopup(toolInfoPopUp::create(201020)); }},
};

}  // namespace
