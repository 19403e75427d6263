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
