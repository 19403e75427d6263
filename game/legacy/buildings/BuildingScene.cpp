#include "game/legacy/buildings/BuildingScene.h"

#include "game/base/News.h"

static std::vector<BuildingScene*> scenes;

BuildingScene::BuildingScene() { scenes.push_back(this); }
BuildingScene::~BuildingScene() { std::erase(scenes, this); }

BuildingScene* BuildingScene::shown() {
    auto found = std::ranges::find_if(scenes, &BuildingScene::isRunning);
    return found == scenes.end() ? nullptr : *found;
}

void BuildingScene::lookAt(int keyOrPlace, int anchor) {
    tell(&BuildingScene::onMoveToBuildAndOpen, keyOrPlace, anchor, 0.25f, false);
}

void BuildingScene::goTo(int keyOrPlace, int anchor) {
    post("msg_main_scence_savePos");
    tell(&BuildingScene::setUnMoveScence, false);
    lookAt(keyOrPlace, anchor);
}
