/*
 * Leads the player to a building in whichever city is on the screen. A non-null
 * `ImperialScene::current()` means the old city, which is asked first; otherwise `MainLayer` does
 * the work.
 */
#include "game/castle/CityFocus.h"

#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/MainLayer.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/legacy/city/OldCityCamera.h"
#include "game/legacy/city/OldCityPart.h"
#include "game/legacy/ImperialScene.h"
#include "game/models/State.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

namespace {

/// Turns the city on the screen to the material workshop, and opens that.
void visitWorkshop(int buildingKey) {
    if (auto* oldCity = ImperialScene::current()) {
        oldCity->clickWorkshop(buildingKey);
        return oldCity->setPxPy(phoneOrTablet(-2568, -2385), phoneOrTablet(-400, -25));
    }
    MainLayer::getInstance()->onMoveToBuildAndPlay(buildingKey, false);
    openFullView(ToolCreateView::create());
}

}  // namespace

void focusBuilding(int buildingKey, bool open) {
    // `open` counts for the castle only; the old city gets a fixed true.
    if (auto* oldCity = ImperialScene::current()) oldCity->onMoveToBuildAndPlay(buildingKey, true);
    else MainLayer::getInstance()->onMoveToBuildAndPlay(buildingKey, open);
}

void visitBuilding(int buildingKey) {
    popups().removeAllPopupView();
    if (isInCity()) focusBuilding(buildingKey);
    else scenes().gotoScene({.id = SceneController::City, .target = buildingKey});
}

void seekInWorkshop(NewsName news, engine::Object* need) {
    int workshop = city().getMaxLvBuildByType(BuildingType::MaterialWorkshop);
    // A key of 0 means that no workshop stands; then, as outside the city, the popup replaces the
    // visit and `news` is not posted.
    if (workshop == 0 || !isInCity()) return openPopup(PromoteInfoView::create(PromoteInfoView::Materials));
    visitWorkshop(workshop);
    // Posted last, so that the workshop view already exists when the news goes out.
    post(news, need);
}

void onGoToBuilding() {
    auto* oldCity = ImperialScene::current();
    auto* first = queues().findBusy(QueueType::Building);
    // Also ends here when no building queue is busy, as `first` is then null.
    if (!oldCity || !first) return;
    oldCity->onMoveToBuildAndOpen(engine::intOf(first->key), OldCityCamera::CentreAtSameZoom, 0.25f, false);
}
