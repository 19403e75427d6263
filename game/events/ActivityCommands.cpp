#include "game/events/ActivityCommands.h"

#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/events/ActivityController.h"
#include "game/models/GlobalData.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

void GetACTBossCommand::handleSuccess(Dictionary* params) {
    int index = params->integer("id");
    auto* world = WorldController::getInstance();
    world->openTileIndex = index;
    if (auto* map = WorldMapView::instance()) map->gotoTilePoint(world->getPointByIndex(index));
    else SceneController::getInstance()->gotoScene(SceneController::World, false, true, index);
    PopupViewController::getInstance()->removeAllPopupView();
}

ActPopTimesCommand::ActPopTimesCommand() : CommandBase("act.popup") { putParam("times", GlobalData::shared()->mixedInfoValue); }

void ActivityEventCommand::handleSuccess(Dictionary* params) {
    if (auto* event = params->as<Dictionary>("scoreAct")) ActivityController::getInstance()->updateCurrentEvent(event);
    post("msg_init_activity_event");
}

void GetAct6ExcDataCommand::handleSuccess(Dictionary* params) { ActivityController::getInstance()->endGetAct6Data(params); }

void Act6RefreshCommand::handleSuccess(Dictionary* params) {
    params->set("m_actId", m_actId);
    ActivityController::getInstance()->endAct6Refresh(params);
}

void Act6ExcCommand::handleSuccess(Dictionary* params) {
    params->set("tempActId", m_id);
    params->set("type", m_type);
    ActivityController::getInstance()->endAct6Exchange(params);
}
