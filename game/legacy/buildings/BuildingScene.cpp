#include "game/legacy/buildings/BuildingScene.h"

#include "game/base/News.h"
#include "game/legacy/News.h"

using namespace engine;

static std::vector<BuildingScene*> scenes;

BuildingScene::BuildingScene() { scenes.push_back(this); }
BuildingScene::~BuildingScene() { std::erase(scenes, this); }

BuildingScene* BuildingScene::shown() {
    auto found = std::ranges::find_if(scenes, &BuildingScene::isRunning);
    return found == scenes.end() ? nullptr : *found;
}

void BuildingScene::lookAt(int keyOrPlace, MapCamera::Anchor anchor) {
    if (auto* scene = shown()) scene->onMoveToBuildAndOpen(keyOrPlace, anchor, 0.25f, false);
}

void BuildingScene::goTo(int keyOrPlace, MapCamera::Anchor anchor) {
    post(News::cameraLeavesPlace);
    if (auto* scene = shown()) scene->setUnMoveScence(false);
    lookAt(keyOrPlace, anchor);
}

Vec2 BuildingScene::onGetSceenPt(Vec2 onMap) const { return shownMap().localTransform().apply(onMap); }
float BuildingScene::onGetTouchLayerScale() const { return shownMap().getScale(); }
void BuildingScene::setUnMoveScence(bool locked) { mapCamera().setLocked(locked); }

void BuildingScene::onMoveToPos(Vec2 onMap, MapCamera::Anchor anchor, float seconds, float zoom, bool bounded) {
    mapCamera().onMoveToPos(onMap, anchor, seconds, zoom, bounded);
}

void BuildingScene::onMoveToPosDir(Vec2 onMap, Vec2 inWindow, float seconds, bool bounded) {
    mapCamera().onMoveToPosDir(onMap, inWindow, seconds, bounded);
}
