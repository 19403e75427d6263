#include "game/world/MapUpdates.h"

#include "engine/system/KeyValueStore.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/chat/ChatController.h"
#include "game/models/State.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/EnemyInfoController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

void fetch(Vec2 tile) {
    auto* view = isInWorld() ? WorldMapView::instance() : nullptr;
    if (view && view->getMap()) view->getMap()->updateDynamicMap(tile);
}

}  // namespace

void refetchMap() { fetch({-1, -1}); }

void refetchMapAround(int index) { fetch(world().getPointByIndex(index)); }

void moveOwnCity(int index) {
    if (index == world().getOwnCityIndex()) return;  // the reply and the push both tell of a move
    watchtower().forgetBoundFor(world().getOwnCityIndex());
    world().ownCityPoint = world().getPointByIndex(index);
}

void enterWorldAt(int index) {
    if (auto key = player().uid + "isFirstPop"; !deviceStore().flag(key)) {
        world().forgetsFirstVisit = true;
        remember(key, true);
    }
    scenes().gotoScene(SceneController::World, false, true, index);
}

void announceTile(int index, const std::string& textKey, const std::string& linkKey) {
    constexpr int allianceChannel = 2, placePost = 8;
    auto tile = world().getPointByIndex(index);
    auto x = std::to_string(int(tile.x)), y = std::to_string(int(tile.y));
    auto* arguments = Array::create();
    arguments->add(x);
    arguments->add(y);
    auto message = textFor(textKey, x, y) + "  (" + textFor(linkKey) + ")";
    chat().sendCountryChat(message, allianceChannel, placePost, "", textKey, arguments);
}
