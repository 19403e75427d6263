#include "game/world/WorldMapView.h"

#include "game/base/NotBuilt.h"

bool WorldMapView::isOpen() { return notBuilt("open the way to the world map"); }
WorldMapView* WorldMapView::create(engine::Vec2, int) { return notBuilt("show the world map"); }
WorldMapView* WorldMapView::instance() { return notBuilt("find the world map"); }
void WorldMapView::clearPopupView() { notBuilt("close a tile's menu"); }
void WorldMapView::updateGUI(bool) { notBuilt("show anew what lies over the world map"); }
void WorldMapView::gotoTilePoint(engine::Vec2, int) { notBuilt("look at a tile"); }
void WorldMapView::openTilePanel(int) { notBuilt("open a tile's menu"); }
void WorldMapView::showTroopInfo(const std::string& marchUuid) { notBuilt("open the menu of the march " + marchUuid); }
bool WorldMapView::updateMarchTarget(MarchInfo&, double, float) { return notBuilt("move a march on the map"); }
void WorldMapView::removeMarchNode(int) { notBuilt("take a march off the map"); }
void WorldMapView::redrawMarches() { notBuilt("draw all marches anew"); }
void WorldMapView::updateSelfVillage() { notBuilt("show the player's villages on the map"); }
DynamicTiledMap* WorldMapView::getMap() const { return notBuilt("find the world map's ground"); }
engine::Node* WorldMapView::getCityTopNode() const { return notBuilt("find what flies at cities"); }
void WorldMapView::leaveWorld() { notBuilt("leave the world map"); }
bool WorldMapView::isMiniMapModel() const { return notBuilt("know whether the overview is open"); }
engine::Node* WorldMapView::getHomePointer() const { return notBuilt("find the arrow that points home"); }
void WorldMapView::callBackMapInfo(engine::Dictionary*) { notBuilt("take the tiles of an area"); }
void WorldMapView::onSendHelpCmd() { notBuilt("fetch the edge of a neighbouring kingdom"); }
void WorldMapView::callBackMapSearchInfo(const engine::Dictionary*) { notBuilt("go to what a search has found"); }
void WorldMapView::onCityMoveCallback(int) { notBuilt("follow the city to its new tile"); }
void WorldMapView::cancelCrossCityMove() { notBuilt("free the map after a failed move"); }
void WorldMapView::removeCover() { notBuilt("uncover the world map"); }
void WorldMapView::createCity(WorldCityInfo&) { notBuilt("draw a tile"); }
void WorldMapView::updateWinNum(int) { notBuilt("show a streak of wins"); }
void WorldMapView::redrawCityFire(int) { notBuilt("draw a tile's fire"); }
void WorldMapView::doTeleport(WorldCityType, int, const std::string&) { notBuilt("show a city that moves"); }
void WorldMapView::updateSelfCityViewPoint() { notBuilt("point to the city's new place"); }
void WorldMapView::trebuchetAttack(const engine::Dictionary*) { notBuilt("show a trebuchet's shot"); }
void WorldMapView::doAllianceArea(bool, int, WorldCityType, const std::string&, WorldResourceTypeLord) {
    notBuilt("put up or take down an alliance's building");
}
void WorldMapView::pushAddTower(bool, int, WorldCityType, const std::string&, int, const std::string&) {
    notBuilt("put up or take down a tower or banner");
}
void WorldMapView::onRefreshAAreaBuilding(int, int, WorldCityType) { notBuilt("draw an alliance's building in its new state"); }
void WorldMapView::resetAAreaInfo(int, int) { notBuilt("clear an alliance's ground"); }
void WorldMapView::initTowerRange(int, bool) { notBuilt("mark what a tower reaches"); }
