/*
 * Gives access to the castle city through one shared pointer, which `getInstance` prefers to
 * building a layer. The methods that show the city, move its view or deal with its rooms each pass
 * `notBuilt` a phrase naming the action, and those with a result return its answer.
 */
#include "game/city/MainLayer.h"

#include "game/app/NotBuilt.h"

using namespace engine;

namespace {

MainLayer* current = nullptr;

}  // namespace

// The result of `create` is passed on unchecked, so it can be null.
MainLayer* MainLayer::getInstance() { return current ? current : create(); }

MainLayer::~MainLayer() {
    // Only a pointer to this very layer is cleared; if another has taken its place, that one
    // stays.
    if (current == this) current = nullptr;
}

bool MainLayer::init() { return notBuilt("show the city"); }

void MainLayer::onMoveToBuildAndPlay(int, bool) { notBuilt("look at a building"); }
float MainLayer::onMoveToBuildAndPlayByPos(int, bool) { return notBuilt("look at a room"); }
float MainLayer::getBaseLayerScale() const { return notBuilt("tell the city's scale"); }
void MainLayer::showButtons(_CASTLE_ROOM*) { notBuilt("show a room's buttons"); }
void MainLayer::hideButtons(bool) { notBuilt("hide a room's buttons"); }
bool MainLayer::isShowingButtons() const { return notBuilt("know whether a room's buttons are shown"); }
void MainLayer::showMainUI() { notBuilt("show the rooms' buttons"); }
void MainLayer::hideMainUI() { notBuilt("hide the rooms' buttons"); }
_CASTLE_ROOM* MainLayer::getRoomByType(int) const { return notBuilt("find a room"); }
Node* MainLayer::getBuildById(int) const { return notBuilt("find a room's node"); }
Vec2 MainLayer::getRoomScreenPosByTexture(const Node*) const { return notBuilt("tell where a room is"); }
Node* MainLayer::getBuildNameById(int, std::string_view) const { return notBuilt("find a room's button"); }
void MainLayer::showMoveLayer() { notBuilt("let rooms be swapped"); }
void MainLayer::backFromMoveLayer() { notBuilt("end the swapping of rooms"); }
